/*
 * Serves the missions of one minigame, as rows or just as tids. Both lookups read the groups that
 * UpdateData fills, so they list the same missions.
 */
#pragma once

#include "tables/BaseTable.h"
#include "tables/content/MinigameRows.h"

// The missions of the minigames.
class Minigame_Mission_Table : public BaseTable<Minigame_Mission_TableData> {
public:
    const RowList<Minigame_Mission_TableData>& GetDatasByGroupId(std::string_view gameGroupId) const {
        return GroupOf(_groups, gameGroupId);
    }
    std::vector<std::string> GetTidsByGroupId(std::string_view gameGroupId) const;

protected:
    void UpdateData() override;

private:
    RowGroups<Minigame_Mission_TableData> _groups;
};
