/*
 * Builds, sorts and redraws the messenger's list of friends. _dataList has two parts: the first
 * _birthdayCount entries are birthdays close at hand, and after them comes one entry for each
 * profile whose hero the player has, so a hero can stand in both. UpdateData rebuilds both parts,
 * while SortProfile reorders only the second. UpdateData has to run before Show, which activates
 * cells by the list's size. A click opens the card on the same shared entry that the list holds.
 */
#include "messenger/UISarnTalkProfileTab.h"

#include "core/TimeHelpers.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Sort.h"
#include "engine/base/Utf8.h"
#include "messenger/SarnTalkProfileCell.h"
#include "messenger/UISarnTalkProfile.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/LikeAbilityinfo.h"
#include "tables/heroes/Character_LikeAbility_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/screens/SarnTalk_Profile_Table.h"
#include "ui/lists/ChatRecycleScroll.h"
#include "ui/lists/RecyclableDropDown.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

#include <algorithm>
#include <iterator>
#include <numbers>

using namespace shorthands;

namespace {

constexpr int BirthdaysAhead = 7;  // days, with today

std::string NameOfHero(const SarnTalkProfileCellData& entry) {
    const auto* hero = Tables().Character_PC_Table().TryGetData(entry.CharacterTid);
    // Tags are removed so that markup in a name doesn't affect the order. An unknown hero gets an
    // empty name.
    return hero ? ExtensionMethod::GetStringWithoutTag(ExtensionMethod::ToTableText(hero->str)) : "";
}

int AffectionFor(const SarnTalkProfileCellData& entry) {
    const auto* affection = Player().LikeAbilityinfo.TryGetData(entry.CharacterTid);
    // Uses the running total, not the level, so that heroes of the same level can still be told
    // apart. A hero without a record counts as 0.
    return affection ? affection->CumulativeExp : 0;
}

int CompareByName(const std::shared_ptr<SarnTalkProfileCellData>& a,
                  const std::shared_ptr<SarnTalkProfileCellData>& b) {
    return CompareNames(NameOfHero(*a), NameOfHero(*b));
}

}  // namespace

int DaysToBirthday(const std::vector<int>& monthAndDay, DateTime today) {
    if (monthAndDay.size() < 2) return -1;
    const auto birthday = [&](int year) {
        const DateTime month = DateTime(year, 1, 1).AddMonths(monthAndDay[0] - 1);
        // Goes from the first of the month to the day, but no further than the month's last day.
        // For {2, 29} in 2023, 1 February plus 28 days is 1 March, which is cut to 28 February; in
        // 2024 it stays 29 February.
        return std::min(month.AddDays(monthAndDay[1] - 1), month.AddMonths(1).AddDays(-1));
    };
    const DateTime thisYear = birthday(today.Year());
    // Compares with the date without its time, so a birthday today gives 0 and isn't taken for a
    // past one. On 30 December, {1, 2} is over for this year, and next year's date gives 3 days.
    const DateTime next = thisYear < today.Date() ? birthday(today.Year() + 1) : thisYear;
    return static_cast<int>((next - today.Date()).TotalDays());
}

void UISarnTalkProfileTab::Initialize() {
    _recycleScroll->Initialize();
    const auto bind = [this] {
        for (const auto& cell : _recycleScroll->GetCellToList<SarnTalkProfileCell>()) {
            cell->SetData(_dataList);
            cell->OnClickedCell = [this](int index) { OnClickProfileCell(index); };
            cell->OnTouchDailyLikeAbility = [this] { Redraw(); };
        }
    };
    // Cells that appear later need the list and the handlers too, so the binding runs again when
    // the cell count changes, and once now for the cells already there.
    _recycleScroll->OnCellCountChanged = Guard(this, bind);
    bind();
    _dropDown->OnValueChanged().Add(this, [this](int value) { OnAlignValueChanged(value); });
}

void UISarnTalkProfileTab::UpdateData() {
    _dataList.clear();
    SharedList<SarnTalkProfileCellData> birthdays;
    for (const auto& row : Tables().SarnTalk_Profile_Table().DataArray()) {
        const std::string& hero = row.sarn_talk_character;
        if (!Player().CharacterInfo.HasSarn(hero)) continue;
        const auto* affection = Tables().Character_LikeAbility_Table().TryGetData(hero);
        const int days =
            affection ? DaysToBirthday(affection->birthday_date, ExtensionMethod::ServerNow()) : -1;
        _dataList.push_back(std::make_shared<SarnTalkProfileCellData>(row.tid, hero, days));
        // Takes in 0 for today up to 6, and leaves out -1, which means no date. The birthday gets
        // an entry of its own, so that it can be selected and carry a message apart from the
        // hero's usual entry.
        if (days >= 0 && days < BirthdaysAhead)
            birthdays.push_back(std::make_shared<SarnTalkProfileCellData>(row.tid, hero, days, true));
    }
    // The nearest birthday comes first, and names decide between equal days.
    StableSortBy(birthdays, [](const auto& a, const auto& b) {
        return a->DaysToBirthday != b->DaysToBirthday ? a->DaysToBirthday - b->DaysToBirthday
                                                      : CompareByName(a, b);
    });
    // SortProfile and UpdateUI rely on this being the exact number of entries put in front below.
    _birthdayCount = static_cast<int>(birthdays.size());
    // Belongs to the top entry alone, so it can be set only after the sort.
    if (!birthdays.empty()) birthdays.front()->MessageId = "str_ui_talk_03";
    _dataList.insert(_dataList.begin(), birthdays.begin(), birthdays.end());
}

