/*
 * Keeps a pickup above its block: SetParent places it there at once, and the physics steps then
 * move its body along. SetActive shows it with a delay, and Dispose hands it back through the
 * handler given to Initialize.
 */
#include "minigames/shaft/ShaftItem.h"

#include "engine/object/Object.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/render/Renderer.h"
#include "minigames/shaft/ShaftBlock.h"

namespace {

constexpr glm::vec3 OverBlock{0, 0.8f, 0};

}  // namespace

void ShaftItem::SetParent(ShaftBlock* block) {
    _parent = block;
    if (block) GetObject().GetTransform().SetPosition(block->Position() + OverBlock);
}

void ShaftItem::SetActive(bool active) {
    // An Appear still waiting from before would otherwise show the item after it was switched off.
    _activeRoutine.Stop();
    GetObject().SetActive(active);
    if (active) _activeRoutine.Restart(*this, Appear());
}

Routine ShaftItem::Appear() {
    const auto show = [](const Object& item, bool shown) {
        for (SpriteRenderer* look : item.GetAllInChildren<SpriteRenderer>()) look->SetEnabled(shown);
        if (Collider* collider = item.GetInChildren<Collider>()) collider->SetEnabled(shown);
    };
    show(GetObject(), false);
    co_await PhysicsStep();
    co_await PhysicsStep();
    show(GetObject(), true);
}

void ShaftItem::Dispose() {
    // Being picked up and meeting the boundary can both lead here; the handler must run once for
    // each activation.
    if (!GetObject().ActiveSelf()) return;
    _parent = {};
    GetObject().SetActive(false);
    if (_disposeHandler) _disposeHandler();
}

void ShaftItem::OnPhysicsStep() {
    Body* body = Get<Body>();
    if (_parent && body) body->MoveTo(_parent->Position() + OverBlock);
}

void ShaftItem::OnTriggerEntered(Collider& other) {
    if (other.GetObject().Tag() == "Boundary") Dispose();
}
