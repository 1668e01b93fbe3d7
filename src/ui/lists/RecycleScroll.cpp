/*
 * Shows many records of equal size in a grid of lines with a limited number of cells. Init finds
 * the scroll view, makes the cells and fits the grid to the view; ActivateCells then sets the
 * number of records and shows those in sight. Scrolling, the scrollbar and the focus methods lead
 * to OnValueChanged, which moves whole lines from one end of a ring to the other. The record with
 * index n belongs in slot n modulo the number of cells, a rule that StartRing sets up and
 * UpdateCell keeps.
 */
#include "ui/lists/RecycleScroll.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Scrollbar.h"
#include "ui/UIBase.h"
#include "ui/lists/PlainLists.h"

#include <fmt/format.h>

#include <algorithm>

namespace {

// Of cells that nobody has laid out, along the list.
constexpr float PlainCellLength = 150;

// The narrowest and the widest window that a list has cells for: a tablet and a wide monitor.
constexpr float WindowShapes[] = {4 / 3.0f, 21 / 9.0f};

// How much a rectangle grows when the whole screen grows by 1.
glm::vec2 ShareOfScreen(const RectTransform& inner) {
    // Multiplies the anchor ranges up to the root canvas: a view that fills a parent spanning half
    // the screen grows by 0.5. Fixed anchors give 0, and so does a rectangle outside a root
    // canvas.
    glm::vec2 share(1);
    for (const RectTransform* rect = &inner; rect; rect = rect->Parent()) {
        if (rect->Parts().canvas && rect->Parts().canvas->IsRoot()) return share;
        share *= rect->AnchorMax() - rect->AnchorMin();
    }
    return glm::vec2(0);
}

}  // namespace

RectTransform& RecycleScroll::View() const { return _scrollRect->Viewport(); }
RectTransform* RecycleScroll::ContentRect() const {
    return _contentObj ? &RectTransform::Of(*_contentObj) : nullptr;
}
float RecycleScroll::ViewLength() const { return View().Size()[Axis().Index()]; }
// Can be negative when the content is shorter than the view, so ActivateCells and
// OnValueChagedScrollbar limit it to 0.
float RecycleScroll::HiddenLength() const {
    return _isInit ? ContentRect()->Size()[Axis().Index()] - ViewLength() : 0;
}

// A count of -1 makes as many cells as the largest expected window needs. Without a template the
// count is kept in _askedCount, with which NeedCells calls Init again.
void RecycleScroll::Init(int pullCount) {
    _isInit = false;
    _askedCount = pullCount;
    if (!FindParts() || !_cellObj) return;  // whoever asks for the cells says which class to make

    _cellSize = RectTransform::Of(*_cellObj).Size() * _cellScale;
    const int across = 1 - Axis().Index();
    // FitView overwrites both _lineCount and the spacing, so the wish to fill the lines and the
    // least spacing are kept apart here. A second Init finds a positive _lineCount and leaves them
    // alone.
    if (_lineCount <= 0) {
        _fillsLines = true;
        _leastSpacing = _spacing[across];
    }
    // A single column that is as broad as the view, to within 1, goes on filling it when the view
    // changes.
    _fillsBreadth =
        !_fillsLines && _lineCount == 1 && std::abs(_cellSize[across] - BreadthIn(View().Size())) < 1;
    CreateCells(pullCount == -1 ? LargestNeed() : pullCount);
    _isInit = !_madeCells.empty();
    // The order matters: FitView picks the ring from the cells just made, and StartRing numbers
    // what is in it.
    FitView();
    StartRing();
    LayOutScrollbar();
}

// What a line of cells has room for.
float RecycleScroll::BreadthIn(glm::vec2 view) const {
    const glm::vec2 padding(_padding.Left + _padding.Right, _padding.Top + _padding.Bottom);
    return (view - padding)[1 - Axis().Index()];
}

