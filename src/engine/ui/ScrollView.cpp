/*
 * Places a content rectangle against the view that shows it. Dragging, the wheel, scrollbars and
 * code set the content's anchored position at once. Later in the frame OnLateFrame either measures
 * the speed of a running drag or lets the content glide on and come back to its ends, then tells
 * bars and listeners if the bounds changed. FindBounds measures both rectangles in the view's
 * space, and WayBack turns them into the shift that closes a gap at an end. Dragging builds up
 * _velocity and gliding uses it up.
 */
#include "engine/ui/ScrollView.h"

#include "engine/base/Clock.h"
#include "engine/base/Smooth.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Scrollbar.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include <algorithm>
#include <cmath>

namespace {

// How far the content follows when it is pulled past its end: less and less.
float Stretched(float past, float view) {
    // A view without length would make the next line divide by zero.
    if (view <= 0) return 0;
    // The result keeps the sign of the pull and never reaches the length of the view: 100 past the
    // end of a view of 400 gives (1 - 1 / 1.1375) * 400, about 48.
    return (1 - 1 / (std::abs(past) * 0.55f / view + 1)) * view * (past < 0 ? -1.0f : 1.0f);
}

}  // namespace

RectTransform& ScrollView::Viewport() const { return viewport ? *viewport : RectTransform::Of(GetObject()); }

// The view and the content as they lie around the view's pivot. A content that is smaller than the view
// counts as large as the view, and its pivot tells on which side it stands.
ScrollView::Bounds ScrollView::FindBounds() const {
    Bounds bounds;
    RectTransform& view = Viewport();
    bounds.view = view.Area();
    if (!content) return bounds;
    const auto corners = content->WorldCorners();
    glm::vec2 low(1e30f), high(-1e30f);
    for (const glm::vec3& corner : corners) {
        const glm::vec2 local = view.GetTransform().InverseTransformPoint(corner);
        low = glm::min(low, local);
        high = glm::max(high, local);
    }
    // A content of 300 in a view of 400 misses 100. With pivot 1 all of it is added below the low
    // end, so the content counts as standing at the high end. The code after this can rely on a
    // content at least as large as the view.
    const glm::vec2 missing = glm::max(bounds.view.size - (high - low), glm::vec2(0));
    low -= missing * content->Pivot();
    high += missing * (1.0f - content->Pivot());
    bounds.content = {low, high - low};
    return bounds;
}

// How far the content has to move to be within its ends again, after a move.
glm::vec2 ScrollView::WayBack(const Bounds& bounds, glm::vec2 moved) const {
    // A positive way closes a gap at the high end, a negative one a gap at the low end: with a
    // view from 0 to 400 and a content from -700 to 300 it is 100. Both gaps can't be open at
    // once, since FindBounds makes the content no smaller than the view. Axes that don't scroll
    // get 0.
    glm::vec2 way(0);
    if (movement == ScrollMovement::Unrestricted) return way;
    for (const int axis : {0, 1}) {
        if (!Scrolls(axis)) continue;
        const float low = bounds.content.min[axis] + moved[axis];
        const float high = bounds.content.Max()[axis] + moved[axis];
        const float atLow = bounds.view.min[axis] - low;
        const float atHigh = bounds.view.Max()[axis] - high;
        // What stands still within rounding is not pulled back and forth.
        if (atHigh > 0.001f)
            way[axis] = atHigh;
        else if (atLow < -0.001f)
            way[axis] = atLow;
    }
    return way;
}

glm::vec2 ScrollView::NormalisedPosition() const {
    const Bounds bounds = FindBounds();
    glm::vec2 position(0);
    for (const int axis : {0, 1}) {
        const float hidden = bounds.content.size[axis] - bounds.view.size[axis];
        const float before = bounds.view.min[axis] - bounds.content.min[axis];
        // With a view of 400, a content of 1000 and 150 of it before the view, this is 150 / 600 =
        // 0.25. When nothing is hidden there is no share to divide by, so the answer is one end or
        // the other.
        position[axis] = hidden > 0.001f ? before / hidden : before > 0.001f ? 1.0f : 0.0f;
    }
    return position;
}

