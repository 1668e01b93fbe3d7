#include "ui/helpers/PackTexts.h"

#include "engine/base/Format.h"
#include "state/Shorthands.h"
#include "state/items/EquipInfo.h"
#include "tables/items/InfinityPack_Option_Table.h"

#include <cmath>

using namespace shorthands;

using Consts::INFINITY_PACK_TYPE;

bool PackTexts::Strikes(const EquipInfo& pack) {
    return pack.InfinityPackData && pack.InfinityPackData->infinity_pack_type <= INFINITY_PACK_TYPE::Void;
}

const InfinityPack_Option_TableData* PackTexts::OptionAt(const EquipInfo& pack, int level) {
    if (!pack.InfinityPackData) return nullptr;
    return Tables().InfinityPack_Option_Table().GetTableData(
        NameOf(pack.InfinityPackData->infinity_pack_type), level);
}

float PackTexts::DamageAt(const EquipInfo& pack, int level) {
    const auto* option = OptionAt(pack, level);
    return option ? pack.InfinityPackData->multiply * static_cast<float>(option->multiply) : 0;
}

std::string PackTexts::LineAt(const EquipInfo& pack, int level, Line line) {
    const auto* option = OptionAt(pack, level);
    if (!option) return {};
    switch (line) {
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
    const bool isShare = pack.InfinityPackData->infinity_pack_type >= INFINITY_PACK_TYPE::Attack;
    return ToText(std::nearbyint(option->opt_value * pack.InfinityPackData->multiply * 100) / 100) +
           (isShare ? "%" : "");
}
