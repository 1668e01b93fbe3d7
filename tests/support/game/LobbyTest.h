#pragma once

#include "support/game/SignedInTest.h"

// Waits for the lobby and closes all that greets the player there; says whether it came to rest.
[[nodiscard]] bool SkipGreetings();

// From a signed-in player without a scene to the lobby. Unless he is `greeted`, nothing pops up.
[[nodiscard]] bool GoToLobby(bool greeted = false);

// A signed-in player in the lobby, with nothing in the way.
class LobbyTest : public SignedInTest {
protected:
    void SetUp() override {
        SignedInTest::SetUp();
        ASSERT_TRUE(GoToLobby());
    }
};
