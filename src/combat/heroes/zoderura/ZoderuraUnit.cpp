/*
 * Drives the skills from changes of the character state: the state hook stops the routines of the
 * slot that is left and starts those of the slot that is entered. The charge and the teleport wait
 * for animation steps by name, and the charge then runs a second routine that sweeps a box each
 * frame. The hero's waves run on the battle instead of the unit, so a change of state does not
 * stop them.
 */
#include "combat/heroes/zoderura/ZoderuraUnit.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/heroes/kit/HeroEffects.h"
#include "core/Consts.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Physics.h"
#include "tables/battle/SkillHitRows.h"
#include "tables/battle/SkillRows.h"

void ZoderuraUnit::CustomUnitEvent(const std::string&) {
    // Each call flips the flag, so the events have to come in pairs; the state hook supplies the
    // second one when a skill ends without it.
    _isCustomOn = !_isCustomOn;
    if (_isCustomOn)
        PerfectDefenseEnable();
    else
        PerfectDefenseDisable();
}

bool ZoderuraUnit::StateChangerCharacterStateChangeChack(CharacterState from, CharacterState to) {
    using enum CharacterState;
    // A change to the same state leaves before any clean-up, so running routines go on.
    if (from == to) return false;
    // A skill that was cut off between its two events would leave him unhurt for good.
    if (_isCustomOn && IsSkillSlot(from)) CustomUnitEvent({});
    if (from == Skill3) {
        HideParticle("CH_zoderura_01_skill_activeB_01_hit_01");
        _teleport.Stop();
    }
    // Rare monsters get the clean-up above but start none of the routines below.
    if (CharType() == Consts::CHAR_TYPE::rare_mon) return true;

    const CharacterState charge = IsHero() ? Skill3 : Skill4;
    // Both have to be stopped: the sweep is a routine of its own and has no end by itself.
    if (from == charge) {
        _coroutine.Stop();
        _moveAttack.Stop();
    }
    if (!GetSkillData(to)) return true;
    // The charge is tested first because its slot depends on the type. So Skill4 below is reached
    // only by the hero, and Skill3 only by the others.
    if (to == charge)
        _coroutine.Restart(*this, CustomActiveC(_skillInventory.Get(to)));
    else if (to == Skill4 && Battle())
        Battle()->StartRoutine(CustomPcSpecial(this));
    else if (to == Skill3)
        _teleport.Restart(*this, GadonSkillB());
    return true;
}

bool ZoderuraUnit::IsPlayingStep(const SkillData& skill, int step) const {
    // This relies on animator states being named after the tid of their skill row. A missing row
    // counts as not playing, so a wait on it lasts until the state hook stops the routine.
    const Skill_TableData* row = skill.GetSkillTableData(step);
    return row && _animator->CurrentState().name == row->tid;
}

Routine ZoderuraUnit::CustomActiveC(std::shared_ptr<SkillData> skill) {
    // The sweep lasts from the start of one step to the start of the next: from 0 to 1 for the
    // hero, from 1 to 2 for the monster. The hit row is checked here because the sweep
    // dereferences it unchecked.
    const int step = IsHero() ? 0 : 1;
    const Skill_Hit_TableData* row = skill->GetSkillHitTableData(step, 0);
    if (!row) co_return;
    co_await Until([&] { return IsPlayingStep(*skill, step); });
    _moveAttack.Restart(*this, VerticalMoveAttack(skill, step));
    co_await Until([&] { return IsPlayingStep(*skill, step + 1); });
    _moveAttack.Stop();
    HideParticle(row->tid);
}

Routine ZoderuraUnit::VerticalMoveAttack(std::shared_ptr<SkillData> skill, int step) {
    // The rotation is fixed when the sweep begins, while SweepBox reads the position anew each
    // frame. A turn during the charge therefore does not turn the box.
    const glm::quat rotation = Rotation() * skill->GetSkillHitTableData(step, 0)->ColliderRotateQuaternion();
    _struck.Clear();
    for (;; co_await NextFrame()) SweepBox(*skill, step, rotation);
}

