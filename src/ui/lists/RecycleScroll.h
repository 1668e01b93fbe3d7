#pragma once

#include "engine/base/Enum.h"
#include "engine/ui/PointerEvents.h"
#include "ui/lists/ScrollAxis.h"
#include "ui/lists/ScrollCell.h"
#include "ui/lists/ScrollOffset.h"

#include <functional>
#include <typeinfo>
#include <vector>

class ScrollView;
class Scrollbar;

// A list that shows any number of records with just the cells that fit its view and a few more. A line of
// cells that leaves the view at one end comes back at the other end with the next records.
//
//     _scroll->Init();
//     _cells = _scroll->GetCellToList<QuestCell>();
//     for (const auto& cell : _cells) cell->SetCellDatas(_datas);
//     _scroll->ActivateCells(count);  // whenever the records change
//
// It begins at its start when its screen opens, or the panel that it lies on, and otherwise stays where the
// player left it, also while another screen hides it. Whoever shows something else in it, such as another
// tab, says so with `FocusLine(0)` after `ActivateCells`.
//
// It stands beside a scroll view, hangs its content at the top left and listens to it. Without a cell to copy
// it takes the template that is named like the class of the cells.
//
// Columns and cells follow the size of the view. The cells for other shapes of the window are made at once,
// since the screen sets all of them up at the start.
class RecycleScroll final : public Component, public ScrollHandler {
public:
    ENUM_IN_CLASS(Direction, Vertical = 0, Horizontal = 1)
    using Action = std::function<void()>;

    // Makes the cells: as many as the list needs, or a given number.
    void Init(int pullCount = -1);
    // All cells of a class, hidden ones too.
    template <class T>
    std::vector<Ref<T>> GetCellToList() {
        NeedCells(typeid(T));
        if (!_contentObj) return {};
        const std::vector<T*> cells = _contentObj->GetAllInChildren<T>();
        return {cells.begin(), cells.end()};
    }
    // Shows this many records. The view stays where it is, as long as there are records.
    void ActivateCells(int dataCount);
    // More records have come at the end; the view stays where it is.
    void AddCellData(int dataCount);
    // Shows the hidden cells that have a record.
    void SetActiveAllCell();
    void SetActiveAllCell(bool active);
    // Draw again what is shown: everything, or one record.
    void UpdateAllActivedCellData();
    void UpdateData(int dataIndex);

    // Scrolls to a line; `padding` moves the view on from there. A custom index may lie where no full page
    // follows, or outside the list.
    void FocusLine(int index, float padding = 0, bool isCustom = false, bool isMoveSmooth = false);
    // Scrolls no further than it takes to see a whole record.
    void BringIntoSight(int dataIndex);
    // Scrolls to a share of the way from the start (0) to the end (1).
    void OnValueChagedScrollbar(float value);
    // Hears from the scroll view.
    void OnValueChanged(glm::vec2 position);
    int SetScrollLineToItem(int dataIndex) const;
    // Whether there is more than fits the view.
    bool CheckIsEnableFocus() const { return HiddenLength() > 0; }

    // Endless lists ask for more records when the player pulls them past an end. The list rests while
    // `IsWaitMovement` is on.
    void SetOverStartScrollEvent(Action action) { _overStartScrollEvent = std::move(action); }
    void SetOverEndScrollEvent(Action action) { _overEndScrollEvent = std::move(action); }
    bool IsWaitMovement = false;

    void SetEnableMovement(bool enable);
    void ActivateScroll(bool enable);
    void SetDecelerationRate(float rate);
    void UpdateMovementType();
    void Refresh();

    // The content's size. Its width is counted from the view's: 0 is as wide as the view.
    void AddContentSize(int size);
    void UpdateContentSize(bool isSizeUp);
    float GetContentObjWidth() const;
    void ReSizeContent(float width);
    // Room behind the cells, such as for a panel that covers the end of the list.
    void SetRoom(float room);
    // The size of the list itself.
    void UpdateContentSize(int count);  // no larger than this many cells
    void AddScrollSize(float size);
    void SetScrollSize(float size);
    void UpdateCellSize(int dataIndex, glm::vec2 size);

    void UpdatContentPosition(float value);
    void SetCustomAnchored(float x, float y);
    void UpdateScrollContentPosition(float value);
    float GetcurrentVector() const;

