/*
 * Manages the heroes in a team's slots: it fills them from the player's ids or a fixed team's
 * table rows, swaps a borrowed hero in and out, and exports values for each slot. Slots may be
 * null, so checks on the whole team go through Heroes, which leaves the empty ones out. For a
 * borrowed hero, NoteWhoMadeWay remembers whose place was taken, and DropHelper uses that to put
 * him back.
 */
#include "state/heroes/SarnTeamData.h"

#include "engine/base/Numbers.h"
#include "state/Shorthands.h"
#include "state/account/AbilityInfo.h"
#include "state/heroes/CharacterInfo.h"
#include "state/ranking/BossInfo.h"
#include "tables/battle/Team_Table.h"

#include <algorithm>
#include <utility>

using namespace shorthands;

namespace {

using TeamSlots = decltype(SarnTeamData::SarnInfos);

std::shared_ptr<SarnInfo> StoryHeroOf(const Team_TableData& row, int awaken) {
    auto hero = std::make_shared<SarnInfo>();
    hero->SetupStory(row.chracter_pc_id, row.chracter_pc_lv, awaken, row.equipment_tid, row.equipment_lv,
                     CHARACTER_USE_TYPE::Story);
    return hero;
}

// The heroes that `heroOf` makes of the rows of a fixed team.
TeamSlots FixedTeam(std::string_view groupId, const auto& heroOf) {
    TeamSlots slots;
    const auto& rows = Tables().Team_Table().GetGroupData(groupId);
    // A slot without a row stays empty.
    for (int slot = 0; slot < std::ssize(slots); ++slot)
        if (const auto* row = rows.Get(slot)) slots[slot] = heroOf(*row);
    return slots;
}

// A value for each slot. A hero without an id is left out.
template <class Value>
std::vector<Value> ValuesBySlot(const TeamSlots& slots, const auto& valueOf) {
    // An empty slot gives a default value, but a hero without an id gives nothing, so the result
    // can be shorter than the team and later values move forward.
    std::vector<Value> values;
    for (const auto& hero : slots) {
        if (!hero)
            values.emplace_back();
        else if (!hero->Tid.empty())
            values.push_back(std::invoke(valueOf, *hero));
    }
    return values;
}

}  // namespace

void SarnTeamData::UpdateSarnInfo(JToken token) {
    const auto tids = ExtensionMethod::StringsOf(token);
    // With fewer ids than slots, the remaining slots keep their heroes; surplus ids are ignored.
    for (std::size_t slot = 0; slot < std::min(tids.size(), SarnInfos.size()); ++slot)
        SarnInfos[slot] = Player().CharacterInfo.GetSarn(tids[slot]);
}

std::vector<std::string> SarnTeamData::ExportTids() const { return {GetTid(0), GetTid(1), GetTid(2)}; }

void SarnTeamData::SetStoryTeam(std::string_view teamGroupId, bool isGetStronger) {
    SarnInfos = FixedTeam(teamGroupId, [&](const Team_TableData& row) {
        // Without an own hero of that id, the row's hero is built even when `isGetStronger` is
        // set.
        const auto own = isGetStronger ? Player().CharacterInfo.GetSarn(row.chracter_pc_id) : nullptr;
        return own ? own : StoryHeroOf(row, Parse<int>(row.character_awaken_lv).value_or(0));
    });
    Name = "STORY";
}

void SarnTeamData::SetGuideTeam(std::string_view teamGroupId) {
    SarnInfos = FixedTeam(teamGroupId, [](const Team_TableData& row) { return StoryHeroOf(row, 0); });
    TeamType = PlayType::Swarp;
}

void SarnTeamData::UpdateUserAbility(const std::vector<UserAccountStatDatas>& stats) {
    for (const auto& hero : Heroes())
        for (const auto& node : stats)
            for (const auto& stat : node.dataList)
                hero->AddUserAbilityStat(stat.Value, stat.StatApply, Consts::StatType::SumPlus);
}

SharedList<SarnInfo> SarnTeamData::Heroes() const {
    SharedList<SarnInfo> heroes(SarnInfos.begin(), SarnInfos.end());
    std::erase(heroes, nullptr);
    return heroes;
}

