/*
 * Glides a unit between tiles and turns its picture to match. MoveTo sets the start and the way of
 * a step, and UpdateMovement places the unit along it. Initialize sets both anew, so a unit can be
 * used again.
 */
#include "minigames/snake/SnakeUnit.h"

#include "engine/animation/Animator.h"
#include "engine/object/Object.h"
#include "engine/physics/Collider.h"
#include "engine/render/Renderer.h"

#include <cmath>

namespace {

// Whoever stands lower is in front.
glm::vec3 PlaceOf(glm::ivec2 tile) { return {tile.x, tile.y, -1 + 0.01f * static_cast<float>(tile.y)}; }

}  // namespace

void SnakeUnit::Initialize(glm::ivec2 tile) {
    _prevPosition = PlaceOf(tile);
    _direction = {0, 0, 0};
    GetTransform().SetLocalPosition(_prevPosition);
    SetFindable(true);
    InitializeAnimation();
}

void SnakeUnit::SetFindable(bool findable) {
    for (Collider* collider : GetObject().GetAllInChildren<Collider>()) collider->SetEnabled(findable);
}

void SnakeUnit::MoveTo(glm::ivec2 tile) {
    // Starts from the tile the last step led to, not from where the unit is drawn, so the bit it
    // was ahead doesn't add up.
    _prevPosition += _direction;
    _direction = PlaceOf(tile) - _prevPosition;
    UpdateAnimation(
        {static_cast<int>(std::nearbyint(_direction.x)), static_cast<int>(std::nearbyint(_direction.y))});
}

// A little ahead, so that nobody seems to wait at the tiles.
void SnakeUnit::UpdateMovement(float progress) {
    constexpr float Ahead = 0.05f;
    // Runs from 0.05 to 1.05 of the way, so a straight walk goes on without a jump at the next
    // step.
    GetTransform().SetLocalPosition(_prevPosition + _direction * (progress + Ahead));
}

void SnakeCharacter::UpdateAnimation(glm::ivec2 direction) {
    if (!_animator) return;
    _animator->SetBool("IsStop", direction == glm::ivec2(0));
    _animator->SetInt("Horizontal", direction.x);
    _animator->SetInt("Vertical", direction.y);
}

void SnakeAnimal::UpdateAnimation(glm::ivec2 direction) {
    // A step straight up or down keeps the side the animal looked to before.
    SpriteRenderer* look = direction.x != 0 ? GetInChildren<SpriteRenderer>() : nullptr;
    if (look) look->flipX = direction.x > 0;
}