RecycleScroll::Grid RecycleScroll::GridFor(glm::vec2 view) const {
    const ScrollAxis axis = Axis();
    const int across = 1 - axis.Index();
    Grid grid{.lineCount = _lineCount, .spacing = _spacing[across]};
    if (_fillsLines) {
        // As many cells as fit side by side, spread over the whole breadth.
        const float room = BreadthIn(view);
        // At least 1, so that a template without a size doesn't lead to a division by zero.
        const float cell = std::max(_cellSize[across], 1.0f);
        grid.spacing = _leastSpacing;
        // One spacing is added to the room because n cells have only n - 1 gaps. A room of 1000
        // with cells of 180 and gaps of 20 gives 1020 / 200, so 5 cells.
        grid.lineCount = std::max(SaturatingCast((room + _leastSpacing) / (cell + _leastSpacing)), 1);
        // The rest is shared among the gaps: (1000 - 180) / 4 - 180 makes each one 25 wide.
        if (grid.lineCount > 1) grid.spacing = (room - cell) / static_cast<float>(grid.lineCount - 1) - cell;
    }
    if (Step() > 0) grid.fittingCells = grid.lineCount * SaturatingCast(view[axis.Index()] / Step());
    // Adds _scrollCount lines at each end. With 6 lines of 2 in sight and a _scrollCount of 1,
    // that is 12 + 4 = 16.
    grid.neededCells = grid.fittingCells + 2 * _scrollCount * grid.lineCount;
    return grid;
}

// FitView can only use cells that exist already, so Init asks here for enough to last when the
// window changes later.
int RecycleScroll::LargestNeed() const {
    const RectTransform& view = View();
    int most = GridFor(view.Size()).neededCells;
    const Canvas* canvas = view.GetObject().GetInParent<Canvas>();
    if (!canvas) return most;
    const glm::vec2 screen = RectTransform::Of(canvas->Root().GetObject()).Size();
    const glm::vec2 design = canvas->Root().ReferenceSize();
    for (const float shape : WindowShapes) {
        // The design size grows on one side until it has the shape. 1920 by 1080 becomes 1920 by
        // 1440 for 4:3 and 2520 by 1080 for 21:9.
        const glm::vec2 other = glm::max(design, glm::vec2(design.y * shape, design.x / shape));
        // A side on which the other window is smaller counts as no growth.
        const glm::vec2 growth = ShareOfScreen(view) * glm::max(other - screen, 0.0f);
        most = std::max(most, GridFor(view.Size() + growth).neededCells);
    }
    return most;
}

// Lays the list out for the size that its view has now.
void RecycleScroll::FitView() {
    const int across = 1 - Axis().Index();
    const glm::vec2 view = View().Size();
    const Grid grid = GridFor(view);
    const int made = static_cast<int>(_madeCells.size());
    // An extremely wide window has room for more cells side by side than there are.
    _lineCount = std::clamp(made, 1, grid.lineCount);
    _spacing[across] = grid.spacing;
    _showMaxCount = grid.fittingCells;
    if (_fillsBreadth) _cellSize[across] = std::max(BreadthIn(view), 1.0f);

    // Only whole lines can go round.
    const int used = _askedCount == -1 ? std::min(grid.neededCells, made / _lineCount * _lineCount) : made;
    // With 18 cells made and 4 to a line, at most 16 go into the ring. Where a count was asked
    // for, all made cells do.
    _cells.assign(_madeCells.begin(), _madeCells.begin() + used);
    // Sizes that UpdateCellSize has set for single cells are dropped here.
    _cellSizes.assign(_cells.size(), _cellSize);
    for (int slot = 0; slot < made; ++slot) {
        ScrollCell& cell = *_madeCells[slot];
        // Cells left out of the ring are hidden and lose their record, but stay for a later fit.
        if (slot >= used) {
            cell.SetActive(false);
            cell.UpdateDateIndex(-1);
        }
        if (_fillsBreadth) {
            glm::vec2 size = cell.Rect().SizeDelta();
            // The size delta is without the scale, which the cell's transform applies on top.
            size[across] = _cellSize[across] / _cellScale;
            cell.Rect().SetSizeDelta(size);
        }
    }
    // Lets OnViewSizeChanged and ActivateCells skip a view that has not changed.
    _fittedTo = view;
}

