#pragma once

#include "ui/UIBase.h"

#include <string>

// Leads the player from the start of the game to the title and on.
class IntroSceneManager final : public Component {
public:
    // The running one, or none.
    static IntroSceneManager* Instance() { return _instance; }

    void ShowUITouchToStart(const UIOptions& options = {}, const std::string& name = {});

private:
    static inline Ref<IntroSceneManager> _instance;
};
