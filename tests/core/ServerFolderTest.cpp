/*
 * Plays several starts of the game against different servers and checks which preferences each one
 * finds. Every start has its own world and opens the folder of its server, while the data on disk
 * lasts for the whole test in a temporary folder. An empty server name stands for a start without
 * a server address.
 */
#include "core/QNPlayerPrefs.h"
#include "core/ServerFolder.h"
#include "engine/object/World.h"
#include "support/TempFolder.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <functional>

namespace {

class ServerFolderTest : public testing::Test {
protected:
    // The device member is constructed before this body runs, so its path is ready; it is also
    // destroyed only after the destructor has unset the variable.
    ServerFolderTest() { setenv("XDG_DATA_HOME", device.Path().c_str(), 1); }
    ~ServerFolderTest() override { unsetenv("XDG_DATA_HOME"); }

    // One start of the game.
    static void Play(const std::string& server, const std::function<void()>& play) {
        const World world;
        OpenServerFolder(server);
        play();
    }
    static std::string LogIn() { return QNPlayerPrefs::GetString("loginkey"); }

    TempFolder device;
};

TEST_F(ServerFolderTest, ALogInOutlivesAVisitToAnotherServer) {
    Play({}, [] { QNPlayerPrefs::SetString("loginkey", "own"); });
    Play("https://a.example", [] {
        QNPlayerPrefs::DeleteAll();  // as it refuses the log-in
        QNPlayerPrefs::SetString("loginkey", "a");
    });
    Play("http://a.example/b", [] { QNPlayerPrefs::SetString("loginkey", "b"); });
    Play({}, [] { EXPECT_EQ(LogIn(), "own"); });
    // A trailing slash, capitals in the host and the default port of https all lead to the same
    // folder.
    for (const char* address : {"https://a.example/", "https://A.example:443"})
        Play(address, [&] { EXPECT_EQ(LogIn(), "a") << address; });
}

TEST_F(ServerFolderTest, ALogInOfAnOlderVersionStaysWithItsServer) {
    Play({}, [] { QNPlayerPrefs::SetString("loginkey", "a"); });
    Play("http://a.example", [] { EXPECT_EQ(LogIn(), "a"); });
    // Emptying the folder without a server must not take the log-in from the server that has taken
    // it over.
    Play({}, [] { QNPlayerPrefs::DeleteAll(); });
    Play("http://a.example", [] { EXPECT_EQ(LogIn(), "a"); });
}

TEST_F(ServerFolderTest, OptionsOfTheDeviceHoldOnEachServer) {
    const auto volume = [] { return QNPlayerPrefs::GetInt("volume"); };
    // The value is captured by copy because the parameter is gone by the time Play calls the inner
    // function.
    const auto setTo = [](int value) { return [=] { QNPlayerPrefs::SetInt("volume", value, true); }; };
    Play({}, setTo(1));
    Play("http://a.example", [&] { EXPECT_EQ(volume(), 1); });
    Play("http://a.example", setTo(2));
    Play({}, [&] { EXPECT_EQ(volume(), 2); });
    Play({}, setTo(3));
    Play("http://a.example", [&] { EXPECT_EQ(volume(), 3); });
    Play("http://a.example", setTo(4));
    // The latest value wins wherever it was set, even on a server that is opened for the first
    // time.
    Play("http://new.example", [&] { EXPECT_EQ(volume(), 4); });
    Play({}, [&] { EXPECT_EQ(volume(), 4); });
}

}  // namespace
