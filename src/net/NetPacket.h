/*
 * Declares plain data records with no behaviour of their own. Each one names its members a second
 * time in FIELDS, in the order of their declaration, so a member that is added, renamed or moved
 * has to be changed in both places.
 */
#pragma once

#include "engine/base/Fields.h"

#include <cstdint>
#include <string>

// The records of a realtime channel: who connects, and what is said there.
namespace NetPacket {

struct ChannelMessageInfo {
    std::string Protocol;
    std::string Channel;
    std::string Name;
    std::string Message;
    FIELDS(ChannelMessageInfo, Protocol, Channel, Name, Message)
};

struct ConnectInfo {
    std::int64_t PID = 0;
    int SnsType = 0;
    std::string SnsID;
    FIELDS(ConnectInfo, PID, SnsType, SnsID)
};

struct LoginInfo {
    std::int64_t PID = 0;
    std::string AuthKey;
    FIELDS(LoginInfo, PID, AuthKey)
};

// The item counts are seven separate members, not an array, so code can't loop over them by index.
struct UserInfo {
    std::int64_t PID = 0;
    std::string DeviceID;
    int PlatformType = 0;
    int SnsType = 0;
    std::string SnsID;
    std::string Name;
    std::int64_t GuildID = 0;
    std::int64_t Item1Count = 0;
    std::int64_t Item2Count = 0;
    std::int64_t Item3Count = 0;
    std::int64_t Item4Count = 0;
    std::int64_t Item5Count = 0;
    std::int64_t Item6Count = 0;
    std::int64_t Item7Count = 0;
    FIELDS(UserInfo, PID, DeviceID, PlatformType, SnsType, SnsID, Name, GuildID, Item1Count, Item2Count,
           Item3Count, Item4Count, Item5Count, Item6Count, Item7Count)
};

}  // namespace NetPacket
