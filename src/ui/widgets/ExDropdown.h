#pragma once

#include "engine/ui/Dropdown.h"

// The game's drop-down.
class ExDropdown : public Dropdown {};
