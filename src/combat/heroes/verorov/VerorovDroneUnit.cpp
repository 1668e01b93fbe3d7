/*
 * Gives both kinds of drone what they borrow from their hero: stats, level, skills, sounds and the
 * credit for kills. Init prepares the drone itself, SummonInit then ties it to her, and OnFrame
 * renews the shared values and ages the buffs. The drone keeps its buffs in a store of its own,
 * where they serve to raise its hit multiplier. Until there is a hero, the helpers that ask her
 * for something return null or false or do nothing.
 */
#include "combat/heroes/verorov/VerorovDroneUnit.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/heroes/verorov/VerorovUnit.h"
#include "combat/skills/AnimationKeyEventReciver.h"
#include "engine/base/Log.h"
#include "tables/battle/BuffRows.h"
#include "tables/battle/SkillRows.h"

void VerorovDroneUnit::Init() {
    // Without a row IsInit stays false, which also makes OnDestroyed leave out AudioPreDestroy.
    if (!BindTableRow())
        return Log::ErrorOnce("{} can't fly: there is no character \"{}\"", Name(), _tableKey);
    _animationKeyEventReciver = Get<AnimationKeyEventReciver>();
    if (_animationKeyEventReciver) _animationKeyEventReciver->Init();
    AnimationInit();
    SkillInit();
    AudioInit();
    EffectInit();
    LateAnimationInit();
    IsInit = true;
}

void VerorovDroneUnit::SummonInit(::VerorovUnit& hero) {
    _verorovUnit = &hero;
    _followTarget = &hero;
    ShareWithHero();
    OnKillEvent.Add(&hero, [&hero] { hero.OnKillEvent(); });
    // From breakthrough 3 on, her row may change both cooltimes. The present multipliers are
    // passed as the fallback values.
    if (hero.Breakthrough < 3) return;
    const BreakthroughArgs row(hero.UnitKey());
    NormalCooltimeMultiplier = row.Number(3, 0, NormalCooltimeMultiplier);
    ActiveACooltimeMultiplier = row.Number(3, 1, ActiveACooltimeMultiplier);
}

VerorovUnit* VerorovDroneUnit::VerorovUnit() const { return _verorovUnit; }

// The battle may give her other stats or another level after she has made her drones.
void VerorovDroneUnit::ShareWithHero() {
    if (!_verorovUnit) return;
    _runtimeStat = _verorovUnit->GetRuntimeStat();
    _level = _verorovUnit->Level();
    BattleStat = _verorovUnit->BattleStat;
    // She may be off the field, where her own time is another.
    if (_followTarget && UnitTimeScale() != _followTarget->UnitTimeScale())
        SetUnitTimeScale(_followTarget->UnitTimeScale());
}

void VerorovDroneUnit::Advance(Timers& timers) const {
    // After the end of the stage the timers stand still, but one that was already due remains due.
    if (Battle() && Battle()->IsEndStage) return;
    timers.normal += UnitDeltaTime();
    timers.activeA += UnitDeltaTime();
}

void VerorovDroneUnit::OnFrame() {
    ShareWithHero();
    BuffUpdate();
}

void VerorovDroneUnit::Follow() {
    if (_followTarget) SetPosition(_followTarget->Position());
}

// The drone is moved before it is switched on, so it appears beside the unit that it follows. It
// goes back to Idle before it is switched off, since a drone left in Skill3 would come out again
// with its normal attack held back.
void VerorovDroneUnit::ActiveEvent(bool active) {
    if (active)
        Follow();
    else
        ForceChangeToIdle();
    SetActive(active);
}

void VerorovDroneUnit::OnDestroyed() {
    if (IsInit) AudioPreDestroy();
}

// Keeps a buff of its own, built without the request's applyTarget, and holds one for each tid.
// The result is null even when the buff was taken, so callers can't tell success by it.
Buff* VerorovDroneUnit::AddBuff(const BuffRequest& request) {
    if (!request.row || !request.source || !request.source->GetRuntimeStat()) return nullptr;
    _buffDic.Set(request.row->tid,
                 std::make_shared<Buff>(BuffRequest{
                     .row = request.row, .skillInfo = request.skillInfo, .source = request.source}));
    return nullptr;
}

void VerorovDroneUnit::EndBuff(std::string_view buffTid) {
    // Only marks the buff. It still counts in BuffMultiplier until the next BuffUpdate removes it.
    if (const auto buff = _buffDic.Get(buffTid)) buff->ForceEnd = true;
}

void VerorovDroneUnit::BuffUpdate() {
    // The ended ones are gathered first, because removing them inside the loop would change the
    // store while it is being walked.
    std::vector<std::string> ended;
    for (const auto& [tid, buff] : _buffDic) {
        buff->SetCurrentBuffTime(buff->CurrentBuffTime() + UnitDeltaTime());
        if (buff->ForceEnd || buff->BuffTime() < buff->CurrentBuffTime()) ended.push_back(tid);
    }
    for (const std::string& tid : ended) _buffDic.Remove(tid);
}

float VerorovDroneUnit::BuffMultiplier() const {
    float sum = 0;
    for (const auto& [tid, buff] : _buffDic) sum += buff->BuffTableData().buff_skill_multiplier;
    return sum;
}

// Buffs add to the multiplier instead of scaling it: a base of 1 with buffs of 0.2 and 0.1 gives
// 1.3.
float VerorovDroneUnit::HitMultiplier(const Hit& hit) {
    return AISkillUser::HitMultiplier(hit) + BuffMultiplier();
}

void VerorovDroneUnit::SkillSelectAndActive(CharacterState slot, bool force) {
    if (Active()) AISkillUser::SkillSelectAndActive(slot, force);
}

void VerorovDroneUnit::AllWithMoveSame(bool force, SkillData& skill) {
    if (!force && _skillCancelState == SkillCancelState::AllWithMoveSame) SkillActive(skill.Slot, true);
}

std::shared_ptr<SkillData> VerorovDroneUnit::HeroSkill(CharacterState slot) const {
    return _verorovUnit ? _verorovUnit->SkillInventory().Get(slot) : nullptr;
}

// True only while the hero is in Skill6 at this moment, so a routine that runs on for longer has
// to keep the answer that it got at its start.
bool VerorovDroneUnit::IsSwapOrder() const {
    return _verorovUnit && _verorovUnit->GetCharacterState() == CharacterState::Skill6;
}

// Aiming and the spin use this, so they keep pace with the unit on the field.
float VerorovDroneUnit::FollowedDeltaTime() const {
    return _followTarget ? _followTarget->UnitDeltaTime() : UnitDeltaTime();
}

// True if at least one target was hit. A missing skill counts as a miss, and the aggro is that of
// the skill's first step whatever the hit index.
bool VerorovDroneUnit::Strike(SkillData* skill, int hitIndex) {
    if (!skill) return false;
    return !CheckOnHit(
                {.skill = skill, .hitIndex = hitIndex, .aggro = skill->GetSkillTableData(0)->aggro_value})
                .empty();
}

std::shared_ptr<AudioClip> VerorovDroneUnit::GetHitAudioClip(const std::string& key) const {
    return _verorovUnit ? _verorovUnit->GetHitAudioClip(key) : nullptr;
}

void VerorovDroneUnit::PlayHeroSound(std::string_view hitKey) const {
    if (_verorovUnit) _verorovUnit->PlayAttackSound(hitKey);
}
