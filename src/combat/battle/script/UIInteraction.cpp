/*
 * Shows a prompt with a name and a key, and runs a callback once the player or automatic play
 * accepts it. Show fills in the callback, text and keys; OnFrame then watches the keys and leads
 * through OnStartInteraction to Complete, which hides the prompt and calls back.
 * InteractionGaugeRoutine is a second way to Complete, by holding for a set time, and stops when
 * IsPress is cleared.
 */
#include "combat/battle/script/UIInteraction.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/AutoButtonController.h"
#include "combat/battle/hud/KeyHint.h"
#include "combat/units/AIModule.h"
#include "core/Call.h"
#include "core/GameManager.h"
#include "core/ScreenHelpers.h"
#include "core/audio/AudioManager.h"
#include "core/input/InputManager.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "tables/TableManager.h"
#include "tables/screens/Define_Table.h"
#include "ui/widgets/ExTMPUI.h"

namespace {

// False as well when no unit is selected, so automatic play doesn't accept a prompt without a
// hero.
bool IsIdleOnAutomaticPlay() {
    const CombatControllerBase* battle = GameManager::CurrentBattle();
    if (!battle || !battle->AutoButtonController() || !battle->AutoButtonController()->IsOn()) return false;
    return battle->SelectModule() && !battle->SelectModule()->IsMainTargetLive();
}

}  // namespace

void UIInteraction::Show(const UIOptions& options) {
    // An option that isn't given leaves the earlier callback or name in place.
    if (const Value* callback = options.Find(UIOption::Callback))
        _completedCallback = callback->Get<std::function<void()>>();
    if (const Value* tid = options.Find(UIOption::Tid))
        _targetNameTMP->SetText(ExtensionMethod::ToTableText(tid->Get<std::string>()));
    _keyRect->SetActive(KeyHint::PlayerHasKeys());
    _keyCode = InputManager::Instance()->GetInteractionKey();
    _keyTMP->SetText(ExtensionMethod::GetConvertKeyCode(_keyCode.first).label);
}

void UIInteraction::OnFrame() {
    // Copied, because completing may run a callback that shows the next prompt and replaces
    // _keyCode during this frame.
    const auto [key, otherKey] = _keyCode;
    const bool isAsked = Input::KeyDown(key) || Input::KeyDown(otherKey) || IsIdleOnAutomaticPlay();
    // Nothing is accepted while time stands still.
    if (isAsked && Clock::TimeScale() > 0) OnStartInteraction();
    if (Input::KeyUp(key) || Input::KeyUp(otherKey)) OnCancelInteraction();
}

void UIInteraction::OnDisabled() {
    if (AudioManager::IsInstance()) AudioManager::Instance()->StopAudio("sfx_gauge");
}

void UIInteraction::OnStartInteraction() {
    IsPress = true;
    Complete();
}

void UIInteraction::OnCancelInteraction() {
    _fillAmount = 0;
    IsPress = false;
}

// Hidden first, since the callback may open the next prompt.
void UIInteraction::Complete() {
    SetActive(false);
    // A copy is called, since the callback may call Show, which would overwrite the function while
    // it runs.
    Call(std::function(_completedCallback));
}

Routine UIInteraction::InteractionGaugeRoutine(bool isCurPress) {
    const auto* row = TableManager::Instance()->Define_Table().TryGetData("qn_play_interaction_time");
    const float needed = row ? row->opt_01_float * 0.001f : 0;
    co_await NextFrame();
    _fillAmount = 0;
    for (float held = 0; isCurPress && IsPress; co_await NextFrame()) {
        held += Clock::DeltaTime();
        // The comparison comes first, so a needed time of 0 is never divided by.
        _fillAmount = held >= needed ? 1 : held / needed;
        // The time must be exceeded: with 500 in the table, 0.5 is needed, and in frames of 0.25
        // the gauge is full on the second and completes on the third.
        if (held <= needed) continue;
        AudioManager::Instance()->PoolPlayAudio("sfx_gauge_complete");
        Complete();
        co_return;
    }
}
