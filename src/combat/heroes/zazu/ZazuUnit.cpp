/*
 * Turns animation events into Zazu's skill: "timestopstart" and "timestopend" hold and release the
 * battle's time, "on" and "off" switch her glow and looping particles, and "camera" shows the
 * camera effect. A hold consists of a flag, a stop given to the battle under her object's id, and
 * a watch routine that ends it after a while. ReleaseTime undoes all three, and disabling, death
 * and a disposed skill go through it as well. PassiveInit applies her breakthroughs and picks one
 * passive.
 */
#include "combat/heroes/zazu/ZazuUnit.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/heroes/kit/DamageBonus.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/base/Clock.h"
#include "state/stats/RuntimeStat.h"
#include "tables/battle/SkillHitRows.h"

namespace {

// The first of them plays those below it. Without the loop they run out by themselves.
void LoopParticles(const std::vector<Ref<ParticleEffect>>& effects, bool loop) {
    for (ParticleEffect* effect : effects)
        if (effect) effect->loop = loop;
    if (loop && !effects.empty() && effects.front()) effects.front()->Play();
}

}  // namespace

void ZazuUnit::PassiveInit() {
    const BreakthroughArgs row = BreakthroughRow();
    if (Breakthrough >= 7) {
        Stats().Addtive_Skill_ActiveA_Decrease_Mp.DecreaseDP("zazuA", row.Number(7, 0));
        Stats().Addtive_Skill_ActiveB_Decrease_Mp.DecreaseDP("zazuA", row.Number(7, 0));
    }
    AddFirstPassiveThatLands();
    if (Battle()) Battle()->AddCameraSkill(_cameraSkillKey);
    if (Breakthrough >= 5)
        SetDamageBonus(GetSkillData(CharacterState::Skill4), "zazuBreak", row.Number(5, 0));
    HeroEffects::SetGlowColour(*this, _glowColour);
    _specialEffect.Init(*this, Renderers(), "_EmissionLerp");
}

// Tries the buff names of the hit row in order and keeps the first that AddNamedPassive really
// adds; once _passives has an entry, the rest are skipped. Clearing it first lets a second run
// choose anew instead of finding the list full.
void ZazuUnit::AddFirstPassiveThatLands() {
    _passives.clear();
    const Skill_Hit_TableData* hit = PassiveHit();
    if (!hit) return;
    for (const std::string& name : hit->HitBuffDatas().BuffNameList)
        if (_passives.empty()) AddNamedPassive(name);
}

void ZazuUnit::OnEnabled() {
    HeroUnit::OnEnabled();
    _specialEffect.Switch(false);
    // Her other form lasts while she is off the field, but its effects don't.
    if (IsSkillChange) SetForm(true);
}

void ZazuUnit::OnDisabled() {
    HeroUnit::OnDisabled();
    ReleaseTime();
}

void ZazuUnit::StatDeathEvent() {
    ReleaseTime();
    HeroUnit::StatDeathEvent();
}

void ZazuUnit::CustomUnitEvent(const std::string& arg) {
    if (arg == "timestopstart") HoldTime();
    if (arg == "timestopend") ReleaseTime();
    if (arg == "on") SetForm(true);
    if (arg == "off") SetForm(false);
    if (arg == "camera") ShowCameraSkill();
}

void ZazuUnit::ShowCameraSkill() {
    if (Breakthrough >= 5) DpChange(99999);
    if (Battle())
        Battle()->ShowCameraSkill(_cameraSkillKey, *this, _skillInventory.Get(CharacterState::Skill4), 0);
}

void ZazuUnit::HoldTime() {
    if (!Battle() || IsDead() || !ActiveInHierarchy()) return;
    _holdsTime = true;
    Battle()->TimeStopStart(std::to_string(GetObject().Id()));
    _timeWatch.Restart(*this, WatchHeldTime());
}

// The effect never says its last word if it is hidden, or taken over by the Zazu of the other side.
Routine ZazuUnit::WatchHeldTime() {
    constexpr float LongestStop = 4;
    // Time counts only while the battle isn't paused, so a pause of ten seconds leaves the four
    // seconds untouched. The end of the game cuts the wait short.
    for (float time = 0; time < LongestStop && Battle() && !Battle()->GameEnd;) {
        if (!Battle()->IsPause()) time += Clock::AwakeDeltaTime();
        co_await NextFrame();
    }
    ReleaseTime();
}

void ZazuUnit::ReleaseTime() {
    _timeWatch.Stop();
    // The flag is cleared before the battle is told, so one hold is ended once, however many of
    // the callers come by.
    if (std::exchange(_holdsTime, false) && Battle()) Battle()->TimeStopEnd(std::to_string(GetObject().Id()));
}

void ZazuUnit::SetForm(bool on) {
    LoopParticles(_inParticles, on);
    _specialEffect.Fade(on);
}

void ZazuUnit::OutParticleStart() { LoopParticles(_outParticles, true); }

void ZazuUnit::OutParticleStop(bool stop) {
    LoopParticles(_outParticles, false);
    if (stop && !_outParticles.empty() && _outParticles.front()) _outParticles.front()->Stop();
}
