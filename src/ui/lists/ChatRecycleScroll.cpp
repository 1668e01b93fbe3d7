/*
 * Shows entries of differing sizes with a ring of a few cells that go round as the content
 * scrolls. Initialize and NeedCells set up the scroll view and the template, ActivateCells or
 * UpdateCellCount say how many entries there are, and scrolling leads through OnValueChanged to
 * Recycle. Showing a cell can make it report its real size, which OnCellSizeChanged stores before
 * it places the ring anew. The cells stand from _headPlace on with consecutive data indices, and
 * CorrectPlaces brings _headPlace in line with the stored sizes.
 */
#include "ui/lists/ChatRecycleScroll.h"

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/ui/ScrollView.h"
#include "ui/lists/PlainLists.h"

#include <fmt/format.h>
#include <glm/common.hpp>

#include <algorithm>
#include <cmath>

// Can run again, as it does when NeedCells has made a template: each handler is removed before it
// is added, so none is registered twice.
void ChatRecycleScroll::Initialize() {
    _scrollRect = Get<ScrollView>();
    _content = _scrollRect ? _scrollRect->content : nullptr;
    if (!_content) return Log::Error("{}: a list stands beside a scroll view with a content", Name());
    _isVertical = _scrollRect->vertical;
    _content->SetAnchors({0, 1}, {1, 1});
    _content->SetPivot({0, 1});
    _scrollRect->OnValueChanged.Remove(this, &ChatRecycleScroll::OnValueChanged);
    _scrollRect->OnValueChanged.Add(this, &ChatRecycleScroll::OnValueChanged);
    Event<>& sizeChanged = _scrollRect->Viewport().SizeChanged;
    sizeChanged.Remove(this, &ChatRecycleScroll::OnViewSizeChanged);
    sizeChanged.Add(this, &ChatRecycleScroll::OnViewSizeChanged);
    if (!_cellObject) return;  // whoever asks for the cells says which class to make

    if (_cellObject->GetObject().IsBelow(_content->GetObject())) _cellObject->SetActive(false);
    _defaultCellSize = glm::max(_cellObject->GetCellSize(), _minimumCellSize);
    CreateCells();
}

void ChatRecycleScroll::NeedCells(const std::type_info& cellClass) {
    if (_cellObject || !_content) return;
    const glm::vec2 room = _scrollRect->Viewport().Size() - glm::vec2(_padding.Left + _padding.Right, 0);
    Object* cell = MakeFirstCell(cellClass, *_content, {room.x, _minimumCellSize.y});
    _cellObject = cell ? cell->Get<ChatScrollCell>() : nullptr;
    if (_cellObject) Initialize();
}

// Adds the cells that the view has room for. They follow the last one.
void ChatRecycleScroll::CreateCells() {
    _lastViewLength = ViewLength();
    const float step = _defaultCellSize[Axis().Index()] + Gap();
    // Two cells more than fill the view, since the entries at both ends may be cut off. A view of
    // 500 with a step of 100 needs 5 + 2 = 7.
    const int needed = 2 + (step > 0 ? SaturatingCast(std::ceil(ViewLength() / step)) : 0);
    if (needed <= std::ssize(_cellList)) return;
    // The ring is unrolled first, so that cells added at the back of the vector also follow the
    // last entry. Cells are only added; a smaller view keeps what it has.
    std::rotate(_cellList.begin(), _cellList.begin() + _head, _cellList.end());
    _head = 0;
    while (std::ssize(_cellList) < needed) {
        auto& cell = Instantiate(*_cellObject, &_content->GetObject());
        Object& object = cell.GetObject();
        object.SetName(fmt::format("{}_{}", _cellObject->Name(), _cellList.size()));
        if (!object.ActiveInHierarchy()) object.CreateHidden();
        // Read before the anchors change and set again afterwards, so that the cell keeps its
        // size.
        const glm::vec2 size = cell.Rect().Size();
        cell.Rect().SetAnchors({0, 1}, {0, 1});
        cell.Rect().SetPivot({0, 1});
        cell.Rect().SetSizeDelta(size);
        cell.Rect().SetAnchoredPosition({_padding.Left, -_padding.Top});
        cell.SetDataIndex(_cellList.empty() ? 0 : _cellList.back()->DataIndex() + 1);
        cell.SetRecycleScroll(this);
        cell.Initialize();
        cell.OnCellSizeChanged.Add(this, &ChatRecycleScroll::OnCellSizeChanged);
        _cellList.emplace_back(&cell);
    }
    for (int i = 0; i < needed; ++i) _cellList[i]->SetCellIndex(i);
    if (OnCellCountChanged) OnCellCountChanged();
}

// Counts from the head round the end of the vector: with 7 cells and _head at 5, Cell(3) is the
// one at 8 % 7 = 1.
ChatScrollCell& ChatRecycleScroll::Cell(int number) const {
    return *_cellList[static_cast<std::size_t>(_head + number) % _cellList.size()];
}

