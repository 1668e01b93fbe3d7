/*
 * Switches the battle between ForceFollow and Normal control and paints the button to match. Init
 * and the press put the same question to the battle, so a press changes nothing where the button
 * would be hidden. Both need a current battle.
 */
#include "combat/battle/hud/FollowButtonController.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/KeyHint.h"
#include "combat/units/UnitStates.h"
#include "core/GameManager.h"
#include "engine/ui/GraphicEffects.h"
#include "engine/ui/Image.h"

namespace {

bool TakesFollowOrder(const CombatControllerBase& battle) {
    return battle.PlayMode() != PlayType::Striker && !battle.IsIgnoreSkill(CharacterState::FollowMode);
}

}  // namespace

void FollowButtonController::Init() {
    const CombatControllerBase& battle = *GameManager::CurrentBattle();
    SetActive(TakesFollowOrder(battle));
    _keyHint->Show(battle.GetStateToKeycode(CharacterState::FollowMode));
}

void FollowButtonController::FollowButton() {
    using enum CharacterControllerType;
    CombatControllerBase& battle = *GameManager::CurrentBattle();
    if (!TakesFollowOrder(battle)) return;
    // Whatever state other than ForceFollow is found, not just Normal, turns to ForceFollow.
    const bool follows = battle.CharacterControllerState() != ForceFollow;
    battle.SetCharacterControllerState(follows ? ForceFollow : Normal);
    _shadow->SetEnabled(follows);
    // Off is a grey of 137 / 255, about 0.54, with full alpha.
    _imageColor->colour = glm::vec4(glm::vec3(follows ? 1 : 137 / 255.0f), 1);
    _active->SetActive(follows);
}
