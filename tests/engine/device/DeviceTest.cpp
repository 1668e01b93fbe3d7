/*
 * Checks that device facts come from the real machine until a test sets them, and that services
 * with nothing behind them still reply. Device and the services are reached through static calls,
 * so the tests change them in place and read them back the same way. Callbacks append to local
 * strings or lists, and the fixture's world supplies the frame in which the service answers
 * arrive.
 */
#include "engine/base/Guid.h"
#include "engine/device/Analytics.h"
#include "engine/device/Device.h"
#include "engine/device/RewardedVideos.h"
#include "engine/device/SocialLogin.h"
#include "engine/window/Screen.h"

#include <gtest/gtest.h>

#include <cstdlib>

namespace {

class DeviceTest : public testing::Test {
protected:
    World world;
};

TEST_F(DeviceTest, AnswersAsTheMachineUntilItIsSet) {
    EXPECT_EQ(Device::Platform(), DevicePlatform::Desktop);
    EXPECT_GT(Device::MemoryMegabytes(), 100);
    EXPECT_EQ(Device::UniqueId(), Device::UniqueId());
    Screen::SetSize(1080, 1920);
    EXPECT_EQ(Device::Orientation(), ScreenOrientation::Portrait);
    EXPECT_EQ(Device::SafeArea(), glm::vec4(0, 0, 1080, 1920));
    Device::SetPlatform(DevicePlatform::Android);
    Device::SetMemoryMegabytes(3000);
    EXPECT_EQ(Device::Platform(), DevicePlatform::Android);
    EXPECT_EQ(Device::MemoryMegabytes(), 3000);
}

TEST_F(DeviceTest, LanguagesHaveTheNumbersOfThePreferences) {
    // "C" names no language, yet it must still give a number.
    const std::pair<const char*, int> cases[] = {{"ko_KR.UTF-8", 23}, {"en_US", 10}, {"ja_JP.UTF-8", 22},
                                                 {"zh_TW", 41},       {"vi", 39},    {"C", 43}};
    for (const auto& [locale, number] : cases) {
        // The last argument makes setenv replace the value of the round before, so Language() has
        // to look at the environment again and can't keep its first answer.
        setenv("LC_ALL", locale, 1);
        EXPECT_EQ(ToInt(Device::Language()), number) << locale;
    }
    unsetenv("LC_ALL");
    Device::SetLanguage(SystemLanguage::Hindi);
    EXPECT_EQ(ToInt(Device::Language()), 42);
}

TEST_F(DeviceTest, OpensOnlyWebPages) {
    std::vector<std::string> opened;
    Device::AddressOpened().Add([&](const std::string& address) { opened.push_back(address); });
    EXPECT_TRUE(Device::OpenAddress("HTTPS://store.example/a?b=c&d=%20"));
    for (const char* address : {"", "file:///etc/passwd", "http://", "https:///etc", "javascript:alert(1)",
                                "http://a b", "http://a\n", "-http://a", "ftp://details", "http://a\";ls"})
        EXPECT_FALSE(Device::OpenAddress(address)) << address;
    EXPECT_EQ(opened.size(), 1u);
}

TEST_F(DeviceTest, ServicesThatAreNotThereAnswerBetweenFrames) {
    std::string calls;
    Analytics::Current().Start("live", [&](bool started) { calls += started ? "analytics " : ""; });
    RewardedVideos::Current().Started.Add([&] { calls += "videos "; });
    RewardedVideos::Current().Start({});
    SocialLogin::Current().LogIn(
        SocialAccount::Google, [&](const boost::json::value&) { calls += "?"; },
        [&](const std::string&) { calls += "failed "; });
    // The calls have returned but nothing has been told yet, so a caller can finish its own setup
    // before a callback runs. The next frame delivers the answers in the order of the calls.
    EXPECT_EQ(calls, "");
    world.Frame(0.01f);
    EXPECT_EQ(calls, "analytics videos failed ");
    EXPECT_FALSE(RewardedVideos::Current().IsAvailable());

    struct Ready : RewardedVideos {
        bool IsAvailable() const override { return true; }
    };
    RewardedVideos::Use(std::make_unique<Ready>());
    EXPECT_TRUE(RewardedVideos::Current().IsAvailable());
}

TEST(GuidTest, IsNewEachTime) {
    const std::string guid = NewGuid();
    ASSERT_EQ(guid.size(), 36u);
    // Both sides are booleans, so a hyphen anywhere else fails too: groups of 8, 4, 4, 4 and 12
    // characters plus 4 hyphens make 36.
    for (std::size_t i = 0; i < guid.size(); ++i)
        EXPECT_EQ(guid[i] == '-', i == 8 || i == 13 || i == 18 || i == 23);
    EXPECT_NE(guid, NewGuid());
}

}  // namespace
