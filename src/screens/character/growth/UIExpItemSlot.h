#pragma once

#include "core/consts/Item.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"
#include "engine/ui/PointerEvents.h"

#include <functional>
#include <string>

class ExTMPUI;
class ItemCell;

// Chooses how many of one item a hero is given. A tap takes one more, holding it takes more and more quickly,
// and the minus button gives them back in the same way.
class UIExpItemSlot final : public Component, public PointerDownHandler, public PointerUpHandler {
public:
    // Hears how much experience came in or went.
    using Changed = std::function<void(int experience)>;

    // An item that gives experience by itself, and one of the hero's gifts. Without such an item the slot
    // takes nothing.
    void Init(const std::string& itemTid, Changed onExpChanged);
    void Init(const std::string& heroTid, int giftIndex, Changed onExpChanged);
    void UpdateAppliedCount(int count);
    // Nothing is chosen any more.
    void Refresh();
    void Clear();

    int Exp() const { return _exp; }
    const std::string& ItemTid() const { return _itemTid; }
    int Amount() const;  // that the player has
    int AppliedCount() const { return _appliedCount; }
    int GetAppliedExp() const { return _exp * _appliedCount; }
    int Cost() const;  // in gold, of one

    void Enable(bool enabled) { _enableAdd = enabled; }
    void Use(bool dimmed);
    void SetActiveDimmed(bool dimmed);
    // Without the cover from outside, a slot is covered while the player has none of the item.
    void SetActiveDimmedCheckAmount(bool dimmed);
    void SetActiveSelectUI(bool shown);
    void StopButtonCo(bool isAdd) { (isAdd ? _buttonDownCo : _minusButtonDownCo).Stop(); }

    // One more; without one the player is told.
    void OnClickCell();
    void OnClickMinusButton();
    void OnClickValueChange(bool isAdd);  // one more or one less
    void MinusButtonDown();
    void MinusButtonUp() { _minusButtonDownCo.Stop(); }
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnStarted() override;

    FIELDS(UIExpItemSlot, _expTMP, _applyCountTMP, _itemCell, _removeButton, _selectObj, _coroutineStartDelay,
           _coroutineDelay)
    OPTIONAL_OPERATIONS(UIExpItemSlot, OnClickValueChange)

private:
    void Setup(const std::string& itemTid, int exp, Changed onExpChanged);
    Routine Repeat(bool isAdd);

    Ref<ExTMPUI> _expTMP;
    Ref<ExTMPUI> _applyCountTMP;
    Ref<ItemCell> _itemCell;
    Ref<Object> _removeButton;
    Ref<Object> _selectObj;
    float _coroutineStartDelay = 1;
    float _coroutineDelay = 0.3f;

    RoutineSlot _buttonDownCo;
    RoutineSlot _minusButtonDownCo;
    bool _enableAdd = true;
    Changed _onExpChanged;
    std::string _itemTid;
    Consts::ITEM_TYPE _item_type{};
    int _exp = 0;
    int _appliedCount = 0;
};
