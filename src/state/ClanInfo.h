#pragma once

#include <string>

// The clan that the player belongs to.
class ClanInfo {
public:
    struct ClanData {
        std::string ClanId;
        std::string MasterPublicKey;  // the public key of its master
    };

    ClanData myClanData;

    bool IsJoinClan() const { return !myClanData.ClanId.empty(); }
    const std::string& GetUserClanId() const { return myClanData.ClanId; }
};
