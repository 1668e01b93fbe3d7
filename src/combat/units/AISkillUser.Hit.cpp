/*
 * Resolves a skill's hit from the query to its effects on both sides. CheckOnHit builds a strike,
 * lets the skill find the units it reaches and runs ApplySkill for them through a callback, which
 * adds buffs and passes the blow on with HitToOther. Afterwards HitCheck settles once for the
 * whole strike what the attacker gains: charge, sound, vibration, hit lag and combo count. The
 * tribe checks answer who counts as friend or foe.
 */
#include "combat/units/AISkillUser.h"
#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/CombatComboLink.h"
#include "combat/battle/pvp/CombatControllerPvP.h"
#include "combat/skills/AnimationKeyEventReciver.h"
#include "combat/skills/SkillData.h"
#include "combat/units/ScopedCounts.h"
#include "core/GameManager.h"
#include "core/input/InputManager.h"
#include "engine/device/Device.h"
#include "engine/object/Transform.h"
#include "state/stats/RuntimeStat.h"
#include "tables/TableManager.h"
#include "tables/battle/Buff_Table.h"
#include "tables/battle/SkillHitRows.h"
#include "tables/battle/SkillRows.h"
#include "tables/battle/TeamRows.h"

namespace {

// A projectile supplies both position and rotation. Otherwise the attack position is used, or the
// attacker's own if none is given, always with the attacker's rotation. A row in the query takes
// precedence over the skill's table lookup.
SkillData::Strike StrikeOf(const HitQuery& query, const AIModule& attacker) {
    const HitOrigin place = query.projectile.value_or(
        HitOrigin{query.attackPos.value_or(attacker.Position()), attacker.Rotation()});
    return {
        .hit = query.row ? query.row : query.skill->GetSkillHitTableData(query.prograssIndex, query.hitIndex),
        .prograssIndex = query.prograssIndex,
        .hitIndex = query.hitIndex,
        .eventIndex = query.eventIndex,
        .isProjectile = query.projectile.has_value(),
        .position = place.position,
        .rotation = place.rotation};
}

// What such a mark announces can't be dashed through.
bool IsUnavoidable(const Skill_TableData& step) {
    return step.indicator_type == Consts::INDICATOR_TYPE::box_absolute ||
           step.indicator_type == Consts::INDICATOR_TYPE::circle_absolute;
}

void VibrateForHit() {
    // The device obeys the player's vibration setting; the pad call doesn't consult it here.
    if (GameManager::IsInstance() && GameManager::Instance()->UseVibration()) Device::Vibrate(100);
    if (InputManager::IsInstance()) InputManager::Instance()->PadVibration(0.15f, true);
}

}  // namespace

// In PvP the side alone decides and tribes are ignored. Elsewhere this unit's own tribe row is
// asked about the other's tid, so the answer can differ when asked the other way round. A missing
// tribe row means not friendly.
bool AISkillUser::FriendlyTribeCheck(const AIModule& other, bool thisCheck) const {
    if (thisCheck && &other == this) return false;
    if (IsPvp()) return IsPvPEnemy == other.IsPvPEnemy;
    return _tribeTableData && other.TribeTableData() &&
           _tribeTableData->HasFriendly(other.TribeTableData()->tid);
}

bool AISkillUser::AttackTribeCheck(const AIModule& other, bool thisCheck) const {
    if (thisCheck && &other == this) return false;
    if (IsPvp()) return IsPvPEnemy != other.IsPvPEnemy;
    if (!_tribeTableData || !other.TribeTableData()) return false;
    const std::string& tribe = other.TribeTableData()->tid;
    // Neutral tribes can be attacked too. Without tribe data on either side the answer is no, so
    // such a unit is neither friend nor target outside PvP.
    return _tribeTableData->HasAggressive(tribe) || _tribeTableData->HasHostile(tribe) ||
           _tribeTableData->HasNeutrality(tribe);
}