// A hidden list hears of it when it is seen again.
void RecycleScroll::OnViewSizeChanged() {
    // _waitAllUpdateCell is false while ActivateCells runs, so a change of size that occurs
    // meanwhile doesn't start it again.
    if (!_isInit || !_waitAllUpdateCell || !ActiveInHierarchy() || View().Size() == _fittedTo) return;
    const auto linesBefore = static_cast<float>(_lineCount);
    FitView();
    // With more columns the same records stand further up.
    const float scrolled = Axis().Scrolled(*ContentRect());
    // A list scrolled to 1200 with 2 columns goes to 800 with 3.
    Axis().Scroll(*ContentRect(), scrolled * linesBefore / static_cast<float>(_lineCount));
    ActivateCells(_totalCellDataCount);
}

// Spreads the cells from the first line in sight on. Lines move some at a time, also back to the start.
void RecycleScroll::StartRing() {
    if (_cells.empty()) return;
    const float passed = Axis().Scrolled(*ContentRect()) - StartPadding();
    const int group = std::max(_scrollCount, 1);
    const int line = Step() > 0 ? std::max(SaturatingCast(passed / Step()), 0) / group * group : 0;
    const int first = line * _lineCount;
    _startIndex = Slot(first);
    _endIndex = Slot(first - 1);
    // Numbers each slot so that its index modulo the cell count is the slot. With 16 cells and a
    // first index of 18, slot 2 gets 18 and slot 0 gets 32.
    for (int slot = 0; slot < std::ssize(_cells); ++slot)
        Cell(slot).UpdateDateIndex(first + Slot(slot - first));
    Refresh();
}

bool RecycleScroll::FindParts() {
    _scrollRect = Get<ScrollView>();
    if (_scrollRect && !_contentObj && _scrollRect->content) _contentObj = &_scrollRect->content->GetObject();
    if (!_scrollRect || !_contentObj) {
        Log::Error("{}: a list stands beside a scroll view with a content", Name());
        return false;
    }
    RectTransform& content = *ContentRect();
    content.SetAnchors({0, 1}, {1, 1});
    content.SetPivot({0, 1});
    _scrollRect->content = &content;
    _scrollRect->vertical = _direction == Direction::Vertical;
    _scrollRect->horizontal = _direction == Direction::Horizontal;
    // Init can run more than once, so the handlers are removed before they are added.
    _scrollRect->OnValueChanged.Remove(this, &RecycleScroll::OnValueChanged);
    _scrollRect->OnValueChanged.Add(this, &RecycleScroll::OnValueChanged);
    View().SizeChanged.Remove(this, &RecycleScroll::OnViewSizeChanged);
    View().SizeChanged.Add(this, &RecycleScroll::OnViewSizeChanged);

    // Without a set template, the first cell found in the content serves as one.
    if (!_cellObj)
        if (const auto* cell = _contentObj->GetInChildren<ScrollCell>()) _cellObj = &cell->GetObject();
    _scrollbar =
        _scrollObj && !_scrollObj->Children().empty() ? _scrollObj->Children()[0]->Get<Scrollbar>() : nullptr;
    if (_useScrollBar && _scrollbar) {
        // Drops all other listeners of the scrollbar, not just this list.
        _scrollbar->OnValueChanged.Clear();
        _scrollbar->OnValueChanged.Add(this, &RecycleScroll::OnValueChagedScrollbar);
    }
    return true;
}

void RecycleScroll::NeedCells(const std::type_info& cellClass) {
    if (_cellObj || !_contentObj) return;
    // Across the list the cell gets the room between the paddings, along it the plain length.
    glm::vec2 size =
        View().Size() - glm::vec2(_padding.Left + _padding.Right, _padding.Top + _padding.Bottom);
    size[Axis().Index()] = PlainCellLength;
    _cellObj = MakeFirstCell(cellClass, *ContentRect(), size);
    // Tells CreateCells that this cell is new to the list although it is already among the
    // content's children.
    _madeFirstCell = true;
    if (_cellObj) Init(_askedCount);
}

