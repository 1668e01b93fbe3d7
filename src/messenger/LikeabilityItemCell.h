#pragma once

#include "engine/ui/PointerEvents.h"
#include "ui/lists/RecordCell.h"

#include <functional>
#include <string>

class ExTMPUI;
class ItemCell;

// A gift, and how many of it the player chose.
struct LikeabilityItemCellData {
    std::string Tid;
    int Exp = 0;  // for this hero
    bool IsFavorite = false;
    int SelectedCount = 0;
};

// A tap takes one more or gives one back, and holding does so faster and faster. A drag moves the list,
// unless the count runs already.
class LikeabilityItemCell final : public RecordCell<LikeabilityItemCellData>,
                                  public BeginDragHandler,
                                  public DragHandler,
                                  public EndDragHandler {
public:
    std::function<void(LikeabilityItemCellData&)> OnSelectedCountChanged;

    void OnStarted() override;
    void OnPointerDown(bool isAdd);
    void OnPointerUp();
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

    FIELDS(LikeabilityItemCell, _itemCell, _plusButtonObject, _minusButtonObject, _selectedObject,
           _selectedCountTmp, _favoriteIcon)

private:
    enum class EventState { Idle, Holding, Dragging };

    void ShowRecord(LikeabilityItemCellData& gift) override;
    void ShowCount(const LikeabilityItemCellData& gift);
    void Change(bool isAdd, int step);
    Routine Hold(bool isAdd);

    Ref<ItemCell> _itemCell;
    Ref<Object> _plusButtonObject;
    Ref<Object> _minusButtonObject;
    Ref<Object> _selectedObject;
    Ref<ExTMPUI> _selectedCountTmp;
    Ref<Object> _favoriteIcon;
    bool _direction = true;
    EventState _state = EventState::Idle;
    RoutineSlot _holdRoutine;
};
