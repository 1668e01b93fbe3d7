/*
 * Checks that packets keep their numbers when read from JSON and written back.
 */
#include "net/NetPacket.h"

#include "engine/base/Json.h"
#include "net/NetResult.h"

#include <gtest/gtest.h>

namespace {

// The id is 2^53 + 1. Passing through a double would turn it into 9007199254740992.
TEST(NetPacketTest, LongIdsArriveWhole) {
    const auto user =
        FromJsonText<NetPacket::UserInfo>(R"({"PID":9007199254740993,"Name":"noa","Item7Count":7})");
    ASSERT_TRUE(user);
    EXPECT_EQ(user->PID, 9007199254740993);
    EXPECT_EQ(user->Name, "noa");
    EXPECT_EQ(user->Item7Count, 7);
    EXPECT_EQ(ToJsonText(NetPacket::ConnectInfo{9007199254740993, 2, "x"}),
              R"({"PID":9007199254740993,"SnsType":2,"SnsID":"x"})");
}

}  // namespace
