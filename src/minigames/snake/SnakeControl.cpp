/*
 * Moves the line across the field, one tile a step. Two lists grow apart from each other: _body
 * holds the tiles and grows when a step enters an animal's tile, _bodyList holds the units and
 * grows when the animal's collider is met. Input only queues turns; Walk takes them up through
 * Step and glides the units in between. Initialize has to run before Play, and again for each new
 * field.
 */
#include "minigames/snake/SnakeControl.h"

#include "engine/base/Clock.h"
#include "engine/object/Object.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "minigames/snake/SnakeUnit.h"

#include <algorithm>

void SnakeControl::Initialize(SnakeField& map) {
    // The field belongs to somebody else and is only pointed to, so it has to outlive the walking.
    _map = &map;
    const glm::ivec2 start{map.Width() / 2, map.Height() / 2};
    _body = {start};
    _bodyList = {_character.Get()};
    map[start] = SnakeTile::Character;
    _character->Initialize(start);
    _speed = 1;
    _isDashing = false;
    _turns.clear();
    _currentDirection = {0, 0};
}

void SnakeControl::Play(glm::ivec2 direction) {
    // A direction that came after Initialize was queued as a turn already, and would otherwise be
    // taken a second time.
    _turns.clear();
    _currentDirection = direction;
    _movementRoutine.Restart(*this, Walk());
}

// At most one step a frame; what is left of a long frame is dropped.
Routine SnakeControl::Walk() {
    const float stepTime = std::max(_movementDeltaTime, 0.01f);
    Step();
    for (float elapsed = 0;;) {
        // Goes through a copy, so that a unit that joins meanwhile can't upset the loop.
        for (const auto& unit : std::vector(_bodyList))
            if (unit) unit->UpdateMovement(std::clamp(elapsed / stepTime, 0.0f, 1.0f));
        co_await NextFrame();
        // Dashing shortens the step: at speed 1.5, a step of 0.25 seconds takes about 0.17.
        elapsed += Clock::DeltaTime() * _speed;
        if (elapsed < stepTime) continue;
        elapsed = 0;
        Step();
    }
}

glm::ivec2 SnakeControl::DirectionOf(SnakeInputEvent event) {
    switch (event) {
        case SnakeInputEvent::MoveUp: return {0, 1};
        case SnakeInputEvent::MoveDown: return {0, -1};
        case SnakeInputEvent::MoveLeft: return {-1, 0};
        case SnakeInputEvent::MoveRight: return {1, 0};
        default: return {0, 0};
    }
}

void SnakeControl::Execute(SnakeInputEvent event, const std::vector<Value>&) {
    if (event == SnakeInputEvent::DashOn || event == SnakeInputEvent::DashOff)
        SetDashing(event == SnakeInputEvent::DashOn);
    else
        UpdateDirection(DirectionOf(event));
}

void SnakeControl::SetDashing(bool dashing) {
    // Only a real change counts, so a repeated DashOn doesn't add up. DashSpeed has to stay the
    // same between on and off, or the speed doesn't return to 1.
    if (std::exchange(_isDashing, dashing) != dashing) _speed += dashing ? DashSpeed : -DashSpeed;
}

glm::ivec2 SnakeControl::Direction() const { return _turns.empty() ? _currentDirection : _turns.front(); }

// Right, and up and left within the next step, is a way back one row higher. Up and then down goes down.
void SnakeControl::UpdateDirection(glm::ivec2 direction) {
    constexpr std::size_t MostWaiting = 2;
    // The last turn waiting can be taken back by its opposite. With up and left waiting, right
    // removes left and is then queued after up.
    if (!_turns.empty() && _turns.back() + direction == glm::ivec2(0)) _turns.pop_back();
    const glm::ivec2 before = _turns.empty() ? _currentDirection : _turns.back();
    const bool isTurn = direction != before && direction + before != glm::ivec2(0);
    if (isTurn && _turns.size() < MostWaiting) _turns.push_back(direction);
}

void SnakeControl::Step() {
    _currentDirection = Direction();
    if (!_turns.empty()) _turns.pop_front();
    const bool isAlive = MoveInto(_body.back() + _currentDirection);
    // After a taming there may be one more tile than units, until the animal has joined; the last
    // tile then has nobody on it.
    const std::size_t units = std::min(_bodyList.size(), _body.size());
    for (std::size_t i = 0; i < units; ++i)
        if (_bodyList[i]) _bodyList[i]->MoveTo(_body[_body.size() - 1 - i]);
    // A failed step leaves the tiles as they were, so the units were just sent to where they stand
    // and the leader's animation stops.
    if (!isAlive) OnDie.Raise();
}

// The last tile of the line is free by the time somebody enters it.
bool SnakeControl::MoveInto(glm::ivec2 tile) {
    // Has to come first, as the field doesn't check its index: in one 25 high, (0, 25) would read
    // tile (1, 0).
    if (!_map->Contains(tile)) return false;
    const SnakeTile found = (*_map)[tile];
    if (found == SnakeTile::Obstacle || (found == SnakeTile::Character && tile != _body.front()))
        return false;
    // Without an animal the line keeps its length: the swap hands the free ground to the last
    // tile. With one, the last tile stays and the line is longer by one.
    if (found != SnakeTile::Animal) {
        _map->SwapTile(tile, _body.front());
        _body.pop_front();
    }
    (*_map)[tile] = SnakeTile::Character;
    _body.push_back(tile);
    if (found == SnakeTile::Animal) OnTaming.Raise();
    return true;
}

void SnakeControl::OnTriggerEntered(Collider& other) {
    const ::Body* body = other.GetBody();
    SnakeUnit* animal = body ? body->Get<SnakeUnit>() : nullptr;
    // An animal with several colliders may be met more than once, but joins once.
    if (!animal || std::ranges::count(_bodyList, Ref(animal))) return;
    animal->SetFindable(false);
    _bodyList.emplace_back(animal);
}
