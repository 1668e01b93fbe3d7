#include "state/heroes/EquipRecommendation.h"

#include "engine/base/Sort.h"
#include "state/Shorthands.h"
#include "state/items/AllEquipInfo.h"
#include "tables/items/EquipmentRows.h"
#include "ui/helpers/SortHelpers.h"

#include <algorithm>
#include <utility>

using namespace shorthands;

namespace {

using Pieces = SharedList<EquipInfo>;
constexpr std::size_t slotsForPieces = 6;

Pieces PiecesFreeFor(const SarnInfo& hero) {
    Pieces pieces = Player().AllEquipInfos.GetAllEquipList();
    // What the hero wears out of a stack is no longer counted there.
    for (const auto& [slot, piece] : hero.GetEquipments())
        if (!piece->IsHaveUUID()) pieces.push_back(piece);
    std::erase_if(pieces, [&](const auto& piece) {
        if (piece->EquipCharacter.empty()) return !piece->IsHaveUUID() && piece->Amount() <= 0;
        return piece->EquipCharacter != hero.Tid || piece->EquipPreset != hero.SelectPreset();
    });
    // Of equals, the one that the hero wears stays.
    StableSort(pieces, [](const auto& a, const auto& b) {
        return !a->EquipCharacter.empty() && b->EquipCharacter.empty();
    });
    return pieces;
}

// Neither a set's bonus nor a bound piece's option makes up for a much weaker piece: with 400 attack at hand,
// one of 320 may be picked, and one of 300 may not.
void LeaveOutWeak(Pieces& pieces) {
    const auto strengthOf = [](const EquipInfo& piece) {
        return piece.GetReinforceBasicStat() + piece.GetTierStat().Get(piece.StatType());
    };
    OrderedMap<Consts::ITEM_TYPE, float> best;
    for (const auto& piece : pieces)
        best[piece->ItemType] = std::max(best[piece->ItemType], strengthOf(*piece));
    std::erase_if(pieces,
                  [&](const auto& piece) { return strengthOf(*piece) < 0.8f * best[piece->ItemType]; });
}

// A pack that isn't reinforced has no strength yet, so its grade decides.
std::pair<float, int> StrengthOfPack(const EquipInfo& pack) {
    return {pack.InfinityPackData->multiply * static_cast<float>(pack.Reinforce), pack.Awaken};
}

// Takes the best pieces of a set for free slots, enough for its bonus and, if the set has them, for the same
// again. Pieces for slots that are taken leave the set's list.
void PickFromSet(Pieces& set, std::size_t needed, const SarnInfo& hero, SarnInfo::Equipments& picked) {
    const auto reachesBonus = [&] {
        OrderedSet<Consts::ITEM_TYPE> slots;
        for (const auto& piece : set) slots.Add(piece->ItemType);
        return slots.size() >= needed;
    };
    ExtensionMethod::ToRecommendSort(set, hero.Tid);
    for (int bonus = 0; bonus < 2 && reachesBonus(); ++bonus) {
        std::size_t taken = 0;
        for (const auto& piece : set)
            if (taken < needed && picked.Add(piece->ItemType, piece)) ++taken;
        std::erase_if(set, [&](const auto& piece) { return picked.Contains(piece->ItemType); });
    }
}

}  // namespace

SarnInfo::Equipments RecommendEquipment(const SarnInfo& hero, const std::vector<std::string>& wantedSets) {
    SarnInfo::Equipments picked;
    OrderedMap<std::string, Pieces> sets;
    Pieces pieces = PiecesFreeFor(hero);
    LeaveOutWeak(pieces);
    for (const auto& piece : pieces) {
        if (piece->EquipmentData) sets[piece->EquipmentData->set_effect_id].push_back(piece);
        if (!piece->InfinityPackData) continue;
        auto& best = picked[Consts::ITEM_TYPE::infinity_pack];
        if (!best || StrengthOfPack(*piece) > StrengthOfPack(*best)) best = piece;
    }

    const std::size_t allSlots = picked.size() + slotsForPieces;
    const int needed = Define("qn_equip_set_condition_count").opt_01_int;
    for (const auto& setId : wantedSets) {
        if (picked.size() >= allSlots) return picked;
        if (Pieces* set = sets.Find(setId)) PickFromSet(*set, static_cast<std::size_t>(needed), hero, picked);
    }

    ExtensionMethod::ToRecommendSort(pieces, hero.Tid);
    for (const auto& piece : pieces) picked.Add(piece->ItemType, piece);
    return picked;
}
