/*
 * Turns hit callbacks and animation events into team DP, buffs and pooled effects. CheckOnHit sees
 * which units were struck, while HitCheck sees only a report with their count. Active B works in
 * two steps: its hit stores the struck units in _skillBHitList, and a later "ActiveBPullAttack"
 * event strikes those same units again. The last normal blow is split likewise, since
 * "DisplayNormal4" must have found the weapon before "AttackNormal4" can strike from it.
 * "normal4End" then starts a cost cut that a timer or the next landed active A ends.
 */
#include "combat/heroes/canna/CannaUnit.h"

#include "combat/heroes/shion/ShionUnit.h"
#include "engine/base/Numbers.h"
#include "state/stats/RuntimeStat.h"
#include "tables/battle/SkillHitRows.h"
#include "tables/battle/SkillRows.h"

namespace {

constexpr const char* ShionKey = "CH_shion_01";
constexpr const char* CheapSkillKey = "cannaBreakThough4";

}  // namespace

void CannaUnit::PassiveInit() {
    HeroUnit::PassiveInit();
    InitSkillCoefficient();
    // The row's number is scaled by a hundred, so 0.15 is added as 15.
    if (Breakthrough >= 1)
        Stats().Addtive_Skill_Special_Damage.AddPlus("shionBreakthrough1DamageUp",
                                                     BreakthroughRow().Number(1, 0) * 100);
    InitPool(_threads, _threadObjectPrefab);
    InitPool(_explosions, _activeBEndParticlePrefab);
}

void CannaUnit::InitSkillCoefficient() {
    _cannaPassiveBuffData = BuffRow("buff_canna_01_passive_01");
    _breakthrough5_ActiveBDebuff = BuffRow("buff_canna_01_activeB_breakthrough_debuff_01");
    _specialDamageDownDebuff = BuffRow("debuff_canna_01_atk_down_01");

    const BreakthroughArgs row = BreakthroughRow();
    // From breakthrough 7 on both amounts rise by the same bonus: 20 and 30 with a bonus of 5
    // become 25 and 35.
    const float more = Breakthrough >= 7 ? row.Number(7, 0) : 0;
    _activeAAddMpValue = ArgsOf(CharacterState::Skill2).Custom(0) + more;
    _activeAAddMpValueInShion = ArgsOf(CharacterState::Skill2).Custom(1) + more;
    _specialAddMpValue = ArgsOf(CharacterState::Skill4).Custom(0, _specialAddMpValue);
    _activeBAddThreadCount = SaturatingCast(ArgsOf(CharacterState::Skill3).Custom(0, 1));
    _decreaseMpToBreakthogh3Value = row.Number(3, 0, _decreaseMpToBreakthogh3Value);
    _decreaseMpToBreakthogh3During = row.Number(3, 1, _decreaseMpToBreakthogh3During);
}

void CannaUnit::InitPool(HeroPool<CannaThreadObject>& pool, CannaThreadObject* prefab) {
    // Each effect gives itself back through its own end event. The callbacks hold the pool by
    // reference, so it has to be a member that lasts as long as they do.
    pool.Init(prefab, _threadObjectParent, 20, [this, &pool](CannaThreadObject& effect) {
        effect.OnEndEvent.Add(this, [&pool](CannaThreadObject& ended) { pool.Return(ended); });
    });
}

void CannaUnit::CustomUnitEvent(const std::string& arg) {
    if (arg == "ActiveBPullAttack") ActiveBPullAttack();
    if (arg == "DisplayNormal4") ThrowWeapon();
    if (arg == "AttackNormal4") StrikeWithWeapon();
    // A further "normal4End" while the cut is running starts its time over.
    if (arg == "normal4End" && Breakthrough >= 3)
        _decreaseMpToBreakthogh3Co.Restart(*this, DecreaseMpToBreakthogh4Co());
}

std::vector<AIModule*> CannaUnit::CheckOnHit(const HitQuery& query) {
    auto struck = HeroUnit::CheckOnHit(query);
    if (query.skill->Slot == CharacterState::Skill3) TieThreads(struck);
    if (query.skill->Slot == CharacterState::Skill4)
        for (AIModule* unit : struck) GiveBuff(*unit, _specialDamageDownDebuff, CharacterState::Skill4);
    return struck;
}

