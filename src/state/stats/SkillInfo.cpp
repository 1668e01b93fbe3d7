/*
 * Works out the level, cost, cooldown and multipliers of one skill by adding up the rows of its
 * steps and applying the reinforcement row of its level. The constructor finds the steps and the
 * link to the skill whose level counts, then UpdateSkillReinforceData() picks the row, which the
 * cooldown and the multipliers read later. Reinforce() follows the links from record to record,
 * and TotalSkillReinforce() also counts extra levels. Other code changes the results through keyed
 * channels.
 */
#include "state/stats/SkillInfo.h"

#include "engine/base/Numbers.h"
#include "engine/storage/SaveFile.h"
#include "state/Shorthands.h"
#include "tables/battle/Skill_Reinforce_Cost_Table.h"
#include "tables/battle/Skill_Reinforce_Table.h"
#include "tables/battle/Skill_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/screens/ReserveInfo.h"

#include <algorithm>
#include <cassert>

using namespace shorthands;

namespace {

// Additions and factors are kept apart under their keys, so a withdrawal must pass the same
// `isMul` as the contribution did.
void ContributeTo(AddtiveValue& channel, const std::string& key, float value, bool isMul) {
    isMul ? channel.AddMultiply(key, value) : channel.AddPlus(key, value);
}

void WithdrawFrom(AddtiveValue& channel, std::string_view key, bool isMul) {
    isMul ? channel.RemoveMultiply(key) : channel.RemovePlus(key);
}

// The ids of skills begin with that of their hero, which ends in a number like "_01".
const Character_PC_TableData* OwnerOfSkill(std::string_view skillTid) {
    // The id is cut after the first "_0" and one more character: "hero_01_skill" has it at 4, so
    // the first 7 characters, "hero_01", are looked up.
    const auto number = skillTid.find("_0");
    if (number == std::string_view::npos || !TableManager::IsInstance()) return nullptr;
    return Tables().Character_PC_Table().TryGetData(skillTid.substr(0, number + 3));
}

// The skill whose level counts for one that the player can't raise.
const std::string* LevelLinkOf(const Character_PC_TableData& hero, std::string_view skillTid) {
    // The result points into the hero's row and is not a copy, so the row must outlive the record
    // that keeps it.
    if (skillTid == hero.skill_06) return &hero.skill_swap_reinforce;
    if (skillTid == hero.skill_07) return &hero.skill_02;
    if (skillTid == hero.skill_08) return &hero.skill_03;
    if (skillTid == hero.skill_11) return &hero.skill_01;
    return nullptr;
}

}  // namespace

// The order of the members in the class matters here: `_skillTid` is declared before
// `_skillDatas`, which looks up its steps with the member because the parameter has already been
// moved from.
SkillInfo::SkillInfo(std::string skillTid, int reinforce, std::shared_ptr<ExtraLevels> addEquipSkillLevel,
                     const Skill_Table& skillTable, const Skill_Reinforce_Table* skillReinforceTable,
                     bool editorMode)
    : _skillTid(std::move(skillTid)),
      _skillReinforceTable(skillReinforceTable),
      _skillDatas(skillTable.GetReinforceSkills(_skillTid)),
      _reinforce(reinforce),
      _addSkillLevelList(addEquipSkillLevel ? std::move(addEquipSkillLevel)
                                            : std::make_shared<ExtraLevels>()),
      _editorMode(editorMode) {
    // A skill without a list of steps becomes its own single step, so that front() is valid
    // everywhere else.
    if (_skillDatas.empty()) _skillDatas = {skillTable.TryGetData(_skillTid)};
    assert(_skillDatas.front() && "the skill is in the table");
    CoolTimeValue.MultiMode = true;
    // The link has to be known before the reinforcement row is picked, since Reinforce() follows
    // it.
    if (const auto* owner = OwnerOfSkill(_skillDatas.front()->tid))
        _levelLink = LevelLinkOf(*owner, _skillDatas.front()->tid);
    UpdateSkillReinforceData();
}

