#pragma once

#include "core/consts/Combat.h"
#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "engine/object/Object.h"
#include "net/RestRequest.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class ExTMPUI;
class Image;
class ItemCell;
class ScrollView;
class SkillInfo;
class UILayoutGroup;
class UIToggleButtonBase;
struct Skill_Info_TableData;

// A line of a skill's numbers: what is counted, and how much it is at the skill's level.
class SkillDetailStatSlot final : public Component {
public:
    void ActiveUI(const Skill_Info_TableData& line, const SkillInfo& skill);
    void DisActive() { SetActive(false); }

    FIELDS(SkillDetailStatSlot, _typeText, _valueText)

private:
    Ref<ExTMPUI> _typeText;
    Ref<ExTMPUI> _valueText;
};

// What a skill of the player's hero does, in words on one tab and in numbers on the other, and the way to its
// next level. Passive skills, dashes and the like have only one level; a swap skill follows another skill.
class UISkillInfo final : public Component {
public:
    int TabIndex = 0;  // 0 the words; kept from one skill to the next
    std::function<void()> CloseCallback;
    std::function<void()> DataUpdateCallback;  // the skill has been raised

    void OnCreated() override;
    void Show(const std::string& heroTid, const std::string& skillTid, Consts::SKILL_CATEGORY category);
    void Close();
    void UpdateUI();
    void UpdateTabUI(int index);
    // Whether the player can pay for the next level. With `showAlert` he is told what he lacks.
    bool CheckReinforceAble(bool showAlert) const;
    Consts::SKILL_CATEGORY SkillType() const { return _skillType; }

    void OnClickClose() { Close(); }
    void OnClickTab(int index) { UpdateTabUI(index); }
    void OnClickSubmit();

    FIELDS(UISkillInfo, _skillNameText, _skillIcon, _skillTypeText, _currentSkillLevel, _skillDescLayer,
           _skillDescText, _skillDescScrollRect, _costLayer, _costTypeText, _costValueText, _skillDetailLayer,
           _skillDetailStatSlotPrefab, _maxLevelLayer, _materialLayer, _reinforceDimmedImage, _needItemCells,
           _goldAmount, _swapSkillLayer, _swapSkillMatText, _tabButton)
    OPTIONAL_FIELDS(UISkillInfo, _customButtonObj, _layoutGroupList)
    OPERATIONS(UISkillInfo, OnClickSubmit)
    OPTIONAL_OPERATIONS(UISkillInfo, OnClickClose, OnClickTab)

private:
    // The number of raises, counting the next one.
    int NextRaise() const;
    OrderedMap<std::string, int> Materials() const;
    int GoldCost() const;

    bool HasNumbers() const;  // most passive skills have none, and only their words show
    void ShowDescription();
    void UpdateSkillDetailStat();
    void UpdateMaterialUI();
    void ReinforceSuccess();

    Ref<ExTMPUI> _skillNameText;
    Ref<Image> _skillIcon;
    Ref<ExTMPUI> _skillTypeText;
    Ref<ExTMPUI> _currentSkillLevel;
    Ref<Object> _skillDescLayer;
    Ref<ExTMPUI> _skillDescText;
    Ref<ScrollView> _skillDescScrollRect;
    Ref<Object> _costLayer;
    Ref<ExTMPUI> _costTypeText;
    Ref<ExTMPUI> _costValueText;
    Ref<Object> _skillDetailLayer;
    Ref<SkillDetailStatSlot> _skillDetailStatSlotPrefab;  // the first line, of which the others are copies
    std::vector<Ref<SkillDetailStatSlot>> _skillDetailStatSlotList;
    // One of these three is shown.
    Ref<Object> _maxLevelLayer;
    Ref<Object> _materialLayer;
    Ref<Object> _swapSkillLayer;
    Ref<Object> _reinforceDimmedImage;
    std::vector<Ref<ItemCell>> _needItemCells;
    Ref<ExTMPUI> _goldAmount;
    Ref<ExTMPUI> _swapSkillMatText;
    std::vector<Ref<UIToggleButtonBase>> _tabButton;
    Ref<Object> _customButtonObj;  // leads to the choice of aim
    std::vector<Ref<UILayoutGroup>> _layoutGroupList;

    std::string _characterTid;
    std::string _skillTid;
    std::shared_ptr<SkillInfo> _skillInfo;
    Consts::SKILL_CATEGORY _skillType = Consts::SKILL_CATEGORY::None;
    RestRequest _raise;
};
