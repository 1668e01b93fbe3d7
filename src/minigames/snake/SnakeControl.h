#pragma once

#include "core/events/EventChannel.h"
#include "engine/base/Enum.h"
#include "engine/base/Event.h"
#include "engine/object/Component.h"
#include "engine/object/Routine.h"
#include "minigames/snake/SnakeMap.h"

#include <deque>
#include <vector>

class SnakeCharacter;
class SnakeUnit;

// What the player of the snake game presses.
ENUM(SnakeInputEvent, MoveUp = 0, MoveDown = 1, MoveLeft = 2, MoveRight = 3, DashOn = 4, DashOff = 5)

// The line of animals and who leads it. It takes one step after the other; an animal on the next tile joins,
// and the edge, an obstacle or the line itself ends the run. It stands on the object of the one who leads.
class SnakeControl final : public Component, public IEventListener<SnakeInputEvent> {
public:
    // For a new run: alone, in the middle.
    void Initialize(SnakeField& map);
    void Play(glm::ivec2 direction);
    void Stop() { _movementRoutine.Stop(); }
    void Execute(SnakeInputEvent event, const std::vector<Value>& args) override;

    glm::ivec2 Direction() const;  // of the next step
    // Each turn has a step of its own, also when two come quickly. Nobody turns back: the way they come from
    // is refused.
    void UpdateDirection(glm::ivec2 direction);
    // Tiles of the line, the one who leads last.
    const std::deque<glm::ivec2>& Body() const { return _body; }
    static glm::ivec2 DirectionOf(SnakeInputEvent event);

    float DashSpeed = 0.5f;
    ::Event<> OnTaming;
    ::Event<> OnDie;

    void OnTriggerEntered(Collider& other) override;

    FIELDS(SnakeControl, _character, _movementDeltaTime)

private:
    void Step();
    bool MoveInto(glm::ivec2 tile);
    void SetDashing(bool dashing);
    Routine Walk();

    Ref<SnakeCharacter> _character;
    float _movementDeltaTime = 0.25f;  // seconds a step
    SnakeField* _map = nullptr;
    glm::ivec2 _currentDirection{0};  // of the last step
    std::deque<glm::ivec2> _turns;    // for the next ones
    std::deque<glm::ivec2> _body;
    std::vector<Ref<SnakeUnit>> _bodyList;  // the one who leads first
    float _speed = 1;
    bool _isDashing = false;
    RoutineSlot _movementRoutine;
};
