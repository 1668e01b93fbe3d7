#pragma once

#include "state/clan/ClanData.h"

#include <memory>
#include <string>
#include <vector>

// What a clan request has found, when it is not what the player expected.
ENUM(ClanState, None = 0, Join = 1, Kick = 2, NoPermission = 3, NewMaster = 4, NotFound = 5, Overlapped = 6,
     AlreadyJoin = 7, EmptyList = 8, JoinMax = 9, Delete = 10, InvalidTime = 11)

// The player's own membership, which he also has while he is in no clan.
class UserClan {
public:
    std::vector<std::string> JoinList;          // the ids of the clans that he has applied to
    SharedList<ClanData> JoinDatas;             // those clans, as last fetched
    DateTime LimitTime;                         // until then he may neither join nor found a clan
    ::ClanState ClanState = ::ClanState::None;  // as it was at the log-in
    std::shared_ptr<::ClanConfig> ClanConfig = std::make_shared<::ClanConfig>();  // never none

    UserClan() = default;
    // From the map of a membership record.
    explicit UserClan(JToken token);

    // Takes over the limit and the applications from such a map.
    void UpdateUserClan(JToken token);
    void UpdateConfig(JToken token) { ClanConfig->Setup(token); }
    // From a whole reply.
    void SetJoinList(JToken reply);
    // Forgets a clan whose application was taken back.
    void UpdateJoinDatas(const std::string& clanId);
    // Makes his entry that of somebody without a clan.
    void InitializeUserData();
    // Whether he has contributed all that a day allows.
    bool IsMaxPoint() const;
};
