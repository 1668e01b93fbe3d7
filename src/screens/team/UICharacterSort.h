#pragma once

#include "core/consts/Character.h"
#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "engine/object/Object.h"

#include <array>

class Button;
class ExTMPUI;

// A drop-down list of three keys, of which the first is the one that counts.
class UICharacterSort final : public Component {
public:
    void Init();
    void OnClickOpenSortList() { _sortListObj->SetActive(!_sortListObj->ActiveSelf()); }
    void OnClickSortType(int position);
    Consts::MainSortType SortType() const { return _keys.front(); }

    FIELDS(UICharacterSort, _sortNameTMPArr, _sortListObj)
    OPERATIONS(UICharacterSort, OnClickOpenSortList, OnClickSortType)

private:
    using Keys = std::array<Consts::MainSortType, 3>;
    static constexpr Keys FirstKeys{Consts::MainSortType::Grade, Consts::MainSortType::CombatPower,
                                    Consts::MainSortType::Level};

    void ShowKeys();

    std::vector<Ref<ExTMPUI>> _sortNameTMPArr;
    Ref<Object> _sortListObj;
    Keys _keys = FirstKeys;
};

// A panel with a button for each grade, which is green while it is chosen.
class UICharacterFilter final : public Component {
public:
    void OnClickOpenFilter() { _filterUIObj->SetActive(!_filterUIObj->ActiveSelf()); }
    void OnClickApply() { _filterUIObj->SetActive(false); }
    void OnClickFilter(int index);

    OrderedMap<Consts::CharacterFilter, OrderedMap<int, bool>> FilterDict;

    FIELDS(UICharacterFilter, _filterButtonArr, _filterUIObj)
    OPERATIONS(UICharacterFilter, OnClickOpenFilter, OnClickApply, OnClickFilter)

private:
    std::vector<Ref<Button>> _filterButtonArr;
    Ref<Object> _filterUIObj;
};
