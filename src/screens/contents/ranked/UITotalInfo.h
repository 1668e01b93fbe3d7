#pragma once

#include "engine/base/Colour.h"
#include "screens/contents/ranked/RankedBoss.h"
#include "ui/UIBase.h"

#include <optional>
#include <vector>

class BossHealth;
class ExTMPUI;
class Image;
class UICombatButton;
class UIContentTeam;
class UIFoodButton;

// One boss of a ranked content on a screen of his own, with the team and the food to fight him with.
//
// Options: Tid (of his stage).
class UITotalInfo final : public UIBase {
public:
    void Show(const UIOptions& options) override;
    void Refresh() override;
    void OnClickGiveUp();
    void OnClickMockBattle();
    void OnClickEnterTotal();
    void OnClickSweep();
    void OnClickSweepDimd();

    FIELDS(UITotalInfo, _hp, _uiCombatButton, _uiContentTeam, _foodButton, _attributeIcon, _giveUpObj,
           _sweepButton, _sweepDimmed, _bossBg, _bossImage, _difficultyBg, _difficultyTMP, _bossNameTMP,
           _difficultyBgColors, _trialInfoBox)
    OPERATIONS(UITotalInfo, OnClickGiveUp, OnClickEnterTotal, OnClickSweep, OnClickSweepDimd)
    OPTIONAL_OPERATIONS(UITotalInfo, OnClickMockBattle)

private:
    void UpdateUI();
    void CoverSweep();
    void ShowBoss();

    Ref<BossHealth> _hp;
    Ref<UICombatButton> _uiCombatButton;
    Ref<UIContentTeam> _uiContentTeam;
    Ref<UIFoodButton> _foodButton;
    Ref<Image> _attributeIcon;
    Ref<Object> _giveUpObj;
    Ref<Object> _sweepButton;
    Ref<Object> _sweepDimmed;
    Ref<Image> _bossBg;
    Ref<Image> _bossImage;
    Ref<Image> _difficultyBg;
    Ref<ExTMPUI> _difficultyTMP;
    Ref<ExTMPUI> _bossNameTMP;
    std::vector<Colour> _difficultyBgColors;  // from the lowest difficulty on
    Ref<Object> _trialInfoBox;
    std::optional<RankedBoss> _boss;
};
