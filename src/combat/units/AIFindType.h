#pragma once

#include "engine/base/Enum.h"

// What a struck collider was: a unit, or one of the parts that can be hit by themselves.
ENUM(AIFindType, None, AiModule, AiHitLink)
