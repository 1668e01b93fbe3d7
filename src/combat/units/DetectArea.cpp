#include "combat/units/DetectArea.h"

#include "combat/units/AIModule.h"
#include "combat/units/UnitHelpers.h"
#include "core/Consts.h"
#include "engine/base/Random.h"
#include "engine/object/Object.h"

#include <algorithm>

namespace {

constexpr int StepsBetweenLooks = 7;  // a prime, so that the ids of copies spread over them
constexpr LayerMask SensedLayers = Consts::Layer::LayerMaskUnit | 1 << Consts::Layer::DetectOnlyUnit;

bool WasMadeEarlier(const AIModule* first, const AIModule* second) {
    return first->GetObject().Id() < second->GetObject().Id();
}

}  // namespace

void DetectArea::OnCreated() {
    _module = GetInParent<AIModule>();
    _stepsToWait = Random::Range(0, StepsBetweenLooks);
}

void DetectArea::OnPhysicsStep() {
    if (!_module || !_module->IsInit || _stepsToWait-- > 0) return;
    _stepsToWait = StepsBetweenLooks - 1;
    LookAround();
}

void DetectArea::LookAround() {
    std::vector<AIModule*> now;
    if (Radius > 0)
        for (const Collider* collider :
             Physics::OverlapSphere(GetTransform().Position(), Radius, SensedLayers))
            if (AIModule* unit = Utils::GetAiModule(*collider); unit && unit != _module) now.push_back(unit);
    if (!std::ranges::is_sorted(now, WasMadeEarlier)) std::ranges::sort(now, WasMadeEarlier);
    now.erase(std::unique(now.begin(), now.end()), now.end());

    std::vector<AIModule*> before(_inside.begin(), _inside.end());
    std::erase(before, nullptr);
    if (before == now) return;
    _inside.assign(now.begin(), now.end());

    std::vector<AIModule*> gone, come;
    std::ranges::set_difference(before, now, std::back_inserter(gone), WasMadeEarlier);
    std::ranges::set_difference(now, before, std::back_inserter(come), WasMadeEarlier);
    for (AIModule* unit : gone) _module->OutOfArea(*unit);
    for (AIModule* unit : come) _module->DetectionObject(*unit);
}
