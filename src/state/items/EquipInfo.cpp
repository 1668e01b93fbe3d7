/*
 * Turns the id of a table row into a piece with stats, and passes later changes on to the hero
 * that wears it. TakeRow fills in what depends on the row, and both Init methods and SetAwaken go
 * through it. The setters for grade, level, options and binding end in UpdateCharacterStat, which
 * acts only when the piece is really worn. Stats are worked out on each call from the basic option
 * and the row of the current level.
 */
#include "state/items/EquipInfo.h"

#include "engine/base/Numbers.h"
#include "state/Shorthands.h"
#include "state/helpers/ItemHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "state/items/AllEquipInfo.h"
#include "tables/PlainTables.h"
#include "tables/items/Equipment_Awaken_Table.h"
#include "tables/items/Equipment_Reinforce_Table.h"
#include "tables/items/Equipment_Table.h"

#include <algorithm>

using namespace shorthands;

EquipBasicOption::EquipBasicOption(const Values& rolls, const Equipment_TableData& row) {
    const auto between = [](int least, int most, float roll) {
        return Lerp(static_cast<float>(least), static_cast<float>(most), roll);
    };
    // Bounds of 100 and 200 with a roll of 0.25 give 125.
    _values = {between(row.attack_min, row.attack_max, rolls[0]),
               between(row.defense_min, row.defense_max, rolls[1]),
               between(row.hp_min, row.hp_max, rolls[2])};
}

std::array<Consts::STAT_APPLY, 3> EquipBasicOption::GetTypeDatas() {
    return {Consts::STAT_APPLY::attack, Consts::STAT_APPLY::defence, Consts::STAT_APPLY::hp};
}

EquipBasicOption::Values EquipBasicOption::GetReinforceBasicStats(
    const Equipment_Reinforce_TableData* gradeData) const {
    Values values = _values;
    // Without a row the loop ends at once and the basic values come back unchanged. The index ties
    // each value to its stat, so GetTypeDatas must keep the order of the values.
    for (std::size_t i = 0; gradeData && i < values.size(); ++i)
        values[i] += static_cast<float>(gradeData->GetAddMainStat(GetTypeDatas()[i]));
    return values;
}

float EquipBasicOption::GetReinforceBasicStat(const Equipment_Reinforce_TableData* gradeData,
                                              Consts::STAT_APPLY stat) const {
    for (std::size_t i = 0; i < _values.size(); ++i)
        if (GetTypeDatas()[i] == stat) return GetReinforceBasicStats(gradeData)[i];
    return 0;
}

void EquipInfo::Init(std::string uid, const std::string& tid, int reinforce, int exp, int cumulativeExp,
                     std::string belonging, const std::vector<EquipOptionData>& belongingOptions,
                     int isLock) {
    // The level is set directly and the options come last, so that UpdateCharacterStat is reached
    // only once the record is complete.
    Uid = std::move(uid);
    TakeRow(tid);
    Reinforce = reinforce;
    Belonging = std::move(belonging);
    SetExp(exp, cumulativeExp);
    SetLock(isLock);
    SetBelongingOption(belongingOptions);
}

void EquipInfo::Init(const std::string& tid, int reinforce) {
    // Using the row's id as the piece's own is what makes IsHaveUUID answer false for it.
    Uid = tid;
    TakeRow(tid);
    SetReinforce(reinforce);
}

std::shared_ptr<EquipInfo> EquipInfo::OutOfStack(const std::string& tid) {
    auto piece = std::make_shared<EquipInfo>();
    piece->Init(tid);
    return piece;
}

void EquipInfo::TakeRow(const std::string& tid) {
    Tid = tid;
    const TableManager& tables = Tables();
    // Without a row the grade and the slot stay as they were. The lambda is generic because the
    // two tables have different row types.
    const auto take = [&](const auto* row) {
        if (!row) return;
        Awaken = ToInt(row->equip_grade);
        ItemType = row->item_type;
    };
    take(EquipmentData = tables.Equipment_Table().TryGetData(tid));
    // Packs are looked up only when no equipment has the id, so at most one of the two pointers is
    // set.
    take(InfinityPackData = EquipmentData ? nullptr : tables.InfinityPack_Table().TryGetData(tid));
    // Rolls of 1 put each basic stat at the upper bound of its row; a pack has basic stats of 0.
    BasicOption = EquipmentData ? EquipBasicOption({1, 1, 1}, *EquipmentData) : EquipBasicOption();
}

// Only what TakeRow sets changes: the piece keeps its own id, level, experience, binding and
// options.
void EquipInfo::SetAwaken(const std::string& tid) {
    TakeRow(tid);
    UpdateCharacterStat();
}

void EquipInfo::SetReinforce(int reinforce) {
    Reinforce = reinforce;
    UpdateCharacterStat();
}

void EquipInfo::SetBelongingOption(const std::vector<EquipOptionData>& options) {
    BeloongingOptionInfo.clear();
    for (const auto& option : options)
        BeloongingOptionInfo.emplace_back().Init(option.Tid, option.Value, SUBOPTION_TABLE_TYPE::equip);
    UpdateCharacterStat();
}

