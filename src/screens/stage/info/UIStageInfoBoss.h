#pragma once

#include "ui/UIBase.h"

class UIBossInfo;
class UIContentTeam;
class UIStageBuff;
class UIStageButtons;
class UIStageRewardInfo;
struct Stage_TableData;

// The screen before a ranked boss: the boss, the stage's buffs and rewards, the team and the buttons.
//
// Options: Tid (the stage).
class UIStageInfoBoss final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void Refresh() override;

    FIELDS(UIStageInfoBoss, _uiBossInfo, _uiStageRewardInfo, _uiContentTeam, _uiStageButtons, _uiStageBuff)

private:
    void UpdateUI();

    Ref<UIBossInfo> _uiBossInfo;
    Ref<UIStageRewardInfo> _uiStageRewardInfo;
    Ref<UIContentTeam> _uiContentTeam;
    Ref<UIStageButtons> _uiStageButtons;
    Ref<UIStageBuff> _uiStageBuff;
    const Stage_TableData* _stagedata = nullptr;
};
