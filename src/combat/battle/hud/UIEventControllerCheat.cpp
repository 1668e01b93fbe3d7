/*
 * Steers the stage's script by hand and shows damage numbers. OnStarted finds the script of the
 * current battle and fills the dropdown with the task groups of its stage; the buttons then act on
 * that script, and do nothing if there was none.
 */
#include "combat/battle/hud/UIEventControllerCheat.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/script/EventController.h"
#include "core/GameManager.h"
#include "engine/ui/Dropdown.h"
#include "state/Shorthands.h"
#include "tables/battle/EventController_Table.h"
#include "ui/widgets/ExTMPUI.h"

void UIEventControllerCheat::OnCreated() {
    // The order matters: the player's setting is read only once the instance exists.
    SetActive(GameInfoManager::IsInstance() && shorthands::Player().UseCheat);
}

void UIEventControllerCheat::OnStarted() {
    const CombatControllerBase* battle = GameManager::CurrentBattle();
    _eventController = battle ? battle->EventController() : nullptr;
    // The script may not have begun, but its nodes know their stage.
    const auto* node = _eventController ? _eventController->GetInChildren<EventControllerNode>() : nullptr;
    if (!node) return;
    std::vector<std::string> groups;
    for (const auto& [group, rows] :
         shorthands::Tables().EventController_Table().GetGroupData(node->StageNumber))
        groups.push_back(group);
    // The options are the plain group keys, since the chosen text itself is handed to
    // ForceChangeTask.
    _dropdown->SetOptions(std::move(groups));
}

void UIEventControllerCheat::OnCilckForceChangeTask() {
    if (!_eventController || _dropdown->Options().empty()) return;
    _eventController->ForceChangeTask(_dropdown->Options()[_dropdown->Value()]);
}

void UIEventControllerCheat::OnClickForceClear() {
    if (_eventController) _eventController->NextTask();
}

void UIEventControllerCheat::OnClickAllClear() {
    if (_eventController) _eventController->OnEndStage(ResultType::Victory);
}

void UIEventControllerCheat::UpdateDamage(int total, int last) {
    // Only this sum is kept here; the total is the caller's. After (100, 100) and then (30, 30)
    // the panel shows a total of 30 and a sum of 130.
    _saveDamage += last;
    _totalDamage->SetText(std::to_string(total));
    _lastDamage->SetText(std::to_string(last));
    _allDamage->SetText(std::to_string(_saveDamage));
}
