/*
 * Fills a percentage gauge over a given number of seconds and then closes the window. Show puts it
 * under the wanted parent and starts Fill, which counts frame by frame and calls Stop at the end.
 */
#include "ui/screens/UIHover.h"

#include "core/audio/AudioManager.h"
#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "ui/widgets/ExTMPUI.h"

void UIHover::Show(const UIOptions& options) {
    if (options.empty()) return;
    _gauge.Stop();
    if (Object* parent = options.Get(UIOption::Transform).Get<Object*>()) {
        GetObject().SetParent(parent, false);
        Rect().SetAnchoredPosition({0, 0});
    }
    if (const Value* time = options.Find(UIOption::Time)) _gauge.Restart(*this, Fill(time->Get(0.0f)));
}

Routine UIHover::Fill(float seconds) {
    // A clip of 2 seconds for a gauge of 4 gives 0.5, so one pass lasts as long as the gauge.
    if (seconds > 0) _animator->SetFloat("Speed", _animator->CurrentState().length / seconds);
    _percentTMP->SetText("0%");
    AudioManager::Instance()->PoolPlayAudio("sfx_gauge");
    for (float passed = 0; passed < seconds; co_await NextFrame()) {
        // The cap makes the last text exactly 100%.
        passed = std::min(passed + Clock::DeltaTime(), seconds);
        _percentTMP->SetText(Format("{0}%", static_cast<int>(passed / seconds * 100)));
    }
    Stop();
}

void UIHover::Stop() {
    AudioManager::Instance()->StopAudio("sfx_gauge");
    _gauge.Stop();
    Close(false);
}
