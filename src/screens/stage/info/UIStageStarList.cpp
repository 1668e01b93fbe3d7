/*
 * Shows the missions of a stage twice from one reading of its stars, as a row and as a panel that
 * unfolds, which each Show folds up again.
 */
#include "screens/stage/info/UIStageStarList.h"

#include "engine/object/Object.h"
#include "screens/stage/info/StageRules.h"
#include "screens/stage/info/UIConditionItem.h"

void UIStageStarList::Show(const Stage_TableData& stage) {
    const std::vector<int> taken = StageRules::StarsOf(stage);
    CloseInfoPopup();
    ShowMissions(_stars, stage, taken);
    ShowMissions(_starInfos, stage, taken);
}

void UIStageStarList::CloseInfoPopup() { _starsInfoObj->SetActive(false); }

void UIStageStarList::OnClickShowStarsInfo() { _starsInfoObj->SetActive(!_starsInfoObj->ActiveSelf()); }
