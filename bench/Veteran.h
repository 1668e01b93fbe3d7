#pragma once

#include "support/game/StageTest.h"

// A player of many months in the lobby: he has all heroes, 300 pieces of equipment that none of them wears,
// 500 letters, and a room of the messenger with 300 lines. His server has a thread of its own.
class Veteran : public StageTest {
public:
    Veteran();

    // Opens every screen of the lobby and closes it again, with what it shows for this player.
    void OpenAll(
        const std::function<void(const std::string& name, const std::function<void()>& open)>& visit);
    // Fights for a while in ten stages of different contents, and returns to the lobby. Says whether all
    // began.
    bool FightEverywhere(const std::function<void()>& afterEach);

private:
    void TestBody() override {}
    void FillRoom();
};