std::vector<AIModule*> AISkillUser::CheckOnHit(const HitQuery& query) {
    const SkillData::Strike strike = StrikeOf(query, *this);
    if (!strike.hit) return {};
    // A hit may make its unit drop the skill.
    const std::shared_ptr<SkillData> skill = query.skill->shared_from_this();

    // One Hit is shared by all targets of the strike; the callback changes just the target, the
    // find type and the first-hit mark. An explicit origin wins over the projectile's, and with
    // neither HitToOther falls back to the attacker's place.
    Hit hit{.skill = skill.get(),
            .prograssIndex = query.prograssIndex,
            .hitIndex = query.hitIndex,
            .origin = query.origin ? query.origin : query.projectile,
            .aggro = query.aggro,
            .needBuff = !strike.hit->buff_names.empty(),
            .useHitSound = query.useHitSound,
            .customSkillEventKey = query.customSkillEventKey,
            .particleViewTarget = query.particleViewTarget,
            .hitEvent = query.hitEvent};
    const auto apply = [&](AIModule& target, AIFindType findType) {
        hit.target = &target;
        hit.findType = findType;
        ApplySkill(hit);
        // Cleared after the first target, so later ones don't replace _lastTarget in ApplySkill.
        hit.isFirstHit = false;
    };
    auto struck = skill->AttackResults(*this, strike, {.ignore = query.ignore, .callback = apply}).units;
    // Runs after the targets have been handled, with their number. For no targets it returns
    // without effect.
    HitCheck({skill.get(), query.prograssIndex, query.hitIndex, static_cast<int>(struck.size())});
    return struck;
}

// Reports the colliders inside the strike's volume without applying damage, buffs or charge. An
// absent row or volume gives an empty list.
std::vector<Collider*> AISkillUser::CheckOnHitNoTribe(const HitQuery& query) {
    const SkillData::Strike strike = StrikeOf(query, *this);
    const auto volume = strike.hit ? query.skill->AttackResultsNoTribe(*this, strike) : std::nullopt;
    return volume ? volume->colliders : std::vector<Collider*>();
}

void AISkillUser::ApplySkill(const Hit& hit) {
    const Skill_Hit_TableData* row = hit.skill->GetSkillHitTableData(hit.prograssIndex, hit.hitIndex);
    if (!row) return;
    // A multiplier of 0 marks a hit that deals no blow. It can still hand out buffs if its type is
    // buff_only, but it shows no hit object, shakes no camera and leaves _lastTarget as it was.
    if (row->skill_multiplier == 0) {
        if (row->hit_use_type == Consts::HIT_USE_TYPE::buff_only && NeedBuffCheck(hit.needBuff))
            ApplySkillAddBuff(hit, *row);
        return;
    }

    AIModule& target = *hit.target;
    _cacheMultiply = GetLastSkillMutiply(*hit.skill, hit.prograssIndex, hit.hitIndex);
    if (hit.isFirstHit) _lastTarget = &target;
    // Target-specific values go into a copy, so nothing from this target leaks into the next one's
    // hit.
    Hit blow = hit;
    blow.attacker = this;
    blow.point = target.GetHitTargetObjectPosition(hit.findType, GetTransform()).position;
    blow.hitUseType = row->hit_use_type;
    blow.sendDp = row->charge_send_dp;
    blow.hitPhysics = &row->HitPhysics();
    if (CombatControllerBase* battle = Battle()) {
        if (ShakesCamera())
            battle->CameraShakeCommander().CameraShakeStart(row->camera_effect, row->camera_power,
                                                            row->camera_time);
        // A target can force its own hit object, which then replaces the one from the row.
        battle->DisplayHitObject(target.ForceHitObjectKey.empty() ? row->Hit_Fx() : target.ForceHitObjectKey,
                                 blow.point);
    }
    blow.multiplier = HitMultiplier(blow);

    const bool canBeAvoided = !IsUnavoidable(*hit.skill->GetSkillTableData(hit.prograssIndex));
    // The damage check applies to the damage type alone; other types go straight on. A refused
    // check costs the target both buffs and blow, yet HitEffect below still runs.
    if (blow.hitUseType != Consts::HIT_USE_TYPE::damage || DamageActiveCheck(blow, canBeAvoided)) {
        if (NeedBuffCheck(hit.needBuff)) ApplySkillAddBuff(blow, *row);
        // The particle view target gets buffs and the hit effect but no blow.
        if (&target != hit.particleViewTarget) HitToOther(blow);
    }
    target.HitEffect();
}

float AISkillUser::GetLastSkillMutiply(const SkillData& skill, int prograssIndex, int hitIndex) {
    return skill.GetSkillMultiplier(prograssIndex, hitIndex, Stats().GetSkillRuntimeStat(skill.Slot));
}

// In PvP a target of higher level brings in a compensation factor: level 40 against 43 asks
// OverCompensation for 3 levels. An equal or lower target, or a battle outside PvP, leaves the
// local multiplier unchanged.
float AISkillUser::HitMultiplier(const Hit& hit) {
    const float multiplier = GetLocalMultiply(*hit.skill, *hit.target);
    const int levelsAbove = hit.target->Level() - Level();
    const auto* pvp = IsPvp() && levelsAbove > 0 ? GameManager::Instance()->CombatControllerPvp() : nullptr;
    return pvp ? multiplier * pvp->OverCompensation(levelsAbove) : multiplier;
}

