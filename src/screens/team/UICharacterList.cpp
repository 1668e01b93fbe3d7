/*
 * Keeps the hero records of a roster or of clan helpers and shows them filtered and sorted in a
 * recycled scroll. SetCellData loads records into _cellDatas; Filter copies the matching ones to
 * _filterCellDatas, and SetSortType orders the list that InUse() gives. UpdateCell then moves
 * marked heroes for display and ShowRecords hands the result to the cells. Marks such as Selected
 * live in the records, so changing one is followed by an update of the cells. Helpers arrive by a
 * server reply, so that path finishes later than the call.
 */
#include "screens/team/UICharacterList.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Sort.h"
#include "net/Replies.h"
#include "net/RestApiManager.h"
#include "screens/team/UICharacterSortingBase.h"
#include "screens/team/UIFilter.h"
#include "screens/team/UIPopupHelperSelect.h"
#include "screens/team/UITeam.h"
#include "state/Shorthands.h"
#include "state/clan/ClanInfo.h"
#include "state/heroes/CharacterInfo.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/cells/CharacterCell.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/SortHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

namespace {

// Contents that aren't in this list show the helper button.
bool TakesHelpers(Consts::CONTENTS_TYPE_ID content) {
    using enum Consts::CONTENTS_TYPE_ID;
    constexpr std::array without{manjang,    elemental,   gold,       exp,
                                 event_main, story_event, relay_boss, content_class};
    return std::ranges::count(without, content) == 0;
}

}  // namespace

void UICharacterList::OnCreated() { Init(); }

void UICharacterList::Init() {
    // The flag is set before the work, not after it: StartOver returns early while it is false,
    // and InitFilter calls Init again, which would otherwise recurse without end.
    if (std::exchange(_dataLoad, true)) return;
    _scroll->Init();
    _characterCells = _scroll->GetCellToList<CharacterCell>();
    StartOver();
    _noDataObj->SetActive(false);
}

RecycleScroll* UICharacterList::GetScroll() const { return _scroll; }

// A list that hasn't been made yet begins like this anyway.
void UICharacterList::StartOver() {
    if (!_dataLoad) return;
    SettingInit();
    InitFilter();
    SortTypeInit();
}

void UICharacterList::SettingInit() {
    _filterUI->DictRefresh();
    _filterUI->UpdateButtonUI();
    _filterUI->Close();
    IsFiltering = false;
}

void UICharacterList::InitFilter() {
    // Lets this be called on a list that hasn't been made yet. During Init itself the call returns
    // at once.
    Init();
    _sortUI->ClearFilter();
    _sortUI->Init(std::bind_front(&UICharacterList::UpdateFilterData, this));
}

void UICharacterList::SortTypeInit() {
    IsAsc = false;
    SortType = Consts::CharacterSortType::Level;
}

// Comes before loading, since new records, the helper lookup and the sort read the content.
void UICharacterList::SetContent(Consts::CONTENTS_TYPE_ID content) {
    _content = content;
    SetShown(_helperBTN, TakesHelpers(content));
}

void UICharacterList::SetCharacterClickCallback(CharacterCellData::Click onHero, HelperClick onHelper) {
    _characterCellClickCallback = std::move(onHero);
    _helperCharacterCellClickCallback = std::move(onHelper);
}

void UICharacterList::SetCellData(CharacterListContent mode, const std::function<void()>& ended) {
    Init();
    // NONE keeps the current mode. The list jumps back to its top only if the mode really changes,
    // so reloading the same mode keeps the scroll position.
    if (mode != CharacterListContent::NONE && std::exchange(ContentType, mode) != mode) _scroll->FocusLine(0);
    SetHasDataUI(true);
    // Emptied before OwnHeroes runs, so a load makes every record anew instead of reusing the old
    // ones.
    _cellDatas.clear();
    const auto show = [this](Records records) {
        _cellDatas = std::move(records);
        SetScrollDataCount();
    };
    if (ContentType != CharacterListContent::Helper) {
        show(OwnHeroes());
        return Call(ended);
    }

    // Clears the old heroes off the screen while the reply is on its way. UpdateCell is called
    // directly because SetSortType would show the text for an empty list too early.
    _filterCellDatas.clear();
    UpdateCell({});
    // The reply comes after this method has returned, so `ended` is captured by copy; a reference
    // could be dangling by then. An invalid reply shows nothing and doesn't call it.
    const bool hasClan = AskForHelpers([=, this](bool isValid) {
        if (!isValid) return;
        show(ClanHelpers());
        Call(ended);
    });
    // Without a clan nothing was asked and no reply will come, so the empty list is shown right
    // away.
    if (hasClan) return;
    show({});
    Call(ended);
}

