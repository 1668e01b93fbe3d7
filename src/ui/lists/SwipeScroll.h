#pragma once

#include "engine/base/Enum.h"
#include "engine/ui/PointerEvents.h"
#include "engine/ui/RectTransform.h"
#include "ui/lists/ScrollOffset.h"

#include <functional>
#include <typeinfo>
#include <vector>

class ScrollView;

// A page of a `SwipeScroll`.
class SwipeScrollCell : public Component {
public:
    // Once, when the list makes the page.
    virtual void Initialize() {}
    // Shows the record with this index, which the list has noted as `DataIndex` already.
    virtual void UpdateCellData(int dataIndex) = 0;

    int DataIndex() const { return _dataIndex; }
    void SetDataIndex(int index) { _dataIndex = index; }
    int CellIndex() const { return _cellIndex; }
    void SetCellIndex(int index) { _cellIndex = index; }
    RectTransform& Rect() const { return RectTransform::Of(GetObject()); }

private:
    int _dataIndex = 0;
    int _cellIndex = 0;
};

// Shows one page at a time, of any number. A quick flick turns to the next page; a longer drag ends at the
// page that is nearest when it is let go.
//
// It stands beside a scroll view whose content is one page large and so always comes back to its place. To
// turn pages, the list moves the pages one way and the content the other way: nothing moves on the screen,
// and the way back of the content then brings the new page.
class SwipeScroll final : public Component,
                          public BeginDragHandler,
                          public DragHandler,
                          public EndDragHandler {
public:
    ENUM_IN_CLASS(Direction, Horizontal = 0, Vertical = 1)
    using Action = std::function<void()>;

    void Initialize();
    // All pages of a class, hidden ones too.
    template <class T>
    std::vector<Ref<T>> GetCellToList() {
        NeedCells(typeid(T));
        const std::vector<T*> cells = GetObject().template GetAllInChildren<T>();
        return {cells.begin(), cells.end()};
    }
    // Shows the first one of this many pages.
    void ActivateCells(int count);

    // Turns back by this many pages, or on if it is negative.
    void Move(int count);
    // Turns on for a positive direction and back for a negative one, unless the player is dragging.
    void Move(float direction, int count);
    void MoveTo(int index) { Move(_focusedIndex - index); }

    int FocusedIndex() const { return _focusedIndex; }
    int DataCount() const { return _dataCount; }
    bool UseSwipe() const { return _useSwipe; }
    void SetUseSwipe(bool use) { _useSwipe = use; }
    bool IsLoop() const { return _isLoop; }
    void SetIsLoop(bool loop) { _isLoop = loop; }
    ScrollView* ScrollRect() const { return _scrollRect; }

    Action OnDragStart;
    Action OnDragEnd;
    Action OnMoved;  // another page is in focus

    // Hears from the scroll view.
    void OnValueChanged(glm::vec2 position);
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnDisabled() override;

    FIELDS(SwipeScroll, _direction, _padding, _spacing, _flickSenstivity, _flickTime, _useSwipe, _isLoop)
    OPTIONAL_FIELDS(SwipeScroll, _cellObject)

private:
    int Axis() const { return _direction == Direction::Horizontal ? 0 : 1; }
    // From one page to the next.
    float Step() const { return _cellSize[Axis()] + _spacing[Axis()]; }
    int PagesMoved() const;

    void NeedCells(const std::type_info& cellClass);
    void Show(int page);
    void ShowPages();
    void StopDrag();

    Ref<SwipeScrollCell> _cellObject;
    Direction _direction = Direction::Horizontal;
    ScrollOffset _padding;
    glm::vec2 _spacing{0};
    float _flickSenstivity = 100;  // how far a flick goes at least
    float _flickTime = 0.2f;       // and how long it takes at most, in seconds
    bool _useSwipe = true;         // longer drags turn pages, too
    bool _isLoop = false;

    Ref<ScrollView> _scrollRect;
    Ref<RectTransform> _content;
    glm::vec2 _cellSize{0};
    // Page n is shown by cell n, counted round and round. In a loop the pages go on at both ends, and more of
    // them show the same record.
    std::vector<Ref<SwipeScrollCell>> _cellList;
    std::vector<int> _shownPages;
    int _focusedPage = 0;
    int _focusedIndex = 0;
    int _dataCount = 0;
    bool _isDragging = false;
    double _dragStart = 0;
    float _delta = 0;  // in pixels of the screen
};
