/*
 * Turns what strengthens a hero into keyed contributions in the channels of its stats, and takes
 * them out again. The AddRuntimeStat and RemoveRuntimeStat overloads find the channel, and two
 * helpers choose the channel's method for it. Breakthrough, affection and collection add again
 * under the same key, while rebalance options, whose stat can change, go through Replace with the
 * shares they gave last. The update methods work out the combat power after their contributions
 * are in place.
 */
#include "state/heroes/SarnInfo.h"
#include "state/Shorthands.h"
#include "state/account/AbilityInfo.h"
#include "state/helpers/StatHelpers.h"
#include "state/heroes/LikeAbilityinfo.h"
#include "state/items/CollectionInfo.h"
#include "state/stats/RuntimeStat.h"
#include "tables/heroes/Character_Breakthrough_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/heroes/Collection_Monster_Table.h"
#include "tables/heroes/LikeAbility_Stat_Table.h"
#include "tables/heroes/LikeAbility_Stat_Type_Table.h"

using namespace shorthands;

using Consts::STAT_APPLY;
using Consts::StatType;

namespace {

const std::string abilityKey = "userStat";

std::string RebalanceKey(int slot) { return "rebalanceStat" + std::to_string(slot); }

// `where` is the key of the contribution, with its group before it for a grouped channel. Whatever makes
// skills cheaper is a factor, since those channels multiply.
template <class Channel>
void AddToChannel(Channel* channel, float value, STAT_APPLY stat, StatType type, const auto&... where) {
    if (!channel) return;
    // This comes before the switch because a cost stat ignores its type: even a Plus goes in
    // through DecreaseDP.
    if (ExtensionMethod::IsDecreaseMpStat(stat)) return channel->DecreaseDP(where..., value);
    switch (type) {
        case StatType::Mul: return channel->AddMultiply(where..., value);
        case StatType::Plus: return channel->AddPlus(where..., value);
        case StatType::SumPlus: return channel->AddSumPlus(where..., value);
    }
}

// Mirrors AddToChannel: cost stats and Mul leave through RemoveMultiply, Plus and SumPlus through
// RemovePlus. The stat and type must be those of the add, or the wrong place is searched.
template <class Channel>
void RemoveFromChannel(Channel* channel, STAT_APPLY stat, StatType type, const auto&... where) {
    if (!channel) return;
    if (ExtensionMethod::IsDecreaseMpStat(stat) || type == StatType::Mul)
        channel->RemoveMultiply(where...);
    else
        channel->RemovePlus(where...);
}

}  // namespace

void SarnInfo::AddRuntimeStat(const std::string& key, float value, STAT_APPLY statApply, StatType statType) {
    AddToChannel(ChannelOf(statApply), value, statApply, statType, key);
}

void SarnInfo::AddRuntimeStat(const std::string& dictKey, const std::string& key, float value,
                              STAT_APPLY statApply, StatType statType) {
    if (RuntimeStat)
        AddToChannel(RuntimeStat->GetAddtiveDictStat(statApply), value, statApply, statType, dictKey, key);
}

void SarnInfo::RemoveRuntimeStat(const std::string& key, STAT_APPLY statApply, StatType statType) {
    RemoveFromChannel(ChannelOf(statApply), statApply, statType, key);
}

void SarnInfo::RemoveRuntimeStat(const std::string& dictKey, const std::string& key, STAT_APPLY statApply,
                                 StatType statType) {
    if (RuntimeStat)
        RemoveFromChannel(RuntimeStat->GetAddtiveDictStat(statApply), statApply, statType, dictKey, key);
}

// The subtype name becomes the group, so an option with an empty one goes to the plain channel.
SarnInfo::Share SarnInfo::ShareOf(std::string key, const OptionInfo& option) {
    return {std::move(key), option.Value, option.GetStatApply(),
            ExtensionMethod::ToOptionType(option.GetOptType()), option.SubTypeName()};
}

