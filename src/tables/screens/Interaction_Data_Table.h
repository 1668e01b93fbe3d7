#pragma once

#include "tables/BaseTable.h"
#include "tables/heroes/VoiceRows.h"

// What heroes say and do in the lobby when the player touches them, and when they greet the player. Rows are
// for one way of showing the hero or for all; the former come first.
class Interaction_Data_Table : public BaseTable<Interaction_Data_TableData> {
public:
    RowList<Interaction_Data_TableData> GetTouchData(std::string_view characterId,
                                                     Consts::INTERACTION_PARTS parts,
                                                     Consts::INTERACTION_PARENTS_TYPE parentType) const;
    RowList<Interaction_Data_TableData> GetWelcomeData(std::string_view characterId,
                                                       Consts::INTERACTION_PARENTS_TYPE parentType) const;

protected:
    void UpdateData() override;

private:
    RowList<Interaction_Data_TableData> Find(std::string_view characterId, Consts::INTERACTION_TYPE type,
                                             Consts::INTERACTION_PARTS parts,
                                             Consts::INTERACTION_PARENTS_TYPE parentType) const;

    RowGroups<Interaction_Data_TableData> _characters;
};