bool SarnTeamData::HasSarn(std::string_view tid) const {
    return std::ranges::count(Heroes(), tid, &SarnInfo::Tid) > 0;
}
bool SarnTeamData::IsOnlyHelper() const {
    // HasSarn is asked first because all_of is true for an empty team.
    return HasSarn() && std::ranges::all_of(Heroes(), &SarnInfo::IsLent);
}

std::shared_ptr<SarnInfo> SarnTeamData::Helper() const {
    const auto heroes = Heroes();
    const auto lent = std::ranges::find_if(heroes, &SarnInfo::IsLent);
    return lent == heroes.end() ? nullptr : *lent;
}

// Someone who already stands in a slot is forgotten first, or he would appear twice. The exchange
// hands him out once, so a second borrowed hero would leave an empty slot.
void SarnTeamData::DropHelper() {
    // The player may just have put him elsewhere.
    if (std::ranges::count(SarnInfos, _madeWay) > 0) _madeWay = nullptr;
    for (auto& hero : SarnInfos)
        if (hero && hero->IsLent()) hero = std::exchange(_madeWay, nullptr);
}

// It is whoever stood in the borrowed hero's place. If that one has only moved, it is the one in whose place
// he stands now.
void SarnTeamData::NoteWhoMadeWay(SarnTeamData before) {
    // Follows the chain of places. From [A, B, C] to [B, H, C] with H borrowed: H stands where B
    // was, B is still here where A was, and A is gone, so A made way. Each step empties a slot of
    // `before`, which is a copy, so the loop ends. Without a borrowed hero, nobody is noted.
    const auto isHere = [this](const auto& hero) { return hero && std::ranges::count(SarnInfos, hero) > 0; };
    if (before.Helper() && _madeWay && !isHere(_madeWay)) return;  // he is still away
    before.DropHelper();
    _madeWay = Helper();
    while (isHere(_madeWay)) {
        const auto place = std::ranges::find(SarnInfos, _madeWay) - SarnInfos.begin();
        _madeWay = std::exchange(before.SarnInfos[place], nullptr);
    }
}

bool SarnTeamData::IsContainsUsedTotal() const {
    return std::ranges::any_of(Heroes(),
                               [](const auto& hero) { return Player().TotalInfo.HasFought(hero->Tid); });
}

int SarnTeamData::GetCombatPower() const {
    // Summed in 64 bits, because two heroes of 1,500,000,000 already exceed an int; the cast then
    // limits the result.
    std::int64_t power = 0;
    for (const auto& hero : Heroes()) power += hero->GetTotalCombatPower();
    return SaturatingCast<int>(power);
}

// A negative or too large slot gives an empty string, just as an empty one does.
std::string SarnTeamData::GetTid(int slot) const {
    return slot >= 0 && slot < std::ssize(SarnInfos) && SarnInfos[slot] ? SarnInfos[slot]->Tid : "";
}

std::vector<std::string> SarnTeamData::GetTids() const {
    return ValuesBySlot<std::string>(SarnInfos, &SarnInfo::Tid);
}
std::vector<int> SarnTeamData::GetLevels() const {
    return ValuesBySlot<int>(SarnInfos, &SarnInfo::TotalLevel);
}

// Unlike GetTids and GetLevels, this has an entry for each slot, even for a hero without an id.
std::vector<CHARACTER_USE_TYPE> SarnTeamData::GetUseTypes() const {
    std::vector<CHARACTER_USE_TYPE> types;
    for (const auto& hero : SarnInfos)
        types.push_back(hero ? hero->CharacterUseType : CHARACTER_USE_TYPE::Empty);
    return types;
}

// The player's own heroes and empty slots give "": [own, borrowed X, empty] becomes ["", X, ""],
// which GetHelperTids reduces to [X].
std::vector<std::string> SarnTeamData::GetHoldTids() const {
    return ValuesBySlot<std::string>(SarnInfos,
                                     [](const SarnInfo& hero) { return hero.IsLent() ? hero.Tid : ""; });
}

std::vector<std::string> SarnTeamData::GetHelperTids() const {
    auto tids = GetHoldTids();
    std::erase(tids, "");
    return tids;
}

std::string SarnTeamData::GetHelperKey() const { return Helper() ? Helper()->HelperTargetKey : ""; }
std::string SarnTeamData::GetHelperSlot() const { return Helper() ? Helper()->HelperSlotIndex : ""; }
