#pragma once

#include "tables/BaseTable.h"
#include "tables/battle/TeamRows.h"

// The fixed teams that stages impose.
class Team_Table : public BaseTable<Team_TableData> {
public:
    // The heroes of a team by their slot.
    const OrderedMap<int, const Team_TableData*>& GetGroupData(std::string_view groupId) const {
        return GroupOf(_teams, groupId);
    }

protected:
    void UpdateData() override;

private:
    OrderedMap<std::string, OrderedMap<int, const Team_TableData*>> _teams;
};