// The caller supplies the records and gets the sorted list back. The callback is stored before
// SetFilter because that already sorts and calls it, and it stays for later sorts too.
void UICharacterList::SetCellData(Records records, std::function<void(const Records&)> sorted) {
    Init();
    _cellDatas = std::move(records);
    UpdateCellDataCallback = std::move(sorted);
    SetFilter();
}

void UICharacterList::SetScrollDataCount() {
    if (IsFiltering)
        Filter(_cellDatas);
    else
        SetSortType(SortType);
    Call(createScroll);
}

void UICharacterList::SetHasDataUI(bool hasData) {
    _noDataObj->SetActive(!hasData);
    _scroll->SetActive(hasData);
}

void UICharacterList::ShowNoData(const std::string& text) {
    _noDataObj->SetActive(true);
    _noDataString->SetText(text);
}

// A hero of the full roster keeps its record, and with it the marks that the screen has made.
UICharacterList::Records UICharacterList::OwnHeroes() const {
    Records records;
    for (const auto& hero : Player().CharacterInfo.GetAllSarn()) {
        if (!hero->Row() || !hero->Row()->party_page_print) continue;
        // Finds a record here when a filter changes. Reusing it means that the filtered list and
        // _cellDatas share one object, so a mark set through either shows in both.
        const auto known = std::ranges::find(_cellDatas, hero->Tid, &CharacterCellData::Tid);
        if (known != _cellDatas.end()) {
            records.push_back(*known);
            continue;
        }
        auto record = CharacterCellData::OfRoster(hero->Tid, {});
        record._charType = Consts::CHAR_TYPE::pc;
        record.Connected = true;
        record.Content = _content;
        Prepare(record);
        records.push_back(std::make_shared<CharacterCellData>(std::move(record)));
    }
    return records;
}

UICharacterList::Records UICharacterList::ClanHelpers() const {
    Records records;
    // Grouped by lender and then by slot; both go into the record so that a helper can be told
    // apart by where it comes from.
    const auto lenders = Player().HelperInfo.SetStageClanHelperDatas(_content);
    for (const auto& [lender, slots] : lenders) {
        for (const auto& [slot, helper] : slots) {
            auto record = CharacterCellData::OfHelper(lender, slot, helper, CHARACTER_USE_TYPE::Helper);
            Prepare(record);
            records.push_back(std::make_shared<CharacterCellData>(std::move(record)));
        }
    }
    return records;
}

// Records live no longer than the cells that call them, and always reach the screen's latest callbacks.
void UICharacterList::Prepare(CharacterCellData& record) const {
    record.OnClickCallback = [this](Hero hero) { Call(_characterCellClickCallback, hero); };
    record.OnClickHelperCallback = [this](int index, Hero hero) {
        Call(_helperCharacterCellClickCallback, index, hero);
    };
    const auto* team = dynamic_cast<UITeam*>(ScreenInSight("UITeam"));
    // Computed once, when the record is made, and false unless the formation screen is in sight.
    // Later changes to the team reach it through MarkSame.
    record.IsSame = team && team->IsCharacterInTeamSlot(record.Tid);
}