// Uses the cells that are direct children of the content first, in their order, and clones the
// template only for the rest.
void RecycleScroll::CreateCells(int count) {
    std::vector<ScrollCell*> present;
    for (const Object* child : _contentObj->Children())
        if (auto* cell = child->Get<ScrollCell>()) present.push_back(cell);

    // Taken before the loop, which may rename the template itself.
    const std::string name = _cellObj->Name();
    _madeCells.clear();
    for (int slot = 0; slot < count; ++slot) {
        const bool isNew = slot >= std::ssize(present);
        auto* cell = isNew ? _cellObj->Clone(_contentObj).Get<ScrollCell>() : present[slot];
        // Ends with the cells made so far; Init counts the list as ready if there is at least one.
        if (!cell) return Log::Error("{}: {} is no cell", Name(), name);
        Object& object = cell->GetObject();
        object.SetName(fmt::format("{}_{}", name, slot));
        object.GetTransform().SetLocalScale(glm::vec3(_cellScale));
        if (!object.ActiveInHierarchy()) object.CreateHidden();
        if (isNew || (_madeFirstCell && &object == _cellObj)) {
            cell->SetScroll(this);
            cell->Created = true;
        }
        RectTransform& rect = cell->Rect();
        // Read before the anchors change, which could alter it.
        const glm::vec2 size = rect.Size();
        rect.SetAnchors({0, 1}, {0, 1});
        rect.SetPivot({0, 1});
        rect.SetSizeDelta(size);
        cell->UpdateDateIndex(slot);
        _madeCells.emplace_back(cell);
    }
}

// The second remainder brings negative numbers into range: with 16 cells, -1 gives 15. The ring
// must not be empty.
int RecycleScroll::Slot(int number) const {
    const int count = static_cast<int>(_cells.size());
    return (number % count + count) % count;
}

// The remainder gives the column and the quotient the row, swapped for a horizontal list. With 3
// columns, index 7 is in column 1 of row 2. Rows go down, so y decreases.
glm::vec2 RecycleScroll::GridPosition(int dataIndex) const {
    glm::ivec2 place(dataIndex % _lineCount, dataIndex / _lineCount);
    if (_direction == Direction::Horizontal) std::swap(place.x, place.y);
    const glm::vec2 way = glm::vec2(place) * (_cellSize + _spacing);
    return {_padding.Left - _padding.Right + way.x, _padding.Bottom - _padding.Top - way.y};
}

void RecycleScroll::Refresh() {
    for (const auto& cell : _cells) cell->Rect().SetAnchoredPosition(GridPosition(cell->DataIndex()));
}

// The index is noted even when no record has it, since UpdateCell counts on from it later.
void RecycleScroll::Show(int slot, int dataIndex) {
    ScrollCell& cell = Cell(slot);
    const bool exists = dataIndex >= 0 && dataIndex < _totalCellDataCount;
    cell.UpdateDateIndex(dataIndex);
    cell.SetActive(exists);
    if (exists) cell.UpdateCellData(dataIndex);
}

float RecycleScroll::LengthOf(int dataCount) const {
    // Rounds up to whole lines, so 10 records in lines of 3 take 4. The spacing after the last
    // line is taken off again.
    const int lines = (dataCount + _lineCount - 1) / _lineCount;
    return StartPadding() + static_cast<float>(lines) * Step() - _spacing[Axis().Index()];
}

void RecycleScroll::SetContentLength(float length) {
    glm::vec2 size = ContentRect()->Size();
    size[Axis().Index()] = length;
    ContentRect()->SetSize(size);
}

void RecycleScroll::SetDataCount(int dataCount) {
    _totalCellDataCount = dataCount;
    if (_emptyNotice) _emptyNotice->SetActive(dataCount == 0);
}

void RecycleScroll::FitContent() {
    // The paddings may take more room than the cells leave.
    const float length = std::max(LengthOf(_totalCellDataCount) + EndPadding(), ViewLength()) + _room;
    if (length > ViewLength())
        SetContentLength(length);
    else
        ContentRect()->SetSizeDelta({0, 0});
}

void RecycleScroll::SetRoom(float room) {
    _room = room;
    // Before Init the room is only kept, until ActivateCells fits the content.
    if (_isInit) FitContent();
}

