#pragma once

#include "ui/UIBase.h"

#include <functional>
#include <vector>

class AlertInfo;
class ExTMPUI;
class UICombatButton;
class UIConditionItem;
class UIContentTeam;
class UIFoodButton;
class UIStageRewardInfo;
class UITeamSlot;
class UIStar;
struct Stage_TableData;

// A whole screen about a stage, for those that are not chosen on a map: its missions, enemies and rewards,
// the team, and the buttons that enter or sweep it.
//
// Options: Tid (the stage), Callback (runs when the server has let the player in).
class UIStageInfo final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void Refresh() override;

    void OnClickEnterStage();
    void OnClickSweep();
    void OnClickSweepDimd();

    FIELDS(UIStageInfo, _stageNameTMP, _uiStar, _missionHeading, _needLevelTxt, _stageTipTMP, _conditions,
           _monsterItem, _uiContentTeam, _uiStageRewardInfo, _uiCombatButton, _foodButton, _sweepButton,
           _sweepDimmed, _uiUseHelperAlert, _useHelperGoodsTMP)
    OPERATIONS(UIStageInfo, OnClickEnterStage, OnClickSweep, OnClickSweepDimd)

private:
    void UpdateData();
    void SetMonsterInfo();
    void SetSweepButtonUI();
    void UpdateStageTip();

    Ref<ExTMPUI> _stageNameTMP;
    Ref<UIStar> _uiStar;
    Ref<Object> _missionHeading;
    Ref<ExTMPUI> _needLevelTxt;
    Ref<ExTMPUI> _stageTipTMP;
    std::vector<Ref<UIConditionItem>> _conditions;
    Ref<UITeamSlot> _monsterItem;
    Ref<UIContentTeam> _uiContentTeam;
    Ref<UIStageRewardInfo> _uiStageRewardInfo;
    Ref<UICombatButton> _uiCombatButton;
    Ref<UIFoodButton> _foodButton;
    Ref<Object> _sweepButton;
    Ref<Object> _sweepDimmed;
    Ref<AlertInfo> _uiUseHelperAlert;
    Ref<ExTMPUI> _useHelperGoodsTMP;

    std::vector<Ref<UITeamSlot>> _monsterSlotList;
    const Stage_TableData* _data = nullptr;
    std::function<void()> _onEnterStage;
};
