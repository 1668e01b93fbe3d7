#pragma once

#include "engine/object/Component.h"

// A box of the HUD that shows one hero.
class PlayerBoxBase : public Component {};
