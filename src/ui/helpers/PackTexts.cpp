/*
 * Works out what an infinity pack does at a given level and puts it into display text. OptionAt
 * joins the pack's type and the level to an option row, and most other functions start from it,
 * giving zero, None or an empty string when it finds nothing. An option that was found also proves
 * that the pack has its InfinityPackData, which is why that is not tested again.
 */
#include "ui/helpers/PackTexts.h"

#include "core/text/TextHelpers.h"
#include "engine/base/Format.h"
#include "state/Shorthands.h"
#include "state/items/EquipInfo.h"
#include "tables/items/InfinityPack_Option_Table.h"

#include <cmath>

using namespace shorthands;

using Consts::INFINITY_PACK_TYPE;

// Depends on the order of the enum: the types up to Void are the ones that strike.
bool PackTexts::Strikes(const EquipInfo& pack) {
    return pack.InfinityPackData && pack.InfinityPackData->infinity_pack_type <= INFINITY_PACK_TYPE::Void;
}

const InfinityPack_Option_TableData* PackTexts::OptionAt(const EquipInfo& pack, int level) {
    if (!pack.InfinityPackData) return nullptr;
    return Tables().InfinityPack_Option_Table().GetTableData(
        NameOf(pack.InfinityPackData->infinity_pack_type), level);
}

// A pack's 1.5 times an option's 10000 is 15000, which LineAt divides by 100 to show 150 percent.
float PackTexts::DamageAt(const EquipInfo& pack, int level) {
    const auto* option = OptionAt(pack, level);
    return option ? pack.InfinityPackData->multiply * static_cast<float>(option->multiply) : 0;
}

std::string PackTexts::LineAt(const EquipInfo& pack, int level, Line line) {
    const auto* option = OptionAt(pack, level);
    if (!option) return {};
    switch (line) {
        // Rounding comes before the division, which leaves two decimals: 12345.6 becomes 12346,
        // then 123.46.
        case Line::Damage: return ToText(std::nearbyint(DamageAt(pack, level)) / 100) + "%";
        case Line::Probability: return ToText(std::nearbyint(option->probability * 100)) + "%";
        case Line::Cooldown: return ToText(option->cooltime);
    }
    return {};
}

Consts::STAT_APPLY PackTexts::StatOf(const EquipInfo& pack, int level) {
    const auto* option = OptionAt(pack, level);
    return option ? option->stat_apply : Consts::STAT_APPLY::None;
}

std::string PackTexts::StatAt(const EquipInfo& pack, int level) {
    const auto* option = OptionAt(pack, level);
    if (!option) return {};
    // Types from Attack onwards raise their stat by a share and get a "%"; the earlier ones add a
    // plain number.
    const bool isShare = pack.InfinityPackData->infinity_pack_type >= INFINITY_PACK_TYPE::Attack;
    return ToText(std::nearbyint(option->opt_value * pack.InfinityPackData->multiply * 100) / 100) +
           (isShare ? "%" : "");
}

std::string PackTexts::EnhancementAt(const EquipInfo& pack, int step, int level) {
    using enum INFINITY_PACK_TYPE;
    const auto* row = pack.InfinityPackData;
    if (!row) return {};
    // Any step other than 10 or 20 reads the text for 30.
    const std::string& id = step == 10   ? row->enhance10_str
                            : step == 20 ? row->enhance20_str
                                         : row->enhance30_str;
    if (id.empty()) return {};

    std::vector<FormatArgument> values;
    if (!Strikes(pack)) {
        // The value grows with the step: a multiply of 2 at step 20 gives 2 * 0.5 * 20 = 20, but
        // for Precision 2 * 0.05 * 20 = 2.
        const float share = row->infinity_pack_type == Precision ? 0.05f : 0.5f;
        values.emplace_back(row->multiply * share * static_cast<float>(step));
    } else if (const auto* option = OptionAt(pack, step); option && !option->enhance_value.empty()) {
        // The factor comes from the row of the step, the damage from the level `at`. Damage of
        // 15000 and a factor of 0.5 give 7500, shown as 75.
        const auto worth = [&](int at) {
            return ToText(std::nearbyint(DamageAt(pack, at) * option->enhance_value[0]) / 100);
        };
        const auto type = row->infinity_pack_type;
        // Bombing has a number in its texts at 20 and 30, Chase only at 20, the other striking
        // types only at 30.
        const bool hasValue = type == Bombing ? step >= 20 : step == (type == Chase ? 20 : 30);
        if (hasValue)
            values.emplace_back(level == 0 ? worth(pack.Reinforce)
                                           : worth(pack.Reinforce) + "-><color=#6BFFBB>" + worth(level) +
                                                 "</color>");
        if (hasValue && type == Bombing) values.emplace_back(ItemAt(option->enhance_value, 1));
    }
    return (level < step ? "<color=#5C5C5C>" : "") + ExtensionMethod::ToTableArgs(id, values);
}
