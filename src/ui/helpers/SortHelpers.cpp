/*
 * Puts lists of heroes, equipment, items and cells into the order in which they are shown or
 * picked. Most orders go through SortBy, which compares a key made from each item and puts the
 * smallest first; parts wrapped in Falling run from the largest down. Heroes are mostly compared
 * by CompareTo, one criterion at a time, and CompareBy chains several so that later ones break
 * ties. Longer lists are first split into groups, each sorted by itself and then joined in a fixed
 * order. The keys read the player's state and the tables, so neither may change during a sort.
 */
#include "ui/helpers/SortHelpers.h"

#include "core/Cases.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Sort.h"
#include "engine/base/Utf8.h"
#include "screens/crafting/UICraftCellData.h"
#include "screens/crafting/UIUseCookItemCellData.h"
#include "screens/items/DecompositionRewardData.h"
#include "screens/social/profile/UIUserProfileImageCellData.h"
#include "state/Shorthands.h"
#include "state/helpers/HeroHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/LikeAbilityinfo.h"
#include "state/heroes/SarnTeamData.h"
#include "state/items/EquipInfo.h"
#include "state/items/ItemInfo.h"
#include "tables/PlainTables.h"
#include "tables/battle/Stage_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/items/Equipment_Table.h"
#include "tables/items/Item_Table.h"
#include "tables/items/Store_Table.h"
#include "ui/cells/CharacterCellData.h"
#include "ui/cells/CharacterSlideCellData.h"
#include "ui/cells/ItemCellData.h"
#include "ui/helpers/AttributeHelpers.h"

#include <algorithm>
#include <functional>
#include <tuple>

using namespace shorthands;

