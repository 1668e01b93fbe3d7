/*
 * Turns attack keys from animations into hits, projectiles and ground indicators. A key is
 * resolved to a skill and a hit row, and the row then decides whether a projectile is shot or
 * targets are struck at once. A shot takes its start from the muzzle and its end from whoever
 * controls the unit. Indicators are kept in a map by key and index, which lets them be replaced,
 * advanced in time and stopped separately from the attack itself.
 */
#include "combat/units/AISkillUser.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/figures/StrikeMarks.h"
#include "combat/skills/AnimationKeyEventReciver.h"
#include "combat/skills/HitShape.h"
#include "combat/skills/SkillData.h"
#include "combat/visuals/IndicatorObject.h"
#include "engine/object/Object.h"
#include "tables/TableManager.h"
#include "tables/battle/SkillHitRows.h"
#include "tables/battle/Skill_Table.h"

namespace {

glm::vec3 CenterOfHit(const Skill_Hit_TableData& hit) { return {hit.center_x, hit.center_y, hit.center_z}; }

bool AimsWithPointer(const CombatControllerBase& battle) {
    const ControllerType type = battle.ControlleCoupler().SelectControllerState();
    return type == ControllerType::Mouse || type == ControllerType::MouseNav ||
           type == ControllerType::KeyboardMouse;
}

}  // namespace

// Empty when the key has no table entry or this unit lacks the skill it belongs to. When a value
// is returned, both of its pointers are set.
std::optional<AISkillUser::AnimationEventData> AISkillUser::GetAnimationEventData(
    std::string_view hitKey) const {
    const auto* index = TableManager::Instance()->Skill_Table().GetSkillPrograssHitIndex(hitKey);
    SkillData* skill = index ? GetSkillData(index->MainKey) : nullptr;
    return skill ? std::optional(AnimationEventData{index, skill}) : std::nullopt;
}

glm::quat AISkillUser::Rot(CharacterState) const { return Rotation(); }

// The death check is made here and not in the overload below, so a caller that already has the
// skill and goes straight there bypasses it.
int AISkillUser::AnimationAttackActiveEvent(std::string_view hitKey, const AttackEvent& event) {
    const auto data = GetAnimationEventData(hitKey);
    if (IsDead() || !data) return 0;
    return AnimationAttackActiveEvent(*data->skill, data->index->PrograssIndex, data->index->HitIndex, event);
}

// Returns how many targets were struck directly. A missing hit row, a miss and a projectile shot
// all give 0, so 0 doesn't mean that nothing happened. A summon doesn't end the event: the same
// hit row can go on to shoot or strike.
int AISkillUser::AnimationAttackActiveEvent(SkillData& skill, int prograssIndex, int hitIndex,
                                            const AttackEvent& event) {
    const Skill_Hit_TableData* hit = skill.GetSkillHitTableData(prograssIndex, hitIndex);
    if (!hit) return 0;
    const Skill_TableData& row = *skill.GetSkillTableData(prograssIndex);
    if (!row.summon_char_name.empty()) Summon(row.summon_char_name, row, *hit);
    if (!ProjectileKey(skill, *hit).empty()) {
        Shoot(skill, prograssIndex, hitIndex, event.eventIndex);
        return 0;
    }

    auto* marks = GetInChildren<StrikeMarks>();
    if (marks)
        marks->Show(*hit, HitShape::Of(*hit, skill.GetCustomData(prograssIndex, hitIndex)), Position(),
                    Rotation());
    const auto struck = CheckOnHit({.skill = &skill,
                                    .row = hit,
                                    .prograssIndex = prograssIndex,
                                    .hitIndex = hitIndex,
                                    .eventIndex = event.eventIndex,
                                    .aggro = row.aggro_value,
                                    .customSkillEventKey = event.customSkillEventKey});
    // A miss ends here, after the strike marks are shown but before the hit particle and the
    // custom event.
    if (struck.empty()) return 0;
    // What has struck all that it can stops there, and isn't seen to go through those behind.
    if (marks && std::ssize(struck) >= hit->max_count) marks->EndAt(*hit, struck.back()->Position());
    if (!event.hitDisplayEvent.empty() && _animationKeyEventReciver)
        _animationKeyEventReciver->DisplayParticle(event.hitDisplayEvent);
    if (!event.customSkillEventKey.empty()) CustomUnitEvent(event.customSkillEventKey);
    return static_cast<int>(struck.size());
}

