#pragma once

#include "core/SharedList.h"
#include "state/PlayType.h"
#include "state/ServerValues.h"
#include "state/heroes/SarnInfo.h"

#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct UserAccountStatDatas;

// A team of up to four heroes, each in its slot. The player's own heroes are shared with the roster. One
// of them may be a helper: a hero borrowed from another player.
class SarnTeamData {
public:
    std::string Name;  // the key that the team is kept under
    std::array<std::shared_ptr<SarnInfo>, 4> SarnInfos;
    PlayType TeamType = PlayType::Squad;

    // The server keeps the first three slots. Slots that its list doesn't reach stay as they are.
    void UpdateSarnInfo(JToken token);
    std::vector<std::string> ExportTids() const;

    // Fixed teams of the tables. With `isGetStronger` the player's own heroes take the place of their like.
    void SetStoryTeam(std::string_view teamGroupId, bool isGetStronger);
    void SetGuideTeam(std::string_view teamGroupId);
    void UpdateUserAbility(const std::vector<UserAccountStatDatas>& stats);

    // Without the empty slots.
    SharedList<SarnInfo> Heroes() const;
    bool IsEmpty() const { return !HasSarn(); }
    bool HasSarn() const { return !Heroes().empty(); }
    bool HasSarn(std::string_view tid) const;
    bool IsOnlyHelper() const;
    std::shared_ptr<SarnInfo> Helper() const;  // or none
    bool IsIncludeHelper() const { return Helper() != nullptr; }
    // The helper leaves, and whoever made way for him takes his place again.
    void DropHelper();
    // To be called when the player has changed the team.
    void NoteWhoMadeWay(SarnTeamData before);
    bool IsContainsUsedTotal() const;
    int GetCombatPower() const;

    // By slot; an empty one has no id, level 0 and the use `Empty`.
    std::string GetTid(int slot) const;
    std::vector<std::string> GetTids() const;
    std::vector<int> GetLevels() const;
    std::vector<CHARACTER_USE_TYPE> GetUseTypes() const;
    // The same with only the ids of borrowed heroes.
    std::vector<std::string> GetHoldTids() const;

    std::vector<std::string> GetHelperTids() const;
    // Who lends the borrowed hero, and in which of their slots; empty without one.
    std::string GetHelperKey() const;
    std::string GetHelperSlot() const;
    std::string GetHelper() const { return GetHelperSlot(); }

private:
    std::shared_ptr<SarnInfo> _madeWay;  // the own hero in whose place the helper stands; or none
};