namespace {

using Consts::CharacterSortType;
using Consts::INVENTORY_FILTER_SORT_OPTION;

// What has no row is sorted as one that is empty.
template <class Row>
const Row& RowOf(const BaseTable<Row>& table, std::string_view tid) {
    // One empty row for each row type. Being static, it can be handed out by reference just like a
    // row of the table.
    static const Row none;
    const Row* row = table.TryGetData(tid);
    return row ? *row : none;
}

// A part of a key that puts the largest first.
template <class T>
struct Falling {
    T value;
    bool operator==(const Falling&) const = default;
    // The operands are swapped, so Falling{5} counts as less than Falling{3} and comes first.
    // Equal values stay equal, which lets a tuple go on to its next part.
    auto operator<=>(const Falling& other) const { return other.value <=> value; }
};
template <class T>
Falling(T) -> Falling<T>;

// Sorts by a key of each item, the smallest first.
template <class List, class KeyOf>
void SortBy(List& list, KeyOf keyOf) {
    // The key is made anew for both items in every comparison, so `keyOf` must give the same
    // answer for the same item throughout the sort.
    StableSort(list, [&](const auto& a, const auto& b) { return keyOf(a) < keyOf(b); });
}

// Gives -1, 0 or 1 and needs nothing but "<", so it serves numbers, flags, enums and tuples alike.
// For 2 and 5 it is 0 - 1 = -1. Unlike a plain subtraction of the values, it cannot overflow.
template <class T>
int Compare(const T& a, const T& b) {
    return (b < a) - (a < b);
}

// The first criterion that tells the two apart decides; 0 means that they tie in all of them.
int CompareBy(std::initializer_list<CharacterSortType> keys, const std::string& a, const std::string& b) {
    for (const CharacterSortType key : keys)
        if (const int result = ExtensionMethod::CompareTo(key, a, b)) return result;
    return 0;
}

std::string HeroName(const std::string& tid) {
    return ExtensionMethod::ToTableText(RowOf(Tables().Character_PC_Table(), tid).str);
}

// Helpers are as strong as their lenders have made them.
int CompareLent(CharacterSortType sortType, const HelperData& a, const HelperData& b) {
    using enum CharacterSortType;
    // Grade and attribute come from the hero's table row, so the id is enough. Level and power
    // must not go through CompareTo, which would read the player's own hero of that id instead of
    // the lent one.
    if (sortType == Grade || sortType == Attribute)
        if (const int result = ExtensionMethod::CompareTo(sortType, a.PcTid, b.PcTid)) return result;
    const int byLevel = Compare(a.Level, b.Level), byPower = Compare(a.CombatPower, b.CombatPower);
    // Sorting by power looks at power alone. Every other criterion that gets here goes by level
    // first and by power among equal levels.
    return sortType == CombatPower ? byPower : byLevel ? byLevel : byPower;
}

// Sorts with the smallest first and turns the whole list round unless `acs` is set, so the
// criteria that break ties are reversed too. Level and AwakeRank appear only in the chain for
// owned heroes, because CompareTo gives 0 for them when a hero is not owned.
void SortHeroes(SharedList<CharacterCellData>& heroes, CharacterSortType sortType, bool owned, bool acs) {
    using enum CharacterSortType;
    StableSortBy(heroes, [&](const auto& a, const auto& b) {
        // Names have to be handled before everything else: CompareTo has no comparison for
        // Alphabet, and this way lent heroes are sorted by name as well.
        if (sortType == Alphabet) return CompareNames(HeroName(a->Tid), HeroName(b->Tid));
        if (a->IsHelper() && b->IsHelper()) return CompareLent(sortType, *a->helperData, *b->helperData);
        return owned ? CompareBy({sortType, Level, Grade, AwakeRank, CombatPower, Tid}, a->Tid, b->Tid)
                     : CompareBy({sortType, Grade, CombatPower, Tid}, a->Tid, b->Tid);
    });
    if (!acs) std::ranges::reverse(heroes);
}

// Shared by equipment and infinity packs, which differ in how a piece is found and in what can be
// compared. The key is made once for each cell before sorting, so each piece is looked up only
// once.
template <class FindPiece>
SharedList<ItemCellData> SortPieces(const SharedList<ItemCellData>& cells, bool isAsc,
                                    INVENTORY_FILTER_SORT_OPTION sortOption,
                                    const std::string& equipCharacter, bool arePacks, FindPiece findPiece) {
    using enum INVENTORY_FILTER_SORT_OPTION;
    const auto optionKey = [&](const EquipInfo& piece, int grade) {
        // For packs only Reinforce and Grade make a difference. Any other option gives all of them
        // the same 0, and the later parts of the key decide.
        if (arePacks && sortOption != Reinforce && sortOption != Grade) return 0.0f;
        switch (sortOption) {
            case Attack: return piece.GetReinforceBasicStat(Consts::STAT_APPLY::attack);
            case Defense: return piece.GetReinforceBasicStat(Consts::STAT_APPLY::defence);
            case Hp: return piece.GetReinforceBasicStat(Consts::STAT_APPLY::hp);
            case Reinforce: return static_cast<float>(piece.Reinforce);
            case Grade: return static_cast<float>(grade);
            case Set:
                return static_cast<float>(piece.EquipmentData ? piece.EquipmentData->equip_attribute : 0);
            default: return 0.0f;
        }
    };

    struct Sorted {
        std::shared_ptr<ItemCellData> cell;
        std::tuple<bool, float, int, int, float, std::string> key;
    };
    std::vector<Sorted> worn, unworn;
    for (const auto& cell : cells) {
        // A cell that carries its own piece is taken at its word; otherwise the piece is found by
        // the cell's Uid.
        const std::shared_ptr<EquipInfo> piece = cell->NoUUIDEquip ? cell->NoUUIDEquip : findPiece(cell->Uid);
        // Cells without a piece are dropped, so the result can be shorter than the input.
        if (!piece) continue;
        // First part of the key. As larger keys come first, the pieces worn by `equipCharacter`
        // lead the worn group; with `isAsc` the group is turned round and they end it.
        const bool isHers = !equipCharacter.empty() && piece->EquipCharacter == equipCharacter;
        const int grade = piece->Awaken;
        (piece->EquipCharacter.empty() ? unworn : worn)
            .push_back({cell,
                        {isHers, optionKey(*piece, grade), grade, cell->Reinforce,
                         arePacks ? 0 : piece->GetCombatPower(), piece->Tid}});
    }

    SharedList<ItemCellData> result;
    // The groups are sorted and reversed one by one, so worn pieces stay ahead of unworn ones in
    // either direction.
    for (auto* group : {&worn, &unworn}) {
        // Compares the whole key, largest first: the character's own pieces, the chosen option,
        // grade, reinforcement, power and finally the id.
        StableSort(*group, [](const Sorted& a, const Sorted& b) { return a.key > b.key; });
        if (isAsc) std::ranges::reverse(*group);
        for (Sorted& one : *group) result.push_back(std::move(one.cell));
    }
    return result;
}

}  // namespace

