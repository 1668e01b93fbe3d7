/*
 * Starts an animator state from its beginning and lets a routine wait for it, frame by frame.
 */
#include "ui/widgets/PlayToEnd.h"

Routine PlayToEnd(Ref<Animator> animator, std::string state) {
    if (!animator) co_return;
    animator->Play(state, -1, 0);
    const auto plays = [&] {
        // Tested anew each frame, as the animator can vanish during the wait.
        const auto playing = animator ? animator->CurrentState() : AnimatorStateInfo();
        return playing.name == state && playing.normalizedTime < 1;
    };
    while (plays()) co_await NextFrame();
}
