#pragma once

#include "tables/BaseTable.h"
#include "tables/content/EventRows.h"

// The main screens of story events.
class Event_Story_Table : public BaseTable<Event_Story_TableData> {
public:
    const std::vector<std::string>& GetMainCharacters(std::string_view eventTid) const;
    // The row of an event, or of the chapter of its stages; an empty row when there is none.
    const Event_Story_TableData& GetEventData(std::string_view eventTid) const;
    const Event_Story_TableData& GetEventData(int chapter) const;
};
