/*
 * Queues messages and shows them one by one. ToastMessage starts the queue when the strip is idle,
 * and then the animator's events carry it on: after "Show" a routine waits out the display time,
 * ForceEndEvent plays "Hide", and HideAnimationEvent takes the next message or hides the strip.
 */
#include "combat/battle/hud/UICombatToast.h"

#include "combat/battle/CombatControllerBase.h"
#include "core/GameManager.h"
#include "core/text/TextHelpers.h"
#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "ui/widgets/ExTMPUI.h"

void UICombatToast::Init(const std::string& stringId, float displayTime) {
    ToastMessageId(stringId, displayTime);
    // Each call shows its message, but only the first goes on to subscribe.
    if (std::exchange(_init, true)) return;
    CombatControllerBase& battle = *GameManager::CurrentBattle();
    _animator->speed = battle.ConvertUnitTimeScale();
    battle.OnUnitTimeScaleChange.Add(this, [this](float scale) { _animator->speed = scale; });
}

void UICombatToast::ToastMessageId(const std::string& stringId, float displayTime) {
    ToastMessage(ExtensionMethod::ToTableText(stringId), displayTime);
}

void UICombatToast::ToastMessage(const std::string& text, float displayTime) {
    _localDisplayTime = displayTime == 0 ? _toastDisplayTime : displayTime;
    _toastQueue.push_back(text);
    // While the strip is disabled the text just waits in the queue for OnEnabled.
    if (!_isShow && ActiveAndEnabled()) ShowNext();
}

void UICombatToast::ShowNext() {
    constexpr float RoomForText = 500;
    _isShow = !_toastQueue.empty();
    _isEnd = false;
    _rect->SetActive(_isShow);
    if (!_isShow) return;

    _tmp->SetText(std::move(_toastQueue.front()));
    _toastQueue.pop_front();
    // Remembered before the first resize, so that widths do not add up: a text 620 wide makes the
    // strip 120 wider than it was at first.
    if (!_initSize) _initSize = _rect->SizeDelta();
    if (const glm::vec2 needed = _tmp->PreferredSize(); needed.x > RoomForText)
        _rect->SetSizeDelta({_initSize->x + needed.x - RoomForText, needed.y});
    _animator->Play("Show", -1, 0);
}

void UICombatToast::ShowAnimationEndEvent() { _waitHide.Restart(*this, WaitHide()); }

Routine UICombatToast::WaitHide() {
    for (float waited = 0; waited < _localDisplayTime;) {
        co_await NextFrame();
        const CombatControllerBase* battle = GameManager::CurrentBattle();
        // The wait follows the battle's time scale: at a scale of 2, a display time of 2 is over
        // after one second of the clock.
        waited += Clock::DeltaTime() * (battle ? battle->ConvertTimeScale() : 1);
    }
    ForceEndEvent();
}

void UICombatToast::ForceEndEvent() {
    // Only the first call for a message plays "Hide"; ShowNext clears the mark again.
    if (!_isShow || std::exchange(_isEnd, true)) return;
    _waitHide.Stop();
    _animator->Play("Hide");
}

void UICombatToast::HideAnimationEvent() { ShowNext(); }

// A story hides the HUD. The message that was showing is over then, and those that wait come after it.
void UICombatToast::OnEnabled() { ShowNext(); }

void UICombatToast::OnDisabled() { _isShow = false; }
