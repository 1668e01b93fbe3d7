#pragma once

#include "tables/BaseTable.h"
#include "tables/heroes/CharacterRows.h"

// The heroes.
class Character_PC_Table : public BaseTable<Character_PC_TableData> {
public:
    // The skill ids of a hero: the passive, the four attack slots and the dash, as far as it has them.
    const std::vector<std::string>& GetSkillTidList(std::string_view pcTid) const {
        return GroupOf(_skillTidData, pcTid);
    }
    // One of the computer-played heroes of a tier by chance; empty when there is none.
    std::string GetPickRandomMonster(int tierGrade) const;
    // A quick measure that leaves levels out.
    int GetCombatPower(std::string_view tid) const;
    // The position in the sheet, which lists sort by; 999 for an unknown hero.
    int GetIndex(std::string_view tid) const;
    // The hashtags of each hero. No sheet has any yet, so every hero's list is empty.
    const OrderedMap<std::string, std::vector<std::string>>& HashIdDict() const { return _hashtagIdDict; }

protected:
    void UpdateData() override;

private:
    OrderedMap<std::string, std::vector<std::string>> _skillTidData;
    OrderedMap<std::string, std::vector<std::string>> _hashtagIdDict;
    OrderedMap<int, std::vector<std::string>> _monsterTierData;
};