// Keeps the scroll position as far as the new length allows. Movement is off until the cells are
// shown, and the content has to be fitted before StartRing reads the scroll position.
void RecycleScroll::ActivateCells(int dataCount) {
    if (!_isInit) return;
    _waitAllUpdateCell = false;
    SetDataCount(dataCount);
    _smoothScroll.Stop();
    SetEnableMovement(false);
    // Catches up on a change of size that a hidden list did not follow.
    if (View().Size() != _fittedTo) FitView();

    FitContent();
    // There may be fewer records than before.
    const float scrolled = std::min(Axis().Scrolled(*ContentRect()), HiddenLength());
    // With 900 scrolled and only 400 hidden now, the list goes to 400; a negative place becomes 0.
    Axis().Scroll(*ContentRect(), std::max(scrolled, 0.0f));
    StartRing();
    UpdateMovementType();
    UpdateScrollbar();

    if (!ActiveInHierarchy()) SetActive(true);
    for (int slot = 0; slot < std::ssize(_cells); ++slot) Show(slot, Cell(slot).DataIndex());
    _waitAllUpdateCell = true;
    ActivateScroll(true);
}

// Leaves the scroll position and the cells that show records alone, so records may only have been
// added at the end.
void RecycleScroll::AddCellData(int dataCount) {
    if (!_isInit) return;
    SetDataCount(dataCount);
    SetContentLength(LengthOf(dataCount));  // no room at the end, where still more may follow
    UpdateMovementType();
    if (!ActiveInHierarchy()) SetActive(true);
    // Shows only inactive cells, among them those that waited with an index past the old end.
    SetActiveAllCell();
    _waitAllUpdateCell = true;
    ActivateScroll(true);
}

void RecycleScroll::SetActiveAllCell() {
    for (int slot = 0; slot < std::ssize(_cells); ++slot)
        if (!Cell(slot).ActiveInHierarchy()) Show(slot, Cell(slot).DataIndex());
}

void RecycleScroll::SetActiveAllCell(bool active) {
    for (const auto& cell : _cells) cell->SetActive(active);
}

void RecycleScroll::UpdateAllActivedCellData() {
    for (const auto& cell : _cells)
        if (cell->ActiveInHierarchy()) cell->UpdateCellData(cell->DataIndex());
}

// A record without an active cell needs nothing, since Show reads its data when it comes into
// sight.
void RecycleScroll::UpdateData(int dataIndex) {
    for (const auto& cell : _cells)
        if (cell->ActiveInHierarchy() && cell->DataIndex() == dataIndex) cell->UpdateCellData(dataIndex);
}

void RecycleScroll::OnValueChanged(glm::vec2 position) {
    if (!_isInit) return;
    // The vertical position counts from 1 at the top to 0 at the bottom; value grows towards the
    // end in both directions.
    const float value = _direction == Direction::Vertical ? 1 - position.y : position.x;
    if (_scrollbar) _scrollbar->SetValueWithoutNotice(value);
    if (value > 1) OnPulledPast(_overEndScrollEvent);

    const ScrollAxis axis = Axis();
    const float scrolled = axis.Scrolled(*ContentRect());
    const int first = Cell(_startIndex).DataIndex();
    const int last = Cell(_endIndex).DataIndex();
    if (first == 0 && scrolled <= StartPadding() + CellLength()) return OnPulledPast(_overStartScrollEvent);
    // Measured to the start of the last cell, so a line is moved as soon as the last one begins to
    // show.
    const float missingAfter = scrolled + ViewLength() - axis.PlaceOf(Cell(_endIndex).Rect());
    const float missingBefore = axis.PlaceOf(Cell(_startIndex).Rect()) - scrolled;
    if (missingAfter > 0 && last < _totalCellDataCount - 1)
        MoveLines(missingAfter, true);
    else if (missingBefore > 0 && first > 0)
        MoveLines(missingBefore, false);
}

// Moves as many lines to the other end as it takes to fill a gap, some at a time.
void RecycleScroll::MoveLines(float distance, bool isNext) {
    if (Step() <= 0 || _scrollCount <= 0) return;
    // With a distance of 250, a step of 100 and groups of 2 lines, 250 / 200 + 1 gives 2 rounds,
    // so 4 lines.
    const int rounds = SaturatingCast(distance / (Step() * static_cast<float>(_scrollCount))) + 1;
    for (int left = rounds * _scrollCount * _lineCount; left > 0; --left) {
        // On a long way only the last turn of each cell is seen.
        UpdateCell(isNext ? _startIndex : _endIndex, isNext, left <= std::ssize(_cells));
        // The cell just moved becomes the new end on the way forward and the new start on the way
        // back. The end stays one slot before the start.
        _startIndex = Slot(_startIndex + (isNext ? 1 : -1));
        _endIndex = Slot(_startIndex - 1);
    }
}