    float GetCellObjectWidth() const;
    float GetCustomAddValue(float rate) const { return GetCellObjectWidth() * rate; }
    int GetSortCount() const;
    int GetStarIndex() const { return _startIndex; }
    int ShowMaxCount() const { return _showMaxCount; }
    bool WaitAllUpdateCell() const { return _waitAllUpdateCell; }
    const ScrollOffset& Padding() const { return _padding; }
    glm::vec2 Spacing() const { return _spacing; }
    RectTransform* ContentRect() const;
    ScrollView* ScrollRect() const { return _scrollRect; }

    ScrollOffset _padding;

    void OnDisabled() override;
    void OnScroll(PointerEvent& event) override;

    FIELDS(RecycleScroll, _direction, _padding, _spacing, _cellScale, _scrollBgSize, _scrollBarSize,
           _lineCount, _useScrollBar, _scrollCount)
    OPTIONAL_FIELDS(RecycleScroll, _cellObj, _contentObj, _scrollObj, _emptyNotice)

private:
    ScrollAxis Axis() const { return ScrollAxis(_direction == Direction::Vertical); }
    RectTransform& View() const;
    float ViewLength() const;
    // How far the content can be scrolled.
    float HiddenLength() const;
    float CellLength() const { return _cellSize[Axis().Index()]; }
    float Step() const { return CellLength() + _spacing[Axis().Index()]; }
    float StartPadding() const { return _direction == Direction::Vertical ? _padding.Top : _padding.Left; }
    float EndPadding() const { return _direction == Direction::Vertical ? _padding.Bottom : _padding.Right; }
    float LengthOf(int dataCount) const;
    void SetContentLength(float length);
    void FitContent();

    void SetDataCount(int dataCount);

    bool FindParts();
    // How the cells fill a view of some size.
    struct Grid {
        int lineCount = 1;
        int fittingCells = 0;
        int neededCells = 0;
        float spacing = 0;  // between the cells of a line
    };
    Grid GridFor(glm::vec2 view) const;
    float BreadthIn(glm::vec2 view) const;
    void OnViewSizeChanged();
    void FitView();
    void StartRing();
    int LargestNeed() const;
    void NeedCells(const std::type_info& cellClass);
    void CreateCells(int count);
    int Slot(int number) const;
    ScrollCell& Cell(int slot) const { return *_cells[slot]; }
    glm::vec2 GridPosition(int dataIndex) const;
    void Show(int slot, int dataIndex);
    void MoveLines(float distance, bool isNext);
    void UpdateCell(int slot, bool isNext, bool isSeen);

    void LayOutScrollbar();
    void UpdateScrollbar();
    Routine ScrollSmoothly(float target);
    void OnPulledPast(Action action);
    Routine WaitMovement();

    Ref<Object> _cellObj;
    Ref<Object> _contentObj;
    Ref<Object> _scrollObj;    // the scrollbar's background; its first child is the bar
    Ref<Object> _emptyNotice;  // shown while there are no records
    Direction _direction = Direction::Vertical;
    glm::vec2 _spacing{0};
    float _cellScale = 1;
    float _scrollBgSize = 40;
    float _scrollBarSize = 8;
    int _lineCount = 1;  // cells in a line; 0: as many as fit
    bool _useScrollBar = false;
    int _scrollCount = 2;  // lines that move at once

    Ref<ScrollView> _scrollRect;
    Ref<Scrollbar> _scrollbar;
    glm::vec2 _cellSize{0};
    int _askedCount = -1;
    int _showMaxCount = 0;
    int _totalCellDataCount = 0;
    float _room = 0;
    bool _fillsLines = false;    // as many cells in a line as fit
    float _leastSpacing = 0;     // then: between them
    bool _fillsBreadth = false;  // a cell is as broad as the list
    glm::vec2 _fittedTo{0};
    std::vector<Ref<ScrollCell>> _madeCells;
    // The cells in use form a ring: each keeps its slot, and the list begins in one slot and ends in the one
    // before.
    std::vector<Ref<ScrollCell>> _cells;
    std::vector<glm::vec2> _cellSizes;
    int _startIndex = 0;
    int _endIndex = 0;
    bool _waitAllUpdateCell = false;
    bool _isInit = false;
    bool _madeFirstCell = false;
    Action _overStartScrollEvent;
    Action _overEndScrollEvent;
    RoutineSlot _waitMovement;
    RoutineSlot _smoothScroll;
};
