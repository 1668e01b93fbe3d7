/*
 * Puts its object on a layer of its own and makes its box a trigger, then moves units of the
 * chosen play state that enter it to the ordinary unit layer.
 */
#include "combat/units/GhostUnitToUnit.h"

#include "combat/units/AIModule.h"
#include "combat/units/UnitHelpers.h"
#include "core/Consts.h"
#include "engine/physics/BoxCollider.h"

void GhostUnitToUnit::OnStarted() {
    GetObject().SetLayer(Consts::Layer::GhostUnitOnlyCollider);
    if (auto* area = Get<BoxCollider>()) area->SetTrigger(true);
}

void GhostUnitToUnit::OnTriggerEntered(Collider& other) {
    AIModule* unit = Utils::GetAiModule(other);
    if (unit && unit->GetPlayState() == _playState) unit->GetObject().SetLayer(Consts::Layer::Unit);
}
