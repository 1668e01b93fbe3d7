/*
 * Runs a boss's entrance for as long as its object is active. OnEnabled takes input and control
 * from the player and either plays at once, with the battle held, or hides the entrance until the
 * running story is over. OnDisabled gives everything back and then calls back.
 */
#include "combat/battle/script/UIBossScene.h"

#include "combat/battle/CombatControllerBase.h"
#include "core/Call.h"
#include "core/GameManager.h"
#include "core/audio/AudioManager.h"
#include "core/input/InputManager.h"
#include "engine/animation/Animator.h"
#include "ui/UIManager.h"
#include "ui/screens/UIInputStopper.h"

namespace {

constexpr const char* BossHold = "UIBoss";

void HoldForBoss(bool held) {
    CombatControllerBase* battle = GameManager::CurrentBattle();
    if (!battle) return;
    battle->SetCombatCanvasGroupAlpha(held ? 0 : 1, false);
    if (held)
        battle->TimeStopStart(BossHold);
    else
        battle->TimeStopEnd(BossHold);
}

}  // namespace

void UIBossScene::Init(const std::string& key, std::function<void()> callBack) {
    _callBack = std::move(callBack);
    // Emptying the member here keeps OnDisabled from calling the same callback a second time.
    if (key.empty()) Call(std::exchange(_callBack, nullptr));
    SetActive(true);
}

void UIBossScene::OnEnabled() {
    CombatControllerBase* battle = GameManager::CurrentBattle();
    if (!battle) return;
    // Set only once there is a battle, so that OnDisabled undoes nothing that wasn't done.
    _isOpen = true;
    InputManager::Instance()->SetEnableInput(false);
    battle->SetUseController(ControllType::EventController);
    const bool waits = GameManager::Instance()->IsStoryActive();
    Play(!waits);
    if (waits) {
        StartRoutine(WaitStoryEnd());
    } else {
        UIManager::Instance()->Show<UIInputStopper>();
        HoldForBoss(true);
    }
}

void UIBossScene::Play(bool playing) {
    _animator->SetEnabled(playing);
    // While it waits, the object must stay active for its routine, so it is hidden by a scale of
    // zero.
    GetTransform().SetLocalScale(glm::vec3(playing ? 1 : 0));
    if (playing) AudioManager::Instance()->PoolPlayAudio(_clip);
}

Routine UIBossScene::WaitStoryEnd() {
    co_await Until([] { return !GameManager::Instance()->IsStoryActive(); });
    Play(true);
    HoldForBoss(false);
}

void UIBossScene::OnDisabled() {
    if (!std::exchange(_isOpen, false)) return;
    // The singletons are asked for first, since they may be gone already when the game shuts down.
    if (UIManager::IsInstance()) UIManager::Instance()->Close<UIInputStopper>();
    if (InputManager::IsInstance()) InputManager::Instance()->SetEnableInput(true);
    // When it goes with its scene there is no battle to go on with.
    if (ActiveSelf()) return;
    HoldForBoss(false);
    if (CombatControllerBase* battle = GameManager::CurrentBattle())
        battle->SetUseController(ControllType::CanUse);
    // Last, so that the callback finds the battle running and the controls returned.
    Call(std::exchange(_callBack, nullptr));
}
