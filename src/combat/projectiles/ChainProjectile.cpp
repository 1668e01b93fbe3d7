/*
 * Lets a lightning jump from enemy to enemy. PreShootEvent provides a glow and a link for each
 * possible jump, and the Chain routine then repeats a cycle of finding a target, showing the link,
 * waiting, and striking. The struck place becomes the centre of the next search, and _attackPool
 * keeps out the units already chosen. The chain ends early when no target is left or the shooter
 * is gone.
 */
#include "combat/projectiles/ChainProjectile.h"

#include "combat/skills/SkillData.h"
#include "combat/units/AIModule.h"
#include "combat/units/UnitHelpers.h"
#include "engine/base/Random.h"
#include "engine/physics/Collider.h"
#include "tables/battle/Skill_Hit_Table.h"

void ChainProjectile::UpdateSimulationSpeed(float timeScale) {
    if (timeScale != 0) ProjectileBase::UpdateSimulationSpeed(timeScale);
}

// Has to run before Chain, which indexes both lists by jump up to _count.
void ChainProjectile::PreShootEvent() {
    _count = _shooter->InfinityCustomInt1;
    _attackPool.Clear();
    ProvideCopies(_glows, _glow, _count);
    ProvideCopies(_lightnings, _lightning, _count);
}

Routine ChainProjectile::Chain(glm::vec3 position) {
    co_await UnitSeconds(_glowTime);
    // The shooter is checked again at each jump, as he may disappear during the waits.
    for (int jump = 0; jump < _count && _shooter; ++jump) {
        const Found target = FindTarget(position);
        if (!target.unit) break;
        // The first search starts at the projectile, but the first link is drawn from the shooter:
        // from his pivot, or else at the hit row's height above him.
        if (jump == 0)
            position = _shooter->CustomPivot
                           ? _shooter->CustomPivot->GetTransform().Position()
                           : _shooter->Position() + glm::vec3(0, _skillHitTableData->center_y, 0);
        const glm::vec3 next = target.unit->Position() + glm::vec3(0, 1, 0);
        // The exchange passes on the old place as the link's start and moves position to the new
        // target, where the glow appears and the next search begins.
        DisplayLink(jump, std::exchange(position, next), next);
        PlayAttackSound();
        co_await UnitSeconds(_lightningTime);

        PlayCustomSound();
        _glows[jump]->GetTransform().SetPosition(position);
        Show(_glows[jump], true);
        // Strikes the chosen unit directly, even if he has moved on since the link was shown.
        const ::Hit hit = DirectHit(target, {.step = 0, .hit = _hitIndex});
        Apply(hit);
        Report(hit, 1);
        co_await UnitSeconds(_glowTime);
    }
    co_await Disable(1);
}

// The hit row's volume, without its offset: a jump has no direction.
std::vector<Collider*> ChainProjectile::CollidersAround(glm::vec3 position) const {
    // Works on a copy, so the offsets in the table's row stay intact for others.
    Skill_Hit_TableData row = *_skillHitTableData;
    row.center_x = row.center_y = row.center_z = 0;
    if (row.collider_type == Consts::COLLIDER_TYPE::sphere)
        row.projectile_center_x = row.projectile_center_y = row.projectile_center_z = 0;
    return _shooter->CheckOnHitNoTribe(Query({&row, _hitIndex}, {position}));
}

ProjectileBase::Found ChainProjectile::FindTarget(glm::vec3 checkPos) {
    std::vector<Collider*> candidates = CollidersAround(checkPos);
    std::erase_if(candidates, [this](const Collider* candidate) {
        const AIModule* unit = Utils::GetAiModule(*candidate);
        return !IsEnemy(unit) || _attackPool.Contains(unit);
    });
    // Has to come before the random pick, which needs at least one candidate.
    if (candidates.empty()) return {};
    AIModule* unit = nullptr;
    const AIFindType findType =
        Utils::GetAiModule(*candidates[Random::Range(0, static_cast<int>(candidates.size()))], unit);
    // Entered when chosen, not when struck, so the next search already passes him over.
    _attackPool.Add(*unit);
    return {unit, findType};
}

void ChainProjectile::DisplayLink(int index, glm::vec3 from, glm::vec3 to) {
    const float length = glm::distance(from, to);
    Transform& link = _lightnings[index]->GetTransform();
    link.SetPosition((from + to) / 2.0f);
    link.SetRotation(LookRotation(from - to) * Euler(_rotationValue));
    // The factor is one over the link's length of five: a distance of 8 gives a scale of 1.6. It
    // grows both ways from the middle, hence the midpoint above.
    link.SetLocalScale({0.75f, 0.75f, length * 0.2f});
    if (_shooter->InfinityCustomBool1) {
        // The box takes the real distance as its length, so the strike covers the link from end to
        // end.
        _skillData->InitCustomData(0, 1).Box = {1.5f, 10, length};
        StrikeWithOwnSound(RowAt(_hitIndex + 1), {link.Position(), link.Rotation()});
    }
    Show(_lightnings[index], true);
}
