#include "combat/projectiles/LineProjectile.h"

#include "combat/projectiles/LineData.h"
#include "combat/skills/ParticlePlayData.h"
#include "combat/units/AIModule.h"
#include "tables/battle/Skill_Hit_Table.h"

namespace {

Object* LineAnchorOf(const AIModule* unit) {
    // Without a unit the line has no end, and `LineData` then doesn't show it.
    if (!unit) return nullptr;
    return unit->HeadPivot ? unit->HeadPivot.Get() : &unit->HitTargetObject().GetObject();
}

}  // namespace

void LineProjectile::PreShootEvent() {
    // Ribbons don't hide by themselves, so those of an earlier shot are cleared here.
    for (const Ref<LineData>& line : _lineDatas) line->HideParticle();
}

std::vector<ProjectileBase::Found> LineProjectile::ChooseLinks() const {
    std::vector<Found> links;
    glm::vec3 from = _shooter->Position();
    while (std::ssize(links) < _attackCount) {
        std::vector<Found> candidates = EnemiesAround(from, _hitRadius);
        // The unit last picked is at distance 0 from the new centre, so without this the chain
        // would pick him again and never move on.
        std::erase_if(candidates, [&](const Found& enemy) {
            return std::ranges::any_of(links,
                                       [&](const Found& link) { return link.unit.SameAs(enemy.unit); });
        });
        // With nobody new in reach the chain stays shorter than `_attackCount`, or even empty.
        if (candidates.empty()) break;
        links.push_back(std::ranges::min(
            candidates, {}, [&](const Found& enemy) { return glm::distance(enemy.unit->Position(), from); }));
        // The next search starts from this unit, so a chain can lead well beyond `_hitRadius` from
        // the shooter.
        from = links.back().unit->Position();
    }
    return links;
}

// The place in the shooter's model that has the projectile's name, or else where it was shot.
Object* LineProjectile::Muzzle() const {
    const ParticlePlayData* anchor = _shooter->ParticleSet(_skillHitTableData->projectile_prefab);
    return anchor && anchor->Root ? anchor->Root.Get() : &GetObject();
}

void LineProjectile::ShowLine(std::size_t index, Object* start, const Found& target) const {
    // Links beyond the last line are still struck, only not drawn.
    if (index >= _lineDatas.size()) return;
    _lineDatas[index]->ShowHitParticle({.index = static_cast<int>(index),
                                        .start = start,
                                        .target = LineAnchorOf(target.unit),
                                        .shooter = _shooter,
                                        .displayTime = _duration});
}

// The links are taken by value because the routine outlives the call in `ShootEvent()`; a
// reference would dangle after the first wait.
Routine LineProjectile::LineAttack(std::vector<Found> links) {
    if (!links.empty()) ShowLine(0, Muzzle(), links[0]);
    for (std::size_t i = 0; i < links.size(); ++i) {
        co_await Seconds(_attackDelaySec);
        const ::Hit hit = DirectHit(links[i], {.step = 0, .hit = _hitIndex});
        Apply(hit);
        // Only the last strike is reported, so a chain counts once; the earlier ones play their
        // sound here and draw the next line.
        if (i + 1 < links.size()) {
            PlayHitSound();
            ShowLine(i + 1, LineAnchorOf(links[i].unit), links[i + 1]);
        } else {
            Report(hit, 1);
        }
    }
    co_await Seconds(_duration);
    co_await Disable(1);
}
