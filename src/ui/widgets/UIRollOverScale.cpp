/*
 * Moves the scale a step each frame until the wanted end is reached.
 */
#include "ui/widgets/UIRollOverScale.h"

Routine UIRollOverScale::ScaleTo(float progress) {
    while (_prograss != progress) {
        const float step = _speed * Clock::DeltaTime();
        // The clamp makes the last step land exactly on the end, or the loop would not stop: with
        // steps of 0.1, 0.95 goes to 1, not to 1.05.
        SetProgress(_prograss + std::clamp(progress - _prograss, -step, step));
        co_await NextFrame();
    }
}

void UIRollOverScale::SetProgress(float progress) {
    _prograss = progress;
    GetTransform().SetLocalScale(glm::mix(_minScale, _maxScale, progress));
}
