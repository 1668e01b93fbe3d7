/*
 * Turns a piece of equipment or an infinity pack into the strings that its details show. Each
 * function reads the table row hanging from the piece and puts its numbers or its slot's name into
 * a text template. InfinityPackData marks a pack and EquipmentData marks ordinary equipment, and a
 * missing row yields an empty result. The only long path is OfPack, which builds the main effect
 * first and then asks NumbersOfStep for the figures of each step.
 */
#include "screens/items/details/PieceTexts.h"

#include "core/text/TextHelpers.h"
#include "engine/base/Numbers.h"
#include "state/Shorthands.h"
#include "state/helpers/ItemHelpers.h"
#include "state/helpers/StatHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/items/EquipInfo.h"
#include "tables/items/Equipment_Table.h"
#include "ui/helpers/PackTexts.h"
#include "ui/helpers/Shown.h"
#include "ui/panels/ItemStatText.h"

using namespace shorthands;

namespace {

// Damage is written in hundredths of a percent.
float ToPercent(float value) { return RoundHalfEven(value) / 100; }

// The numbers in the text of a step; none when the pack has no such step.
std::optional<FormatArguments> NumbersOfStep(const EquipInfo& pack, int step) {
    if (!PackTexts::Strikes(pack)) {
        // A pack that doesn't strike has no row read here: its figure grows evenly with the step.
        // With multiply 1, step 20 gives 0.05 * 20 = 1 for Precision and 0.5 * 20 = 10 for the
        // other types.
        const auto type = pack.InfinityPackData->infinity_pack_type;
        const float perLevel = type == Consts::INFINITY_PACK_TYPE::Precision ? 0.05f : 0.5f;
        return FormatArguments{perLevel * static_cast<float>(step) * pack.InfinityPackData->multiply};
    }
    const auto* row = PackTexts::OptionAt(pack, step);
    if (!row) return {};
    FormatArguments numbers;
    // The list is empty only at the first value, so that one is taken as a factor on the damage at
    // the pack's present level, not at the step's. The later values go in as they stand.
    for (const float value : row->enhance_value)
        numbers.emplace_back(numbers.empty() ? ToPercent(PackTexts::DamageAt(pack, pack.Reinforce) * value)
                                             : value);
    return numbers;
}

}  // namespace

std::string PieceTexts::NameOf(const EquipInfo& piece) {
    const std::string slot = ExtensionMethod::GetEquipTypeText(piece.ItemType);
    // Both kinds take the slot's name into their own text, but equipment is then wrapped in a
    // second, common template.
    if (piece.InfinityPackData)
        return ExtensionMethod::ToTableArgs(piece.InfinityPackData->equip_str, {slot});
    if (!piece.EquipmentData) return {};
    return ExtensionMethod::ToTableArgs(
        "str_ui_equip_info_02", {ExtensionMethod::ToTableArgs(piece.EquipmentData->equip_str, {slot})});
}

std::string PieceTexts::LevelOf(const EquipInfo& piece) { return Format("+{0}", piece.Reinforce); }

int PieceTexts::CountOfSet(const std::string& heroTid, int set) {
    const auto hero = Player().CharacterInfo.GetSarn(heroTid);
    if (!hero) return 0;
    return static_cast<int>(std::ranges::count_if(hero->GetEquipments(), [set](const auto& worn) {
        // A worn entry can be null, and one without EquipmentData belongs to no set; both must be
        // ruled out before equip_attribute is read.
        return worn.second && worn.second->EquipmentData &&
               worn.second->EquipmentData->equip_attribute == set;
    }));
}

int PieceTexts::NeededOfSet() { return Define("qn_equip_set_condition_count").opt_01_int; }

bool PieceTexts::ShowTierStats(const std::vector<Ref<ItemStatText>>& lines, const EquipInfo& piece) {
    const auto stats = piece.GetTierStat();
    ShowFirst(lines, static_cast<int>(stats.size()));
    auto line = lines.begin();
    // Stats beyond the last line are dropped: with four lines and five stats, the fifth isn't
    // shown.
    for (const auto& [stat, value] : stats)
        if (line != lines.end()) (*line++)->Show(stat, value);
    return !stats.empty() && !lines.empty();
}

std::string PieceTexts::EngravingOf(const EquipInfo& piece) {
    // The engraving is read from the sub stat at index 0, and it counts only while Belonging names
    // someone.
    const OptionInfo* option = piece.GetSubStatToIndex(0);
    if (piece.Belonging.empty() || !option || !option->EquipSubOptionData) return {};
    return ExtensionMethod::GetStatString(*option->EquipSubOptionData, "") + " " + option->ValueString;
}

std::optional<PieceTexts::Pack> PieceTexts::OfPack(const EquipInfo& piece) {
    const auto* pack = piece.InfinityPackData;
    const auto* now = PackTexts::OptionAt(piece, piece.Reinforce);
    // The rows below are read without another check, so OptionAt has to give null for a piece that
    // isn't a pack.
    if (!now) return {};
    // The order must match the places in equip_option_str: chance, damage and cooldown for a
    // striking pack, one share for the others. A probability of 0.25 is given as 25, and an
    // opt_value of 50 with multiply 1 becomes 5000 and then 50.
    const FormatArguments numbers =
        PackTexts::Strikes(piece)
            ? FormatArguments{RoundHalfEven(now->probability * 100),
                              ToPercent(PackTexts::DamageAt(piece, piece.Reinforce)), now->cooltime}
            : FormatArguments{ToPercent(pack->multiply * now->opt_value * 100)};
    Pack texts{.effect = ExtensionMethod::ToTableArgs(pack->equip_option_str, numbers)};

    for (const auto& [step, textId] :
         {std::pair(10, pack->enhance10_str), {20, pack->enhance20_str}, {30, pack->enhance30_str}}) {
        const auto stepNumbers = textId.empty() ? std::nullopt : NumbersOfStep(piece, step);
        if (!stepNumbers) continue;
        const std::string line = ExtensionMethod::ToTableArgs(textId, *stepNumbers);
        // The break goes before a line and not after it, so a skipped step leaves no blank line.
        if (!texts.steps.empty()) texts.steps += "\n";
        // At level 20 the lines for 10 and 20 are plain, and the one for 30 is grey.
        texts.steps += piece.Reinforce < step ? "<color=#5C5C5C>" + line + "</color>" : line;
    }
    return texts;
}
