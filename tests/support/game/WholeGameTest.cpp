/*
 * Starts the shipped game in a fresh world against a `TestServer`, and offers the taps that lead a
 * player from the first screen to the lobby. `Start` runs before each test and may be called again
 * in it; the folder with the device's storage and the accounts stays. The steps build on `Taps`
 * and `Sees`, which wait, and must follow the order of the screens.
 */
#include "support/game/WholeGameTest.h"

#include "app/Registration.h"
#include "engine/base/Clock.h"
#include "engine/device/Device.h"
#include "engine/storage/Storage.h"
#include "engine/ui/InputField.h"
#include "support/game/LobbyTest.h"
#include "support/game/ShippedContent.h"
#include "support/game/StorySkipper.h"

void WholeGameTest::SetUpTestSuite() { RegisterGame(); }

void WholeGameTest::Start() {
    // Read before the old world goes, so a restart continues at the time the game had reached
    // instead of the fixed first date.
    const DateTime now = world ? Clock::UtcNow() : DateTime(2026, 6, 3, 3);
    if (world) world->NotifyQuit();
    // Without this the new world would be built while the old one still exists, as the assignment
    // destroys the old one last.
    world.reset();
    world = std::make_unique<World>();
    Clock::FreezeUtc(now);
    Storage::Open(folder.Folder());
    Device::SetLanguage(SystemLanguage::French);
    ASSERT_TRUE(OpenShippedContent());
    // The old server goes first, so that two never have the same accounts folder open.
    server.reset();
    server = std::make_unique<TestServer>(folder.Folder() / "accounts", isNewcomer, seed);
    if (!isNewcomer) StorySkipper::Start();
    world->LoadScene("IntroScene");
}

bool WholeGameTest::Sees(std::string_view nameOrPath, float longestSeconds) {
    return WaitFor([&] { return World::Current().Find(nameOrPath) != nullptr; }, longestSeconds);
}

bool WholeGameTest::Taps(std::string_view nameOrPath) {
    return WaitFor([&] { return Tap(nameOrPath); });
}

void WholeGameTest::Type(std::string_view nameOrPath, const std::string& text) {
    ASSERT_TRUE(Taps(nameOrPath)) << nameOrPath;
    World::Current().Find(nameOrPath)->Get<InputField>()->SetText(text);
}

void WholeGameTest::ChooseLanguage(std::string_view name) { ASSERT_TRUE(Taps(name) && Taps("OnClickOk")); }

void WholeGameTest::AgreeToTerms() { ASSERT_TRUE(Taps("OnClickAllProvisionAgree")); }

void WholeGameTest::PlayAsGuest() { ASSERT_TRUE(Taps("Guest") && Taps("OnClickSubmit")); }

void WholeGameTest::ChooseCountry() {
    ASSERT_TRUE(Sees("uiSelectCountry") && Taps("OnClickOk"));
    // The full path is needed because the country window has an `OnClickOk` too.
    ASSERT_TRUE(Taps("IntroCanvas/uiMaintenancePopup/small/Window/Answers/OnClickOk"));
}

void WholeGameTest::ReachTitle(std::string_view language) {
    ChooseLanguage(language);
    AgreeToTerms();
    PlayAsGuest();
    ChooseCountry();
    ASSERT_TRUE(Sees("touch"));
}

void WholeGameTest::EnterLobby() {
    ASSERT_TRUE(Sees("touch") && Taps("GameStart"));
    ASSERT_TRUE(WaitFor([] { return World::Current().ActiveScene().Name() == "LobbyScene"; }));
    ASSERT_TRUE(SkipGreetings());
}
