#pragma once

#include "core/consts/Combat.h"
#include "core/consts/Item.h"
#include "engine/base/Ordered.h"
#include "state/items/OptionInfo.h"

#include <array>
#include <memory>
#include <string>
#include <vector>

struct Equipment_Reinforce_TableData;
struct Equipment_TableData;
struct InfinityPack_TableData;

// An option of a piece as the server keeps it: a row of the sub-options and how good the roll was, from 0
// to 1.
struct EquipOptionData {
    std::string Tid;
    float Value = 0;
};

// The attack, defence and hp of a piece before any reinforcement. Lists of three are in this order.
class EquipBasicOption {
public:
    using Values = std::array<float, 3>;

    EquipBasicOption() = default;
    // Each roll, from 0 to 1, says where the value lies between the bounds of the row.
    EquipBasicOption(const Values& rolls, const Equipment_TableData& row);

    static std::array<Consts::STAT_APPLY, 3> GetTypeDatas();
    float GetAttackValue() const { return _values[0]; }
    float GetDefenceValue() const { return _values[1]; }
    float GetHpValue() const { return _values[2]; }
    // With what a level of reinforcement adds, if there is one; other stats are 0.
    Values GetReinforceBasicStats(const Equipment_Reinforce_TableData* gradeData) const;
    float GetReinforceBasicStat(const Equipment_Reinforce_TableData* gradeData,
                                Consts::STAT_APPLY stat) const;

private:
    Values _values{};
};

// A piece of equipment or an infinity pack. What the player holds in stacks has no id of its own: a record
// made for one of these goes by the id of its row. Changes reach the stats of the hero that wears it.
class EquipInfo {
public:
    std::string Uid;
    std::string Tid;
    int Reinforce = 0;
    int ReinforceExp = 0;
    int ReinforceCExp = 0;  // all experience that went into it
    int Awaken = 0;
    bool IsLock = false;
    std::string Belonging;       // the hero that it is bound to, for whom alone its option works
    std::string EquipCharacter;  // the hero that wears it
    int EquipPreset = 0;         // in which of its presets; -1 once it was taken off
    EquipBasicOption BasicOption;
    std::vector<OptionInfo> BeloongingOptionInfo;

    // The row of the piece; one of the two is none.
    const Equipment_TableData* EquipmentData = nullptr;
    const InfinityPack_TableData* InfinityPackData = nullptr;
    Consts::ITEM_TYPE ItemType{};

    void Init(std::string uid, const std::string& tid, int reinforce, int exp, int cumulativeExp,
              std::string belonging, const std::vector<EquipOptionData>& belongingOptions, int isLock);
    // One out of a stack, or the piece of a story's hero.
    void Init(const std::string& tid, int reinforce = 0);
    static std::shared_ptr<EquipInfo> OutOfStack(const std::string& tid);

    // An awakened piece has the row of the next grade.
    void SetAwaken(const std::string& tid);
    void SetReinforce(int reinforce);
    void SetBelongingOption(const std::vector<EquipOptionData>& options);
    void SetBelonging(std::string belonging);
    void SetLock(int isLock) { IsLock = isLock == 1; }
    void SetExp(int exp, int cExp);
    void SetEquippedSarn(std::string tid, int preset);
    // A piece that is only put aside with its preset keeps its wearer.
    void UnEquip(bool toPreset = false);
    void UpdateCharacterStat();

    const std::vector<OptionInfo>& GetSubStat() const { return BeloongingOptionInfo; }
    // None past the last.
    const OptionInfo* GetSubStatToIndex(int index) const;
    // The stat that a piece in this slot gives its wearer.
    Consts::STAT_APPLY StatType() const;
    // How many of its kind the player holds in a stack.
    int Amount() const;
    // Whether it is a piece of its own and not one out of a stack.
    bool IsHaveUUID() const;
    // Whether the player has reinforced or engraved it. Such a piece is never used up unless he picks it
    // himself.
    bool IsRaised() const { return ReinforceCExp > 0 || !Belonging.empty(); }

    // At the piece's level: the stat of its slot, any of the three, or all of them.
    float GetReinforceBasicStat() const { return GetReinforceBasicStat(StatType()); }
    float GetReinforceBasicStat(Consts::STAT_APPLY stat) const;
    OrderedMap<Consts::STAT_APPLY, float> GetReinforceBasicStats() const;
    EquipBasicOption::Values GetReinforceBasicStatsToArray() const;
    // At another level, or the nearest that its grade has.
    float GetReinforceBasicStat(int reinforce, Consts::STAT_APPLY stat) const;
    // What its awakenings have added.
    OrderedMap<Consts::STAT_APPLY, float> GetTierStat() const;
    float GetCombatPower() const;

    bool IsMaxReinforce() const;
    bool IsMaxAwaken() const;
    int GetMaxAwaken() const;

private:
    void TakeRow(const std::string& tid);
    const Equipment_Reinforce_TableData* ReinforceRow(int reinforce) const;
};
