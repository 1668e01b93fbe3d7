/*
 * Cuts the server's account down to a fixed set of heroes and then enters the lobby, so that tests
 * built on it can spell out the whole roster and start from a known place.
 */
#pragma once

#include "support/game/TapsTest.h"

#include <set>

// A player with five heroes, however many the starting account has.
class SmallRosterTest : public TapsTest {
protected:
    void SetUp() override {
        TapsTest::SetUp();
        Edit([](server::Player& player) {
            const std::set<std::string> kept = {"CH_noa_01", "CH_shion_01", "CH_dedoze_01", "CH_vidovi_01",
                                                "CH_vadodiv_01"};
            server::Record heroes = player.Section("characterinfo");
            for (const std::string& tid : heroes.Keys())
                if (!kept.contains(tid)) heroes.Erase(tid);
        });
        ASSERT_TRUE(GoToLobby());
    }
};