void AISkillUser::ApplySkillAddBuff(const Hit& hit, const Skill_Hit_TableData& row) {
    const HitBuffDatas buffs = row.HitBuffDatas();
    for (int i = 0; i < std::ssize(buffs.BuffNameList); ++i) {
        const std::string& name = buffs.BuffNameList[i];
        const Buff_TableData* buff = TableManager::Instance()->Buff_Table().TryGetData(name);
        // The index ties a name to its own success check, so skipping an entry must not shift the
        // others. Names without a table row are passed over before success is asked.
        if (!buff || !buffs.IsSuccess(i)) continue;
        hit.target->AddBuff({.row = buff,
                             .skillInfo = GetSkillInfoFromBuffTid(name, *hit.skill),
                             .source = this,
                             .applyTarget = row.apply_target});
    }
}

// WaitCheck comes before the blow, and physics after it. Only damage hits with physics data push
// the target, measured from the hit's origin or, failing that, from this unit.
void AISkillUser::HitToOther(const Hit& hit) {
    Hit blow = hit;
    blow.attacker = this;
    const HitOrigin origin = hit.origin.value_or(HitOrigin{Position(), Rotation()});
    hit.target->WaitCheck();
    hit.target->HitFromOther(blow);
    if (hit.hitUseType == Consts::HIT_USE_TYPE::damage && hit.hitPhysics)
        HitPhysics(origin, *hit.target, *hit.hitPhysics, hit.hitPhysics->ABNORMAL_STATE);
}

void AISkillUser::HitCheck(const HitReport& report) {
    const Skill_Hit_TableData* row =
        report.skill->GetSkillHitTableData(report.prograssIndex, report.hitIndex);
    // With nobody struck, or no row, the attacker gains nothing: no charge, sound, lag or combo.
    if (report.count < 1 || !row) return;
    ChargeForHit(*report.skill->GetSkillTableData(report.prograssIndex), *row);
    Hited(report, *row);
}

void AISkillUser::ChargeForHit(const Skill_TableData& step, const Skill_Hit_TableData& row) {
    // This charge is granted once per strike. With 3 from the hit row and 2 from the step it is 5,
    // whether one unit was struck or four.
    DpChange(row.charge_dp + static_cast<float>(step.charge_dp));
    if (GetPlayState() == PlayState::Player && Battle())
        Battle()->OnChargePointEvent(Index(), row.charge_party_dp, row.charge_sp);
}

void AISkillUser::Hited(const HitReport& report, const Skill_Hit_TableData& row) {
    if (report.useSound)
        if (const auto clip =
                GetHitAudioClip(report.skill->HitAudioKey(report.prograssIndex, report.hitIndex)))
            PlayHitSound(clip);
    if (Focurs()) VibrateForHit();
    // Unlike ChargeForHit, this share grows with the number struck: 1.5 per hit and 4 units give
    // 6.
    DpChange(Stats().Current_Dp_Charge_Hit() * static_cast<float>(report.count));
    if (const float lag = row.GetHitLag(report.count); lag > 0) HitLagActive(lag);

    CombatControllerBase* battle = Battle();
    if (!battle) return;
    // Unfocused heroes add to the combo with skills but not with their normal attack, while the
    // focused hero counts with both.
    const bool countsForCombo = report.linkCheck && CharType() == Consts::CHAR_TYPE::pc &&
                                (Focurs() || report.skill->Slot != SelectNormalSkill());
    if (countsForCombo && battle->CombatComboLink()) battle->CombatComboLink()->AddCombo(report.count);
    if (Focurs()) battle->AllPlayerAutoOffAttackOrder();
}

// A new lag restarts the coroutine, so its duration replaces what was left of the old one instead
// of adding to it.
void AISkillUser::HitLagActive(float seconds) { _hitLagCoroutine.Restart(*this, HitLagIEnumerator(seconds)); }

Routine AISkillUser::HitLagIEnumerator(float seconds) {
    if (_animationKeyEventReciver) _animationKeyEventReciver->ParticlePause();
    {
        const ScopedHitLag lag(*this);
        co_await UnitSeconds(seconds);
    }
    HitLagEnd();
}

// Also called when a dash or skill interrupts, so that particles resume and waiting listeners are
// told before the new action starts. Outside hit lag it does nothing.
void AISkillUser::HitLagEnd() {
    if (!IsHitLag()) return;
    StopHitLag();
    if (_animationKeyEventReciver) _animationKeyEventReciver->ParticlePlay();
    // The event is emptied before it is raised, so listeners hear of one lag, and those added
    // meanwhile wait for the next.
    std::exchange(HitLagEndEvent, {}).Raise();
}