// Negative when `a` has the smaller value, positive when it has the larger. Turning the order
// round is left to the callers.
int ExtensionMethod::CompareTo(CharacterSortType sortType, const std::string& a, const std::string& b) {
    using enum CharacterSortType;
    // Either of these is null when the player does not own the hero.
    const auto heroA = Player().CharacterInfo.GetSarn(a), heroB = Player().CharacterInfo.GetSarn(b);
    const auto& table = Tables().Character_PC_Table();
    // Gives 0 unless both heroes are owned, which hands the decision to the next criterion of a
    // chain. std::invoke lets `keyOf` be a data member such as CombatPower or a method such as
    // TotalLevel.
    const auto byHero = [&](auto keyOf) {
        return heroA && heroB ? Compare(std::invoke(keyOf, *heroA), std::invoke(keyOf, *heroB)) : 0;
    };
    const auto byRow = [&](auto keyOf) { return Compare(keyOf(RowOf(table, a)), keyOf(RowOf(table, b))); };

    switch (sortType) {
        case Exist: return Compare(heroA != nullptr, heroB != nullptr);
        case Favorite: return byHero(&SarnInfo::IsFavorites);
        case Grade: return byRow([](const auto& row) { return row.tier_grade; });
        case Level: return byHero(&SarnInfo::TotalLevel);
        case AwakeRank: return byHero(&SarnInfo::Awakening);
        case CombatPower:
            // If one of the two is not owned, both are measured by their table rows at their
            // highest level, so that like is compared with like.
            return heroA && heroB
                       ? byHero(&SarnInfo::CombatPower)
                       : byRow([](const auto& row) { return row.GetCombatPower(Utils::HighestLevel(row)); });
        // Heroes follow their places in the table, not the spelling of their ids.
        case Tid: return Compare(table.GetIndex(a), table.GetIndex(b));
        case Attribute: return byRow([](const auto& row) { return AttributeSort(row.character_style); });
        case Used: return byHero(&SarnInfo::UsedTotal);
        case LikeAbility: {
            const auto* likesB = Player().LikeAbilityinfo.TryGetData(b);
            if (!likesB) return 1;
            const auto* likesA = Player().LikeAbilityinfo.TryGetData(a);
            return likesA ? Compare(likesA->CumulativeExp, likesB->CumulativeExp) : -1;
        }
        case Limit: return byHero(&SarnInfo::Breakthrough);
        case Alphabet: break;  // names are compared where whole lists are sorted
    }
    return 0;
}

std::string ExtensionMethod::GetLocalizeId(CharacterSortType sortType) {
    using enum CharacterSortType;
    return CaseOf<const char*>(sortType,
                               {{Favorite, "str_ui_team_list_alignment_006"},
                                {Grade, "str_ui_team_list_alignment_003"},
                                {Level, "str_ui_stat_level_001"},
                                {CombatPower, "str_ui_char_power_001"},
                                {Alphabet, "str_ui_team_list_alignment_005"},
                                {Attribute, "str_ui_team_list_alignment_004"},
                                {LikeAbility, "str_craft_tab_title_01"},
                                {Limit, "str_ui_status_button_awakening"}},
                               "");
}

