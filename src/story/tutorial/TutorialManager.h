#pragma once

#include "core/Singleton.h"

// Guides a new player through the game.
class TutorialManager : public Singleton<TutorialManager> {
public:
    bool isTutorialing = false;  // while a tutorial runs
};
