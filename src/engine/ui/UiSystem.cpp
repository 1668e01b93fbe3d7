#include "engine/ui/UiSystem.h"

#include "engine/animation/AnimationSteps.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasPainter.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Layout.h"
#include "engine/ui/RectSensor.h"
#include "engine/window/Screen.h"

#include <algorithm>

// Systems have their turns in the order in which they were first asked for: input must take in what the
// player did before the UI looks at it, and what a late hook has shown must begin before it is painted.
UiSystem::UiSystem() {
    Input::MousePosition();
    AnimationSteps::Current();
}

void UiSystem::OnPhase(FramePhase phase) {
    // Also between input and layout: what is drawn now stays as it is if the size goes back at once.
    if (_screen != Screen::Size()) {
        _screen = Screen::Size();
        for (const Canvas* canvas : _canvases) canvas->GetTransform().Changed();
    }
    if (phase == FramePhase::Input) {
        if (EventSystem* events = Events()) events->Process();
        CompareSensors();
    }
    if (phase == FramePhase::Layout) {
        // Layout and drawing raise events, whose handlers may switch canvases.
        _turn.assign(_canvases.begin(), _canvases.end());
        for (const Ref<Canvas>& canvas : _turn)
            if (canvas && canvas->IsRoot()) RebuildLayout(RectTransform::Of(canvas->GetObject()));
        for (const Ref<Canvas>& canvas : _turn)
            if (canvas && canvas->ActiveAndEnabled() && canvas->HasOwnOrder()) canvas->Paint();
    }
}

const std::vector<const Canvas*>& UiSystem::FromTheTop() {
    // Of equal ones the newest lies on top.
    const auto liesOver = [](const Canvas* a, const Canvas* b) {
        const CanvasMode modeA = a->Root().Mode();
        const CanvasMode modeB = b->Root().Mode();
        return modeA != modeB ? modeA < modeB : a->sortingOrder > b->sortingOrder;
    };
    _fromTheTop.clear();
    for (const Canvas* canvas : _canvases)
        if (canvas->HasOwnOrder())
            _fromTheTop.insert(std::ranges::lower_bound(_fromTheTop, canvas, liesOver), canvas);
    return _fromTheTop;
}

// What was left is told before what was entered: whoever is dragged from one place to the next ends up on the
// new one.
void UiSystem::CompareSensors() {
    struct Notice {
        Ref<RectSensor> sensor;
        Ref<RectSensor> other;
        bool touches;
    };
    std::vector<Notice> notices;
    _areas.clear();
    for (const RectSensor* sensor : _sensors) {
        const auto corners = RectTransform::Of(sensor->GetObject()).WorldCorners();
        glm::vec2 low(corners[0]), high(corners[0]);
        for (const glm::vec3& corner : corners) {
            low = glm::min(low, glm::vec2(corner));
            high = glm::max(high, glm::vec2(corner));
        }
        _areas.push_back({low, high - low});
    }
    for (std::size_t i = 0; i < _sensors.size(); ++i)
        for (std::size_t j = i + 1; j < _sensors.size(); ++j) {
            const bool touches = _areas[i].Overlaps(_areas[j]);
            if (touches != _sensors[i]->Touches(*_sensors[j]))
                notices.push_back({_sensors[i], _sensors[j], touches});
        }
    for (const bool touches : {false, true})
        for (const Notice& notice : notices)
            if (notice.touches == touches && notice.sensor && notice.other &&
                notice.sensor->ActiveAndEnabled() && notice.other->ActiveAndEnabled())
                notice.sensor->SetTouching(*notice.other, touches);
}
