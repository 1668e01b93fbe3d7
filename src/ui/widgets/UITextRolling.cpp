/*
 * Rolls a title out to the left and in again from the right while it is wider than its window. The
 * width is checked on enabling and once more at the start; a roll that already runs is not begun
 * again.
 */
#include "ui/widgets/UITextRolling.h"

#include "ui/widgets/ExTMPUI.h"

void UITextRolling::OnEnabled() {
    // `OnDisabled` puts the title back here, so this reads its place at rest and not one in the
    // middle of a roll.
    _initialPosition = _titleText->Box().AnchoredPosition().x;
    RollIfTooWide();
}

// The title gets its text after this was enabled.
void UITextRolling::OnStarted() { RollIfTooWide(); }

void UITextRolling::RollIfTooWide() {
    if (_titleText->PreferredWidth() <= RectTransform::Of(GetObject()).Width())
        _rolling.Stop();
    else if (!_rolling.Running())
        _rolling.Restart(*this, Roll());
}

void UITextRolling::OnDisabled() { MoveTo(_initialPosition); }

Routine UITextRolling::Roll() {
    constexpr float pause = 1;
    float x = _initialPosition;
    while (true) {
        for (const float end = -_titleText->PreferredWidth(); x > end; MoveTo(x)) {
            co_await NextFrame();
            x -= _rollingSpeed * Clock::DeltaTime();
        }
        // With a title of 300, a window of 200 and a start at 0, the title rolls to -300, jumps to
        // 200, just outside the window, and waits there for a second.
        x = _initialPosition + RectTransform::Of(GetObject()).Width();
        MoveTo(x);
        co_await Seconds(pause);
    }
}

void UITextRolling::MoveTo(float x) {
    RectTransform& title = _titleText->Box();
    title.SetAnchoredPosition({x, title.AnchoredPosition().y});
}
