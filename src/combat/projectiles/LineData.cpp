/*
 * Keeps a link stretched between its two ends for as long as it shows. `ShowHitParticle()` stores
 * the link and lays it out once, and `OnLateFrame()` follows the ends and times the mesh. The
 * ribbons have no timer and wait for `HideParticle()`.
 */
#include "combat/projectiles/LineData.h"

#include "combat/units/AIModule.h"
#include "engine/base/Clock.h"

void LineData::ShowHitParticle(const Link& link) {
    _link = link;
    _localTime = 0;
    // The link is already stored with an end missing, which is why `OnLateFrame()` tests both ends
    // again.
    if (!link.start || !link.target) return;
    if (_firstHitParticle) _firstHitParticle->SetActive(link.index == 0);
    if (_targetHitParticle) _targetHitParticle->SetActive(true);
    _lineParent->SetActive(true);
    _lineParent->GetTransform().SetPosition(
        (link.start->GetTransform().Position() + link.target->GetTransform().Position()) / 2.0f);
    Stretch();
    SetActive(true);
}

// Both ends must exist; the callers check them first.
void LineData::Stretch() const {
    const glm::vec3 from = _link.start->GetTransform().Position(),
                    to = _link.target->GetTransform().Position();
    if (_firstHitParticle) _firstHitParticle->GetTransform().SetPosition(from);
    if (_targetHitParticle) _targetHitParticle->GetTransform().SetPosition(to);
    for (const Ref<LineRenderer>& line : _lines) line->points = {from, to};
    if (_lineType != LineType::MeshRenderer) return;

    Transform& mesh = _lineParent->GetTransform();
    mesh.SetRotation(LookRotation(from - to) * Euler({-_rotation.x, 0, 0}) * Euler({0, 0, _rotation.z}));
    // Only the height takes the distance, so a link 4 long gets a y scale of 4, which fits a mesh
    // one unit tall.
    mesh.SetLocalScale({mesh.LocalScale().x, glm::distance(from, to), mesh.LocalScale().z});
}

void LineData::OnLateFrame() {
    const bool isMesh = _lineType == LineType::MeshRenderer;
    // Ribbons follow their ends in every link, a mesh only in the first; later meshes stay as they
    // were laid.
    if (_link.start && _link.target && (!isMesh || _link.index == 0)) Stretch();
    if (!isMesh) return;
    // In the shooter's time a slowed shooter's mesh shows for longer; without him the clock's time
    // counts.
    _localTime += _link.shooter ? _link.shooter->UnitDeltaTime() : Clock::DeltaTime();
    if (_localTime >= _link.displayTime) HideParticle();
}

void LineData::HideParticle() {
    _link = {};
    SetActive(false);
}
