/*
 * Fits the battle's widgets to the stage, the selected hero and the controller in use, and passes
 * the player's clicks on. OnCreated picks the stage's widgets and ties ShowKeys to the battle's
 * change of hero, while Init runs the same refresh after setting up the skill buttons. The click
 * handlers open a screen or hand over to another widget.
 */
#include "combat/battle/hud/CombatCanvas.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/CombatPlayerDisplay.h"
#include "combat/battle/hud/FollowButtonController.h"
#include "combat/battle/hud/KeyHint.h"
#include "combat/battle/hud/SkillButtonController.h"
#include "combat/battle/hud/TheWorldButton.h"
#include "combat/battle/hud/UICombatInfinity.h"
#include "core/GameManager.h"
#include "core/input/ControllerCombiner.h"
#include "core/input/InputManager.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "screens/stage/results/UIPause.h"
#include "state/GameInfoManager.h"
#include "state/heroes/OrganizationInfo.h"
#include "tables/battle/StageRows.h"
#include "ui/UIManager.h"

void CombatCanvas::OnCreated() {
    CombatControllerBase* battle = GameManager::CurrentBattle();
    if (!battle) return;
    if (_theWorldButton) _theWorldButton->Init();
    // The battle knows its keys and its kind of team only by the time that it selects a hero.
    battle->OnSelectModuleChangeEvent.Add(this, &CombatCanvas::ShowKeys);
    ShowWidgetsOfStage();
}

void CombatCanvas::ShowWidgetsOfStage() {
    using enum Consts::CONTENTS_TYPE_ID;
    const GameInfoManager* player = GameInfoManager::Instance();
    const Stage_TableData* stage = player ? player->GetCurrentStageData() : nullptr;
    // Without stage data the widgets stay as the layout left them.
    if (!stage) return;
    if (_characterGuideButton) _characterGuideButton->SetActive(stage->contents_type_id == character_guide);
    if (!UICombatInfinity) return;
    if (stage->contents_type_id == infinity)
        UICombatInfinity->Show(stage);
    else
        UICombatInfinity->SetActive(false);
}

void CombatCanvas::Init() {
    if (SkillButtonController) SkillButtonController->Initialize();
    ShowKeys();
}

// Runs again at each change of hero, so every step here has to bear repetition. It needs a current
// battle.
void CombatCanvas::ShowKeys() {
    if (FollowButtonController) FollowButtonController->Init();
    if (CombatPlayerDisplay) CombatPlayerDisplay->UpdateSkillKey();
    if (_theWorldButton) _theWorldButton->ShowKey();
    const ControlleCoupler& controls = GameManager::CurrentBattle()->ControlleCoupler();
    const ControllerData* keys = controls.SelectControllerData();
    // The widgets above have refreshed by now; without key data only the hints below keep their
    // old keys.
    if (!keys) return;
    const ControllerType scheme = controls.SelectControllerState();
    if (_autoKey) _autoKey->Show(keys->_auto.MainKey());
    if (_pauseKey)
        _pauseKey->Show(scheme == ControllerType::XBoxPad ? ControllerCombiner::MenuKey : KeyCode::Escape);
    // The order must match _moveKeys. When the hero walks by mouse, the third place shows the
    // mouse button instead of the key for down.
    const KeyCode ways[] = {keys->_moveUp.KeyCode1, keys->_moveLeft.KeyCode1,
                            controls.WalksByMouse() ? KeyCode::Mouse1 : keys->_moveDown.KeyCode1,
                            keys->_moveRight.KeyCode1};
    // The shorter list sets the end: a layout with two hints shows up and left, and one with none
    // skips the loop.
    for (std::size_t i = 0; i < std::min(_moveKeys.size(), std::size(ways)); ++i) _moveKeys[i]->Show(ways[i]);
}

void CombatCanvas::InteractionButtonSwitch(bool isInteracting) {
    if (SkillButtonController) SkillButtonController->ButtonSwitch(!isInteracting);
}

void CombatCanvas::ChangeCamera(Camera* camera) {
    if (auto* canvas = Get<Canvas>()) canvas->camera = camera;
}

void CombatCanvas::OnClickPause() {
    const GameInfoManager& player = *GameInfoManager::Instance();
    CombatControllerBase& battle = *GameManager::CurrentBattle();
    // Both checks come before Pause, so a refused click neither stops the battle nor opens the
    // pause screen.
    if (!InputManager::Instance()->EnableInput() || !battle.CanPause()) return;
    battle.Pause(true);
    UIManager::Instance()->Show<UIPause>({{UIOption::Tid, player.EnterStageTid}});
}

void CombatCanvas::OnClickFollow() {
    if (FollowButtonController) FollowButtonController->FollowButton();
}

void CombatCanvas::OnClickCharacterGuide() {
    const auto team = GameInfoManager::Instance()->OrganizationInfo.GetTeam();
    if (!team) return;
    // The guide is about the hero in the team's first place, whoever is selected in battle.
    UIManager::Instance()->Show("UIPopupCharacterIntroduction", {{UIOption::Tid, team->GetTid(0)}});
}