// Returns false without a request if the player has no clan; `arrived` is then never called. True
// means that the request is sent.
bool UICharacterList::AskForHelpers(std::function<void(bool isValid)> arrived) {
    const std::string clanId = Player().ClanInfo.GetUserClanId();
    if (clanId.empty()) return false;
    Session().RequestHelperGetClanHelpers(clanId, Guard(this, [this, arrived](JToken reply) {
                                              const JToken result = ResultOf(reply);
                                              const JToken helpers = At(result, {"helperdatas"});
                                              // The helpers are stored even if the list has
                                              // changed its mode meanwhile. Only the display is
                                              // skipped then, so that a late reply can't replace
                                              // the heroes of another mode.
                                              Player().HelperInfo.UpdateClanHelperDatas(helpers);
                                              if (ContentType != CharacterListContent::Helper) return;
                                              SetHasDataUI(HelperInfo::HasClanHelperDatas(helpers));
                                              arrived(result && result->is_object());
                                          }));
    return true;
}

void UICharacterList::ShowFilter() { _filterUI->ShowFilter(); }

// Reacts to the sort window. The sort order and IsFiltering are set before Filter because
// SetSortType reads them at its end; for helpers that happens once the reply is there.
void UICharacterList::UpdateFilterData(const RosterFilter& filter, Consts::CharacterSortType sortType,
                                       bool isAsc) {
    SortType = sortType;
    IsAsc = isAsc;
    _filter = filter;
    IsFiltering = !filter.IsEmpty();
    _scroll->FocusLine(0);
    if (ContentType == CharacterListContent::Helper)
        AskForHelpers([this](bool isValid) { Filter(isValid ? ClanHelpers() : Records()); });
    else
        Filter(IsFiltering ? OwnHeroes() : Records());
}

void UICharacterList::SetFilter() {
    IsFiltering = !_filter.IsEmpty();
    Filter(_cellDatas);
}

// Copies pointers, not records, so a kept hero carries the same marks as in the list it came from.
void UICharacterList::Filter(const Records& records) {
    Records kept;
    std::ranges::copy_if(records, std::back_inserter(kept), [this](const auto& record) {
        return _filter.Keeps(record->attribute, record->GetClassType(), record->GetSubType());
    });
    FilterCharacter(std::move(kept));
}

void UICharacterList::FilterCharacter(Records kept) {
    _filterCellDatas = std::move(kept);
    SetSortType(SortType);
}

// Switches filtering off but leaves _filter as it was, so SetFilter can bring it back.
void UICharacterList::Refresh() {
    IsFiltering = false;
    SetSortType(SortType);
}

void UICharacterList::SetSortType(Consts::CharacterSortType sortType) {
    SortType = sortType;
    const bool isHelper = !IsFiltering && (ContentType == CharacterListContent::Helper ||
                                           ContentType == CharacterListContent::HelperSetting);
    // The sorted list is written back through InUse() and also copied. UpdateCell reorders a copy
    // of its own, so the callback below gets the plain sort order, not the order on display.
    const Records sorted = InUse() = ExtensionMethod::ToSort(InUse(), sortType, _content, IsAsc, isHelper);
    UpdateCell(sorted);
    // A helper list that is empty without a filter gets a second line of text; one emptied by a
    // filter gets just the first.
    const bool lacksHelpers = ContentType == CharacterListContent::Helper && !IsFiltering;
    if (sorted.empty())
        ShowNoData(ExtensionMethod::ToTableText("str_ui_char_none_01") +
                   (lacksHelpers ? "\n" + ExtensionMethod::ToTableText("str_ui_char_none_helpers") : ""));
    else
        _noDataObj->SetActive(false);
    Call(UpdateCellDataCallback, sorted);
}

void UICharacterList::UpdateCell(Records records) {
    // Heroes already set as helpers go to the front. The sort is stable, so the chosen order holds
    // within both groups: A, B (set), C, D (set) becomes B, D, A, C.
    if (ContentType == CharacterListContent::HelperSetting) {
        for (const auto& record : records)
            record->IsAlreadySet = !UIPopupHelperSelect::SlotOf(record->Tid).empty();
        StableSort(records, [](const auto& a, const auto& b) { return a->IsAlreadySet > b->IsAlreadySet; });
    } else if (ContentType == CharacterListContent::Helper) {
        // Here the marked ones go to the end, as false sorts before true: helpers that are used or
        // whose hero is already in the team follow the free ones.
        StableSort(records, [](const auto& a, const auto& b) {
            return (a->IsUsed || a->IsSame) < (b->IsUsed || b->IsSame);
        });
    }
    ShowRecords(std::move(records), SortType);
}