void UISarnTalkProfileTab::Show() {
    _uiTalkProfile->Close();
    _emptyObject->SetActive(true);
    for (const auto& entry : _dataList) entry->IsSelected = false;
    // The menu's value 0 stands for Alphabet, so the menu and the sort key are reset together.
    _dropDown->Initialize(0);
    _selectedAlignTab = Consts::CharacterSortType::Alphabet;
    _recycleScroll->ActivateCells(static_cast<int>(_dataList.size()));
    // Also sorts the list and scrolls to its top, so it comes last, when the sort key and the
    // cells are set.
    SetAscendingValue(false);
}

void UISarnTalkProfileTab::Refresh() {
    // Keeps the old entries for the comparison below, since UpdateData replaces them with new ones
    // that don't know the selection.
    const auto before = _dataList;
    UpdateData();
    for (const auto& entry : _dataList)
        entry->IsSelected = std::ranges::any_of(before, [&](const auto& known) {
            // The same profile can be in the list twice, once as a birthday. Without the
            // comparison of IsBirthday, both entries would end up selected.
            return known->IsSelected && known->ProfileTid == entry->ProfileTid &&
                   known->IsBirthday == entry->IsBirthday;
        });
    _recycleScroll->UpdateCellCount(static_cast<int>(_dataList.size()));
    // UpdateData leaves the friends in table order, so they are sorted anew. There is no
    // FocusFirst here, unlike after a change of order, so the player keeps his place.
    SortProfile();
}

void UISarnTalkProfileTab::UpdateUI() {
    // Birthday entries repeat heroes who are counted below: 23 entries with 3 birthdays show (20).
    _characterCountTmp->SetText(
        fmt::format("({})", _dataList.size() - static_cast<std::size_t>(_birthdayCount)));
    ExtensionMethod::ToTableText(*_upLikeAbilityCountTmp, "str_ui_talk_touches_left",
                                 {Player().LikeAbilityinfo.LeftTouchCount()});
}

void UISarnTalkProfileTab::SetAscendingValue(bool isAscending) {
    _isAscending = isAscending;
    _ascendingIconImg->GetTransform().SetLocalRotation(Euler({isAscending ? 180 : 0, 0, 0}));
    SortProfile();
    _recycleScroll->FocusFirst();
}

void UISarnTalkProfileTab::OnAlignValueChanged(int value) {
    using enum Consts::CharacterSortType;
    // A value other than 0 or 1 leaves the sort key as it was.
    if (value == 0) _selectedAlignTab = Alphabet;
    if (value == 1) _selectedAlignTab = LikeAbility;
    SortProfile();
    _recycleScroll->FocusFirst();
}

// The birthdays stay above as they are.
void UISarnTalkProfileTab::SortProfile() {
    const auto start = _dataList.begin() + _birthdayCount;
    // Sorts a copy of the pointers and later moves them back to the same places, so the length of
    // the list and the birthdays in front don't change.
    SharedList<SarnTalkProfileCellData> friends(start, _dataList.end());
    // The sort by name comes first because the stable sort after it keeps that order among equal
    // affection. A with 50, B with 120 and C with 50 become A, C, B; the reverse then gives B, C,
    // A, with ties turned round as well.
    StableSortBy(friends, CompareByName);
    if (_selectedAlignTab == Consts::CharacterSortType::LikeAbility)
        StableSortBy(friends,
                     [](const auto& a, const auto& b) { return AffectionFor(*a) - AffectionFor(*b); });
    if (!_isAscending) std::ranges::reverse(friends);
    // Whoever was on top before may now be further down, so the old message is cleared everywhere
    // before the new first friend gets it.
    for (const auto& entry : friends) entry->MessageId.clear();
    if (!friends.empty()) friends.front()->MessageId = "str_ui_talk_04";
    std::ranges::move(friends, start);
    Redraw();
}

void UISarnTalkProfileTab::Redraw() {
    UpdateUI();
    _recycleScroll->UpdateAllActivatedCell();
}

void UISarnTalkProfileTab::Select(int dataIndex) {
    if (_dataList.empty()) return;
    for (const auto& entry : _dataList) entry->IsSelected = false;
    // An index outside the list picks the nearest end: in a list of ten, -1 selects the first
    // entry and 99 the last.
    ItemAt(_dataList, std::clamp(dataIndex, 0, static_cast<int>(_dataList.size()) - 1))->IsSelected = true;
    _recycleScroll->UpdateAllActivatedCell();
}

void UISarnTalkProfileTab::OnClickProfileCell(int dataIndex) {
    const auto entry = ItemAt(_dataList, dataIndex);
    if (!entry) return;
    _emptyObject->SetActive(false);
    // The card gets the entry itself and a callback to Redraw, so that the counters and cells can
    // follow what is done from the card.
    _uiTalkProfile->Show(entry, Guard(this, [this] { Redraw(); }));
    Select(dataIndex);
}
