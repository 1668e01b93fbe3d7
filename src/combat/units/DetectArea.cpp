#include "combat/units/DetectArea.h"

#include "combat/units/AIModule.h"
#include "combat/units/UnitHelpers.h"
#include "core/Consts.h"
#include "engine/object/Object.h"
#include "engine/physics/SphereCollider.h"

SphereCollider& DetectArea::GetSphereCollider() const {
    if (!_sphereCollider) _sphereCollider = Get<SphereCollider>();
    if (!_sphereCollider) _sphereCollider = &GetObject().Add<SphereCollider>();
    return *_sphereCollider;
}

void DetectArea::OnCreated() {
    _module = GetInParent<AIModule>();
    GetObject().SetLayer(Consts::Layer::Detect);
    GetSphereCollider().SetTrigger(true);
    GetSphereCollider().SetEnabled(false);
}

void DetectArea::OnEnabled() { _opening.Restart(*this, OpenWhenReady()); }

void DetectArea::OnDisabled() {
    _opening.Stop();
    if (_sphereCollider) _sphereCollider->SetEnabled(false);
}

Routine DetectArea::OpenWhenReady() {
    co_await Until([this] { return _module && _module->IsInit; });
    GetSphereCollider().SetEnabled(true);
}

AIModule* DetectArea::OtherUnit(const Collider& collider) const {
    AIModule* unit = Utils::GetAiModule(collider);
    return _module && unit != _module ? unit : nullptr;
}

void DetectArea::OnTriggerEntered(Collider& other) {
    if (AIModule* unit = OtherUnit(other)) _module->DetectionObject(*unit);
}

void DetectArea::OnTriggerLeft(Collider& other) {
    if (AIModule* unit = OtherUnit(other)) _module->OutOfArea(*unit);
}
