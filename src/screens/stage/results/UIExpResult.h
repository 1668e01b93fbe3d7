#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>
#include <vector>

class ExTMPUI;
class Image;
class ResultData;
class Slider;

// The experience that one hero has gained, and how far the next level is.
class UICharacterResultExp final : public Component {
public:
    // A hero that the player doesn't have hides it.
    void Show(const std::string& heroTid, int exp);

    FIELDS(UICharacterResultExp, _expSlider, _expTMP, _levelTMP, _nameTMP, _levelUPObj, _portraitImage)

private:
    Ref<Slider> _expSlider;
    Ref<ExTMPUI> _expTMP;
    Ref<ExTMPUI> _levelTMP;
    Ref<ExTMPUI> _nameTMP;
    Ref<Object> _levelUPObj;
    Ref<Image> _portraitImage;
};

// The time that a stage took, and the experience that it gave the account and the player's own heroes.
class UIExpResult final : public Component {
public:
    void Show(const ResultData& result);

    FIELDS(UIExpResult, _resultExpList, _accountLevelTMP, _accountExpTMP, _playTimeTMP, _accountLevelSlider,
           _levleupObj)

private:
    void ShowAccount(int exp);

    std::vector<Ref<UICharacterResultExp>> _resultExpList;
    Ref<ExTMPUI> _accountLevelTMP;
    Ref<ExTMPUI> _accountExpTMP;
    Ref<ExTMPUI> _playTimeTMP;
    Ref<Slider> _accountLevelSlider;
    Ref<Object> _levleupObj;
};
