#pragma once

#include "engine/object/World.h"
#include "engine/ui/Rect.h"

#include <vector>

class Canvas;
class EventSystem;
class RectSensor;

// The UI's part in every frame: pointer events and sensors first, layout and pictures last.
class UiSystem final : public FrameSystem {
public:
    UiSystem();
    static UiSystem& Current() { return World::Current().System<UiSystem>(); }

    void OnPhase(FramePhase phase) override;

    void Add(Canvas& canvas) { _canvases.push_back(&canvas); }
    void Remove(Canvas& canvas) { std::erase(_canvases, &canvas); }
    void Add(EventSystem& events) { _eventSystems.push_back(&events); }
    void Remove(EventSystem& events) { std::erase(_eventSystems, &events); }
    void Add(RectSensor& sensor) { _sensors.push_back(&sensor); }
    void Remove(RectSensor& sensor) { std::erase(_sensors, &sensor); }

    // The canvases that have an order of their own, the topmost first.
    const std::vector<const Canvas*>& FromTheTop();
    EventSystem* Events() const { return _eventSystems.empty() ? nullptr : _eventSystems.front(); }

private:
    void CompareSensors();

    glm::vec2 _screen{0};
    std::vector<Canvas*> _canvases;
    std::vector<EventSystem*> _eventSystems;
    std::vector<RectSensor*> _sensors;
    // Kept for their memory.
    std::vector<Ref<Canvas>> _turn;
    std::vector<const Canvas*> _fromTheTop;
    std::vector<Rect> _areas;
};