const std::string& AISkillUser::ProjectileKey(const SkillData&, const Skill_Hit_TableData& hit) const {
    return hit.projectile_prefab;
}

// The hit centre is an offset in the unit's own space, so it is turned before being added to the
// position.
AISkillUser::Muzzle AISkillUser::UsualMuzzle(const SkillData& skill, const Skill_Hit_TableData& hit) const {
    const glm::quat turn = Rot(skill.Slot);
    return {{Position() + turn * CenterOfHit(hit), turn}};
}

// Rows using point or all take the muzzle from their own offset columns. Others take it from the
// root of the projectile's particle set, including its scale, and fall back to the hit centre if
// there is no such root.
AISkillUser::Muzzle AISkillUser::MuzzleOf(const SkillData& skill, const Skill_Hit_TableData& hit) const {
    if (hit.projectile_vector_use == Consts::PROJECTILE_VECTOR_USE::point ||
        hit.projectile_vector_use == Consts::PROJECTILE_VECTOR_USE::all) {
        const glm::quat turn = Rot(skill.Slot);
        const glm::vec3 offset(hit.projectile_center_x, hit.projectile_center_y, hit.projectile_center_z);
        return {{Position() + turn * offset, turn}};
    }
    const ParticlePlayData* marker = ParticleSet(ProjectileKey(skill, hit));
    if (!marker || !marker->Root) return UsualMuzzle(skill, hit);
    const Transform& place = marker->Root->GetTransform();
    return {{place.Position(), place.Rotation()}, place.LocalScale()};
}

void AISkillUser::Shoot(SkillData& skill, int prograssIndex, int hitIndex, int eventIndex) {
    // ShotTarget dereferences the battle without a check of its own and relies on this one.
    if (!Battle()) return;
    const Skill_Hit_TableData& hit = *skill.GetSkillHitTableData(prograssIndex, hitIndex);
    auto [muzzle, scale] = MuzzleOf(skill, hit);
    const SkillData::SkillCustomData* custom = skill.GetCustomData(prograssIndex, hitIndex);
    // Charge multiplies the muzzle's scale rather than replacing it: a marker scale of 2 with a
    // charge of 1.5 gives 3.
    if (custom && custom->CustomType == SkillData::SkillCustomType::Charge) scale *= custom->Scale;

    ProjectileBase* projectile = Battle()->GetProjectile(
        ProjectileKey(skill, hit), {.prograssIndex = prograssIndex,
                                    .hitIndex = hitIndex,
                                    .eventIndex = eventIndex,
                                    .skill = skill.shared_from_this(),
                                    .shooter = this,
                                    .shootPosition = muzzle.position,
                                    .targetPosition = ShotTarget(muzzle, hit.projectile_distance),
                                    .basePosition = muzzle.position,
                                    .baseRotation = muzzle.rotation,
                                    .baseScale = scale});
    if (projectile) OnProjectileShot(*projectile);
}

// Manual units use the pointer or the auto target, others their main target. With no target to
// use, the shot goes straight ahead from the muzzle for the full distance.
glm::vec3 AISkillUser::ShotTarget(const HitOrigin& muzzle, float distance) const {
    if (GetAiState() != AiState::Manual) {
        if (const AIModule* target = MainTarget()) return target->HitTargetObject().Position();
    } else if (AimsWithPointer(*Battle())) {
        // The pointer can shorten the shot but not lengthen or turn it. Height is zeroed out, so a
        // point 3 across and 4 ahead is 5 away: a range of 8 becomes 5, while a range of 4 stays
        // 4.
        distance = std::min(distance, glm::length((_skillEnterPoint - muzzle.position) * glm::vec3(1, 0, 1)));
    } else if (_autoTarget) {
        return _autoTargetTran ? _autoTargetTran->GetTransform().Position() : _autoTarget->Position();
    }
    return muzzle.position + muzzle.rotation * glm::vec3(0, 0, distance);
}

