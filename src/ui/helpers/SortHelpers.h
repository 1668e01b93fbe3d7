#pragma once

#include "core/SharedList.h"
#include "core/consts/Character.h"
#include "core/consts/Combat.h"
#include "core/consts/Content.h"
#include "core/consts/Item.h"

#include <string>
#include <string_view>
#include <vector>

class EquipInfo;
class SarnInfo;
class SarnTeamData;
struct CharacterCellData;
struct CharacterSlideCellData;
struct DecompositionRewardData;
struct ItemCellData;
struct Item_TableData;
struct UICraftCellData;
struct UIUseCookItemCellData;
struct UIUserProfileImageCellData;

// The orders of all lists of heroes, items and equipment. What compares equal keeps its order.
namespace ExtensionMethod {

// Compares two heroes by one key; below 0 the first one has the smaller key. Keys of heroes that the player
// does not have are equal to all others.
int CompareTo(Consts::CharacterSortType sortType, const std::string& a, const std::string& b);
// The text id of a key's name in the sorting menu.
std::string GetLocalizeId(Consts::CharacterSortType sortType);

// The roster: lent heroes first, then the team, the favourites, the other heroes, those that the player does
// not have, and at last those that can't fight now. `acs` has the smallest key first.
SharedList<CharacterCellData> ToSort(const SharedList<CharacterCellData>& cells,
                                     Consts::CharacterSortType sortType, Consts::CONTENTS_TYPE_ID content,
                                     bool acs, bool isHelper);
// The heroes beside a hero's screen, by one key first or in their fixed order.
void ToSort(SharedList<CharacterSlideCellData>& cells, Consts::CharacterSortType sortType);
void ToSort(SharedList<CharacterSlideCellData>& cells);

// A team of the strongest heroes; sorts them, too. It has four places.
std::shared_ptr<SarnTeamData> GetStrongerCharacterTeam(SharedList<SarnInfo>& heroes, int teamSize);

// Equipment, and infinity packs: first what heroes wear, beginning with the given one, then the rest. With
// `isAsc` both are turned round. Cells whose piece is gone are left out.
SharedList<ItemCellData> ToEquipmentSort(const SharedList<ItemCellData>& cells, bool isAsc,
                                         Consts::INVENTORY_FILTER_SORT_OPTION sortOption,
                                         const std::string& equipCharacter);
SharedList<ItemCellData> ToInfinityPackSort(const SharedList<ItemCellData>& cells, bool isAsc,
                                            Consts::INVENTORY_FILTER_SORT_OPTION sortOption,
                                            const std::string& equipCharacter);
// All other items.
void ToItemSort(SharedList<ItemCellData>& cells, bool isAsc);

void ToSort(SharedList<UICraftCellData>& cells);
void ToSort(SharedList<UIUseCookItemCellData>& cells);
void ToSort(SharedList<UIUserProfileImageCellData>& cells);
void ToSort(SharedList<EquipInfo>& pieces);
// The best for a hero first.
void ToRecommendSort(SharedList<EquipInfo>& pieces, const std::string& charTid);
void ToSortItemData(std::vector<DecompositionRewardData>& rewards);
void ToSortItemGrade(std::vector<const Item_TableData*>& items);
void ToSortEquipGrade(SharedList<EquipInfo>& pieces);

// The first cell of a list that shows an item, or none.
template <class Cells>
auto GetCellToUUID(const Cells& cells, std::string_view uuid) -> decltype(&**std::begin(cells)) {
    for (const auto& cell : cells)
        if (cell->ItemUid() == uuid) return &*cell;
    return nullptr;
}

}  // namespace ExtensionMethod

namespace Utils {

// The order in which stages are played; 0 when there is no such stage.
int CompareStage(std::string_view tidA, std::string_view tidB);

}  // namespace Utils
