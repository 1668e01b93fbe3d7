/*
 * Finds a story event's row by matching a column, without groups of its own. Where several rows
 * share an event, GetMainCharacters reads the first and GetEventData the last.
 */
#include "tables/content/Event_Story_Table.h"

const std::vector<std::string>& Event_Story_Table::GetMainCharacters(std::string_view eventTid) const {
    return OrEmpty(FirstWith(&Event_Story_TableData::event_connect_tid, eventTid)).event_main_characters;
}

const Event_Story_TableData& Event_Story_Table::GetEventData(std::string_view eventTid) const {
    return OrEmpty(LastWith(&Event_Story_TableData::event_connect_tid, eventTid));
}

const Event_Story_TableData& Event_Story_Table::GetEventData(int chapter) const {
    // The column holds text, so chapter 7 is looked up as "7".
    return OrEmpty(LastWith(&Event_Story_TableData::event_stage, std::to_string(chapter)));
}
