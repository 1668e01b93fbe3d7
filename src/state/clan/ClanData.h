#pragma once

#include "core/SharedList.h"
#include "engine/base/DateTime.h"
#include "engine/base/Ordered.h"
#include "state/clan/ClanConfig.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

ENUM(ApproveClanType, Immediately = 0, Approval = 1)
ENUM(JoinCondition, All = 0, Level = 1)

// One clan.
class ClanData {
public:
    OrderedMap<std::string, int> SkillInfos;     // the level of each skill
    std::vector<std::string> Members;            // public keys
    std::vector<std::string> ConfirmMasterList;  // the members that a new master is announced to
    SharedList<ClanConfig> Configs;              // the members, by rank
    SharedList<ClanConfig> JoinList;             // those who wait to be accepted
    std::string Id;
    std::string Name;
    std::string Notice;
    std::string Icon;
    std::string MasterPublicKey;
    std::string PrevMasterName;
    int Grade = 0;
    int SkillPoint = 0;
    int Level = 0;
    int Exp = 0;
    int ConditionType = 0;  // a JoinCondition
    int ConditionValue = 0;
    int MaxMemberCount = 0;
    int CurrentMemberCount = 0;
    int JoinType = 0;  // an ApproveClanType
    DateTime MasterActiveTime;
    DateTime WeekRefreshTime;
    DateTime NameChangeTime;

    ClanData() = default;
    explicit ClanData(JToken token) { Setup(token); }

    // Takes over what "clandata" and "claninfos" name. Without the first it does nothing.
    void Setup(JToken token);
    // The "clandatas" of a whole reply.
    static SharedList<ClanData> ListFrom(JToken reply);
    // An empty entry when the clan has no master.
    std::shared_ptr<ClanConfig> GetClanMasterInfo() const;
};

// The settings that a master or manager submits. What is not set stays as it is.
struct EditClanData {
    std::optional<std::string> Name;
    std::optional<std::string> Notice;
    std::optional<std::string> Icon;
    int ConditionType = 0;
    int ConditionValue = 0;
    int JoinType = 0;
    std::optional<OrderedMap<std::string, int>> SkillInfos;
    FIELDS(EditClanData, Name, Notice, Icon, ConditionType, ConditionValue, JoinType, SkillInfos)
};
