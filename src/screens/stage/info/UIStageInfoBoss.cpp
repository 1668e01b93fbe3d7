/*
 * Fills the screen before a ranked boss by handing one stage row to each of its panels. Show finds
 * the row by its id and keeps it, so that Refresh can draw the same stage again through UpdateUI
 * without new options.
 */
#include "screens/stage/info/UIStageInfoBoss.h"

#include "screens/contents/ranked/UIBossInfo.h"
#include "screens/stage/info/UIStageButtons.h"
#include "screens/stage/info/UIStageRewardInfo.h"
#include "screens/team/UIContentTeam.h"
#include "state/Shorthands.h"
#include "tables/battle/Stage_Table.h"
#include "ui/panels/UIStageBuff.h"

using namespace shorthands;

void UIStageInfoBoss::Init() {
    UIBase::Init();
    _uiStageRewardInfo->init();
}

void UIStageInfoBoss::Show(const UIOptions& options) {
    _stagedata = Tables().Stage_Table().TryGetData(options.Get(UIOption::Tid).Get<std::string>());
    // UpdateUI dereferences the row, so an unknown id has to leave here.
    if (!_stagedata) return Close(true);
    UpdateUI();
}

void UIStageInfoBoss::Refresh() {
    UIBase::Refresh();
    UpdateUI();
}

void UIStageInfoBoss::UpdateUI() {
    const Stage_TableData& stage = *_stagedata;
    _uiBossInfo->Show(stage.tid);
    _uiContentTeam->Show(stage);
    _uiStageRewardInfo->Show(stage);
    _uiStageButtons->Show(stage);
    _uiStageBuff->SetStageBuff(stage.stage_buff, false);
}
