/*
 * Works out whom a hit strikes. AttackResults first has AttackResultsNoTribe place the hit's
 * volume in the world and gather the colliders in it, using HitShape::Of for offset and size.
 * TribeAndAngleCheck then goes through them in order and keeps the units on the right side and
 * inside the angle, up to the hit's maximum. A hit without a row or with tg_none yields no volume
 * and so no targets.
 */
#include "combat/skills/SkillData.h"

#include "combat/skills/HitShape.h"
#include "combat/units/AIModule.h"
#include "combat/units/UnitHelpers.h"
#include "core/Consts.h"
#include "engine/object/Object.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/SphereCollider.h"
#include "tables/battle/PvpBattle.h"
#include "tables/battle/SkillHitRows.h"

using Consts::APPLY_TARGET;

namespace {

// Negative for a volume that has none.
float BodyRadiusOf(const Collider& collider) {
    if (const auto* capsule = dynamic_cast<const CapsuleCollider*>(&collider)) return capsule->Radius();
    if (const auto* sphere = dynamic_cast<const SphereCollider*>(&collider)) return sphere->Radius();
    return -1;
}

bool IsOnStruckSide(APPLY_TARGET target, const AIModule& attacker, const AIModule& unit, bool tribesInPvp) {
    switch (target) {
        // Leaves out the attacker, whom tg_friendwithme does not exclude.
        case APPLY_TARGET::tg_friend: return &unit != &attacker && attacker.FriendlyTribeCheck(unit, false);
        case APPLY_TARGET::tg_friendwithme: return attacker.FriendlyTribeCheck(unit, false);
        case APPLY_TARGET::tg_enemy:
            if (!PvpBattle::IsRunning()) return attacker.AttackTribeCheck(unit, true);
            // In PvP the two sides are told apart by IsPvPEnemy; tribes count in addition only
            // when the caller asks for it.
            return unit.IsPvPEnemy != attacker.IsPvPEnemy &&
                   (!tribesInPvp || attacker.AttackTribeCheck(unit, true));
        default: return target == APPLY_TARGET::tg_all;
    }
}

}  // namespace

// In range mode the projectile_center values serve two purposes: for a sphere they are the offset,
// for a box the size.
HitShape HitShape::Of(const Skill_Hit_TableData& hit, const SkillData::SkillCustomData* custom) {
    const bool rangeMode = hit.projectile_vector_use == Consts::PROJECTILE_VECTOR_USE::range ||
                           hit.projectile_vector_use == Consts::PROJECTILE_VECTOR_USE::all;
    const glm::vec3 center(hit.center_x, hit.center_y, hit.center_z);
    const glm::vec3 range(hit.projectile_center_x, hit.projectile_center_y, hit.projectile_center_z);
    const auto type = custom ? custom->CustomType : SkillData::SkillCustomType::None;

    if (hit.collider_type == Consts::COLLIDER_TYPE::sphere) {
        const float radius =
            hit.projectile_attack_radius > 0 ? hit.projectile_attack_radius : hit.sphere_radius_max;
        HitShape sphere{rangeMode ? range : center, glm::vec3(radius)};
        // Override and Charge both scale a sphere, 2 by 1.5 giving 3, but only Override moves it.
        if (type != SkillData::SkillCustomType::None) sphere.size *= custom->Scale;
        if (type == SkillData::SkillCustomType::Override) sphere.offset = custom->Center;
        return sphere;
    }
    const HitShape box{center, rangeMode ? range : glm::vec3(hit.box_x, hit.box_y, hit.box_z)};
    if (type == SkillData::SkillCustomType::Override) return {custom->Center, custom->Box};
    // Charge multiplies axis by axis: a box of (2, 1, 4) with a Box of (1.5, 1, 1) becomes (3, 1,
    // 4).
    if (type == SkillData::SkillCustomType::Charge)
        return {box.offset * custom->Center, box.size * custom->Box};
    return box;
}

SkillData::Targets SkillData::AttackResults(AIModule& attacker, const Strike& strike,
                                            const Filter& filter) const {
    const auto volume = AttackResultsNoTribe(attacker, strike);
    if (!volume) return {};
    return TribeAndAngleCheck(strike.hit->apply_target, attacker, *strike.hit, *volume, filter);
}

glm::quat SkillData::ColliderRotation(const Strike& strike) const {
    // A rotation stored for this hit and event takes precedence over the one in the row.
    const auto shown = IndicatorRotationDic.find({strike.hit->tid, strike.eventIndex});
    return shown == IndicatorRotationDic.end() ? strike.hit->ColliderRotateQuaternion() : shown->second;
}