void CannaUnit::HitCheck(const HitReport& report) {
    HeroUnit::HitCheck(report);
    const CharacterState slot = report.skill->Slot;
    // This stands before the count check, so the special gives its DP even when it strikes nobody.
    if (slot == CharacterState::Skill4) GiveTeamDp(_specialAddMpValue);
    if (report.count < 1) return;
    if (slot == CharacterState::Skill2) {
        // A landed active A uses up the cut. One that misses has already returned above and leaves
        // the cut to its timer.
        if (_decreaseMpToBreakthogh3Co.Running()) Breakthrough3End();
        GiveTeamDp(FindTeamMate(ShionKey) ? _activeAAddMpValueInShion : _activeAAddMpValue);
    }
    GiveBuff(*this, _cannaPassiveBuffData, slot);
}

void CannaUnit::TieThreads(const std::vector<AIModule*>& struck) {
    // The list is replaced and not extended, so an active B that strikes nobody leaves the later
    // pull without targets.
    _skillBHitList.assign(struck.begin(), struck.end());
    for (AIModule* unit : struck) {
        if (Breakthrough >= 5) GiveBuff(*unit, _breakthrough5_ActiveBDebuff, CharacterState::Skill3);
        // With no thread to take, the unit still gets its debuff and stays in the list; only the
        // effect is missing.
        if (CannaThreadObject* thread = _threads.Take()) thread->SetThreadEffect(*unit);
    }
}

void CannaUnit::ActiveBPullAttack() {
    SkillData* skill = GetSkillData(CharacterState::Skill3);
    // From breakthrough 5 on the pull uses hit row 2 in place of row 1, and its sound and DP come
    // from that row too.
    const int hitIndex = Breakthrough >= 5 ? 2 : 1;
    const Skill_Hit_TableData* pull = skill ? skill->GetSkillHitTableData(0, hitIndex) : nullptr;
    if (!pull || _skillBHitList.empty()) return;

    auto* shion = dynamic_cast<ShionUnit*>(FindTeamMate(ShionKey));
    bool isHeard = false;
    // The loop walks a copy, so it holds even if a strike changes the list. Units that are gone or
    // inactive since the first hit are skipped.
    for (AIModule* unit : std::vector(_skillBHitList)) {
        if (!unit || !unit->isActive()) continue;
        // The sound plays for the first unit that is still there, so three pulled units make it
        // once.
        if (!std::exchange(isHeard, true)) PlayAttackSound(pull->tid);
        ApplySkill({.skill = skill,
                    .hitIndex = hitIndex,
                    .target = unit,
                    .findType = AIFindType::None,
                    .aggro = 100});
        if (CannaThreadObject* burst = _explosions.Take()) burst->SetExplosionEffect(*unit);
        if (shion) shion->AddThreadObject(*unit, _activeBAddThreadCount);
    }
    // The DP is charged once for the whole pull: 5 from the hit row and 10 from the skill row make
    // 15, for one unit or for four.
    DpChange(pull->charge_dp + static_cast<float>(skill->GetSkillTableData(0)->charge_dp));
}

void CannaUnit::ThrowWeapon() {
    const Transform* weapon = ShowParticle("ch_canna_normal_004");
    _normalThrowWeapon = weapon ? weapon->GetObject().Get<CannaUnitWeaponMovement>() : nullptr;
    if (_normalThrowWeapon) _normalThrowWeapon->Move(*this);
}

void CannaUnit::StrikeWithWeapon() {
    // The position is read at the moment of the blow, so it includes the slide so far. Without a
    // weapon there is no blow.
    if (_normalThrowWeapon)
        StrikeFrom(CharacterState::Skill1, 3, {_normalThrowWeapon->GetTransform().Position(), Rotation()});
}

Routine CannaUnit::DecreaseMpToBreakthogh4Co() {
    Stats().Addtive_Skill_ActiveA_Decrease_Mp.DecreaseDP(CheapSkillKey, _decreaseMpToBreakthogh3Value);
    ShowSkillCost(CharacterState::Skill2);
    co_await Seconds(_decreaseMpToBreakthogh3During);
    Breakthrough3End();
}

void CannaUnit::Breakthrough3End() {
    // Reached from the routine's own last step and from HitCheck; in the second case the stop
    // keeps the old timer from running on into a later cut.
    _decreaseMpToBreakthogh3Co.Stop();
    Stats().Addtive_Skill_ActiveA_Decrease_Mp.RemoveMultiply(CheapSkillKey);
    ShowSkillCost(CharacterState::Skill2);
}

void CannaUnit::OnDisabled() {
    HeroUnit::OnDisabled();
    // She can be disabled before the timer is over, so the cut is taken back here as well.
    if (IsInit) Stats().Addtive_Skill_ActiveA_Decrease_Mp.RemoveMultiply(CheapSkillKey);
}