float ChatRecycleScroll::ViewLength() const { return _scrollRect->Viewport().Size()[Axis().Index()]; }
float ChatRecycleScroll::HiddenLength() const {
    return std::max(_content->Size()[Axis().Index()] - ViewLength(), 0.0f);
}

// Cells beyond the last entry count with the default size, so PlaceCells can place them too.
glm::vec2 ChatRecycleScroll::SizeOf(int dataIndex) const {
    const bool exists = dataIndex >= 0 && dataIndex < _dataCount;
    return exists ? _cellSizes[dataIndex] : _defaultCellSize;
}
float ChatRecycleScroll::LengthOf(int dataIndex) const {
    return std::max(SizeOf(dataIndex)[Axis().Index()], _minimumCellSize[Axis().Index()]);
}
// Adds up all entries before this one. With a padding of 10, a gap of 5 and lengths of 100 and
// 140, entry 2 stands at 10 + 105 + 145 = 260.
float ChatRecycleScroll::PlaceOf(int dataIndex) const {
    float place = StartPadding();
    for (int i = 0; i < dataIndex; ++i) place += LengthOf(i) + Gap();
    return place;
}

void ChatRecycleScroll::SetContentLength(float length) {
    glm::vec2 size = _content->Size();
    size[Axis().Index()] = length;
    _content->SetSize(size);
}
// PlaceOf counts a gap after the last entry as well, which is taken off again unless the list is
// empty.
void ChatRecycleScroll::UpdateContentSize() {
    SetContentLength(PlaceOf(_dataCount) - (_dataCount > 0 ? Gap() : 0) + EndPadding());
}

// Forgets all learned sizes, unlike Refresh alone, which goes back to the start but keeps them.
void ChatRecycleScroll::ActivateCells(int count) {
    _dataCount = count;
    _cellSizes.assign(static_cast<std::size_t>(count), _defaultCellSize);
    Refresh();
    StopMovement();
}

void ChatRecycleScroll::Refresh() {
    if (_cellList.empty()) return;
    UpdateContentSize();
    Axis().Scroll(*_content, 0);
    _head = 0;
    _headPlace = StartPadding();
    _staysAtEnd = false;
    // Every cell has its index before the first one is shown, because showing one can raise
    // OnCellSizeChanged, which places them all by their indices.
    for (int i = 0; i < std::ssize(_cellList); ++i) Cell(i).SetDataIndex(i);
    PlaceCells();
    for (int i = 0; i < std::ssize(_cellList); ++i) Show(Cell(i), i);
}

// Known sizes stay and new entries get the default. Cells that waited past the old end appear now,
// and those past a smaller count are hidden.
void ChatRecycleScroll::UpdateCellCount(int count) {
    _dataCount = count;
    _cellSizes.resize(static_cast<std::size_t>(count), _defaultCellSize);
    if (_cellList.empty()) return;
    UpdateContentSize();
    for (const auto& cell : _cellList) Show(*cell, cell->DataIndex());
    Recycle();
}

void ChatRecycleScroll::UpdateAllActivatedCell() {
    for (const auto& cell : _cellList)
        if (cell->DataIndex() >= 0 && cell->DataIndex() < _dataCount) cell->UpdateCellData(cell->DataIndex());
}

// The index is noted even where no entry exists, so that the indices along the ring stay
// consecutive.
void ChatRecycleScroll::Show(ChatScrollCell& cell, int dataIndex) {
    const bool exists = dataIndex >= 0 && dataIndex < _dataCount;
    cell.SetDataIndex(dataIndex);
    cell.SetActive(exists);
    if (!exists) return;
    // Has to come before UpdateCellData, which may report another size that this line would
    // overwrite.
    cell.Rect().SetSize(SizeOf(dataIndex));
    cell.UpdateCellData(dataIndex);
}

void ChatRecycleScroll::PlaceCells() {
    float place = _headPlace;
    for (int i = 0; i < std::ssize(_cellList); ++i) {
        Axis().Place(Cell(i).Rect(), place);
        place += LengthOf(Cell(i).DataIndex()) + Gap();
    }
}

// The content changes only by the difference: an entry that counted 100 and turns out 160 adds 60.
// The old length has to be read before the new size is stored.
void ChatRecycleScroll::OnCellSizeChanged(ChatScrollCell& cell) {
    const int index = cell.DataIndex();
    if (index < 0 || index >= _dataCount) return;
    const float before = LengthOf(index);
    _cellSizes[index] = cell.Rect().Size();
    SetContentLength(_content->Size()[Axis().Index()] + LengthOf(index) - before);
    PlaceCells();
}

