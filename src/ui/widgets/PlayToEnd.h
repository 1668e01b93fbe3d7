#pragma once

#include "engine/animation/Animator.h"

// Plays a state and waits for its end, or until another one plays. Without an animator, or for a state that
// it doesn't have, there is nothing to wait for:
//
//     co_await PlayToEnd(_uiAni, "Close");
Routine PlayToEnd(Ref<Animator> animator, std::string state);