// Puts a cell behind the last or before the first one of its column.
void RecycleScroll::UpdateCell(int slot, bool isNext, bool isSeen) {
    const ScrollAxis axis = Axis();
    const int neighbour = Slot(isNext ? slot - _lineCount : slot + _lineCount);
    // From one start to the next it is the front cell's length that counts: the neighbour's on the
    // way forward, the moved cell's own on the way back.
    const glm::vec2 length = _cellSizes[isNext ? neighbour : slot] + _spacing;
    const float way = isNext ? length[axis.Index()] : -length[axis.Index()];
    axis.Place(Cell(slot).Rect(), axis.PlaceOf(Cell(neighbour).Rect()) + way);
    const int count = static_cast<int>(_cells.size());
    // Moving by the whole cell count keeps the index in the same slot.
    const int dataIndex = Cell(slot).DataIndex() + (isNext ? count : -count);
    if (isSeen)
        Show(slot, dataIndex);
    else
        Cell(slot).UpdateDateIndex(dataIndex);
}

int RecycleScroll::SetScrollLineToItem(int dataIndex) const {
    return dataIndex / _lineCount + (_direction == Direction::Horizontal ? 1 : 0);
}

void RecycleScroll::FocusLine(int index, float padding, bool isCustom, bool isMoveSmooth) {
    if (!_isInit) return;
    _smoothScroll.Stop();
    if (!isCustom) {
        if (index == 0 || !CheckIsEnableFocus()) return OnValueChagedScrollbar(0);
        index = std::max(index, 0);
    }
    const float way = static_cast<float>(index) * Step() + StartPadding() + padding;
    // The target as a share of the hidden length: 500 of 1000 gives 0.5. OnValueChagedScrollbar
    // cuts what is above 1.
    const float value = CheckIsEnableFocus() ? way / HiddenLength() : 0;
    if (isMoveSmooth && ActiveInHierarchy())
        _smoothScroll.Restart(*this, ScrollSmoothly(value));
    else
        OnValueChagedScrollbar(value);
}

void RecycleScroll::BringIntoSight(int dataIndex) {
    if (!_isInit || dataIndex < 0) return;
    const int line = dataIndex / _lineCount;
    const float start = static_cast<float>(line) * Step() + StartPadding();
    // For a view of 500 and a cell from 700 to 800, the places are 300 and 700. A list at 200
    // moves to 300, one at 900 to 700, and one at 400 stays. The first line goes to 0, so that its
    // padding shows too.
    const float atTheEnd = start + CellLength() - ViewLength(), atTheStart = line == 0 ? 0 : start;
    const float scrolled = Axis().Scrolled(*ContentRect());
    const float nearest = std::min(std::max(scrolled, atTheEnd), atTheStart);
    if (nearest == scrolled || !CheckIsEnableFocus()) return;
    _smoothScroll.Stop();
    OnValueChagedScrollbar(nearest / HiddenLength());
}

Routine RecycleScroll::ScrollSmoothly(float target) {
    constexpr float duration = 0.3f;
    const float start = CheckIsEnableFocus() ? Axis().Scrolled(*ContentRect()) / HiddenLength() : 0;
    for (float passed = 0; passed < duration; co_await NextFrame()) {
        passed += Clock::DeltaTime();
        OnValueChagedScrollbar(Lerp(start, target, passed / duration));
    }
    // The last step may run past the duration, so the exact target is set once more.
    OnValueChagedScrollbar(target);
}

// Moves the content and then calls OnValueChanged itself, so that the cells follow at once. As the
// value is at most 1, this doesn't raise the event for the end.
void RecycleScroll::OnValueChagedScrollbar(float value) {
    if (!_isInit) return;
    value = std::min(value, 1.0f);
    Axis().Scroll(*ContentRect(), value * std::max(HiddenLength(), 0.0f));
    OnValueChanged({value, 1 - value});
}

