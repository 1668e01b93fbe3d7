#pragma once

#include "engine/base/Enum.h"
#include "ui/UIBase.h"

#include <functional>

class ExTMPUI;
class Image;
class ScrollAnimationStopper;
class UICharacterLimitIcon;
class UILayoutGroup;

ENUM(ReinforceUIType, Level, Limit, Skill, Awaken)

// What a hero has become. It stands over the hero's screen, and a touch closes it.
//
// Options: EnumType (`ReinforceUIType`), Callback (when it closes), and for each kind
// - Level: Current and After (`std::vector<float>`: attack, defence, hp), Data and Int (the levels);
// - Awaken: Int and Int2 (the highest levels), Value (the step);
// - Limit: Value (the text id of what the breakthrough does);
// - Skill: Name (its id), Int (the level of a passive skill, which has no record).
class UIReinforceResultUI final : public UIBase {
public:
    void Show(const UIOptions& options) override;
    void Close(bool needCached = true) override;

    FIELDS(UIReinforceResultUI, _levelLayout, _beforeOption, _afterOption, _levelText, _beforeLevelText,
           _awakeningLayout, _awakenIcon, _awakeningCurrentMaxLevel, _awakeningBeforeMaxLevel, _skillLayout,
           _skillIcon, _skillLevelTextAfter, _skillName, _skillDesc, _breakthroughLayout,
           _breakthorughDescText)
    OPTIONAL_FIELDS(UIReinforceResultUI, _skillIcon2, _skillScrollStopper, _layoutGroupList)

private:
    void ShowLevel(const UIOptions& options);
    void ShowAwaken(const UIOptions& options);
    void ShowLimit(const UIOptions& options);
    void ShowSkill(const UIOptions& options);

    Ref<Object> _levelLayout;
    std::vector<Ref<ExTMPUI>> _beforeOption;
    std::vector<Ref<ExTMPUI>> _afterOption;
    Ref<ExTMPUI> _levelText;
    Ref<ExTMPUI> _beforeLevelText;

    Ref<Object> _awakeningLayout;
    Ref<UICharacterLimitIcon> _awakenIcon;
    Ref<ExTMPUI> _awakeningCurrentMaxLevel;
    Ref<ExTMPUI> _awakeningBeforeMaxLevel;

    Ref<Object> _skillLayout;
    Ref<Image> _skillIcon;
    Ref<Image> _skillIcon2;
    Ref<ExTMPUI> _skillLevelTextAfter;
    Ref<ExTMPUI> _skillName;
    Ref<ExTMPUI> _skillDesc;
    Ref<ScrollAnimationStopper> _skillScrollStopper;

    Ref<Object> _breakthroughLayout;
    Ref<ExTMPUI> _breakthorughDescText;
    std::vector<Ref<UILayoutGroup>> _layoutGroupList;
    std::function<void()> _closeCallback;
};
