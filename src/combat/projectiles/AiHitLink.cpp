/*
 * Looks up the owning unit once, when the part starts; until then AiModule gives null.
 */
#include "combat/projectiles/AiHitLink.h"

#include "combat/units/AIModule.h"
#include "engine/object/Object.h"

AIModule* AiHitLink::AiModule() const { return _aiModule; }

void AiHitLink::Active(bool active) {
    if (!_forceActive) SetActive(active);
}

void AiHitLink::OnStarted() { _aiModule = GetInParent<AIModule>(); }
