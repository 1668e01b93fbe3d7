/*
 * Tells a unit which others have entered or left a sphere around it. All areas share one list of
 * unit volumes, which the first to ask after a phase change gathers and the rest reuse. Each area
 * compares that list with those it remembers as inside, both sorted by id, and reports the
 * differences to its module once the comparison is done.
 */
#include "combat/units/DetectArea.h"

#include "combat/units/AIModule.h"
#include "combat/units/UnitHelpers.h"
#include "core/Consts.h"
#include "engine/base/Random.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Solid.h"

#include <glm/geometric.hpp>

#include <algorithm>

namespace {

constexpr int StepsBetweenLooks = 7;
constexpr LayerMask SensedLayers = Consts::Layer::LayerMaskUnit | 1 << Consts::Layer::DetectOnlyUnit;

// The volumes of all units. They are gathered once in a physics step, for all who look around in it.
class SensedVolumes final : public FrameSystem {
public:
    struct Volume {
        int unitId;
        Ref<AIModule> unit;
        Solid solid;
        float size;  // no part of it is further from its centre

        bool IsIn(const Solid& sphere) const {
            const float distance = glm::distance(sphere.center, solid.center);
            // The cheap tests come first. With radius 5 and size 1, a centre 4 away is in, one 7
            // away is out, and only one at 5.5 needs the exact overlap.
            return distance < sphere.radius || (distance < sphere.radius + size && Overlap(sphere, solid));
        }
    };

    // By the ids of their units.
    const std::vector<Volume>& All() {
        if (!std::exchange(_isGathered, true)) Gather();
        return _volumes;
    }
    void OnPhase(FramePhase) override { _isGathered = false; }

private:
    void Gather() {
        constexpr float Everywhere = 100'000;
        _volumes.clear();
        for (const Collider* collider : Physics::OverlapSphere({}, Everywhere, SensedLayers)) {
            AIModule* unit = Utils::GetAiModule(*collider);
            if (!unit) continue;
            const Solid solid = collider->Shape();
            _volumes.push_back({unit->GetObject().Id(), unit, solid, glm::length(solid.half) + solid.radius});
        }
        // LookAround depends on this order, which also puts several volumes of one unit next to
        // each other.
        if (!std::ranges::is_sorted(_volumes, {}, &Volume::unitId))
            std::ranges::sort(_volumes, {}, &Volume::unitId);
    }

    std::vector<Volume> _volumes;
    bool _isGathered = false;
};

}  // namespace

void DetectArea::OnCreated() {
    _module = GetInParent<AIModule>();
    _stepsToWait = Random::Range(0, StepsBetweenLooks);
}

void DetectArea::OnPhysicsStep() {
    // The count stands still until the unit is set up. From 6 it skips six steps and looks in the
    // seventh.
    if (!_module || !_module->IsInit || _stepsToWait-- > 0) return;
    _stepsToWait = StepsBetweenLooks - 1;
    LookAround();
}

// Walks through the volumes and through those who were inside, side by side.
void DetectArea::LookAround() {
    const Solid sphere{.center = GetTransform().Position(), .radius = Radius};
    std::vector<Ref<AIModule>> gone, come;
    auto known = _inside.begin();
    int lastId = 0;
    const int ownId = _module->GetObject().Id();
    for (const auto& volume : World::Current().System<SensedVolumes>().All()) {
        // Without a radius nobody is matched, so everyone still remembered is reported as gone
        // below.
        if (Radius <= 0) break;
        if (volume.unitId == ownId || volume.unitId == lastId || !volume.IsIn(sphere)) continue;
        lastId = volume.unitId;
        // With 3 and 7 remembered and 5 and 7 in the sphere, 3 goes, 5 comes and 7 stays
        // unreported.
        while (known != _inside.end() && known->id < lastId) {
            gone.push_back(known->unit);
            known = _inside.erase(known);
        }
        if (known == _inside.end() || known->id > lastId) {
            come.push_back(volume.unit);
            known = _inside.insert(known, {lastId, volume.unit});
        }
        ++known;
    }
    std::ranges::transform(known, _inside.end(), std::back_inserter(gone), &Inside::unit);
    _inside.erase(known, _inside.end());

    // The reports run over local lists, since a handler may switch this area off and so clear
    // _inside. A unit that has vanished by its turn is skipped.
    for (AIModule* unit : gone)
        if (unit) _module->OutOfArea(*unit);
    for (AIModule* unit : come)
        if (unit) _module->DetectionObject(*unit);
}