void AISkillUser::IndicatorActive(std::string_view hitKey, int key, int index, glm::vec2 window,
                                  int linkIndex) {
    // Done before any early return, so an old indicator in this place is stopped even if no new
    // one is shown. Overwriting its map entry alone would not call Stop.
    IndicatorOff(key, index);
    const auto data = GetAnimationEventData(hitKey);
    if (IsPvp() || !Battle() || !data) return;
    const Skill_Hit_TableData* hit =
        data->skill->GetSkillHitTableData(data->index->PrograssIndex, data->index->HitIndex);
    if (!hit) return;
    const glm::quat colliderTurn = hit->ColliderRotateQuaternion();
    // Saved before the type is checked, so the rotation is kept even for skills that show no
    // indicator. It leaves out the unit's own rotation.
    if (linkIndex >= 1) data->skill->IndicatorRotationDic[{hit->tid, linkIndex}] = colliderTurn;

    using enum Consts::INDICATOR_TYPE;
    const Consts::INDICATOR_TYPE kind =
        data->skill->GetSkillTableData(data->index->PrograssIndex)->indicator_type;
    const bool isBox = kind == box || kind == box_absolute;
    if (!isBox && kind != circle && kind != circle_absolute) return;
    IndicatorObject* indicator = Battle()->GetIndicatorObject(isBox ? "BoxIndicator" : "CircleIndicator");
    if (!indicator) return;
    const glm::quat turn = Rotation() * colliderTurn;
    const float radius = hit->sphere_radius_max;
    // Box depth and height are swapped for the indicator, so x 2, y 1, z 6 becomes (2, 6, 1).
    // Circles scale by diameter: radius 4 gives 8. Their inner radius is a fraction of the outer,
    // so 1 within 4 gives 0.25, and a zero outer radius gives 0 instead of a division by zero.
    const IndicatorArea area{
        .type = kind,
        .position = Position() + turn * CenterOfHit(*hit),
        .scale = isBox ? glm::vec3(hit->box_x, hit->box_z, hit->box_y) : glm::vec3(2 * radius),
        .rotation = turn,
        .circleAngle = isBox ? 0 : hit->collider_angle,
        .box = isBox,
        .minRadius = !isBox && radius > 0 ? std::max(hit->sphere_radius_min, 0.0f) / radius : 0};
    _indicatorObject[{key, index}] = {indicator->Init(area), window};
}

void AISkillUser::IndicatorUpdate(int key, float time) {
    for (const auto& [place, shown] : _indicatorObject) {
        // Progress is the share of the window that has passed: from 1 to 3, time 1.5 gives 0.25,
        // and times outside the window are clamped to 0 or 1. An empty window stays at 0, which
        // avoids dividing by zero.
        const float length = shown.window.y - shown.window.x;
        if (place.first == key)
            shown.object.SetPrograss(length == 0 ? 0 : Clamp01((time - shown.window.x) / length));
    }
}

// Without an index, each entry is compared with its own index, so everything under the key goes.
// Stop is called before the entry is erased because its handle is lost with it.
void AISkillUser::IndicatorOff(int key, std::optional<int> index) {
    std::erase_if(_indicatorObject, [&](const auto& entry) {
        const auto& [place, shown] = entry;
        if (place.first != key || index.value_or(place.second) != place.second) return false;
        shown.object.Stop();
        return true;
    });
}

// Each pass removes at least the first entry, so the loop ends. The map's start is read afresh
// each time because the erase invalidates the earlier iterator.
void AISkillUser::IndicatorAllOff() {
    while (!_indicatorObject.empty()) IndicatorOff(_indicatorObject.begin()->first.first);
}