// Removes the old shares by their own stat and type before adding the new ones. If slot 0 changes
// from attack to hp, the removal still looks in attack; going by the new stat would leave the
// attack bonus behind. An empty `wanted` only takes away.
void SarnInfo::Replace(Shares& held, Shares wanted) {
    for (const Share& share : held) {
        if (share.Group.empty())
            RemoveRuntimeStat(share.Key, share.Stat, share.Type);
        else
            RemoveRuntimeStat(share.Group, share.Key, share.Stat, share.Type);
    }
    held = std::move(wanted);
    for (const Share& share : held) {
        if (share.Group.empty())
            AddRuntimeStat(share.Key, share.Value, share.Stat, share.Type);
        else
            AddRuntimeStat(share.Group, share.Key, share.Value, share.Stat, share.Type);
    }
    UpdateCombatPower();
}

void SarnInfo::UpdateUserAbility(Consts::ATTRIBUTE style) { ApplyAbilities(Player().AbilityInfo, style); }

void SarnInfo::ApplyAbilities(const AbilityInfo& abilities, Consts::ATTRIBUTE style) {
    UpdateUserAbility(Tables().User_Ability_Table().GetStat(style, 0, abilities.GetLevel(style)));
}

void SarnInfo::UpdateUserAbility(const StatValues& statDic) {
    // A stat that is absent from `statDic` would otherwise keep its earlier value.
    RemoveUserAbilityStat();
    for (const auto& [stat, value] : statDic) AddUserAbilityStat(value, stat, StatType::Plus);
    UpdateCombatPower();
}

// Abilities go into every channel as they are, also into those of costs.
void SarnInfo::AddUserAbilityStat(float value, STAT_APPLY statApply, StatType statType) {
    // Passing None instead of the stat keeps AddToChannel off the DecreaseDP way, so `statType`
    // alone decides.
    AddToChannel(ChannelOf(statApply), value, STAT_APPLY::None, statType, abilityKey);
}

// No list is kept of the stats that abilities touched, so this goes through the values of
// STAT_APPLY and clears both the added and the multiplied part.
void SarnInfo::RemoveUserAbilityStat() {
    for (const auto stat : ValuesOf<STAT_APPLY>()) {
        AddtiveValue* channel = ChannelOf(stat);
        if (!channel) continue;
        channel->RemovePlus(abilityKey);
        if (channel->IsApplyMultiply(abilityKey)) channel->RemoveMultiply(abilityKey);
    }
}

// The monster's id is the key, so a new level of one entry leaves the others alone. An id without
// a table row changes nothing.
void SarnInfo::UpdateCollectionStat(const CollectionInfo& info) {
    const auto* monster = Tables().Collection_Monster_Table().TryGetData(info.Tid);
    if (!monster) return;
    AddRuntimeStat(info.Tid, monster->GetStatValue(info.Level), monster->stat_apply,
                   ExtensionMethod::ToOptionType(monster->stat_upgrade_type));
    UpdateCombatPower();
}

void SarnInfo::UpdateCollectionStat(const std::vector<CollectionInfo>& infos) {
    for (const auto& info : infos) UpdateCollectionStat(info);
}

void SarnInfo::UpdateCollectionStat() {
    for (const auto& [tid, info] : Player().GetCollectionInfoDic()) UpdateCollectionStat(info);
}

// The argument only decides whether to go on; the level that counts comes from the player's
// affection record, which is first copied into this hero.
void SarnInfo::UpdateLikeAbilityStat(int likeAbilityLevel) {
    if (likeAbilityLevel < 1) return;
    if (const auto* affection = Player().LikeAbilityinfo.GetData(Tid))
        SetLikeAbility(affection->Level, affection->Exp);
    for (const auto& [stat, value] : GetLikeAbilityStat())
        AddRuntimeStat("LikeAbility", value, stat, StatType::Plus);
    UpdateCombatPower();
}

