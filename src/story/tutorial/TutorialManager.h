#pragma once

#include "core/Singleton.h"
#include "engine/base/Log.h"

#include <functional>
#include <string>

// Guides a new player through the game.
class TutorialManager : public Singleton<TutorialManager> {
public:
    bool isTutorialing = false;  // while a tutorial runs

    // `ended` runs when the whole group of steps is done.
    void StartTutorial(const std::string& /*groupId*/, const std::function<void()>& ended) {
        NOT_BUILT();
        if (ended) ended();
    }
    // As long as none can be played, none holds anything back.
    bool IsClear(const std::string& /*groupId*/) const {
        NOT_BUILT();
        return true;
    }
    // The tutorial counts as done.
    void Skip() { NOT_BUILT(); }
    void Next() { NOT_BUILT(); }
    bool IsWaitInput() const { return false; }
};
