#pragma once

#include "core/Singleton.h"

// The tree of red dots that tell the player where something new waits.
class RedDotManager : public Singleton<RedDotManager> {};
