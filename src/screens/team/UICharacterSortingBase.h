#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"
#include "screens/team/RosterFilter.h"

#include <functional>

class ExTMPUI;
class UIFilter;

// One key in the drop-down list of the sort panel.
class UICharacterSortingButton final : public Component {
public:
    void SetCallback(std::function<void(Consts::CharacterSortType)> callback);
    void OnClickSortButton();

    Consts::CharacterSortType SortType{};

    FIELDS(UICharacterSortingButton, SortType)
    OPERATIONS(UICharacterSortingButton, OnClickSortButton)

private:
    std::function<void(Consts::CharacterSortType)> _clickCallback;
};

// The bar over a list of heroes. It holds what the list is filtered and sorted by, and tells its owner of
// every change.
class UICharacterSortingBase : public Component {
public:
    using Callback = std::function<void(const RosterFilter&, Consts::CharacterSortType, bool isAscending)>;

    // Begins with the highest level, keeps the filter, and reports at once.
    virtual void Init(Callback callback);
    // Nobody is told.
    void ClearFilter() { _filter = {}; }

    void SetSortType(Consts::CharacterSortType sortType);
    void UpdateFilterData(const RosterFilter& filter);
    void SendFilterData();
    void SetSortButtonLayer(bool shown);

    void OnClickFilterButton();
    void OnClickSortButton();
    void OnClickCloseSortButton() { SetSortButtonLayer(false); }
    void OnClickAscButton();

    void OnCreated() override;

    FIELDS(UICharacterSortingBase, SortButtons, _sortButtonListLayer, _sortButtonListBgObj,
           _selectSortButtonText, _ascImage, _descImage)
    OPTIONAL_FIELDS(UICharacterSortingBase, _uIFilter)  // the layout around the bar names it
    OPERATIONS(UICharacterSortingBase, OnClickFilterButton, OnClickSortButton, OnClickCloseSortButton,
               OnClickAscButton)

private:
    void UpdateAscUI();

    std::vector<Ref<UICharacterSortingButton>> SortButtons;
    Ref<UIFilter> _uIFilter;
    Ref<Object> _sortButtonListLayer;
    Ref<Object> _sortButtonListBgObj;
    Ref<ExTMPUI> _selectSortButtonText;
    Ref<Object> _ascImage;
    Ref<Object> _descImage;

    Consts::CharacterSortType _currentSortType = Consts::CharacterSortType::CombatPower;
    RosterFilter _filter;
    bool _isAscending = false;
    Callback _onUpdateCallback;
};
