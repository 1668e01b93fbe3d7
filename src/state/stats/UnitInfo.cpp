/*
 * Keeps a hero's level, experience, stats and combat power in step with each other. Experience
 * enters through SetExp(), which pays for levels one at a time, and UpdateLevel() carries the
 * level into the stats and on to the hero's unit in battle. UpdateLimitBreak() joins the two
 * halves: it first moves the stats to the level and then derives the combat power from them.
 * Equipment and buffs reach the stats through the channels that ChannelOf() finds, and without
 * stats they have no effect.
 */
#include "state/stats/UnitInfo.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "state/Shorthands.h"
#include "state/helpers/StatHelpers.h"
#include "state/stats/RuntimeStat.h"
#include "tables/battle/Buff_Table.h"
#include "tables/heroes/CharacterTableCombiner.h"
#include "tables/heroes/Character_Awakening_Table.h"
#include "tables/heroes/Character_Breakthrough_Table.h"
#include "tables/heroes/Character_Level_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/SceneManager.h"

#include <cmath>

using namespace shorthands;

// The present combat power is passed on only so that the other Init() leaves it unchanged;
// UpdateLevel() then calculates it. Stats that exist already are kept and moved to the new level.
void UnitInfo::Init(const std::string& tid, int level, CHARACTER_USE_TYPE usetype) {
    Init(tid, level, CombatPower, usetype);
    const auto* row = Row();
    if (!row) return Log::Error("there is no hero {}", tid);
    if (!RuntimeStat) RuntimeStat = std::make_shared<::RuntimeStat>(level, *row);
    UpdateLevel(level);
}

// If the tables don't have the hero, the type and grade keep their former values.
void UnitInfo::Init(const std::string& tid, int level, int combatPower, CHARACTER_USE_TYPE usetype) {
    Tid = tid;
    Level = level;
    CombatPower = combatPower;
    CharacterUseType = usetype;
    if (const auto* row = Row()) {
        CharType = row->char_type;
        Grade = row->tier_grade;
    }
}

// An id without a PvP row changes nothing. Otherwise the type and grade are set again after
// Init(), which may have taken them from the ordinary row. The stats are made anew from the PvP
// row, and SetBreakthrough() comes last because it calculates the power from them.
void UnitInfo::InitPvp(const std::string& tid, int level, int limit, int awake, CHARACTER_USE_TYPE usetype) {
    const auto* row = Tables().CharacterTableCombiner().GetPvpData(tid);
    if (!row) return;
    Init(tid, level, 0, usetype);
    CharType = row->char_type;
    Grade = row->tier_grade;
    Awakening = awake;
    RuntimeStat = std::make_shared<::RuntimeStat>(level, *row);
    SetBreakthrough(limit);
}

const Character_PC_TableData* UnitInfo::Row() const { return Tables().Character_PC_Table().TryGetData(Tid); }

Consts::CLASS_TYPE UnitInfo::GetCharacterClassType() const {
    const auto* row = Row();
    return row ? row->class_type : Consts::CLASS_TYPE::none;
}

Consts::ATTRIBUTE UnitInfo::GetAttribute() const {
    const auto* row = Row();
    return row ? row->character_style : Consts::ATTRIBUTE::none;
}

void UnitInfo::SetBreakthrough(int level) {
    _breakthrough = level;
    UpdateLimitBreak();
}

// The power is a weighted sum of the current stats, rounded up: 1001 health and 150 attack with
// nothing else give 200.2 + 300 = 500.2, so 501. A hero without stats keeps the number that it was
// given.
void UnitInfo::UpdateCombatPower() {
    if (!RuntimeStat) return;
    const ::RuntimeStat& stats = *RuntimeStat;
    const std::pair<float, float> weighted[] = {
        {stats.Max_Hp(), 0.2f},
        {stats.Current_Attack(), 2},
        {stats.Current_Defence(), 2},
        {stats.Current_Critical_Rate(), 12},
        {stats.Current_Critical_Resist(), 8},
        {stats.Current_Critlcal_Damage(), 4},
        {stats.Current_Critical_Defence(), 2.6f},
        {stats.Current_Penetration(), 12},
        {stats.Current_Patience(), 8},
        {stats.Currnet_Life_Steal(), 12},
        {stats.Current_Hp_Regen(), 0.2f},
        {stats.Currnet_Hit_Recovery(), 2},
        {stats.Current_Mark_Rate(), 7.5f},
        {stats.Current_Dodge_Rate(), 7.2f},
    };
    float power = 0;
    for (const auto& [value, weight] : weighted) power += value * weight;
    CombatPower = SaturatingCast<int>(std::ceil(power));
}