void EquipInfo::SetBelonging(std::string belonging) {
    Belonging = std::move(belonging);
    UpdateCharacterStat();
}

void EquipInfo::SetExp(int exp, int cExp) {
    ReinforceExp = exp;
    ReinforceCExp = cExp;
}

// Only notes the wearer; the hero's stats are not touched here, nor when UnEquip clears it.
void EquipInfo::SetEquippedSarn(std::string tid, int preset) {
    EquipCharacter = std::move(tid);
    EquipPreset = preset;
}

void EquipInfo::UnEquip(bool toPreset) {
    if (!toPreset) SetEquippedSarn({}, -1);
}

void EquipInfo::UpdateCharacterStat() {
    if (EquipCharacter.empty()) return;
    // The pointers are compared, not the ids: the hero must wear this very record, so another
    // record of the same kind changes nothing.
    const auto wearer = Player().CharacterInfo.GetSarn(EquipCharacter);
    // A piece in the preset that is put aside gives nothing.
    if (wearer && wearer->GetEquipment(ItemType).get() == this) wearer->UpdateEquipmentStat(*this, true);
}

const OptionInfo* EquipInfo::GetSubStatToIndex(int index) const {
    return index >= 0 && index < std::ssize(BeloongingOptionInfo) ? &BeloongingOptionInfo[index] : nullptr;
}

Consts::STAT_APPLY EquipInfo::StatType() const { return ExtensionMethod::GetStatType(ItemType); }

// Counts by the row's id, so a piece with its own id also gets the size of the stack of its kind.
// Before there is a player the answer is 0.
int EquipInfo::Amount() const {
    const GameInfoManager* player = GameInfoManager::Instance();
    return player ? player->AllEquipInfos.GetStackEquip(Tid) : 0;
}

bool EquipInfo::IsHaveUUID() const {
    const TableManager& tables = Tables();
    return !Uid.empty() && !tables.Equipment_Table().TryGetData(Uid) &&
           !tables.InfinityPack_Table().TryGetData(Uid);
}

const Equipment_Reinforce_TableData* EquipInfo::ReinforceRow(int reinforce) const {
    if (!EquipmentData) return nullptr;
    const auto& rows = Tables().Equipment_Reinforce_Table().GetDatas(EquipmentData->equip_grade);
    // The level is used as an index, so the rows must run upwards from level 0. With five rows,
    // level 7 gets the row at index 4 and level -1 the one at 0. The check for no rows must come
    // first, since std::clamp may not be given an upper bound below the lower one.
    return rows.empty() ? nullptr : rows[std::clamp(reinforce, 0, static_cast<int>(rows.size()) - 1)];
}

float EquipInfo::GetReinforceBasicStat(Consts::STAT_APPLY stat) const {
    return GetReinforceBasicStat(Reinforce, stat);
}

float EquipInfo::GetReinforceBasicStat(int reinforce, Consts::STAT_APPLY stat) const {
    return BasicOption.GetReinforceBasicStat(ReinforceRow(reinforce), stat);
}

OrderedMap<Consts::STAT_APPLY, float> EquipInfo::GetReinforceBasicStats() const {
    return {{StatType(), GetReinforceBasicStat()}};
}

EquipBasicOption::Values EquipInfo::GetReinforceBasicStatsToArray() const {
    return BasicOption.GetReinforceBasicStats(ReinforceRow(Reinforce));
}

OrderedMap<Consts::STAT_APPLY, float> EquipInfo::GetTierStat() const {
    OrderedMap<Consts::STAT_APPLY, float> stats;
    const auto& steps = Tables().Equipment_Awaken_Table().GetAwakenData(ItemType);
    // The piece's own grade counts too: at grade 2 the steps 0, 1 and 2 are added up, and steps
    // that raise the same stat share one entry.
    for (int i = 0; i <= Awaken && i < std::ssize(steps); ++i)
        if (steps[i]->awaken_stat != Consts::STAT_APPLY::None)
            stats[steps[i]->awaken_stat] += steps[i]->awaken_stat_value;
    return stats;
}

float EquipInfo::GetCombatPower() const {
    const auto [attack, defence, hp] = GetReinforceBasicStatsToArray();
    // An attack of 100, a defence of 50 and 1000 hp make 200 + 100 + 200 = 500. Options and
    // awakening stats are not part of it.
    return attack * 2 + defence * 2 + hp * 0.2f;
}

bool EquipInfo::IsMaxReinforce() const {
    // A pack is measured by the limit in its own row, equipment by the top level of its grade.
    // With neither row the answer is false.
    if (!EquipmentData) return InfinityPackData && Reinforce == InfinityPackData->level_limit;
    return Reinforce == Tables().Equipment_Reinforce_Table().GetMaxReinforce(EquipmentData->equip_grade);
}

// The top is reached when no step exists for the next grade. Packs and unknown pieces count as
// being there already.
bool EquipInfo::IsMaxAwaken() const {
    return !EquipmentData ||
           !Tables().Equipment_Awaken_Table().GetAwakenData(EquipmentData->awaken_id, Awaken + 1);
}
int EquipInfo::GetMaxAwaken() const { return Tables().Equipment_Awaken_Table().GetMaxAwaken(ItemType); }