void ScrollView::SetNormalisedPosition(glm::vec2 position) {
    if (!content) return;
    const Bounds bounds = FindBounds();
    glm::vec2 way(0);
    for (const int axis : {0, 1}) {
        const float hidden = bounds.content.size[axis] - bounds.view.size[axis];
        // NormalisedPosition solved for the shift. A single-axis setter hands the other axis its
        // present position, so a scrollable content has about no way to go there and keeps its
        // speed on that axis.
        way[axis] = bounds.view.min[axis] - position[axis] * hidden - bounds.content.min[axis];
        if (std::abs(way[axis]) > 0.001f) _velocity[axis] = 0;
    }
    content->SetAnchoredPosition(content->AnchoredPosition() + way);
}

// An axis that is switched off keeps its place whatever the caller worked out for it. Callers
// check first that there is a content.
void ScrollView::MoveContent(glm::vec2 position) {
    const glm::vec2 before = content->AnchoredPosition();
    content->SetAnchoredPosition({horizontal ? position.x : before.x, vertical ? position.y : before.y});
}

void ScrollView::OnEnabled() {
    RectTransform::Of(GetObject());
    // Only bars that are set by now are listened to.
    if (horizontalScrollbar) horizontalScrollbar->OnValueChanged.Add(this, &ScrollView::ScrollHorizontally);
    if (verticalScrollbar) verticalScrollbar->OnValueChanged.Add(this, &ScrollView::ScrollVertically);
}

void ScrollView::OnDisabled() {
    if (horizontalScrollbar)
        horizontalScrollbar->OnValueChanged.Remove(this, &ScrollView::ScrollHorizontally);
    if (verticalScrollbar) verticalScrollbar->OnValueChanged.Remove(this, &ScrollView::ScrollVertically);
    // A drag must not go on after the view is enabled again, nor an old glide.
    _dragging = false;
    _velocity = {0, 0};
}

void ScrollView::ScrollHorizontally(float value) { SetHorizontalPosition(value); }
void ScrollView::ScrollVertically(float value) { SetVerticalPosition(value); }

void ScrollView::OnLateFrame() {
    if (!content) return;
    const float deltaTime = Clock::UnscaledDeltaTime();
    // Without time passed there is no speed to measure, and FollowPointerSpeed would divide by
    // zero. Changes are still told below.
    if (deltaTime > 0) {
        if (_dragging)
            FollowPointerSpeed(deltaTime);
        else
            Glide(deltaTime);
    }
    // Taken after the movement, so that the next frame measures only what the drag does from here
    // on.
    _lastContent = content->AnchoredPosition();
    TellChanges();
}

void ScrollView::FollowPointerSpeed(float deltaTime) {
    const glm::vec2 speed = (content->AnchoredPosition() - _lastContent) / deltaTime;
    // Blending evens out jerky pointer steps: a frame of 0.016 seconds takes over 16 percent of
    // the new speed, one of 0.1 seconds or longer takes all of it.
    if (inertia) _velocity = glm::mix(_velocity, speed, std::min(deltaTime * 10, 1.0f));
}

void ScrollView::Glide(float deltaTime) {
    const Bounds bounds = FindBounds();
    const glm::vec2 back = WayBack(bounds, {0, 0});
    if (back == glm::vec2(0) && _velocity == glm::vec2(0)) return;
    const glm::vec2 start = content->AnchoredPosition();
    glm::vec2 position = start;
    for (const int axis : {0, 1}) {
        if (movement == ScrollMovement::Elastic && back[axis] != 0) {
            position[axis] =
                SmoothDamp(start[axis], start[axis] + back[axis], _velocity[axis], elasticity, deltaTime);
            // The last bit of the way is not worth another frame.
            if (std::abs(start[axis] + back[axis] - position[axis]) < 0.05f)
                position[axis] = start[axis] + back[axis];
        } else if (inertia) {
            // The power makes the loss independent of the frame rate: at a rate of 0.135 a speed
            // of 1000 is 135 after a second, in however many frames.
            _velocity[axis] *= std::pow(decelerationRate, deltaTime);
            position[axis] += _velocity[axis] * deltaTime;
        } else {
            _velocity[axis] = 0;
        }
        // Shrinking by a factor alone would hardly ever reach zero, and the early return above
        // needs exactly zero.
        if (std::abs(_velocity[axis]) < 1) _velocity[axis] = 0;
    }
    if (movement == ScrollMovement::Clamped) {
        // The bounds were measured before the step, so the step is passed in as the move. The axis
        // that hit its end loses its speed; the other glides on.
        const glm::vec2 past = WayBack(bounds, position - start);
        position += past;
        for (const int axis : {0, 1})
            if (past[axis] != 0) _velocity[axis] = 0;
    }
    MoveContent(position);
}

