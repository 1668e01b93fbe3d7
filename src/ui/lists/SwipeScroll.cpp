/*
 * Keeps a small ring of cells and reuses them for any number of pages. Initialize makes the cells,
 * and ActivateCells sets the number of records and goes back to the first. From then on ShowPages
 * reads how far the content has moved, and Show places each cell and fills it when its page
 * changes. A drag leaves the focused page alone; letting go can end in Move, which shifts focus
 * and content together, and the elastic scroll view then brings the content back.
 */
#include "ui/lists/SwipeScroll.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/ui/ScrollView.h"
#include "ui/lists/PlainLists.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int NoPage = std::numeric_limits<int>::min();

// Counts round and round: -1 is the last one of `count`.
int Wrap(int number, int count) { return (number % count + count) % count; }

}  // namespace

void SwipeScroll::Initialize() {
    _scrollRect = Get<ScrollView>();
    _content = _scrollRect ? _scrollRect->content : nullptr;
    if (!_content) return Log::Error("{}: a list stands beside a scroll view with a content", Name());
    _scrollRect->horizontal = _direction == Direction::Horizontal;
    _scrollRect->vertical = _direction == Direction::Vertical;
    _scrollRect->movement = ScrollMovement::Elastic;
    // Initialize runs again from NeedCells, so the handler is removed first to keep it from being
    // registered twice.
    _scrollRect->OnValueChanged.Remove(this, &SwipeScroll::OnValueChanged);
    _scrollRect->OnValueChanged.Add(this, &SwipeScroll::OnValueChanged);
    if (!_cellObject) return;  // whoever asks for the pages says which class to make

    Object& original = _cellObject->GetObject();
    if (original.IsBelow(_content->GetObject())) original.SetActive(false);
    _cellSize = _cellObject->Rect().Size();
    _content->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    _content->SetPivot({0.5f, 0.5f});
    _content->SetSizeDelta(_cellSize);
    _content->SetAnchoredPosition({0, 0});
    const float length = _cellSize[Axis()];
    const float view = _scrollRect->Viewport().Size()[Axis()];
    // A view of 800 over pages of 500 gives 2 + 2 = 4 cells; the two extra ones cover pages
    // sliding in at the edges.
    const int needed = 2 + (length > 0 ? SaturatingCast(std::ceil(view / length)) : 0);
    while (std::ssize(_cellList) < needed) {
        auto& cell = Instantiate(*_cellObject, &_content->GetObject());
        if (!cell.ActiveInHierarchy()) cell.GetObject().CreateHidden();
        cell.Rect().SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
        cell.Rect().SetPivot({0.5f, 0.5f});
        cell.Rect().SetSizeDelta(_cellSize);
        cell.SetCellIndex(static_cast<int>(_cellList.size()));
        cell.Initialize();
        _cellList.emplace_back(&cell);
    }
    ActivateCells(0);
}

void SwipeScroll::NeedCells(const std::type_info& cellClass) {
    if (_cellObject || !_content) return;
    Object* cell = MakeFirstCell(cellClass, *_content, _scrollRect->Viewport().Size());
    _cellObject = cell ? cell->Get<SwipeScrollCell>() : nullptr;
    if (_cellObject) Initialize();
}

void SwipeScroll::ActivateCells(int count) {
    if (_cellList.empty()) return;
    _scrollRect->SetEnabled(count > 0);
    _dataCount = std::max(count, 0);
    _focusedPage = _focusedIndex = 0;
    // Forgets what the cells show, so that Show fills them again even where the page numbers stay
    // the same.
    _shownPages.assign(_cellList.size(), NoPage);
    _content->SetAnchoredPosition({0, 0});
    ShowPages();
}

// How many pages the content has been moved.
int SwipeScroll::PagesMoved() const {
    return Step() > 0 ? RoundToInt(_content->AnchoredPosition()[Axis()] / Step()) : 0;
}

