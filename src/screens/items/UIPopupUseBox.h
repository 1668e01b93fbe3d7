#pragma once

#include "core/SharedList.h"
#include "engine/base/Ordered.h"
#include "net/RewardRun.h"
#include "ui/UIPopup.h"

#include <string>
#include <vector>

class ChoiceItemCell;
class ExTMPUI;
class ItemCell;
class RecycleScroll;
class UICounter;
struct ChoiceItemCellData;
struct ItemCellData;
struct Item_TableData;

// Opens boxes of one kind: as many as the player says, or one for each thing that he picks from a box of
// choice.
//
// Options: Data (the box, a `const Item_TableData*`).
class UIPopupUseBox final : public UIPopup {
public:
    // Whether an item can be opened here.
    static bool IsBox(const Item_TableData& item);

    void Init() override;
    void Show(const UIOptions& options) override;
    void OnClickUseBox();

    // For the cells of what can be picked.
    bool IsChoosing() const { return _choiceObj->ActiveSelf(); }
    // How many more may be picked.
    int GetEnableUseCount() const { return _maxUseCount - _selectedCount; }
    void SetMaxUseCount(int count, bool isAdd);
    void SetChoicedItems(const std::string& rewardId, int count);

    FIELDS(UIPopupUseBox, _randomObj, _choiceObj, _randomScroll, _choiceScroll, _itemCell, _nameTMP,
           _holdCountTMP, _descTMP, _counterTMP, _uiCounter)
    OPERATIONS(UIPopupUseBox, OnClickUseBox)

private:
    void UpdateBox();
    void ListRewards();
    void ListChoices();
    void OpenBoxes(int count);
    void OpenChoices();
    // After boxes were opened, or the server has refused to open any.
    void EndUse(bool isAnyOpened);

    Ref<Object> _randomObj;  // what may be in a box, with a counter
    Ref<Object> _choiceObj;
    Ref<RecycleScroll> _randomScroll;
    Ref<RecycleScroll> _choiceScroll;
    Ref<ItemCell> _itemCell;
    Ref<ExTMPUI> _nameTMP;
    Ref<ExTMPUI> _holdCountTMP;
    Ref<ExTMPUI> _descTMP;
    Ref<ExTMPUI> _counterTMP;  // of what is picked
    Ref<UICounter> _uiCounter;

    const Item_TableData* _data = nullptr;
    SharedList<ItemCellData> _randomItemCellDatas;
    SharedList<ChoiceItemCellData> _choiceItemCellDatas;
    std::vector<Ref<ChoiceItemCell>> _choiceItemCell;
    OrderedMap<std::string, int> _choicedItems;  // how often each reward is picked
    int _maxUseCount = 0;
    int _selectedCount = 0;
    RewardRun _run;
    RestRequest _choiceRequest;
};
