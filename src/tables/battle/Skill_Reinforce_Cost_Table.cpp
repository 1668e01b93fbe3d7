/*
 * Answers what the next raise of a skill costs in gold and materials. Rows are grouped by category
 * and picked by the current level, so their order in the table decides which raise they belong to.
 * The material list joins the counts found here with the item ids of Skill_Reinforce_Item_Table.
 */
#include "tables/battle/Skill_Reinforce_Cost_Table.h"

#include "tables/TableManager.h"
#include "tables/battle/Skill_Reinforce_Item_Table.h"

void Skill_Reinforce_Cost_Table::UpdateData() {
    _categories = GroupBy(DataArray(), &Skill_Reinforce_Cost_TableData::group_id);
}

int Skill_Reinforce_Cost_Table::GetCostGold(Consts::SKILL_CATEGORY skill, int currentLevel) const {
    return OrEmpty(Find(skill, currentLevel)).skill_reinforce_gold;
}

std::optional<std::array<int, 4>> Skill_Reinforce_Cost_Table::GetReinforceMatCount(
    Consts::SKILL_CATEGORY skill, int currentLevel) const {
    const auto* row = Find(skill, currentLevel);
    // No row gives nullopt, which differs from a row whose counts are all 0.
    if (!row) return std::nullopt;
    return std::array{row->skill_reinforce_item_value_01, row->skill_reinforce_item_value_02,
                      row->skill_reinforce_item_value_03, row->skill_reinforce_item_value_04};
}

OrderedMap<std::string, int> Skill_Reinforce_Cost_Table::GetMaterialData(Consts::ATTRIBUTE attribute,
                                                                         Consts::CLASS_TYPE heroClass,
                                                                         Consts::SKILL_CATEGORY skill,
                                                                         int currentLevel) const {
    OrderedMap<std::string, int> materials;
    const auto* items = TableManager::Instance()->Skill_Reinforce_Item_Table().GetMaterialData(
        attribute, heroClass, currentLevel);
    const auto counts = GetReinforceMatCount(skill, currentLevel);
    // Ids and counts come from separate tables, so both rows must exist for this level.
    if (!items || !counts) return materials;
    const std::string* tids[] = {&items->skill_reinforce_item_01_tid, &items->skill_reinforce_item_02_tid,
                                 &items->skill_reinforce_item_03_tid, &items->skill_reinforce_item_04_tid};
    // The first id goes with the first count and so on; an empty id leaves its slot out.
    for (std::size_t i = 0; i < counts->size(); ++i)
        if (!tids[i]->empty()) materials.Add(*tids[i], (*counts)[i]);
    return materials;
}

int Skill_Reinforce_Cost_Table::GetMaxLevel() const {
    // The Normal category stands for all. Levels start at 0, so 11 rows give 10, and no rows give
    // -1.
    return static_cast<int>(GroupOf(_categories, Consts::SKILL_CATEGORY::Normal).size()) - 1;
}