int UnitInfo::NeededExp() const { return Tables().Character_Level_Table().GetExp(Level, ToInt(CharType)); }
int UnitInfo::GetNeedLevelUpExp() const { return NeededExp() - Exp; }
// The sum is made in 64 bits and then limited to an int, so a large gain can't overflow.
void UnitInfo::AddExp(int charExp) { SetExp(SaturatingCast<int>(std::int64_t{Exp} + charExp)); }

// A hero already at its highest level only has the number stored. Otherwise it is spent on levels
// and the rest stays: at level 3 with 250, prices of 100 and 120 lead to level 5 with 30 left, if
// the next level costs more.
void UnitInfo::SetExp(int charExp) {
    Exp = charExp;
    if (GetIsMaxLevel()) return;
    // The price is read again after each step because it depends on the level. A price of zero or
    // less ends the loop, which could otherwise go on without using up experience.
    for (int need = NeededExp(); need > 0 && Exp >= need && !GetIsMaxLevel(); need = NeededExp()) {
        // Paid before the level rises, so that listeners see the new level together with what is
        // left.
        Exp -= need;
        OnLevelUp();
        OnLevelUpEvent.Raise();
    }
    if (GetIsMaxLevel()) Exp = 0;
    // Runs even if no level was gained, so the stats, the power and the unit in battle are
    // refreshed in that case too.
    UpdateLevel(Level);
}

// The level must be stored first, since UpdateLimitBreak() reads it from the member.
void UnitInfo::UpdateLevel(int level) {
    Level = level;
    UpdateLimitBreak();
    const CombatControllerBase* battle = GameManager::CurrentBattle();
    // A battle may exist while another scene is shown; its unit is then not told.
    if (!battle || SceneManager::Current() != SceneState::CombatScene) return;
    // Places in the array can be empty. Only the first unit with this hero's id is told.
    for (AIModule* unit : battle->PlayerArray())
        if (unit && unit->TableKey() == Tid) return unit->OnLevelChangeEvent.Raise(level);
}

void UnitInfo::OnLevelUp() {
    if (!GetIsMaxLevel()) UpdateLevel(Level + 1);
}

// The stats have to change level first, because the power is read from them.
void UnitInfo::UpdateLimitBreak() {
    if (RuntimeStat) RuntimeStat->ChangeLevel(Level);
    UpdateCombatPower();
}

// The limit depends on class and attribute as well as awakening. A hero without a row asks with
// `none` for both.
int UnitInfo::GetMaxLevel(int awaken) const {
    return Tables().Character_Awakening_Table().GetAwakenAbleLevel(GetCharacterClassType(), GetAttribute(),
                                                                   awaken);
}

bool UnitInfo::GetIsMaxAwaken() const {
    return Awakening >=
           Tables().Character_Awakening_Table().GetMaxAwaken(GetCharacterClassType(), GetAttribute());
}

bool UnitInfo::GetIsMaxLimit() const {
    return _breakthrough >= Tables().Character_Breakthrough_Table().GetMaxLimitAble();
}

const OptionInfo* UnitInfo::GetRebalanceOption(int index) const {
    // The signed size lets a negative index be compared correctly. The pointer leads into the
    // vector and is valid only until that is replaced or resized.
    return index >= 0 && index < std::ssize(RebalanceOptionInfo) ? &RebalanceOptionInfo[index] : nullptr;
}

// Stat and item type together form the key, so what different slots give to one stat stays apart.
void UnitInfo::ReinforceEquipment(Consts::STAT_APPLY statApply, Consts::ITEM_TYPE subType, float value) {
    if (auto* channel = ChannelOf(statApply)) channel->AddSumPlus(NameOf(statApply) + NameOf(subType), value);
    UpdateCombatPower();
}

// The buff's id is the key, and a buff that is already applied is not added again. The combat
// power is not recalculated here or in RemoveBuff().
void UnitInfo::AddBuff(std::string_view buffTid) {
    const auto* buff = Tables().Buff_Table().TryGetData(buffTid);
    auto* channel = buff ? ChannelOf(buff->stat_apply) : nullptr;
    if (channel && !channel->IsApplyMultiply(buffTid))
        channel->AddMultiply(buff->tid, ExtensionMethod::ToSkillMultiplier(buff->buff_multiplier));
}

void UnitInfo::RemoveBuff(std::string_view buffTid) {
    const auto* buff = Tables().Buff_Table().TryGetData(buffTid);
    auto* channel = buff ? ChannelOf(buff->stat_apply) : nullptr;
    // Only a factor above zero is taken off, so removing a buff that wasn't added changes nothing.
    if (channel && channel->GetApplyMultiply(buffTid) > 0) channel->RemoveMultiply(buffTid);
}

AddtiveValue* UnitInfo::ChannelOf(Consts::STAT_APPLY stat) const {
    return RuntimeStat ? RuntimeStat->GetAddtiveStat(stat) : nullptr;
}
