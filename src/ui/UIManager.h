#pragma once

#include "core/Singleton.h"

// Owns every screen of the game.
class UIManager : public Singleton<UIManager> {};
