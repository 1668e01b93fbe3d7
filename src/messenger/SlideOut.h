#pragma once

#include "engine/animation/Animator.h"

// Plays a page of the messenger out of sight. Until it is gone, nothing can be tapped and no key works.
Routine SlideOut(Ref<Animator> page);
