/*
 * Plays a skill's screen part on its own clock and passes its animation's hits and events back to
 * the hero. Init binds hero, skill and step and restarts the object; the animation then drives the
 * hits, while OnFrame feeds the time to the particles. Exit only raises a flag, which
 * OnPhysicsStep acts on.
 */
#include "combat/heroes/mechanics/CameraSkill.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/skills/SkillData.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/base/Clock.h"
#include "engine/object/Object.h"
#include "tables/battle/SkillRows.h"

void CameraSkill::Init(AIModule& hero, const std::shared_ptr<SkillData>& skill, int prograssIndex) {
    SetActive(false);
    _aIModule = &hero;
    _skillData = skill;
    _prograssIndex = prograssIndex;
    _time = 0;
    // Left on from the last showing, it would hide the object at the next physics step.
    _end = false;
    GetTransform().SetLocalPosition(_cameraPos);
    SetActive(true);
}

void CameraSkill::SetMaterial() {
    const auto particles = GetObject().GetAllInChildren<ParticleEffect>();
    _particles.assign(particles.begin(), particles.end());
}

void CameraSkill::CheckOnHit(int hitIndex) {
    const Skill_TableData* step = _skillData ? _skillData->GetSkillTableData(_prograssIndex) : nullptr;
    if (!_aIModule || !step) return;
    _aIModule->CheckOnHit({.skill = _skillData.get(),
                           .prograssIndex = _prograssIndex,
                           .hitIndex = hitIndex,
                           .aggro = step->aggro_value,
                           .projectile = HitOrigin{_aIModule->Position()}});
}

void CameraSkill::CustomUnitEvent(const std::string& arg) {
    if (_aIModule) _aIModule->CustomUnitEvent(arg);
}

// Real time goes on in a pause, too.
void CameraSkill::SetPaused(bool paused) {
    // Acts only when the pause begins or ends, so the lines below don't run in each frame.
    if (std::exchange(_isPaused, paused) == paused) return;
    if (auto* animator = Get<Animator>()) animator->speed = paused ? 0 : 1;
    for (ParticleEffect* particles : GetObject().GetAllInChildren<ParticleEffect>(true))
        particles->SetPaused(paused);
}

void CameraSkill::OnFrame() {
    const CombatControllerBase* battle = GameManager::CurrentBattle();
    SetPaused(battle && battle->IsPause());
    // Leaves before the time is added: paused at 1.5 seconds, the effect resumes at 1.5.
    if (_isPaused) return;
    for (ParticleEffect* particles : _particles) {
        if (!particles) continue;
        // Begins with the present overrides, so that replacing them keeps the other values.
        MaterialValues values = particles->Overrides();
        values.SetFloat("_TimeValue", _time);
        particles->SetOverrides(std::move(values));
    }
    _time += Clock::UnscaledDeltaTime();
}

void CameraSkill::OnPhysicsStep() {
    if (_end) SetActive(false);
}
