#pragma once

#include "state/clan/UserClan.h"

#include <memory>
#include <string>

// What the client knows of clans: the player's membership, his clan, and the clans that were last listed.
// Absent tokens change nothing.
class ClanInfo {
public:
    SharedList<ClanData> ClanDatas;
    SharedList<ClanData> ShowClanList;       // a page of these
    std::shared_ptr<UserClan> UserClanData;  // none until the server has sent it
    std::shared_ptr<ClanData> MyClanData;    // likewise
    std::shared_ptr<ClanConfig> MyLastConfig;
    bool IsEnterdClan = false;

    // From a membership record with its wrapping, such as the section "claninfo".
    void UpdateUserClanInfo(JToken section);
    void SetMyClanData(JToken token);
    void SetUserClan(std::shared_ptr<UserClan> membership);
    // These two take a whole reply.
    void SetIsEnteredClan(JToken reply);
    void SetClanList(JToken reply);

    // Draws the next page, without the clans of the last one.
    void SetClanList();
    SharedList<ClanData> SetSearchClanList(const std::string& clanId) const;
    // Adds a clan that is not listed, or replaces one that is.
    void SetClanDatas(const std::shared_ptr<ClanData>& clan);
    void UpdateClanDatas(const std::shared_ptr<ClanData>& clan);
    // Somebody has joined or left the player's clan.
    void UpdateClanMembers(const std::shared_ptr<ClanConfig>& member);
    void UpdateClanMembersOut(const std::shared_ptr<ClanConfig>& member);

    bool IsJoinClan() const { return !GetUserClanId().empty(); }
    std::string GetUserClanId() const { return UserClanData ? UserClanData->ClanConfig->ClanId : ""; }
    // The player's own entry, brought up to date with his account; none without a membership record. While he
    // is in a clan, `newConfig` can give what the clan says of him.
    std::shared_ptr<ClanConfig> GetUserClanConfig(const ClanConfig* newConfig = nullptr);
    // Whether the master has been away so long that somebody else takes over.
    bool NeedChangeMaster() const;

private:
    std::size_t _countShowData = 0;  // how many clans have been on pages in this round
};
