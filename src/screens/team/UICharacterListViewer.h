#pragma once

#include "screens/team/RosterFilter.h"
#include "ui/UIBase.h"
#include "ui/cells/CharacterCellData.h"
#include "ui/lists/RecordCell.h"

class ExTMPUI;
class HeroCard;
class Slider;
class UICharacterSortingBase;
class UIFilter;
class UIToggleButtonBase;

// A hero in the roster, and on request his pieces, which pay for the next breakthrough.
class UICharacterListViewerCell final : public RecordCell<CharacterCellData> {
public:
    void OnClickCell();

    FIELDS(UICharacterListViewerCell, _card, _dimmedImage, _characterHaveObj, _redDot,
           _characterCoinLayerObject, _characterCoinLayerHideObject, _pieceCountText, _coinValueSlider)
    OPERATIONS(UICharacterListViewerCell, OnClickCell)

private:
    void ShowRecord(CharacterCellData& record) override;

    Ref<HeroCard> _card;
    Ref<Object> _dimmedImage;
    std::vector<Ref<Object>> _characterHaveObj;
    Ref<Object> _redDot;
    Ref<Object> _characterCoinLayerObject;
    Ref<Object> _characterCoinLayerHideObject;
    Ref<ExTMPUI> _pieceCountText;
    Ref<Slider> _coinValueSlider;
};

// The roster: all the player's heroes, and if he likes those that he has yet to find. A tap opens a hero's
// own screen.
class UICharacterListViewer final : public UIBase {
public:
    void Show(const UIOptions& options) override;
    // Filter, order and place stay. Only a hero who was opened and has another place now is followed there.
    void Refresh() override;

    void UpdateFilterData(const RosterFilter& filter, Consts::CharacterSortType sortType, bool isAsc);
    void OnClickShowFilterPopup();
    void OnClickIncludeHaveCharacterToggleButton(bool isOn);

    std::function<void(const SharedList<CharacterCellData>&)> OnUpdateCharacterCellData;

    FIELDS(UICharacterListViewer, _uiFilter, _sortUI, _scroll, _includeHaveCharacterButton, _emptySlotObject)
    OPTIONAL_OPERATIONS(UICharacterListViewer, OnClickShowFilterPopup)

private:
    void Init() override;
    void SetCellData();
    // -1: he isn't in the list.
    int PlaceOf(const std::string& tid) const;

    Ref<UIFilter> _uiFilter;
    Ref<UICharacterSortingBase> _sortUI;
    Ref<RecycleScroll> _scroll;
    Ref<UIToggleButtonBase> _includeHaveCharacterButton;
    Ref<Object> _emptySlotObject;

    SharedList<CharacterCellData> _characterCellData;
    RosterFilter _filter;
    Consts::CharacterSortType _sortType = Consts::CharacterSortType::Level;
    bool _isAsc = false;
    bool _isIncludeNoHaveCharacter = false;
    std::string _openedTid;
};
