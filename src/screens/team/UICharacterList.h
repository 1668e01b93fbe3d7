#pragma once

#include "core/SharedList.h"
#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"
#include "screens/team/RosterFilter.h"
#include "ui/cells/CharacterCellData.h"

class CharacterCell;
class ExTMPUI;
class RecycleScroll;
class UICharacterSortingBase;
class UIFilter;

// Whom a list of heroes shows: the player's own, those that the clan lends (`Helper`), or the player's own
// with those that he lends first (`HelperSetting`). `NONE` keeps what the list has.
ENUM(CharacterListContent, Myengbu = 0, Team = 1, Helper = 2, HelperSetting = 3, NONE = 4)

// The grid of heroes with its sort bar and filter panel, which screens embed as the template of this name.
// The list builds, filters, orders and marks its records; what a click does is the screen's business.
//
//     _charList->SetCharacterClickCallback([this](auto hero) { Choose(hero); });
//     _charList->StartOver();
//     _charList->SetCellData(CharacterListContent::NONE);
//
// While it filters, it shows `FilterCellData`, otherwise `CellDatas`. An own hero has one record in both.
class UICharacterList final : public Component {
public:
    using Records = SharedList<CharacterCellData>;
    using Hero = std::shared_ptr<SarnInfo>;
    using HelperClick = std::function<void(int dataIndex, Hero hero)>;

    CharacterListContent ContentType = CharacterListContent::Myengbu;
    Consts::CharacterSortType SortType = Consts::CharacterSortType::Level;
    bool IsAsc = false;
    bool IsFiltering = false;

    std::function<void()> createScroll;                          // after the roster was built
    std::function<void(const Records&)> UpdateCellDataCallback;  // after every sorting

    // Runs once, by itself at the latest.
    void Init();
    void Show() { SetActive(true); }
    void Close() { SetActive(false); }
    void SetCharacterClickCallback(CharacterCellData::Click onHero, HelperClick onHelper = {});
    // The content that the heroes are chosen for. Some take no helpers.
    void SetContent(Consts::CONTENTS_TYPE_ID content);
    Consts::CONTENTS_TYPE_ID Content() const { return _content; }

    // Builds the roster. The clan's helpers are asked of the server; `ended` runs when they are there.
    void SetCellData(CharacterListContent mode, const std::function<void()>& ended = {});
    // Shows somebody else's records.
    void SetCellData(Records records, std::function<void(const Records&)> sorted);
    void AddData(std::shared_ptr<CharacterCellData> record) { _cellDatas.push_back(std::move(record)); }
    void SetScrollDataCount();
    void SetHasDataUI(bool hasData);

    // No filter, and the highest level first: all of the next three.
    void StartOver();
    void SettingInit();
    void InitFilter();
    void SortTypeInit();

    void ShowFilter();
    void UpdateFilterData(const RosterFilter& filter, Consts::CharacterSortType sortType, bool isAsc);
    // Filters the roster as it is.
    void SetFilter();
    void FilterCharacter(Records kept);
    void SetSortType(Consts::CharacterSortType sortType);
    // Back to the full roster.
    void Refresh();

    // For screens that mark and order the records themselves. With as many as before, the view stays.
    void ShowRecords(Records records, Consts::CharacterSortType labelledBy);
    void Redraw();

    void SetEventCharacter(const std::string& eventTid);
    void UpdateSelectCell(const std::string& tid);
    void UpdateSelectCell(int index) { Select(index, true); }
    void UpdateSelectCell(const SarnInfo* hero) { Select(hero, true); }
    // By its id, only the first record of a hero.
    void UpdateDeSelectCell(const std::string& tid);
    void UpdateDeSelectCell(int index) { Select(index, false); }
    void UpdateDeSelectCell(const SarnInfo* hero) { Select(hero, false); }
    void SetAllDeSelect();
    // A hero that is in the team already.
    void UpdateIsSameSelected(const std::string& tid) { MarkSame(tid, true); }
    void UpdateCancleIsSame(const std::string& tid) { MarkSame(tid, false); }
    void UpdateCharacterSameUI(const std::string& tid, bool isOn);
    // A hero that the player lends already.
    void UpdateAlreadySelectCell(const std::string& tid, bool isOn);

    const Records& CellDatas() const { return _cellDatas; }
    const Records& FilterCellData() const { return _filterCellDatas; }
    // In the order of the cells.
    const Records& Shown() const { return _shown; }
    const std::vector<Ref<CharacterCell>>& GetCell() const { return _characterCells; }
    RecycleScroll* GetScroll() const;

    void OnCreated() override;

    FIELDS(UICharacterList, ContentType, _filterUI, _sortUI, _scroll, _noDataObj, _noDataString)
    OPTIONAL_FIELDS(UICharacterList, _helperBTN)

private:
    Records& InUse() { return IsFiltering ? _filterCellDatas : _cellDatas; }
    Records OwnHeroes() const;
    Records ClanHelpers() const;
    void Prepare(CharacterCellData& record) const;
    // False without a clan. `arrived` hears whether the reply could be read.
    bool AskForHelpers(std::function<void(bool isValid)> arrived);
    void Filter(const Records& records);
    void UpdateCell(Records records);
    void ShowNoData(const std::string& text);

    void Select(int index, bool selected);
    void Select(const SarnInfo* hero, bool selected);
    void MarkSame(const std::string& tid, bool isOn);
    void UpdateSelectUI();

    Ref<UIFilter> _filterUI;
    Ref<UICharacterSortingBase> _sortUI;
    Ref<RecycleScroll> _scroll;
    Ref<Object> _noDataObj;
    Ref<ExTMPUI> _noDataString;
    Ref<Object> _helperBTN;

    Consts::CONTENTS_TYPE_ID _content{};
    Records _cellDatas;
    Records _filterCellDatas;
    Records _shown;
    std::vector<Ref<CharacterCell>> _characterCells;
    RosterFilter _filter;
    CharacterCellData::Click _characterCellClickCallback;
    HelperClick _helperCharacterCellClickCallback;
    bool _dataLoad = false;
};

// A button that sorts a list by one key.
class UICharacterListButton final : public Component {
public:
    void SetSort() { parent->SetSortType(sortType); }

    FIELDS(UICharacterListButton, sortType)
    OPTIONAL_FIELDS(UICharacterListButton, parent)
    OPERATIONS(UICharacterListButton, SetSort)

private:
    Consts::CharacterSortType sortType{};
    Ref<UICharacterList> parent;
};
