#pragma once

#include "engine/ui/PointerEvents.h"
#include "ui/lists/ChatScrollCell.h"
#include "ui/lists/ScrollAxis.h"
#include "ui/lists/ScrollOffset.h"

#include <functional>
#include <typeinfo>
#include <vector>

class ScrollView;

// A list for entries of different heights, such as the messages of a chat, which opens at its newest entry.
// Like `RecycleScroll` it shows them with a few cells. It learns the size of an entry when it first shows it;
// until then the entry counts as large as the template.
//
//     _scroll->Initialize();
//     _scroll->OnCellCountChanged = [this] { GiveDataTo(_scroll->GetCellToList<ChatCell>()); };
//     _scroll->ActivateCells(count);
//     _scroll->FocusLast();
//
// It stands beside a scroll view, hangs its content at the top and listens to it.
class ChatRecycleScroll final : public Component, public BeginDragHandler, public EndDragHandler {
public:
    using Action = std::function<void()>;

    void Initialize();
    // All cells of a class, hidden ones too.
    template <class T>
    std::vector<Ref<T>> GetCellToList() {
        NeedCells(typeid(T));
        if (!_content) return {};
        const std::vector<T*> cells = _content->GetObject().template GetAllInChildren<T>();
        return {cells.begin(), cells.end()};
    }
    // Shows the start of this many entries, of which no size is known yet.
    void ActivateCells(int count);
    // Entries have come at the end; the view stays where it is.
    void UpdateCellCount(int count);
    void UpdateAllActivatedCell();
    void Refresh();

    void FocusLast();
    void FocusFirst() { Focus(0); }
    void Focus(int dataIndex);
    void StopMovement();

    // Hears from the scroll view.
    void OnValueChanged(glm::vec2 position);
    void OnBeginDrag(PointerEvent&) override { _isDragging = true; }
    void OnEndDrag(PointerEvent&) override;

    const std::vector<Ref<ChatScrollCell>>& CellList() const { return _cellList; }
    const ScrollOffset& Padding() const { return _padding; }
    ScrollView* ScrollRect() const { return _scrollRect; }

    Action OnStartLine;         // pulled past the start
    Action OnEndLine;           // pulled past the end
    Action OnCellCountChanged;  // there are new cells, which need their data

    void OnDisabled() override { _isDragging = false; }

    FIELDS(ChatRecycleScroll, _padding, _spacing, _minimumCellSize)
    OPTIONAL_FIELDS(ChatRecycleScroll, _cellObject)

private:
    ScrollAxis Axis() const { return ScrollAxis(_isVertical); }
    float StartPadding() const { return _isVertical ? _padding.Top : _padding.Left; }
    float EndPadding() const { return _isVertical ? _padding.Bottom : _padding.Right; }
    float Gap() const { return _spacing[Axis().Index()]; }
    float ViewLength() const;
    // How far the content can be scrolled.
    float HiddenLength() const;
    glm::vec2 SizeOf(int dataIndex) const;
    float LengthOf(int dataIndex) const;
    float PlaceOf(int dataIndex) const;
    void SetContentLength(float length);
    void UpdateContentSize();

    void NeedCells(const std::type_info& cellClass);
    void CreateCells();
    // The cells from the first entry to the last.
    ChatScrollCell& Cell(int number) const;
    float StartOf(const ChatScrollCell& cell) const { return Axis().PlaceOf(cell.Rect()); }
    float EndOf(const ChatScrollCell& cell) const { return StartOf(cell) + LengthOf(cell.DataIndex()); }
    void Show(ChatScrollCell& cell, int dataIndex);
    void PlaceCells();
    void OnCellSizeChanged(ChatScrollCell& cell);
    void OnViewSizeChanged();

    void MoveCell(bool isNext);
    void Recycle();
    void CorrectPlaces();
    template <class Place>
    void ScrollTo(Place place);

    Ref<ChatScrollCell> _cellObject;
    ScrollOffset _padding;
    glm::vec2 _spacing{0};
    glm::vec2 _minimumCellSize{100};

    Ref<ScrollView> _scrollRect;
    Ref<RectTransform> _content;
    bool _isVertical = true;
    glm::vec2 _defaultCellSize{0};
    std::vector<glm::vec2> _cellSizes;  // of each entry, as far as it is known
    int _dataCount = 0;
    std::vector<Ref<ChatScrollCell>> _cellList;  // a ring
    int _head = 0;                               // where it begins
    float _headPlace = 0;                        // where the first cell stands in the content
    bool _isDragging = false;
    bool _staysAtEnd = false;  // also when the view gets smaller
    float _lastViewLength = 0;
};
