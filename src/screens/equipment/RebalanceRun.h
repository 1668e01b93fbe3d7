#pragma once

#include "net/RestApiManager.h"

#include <functional>

// Rolls an option again and again, a second apart: until the player has what he wished for, the attempts are
// used up, he stops it or a request fails. When a new day begins it rolls no further, and waits until he
// stops it. It ends without a word when its screen is hidden.
//
//     _run.Start(*this, {.Attempts = 5,
//                        .Ask = [=](auto done) { return Session().ChangeLinkOption(uid, mode, done); },
//                        .OnRolled = [this](const RolledOption& option, int rolls) { return Show(option); },
//                        .OnEnded = [this](int rolls) { ShowResult(rolls); }});
class RebalanceRun {
public:
    struct Plan {
        int Attempts = 1;
        std::function<RestRequest(RestApiManager::OnOption done)> Ask;
        // Shows a roll. The answer says whether it was the last one needed.
        std::function<bool(const RolledOption& option, int rolls)> OnRolled;
        // Gets the number of rolls that were answered; it may be 0.
        std::function<void(int rolls)> OnEnded;
    };

    // A run that is on its way goes on instead.
    void Start(Component& host, Plan plan);
    // The roll that was asked for already still counts and is shown.
    void Stop() { _isStopping = true; }
    bool Running() const { return _routine.Running(); }

private:
    Routine Run(Plan plan);

    RoutineSlot _routine;
    bool _isStopping = false;
};
