/*
 * Reads the player's membership from the server's records and can turn it back into that of
 * somebody without a clan.
 */
#include "state/clan/UserClan.h"

#include "state/Shorthands.h"
#include "state/clan/ClanInfo.h"

using namespace shorthands;

UserClan::UserClan(JToken token) {
    const ServerMap record(token);
    if (int state = 0; record.Read("CT", state)) ClanState = ::ClanState{state};
    UpdateUserClan(token);
    UpdateConfig(record.Map("config").Token());
}

void UserClan::UpdateUserClan(JToken token) {
    const ServerMap record(token);
    record.Read("LT", LimitTime);
    record.Read("JL", JoinList);
}

void UserClan::SetJoinList(JToken reply) {
    if (reply) JoinDatas = ClanData::ListFrom(reply);
}

void UserClan::UpdateJoinDatas(const std::string& clanId) {
    // The id is copied, as it may belong to a clan that is being erased.
    std::erase_if(JoinDatas, [id = clanId](const auto& clan) { return clan->Id == id; });
}

void UserClan::InitializeUserData() {
    // A new object, so the former entry stays intact for others who hold it. Its empty clan id
    // makes GetUserClanConfig below treat him as an outsider and fill it from the account.
    ClanConfig = std::make_shared<::ClanConfig>();
    Player().ClanInfo.MyClanData.reset();
    Player().ClanInfo.GetUserClanConfig();
}

bool UserClan::IsMaxPoint() const {
    const auto& caps = Define("qn_clan_contribution_max_point");
    // The larger of the two caps decides.
    return ClanConfig->DailyPoint >= std::max(caps.opt_01_int, caps.opt_02_int);
}
