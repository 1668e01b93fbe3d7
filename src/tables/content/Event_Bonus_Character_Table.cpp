/*
 * Looks up which heroes raise an event's currency and by how much, from rows grouped by event.
 * Both the yes-or-no check and the value go through Find, so they agree on the same row.
 */
#include "tables/content/Event_Bonus_Character_Table.h"

void Event_Bonus_Character_Table::UpdateData() {
    _events = GroupBy(DataArray(), &Event_Bonus_Character_TableData::event_bonus_group_id);
}

const Event_Bonus_Character_TableData* Event_Bonus_Character_Table::Find(
    std::string_view eventTid, std::string_view characterTid) const {
    const Event_Bonus_Character_TableData* found = nullptr;
    // There is no early exit, so a later row for the same hero replaces an earlier one.
    for (const auto* row : GetDatas(eventTid))
        if (row->event_bonus_character == characterTid) found = row;
    return found;
}

std::vector<std::string> Event_Bonus_Character_Table::GetBonusList(std::string_view eventTid) const {
    OrderedSet<std::string> heroes;
    for (const auto* row : GetDatas(eventTid)) heroes.Add(row->event_bonus_character);
    return {heroes.begin(), heroes.end()};
}

bool Event_Bonus_Character_Table::IsBounusCharacter(std::string_view eventTid,
                                                    std::string_view characterTid) const {
    return Find(eventTid, characterTid);
}

float Event_Bonus_Character_Table::GetBonusValue(std::string_view eventTid,
                                                 std::string_view characterTid) const {
    // The integer division drops the fraction before the cast: 1550 gives 15, not 15.5. A hero
    // without a row gives 0.
    return static_cast<float>(OrEmpty(Find(eventTid, characterTid)).event_bonus_value / 100);
}
