#pragma once

#include "core/consts/Combat.h"

#include <string>

struct Character_SubOption_TableData;
struct Equipment_SubOption_TableData;

ENUM(SUBOPTION_TABLE_TYPE, equip, character)

// One random option of a piece of equipment or of a hero: a roll from 0 to 1, made into the value of a stat.
class OptionInfo {
public:
    std::string OptionTid;    // empty: no option
    float Value = 0;          // as it goes into the stat: 0.155 for 15.5 %
    std::string ValueString;  // as it is shown: "15.5%"
    // The row; at least one of the two is none.
    const Equipment_SubOption_TableData* EquipSubOptionData = nullptr;
    const Character_SubOption_TableData* CharacterSubOptionData = nullptr;

    void Init(const std::string& optionId, float roll, SUBOPTION_TABLE_TYPE type);

    bool IsEmpty() const { return OptionTid.empty(); }
    bool HasRow() const { return EquipSubOptionData || CharacterSubOptionData; }
    // The name of what it raises, in the player's language.
    std::string OptionName() const;
    Consts::STAT_APPLY GetStatApply() const { return _statApply; }
    Consts::OPT_TYPE GetOptType() const { return _optType; }
    float GetValue() const { return Value; }
    // The roll.
    float GetBaseValue() const { return _baseValue; }
    bool IsHighest() const { return _baseValue >= 1; }
    // The kind of hero that the option is about; empty when it is about none.
    const std::string& SubTypeName() const { return _subTypeName; }

private:
    Consts::STAT_APPLY _statApply{};
    Consts::OPT_TYPE _optType{};
    float _baseValue = 0;
    std::string _subTypeName;
};
