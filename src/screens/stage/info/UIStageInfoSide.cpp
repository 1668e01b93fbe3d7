/*
 * Fills the panel beside a map for one stage and runs its slide-in. SetStageInfo writes the
 * contents and Active starts the movement; they are separate, so a panel that is already open can
 * change its stage without sliding in again. The family of the stage decides between a name with
 * stars and a title with a floor number, and whether the entry buttons show.
 */
#include "screens/stage/info/UIStageInfoSide.h"

#include "core/text/TextHelpers.h"
#include "engine/animation/Animator.h"
#include "engine/object/Object.h"
#include "screens/stage/info/StageRules.h"
#include "screens/stage/info/UIStageButtons.h"
#include "screens/stage/info/UIStageEnemyInfo.h"
#include "screens/stage/info/UIStageRewardInfo.h"
#include "screens/stage/info/UIStageStarList.h"
#include "screens/team/UIContentTeam.h"
#include "state/Shorthands.h"
#include "tables/battle/Stage_Table.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UIStageInfoSide::Init() { _uiStageRewardInfo->init(); }

void UIStageInfoSide::SetStageInfo(const Stage_TableData& stage) {
    SetActive(true);
    ShowTitle(stage);
    _uiStageEnemyInfo->Show(stage);
    _uiContentTeam->Show(stage);
    _uiStageRewardInfo->Show(stage);
    SetCombatButtonUI(stage);
}

void UIStageInfoSide::ShowTitle(const Stage_TableData& stage) {
    using ExtensionMethod::ToTableText;
    const ContentRules rules = StageRules::Of(stage);
    const bool isRoad = rules.family == StageFamily::Road;
    const bool hasFloors = isRoad || rules.family == StageFamily::Dungeon;
    _roadInfoObj->SetActive(hasFloors);
    _stageNameTMP->SetActive(!hasFloors);
    _uiStageStarList->SetActive(!hasFloors && !stage.stage_mission.empty());
    // Stages without floors are done here; their star list is filled even when it is hidden for
    // want of missions.
    if (!hasFloors) {
        _stageNameTMP->SetText(GameInfoManager::GetStageName(stage.tid));
        return _uiStageStarList->Show(stage);
    }
    const bool isEndless = stage.contents_type_id == Consts::CONTENTS_TYPE_ID::infinity;
    _stageTitleTMP->SetText(ToTableText(isRoad || isEndless ? "str_content_route_title" : "str_ui_stage_01"));
    _stageSubTitleTMP->SetText(ToTableText(isRoad ? "str_content_challengeroad_title" : rules.title));
    // Floor 7 reads "007" on the challenge road and "07" in a dungeon.
    _stageNoTMP->SetText(ToText(stage.stage_id, isRoad ? "D3" : "D2"));
}

// Of the challenge road only the next floor can be entered.
void UIStageInfoSide::SetCombatButtonUI(const Stage_TableData& stage) {
    const bool isRoad = StageRules::FamilyOf(stage) == StageFamily::Road;
    const bool isAllCleared = isRoad && Player().GetAllCelarDungeon(stage.contents_type_id);
    // Outside the road entry is not held back here. On the road, a floor that cannot be entered
    // swaps the buttons for the one that leads to the current floor, unless the whole road is
    // cleared.
    const bool canEnter = !isRoad || Player().GetEnableEnterdDungeon(stage.contents_type_id, stage.tid);
    _allCelarObj->SetActive(isAllCleared);
    _moveCurrentBtn->SetActive(!canEnter && !isAllCleared);
    _uiStageButtons->SetActive(canEnter);
    _uiStageButtons->Show(stage);
}

void UIStageInfoSide::Active() {
    SetActive(true);
    if (!_isOpen) Rewind(1);
    // Rewind clears the flag, so it has to be set after that call. A second Active finds it set
    // and does not restart the slide.
    _isOpen = true;
}

void UIStageInfoSide::DeActive() {
    SetActive(false);
    Rewind(0);
}

void UIStageInfoSide::InitializeAnim() { Rewind(-1); }

void UIStageInfoSide::Rewind(float speed) {
    _anim->speed = speed;
    // Play starts the clip again from its beginning whatever the speed: 1 slides the panel in,
    // while 0 holds it at the start.
    _anim->Play("StageInfoPopupOn", -1, 0);
    _isOpen = false;
}

void UIStageInfoSide::OnClickInfosClose() {
    _uiStageStarList->CloseInfoPopup();
    _uiStageEnemyInfo->CloseInfoPopup();
}
