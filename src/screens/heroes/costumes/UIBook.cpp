/*
 * Lists the heroes that the tables mark for the party page and shows an illustration of the chosen
 * one. The list builds one record per hero and keeps the mark in those records, while the screen
 * creates illustrations on first need and keeps them by hero. A click runs from the record's
 * callback to UIBook::OnClickCell, which changes the picture, and then to SelectCell, which moves
 * the mark. Init has to come first, since it sets that callback and hands the cells their list.
 */
#include "screens/heroes/costumes/UIBook.h"

#include "core/ResourceManager.h"
#include "engine/ui/Image.h"
#include "screens/heroes/costumes/BookCharacterCell.h"
#include "state/Shorthands.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/RecycleScroll.h"

using namespace shorthands;

namespace {

constexpr int RoomForButton = 36;

}  // namespace

void UIBookCharacterList::Init(Click onClick) {
    _onClickCallback = std::move(onClick);
    _recycleScroll->Init();
    _characterCellArr = _recycleScroll->GetCellToList<BookCharacterCell>();
    // The cells are given the list once; UpdateCell later clears and refills this same object
    // instead of making another.
    for (const auto& cell : _characterCellArr) cell->SetDataCells(_characterCellDataList);
}

void UIBookCharacterList::UpdateCell(const std::string& heroTid) {
    _characterCellDataList.clear();
    for (const auto& hero : Tables().Character_PC_Table().DataArray()) {
        if (hero.char_type != Consts::CHAR_TYPE::pc || !hero.party_page_print) continue;
        const auto record = std::make_shared<BookCharacterCellData>(hero.tid);
        record->IsExistCharacter = true;
        record->Selected = hero.tid == heroTid;
        record->OnClickCallback = [this](const std::string& tid) {
            _onClickCallback(tid);
            SelectCell(tid);
        };
        _characterCellDataList.push_back(record);
    }
    _recycleScroll->ActivateCells(static_cast<int>(_characterCellDataList.size()));
}

void UIBookCharacterList::SelectCell(const std::string& heroTid) {
    // The mark is kept in the records because a recycled cell shows different heroes as the list
    // scrolls. An id that isn't listed leaves nobody marked.
    for (const auto& record : _characterCellDataList) record->Selected = record->Tid == heroTid;
    _recycleScroll->UpdateAllActivedCellData();
}

void UIBookCharacterList::Show(const std::string& uid, bool /*showsEquipped*/) {
    SetActive(true);
    UpdateCell();
    if (!uid.empty()) _recycleScroll->AddContentSize(RoomForButton);
}

void UIBookCharacterList::Show(Consts::ITEM_TYPE /*equipType*/) {
    SetActive(true);
    UpdateCell();
    const auto first = FirstData();
    if (!first) return;
    _recycleScroll->AddContentSize(RoomForButton);
    SelectCell(first->Tid);
}

void UIBookCharacterList::UpdateCellTid(const std::string& heroTid) {
    const auto cell =
        std::ranges::find_if(_characterCellArr, [&](const auto& one) { return one->Equals(heroTid); });
    if (cell != _characterCellArr.end()) (*cell)->UpdateCellData((*cell)->DataIndex());
}

BookCharacterCell* UIBookCharacterList::GetItemCellByIndex(int index) const {
    return ItemAt(_characterCellArr, index);
}

std::shared_ptr<BookCharacterCellData> UIBookCharacterList::FirstData() const {
    return _characterCellDataList.empty() ? nullptr : _characterCellDataList.front();
}

void UIBook::Init() {
    UIBase::Init();
    _characterList->Init([this](const std::string& tid) { OnClickCell(tid); });
}

void UIBook::Show(const UIOptions&) {
    _characterList->UpdateCell();
    const auto first = _characterList->FirstData();
    if (!first) return;
    // SelectCell moves the mark without running the click callback, so the picture needs the
    // OnClickCell that follows.
    _characterList->SelectCell(first->Tid);
    OnClickCell(first->Tid);
}

void UIBook::OnClickCell(const std::string& heroTid) {
    _selectedTid = heroTid;
    UpdateUI();
}

// A hero may have an illustration of its own; the others share one that shows the hero's picture.
void UIBook::UpdateUI() {
    for (const auto& [tid, illustration] : _illustDict) SetShown(illustration, false);
    if (!_illustDict.Get(_selectedTid)) {
        ResourceManager& resources = *ResourceManager::Instance();
        // Drops the first two characters of the id, so "xx07" gives "loby_illust07". substr throws
        // on an id shorter than that, so a hero has to be chosen before UpdateUI runs.
        const std::string own = "loby_illust" + _selectedTid.substr(2);
        const bool hasOwn = Assets::Current().Exists(own);
        Object* illustration = resources.Create(hasOwn ? own : "heroes/LobyIllust", _illustParent);
        // A failed creation isn't put into _illustDict, so the next choice of this hero tries
        // again. Until then no illustration is in sight.
        if (!illustration) return;
        if (Image* picture = hasOwn ? nullptr : illustration->GetInChildren<Image>())
            ExtensionMethod::SetSprite(*picture, "IMG_" + _selectedTid + "_illust");
        _illustDict.Set(_selectedTid, illustration);
    }
    _illustDict.Get(_selectedTid)->SetActive(true);
}
