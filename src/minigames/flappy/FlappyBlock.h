#pragma once

#include "core/events/EventChannel.h"
#include "engine/base/Enum.h"
#include "engine/object/Component.h"

#include <glm/vec2.hpp>

class Body;
class FlappyItemCandy;

// One of the two walls of a block.
class FlappyWall final : public Component {
public:
    void SetSize(glm::vec2 size);
};

// Two walls, one from the top and one from the bottom, with the passage between them.
class FlappyBlock final : public Component {
public:
    ENUM_IN_CLASS(State, Activated = 0, Deactivated = 1)

    void Move(float speed);  // to the left
    void Stop() { Move(0); }
    // The middle of the passage and its height, as shares of the block's height.
    void SetBlock(float position, float size, FlappyItemCandy* item);
    EventChannel<State>& GetEventChannel() { return _eventChannel; }

    // At the boundary it tells `Deactivated`.
    void OnTriggerEntered(Collider& other) override;

    FIELDS(FlappyBlock, _wallTop, _wallBottom)

private:
    Ref<FlappyWall> _wallTop;
    Ref<FlappyWall> _wallBottom;
    EventChannel<State> _eventChannel;
};
