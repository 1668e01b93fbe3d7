#pragma once

#include "core/consts/Character.h"
#include "core/consts/Combat.h"
#include "core/consts/Item.h"
#include "engine/base/Event.h"
#include "state/items/OptionInfo.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class AddtiveValue;
class RuntimeStat;
struct Character_PC_TableData;

// What a hero record is there for.
ENUM(CHARACTER_USE_TYPE, None, Story, Helper, Total, Empty)

// One hero outside of battle: how far it has grown and how strong that makes it.
class UnitInfo {
public:
    static constexpr int RebalanceSlots = 5;

    virtual ~UnitInfo() = default;

    std::string Tid;
    Consts::CHAR_TYPE CharType{};
    int Level = 0;
    int Exp = 0;  // within the level
    int CumulativeExp = 0;
    int LikeAbilityExp = 0;
    int LikeAbilityLevel = 0;
    int Awakening = 0;
    std::vector<OptionInfo> RebalanceOptionInfo{RebalanceSlots};
    int Grade = 0;
    int CombatPower = 0;
    bool IsFavorites = false;
    bool IsIncludeTeam = false;
    int Coin = 0;
    int AccumulatedCoin = 0;
    double TimeStamp = 0;
    CHARACTER_USE_TYPE CharacterUseType = CHARACTER_USE_TYPE::None;
    // Raised once for each level that experience pays for.
    Event<> OnLevelUpEvent;
    // None for a hero that is only shown, or that the tables don't have.
    std::shared_ptr<::RuntimeStat> RuntimeStat;

    void Init(const std::string& tid, int level, CHARACTER_USE_TYPE usetype);
    // Only to be shown: it gets no stats.
    void Init(const std::string& tid, int level, int combatPower, CHARACTER_USE_TYPE usetype);
    void InitPvp(const std::string& tid, int level, int limit, int awake, CHARACTER_USE_TYPE usetype);

    // The hero's row, or none.
    const Character_PC_TableData* Row() const;
    Consts::CLASS_TYPE GetCharacterClassType() const;
    Consts::ATTRIBUTE GetAttribute() const;

    int TotalLevel() const { return Level; }
    int Breakthrough() const { return _breakthrough; }
    void SetBreakthrough(int level);
    int GetCombatPower() const { return CombatPower; }
    void UpdateCombatPower();

    void AddExp(int charExp);
    void SetExp(int charExp);
    int GetNeedLevelUpExp() const;
    // Also tells the hero's unit in a running battle.
    virtual void UpdateLevel(int level);
    // One level more, unless the hero is at its highest.
    void OnLevelUp();
    void UpdateLimitBreak();

    // The highest level at the hero's awakening, or at another.
    int GetMaxLevel() const { return GetMaxLevel(Awakening); }
    int GetMaxLevel(int awaken) const;
    bool GetIsMaxLevel() const { return Level >= GetMaxLevel(); }
    bool GetIsMaxAwaken() const;
    bool GetIsMaxLimit() const;

    const std::vector<OptionInfo>& GetRebalanceOption() const { return RebalanceOptionInfo; }
    // None past the last slot.
    const OptionInfo* GetRebalanceOption(int index) const;
    void UpdateFavorite() { IsFavorites = !IsFavorites; }

    // Adds onto what the equipment of a slot gives to a stat.
    void ReinforceEquipment(Consts::STAT_APPLY statApply, Consts::ITEM_TYPE subType, float value);
    // The factor of a buff on its stat.
    void AddBuff(std::string_view buffTid);
    void RemoveBuff(std::string_view buffTid);

protected:
    // None without stats, and for a stat that records of heroes have no channel for.
    AddtiveValue* ChannelOf(Consts::STAT_APPLY stat) const;

private:
    int NeededExp() const;

    int _breakthrough = 0;
};
