/*
 * Maps skills to text in two ways: from the enum values, and from fragments of the skill's id
 * where no enum is at hand. The names shown to the player go through KindText, which adds a word
 * to a common text id, so all of them need a matching text in the table. ToSkillTid instead reads
 * the hero's row.
 */
#include "state/helpers/SkillHelpers.h"

#include "core/text/TextHelpers.h"
#include "tables/TableManager.h"
#include "tables/heroes/Character_PC_Table.h"

namespace {

// The name of a kind by the last word of its text id; no text for no word.
std::string KindText(std::string_view word) {
    if (word.empty()) return {};
    return ExtensionMethod::ToTableText(fmt::format("str_ui_skill_Reinforce_{}", word));
}

}  // namespace

std::string ExtensionMethod::ToSkillTid(Consts::SKILL_CATEGORY category, std::string_view pcTid) {
    using enum Consts::SKILL_CATEGORY;
    const auto* hero = TableManager::Instance()->Character_PC_Table().TryGetData(pcTid);
    if (!hero) return {};
    // Normal and Swap have no column here and give an empty text, just as an unknown hero does.
    switch (category) {
        case Passive: return hero->skill_passive;
        case ActiveA: return hero->skill_02;
        case ActiveB: return hero->skill_03;
        case Special: return hero->skill_special;
        case Action: return hero->skill_dash;
        default: return {};
    }
}

std::string ExtensionMethod::ToTableString(Consts::SKILL_TYPE type) {
    using enum Consts::SKILL_TYPE;
    switch (type) {
        case s_normal: return KindText("normal");
        // This enum doesn't tell the two active skills apart, so both get the name of activeA.
        case s_active: return KindText("activeA");
        case s_passive: return KindText("passive");
        case s_special: return KindText("special");
        case s_action: return KindText("action");
        default: return {};
    }
}

std::string ExtensionMethod::ToTableString(Consts::SKILL_CATEGORY category) {
    using enum Consts::SKILL_CATEGORY;
    switch (category) {
        case Passive: return KindText("passive");
        case Normal: return KindText("normal");
        case ActiveA: return KindText("activeA");
        case ActiveB: return KindText("activeB");
        case Special: return KindText("special");
        case Action: return KindText("action");
        case Swap: return KindText("swap");
        default: return {};
    }
}

std::string ExtensionMethod::ToSkillTypeTableString(std::string_view skillTid) {
    // The first fragment found wins, so the order matters: an id with both "_activeA_" and "_link"
    // is an activeA, not a swap. "_activeF" and "_link" have no closing underscore and match at
    // the end of an id, too.
    static constexpr std::string_view kinds[][2] = {
        {"_normal", "normal"}, {"_activeA_", "activeA"}, {"_activeB_", "activeB"}, {"_special_", "special"},
        {"_dash_", "action"},  {"_block_", "action"},    {"_passive_", "passive"}, {"_activeE_", "action"},
        {"_activeF", "swap"},  {"_swap_", "swap"},       {"_link", "swap"},
    };
    for (const auto& [part, word] : kinds)
        if (skillTid.find(part) != std::string_view::npos) return KindText(word);
    return {};
}

// Gives the raw word, so a dash is "dash" here but "action" above. Blocks, swaps and links give an
// empty text unless one of these words is in the id as well.
std::string ExtensionMethod::ToSkillTypeString(std::string_view skillTid) {
    for (const char* word : {"normal", "activeA", "activeB", "special", "dash", "passive"})
        if (skillTid.find(word) != std::string_view::npos) return word;
    return {};
}