void UICharacterList::ShowRecords(Records records, Consts::CharacterSortType labelledBy) {
    _shown = std::move(records);
    for (const auto& cell : _characterCells) cell->SetDataCells(_shown, labelledBy);
    _scroll->ActivateCells(static_cast<int>(_shown.size()));
}

// Repaints the cells from their records without sorting or filtering again.
void UICharacterList::Redraw() {
    for (const auto& cell : _characterCells) cell->Refresh();
}

void UICharacterList::SetEventCharacter(const std::string& eventTid) {
    // Helper records are left without the event id, but their cells are still redrawn.
    if (ContentType != CharacterListContent::Helper)
        for (const auto& record : _cellDatas) record->EventTid = eventTid;
    Redraw();
}

void UICharacterList::UpdateSelectCell(const std::string& tid) {
    for (const auto& record : InUse())
        if (record->Tid == tid) record->Selected = true;
    UpdateSelectUI();
}

void UICharacterList::UpdateDeSelectCell(const std::string& tid) {
    // A hero that the filter hides would otherwise come back selected.
    for (const Records* records : {&InUse(), &_cellDatas})
        if (const auto found = std::ranges::find(*records, tid, &CharacterCellData::Tid);
            found != records->end())
            (*found)->Selected = false;
    UpdateSelectUI();
}

// The index counts in _cellDatas, not on the screen, where a filter or UpdateCell may have changed
// the order. One out of range, such as -1, changes no record.
void UICharacterList::Select(int index, bool selected) {
    if (index >= 0 && index < std::ssize(_cellDatas)) _cellDatas[index]->Selected = selected;
    UpdateSelectUI();
}

// A hero that the story lends is another than the player's own of that id.
void UICharacterList::Select(const SarnInfo* hero, bool selected) {
    // Reads the hero without a check, so the loop below tests for null before calling it. With no
    // hero nothing is marked.
    const auto matches = [hero](const CharacterCellData& record) {
        if (hero->CharacterUseType == CHARACTER_USE_TYPE::Story)
            return record.StorySarnInfo && record.StorySarnInfo->Tid == hero->Tid;
        return !record.StorySarnInfo && record.Tid == hero->Tid;
    };
    for (const auto& record : _cellDatas)
        if (hero && matches(*record)) record->Selected = selected;
    UpdateSelectUI();
}

void UICharacterList::SetAllDeSelect() {
    for (const auto& record : _cellDatas) record->Selected = false;
    UpdateSelectUI();
}

void UICharacterList::UpdateSelectUI() {
    for (const auto& cell : _characterCells) cell->UpdateSelectUI();
}

// Sets the records as well as the cells: a cell that is reused for this hero later takes the mark
// from its record.
void UICharacterList::MarkSame(const std::string& tid, bool isOn) {
    for (const auto& record : _cellDatas)
        if (record->Tid == tid) record->IsSame = isOn;
    UpdateCharacterSameUI(tid, isOn);
}

void UICharacterList::UpdateCharacterSameUI(const std::string& tid, bool isOn) {
    for (const auto& cell : _characterCells)
        if (cell->Equals(tid)) cell->UpdateHelperIsSame(isOn);
}

// The hero stays where it is in the list; it moves to its group at the next UpdateCell. Cells
// without a record are skipped.
void UICharacterList::UpdateAlreadySelectCell(const std::string& tid, bool isOn) {
    for (const auto& record : _cellDatas)
        if (record->Tid == tid) record->IsAlreadySet = isOn;
    for (const auto& cell : _characterCells)
        if (const auto record = cell->Record()) cell->SetIsAlreadySetUI(*record);
}
