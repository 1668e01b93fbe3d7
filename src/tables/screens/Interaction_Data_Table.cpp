/*
 * Groups the interaction rows by group_id, which the queries match against the character's id.
 * Touches and greetings both go through Find, which differs only in the type and part it is given.
 */
#include "tables/screens/Interaction_Data_Table.h"

void Interaction_Data_Table::UpdateData() {
    _characters = GroupBy(DataArray(), &Interaction_Data_TableData::group_id);
}

RowList<Interaction_Data_TableData> Interaction_Data_Table::GetTouchData(
    std::string_view characterId, Consts::INTERACTION_PARTS parts,
    Consts::INTERACTION_PARENTS_TYPE parentType) const {
    return Find(characterId, Consts::INTERACTION_TYPE::touch, parts, parentType);
}

RowList<Interaction_Data_TableData> Interaction_Data_Table::GetWelcomeData(
    std::string_view characterId, Consts::INTERACTION_PARENTS_TYPE parentType) const {
    // Greetings have no touched part, so only rows with the part none match.
    return Find(characterId, Consts::INTERACTION_TYPE::welcom, Consts::INTERACTION_PARTS::none, parentType);
}

RowList<Interaction_Data_TableData> Interaction_Data_Table::Find(
    std::string_view characterId, Consts::INTERACTION_TYPE type, Consts::INTERACTION_PARTS parts,
    Consts::INTERACTION_PARENTS_TYPE parentType) const {
    // Filters on type, part and one parent type; Find runs it twice.
    const auto withParent = [&](Consts::INTERACTION_PARENTS_TYPE parent) {
        return Where(GroupOf(_characters, characterId), [&](const auto& row) {
            return row.interaction_type == type && row.interaction_parts == parts &&
                   row.interaction_parents_type == parent;
        });
    };
    auto found = withParent(parentType);
    // A second pass instead of one wider filter keeps the specific rows ahead, wherever they stand
    // in the table: rows for all, A, all, A come out as A, A, all, all.
    const auto forAll = withParent(Consts::INTERACTION_PARENTS_TYPE::all);
    found.insert(found.end(), forAll.begin(), forAll.end());
    return found;
}