void ZoderuraUnit::SweepBox(SkillData& skill, int step, glm::quat rotation) {
    const Skill_Hit_TableData& row = *skill.GetSkillHitTableData(step, 0);
    const glm::vec3 offset(row.center_x, row.center_y, row.center_z);
    const glm::vec3 center = offset.x + offset.y + offset.z > 0 ? Position() + offset : Position();
    const SkillData::Volume box{
        .colliders = Physics::OverlapBox(center, glm::vec3(row.box_x, row.box_y, row.box_z) / 2.0f, rotation,
                                         Consts::Layer::LayerMaskUnit)};
    bool hasKilled = false;
    const auto strike = [&](AIModule& enemy, AIFindType findType) {
        // The sweep meets the same enemy on many frames, and only the first meeting of a charge
        // gets past this line.
        if (!_struck.Add(enemy)) return;
        ApplySkill({.skill = &skill,
                    .prograssIndex = step,
                    .target = &enemy,
                    .findType = findType,
                    .aggro = skill.GetSkillTableData(step)->aggro_value});
        hasKilled |= enemy.IsDead();
    };
    const auto inside =
        SkillData::TribeAndAngleCheck(Consts::APPLY_TARGET::tg_enemy, *this, row, box,
                                      {.ignore = this, .callback = strike, .angleCheck = false});
    // Cleared after the whole box is done, so several kills in one frame still clear the cooldown
    // once.
    if (hasKilled && IsAwaken()) skill.CoolTimeClear();
    HitCheck({.skill = &skill, .prograssIndex = step, .count = static_cast<int>(inside.units.size())});
}

Routine ZoderuraUnit::CustomPcSpecial(Ref<ZoderuraUnit> hero) {
    constexpr float firstWave = 1.1f, betweenWaves = 0.72022f;
    // Taken before the first wait, so all waves fall where the special began. In unit time they
    // come at 1.1, about 1.82 and about 2.54 seconds.
    const glm::vec3 spot = hero->Position();
    for (int wave = 0; wave < 3; ++wave) {
        co_await hero->UnitSeconds(wave == 0 ? firstWave : betweenWaves);
        // The battle owns this routine and can outlive the hero, so the reference is tested after
        // each wait before it is used again.
        if (!hero) co_return;
        hero->BringWaveDown(wave, spot);
    }
}

void ZoderuraUnit::BringWaveDown(int wave, glm::vec3 spot) {
    SkillData& special = *GetSkillData(CharacterState::Skill4);
    if (!special.GetSkillHitTableData(0, wave)) return;
    if (wave < std::ssize(_audioNames)) HeroEffects::PlaySound(_audioNames[wave]);
    // A dead hero's wave strikes nobody, but its sound and effects still come.
    if (!IsDead())
        CheckOnHit({.skill = &special,
                    .hitIndex = wave,
                    .aggro = special.GetSkillTableData(0)->aggro_value,
                    .attackPos = spot,
                    .origin = HitOrigin{spot, Rotation()}});
    // Each wave also shows the effects of those before it: wave 2 shows hits 0, 1 and 2. The rows
    // must therefore be filled from 0 without gaps.
    for (int hit = 0; hit <= wave; ++hit)
        if (Transform* effect = ShowParticle(special.GetSkillHitTableData(0, hit)->tid))
            effect->SetPosition(spot);
}

Routine ZoderuraUnit::GadonSkillB() {
    const std::shared_ptr<SkillData> skill = _skillInventory.Get(CharacterState::Skill3);
    co_await Until([&] { return IsPlayingStep(*skill, 1); });
    // The position is read after the wait, so the monster lands by where the hero is then. The
    // table holds thousandths: a use_distance of 1500 becomes 1.5.
    if (const AIModule* hero = Battle() ? Battle()->SelectModule() : nullptr)
        TeleportNaveCheck(
            GetBackPos(*hero, static_cast<float>(skill->GetSkillTableData(1)->use_distance) * 0.001f));
}

glm::vec3 ZoderuraUnit::GetBackPos(const AIModule& unit, float distance) const {
    return unit.Position() - GetTransform().Forward() * distance;
}