// Shows the pages around the one that is nearest to the middle of the view.
void SwipeScroll::ShowPages() {
    const int count = static_cast<int>(_cellList.size());
    // With a step of 500 and the content at -300, PagesMoved gives -1, so the page after the
    // focused one is nearest.
    const int nearest = _focusedPage - PagesMoved();
    for (int page = nearest - count / 2; page < nearest - count / 2 + count; ++page) Show(page);
}

void SwipeScroll::Show(int page) {
    const auto number = static_cast<std::size_t>(Wrap(page, static_cast<int>(_cellList.size())));
    SwipeScrollCell& cell = *_cellList[number];
    glm::vec2 place = cell.Rect().AnchoredPosition();
    place[Axis()] = (_direction == Direction::Horizontal ? _padding.Left : _padding.Top) +
                    static_cast<float>(page - _focusedPage) * Step();
    cell.Rect().SetAnchoredPosition(place);
    // The place is set before this, since it changes with the focus even when the page stays.
    if (_shownPages[number] == page) return;

    _shownPages[number] = page;
    // With 3 records, page -1 shows record 2 in a loop; otherwise the index stays -1 and the cell
    // is hidden.
    const int index = _isLoop && _dataCount > 0 ? Wrap(page, _dataCount) : page;
    const bool exists = index >= 0 && index < _dataCount;
    cell.SetDataIndex(index);
    cell.SetActive(exists);
    if (exists) cell.UpdateCellData(index);
}

void SwipeScroll::Move(int count) {
    if (_dataCount == 0) return;
    // Cuts the count down at the ends: from page 3 of 0 to 4, a count of -4 asks for page 7, gets
    // 4 and becomes -1.
    if (!_isLoop) count = _focusedPage - std::clamp(_focusedPage - count, 0, _dataCount - 1);
    if (count == 0) return;
    _focusedPage -= count;
    _focusedIndex = Wrap(_focusedPage, _dataCount);
    glm::vec2 place = _content->AnchoredPosition();
    // Turning back one page with a step of 500 takes the content from 300 to -200, while ShowPages
    // places the pages 500 further on.
    place[Axis()] -= static_cast<float>(count) * Step();
    _content->SetAnchoredPosition(place);
    ShowPages();
    if (OnMoved) OnMoved();
}

void SwipeScroll::Move(float direction, int count) {
    if (!_isDragging) Move(direction < 0 ? count : -count);
}

void SwipeScroll::OnValueChanged(glm::vec2) {
    if (!_cellList.empty()) ShowPages();
}

void SwipeScroll::OnBeginDrag(PointerEvent&) {
    if (!_scrollRect) return;
    _isDragging = true;
    _dragStart = Clock::Time();
    _delta = 0;
    // The pages follow the finger all the way.
    _scrollRect->movement = ScrollMovement::Unrestricted;
    if (OnDragStart) OnDragStart();
}

void SwipeScroll::OnDrag(PointerEvent& event) { _delta += event.delta[Axis()]; }

void SwipeScroll::OnEndDrag(PointerEvent&) {
    if (!_isDragging) return;
    StopDrag();
    // A drag of at least _flickTime turns by the pages it has covered; a shorter one, or any drag
    // without _useSwipe, turns one page if it went far enough.
    if (_useSwipe && Clock::Time() - _dragStart >= _flickTime)
        Move(PagesMoved());
    else if (std::abs(_delta) > _flickSenstivity * GetTransform().Scale()[Axis()])
        Move(_delta > 0 ? 1 : -1);
    if (OnDragEnd) OnDragEnd();
}

void SwipeScroll::StopDrag() {
    _isDragging = false;
    if (_scrollRect) _scrollRect->movement = ScrollMovement::Elastic;
}

// A drag cut off here no longer reaches OnDragEnd, as OnEndDrag returns once _isDragging is
// cleared.
void SwipeScroll::OnDisabled() { StopDrag(); }