// Deals the cells out to groups, sorts the groups that need it and joins them. `sortType` and
// `acs` act only within a group: a strong hero who is not owned still comes after every owned one
// in the `owned` group.
SharedList<CharacterCellData> ExtensionMethod::ToSort(const SharedList<CharacterCellData>& cells,
                                                      CharacterSortType sortType,
                                                      Consts::CONTENTS_TYPE_ID content, bool acs,
                                                      bool isHelper) {
    SharedList<CharacterCellData> story, party, lent, favourites, helpers, owned, unowned, usedInTotal,
        uselessHelpers;
    // The first test that fits decides, so their order matters. A helper that is used or the same
    // goes to the last group even when it has a party index, and a party member is never listed
    // again among the favourites. Null drops the cell, as happens to one without an id that is not
    // in the party.
    const auto groupOf = [&](const CharacterCellData& cell) -> SharedList<CharacterCellData>* {
        if (cell.IsStoryChatacter) return &story;
        if (cell.IsHelper() && (cell.IsUsed || cell.IsSame)) return &uselessHelpers;
        if (cell.IncludePartyIndex != -1) return &party;
        if (cell.Tid.empty()) return nullptr;
        if (cell.IsHelper()) return &lent;
        const auto hero = Player().CharacterInfo.GetSarn(cell.Tid);
        if (!hero) return &unowned;
        // Heroes already used are set apart only for the `total` content; elsewhere they go on to
        // the tests below.
        if (hero->UsedTotal && content == Consts::CONTENTS_TYPE_ID::total) return &usedInTotal;
        if (hero->IsFavorites) return &favourites;
        // Heroes set as helpers get a group of their own only when `isHelper` is set, because only
        // then is that group joined to the result.
        return hero->SettingHelper && isHelper ? &helpers : &owned;
    };
    for (const auto& cell : cells)
        if (auto* group = groupOf(*cell)) group->push_back(cell);

    // Party members keep their places in the party, whatever `sortType` and `acs` say. The groups
    // not sorted here keep the order of `cells`.
    SortBy(party, [](const auto& cell) { return cell->IncludePartyIndex; });
    SortHeroes(lent, sortType, false, acs);
    SortHeroes(favourites, sortType, true, acs);
    SortHeroes(owned, sortType, true, acs);
    SortHeroes(unowned, sortType, false, acs);

    SharedList<CharacterCellData> result;
    // With `isHelper` the player's helpers take the first place, and story cells are left out.
    for (const auto* group : {isHelper ? &helpers : &story, &party, &lent, &favourites, &owned, &unowned,
                              &usedInTotal, &uselessHelpers})
        result.insert(result.end(), group->begin(), group->end());
    return result;
}

// The chosen criterion comes first, then all values of CharacterSortType in turn until one tells
// the two apart. The smallest comes first, and nothing is reversed.
void ExtensionMethod::ToSort(SharedList<CharacterSlideCellData>& cells, CharacterSortType sortType) {
    const auto keys = ValuesOf<CharacterSortType>();
    StableSortBy(cells, [&](const auto& a, const auto& b) {
        int result = CompareTo(sortType, a->Tid, b->Tid);
        for (auto key = keys.begin(); result == 0 && key != keys.end(); ++key)
            result = CompareTo(*key, a->Tid, b->Tid);
        return result;
    });
}

void ExtensionMethod::ToSort(SharedList<CharacterSlideCellData>& cells) {
    const auto& table = Tables().Character_PC_Table();
    SortBy(cells, [&](const auto& cell) {
        const auto hero = Player().CharacterInfo.GetSarn(cell->Tid);
        // False sorts before true, so owned heroes come first, and among them the favourites. The
        // second part is false for everyone not owned, so their grade decides next.
        return std::tuple(!hero, hero && !hero->IsFavorites,
                          Falling{hero ? hero->Grade : RowOf(table, cell->Tid).tier_grade},
                          Falling{hero ? hero->TotalLevel() : 0},
                          Falling{hero ? hero->CombatPower : table.GetCombatPower(cell->Tid)},
                          Falling{cell->Tid});
    });
}

// Sorts the caller's own list, strongest first, and fills the team from its front.
std::shared_ptr<SarnTeamData> ExtensionMethod::GetStrongerCharacterTeam(SharedList<SarnInfo>& heroes,
                                                                        int teamSize) {
    SortBy(heroes, [](const auto& hero) { return Falling{hero->CombatPower}; });
    auto team = std::make_shared<SarnTeamData>();
    // The smallest of three limits: a teamSize of 4 with three heroes fills three places and
    // leaves the rest as a new team has them. A negative size is raised to 0 before the cast,
    // which would otherwise make it huge.
    const auto count =
        std::min({static_cast<std::size_t>(std::max(teamSize, 0)), heroes.size(), team->SarnInfos.size()});
    std::copy_n(heroes.begin(), count, team->SarnInfos.begin());
    return team;
}

SharedList<ItemCellData> ExtensionMethod::ToEquipmentSort(const SharedList<ItemCellData>& cells, bool isAsc,
                                                          INVENTORY_FILTER_SORT_OPTION sortOption,
                                                          const std::string& equipCharacter) {
    return SortPieces(cells, isAsc, sortOption, equipCharacter, false,
                      [](const std::string& uid) { return Player().GetEquipInfo(uid); });
}

SharedList<ItemCellData> ExtensionMethod::ToInfinityPackSort(const SharedList<ItemCellData>& cells,
                                                             bool isAsc,
                                                             INVENTORY_FILTER_SORT_OPTION sortOption,
                                                             const std::string& equipCharacter) {
    // The `true` marks the pieces as packs: combat power stays out of the key, and the options for
    // stats and sets have no effect.
    return SortPieces(cells, isAsc, sortOption, equipCharacter, true,
                      [](const std::string& uid) { return Player().GetInfinityPackInfo(uid); });
}