void ScrollView::TellChanges() {
    const Bounds bounds = FindBounds();
    if (bounds == _told) return;
    // Stored before the event is raised, so a listener that moves the content causes another
    // telling in the next frame.
    _told = bounds;
    const glm::vec2 position = NormalisedPosition();
    for (const int axis : {0, 1}) {
        const Ref<Scrollbar>& bar = axis == 0 ? horizontalScrollbar : verticalScrollbar;
        if (!bar) continue;
        // The handle shrinks while the content is pulled past its end: a view of 400 on a content
        // of 1000, pulled 100 too far, gives 0.3 instead of 0.4.
        const float past = std::abs(WayBack(bounds, {0, 0})[axis]);
        if (bounds.content.size[axis] > 0)
            bar->SetHandleSize((bounds.view.size[axis] - past) / bounds.content.size[axis]);
        // With notice the bar, which clamps to 0 and 1, would call back into SetNormalisedPosition
        // and cancel both the pull and the speed.
        bar->SetValueWithoutNotice(position[axis]);
    }
    OnValueChanged.Raise(position);
}

bool ScrollView::IsFlung() const {
    constexpr float fast = 100;  // units a second
    return glm::length(_velocity) > fast;
}

void ScrollView::OnInitialiseDrag(PointerEvent& event) {
    // FollowPointerSpeed mixes into the old speed, so what is left of a glide would otherwise leak
    // into the drag.
    if (event.button == 0) StopMovement();
}

void ScrollView::OnBeginDrag(PointerEvent& event) {
    const auto point = Viewport().ScreenToLocal(event.position);
    if (event.button != 0 || !ActiveAndEnabled() || !content || !point) return;
    _dragging = true;
    _pointer = event.id;
    _dragStart = *point;
    // _lastContent starts here too, so the first measured speed holds nothing from before the
    // drag.
    _contentStart = _lastContent = content->AnchoredPosition();
}

void ScrollView::OnDrag(PointerEvent& event) {
    const auto point = Viewport().ScreenToLocal(event.position);
    if (!_dragging || event.id != _pointer || !content || !point) return;
    const Bounds bounds = FindBounds();
    // Worked out from the start of the drag rather than from the last event, so neither rounding
    // nor the stretching below adds up.
    glm::vec2 position = _contentStart + *point - _dragStart;
    // The bounds hold the content where it is now, so the move is counted from there and not from
    // the start of the drag.
    const glm::vec2 back = WayBack(bounds, position - content->AnchoredPosition());
    // Puts the content exactly at its end. Elastic movement then gives back a part of the pull, so
    // 100 too far in a view of 400 shows as about 48.
    position += back;
    if (movement == ScrollMovement::Elastic)
        for (const int axis : {0, 1})
            if (back[axis] != 0) position[axis] -= Stretched(back[axis], bounds.view.size[axis]);
    MoveContent(position);
}

void ScrollView::OnEndDrag(PointerEvent& event) {
    // The speed is kept, and the next OnLateFrame glides on with it.
    if (event.id == _pointer) _dragging = false;
}

void ScrollView::OnScroll(PointerEvent& event) {
    if (!content || _dragging) return;
    StopMovement();
    const float way = event.scroll * wheelSensitivity;
    const glm::vec2 start = content->AnchoredPosition();
    const glm::vec2 moved = vertical ? glm::vec2(0, -way) : glm::vec2(way, 0);
    // Adding the way back stops the wheel at the end even when the movement is elastic: with 50
    // left, a step of 120 moves 50.
    MoveContent(start + moved + WayBack(FindBounds(), moved));
    // Whoever has no way left leaves the wheel to the list that he stands in.
    if (glm::distance(content->AnchoredPosition(), start) < 0.01f)
        EventSystem::Send(EventSystem::HandlerAbove(GetObject().Parent(), PointerEventKind::Scroll),
                          PointerEventKind::Scroll, event);
}
