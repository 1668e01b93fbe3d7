#pragma once

#include "tables/BaseTable.h"
#include "tables/content/EventRows.h"

// The heroes that bring more of an event's currency.
class Event_Bonus_Character_Table : public BaseTable<Event_Bonus_Character_TableData> {
public:
    const RowList<Event_Bonus_Character_TableData>& GetDatas(std::string_view eventTid) const {
        return GroupOf(_events, eventTid);
    }
    // The heroes of an event, each once.
    std::vector<std::string> GetBonusList(std::string_view eventTid) const;
    bool IsBounusCharacter(std::string_view eventTid, std::string_view characterTid) const;
    // What a hero adds, in whole percent.
    float GetBonusValue(std::string_view eventTid, std::string_view characterTid) const;

protected:
    void UpdateData() override;

private:
    // The hero's last row in an event.
    const Event_Bonus_Character_TableData* Find(std::string_view eventTid,
                                                std::string_view characterTid) const;

    RowGroups<Event_Bonus_Character_TableData> _events;
};
