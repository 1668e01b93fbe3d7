/*
 * Adds up deltaTime after each awaited frame; even with zero seconds it waits one frame before it
 * passes 1.
 */
#include "engine/animation/Tween.h"

Routine Tween(float seconds, std::function<float()> deltaTime, std::function<void(float share)> apply,
              std::function<void()> ended) {
    float time = 0;
    apply(0);
    do {
        co_await NextFrame();
        time += deltaTime();
        apply(time < seconds ? time / seconds : 1);
    } while (time < seconds);
    if (ended) ended();
}
