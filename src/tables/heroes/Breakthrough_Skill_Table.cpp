/*
 * Gathers a hero's breakthrough texts by scanning the rows in table order.
 */
#include "tables/heroes/Breakthrough_Skill_Table.h"

std::vector<std::string> Breakthrough_Skill_Table::GetBreakthroughStringList(std::string_view charTid) const {
    std::vector<std::string> texts;
    for (const auto& row : DataArray()) {
        if (row.breakthrough_charcter != charTid) continue;
        const auto& all = row.str_breakthrough_all;
        // Stops at the end of a list shorter than ten.
        texts.insert(texts.end(), all.begin(), all.begin() + std::min<std::ptrdiff_t>(std::ssize(all), 10));
    }
    return texts;
}