std::optional<SkillData::Volume> SkillData::AttackResultsNoTribe(AIModule& attacker,
                                                                 const Strike& strike) const {
    if (!strike.hit || strike.hit->apply_target == APPLY_TARGET::tg_none) return std::nullopt;
    const Skill_Hit_TableData& hit = *strike.hit;
    Volume volume{.rotation = SafeRotation(strike.rotation)};
    if (hit.apply_target == APPLY_TARGET::tg_me) {
        // No physics query is needed: TribeAndAngleCheck strikes the attacker for tg_me without
        // looking at the volume.
        if (Collider* own = attacker.Get<Collider>()) volume.colliders = {own};
        return volume;
    }

    const glm::quat colliderTurn = ColliderRotation(strike);
    const glm::quat facing = strike.isProjectile ? volume.rotation : volume.rotation * colliderTurn;
    // The pivot turns the volume but not its offset, which is placed by facing alone. A negative
    // pivot counts as 0.
    volume.rotation = facing * Euler({0, std::max(hit.collider_angle_pivot, 0.0f), 0});
    const SkillCustomData* custom = GetCustomData(strike.prograssIndex, strike.hitIndex);
    // An all-zero quaternion is no rotation, so it stands for "not set" and the computed one
    // stays.
    if (custom && custom->CustomType == SkillCustomType::Override &&
        custom->Rotation != glm::quat(0, 0, 0, 0))
        volume.rotation = custom->Rotation;

    const HitShape shape = HitShape::Of(hit, custom);
    constexpr LayerMask units = Consts::Layer::LayerMaskUnit;
    if (hit.collider_type == Consts::COLLIDER_TYPE::sphere) {
        // The tables count on a sphere's offset being turned once more.
        volume.center = strike.position + facing * colliderTurn * shape.offset;
        volume.colliders = Physics::OverlapSphere(volume.center, shape.size.x, units);
    } else {
        volume.center = strike.position + facing * shape.offset;
        // The query takes half the size: (4, 2, 6) goes in as (2, 1, 3).
        volume.colliders = Physics::OverlapBox(volume.center, shape.size / 2.0f, volume.rotation, units);
    }
    // Where not all can be struck, nobody is struck through those before him. A streak ends at the last one.
    if (std::ssize(volume.colliders) >= hit.max_count)
        std::ranges::sort(volume.colliders, {}, [&](const Collider* one) {
            // Measured to the near edge of the body: a radius of 1 at distance 5 gives 4, ahead of
            // a radius of 0.2 at 4.5, which gives 4.3. Equal distances are settled by Age.
            const float way = Utils::GroundDistance(strike.position, one->GetTransform().Position());
            return std::pair(way - BodyRadiusOf(*one), one->Age());
        });
    return volume;
}

SkillData::Targets SkillData::TribeAndAngleCheck(APPLY_TARGET target, AIModule& attacker,
                                                 const Skill_Hit_TableData& hit, const Volume& volume,
                                                 const Filter& filter) {
    Targets targets;
    // Both lists grow together, so the same index means the same target in each.
    const auto strike = [&](AIModule& unit, AIFindType findType) {
        targets.units.push_back(&unit);
        targets.findTypes.push_back(findType);
        if (filter.callback) filter.callback(unit, findType);
    };
    if (target == APPLY_TARGET::tg_me) {
        if (!attacker.IsDead()) strike(attacker, AIFindType::AiModule);
        return targets;
    }
    for (const Collider* collider : volume.colliders) {
        // Counts units struck, not colliders looked at, so those that are filtered out use up no
        // place.
        if (std::ssize(targets.units) >= hit.max_count) break;
        AIModule* unit = nullptr;
        const AIFindType findType = Utils::GetAiModule(*collider, unit);
        if (!unit || unit == filter.ignore || !unit->isActive()) continue;
        if (!IsOnStruckSide(target, attacker, *unit, filter.tribeCheckInPvp)) continue;
        // Either of the two may be in the air; the lower one stands on the floor.
        const glm::vec3 floor(0, std::min(attacker.Position().y, unit->Position().y), 0);
        // With the attacker at height 5, the target at 4 and the centre at 5.5, the centre is
        // passed on at 1.5.
        if (filter.angleCheck && !CircleAngleCheck(*collider, hit, volume.rotation, volume.center - floor))
            continue;
        strike(*unit, findType);
    }
    return targets;
}

bool SkillData::CircleAngleCheck(const Collider& collider, const Skill_Hit_TableData& hit, glm::quat rotation,
                                 glm::vec3 center) {
    // The box query has already taken the rotation into account.
    if (hit.collider_type == Consts::COLLIDER_TYPE::box) return true;
    const float body = BodyRadiusOf(collider);
    // Only the target is put on the ground; the centre keeps its height.
    const glm::vec3 way = collider.GetTransform().Position() * glm::vec3(1, 0, 1) - center;
    const float distance = glm::length(way);
    if (hit.collider_angle > 0) {
        // A centre inside the target's body strikes it whatever the angle and the inner radius.
        if (distance <= body) return true;
        // A quaternion and its negative are the same rotation, hence the absolute value.
        const float cosine = std::abs(glm::dot(rotation, LookRotation(way)));
        // Rounding can push the cosine above 1, where acos gives no number. A cosine of 0.966
        // gives about 30 degrees.
        const float angle = cosine > 0.999999f ? 0 : glm::degrees(2 * std::acos(cosine));
        if (angle > hit.collider_angle) {
            // Beyond the angle the body may still reach in. The way is turned by the excess and
            // the shift compared with the radius: at distance 5, 50 degrees against 45 shifts it
            // by about 0.44, so a radius of 0.5 is struck.
            const glm::vec3 onEdge = Euler({0, hit.collider_angle - angle, 0}) * way;
            if (glm::distance(onEdge, way) > body) return false;
        }
    }
    // The inner circle spares only bodies wholly within it: with a minimum of 3 and a radius of
    // 0.5, distance 2.6 is struck and 2.4 is not.
    return hit.sphere_radius_min <= 0 || body + distance >= hit.sphere_radius_min;
}
