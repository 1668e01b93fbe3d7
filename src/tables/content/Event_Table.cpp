/*
 * Indexes the event rows by type, which GetDatas reads back.
 */
#include "tables/content/Event_Table.h"

void Event_Table::UpdateData() { _types = GroupBy(DataArray(), &Event_TableData::event_type); }
