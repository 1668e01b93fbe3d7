#pragma once

#include "engine/base/Clock.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"
#include "engine/object/Routine.h"
#include "engine/ui/PointerEvents.h"
#include "engine/ui/Scrollbar.h"

#include <algorithm>
#include <cmath>

// Finds, when a drag ends, which of a list's evenly spaced stops its scroll bar is nearest to, and glides
// there.
class ScrollFocuse final : public Component, public DragHandler, public EndDragHandler {
public:
    void InitData(int count) { _size = count; }
    // From 0 for the first stop to 1 for the last.
    float TargetPos() const { return _targetPos; }

    void OnDrag(PointerEvent&) override { _isDrag = true; }
    void OnEndDrag(PointerEvent&) override {
        const float gaps = static_cast<float>(_size - 1);
        _isDrag = false;
        _targetPos = gaps > 0 ? std::round(std::clamp(_scrollBar->Value(), 0.0f, 1.0f) * gaps) / gaps : 0;
        _glide.Restart(*this, Glide());
    }

    FIELDS(ScrollFocuse, _scrollBar)

private:
    Routine Glide() {
        constexpr float Seconds = 0.2f;
        const float from = _scrollBar->Value();
        for (float share = 0; share < 1 && !_isDrag;) {
            share = std::min(share + Clock::DeltaTime() / Seconds, 1.0f);
            _scrollBar->SetValue(std::lerp(from, _targetPos, share));
            co_await NextFrame();
        }
    }

    Ref<Scrollbar> _scrollBar;
    int _size = 0;
    float _targetPos = 0;
    bool _isDrag = false;
    RoutineSlot _glide;
};
