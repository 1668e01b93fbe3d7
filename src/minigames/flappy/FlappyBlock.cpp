/*
 * Shapes a block's two walls around its passage, moves it through its body and reports when it
 * meets the boundary. It doesn't remove itself; that is left to whoever listens.
 */
#include "minigames/flappy/FlappyBlock.h"

#include "engine/object/Object.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/ui/RectTransform.h"
#include "minigames/flappy/FlappyItemCandy.h"

void FlappyWall::SetSize(glm::vec2 size) {
    auto& rect = RectTransform::Of(GetObject());
    rect.SetSize(size);
    BoxCollider* collider = Get<BoxCollider>();
    if (!collider) return;
    collider->SetSize({size.x, size.y, collider->Size().z});
    // The collider's centre is relative to the pivot, so it moves half the height towards the side
    // on which the wall extends.
    collider->SetCenter({0, rect.Pivot().y > 0.5f ? -size.y / 2 : size.y / 2, 0});  // a top wall hangs
}

void FlappyBlock::Move(float speed) {
    if (Body* body = Get<Body>()) body->SetVelocity({-speed, 0, 0});
}

void FlappyBlock::SetBlock(float position, float size, FlappyItemCandy* item) {
    const auto& rect = RectTransform::Of(GetObject());
    const glm::vec2 all = rect.Size();
    // With the pivot at 0.5, position 0.6 and size 0.4, the top wall takes 0.2 and the bottom one
    // 0.4 of the height, which leaves 0.4 to 0.8 open.
    const float shift = position - rect.Pivot().y, wall = (1 - size) / 2;
    _wallTop->SetSize({all.x, (wall - shift) * all.y});
    _wallBottom->SetSize({all.x, (wall + shift) * all.y});
    if (!item) return;
    item->GetObject().SetParent(&GetObject(), false);
    RectTransform::Of(item->GetObject()).SetAnchoredPosition({0, (position - 0.5f) * all.y});
    item->GetObject().SetActive(true);
}

void FlappyBlock::OnTriggerEntered(Collider& other) {
    if (other.GetObject().Tag() == "Boundary") _eventChannel.ExecuteEvent(State::Deactivated, {this});
}