const Skill_TableData* SkillInfo::GetSkillData(int index) const { return ItemAt(_skillDatas, index); }

SkillInfo::LevelSource SkillInfo::FollowLevelLinks() const {
    const GameInfoManager* player = GameInfoManager::Instance();
    std::vector<const SkillInfo*> visited;
    const SkillInfo* record = this;
    // A record met twice ends the walk, so links in a circle can't loop forever. If A links to B
    // and B back to A, the walk from A visits both and ends at A with its own level.
    while (record->_levelLink && !std::ranges::count(visited, record)) {
        visited.push_back(record);
        const auto linked = player ? player->GetSkillInfo(*record->_levelLink) : nullptr;
        // The last record that was reached is handed back with the broken mark. Reinforce() still
        // uses its level, while TotalSkillReinforce() gives 0.
        if (!linked) return {record, true};
        record = linked.get();
    }
    return {record, false};
}

int SkillInfo::Reinforce() const { return FollowLevelLinks().Record->_reinforce; }

// Sets the record's own level. While a link leads to another record, Reinforce() goes on returning
// the level of that one.
void SkillInfo::SetReinforce(int reinforce) {
    _reinforce = reinforce;
    if (!_editorMode) UpdateSkillReinforceData();
}

// A passive skill answers with its own level, without following links. For others the extra levels
// are those of the record at the end of the links, not of this one: level 4 there with 2 extra
// gives 6.
int SkillInfo::TotalSkillReinforce() const {
    if (IsPassive()) return _reinforce;
    const auto [source, isBroken] = FollowLevelLinks();
    if (isBroken) return 0;
    return source->_reinforce + (source->IsPassive() ? 0 : source->AddSkillLevel());
}

bool SkillInfo::IsPassive() const { return _skillDatas.front()->skill_type == Consts::SKILL_TYPE::s_passive; }

// Extra levels don't count here, so equipment can't make a skill count as fully raised.
bool SkillInfo::IsMaxLevel() const {
    return Reinforce() >= Tables().Skill_Reinforce_Cost_Table().GetMaxLevel();
}

// Keeps the row for the level without extra levels. It is not looked up again on reading, so after
// the level of a linked record changes, this has to run again here.
void SkillInfo::UpdateSkillReinforceData() {
    if (!_skillReinforceTable) return;
    const Skill_TableData& first = *_skillDatas.front();
    std::string_view group = first.skill_reinforce_link;
    if (group.empty()) group = first.skill_connect_group;
    if (group.empty()) group = "base";
    // Levels count from 0 but the lookup from 1. Adding 1.0 calculates in double, so the highest
    // int can't overflow before the cast limits it.
    _reinforceData = _skillReinforceTable->GetReinforceData(group, SaturatingCast<int>(Reinforce() + 1.0));
}

int SkillInfo::AddSkillLevel() const {
    int levels = 0;
    for (const auto& [source, extra] : *_addSkillLevelList) levels += extra;
    return levels;
}

// Levels from the same source add up under one key. The map may be shared with another record,
// which then sees the change too.
void SkillInfo::IncreaseSkillLevel(const std::string& key, int value) { (*_addSkillLevelList)[key] += value; }
void SkillInfo::RemoveAddSkillLevel(std::string_view key) { _addSkillLevelList->Remove(key); }
std::string SkillInfo::GetSkillDesc(int reinforce) const {
    return DescribeSkill(*_skillDatas.front(), reinforce);
}

