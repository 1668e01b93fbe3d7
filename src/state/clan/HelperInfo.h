#pragma once

#include "core/consts/Content.h"
#include "engine/base/DateTime.h"
#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "state/ServerValues.h"

#include <array>
#include <cstdint>
#include <memory>
#include <string>

class SarnInfo;

// Why a borrowed hero can't join a team.
ENUM(DisableHelperState, None = 0, Same = 1, AlreadyUse = 2)

// A hero that is lent to the clan. Times are ticks of the server's clock; 0 is never.
struct HelperData {
    std::string PcTid;              // empty: the slot is empty
    std::string Name;               // of the lender
    std::int64_t ReceivedTime = 0;  // since when his reward is counted
    std::int64_t UpdateTime = 0;    // when the slot was set
    int UsedCount = 0;              // uses that he has not been paid for
    int Level = 0;
    int CombatPower = 0;
    FIELDS(HelperData, PcTid, Name, ReceivedTime, UpdateTime, UsedCount, Level, CombatPower)

    HelperData() = default;
    explicit HelperData(JToken token) { Setup(token); }
    // One of the player's heroes.
    explicit HelperData(const std::string& heroTid);

    void Setup(JToken token);
};

// The heroes that the player lends to his clan, and those that he can borrow. Each member has four slots,
// "data_0" to "data_3": the first two for the story's stages, the others for all else.
class HelperInfo {
public:
    using Slots = OrderedMap<std::string, std::shared_ptr<HelperData>>;
    template <class T>
    using ByMember = OrderedMap<std::string, T>;  // by public key

    Slots Helpers;  // the player's own
    ByMember<Slots> ClanHelperDatas;
    ByMember<OrderedMap<std::string, DateTime>> HelperStatus;                  // when he last used each
    ByMember<OrderedMap<std::string, std::shared_ptr<SarnInfo>>> HelperSarns;  // those that he has picked
    int UsedCount = 0;                                                         // today
    int HelperSetTerm = 0;       // the seconds of one period of lending
    int HelperRewardAmount = 0;  // what one period earns

    static std::string SlotKey(int index) { return "data_" + std::to_string(index); }
    static std::array<int, 2> GetHelperTypeIndex(Consts::CONTENTS_TYPE_ID content);

    void SetHelperValue();
    // From the map of the section "helperinfo".
    void UpdateHelperInfo(JToken map);
    // From the "helperdatas" of a reply.
    void UpdateClanHelperDatas(JToken token);
    static bool HasClanHelperDatas(JToken token);
    void UpdateHelperSarns(const std::string& member, const std::string& slotKey,
                           std::shared_ptr<SarnInfo> hero);
    void UpdateHelpersUserName();

    // The heroes that can be borrowed for a content.
    ByMember<Slots> SetStageClanHelperDatas(Consts::CONTENTS_TYPE_ID content) const;
    std::shared_ptr<HelperData> GetClanHelperData(const std::string& member,
                                                  const std::string& slotKey) const;
    // Whether the player has used this one today.
    bool IsUsedHelper(const std::string& member, const std::string& slotKey) const;
    // Whether he has used as many as a day allows; then it tells him.
    bool IsUseDailyMax() const;

    // What one of his own has earned by now, for whole periods and for uses.
    std::int64_t GetRewardAmount(const HelperData& helper) const;
    // Whether a whole period has passed since one of its times.
    bool HasTermPassed(std::int64_t sinceTicks) const;
};
