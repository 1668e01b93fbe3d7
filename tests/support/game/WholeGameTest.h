#pragma once

#include "engine/object/World.h"
#include "support/Play.h"
#include "support/TempFolder.h"
#include "support/game/TestServer.h"

#include <gtest/gtest.h>

#include <memory>
#include <string_view>

// The shipped game on a new device, from its start on, played as a player would: by taps and keys.
class WholeGameTest : public testing::Test {
protected:
    static void SetUpTestSuite();
    void SetUp() override { Start(); }

    // Ends the game if it runs, and starts it on the same device with the same accounts on the server.
    void Start();
    // Wait until the object can be seen, or until a tap reaches it.
    [[nodiscard]] static bool Sees(std::string_view nameOrPath, float longestSeconds = 20);
    [[nodiscard]] static bool Taps(std::string_view nameOrPath);
    // Types into an input field in place of what is there.
    static void Type(std::string_view nameOrPath, const std::string& text);

    // The steps of a new player, in their order.
    static void ChooseLanguage(std::string_view name = "English");
    static void AgreeToTerms();
    static void PlayAsGuest();
    static void ChooseCountry();
    static void EnterLobby();
    // All of them up to the title, which waits for a touch.
    static void ReachTitle(std::string_view language = "English");

    TempFolder folder;
    std::unique_ptr<World> world;
    std::unique_ptr<TestServer> server;
    // Set it in a fixture's constructor to begin with the prologue. Other players have it behind them, with
    // all tutorials, and skip what stories they meet.
    bool isNewcomer = false;
    unsigned seed = 1;  // of the server's dice from the next start on
};
