#pragma once

#include "core/consts/Combat.h"
#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "state/stats/AddtiveValue.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Skill_Reinforce_Table;
class Skill_Table;
struct Skill_Reinforce_TableData;
struct Skill_TableData;

// The player has one set of skill records for PvP battles and one for all else; `none` means the set of the
// running battle.
ENUM(SkillContentType, none, combat, pvp)

// What the player has made of one skill: its level, the levels that equipment adds, and the channels through
// which heroes' mechanics change its cooldown, its damage and its buffs.
class SkillInfo {
public:
    // Extra levels by their source. A record that replaces another takes over this very map.
    using ExtraLevels = OrderedMap<std::string, int>;
    // How the player aims one step.
    struct CustomInput {
        Consts::SKILL_ACTION_TYPE SkillActionType{};
        FIELDS(CustomInput, SkillActionType)
    };

    // The skill is a row of the table. Without `addEquipSkillLevel` it has no extra levels yet. In editor
    // mode a change of the level changes nothing else.
    SkillInfo(std::string skillTid, int reinforce, std::shared_ptr<ExtraLevels> addEquipSkillLevel,
              const Skill_Table& skillTable, const Skill_Reinforce_Table* skillReinforceTable,
              bool editorMode = false);

    AddtiveValue CoolTimeValue;  // its factors multiply
    AddtiveValue MultiplierValue;
    AddtiveValue BuffTimeValue;
    AddtiveValue BuffMultiplierValue;
    std::vector<CustomInput> SkillActionTypes;

    const std::string& SkillTid() const { return _skillTid; }
    // The steps; there is at least one. Past the last there is none.
    const std::vector<const Skill_TableData*>& GetSkillDatas() const { return _skillDatas; }
    const Skill_TableData* GetSkillData(int index) const;
    int SkillCount() const { return static_cast<int>(_skillDatas.size()); }

    // How often it has been raised: 0 is the first level. A swap skill has the level of the skill that its
    // hero's row links it to, and one of another form that of the skill whose button it takes.
    int Reinforce() const;
    void SetReinforce(int reinforce);
    // With the extra levels, which passive skills don't get.
    int TotalSkillReinforce() const;
    bool IsMaxLevel() const;
    void UpdateSkillReinforceData();

    const std::shared_ptr<ExtraLevels>& AddSkillLevelList() const { return _addSkillLevelList; }
    int AddSkillLevel() const;
    bool IsAddSkillLevel() const { return AddSkillLevel() > 0; }
    void IncreaseSkillLevel(const std::string& key, int value);
    void RemoveAddSkillLevel(std::string_view key);

    // In the player's language: at the total level, or at another.
    std::string GetSkillDesc() const { return GetSkillDesc(TotalSkillReinforce()); }
    std::string GetSkillDesc(int reinforce) const;

    // A factor with `isMul`, otherwise an addition.
    void AddCoolTimeAddtiveValue(const std::string& key, float value, bool isMul);
    void AddMultiplierAddtiveValue(const std::string& key, float value, bool isMul);
    void AddBuffTimeAddtiveValue(const std::string& key, float value, bool isMul);
    void AddBuffMultiplierAddtiveValue(const std::string& key, float value, bool isMul);
    void RemoveCoolTimeAddtiveValue(std::string_view key, bool isMul);
    void RemoveMulAddtiveValue(std::string_view key, bool isMul);

    // Of all steps together. The cooldown is in milliseconds, multipliers are in ten-thousandths.
    int GetCostDp() const;
    float GetCoolTime() const;
    int GetMultiplier() const;
    int GetMultiplier(int index) const;
    // The damage factor of the total level.
    float GetSkillReinforceMultiplier() const;
    // How many times as strong as their rows its buffs are.
    float GetBuffMultiplier() const;

    // `SkillActionTypes` on this device; without a saved choice, those of the steps.
    void LoadCustomeKey();
    void SaveCustomeKey() const;

private:
    // The record whose level counts for this one, and whether a link on the way to it led nowhere.
    struct LevelSource {
        const SkillInfo* Record;
        bool IsBroken;
    };

    LevelSource FollowLevelLinks() const;
    bool IsPassive() const;
    int Reinforced(int multiplier) const;

    std::string _skillTid;
    const Skill_Reinforce_Table* _skillReinforceTable;
    std::vector<const Skill_TableData*> _skillDatas;
    int _reinforce;
    const Skill_Reinforce_TableData* _reinforceData = nullptr;
    std::shared_ptr<ExtraLevels> _addSkillLevelList;
    const std::string* _levelLink = nullptr;  // the skill whose level it has; none: its own
    bool _editorMode;
};
