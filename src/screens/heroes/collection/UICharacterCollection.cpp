/*
 * Lists the collection groups of heroes, with their faces, and counts the complete ones. UpdateUI
 * builds the records from the table, counts them against the heroes the player owns and has the
 * active cells redrawn. A cell passes on its place in the list and not its group id, so the order
 * of the records matters to the red dot and to the group screen.
 */
#include "screens/heroes/collection/UICharacterCollection.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "screens/heroes/abilities/UIAbilityBonus.h"
#include "screens/heroes/collection/UICharacterCollectionGroup.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/heroes/Collection_Character_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIRedDot.h"

#include <algorithm>

using namespace shorthands;

CharacterCollectionCellData::CharacterCollectionCellData(std::string groupId) : GroupId(std::move(groupId)) {
    // The parameter has been moved from by now, so the body has to use the member.
    for (const auto* member : Tables().Collection_Character_Table().GetDataList(GroupId))
        CharacterTids.push_back(member->character_tid);
}

bool CharacterCollectionCellData::CheckActivated() const {
    // A hero is owned when GetSarn finds a record. A group without members counts as complete,
    // since all_of is true for an empty list.
    return std::ranges::all_of(
        CharacterTids, [](const std::string& tid) { return Player().CharacterInfo.GetSarn(tid) != nullptr; });
}

void CharacterCollectionCell::ShowRecord(CharacterCollectionCellData& group) {
    // Exactly two heroes use the pair layout; any other number uses the layout for three.
    const bool isPair = group.CharacterTids.size() == 2;
    _twoCharacter->SetActive(isPair);
    _threeCharacter->SetActive(!isPair);
    const auto& faces = isPair ? _twoCharacterImages : _threeCharacterImages;
    ShowFirst(faces, static_cast<int>(group.CharacterTids.size()));
    // Bounded by both sizes: with three images, a fourth hero of a group would not be drawn.
    for (std::size_t i = 0; i < std::min(faces.size(), group.CharacterTids.size()); ++i) {
        const auto* hero = Tables().Character_PC_Table().TryGetData(group.CharacterTids[i]);
        // A hero missing from the table leaves this face as it was, and the loop goes on to the
        // next.
        if (!hero) continue;
        const bool isOwned = Player().CharacterInfo.GetSarn(hero->tid) != nullptr;
        ExtensionMethod::SetSprite(*faces[i], hero->char_icon_square_01);
        ExtensionMethod::SetColor(*faces[i], isOwned ? "#FFFFFF" : "#4A4C5C");
    }
    _collectionNameTmp->SetText(
        ExtensionMethod::ToTableText(Tables().Collection_Character_Table().GetGroupName(group.GroupId)));
    _uiReddot->UpdateRedDot("reddot_collection_group", DataIndex());
}

void CharacterCollectionCell::OnClickCell() {
    UIManager::Instance()->Show<UICharacterCollectionGroup>({{UIOption::Index, DataIndex()}});
}

void UICharacterCollection::Init() {
    UIBase::Init();
    _recycleScroll->Init();
    for (const auto& cell : _recycleScroll->GetCellToList<CharacterCollectionCell>())
        cell->SetCellDatas(_dataList);
}

void UICharacterCollection::Show(const UIOptions&) {
    // Must come first, as it fills the list whose size is passed on below.
    UpdateUI();
    _recycleScroll->ActivateCells(static_cast<int>(_dataList.size()));
}

void UICharacterCollection::Refresh() {
    UIBase::Refresh();
    // The groups come from a table and not from the player, so the cells are redrawn without being
    // activated again.
    UpdateUI();
}

void UICharacterCollection::UpdateUI() {
    _dataList.clear();
    // The strings are moved into the records, which is right only as long as GetGroupIds returns a
    // list of its own and not the table's.
    for (std::string& group : Tables().Collection_Character_Table().GetGroupIds())
        _dataList.push_back(std::make_shared<CharacterCollectionCellData>(std::move(group)));
    const auto complete =
        std::ranges::count_if(_dataList, [](const auto& group) { return group->CheckActivated(); });
    ExtensionMethod::ToTableArgs(*_activatedCountTmp,
                                 {static_cast<int>(complete), static_cast<int>(_dataList.size())});
    // Needed after the rebuild, because the records that the cells last drew have been replaced.
    _recycleScroll->UpdateAllActivedCellData();
}

// Passes no options, so the ability screen opens with its default attribute, red.
void UICharacterCollection::OnClickAbilityBonusButton() { UIManager::Instance()->Show<UIAbilityBonus>(); }