void SkillInfo::AddCoolTimeAddtiveValue(const std::string& key, float value, bool isMul) {
    ContributeTo(CoolTimeValue, key, value, isMul);
}
void SkillInfo::AddMultiplierAddtiveValue(const std::string& key, float value, bool isMul) {
    ContributeTo(MultiplierValue, key, value, isMul);
}
void SkillInfo::AddBuffTimeAddtiveValue(const std::string& key, float value, bool isMul) {
    ContributeTo(BuffTimeValue, key, value, isMul);
}
void SkillInfo::AddBuffMultiplierAddtiveValue(const std::string& key, float value, bool isMul) {
    ContributeTo(BuffMultiplierValue, key, value, isMul);
}
void SkillInfo::RemoveCoolTimeAddtiveValue(std::string_view key, bool isMul) {
    WithdrawFrom(CoolTimeValue, key, isMul);
}
void SkillInfo::RemoveMulAddtiveValue(std::string_view key, bool isMul) {
    WithdrawFrom(MultiplierValue, key, isMul);
}

int SkillInfo::GetCostDp() const {
    int cost = 0;
    for (const auto* step : _skillDatas) cost += step->cost_dp;
    return cost;
}

// The order decides the result: the sum of the steps, then the channel's factor, then the factor
// of the level, then its addition. Steps of 3000 and 2000 with 0.5, 2 and -100 give 5000, 2500,
// 5000 and 4900.
float SkillInfo::GetCoolTime() const {
    float time = 0;
    for (const auto* step : _skillDatas) time += static_cast<float>(step->cooltime);
    // A factor of zero or less is ignored and leaves the time as it is.
    if (CoolTimeValue.MultiplyValue() > 0) time *= CoolTimeValue.MultiplyValue();
    if (!_reinforceData) return time;
    return time * _reinforceData->cooltime_multiply + static_cast<float>(_reinforceData->cooltime_add);
}

// The level is applied once to the sum, so its addition counts once. Steps of 10000 and 5000 with
// a factor of 1.5 and an addition of 300 give 22800, while the steps asked for one by one give
// 15300 and 7800, together 23100.
int SkillInfo::GetMultiplier() const {
    int total = 0;
    for (const auto* step : _skillDatas) total += step->GetTotalSkillMultiplier();
    return Reinforced(total);
}

int SkillInfo::GetMultiplier(int index) const {
    const auto* step = GetSkillData(index);
    return step ? Reinforced(step->GetTotalSkillMultiplier()) : 0;
}

int SkillInfo::Reinforced(int multiplier) const {
    if (!_reinforceData) return multiplier;
    return SaturatingCast<int>(static_cast<float>(multiplier) * _reinforceData->multiplier_multiply +
                               static_cast<float>(_reinforceData->multiplier_add));
}

float SkillInfo::GetSkillReinforceMultiplier() const {
    const int rows = _skillReinforceTable ? _skillReinforceTable->ArrayCount() : 0;
    // Without rows the upper bound below would be -1, which std::clamp doesn't allow.
    if (rows == 0) return 1;
    // The total level is used as a position in the table: with 10 rows, level 0 reads the first
    // and level 12 the last.
    return _skillReinforceTable->GetDataByIndex(std::clamp(TotalSkillReinforce(), 0, rows - 1))
        ->multiplier_multiply;
}

// The level strengthens buffs only for a skill that gives nothing else. With a channel factor of
// 1.5 and a level factor of 1.2 such a skill has 1.8, any other 1.5.
float SkillInfo::GetBuffMultiplier() const {
    const float ofLevel = OnlyGivesBuffs(_skillDatas) ? GetSkillReinforceMultiplier() : 1;
    return BuffMultiplierValue.MultiplyValue() * ofLevel;
}

void SkillInfo::LoadCustomeKey() {
    if (auto saved = SaveFile::Load<std::vector<CustomInput>>(_skillTid)) {
        SkillActionTypes = std::move(*saved);
        return;
    }
    // Without clearing, a second load would append the steps again.
    SkillActionTypes.clear();
    for (const auto* step : _skillDatas) SkillActionTypes.push_back({step->skill_action_type});
}

void SkillInfo::SaveCustomeKey() const { SaveFile::Save(_skillTid, SkillActionTypes); }
