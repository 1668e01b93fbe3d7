/*
 * Gives out the events of one type as a ready group, which UpdateData builds, instead of filtering
 * the rows on each call.
 */
#pragma once

#include "tables/BaseTable.h"
#include "tables/content/EventRows.h"

// Everything that happens for a limited time.
class Event_Table : public BaseTable<Event_TableData> {
public:
    const RowList<Event_TableData>& GetDatas(Consts::EVENT_TYPE type) const { return GroupOf(_types, type); }

protected:
    void UpdateData() override;

private:
    RowGroups<Event_TableData, Consts::EVENT_TYPE> _types;
};