// The wheel pulls nothing past the end, so it asks for more records there. The scroll view has moved already
// and rests until they come, so the cells have to follow now.
void RecycleScroll::OnScroll(PointerEvent& event) {
    const bool isAtEnd = _isInit && Axis().Scrolled(*ContentRect()) > HiddenLength() - 1;
    // While WaitMovement keeps the scroll view disabled, more turns of the wheel ask for nothing.
    if (!isAtEnd || event.scroll >= 0 || !_overEndScrollEvent || !_scrollRect->Enabled()) return;
    OnValueChagedScrollbar(1);
    OnPulledPast(_overEndScrollEvent);
}

// Takes a copy, which stays alive even if the action replaces the event that it came from. It runs
// before the wait starts, so it can set IsWaitMovement in time.
void RecycleScroll::OnPulledPast(Action action) {
    if (!action) return;
    action();
    _waitMovement.Restart(*this, WaitMovement());
}

Routine RecycleScroll::WaitMovement() {
    // However the wait ends, the list can be moved again.
    struct Rest {
        RecycleScroll& list;
        explicit Rest(RecycleScroll& resting) : list(resting) { list.SetEnableMovement(false); }
        // Runs also when the routine is destroyed halfway, as its locals go with it.
        ~Rest() { list.SetEnableMovement(true); }
    } const rest(*this);
    co_await Until([this] { return !IsWaitMovement; });
}

void RecycleScroll::SetEnableMovement(bool enable) {
    if (!_scrollRect) return;
    if (!enable) _scrollRect->StopMovement();
    _scrollRect->SetEnabled(enable);
}
// Unlike SetEnableMovement, this doesn't stop a movement when it disables the scroll view.
void RecycleScroll::ActivateScroll(bool enable) {
    if (_scrollRect) _scrollRect->SetEnabled(enable);
}
void RecycleScroll::SetDecelerationRate(float rate) {
    if (_scrollRect) _scrollRect->decelerationRate = rate;
}
void RecycleScroll::UpdateMovementType() {
    if (!_scrollRect) return;
    // With 12 as _showMaxCount, 11 records are clamped and 12 can be pulled.
    _scrollRect->movement =
        _totalCellDataCount < _showMaxCount ? ScrollMovement::Clamped : ScrollMovement::Elastic;
}

// Beside a list that scrolls down, below one that scrolls to the right.
void RecycleScroll::LayOutScrollbar() {
    if (!_useScrollBar || !_scrollbar) return;
    // Being 1 or 0, this picks the edge by arithmetic: the anchors become (1, 0) to (1, 1) on the
    // right, or (0, 0) to (1, 0) at the bottom.
    const float down = _direction == Direction::Vertical ? 1 : 0;
    const glm::vec2 across(down, 1 - down);
    RectTransform& background = RectTransform::Of(*_scrollObj);
    background.SetAnchors({down, 0}, {1, down});
    background.SetPivot({0, 1 - down / 2});
    background.SetSizeDelta(across * _scrollBgSize);
    background.SetAnchoredPosition({0, 0});
    RectTransform& bar = _scrollbar->Box();
    _scrollbar->direction = down > 0 ? SlideDirection::TopToBottom : SlideDirection::LeftToRight;
    bar.SetAnchors(across / 2.0f, 1.0f - across / 2.0f);
    bar.SetPivot({down / 2, 1 - down / 2});
    bar.SetSizeDelta(across * _scrollBarSize);
    bar.SetAnchoredPosition({0, 0});
}

void RecycleScroll::UpdateScrollbar() {
    const bool isShown = _useScrollBar && CheckIsEnableFocus();
    if (_scrollObj) _scrollObj->SetActive(isShown);
    // The handle takes the share in sight: 500 of 2000 gives 0.25.
    if (isShown && _scrollbar)
        _scrollbar->SetHandleSize(ViewLength() / ContentRect()->Size()[Axis().Index()]);
}

