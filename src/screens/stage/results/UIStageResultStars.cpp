/*
 * Shows the same stars in two lists, the row on the result and the panel with details.
 */
#include "screens/stage/results/UIStageResultStars.h"

#include "engine/object/Object.h"
#include "screens/stage/info/UIConditionItem.h"

void UIStageResultStars::Show(const std::vector<int>& stars, const Stage_TableData& stage) {
    SetActive(true);
    // A panel left open by an earlier result is closed first.
    OnClickStarsInfoClose();
    ShowMissions(_threeStarList, stage, stars);
    ShowMissions(_conditions, stage, stars);
}

void UIStageResultStars::OnClickStarsInfo() { _starsinfo->SetActive(true); }

void UIStageResultStars::OnClickStarsInfoClose() { _starsinfo->SetActive(false); }
