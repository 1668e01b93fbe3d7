/*
 * Sets up a chapter's map button from the Liberation table and opens the missions of its area.
 * Init keeps the tid that the click passes on, so it has to run first.
 */
#include "screens/contents/liberation/UILiberation.h"
#include "screens/contents/liberation/UILiberationMission.h"

#include "core/text/TextHelpers.h"
#include "state/Shorthands.h"
#include "state/progress/LiberationInfo.h"
#include "tables/content/Liberation_Table.h"
#include "ui/UIManager.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIRedDot.h"

using namespace shorthands;

void UILiberation::Init(int chapterID) {
    _tid = Tables().Liberation_Table().GetData(chapterID).tid;
    // The badge's indices are one below the chapter's number: chapter 3 passes 2 for both.
    _uiRedDot->UpdateRedDot("reddot_area_liberations", chapterID - 1, chapterID - 1);
    _completeTMP->SetText(ExtensionMethod::ToTableArgs("str_ui_percentage_value_default",
                                                       {Player().GetLiberationPercent(_tid)}));
    _completeMark->SetActive(Player().LiberationInfo.IsReward(_tid));
}

void UILiberation::OnClickLiberation() {
    if (_tid.empty()) return UIManager::Instance()->ShowToastNotImplement();
    UIManager::Instance()->Show<UILiberationMission>({{UIOption::Tid, _tid}});
}