// Lasts until FitContent or AddCellData sets the length anew.
void RecycleScroll::AddContentSize(int size) {
    if (!_contentObj) return;
    glm::vec2 total = ContentRect()->SizeDelta();
    total[Axis().Index()] += static_cast<float>(size);
    ContentRect()->SetSizeDelta(total);
}
void RecycleScroll::UpdateContentSize(bool isSizeUp) {
    const glm::vec2 change = _spacing * static_cast<float>(isSizeUp ? _scrollCount : -_scrollCount);
    if (_contentObj) ContentRect()->SetSizeDelta(ContentRect()->SizeDelta() + change);
}
float RecycleScroll::GetContentObjWidth() const { return _contentObj ? ContentRect()->SizeDelta().x : 0; }
void RecycleScroll::ReSizeContent(float width) {
    if (_contentObj) ContentRect()->SetSizeDelta({width, ContentRect()->SizeDelta().y});
}

// Unlike the overload with a bool, this changes the list itself and only ever shrinks it to its
// cells: 3 of 150 make a view of 600 into 450.
void RecycleScroll::UpdateContentSize(int count) {
    const float needed = static_cast<float>(count) * CellLength();
    if (_scrollRect && needed <= ViewLength()) SetScrollSize(needed);
}
void RecycleScroll::AddScrollSize(float size) {
    SetScrollSize(RectTransform::Of(GetObject()).Size()[Axis().Index()] + size);
}
void RecycleScroll::SetScrollSize(float size) {
    RectTransform& list = RectTransform::Of(GetObject());
    _direction == Direction::Vertical ? list.SetHeight(size) : list.SetWidth(size);
}

// The record has to be in a cell now; otherwise its slot belongs to another record, whose cell
// would be resized. The size is given without the scale.
void RecycleScroll::UpdateCellSize(int dataIndex, glm::vec2 size) {
    if (!_isInit) return;
    const ScrollAxis axis = Axis();
    int slot = Slot(dataIndex);
    Cell(slot).Rect().SetSizeDelta(size);
    _cellSizes[slot] = size * _cellScale;
    // What follows in the same column moves on.
    for (; Slot(_endIndex - slot) >= _lineCount; slot = Slot(slot + _lineCount)) {
        // The loop stops when less than a line follows, so it doesn't wrap to the start. With 12
        // slots in lines of 3 and the end at 11, resizing slot 4 moves 7 and 10.
        const glm::vec2 length = _cellSizes[slot] + _spacing;
        axis.Place(Cell(Slot(slot + _lineCount)).Rect(),
                   axis.PlaceOf(Cell(slot).Rect()) + length[axis.Index()]);
    }
}

void RecycleScroll::UpdatContentPosition(float value) {
    _direction == Direction::Vertical ? SetCustomAnchored(0, value) : SetCustomAnchored(value, 0);
}
// Adds to the present position rather than setting it, so repeated calls add up.
void RecycleScroll::SetCustomAnchored(float x, float y) {
    if (_contentObj) ContentRect()->SetAnchoredPosition(ContentRect()->AnchoredPosition() + glm::vec2(x, y));
}
void RecycleScroll::UpdateScrollContentPosition(float value) {
    if (!_cellObj) return;
    const int axis = Axis().Index();
    UpdatContentPosition(_spacing[axis] + StartPadding() - RectTransform::Of(*_cellObj).Size()[axis] * value);
}
float RecycleScroll::GetcurrentVector() const {
    return _contentObj ? ContentRect()->AnchoredPosition().x : 0;
}

float RecycleScroll::GetCellObjectWidth() const {
    return _cellObj ? RectTransform::Of(*_cellObj).Width() : 0;
}
int RecycleScroll::GetSortCount() const {
    // Spacing isn't counted: a view of 600 with cells of 150 in 2 columns gives 8.
    return _isInit ? SaturatingCast(ViewLength() / CellLength() * static_cast<float>(_lineCount)) : 0;
}

// A screen that is hidden as a whole comes back as it was. The cells follow when the list is seen again: the
// managers that they ask may be gone by now.
void RecycleScroll::OnDisabled() {
    if (!_isInit) return;
    // Looks for a hidden object from the list up to, but not including, the one with the UIBase.
    // Only then does the list go back to its start.
    for (const Object* part = &GetObject(); part && !part->Get<UIBase>(); part = part->Parent())
        if (!part->ActiveSelf()) Axis().Scroll(*ContentRect(), 0);
}