SarnInfo::StatValues SarnInfo::GetLikeAbilityStat() const {
    const TableManager& tables = Tables();
    const auto type = tables.LikeAbility_Stat_Type_Table().GetTypeByCharacterTid(Tid);
    const auto* affection = Player().LikeAbilityinfo.GetData(Tid);
    if (type == Consts::LIKEABILITY_STAT_TYPE::none || !affection) return {};
    return tables.LikeAbility_Stat_Table().GetStatByLevel(type, affection->Level);
}

// Returns only the surplus over a multiplier of 1: with a stat_multiply of 1.5 and an attack of
// 200 at this level, it is 0.5 * 200 = 100. It depends on Level, so it has to be applied again
// when that changes. Without a step or a hero row it is empty.
SarnInfo::StatValues SarnInfo::GetBreakthoughStat(int customValue) const {
    const auto* step =
        Tables().Character_Breakthrough_Table().GetData(customValue == -1 ? Breakthrough() : customValue);
    const auto* row = Row();
    StatValues stats;
    if (!step || !row) return stats;
    for (const auto stat : {STAT_APPLY::attack, STAT_APPLY::defence, STAT_APPLY::hp})
        stats.Set(stat, (step->stat_multiply - 1) * row->GetStat(stat, Level));
    return stats;
}

void SarnInfo::UpdateBreakthroughStat() {
    for (const auto& [stat, value] : GetBreakthoughStat())
        AddRuntimeStat("charAwakening", value, stat, StatType::Plus);
    UpdateCombatPower();
}

void SarnInfo::UpdateRebalanceInfo(int slot, const std::string& tid, float roll) {
    if (GetRebalanceOption(slot)) RebalanceOptionInfo[slot].Init(tid, roll, SUBOPTION_TABLE_TYPE::character);
    UpdateRebalanceStat();
}

// Rebuilds the shares from RebalanceOptionInfo, which also undoes what AddRebalanceStat and
// RemoveRebalanceStat did. A slot without a row gets an empty list, which takes its old share
// away.
void SarnInfo::UpdateRebalanceStat() {
    for (int slot = 0; slot < RebalanceSlots; ++slot) {
        const OptionInfo& option = RebalanceOptionInfo[slot];
        Replace(_rebalanceShares[slot],
                option.HasRow() ? Shares{ShareOf(RebalanceKey(slot), option)} : Shares{});
    }
}

void SarnInfo::AddRebalanceStat(const OptionInfo& option, int slotIndex) {
    if (GetRebalanceOption(slotIndex))
        Replace(_rebalanceShares[slotIndex],
                {{RebalanceKey(slotIndex), option.Value, option.GetStatApply()}});
}

void SarnInfo::RemoveRebalanceStat(int slotIndex) {
    if (GetRebalanceOption(slotIndex)) Replace(_rebalanceShares[slotIndex], {});
}

SarnInfo::StatValues SarnInfo::GetCharacterBasicStat(int targetLevel) const {
    using enum Consts::STAT_APPLY;
    StatValues stats;
    if (const auto* row = Row())
        for (const auto stat : {hp, attack, defence, critical_rate, critical_damage})
            stats.Set(stat, row->GetStat(stat, targetLevel));
    return stats;
}

// Some contributions are shares of what the level gives, so they are worked out anew.
std::shared_ptr<const RuntimeStat> SarnInfo::StatsAtLevel(int level) const {
    SarnInfo grown(*this);
    // The copy still points to this hero's stats, so it needs its own before anything is applied;
    // otherwise the trial level would change the real hero. RuntimeStat must not be null here.
    grown.RuntimeStat = std::make_shared<::RuntimeStat>(*RuntimeStat, nullptr);
    grown.Level = level;
    grown.UpdateLimitBreak();
    grown.UpdateEquipSetEffectStat();
    grown.UpdateBreakthroughStat();
    return grown.RuntimeStat;
}
