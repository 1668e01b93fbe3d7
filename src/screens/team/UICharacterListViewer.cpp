/*
 * Fills the roster screen from the hero table and draws each hero's card, with his pieces on
 * request. The sort bar reports filter, key and direction to `UpdateFilterData`, which stores them
 * and has `SetCellData` rebuild the records, sort them and activate as many cells. The switch for
 * heroes not yet found and `Refresh` lead to the same rebuild, so the fields must be up to date
 * before it runs. A tap goes from the cell through its record's callback, which notes the hero for
 * the next `Refresh` and opens his screen.
 */
#include "screens/team/UICharacterListViewer.h"

#include "core/Call.h"
#include "core/QNPlayerPrefs.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "screens/team/HeroCard.h"
#include "screens/team/UICharacterSortingBase.h"
#include "screens/team/UIFilter.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "tables/heroes/Character_Breakthrough_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/Gauge.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/SortHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIToggleButtonBase.h"

using namespace shorthands;

namespace {

// Whatever its name says, it is 1 for only the player's own heroes.
constexpr const char* OnlyOwnHeroesKey = "_isIncludeNoHaveCharacter";

// A step without a row costs 0, which the caller shows as "MAX".
int PieceCost(int breakthrough) {
    const auto* row = Tables().Character_Breakthrough_Table().GetData(breakthrough);
    return row ? row->piece_cost : 0;
}

}  // namespace

// Draws owned and missing heroes alike: without a `hero` the card is dimmed and the slider hidden.
// A record whose id has no table row leaves the cell as it was.
void UICharacterListViewerCell::ShowRecord(CharacterCellData& record) {
    const auto* row = Tables().Character_PC_Table().TryGetData(record.Tid);
    if (!row) return;
    GetObject().SetName("Roster_" + record.Tid);  // tutorials point at it
    const auto hero = Player().CharacterInfo.GetSarn(record.Tid);
    _card->ShowRow(*row, true);
    _card->ShowGrowth(hero.get());
    _dimmedImage->SetActive(!hero);
    SetShown(_characterHaveObj, hero != nullptr);
    _redDot->SetActive(hero && hero->IsBreakthroughAble());

    _characterCoinLayerObject->SetActive(record.IsShowCharacterCoin);
    _characterCoinLayerHideObject->SetActive(!record.IsShowCharacterCoin);
    const int held = Player().GetAmount(row->str_item_piece_tid);
    _coinValueSlider->SetActive(hero != nullptr);
    // A missing hero has no next breakthrough to measure against, so the bare number of pieces is
    // shown and the rest is skipped.
    if (!hero) return _pieceCountText->SetText(ToText(held, "N0"));
    // The price is that of the next step: a hero at breakthrough 2 asks for row 3, and with 5
    // pieces held and 20 needed the text gets 5 and 20.
    const int needed = PieceCost(hero->Breakthrough() + 1);
    _pieceCountText->SetText(
        needed > 0 ? ExtensionMethod::ToTableArgs("str_ui_collection_monster_cost", {held, needed}) : "MAX");
    ShowProgress(*_coinValueSlider, held, needed);
}

// The hero is looked up again at the click, so a record of somebody the player doesn't own does
// nothing.
void UICharacterListViewerCell::OnClickCell() {
    const auto record = Record();
    if (const auto hero = record ? Player().CharacterInfo.GetSarn(record->Tid) : nullptr)
        Call(record->OnClickCallback, hero);
}

void UICharacterListViewer::Init() {
    UIBase::Init();
    _scroll->Init();
    for (const auto& cell : _scroll->GetCellToList<UICharacterListViewerCell>())
        cell->SetCellDatas(_characterCellData);
}

// The order matters: `_sortUI->Init` reports at once, and that report already builds the list. The
// switch must be read and the bar's old filter cleared before it, or the first list would be built
// from stale values.
void UICharacterListViewer::Show(const UIOptions&) {
    // The value is stored the other way round: 0 switches the missing heroes on, 1 leaves them
    // out.
    _isIncludeNoHaveCharacter = QNPlayerPrefs::GetInt(OnlyOwnHeroesKey, 1, true) == 0;
    _openedTid.clear();
    _uiFilter->ResetFilter();
    _sortUI->ClearFilter();
    _sortUI->Init(std::bind_front(&UICharacterListViewer::UpdateFilterData, this));
    _includeHaveCharacterButton->InitButton(
        _isIncludeNoHaveCharacter, [this](bool isOn) { OnClickIncludeHaveCharacterToggleButton(isOn); });
}

// The old place has to be taken before the rebuild replaces the list. A hero opened at place 12
// who now sorts to 3 is scrolled to 3; if the place is the same, the view isn't moved. Taking the
// id out of `_openedTid` makes this happen once per opened hero.
void UICharacterListViewer::Refresh() {
    UIBase::Refresh();
    const std::string opened = std::exchange(_openedTid, {});
    const int before = PlaceOf(opened);
    SetCellData();
    if (const int place = PlaceOf(opened); place != before) _scroll->BringIntoSight(place);
}

// The place counts in the sorted list, so it holds only until the next `SetCellData`.
int UICharacterListViewer::PlaceOf(const std::string& tid) const {
    const auto hero = std::ranges::find(_characterCellData, tid, &CharacterCellData::Tid);
    return hero == _characterCellData.end() ? -1 : static_cast<int>(hero - _characterCellData.begin());
}

void UICharacterListViewer::OnClickShowFilterPopup() { _uiFilter->ShowFilter(); }

void UICharacterListViewer::OnClickIncludeHaveCharacterToggleButton(bool isOn) {
    _isIncludeNoHaveCharacter = isOn;
    QNPlayerPrefs::SetInt(OnlyOwnHeroesKey, isOn ? 0 : 1, false, true);
    SetCellData();
    _scroll->FocusLine(0);
}

void UICharacterListViewer::UpdateFilterData(const RosterFilter& filter, Consts::CharacterSortType sortType,
                                             bool isAsc) {
    _filter = filter;
    _sortType = sortType;
    _isAsc = isAsc;
    SetCellData();
    _scroll->FocusLine(0);
}

// Reads nothing but the fields, so callers store their change first. An unset filter lets each row
// through without asking `Keeps`.
void UICharacterListViewer::SetCellData() {
    const RosterFilter filter = _filter.Completed();
    SharedList<CharacterCellData> records;
    for (const auto& row : Tables().Character_PC_Table().DataArray()) {
        const bool passes =
            _filter.IsEmpty() || filter.Keeps(row.attribute, row.class_type, row.char_subtype);
        // A row that isn't marked for this page stays out even if the player owns the hero.
        if (!row.party_page_print || !passes) continue;
        auto record = CharacterCellData::OfRoster(row.tid, [this](const std::shared_ptr<SarnInfo>& hero) {
            _openedTid = hero->Tid;
            UIManager::Instance()->Show("UICharacter", {{UIOption::Tid, hero->Tid}});
        });
        record.IsShowCharacterCoin = _isIncludeNoHaveCharacter;
        if (record.IsExistCharacter || _isIncludeNoHaveCharacter)
            records.push_back(std::make_shared<CharacterCellData>(std::move(record)));
    }
    // The fields take the sorted list only now, so the cell count, the listener and the empty sign
    // below all go by the same records.
    _characterCellData = ExtensionMethod::ToSort(records, _sortType, {}, _isAsc, false);
    _scroll->ActivateCells(static_cast<int>(_characterCellData.size()));
    Call(OnUpdateCharacterCellData, _characterCellData);
    _emptySlotObject->SetActive(_characterCellData.empty());
}