void ExtensionMethod::ToItemSort(SharedList<ItemCellData>& cells, bool isAsc) {
    SortBy(cells, [](const auto& cell) {
        const auto held = Player().GetItemInfo(cell->Uid);
        // Best grade first, then ids from the last to the first, then the larger amount. Items
        // that the player does not hold count as an amount of 0.
        return std::tuple(Falling{RowOf(Tables().Item_Table(), cell->Tid).item_grade}, Falling{cell->Tid},
                          Falling{held ? held->Amount : 0});
    });
    // Turns round the whole order, ids and amounts included.
    if (isAsc) std::ranges::reverse(cells);
}

void ExtensionMethod::ToSort(SharedList<UICraftCellData>& cells) {
    SortBy(cells, [](const auto& cell) {
        // What can be crafted comes first; within both halves the store row's `order` rises.
        return std::tuple(!cell->IsCraftAble, RowOf(Tables().Store_Table(), cell->StoreTid).order);
    });
}

void ExtensionMethod::ToSort(SharedList<UIUseCookItemCellData>& cells) {
    // Items that exist come first, each half with its ids from the last to the first.
    SortBy(cells, [](const auto& cell) { return std::tuple(!cell->IsExist(), Falling{cell->Tid}); });
}

void ExtensionMethod::ToSort(SharedList<UIUserProfileImageCellData>& cells) {
    SortBy(cells, [](const auto& cell) {
        // Images that exist come first, and each half follows the order of the item table.
        return std::tuple(!cell->IsExist, Tables().Item_Table().GetIndex(cell->Tid));
    });
}

// Reinforcement counts before Awaken here; ToRecommendSort weighs the two the other way round.
void ExtensionMethod::ToSort(SharedList<EquipInfo>& pieces) {
    SortBy(pieces,
           [](const auto& piece) { return std::tuple(Falling{piece->Reinforce}, Falling{piece->Awaken}); });
}

void ExtensionMethod::ToRecommendSort(SharedList<EquipInfo>& pieces, const std::string& charTid) {
    SortBy(pieces, [&](const auto& piece) {
        // Pieces belonging to this hero come first, then higher Awaken, then higher reinforcement.
        // The last part matters only between equals: a piece that belongs to nobody goes before
        // one that belongs to another hero.
        return std::tuple(piece->Belonging != charTid, Falling{piece->Awaken}, Falling{piece->Reinforce},
                          !piece->Belonging.empty());
    });
}

void ExtensionMethod::ToSortItemData(std::vector<DecompositionRewardData>& rewards) {
    SortBy(rewards, [](const DecompositionRewardData& reward) {
        const auto& item = RowOf(Tables().Item_Table(), reward.Tid);
        // Types rise in the order of their values, and within a type the best grade comes first. A
        // reward without an item row is placed by the values of the empty row.
        return std::tuple(item.item_type, Falling{item.item_grade}, Falling{reward.Tid});
    });
}

void ExtensionMethod::ToSortItemGrade(std::vector<const Item_TableData*>& items) {
    // The pointers are followed without a test, so none of them may be null.
    SortBy(items, [](const Item_TableData* item) { return Falling{item->item_grade}; });
}

void ExtensionMethod::ToSortEquipGrade(SharedList<EquipInfo>& pieces) {
    SortBy(pieces, [](const auto& piece) { return Falling{piece->Awaken}; });
}

int Utils::CompareStage(std::string_view tidA, std::string_view tidB) {
    const auto* a = Tables().Stage_Table().TryGetData(tidA);
    const auto* b = Tables().Stage_Table().TryGetData(tidB);
    // An unknown stage ties with every other one, so 0 does not prove that the two are the same.
    if (!a || !b) return 0;
    const auto keyOf = [](const Stage_TableData& stage) {
        // The fields count from left to right: a stage of lower difficulty comes first whatever
        // its theme, and need_team_power matters only when all the others are equal. std::tie
        // holds references, so the lambda must take the row by reference, or they would outlive
        // it.
        return std::tie(stage.level_difficulty, stage.theme_id, stage.stage_id, stage.extra_id,
                        stage.need_team_power);
    };
    return Compare(keyOf(*a), keyOf(*b));
}