// New cells are at the back of the vector after CreateCells, so only those from the former count
// on need to be shown.
void ChatRecycleScroll::OnViewSizeChanged() {
    if (_cellList.empty()) return;
    const std::size_t known = _cellList.size();
    CreateCells();
    for (std::size_t i = known; i < _cellList.size(); ++i) Show(*_cellList[i], _cellList[i]->DataIndex());
    PlaceCells();
    if (_staysAtEnd || Axis().Scrolled(*_content) > HiddenLength()) {
        Axis().Scroll(*_content, HiddenLength());
        StopMovement();
    }
    Recycle();
}

void ChatRecycleScroll::OnValueChanged(glm::vec2) {
    if (_cellList.empty()) return;
    const float scrolled = Axis().Scrolled(*_content);
    // A list that fits into its view calls neither callback.
    if (HiddenLength() > 0) {
        // A view of another size is about to be scrolled.
        if (ViewLength() == _lastViewLength) _staysAtEnd = scrolled > HiddenLength() - 1;
        if (scrolled < 0 && OnStartLine) OnStartLine();
        if (scrolled > HiddenLength() && OnEndLine) OnEndLine();
    }
    Recycle();
}

void ChatRecycleScroll::OnEndDrag(PointerEvent&) {
    _isDragging = false;
    // Makes up for the corrections that Recycle left out during the drag.
    if (!_cellList.empty()) CorrectPlaces();
}

// Gives the cell at one end the next entry at the other.
void ChatRecycleScroll::MoveCell(bool isNext) {
    const int count = static_cast<int>(_cellList.size());
    const int first = Cell(0).DataIndex();
    ChatScrollCell& moved = Cell(isNext ? 0 : count - 1);
    // Going back by one is going on by count - 1, which keeps the remainder from becoming
    // negative.
    _head = (_head + (isNext ? 1 : count - 1)) % count;
    // Moved before the cell is shown, since a size report during Show places the ring from
    // _headPlace. On the way back the length is subtracted only after Show, when the real one is
    // known.
    if (isNext) _headPlace += LengthOf(first) + Gap();
    Show(moved, isNext ? first + count : first - 1);
    // What is seen already stays where it is.
    if (!isNext) _headPlace -= LengthOf(first - 1) + Gap();
    PlaceCells();
}

// Moves cells that can't be seen to where one is missing.
void ChatRecycleScroll::Recycle() {
    // The content isn't scrolled inside the loops, so both limits hold until CorrectPlaces.
    const float start = Axis().Scrolled(*_content);
    const float end = start + ViewLength();
    const int last = static_cast<int>(_cellList.size()) - 1;
    while (Cell(last).DataIndex() < _dataCount - 1 && EndOf(Cell(last)) < end && EndOf(Cell(0)) <= start)
        MoveCell(true);
    while (Cell(0).DataIndex() > 0 && StartOf(Cell(0)) > start && StartOf(Cell(last)) >= end) MoveCell(false);
    if (!_isDragging) CorrectPlaces();
}

// Where entries above the view turned out larger or smaller than they had counted, the content moves together
// with its cells, so that nothing moves on the screen. A drag in progress would undo this.
void ChatRecycleScroll::CorrectPlaces() {
    // If entry 4 was expected at 400 but turned out 60 longer when the list moved back to it,
    // _headPlace is 340. Both it and the scroll position then grow by 60.
    const float missing = PlaceOf(Cell(0).DataIndex()) - _headPlace;
    if (missing == 0) return;
    _headPlace += missing;
    PlaceCells();
    Axis().Scroll(*_content, Axis().Scrolled(*_content) + missing);
}

// The entries on the way tell their real size only when they are shown, which moves the place.
template <class Place>
void ChatRecycleScroll::ScrollTo(Place place) {
    // The target is asked for anew in each round, since Recycle may have learned sizes that shift
    // it. The number of rounds is limited by the number of entries.
    if (_cellList.empty()) return;
    for (int round = 0; round <= _dataCount && Axis().Scrolled(*_content) != place(); ++round) {
        Axis().Scroll(*_content, place());
        Recycle();
    }
}

void ChatRecycleScroll::FocusLast() {
    ScrollTo([this] { return HiddenLength(); });
    // Set after the scrolling, as OnValueChanged writes this flag too.
    _staysAtEnd = true;
}
void ChatRecycleScroll::Focus(int dataIndex) {
    const int index = std::clamp(dataIndex, 0, std::max(_dataCount - 1, 0));
    // Without the start padding, entry 0 gives 0. Entries near the end can't reach the top of the
    // view, so the end of the content is the limit.
    ScrollTo([this, index] { return std::min(PlaceOf(index) - StartPadding(), HiddenLength()); });
    _staysAtEnd = false;
}

void ChatRecycleScroll::StopMovement() {
    if (_scrollRect) _scrollRect->StopMovement();
}
