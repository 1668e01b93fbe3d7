/*
 * Decides which buttons a stage gets and where a click leads. Show stores the stage that the click
 * handlers work on, so it has to come before any of them. Entering and sweeping go through
 * StageEntry for most contents, while the remaining dungeons are handed to the player's own entry
 * call.
 */
#include "screens/stage/info/UIStageButtons.h"

#include "core/text/TextHelpers.h"
#include "engine/object/Object.h"
#include "screens/contents/ranked/UIRankContent.h"
#include "screens/stage/info/StageEntry.h"
#include "screens/stage/info/StageRules.h"
#include "screens/stage/info/UICombatButton.h"
#include "screens/stage/info/UIFoodButton.h"
#include "screens/stage/maps/UIStage.h"
#include "screens/stage/popups/EntryPopups.h"
#include "screens/team/UIContentTeam.h"
#include "state/Shorthands.h"
#include "tables/battle/Stage_Table.h"
#include "ui/UIManager.h"

using namespace shorthands;
using Consts::CONTENTS_TYPE_ID;

void UIStageButtons::Show(const Stage_TableData& stage, bool isHideCombatBtn, bool showCook) {
    // Only the address is kept, so the stage has to outlive its use by these buttons.
    _data = &stage;
    _uiCombatButton->Init(stage.tid);
    _uiCombatButton->SetActive(!isHideCombatBtn);
    _goStageButtonObj->SetActive(isHideCombatBtn);
    _foodButton->SetActive(showCook);
    _foodButton->Show(stage.contents_type_id);
    SetSweepButtonUI();
    // Another preset can bring in a borrowed hero or change whether the team can sweep, so the
    // button is judged anew.
    if (_uiContentTeam) _uiContentTeam->PresetChanged = [this] { SetSweepButtonUI(); };
}

// A raid that is under way can't be swept, and the button that gives it up takes that place.
void UIStageButtons::SetSweepButtonUI() {
    const bool isRaiding = StageRules::HasOpenRaid(*_data);
    // A borrowed hero hides the sweep button altogether, while any other refusal only dims it.
    const bool isOffered = !isRaiding && _data->stage_clearing != 1 && StageRules::Of(*_data).canSweep &&
                           !StageEntry::HasHelper();
    _giveUpObj->SetActive(isRaiding);
    _sweepButtonObj->SetActive(isOffered);
    _sweepDimd->SetActive(isOffered && !StageEntry::SweepRefusal(*_data).empty());
}

void UIStageButtons::OnClickEnterButton() {
    const StageFamily family = StageRules::FamilyOf(*_data);
    // Over the info pop-up the button doesn't start a battle: a story stage closes the pop-up and
    // goes to the map, and other families do nothing.
    if (UIBase* popup = ScreenInSight("UIStageInfoPopup")) {
        if (family != StageFamily::Story) return;
        popup->Close(true);
        return OnClickGoStage();
    }
    if (!_uiContentTeam) return Toast("str_ui_part_error_001");
    // Has to come before the entry, because StageEntry checks and sends the selected team.
    _uiContentTeam->Choose();
    // story_event is named on its own since its family is Other; without that it would be entered
    // as a dungeon.
    if (family == StageFamily::Ranked)
        StageEntry::EnterRanked(*_data);
    else if (family == StageFamily::Story || family == StageFamily::Event ||
             _data->contents_type_id == CONTENTS_TYPE_ID::story_event)
        OnClickEnterStage();
    else
        Player().OnEnterDungeon(_data->tid);
}

void UIStageButtons::OnClickEnterStage() {
    if (!StageEntry::CheckTeam()) return;
    // Holds the stage and not this component, so the pop-up's answer doesn't depend on the buttons
    // still being there.
    const auto enter = [stage = _data] { StageEntry::Enter(*stage); };
    if (StageEntry::HasHelper())
        UIManager::Instance()->Show<UIPopupUseHelper>({{UIOption::Action, std::function<void()>(enter)}});
    else
        enter();
}

void UIStageButtons::OnClickSweep() {
    if (_uiContentTeam) _uiContentTeam->Choose();
    StageEntry::OfferSweep(*_data);
}

// A dimmed button still reacts, so that OfferSweep can tell the player why the team can't sweep.
void UIStageButtons::OnClickSweepDimd() { OnClickSweep(); }

void UIStageButtons::OnClickGoStage() {
    UIManager& screens = *UIManager::Instance();
    // Only the story has its stages on that map.
    if (StageRules::FamilyOf(*_data) != StageFamily::Story) return screens.GoContent(_data->tid);
    screens.Show<UIStage>(
        {{UIOption::Index, _data->theme_id}, {UIOption::Data, _data}, {UIOption::Bool, false}});
}

void UIStageButtons::OnClickGiveUp() {
    // Other contents have no attempt to give up, and the click does nothing.
    if (_data->contents_type_id == CONTENTS_TYPE_ID::total) UITotal::AskToGiveUp();
}
