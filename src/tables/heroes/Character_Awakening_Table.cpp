/*
 * Finds awakening steps by class and attribute. GetGroupID builds the group's key, UpdateData
 * sorts the rows into groups, and Step picks one by the number of awakenings; costs and level
 * limits are read from that step. UpdateData must run before these lookups.
 */
#include "tables/heroes/Character_Awakening_Table.h"

using Consts::ATTRIBUTE;
using Consts::CLASS_TYPE;

// A none leaves its part empty but keeps the underscores, so two of them give "awaken___01".
std::string Character_Awakening_Table::GetGroupID(CLASS_TYPE classType, ATTRIBUTE attribute) {
    const std::string classCode = classType == CLASS_TYPE::none ? "" : NameOf(classType).substr(0, 3);
    const std::string attributeCode = attribute == ATTRIBUTE::none ? "" : NameOf(attribute);
    return "awaken_" + classCode + "_" + attributeCode + "_01";
}

OrderedMap<std::string, int> Character_Awakening_Table::GetMaterialData(CLASS_TYPE classType,
                                                                        ATTRIBUTE attribute,
                                                                        int awaken) const {
    OrderedMap<std::string, int> materials;
    const auto* step = Step(classType, attribute, awaken);
    if (!step) return materials;
    // Amounts add up when two columns name the same item: 5 and 3 become 8.
    for (const auto& [item, amount] :
         {std::pair(&step->item_01, step->item_value_01), std::pair(&step->item_02, step->item_value_02),
          std::pair(&step->item_03, step->item_value_03), std::pair(&step->item_04, step->item_value_04)})
        if (!item->empty()) materials[*item] += amount;
    return materials;
}

int Character_Awakening_Table::GetAwakenAbleLevel(CLASS_TYPE classType, ATTRIBUTE attribute,
                                                  int awaken) const {
    const auto* step = Step(classType, attribute, awaken);
    return step ? step->base_lv : -1;
}

int Character_Awakening_Table::GetMaxLevel(CLASS_TYPE classType, ATTRIBUTE attribute, int awaken) const {
    const auto* step = Step(classType, attribute, awaken);
    return step ? step->max_lv : -1;
}

// The first step marked max_apply is the end, and its position is the count: marked at position 2,
// a hero awakens twice. Without a mark the last step is the end.
int Character_Awakening_Table::GetMaxAwaken(CLASS_TYPE classType, ATTRIBUTE attribute) const {
    const auto& steps = GroupOf(_groups, GetGroupID(classType, attribute));
    for (std::size_t i = 0; i < steps.size(); ++i)
        if (steps[i]->max_apply == 1) return static_cast<int>(i);
    return static_cast<int>(steps.size()) - 1;
}

// A step's max_lv applies after awakening from it, so the final limit stands one step before the
// end: for two awakenings, step 1.
int Character_Awakening_Table::GetMaxLevel(CLASS_TYPE classType, ATTRIBUTE attribute) const {
    return GetMaxLevel(classType, attribute, GetMaxAwaken(classType, attribute) - 1);
}

void Character_Awakening_Table::UpdateData() {
    _groups = GroupBy(DataArray(), &Character_Awakening_TableData::group_id);
}

const Character_Awakening_TableData* Character_Awakening_Table::Step(CLASS_TYPE classType,
                                                                     ATTRIBUTE attribute, int awaken) const {
    return ItemAt(GroupOf(_groups, GetGroupID(classType, attribute)), awaken);
}
