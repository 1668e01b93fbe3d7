/*
 * Keeps track of heroes lent within a clan: the player's own slots, those of the clan's members,
 * and when he used each. The server's maps are read slot by slot through ReadHelperSlots.
 * SetHelperValue has to run before rewards or terms are asked for, as both rest on the period that
 * it loads.
 */
#include "state/clan/HelperInfo.h"

#include "core/TimeHelpers.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "state/heroes/CharacterInfo.h"
#include "tables/BaseTable.h"

#include <boost/json/value.hpp>

using namespace shorthands;

namespace {

void ReadHelperSlots(const ServerMap& slots, HelperInfo::Slots& helpers) {
    for (const auto [key, value] : slots) {
        if (!value->is_object()) continue;
        // A helper that exists is updated in place, so holders of the pointer see the new values;
        // slots that the map doesn't name stay as they are.
        auto& helper = helpers[key];
        if (!helper) helper = std::make_shared<HelperData>();
        helper->Setup(ServerMap::Of(value).Token());
    }
}

// By the running clock: the time of the server's last reply stands still.
std::int64_t SecondsSince(std::int64_t ticks) {
    // 0 means never and must not count from the clock's beginning. Part seconds are dropped: 59.9
    // gives 59.
    return ticks < 1 ? 0 : (ExtensionMethod::ServerNow().Ticks() - ticks) / TimeSpan::TicksPerSecond;
}

}  // namespace

HelperData::HelperData(const std::string& heroTid) : Name(Player().AccountInfo.Name) {
    const auto hero = Player().CharacterInfo.GetSarn(heroTid);
    // For a hero that isn't found PcTid stays empty, which marks an empty slot.
    if (!hero) return;
    PcTid = hero->Tid;
    Level = hero->Level;
    CombatPower = hero->GetCombatPower();
}

void HelperData::Setup(JToken token) {
    const ServerMap entry(token);
    entry.Read("PT", PcTid);
    entry.Read("N", Name);
    entry.Read("RT", ReceivedTime);
    entry.Read("UT", UpdateTime);
    entry.Read("UC", UsedCount);
    entry.Read("LV", Level);
    entry.Read("CP", CombatPower);
}

std::array<int, 2> HelperInfo::GetHelperTypeIndex(Consts::CONTENTS_TYPE_ID content) {
    using enum Consts::CONTENTS_TYPE_ID;
    // Relies on the enum's order: a content placed between stage_main and stage_character gets
    // slots 0 and 1, another one 2 and 3.
    return content >= stage_main && content <= stage_character ? std::array{0, 1} : std::array{2, 3};
}

void HelperInfo::SetHelperValue() {
    HelperSetTerm = Define("qn_helper_set_reward").opt_01_int;
    HelperRewardAmount = Define("qn_helper_set_reward").opt_02_int;
}

void HelperInfo::UpdateHelperInfo(JToken map) {
    ReadSection("helperinfo", map, [&] {
        const ServerMap section(map);
        ReadHelperSlots(section.Map("HD"), Helpers);
        // The loop below just adds or overwrites, so an empty map is the sign to forget earlier
        // uses; a missing one leaves them.
        if (section["HS"] && section.Map("HS").empty()) HelperStatus.clear();
        for (const auto [member, slots] : section.Map("HS"))
            for (const auto [key, time] : ServerMap::Of(slots))
                HelperStatus[member].Set(key, ExtensionMethod::N_DateTime(time));
        section.Read("UC", UsedCount);
    });
}

void HelperInfo::UpdateClanHelperDatas(JToken token) {
    if (!token) return;
    ReadSection("helperdatas", token, [&] {
        // Read into a local first: members missing from the token disappear, and the old data
        // stays until the new is complete.
        ByMember<Slots> lent;
        for (const auto [member, slots] : ServerMap(token))
            ReadHelperSlots(ServerMap::Of(slots), lent[member]);
        ClanHelperDatas = std::move(lent);
    });
}

bool HelperInfo::HasClanHelperDatas(JToken token) {
    return token && token->is_object() && !token->get_object().empty();
}

void HelperInfo::UpdateHelperSarns(const std::string& member, const std::string& slotKey,
                                   std::shared_ptr<SarnInfo> hero) {
    HelperSarns[member].Set(slotKey, std::move(hero));
}

// Each helper carries a copy of the name, which doesn't follow the account by itself.
void HelperInfo::UpdateHelpersUserName() {
    for (const auto& [key, helper] : Helpers)
        if (helper) helper->Name = Player().AccountInfo.Name;
}

HelperInfo::ByMember<HelperInfo::Slots> HelperInfo::SetStageClanHelperDatas(
    Consts::CONTENTS_TYPE_ID content) const {
    ByMember<Slots> usable;
    for (const auto& [member, slots] : ClanHelperDatas) {
        Slots& kept = usable[member];
        for (const int index : GetHelperTypeIndex(content)) {
            auto helper = slots.Get(SlotKey(index));
            if (helper && !helper->PcTid.empty()) kept.Set(SlotKey(index), std::move(helper));
        }
    }
    return usable;
}

std::shared_ptr<HelperData> HelperInfo::GetClanHelperData(const std::string& member,
                                                          const std::string& slotKey) const {
    return GroupOf(ClanHelperDatas, member).Get(slotKey);
}

bool HelperInfo::IsUsedHelper(const std::string& member, const std::string& slotKey) const {
    const DateTime used = GroupOf(HelperStatus, member).Get(slotKey);
    if (used == DateTime()) return false;
    const GameInfoManager& player = Player();
    // A use on another day still counts while DailyResetTime is later than LastResetDayTime and
    // IsBeforeDailyReset holds for it.
    return GameInfoManager::IsSameDay(used, ExtensionMethod::ServerNow()) ||
           (player.DailyResetTime > player.LastResetDayTime && player.IsBeforeDailyReset(used));
}

bool HelperInfo::IsUseDailyMax() const {
    const bool isMax = UsedCount >= Player().MaxHelperDailyUse;
    if (isMax) Toast("str_team_formation_deny_txt_04");
    return isMax;
}

std::int64_t HelperInfo::GetRewardAmount(const HelperData& helper) const {
    // With a term of 3600, an amount of 10 and 9000 seconds gone, 2 whole periods earn 20; 3 uses
    // at 5 add 15, which makes 35. A term of 0 would divide by zero, and a time ahead of the clock
    // would give a negative sum, so both earn nothing for periods.
    const std::int64_t periods = HelperSetTerm > 0 ? SecondsSince(helper.ReceivedTime) / HelperSetTerm : 0;
    return std::max<std::int64_t>(periods * HelperRewardAmount, 0) +
           std::int64_t{Define("qn_helper_default").opt_02_int} * helper.UsedCount;
}

bool HelperInfo::HasTermPassed(std::int64_t sinceTicks) const {
    // A time of 0 counts as 0 seconds, so with a positive term it hasn't passed.
    return SecondsSince(sinceTicks) >= HelperSetTerm;
}
