/*
 * Ties threads to struck units and lets one press cut them. ApplySkill asks ThreadStacksOf what a
 * hit is worth, and AddThreadObject keeps the count in _skillBTargetDict beside a pooled thread
 * object. OnFrame looks for marked units in reach, lights or dims the Skill3 button and, for an
 * automatic unit, calls ActiveShionSkillB, the same method that a press reaches. PassiveInit has
 * to come first, as it fills the pool, the buff rows and the multipliers that the rest reads.
 */
#include "combat/heroes/shion/ShionUnit.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/heroes/kit/DamageBonus.h"
#include "combat/heroes/kit/HeroEffects.h"
#include "combat/heroes/shion/ShionSpecialEffectController.h"
#include "core/Consts.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "state/stats/RuntimeStat.h"
#include "tables/battle/BuffRows.h"

namespace {

constexpr const char* CannaKey = "CH_canna_01";

}  // namespace

void ShionUnit::PassiveInit() {
    HeroUnit::PassiveInit();
    InitSkillCoefficient();
    _threads.Init(_threadObjectPrefab, _threadObjectParent, 0,
                  [this](ShionThreadObject& thread) { thread.Init(*this); });
    // Runs on the battle instead of on her, so that the wait doesn't hang on her own object.
    // Without a battle neither the Canna bonus nor the first drawing of the button is started
    // here.
    if (Battle()) Battle()->StartRoutine(WithCannaPassiveInit());
    // The table holds a fraction and the stat takes percent: 0.15 is added as 15.
    if (Breakthrough >= 3)
        Stats().Addtive_Skill_ActiveA_Damage.AddPlus("shion_breakthrough_3_buff",
                                                     BreakthroughRow().Number(3, 0) * 100);
}

void ShionUnit::InitSkillCoefficient() {
    _shionBuffData = BuffRow(Breakthrough >= 1 ? "buff_shion_01_passive_breakthrough_buff_01"
                                               : "buff_shion_01_passive_buff_01");
    _breakthrough_5_Attack_Buff = BuffRow("buff_shion_01_activeB_breakthrough_buff_01");
    _threadDummyDebuff = BuffRow("debuff_shion_01_dummy_01");
    _cannaBuffData = BuffRow("buff_shion_01_passive_canna_01");
    _cannaAttackMul = ArgsOf(CharacterState::Passive).Custom(0, _cannaAttackMul);
    const HitArgs cut = ArgsOf(CharacterState::Skill3);
    // Slot i holds the multiplier for i + 1 stacks, and CutThread reads it back with Stack - 1.
    for (int i = 0; i < std::ssize(_skillBMulValue); ++i) _skillBMulValue[i] = cut.Custom(i);
    _special_boss_addDamage_Value = ArgsOf(CharacterState::Skill4).Custom(0, _special_boss_addDamage_Value);
    _breakthrough_5_Special_DamageUp_Value =
        BreakthroughRow().Number(5, 0, _breakthrough_5_Special_DamageUp_Value);
}

// By then the whole team is there. She herself may be on the bench.
Routine ShionUnit::WithCannaPassiveInit() {
    co_await EndOfFrame();
    InitAttackStatToCanna();
    // OnFrame redraws the button only on a change, so the initial dimmed state has to be drawn
    // once here.
    ShowActiveBUsable();
}

bool ShionUnit::ActiveCanna() const { return FindTeamMate(CannaKey); }

void ShionUnit::InitAttackStatToCanna() {
    const AIModule* canna = FindTeamMate(CannaKey);
    if (!canna || !canna->GetRuntimeStat()) return;
    // A snapshot: with 2000 attack and a share of 0.1 she gets 200, and later changes of Canna's
    // attack don't reach her until this runs again.
    Stats().Addtive_Attack.AddPlus("PassiveAddAttackToCanna",
                                   canna->Stats().Current_Attack() * _cannaAttackMul);
    GiveBuff(*this, _cannaBuffData, CharacterState::Passive);
}

void ShionUnit::ActiveEvent(bool active) {
    HeroUnit::ActiveEvent(active);
    // Before IsInit the buff row and the share aren't loaded yet. Outside PvP the one call from
    // WithCannaPassiveInit has to do.
    if (active && IsInit && IsPvp()) InitAttackStatToCanna();
}

void ShionUnit::SkillAnimationExitEvent(int prograss, bool end) {
    HeroUnit::SkillAnimationExitEvent(prograss, end);
    ForgetStep();
}

void ShionUnit::SkillAnimationSoftExitEvent(SkillData& skill, int prograss, bool end) {
    HeroUnit::SkillAnimationSoftExitEvent(skill, prograss, end);
    ForgetStep();
}

// Both exits and a forced disposal end here. If one left the step's memory standing, the next step
// would give neither the buff nor threads to units already noted.
void ShionUnit::ForgetStep() {
    _isGetBuffAfterAttack = false;
    _hitThreadStackUnit.clear();
}

void ShionUnit::HitCheck(const HitReport& report) {
    HeroUnit::HitCheck(report);
    // The count is tested first, so a miss doesn't use up the step's one buff and a later hit of
    // the same step can still earn it.
    if (report.count > 0 && !std::exchange(_isGetBuffAfterAttack, true))
        GiveBuff(*this, _shionBuffData, CharacterState::Passive);
}

void ShionUnit::ApplySkill(const Hit& hit) {
    // Judged anew for each target and before the base applies the hit, so a boss and a lesser
    // enemy struck by the same skill get their own answer.
    if (hit.skill->Slot == CharacterState::Skill4)
        SetDamageBonus(hit.skill, "shion_boss_add_damage", _special_boss_addDamage_Value,
                       hit.target->IsBoss());
    HeroUnit::ApplySkill(hit);
    const int stacks = ThreadStacksOf(hit);
    // Testing the stacks first matters: a hit worth none must not enter the unit in the set, or a
    // later hit of the step that is worth some would be refused.
    if (stacks > 0 && _hitThreadStackUnit.Add(hit.target->GetObject().Id()))
        AddThreadObject(*hit.target, stacks);
}

// Stacks that this hit ties, 0 for none. Skill3 falls to the default, so the cut, which also
// passes through ApplySkill, ties no new threads.
int ShionUnit::ThreadStacksOf(const Hit& hit) const {
    const int step = hit.skill->PrograssIndex;
    switch (hit.skill->Slot) {
        case CharacterState::Skill1: return step == 4 ? 1 : 0;
        case CharacterState::Skill2:
            // The conditional binds last, so the whole chain of || is its condition. Step 0 counts
            // only from breakthrough 3 on.
            return step == 1 || step == 2 || (step == 0 && Breakthrough >= 3) ? 1 : 0;
        case CharacterState::Skill4: return hit.hitIndex == 1 && Breakthrough >= 7 ? 4 : 0;
        default: return 0;
    }
}

// What one hit of the special finds counts for those after it.
std::vector<AIModule*> ShionUnit::CheckOnHit(const HitQuery& query) {
    auto struck = HeroUnit::CheckOnHit(query);
    if (query.skill->Slot == CharacterState::Skill4)
        SetDamageBonus(query.skill, "shion_Breakthrogh_5_skillDamageUp",
                       _breakthrough_5_Special_DamageUp_Value, Breakthrough >= 5 && struck.size() == 1);
    return struck;
}

// Raises a unit's mark, creating it if needed. It works on a copy and stores that only once a
// thread object is at hand, so an empty pool leaves no mark without a thread.
void ShionUnit::AddThreadObject(AIModule& unit, int addCount) {
    if (addCount < 1 || unit.IsDead()) return;
    const int id = unit.GetObject().Id();
    ShionSkillBTargetData mark =
        _skillBTargetDict.contains(id) ? _skillBTargetDict[id] : ShionSkillBTargetData();
    if (!mark.Target) mark.Target = _threads.Take();
    if (!mark.Target) return;
    // At 8 stacks, 4 more give min(12, 10) = 10. CutThread relies on this cap, since its
    // multiplier table ends there.
    mark.Stack = std::min(mark.Stack + addCount, ShionThreadObject::MostStacks);
    _skillBTargetDict[id] = mark;
    mark.Target->UpdateThreadStack(unit, mark.Stack);
    for (int i = 0; i < addCount; ++i) GiveBuff(unit, _threadDummyDebuff, CharacterState::Skill2);
}

int ShionUnit::ThreadStacksOn(const AIModule& unit) const {
    const auto mark = _skillBTargetDict.find(unit.GetObject().Id());
    return mark == _skillBTargetDict.end() ? 0 : mark->second.Stack;
}

// An unmarked field returns at once, which spares a physics query in each frame. Otherwise units
// within 10 are gathered and those without stacks dropped, so callers may count on at least one
// stack.
std::vector<AIModule*> ShionUnit::GetActiveBUnit() const {
    if (_skillBTargetDict.empty()) return {};
    constexpr LayerMask layers = Consts::Layer::LayerMaskUnit | 1 << Consts::Layer::DetectOnlyUnit;
    const std::vector<Collider*> near = Physics::OverlapSphere(Position(), 10, layers);
    // A single one is taken for her own.
    if (near.size() == 1) return {};
    std::vector<AIModule*> units = UnitsAmong(near);
    std::erase_if(units, [this](const AIModule* unit) { return ThreadStacksOn(*unit) == 0; });
    return units;
}

void ShionUnit::OnFrame() {
    HeroUnit::OnFrame();
    if (!IsInit) return;
    const std::vector<AIModule*> marked = GetActiveBUnit();
    // Old state and new emptiness are equal just when the state flips: it was usable (true) and
    // the list is now empty (true), or it was not (false) and the list has units (false).
    if (std::exchange(_useAbleSkillB, !marked.empty()) == marked.empty()) ShowActiveBUsable();
    const auto isWorthIt = [this](const AIModule* unit) { return ThreadStacksOn(*unit) >= 2; };
    if (IsAutomatic() && !IsDead() && std::ranges::any_of(marked, isWorthIt)) ActiveShionSkillB();
}

void ShionUnit::ShowActiveBUsable() const { DimButton(CharacterState::Skill3, !_useAbleSkillB); }

void ShionUnit::SkillSelectAndActive(CharacterState slot, bool force) {
    // The cut has no animation state, so it bypasses the base's selection, and force has no effect
    // on it.
    if (slot == CharacterState::Skill3) return ActiveShionSkillB();
    HeroUnit::SkillSelectAndActive(slot, force);
}

void ShionUnit::ActiveShionSkillB() {
    SkillData* skill = GetSkillData(CharacterState::Skill3);
    const std::vector<AIModule*> marked = GetActiveBUnit();
    // All refusals come before the cost is paid. OnFrame can therefore call this without checking
    // her points itself.
    if (!skill || marked.empty() || CurrentDp() < skill->GetCostDP(*this)) return;
    DpChange(-skill->GetCostDP(*this));
    skill->SetUseCount(skill->UseCount() + 1);
    // Has to be read before the cuts, because a thread that ends can erase its mark and the stacks
    // would then read 0.
    const bool hasFullOne = std::ranges::any_of(marked, [this](const AIModule* unit) {
        return ThreadStacksOn(*unit) == ShionThreadObject::MostStacks;
    });
    for (AIModule* unit : marked) CutThread(*skill, *unit);
    if (hasFullOne && Breakthrough >= 5) GiveBuff(*this, _breakthrough_5_Attack_Buff, CharacterState::Skill3);
    HeroEffects::PlaySound("sfx_CH_shion_01_v_skill_b_0" + std::to_string(Random::Range(1, 4)));
    HeroEffects::PlaySound("sfx_CH_shion_01_s_skill_b_01");
}

void ShionUnit::CutThread(SkillData& skill, AIModule& unit) {
    // A copy, since the entry may be erased while the blow lands or the thread ends. The unit must
    // be marked: at() throws otherwise, and Stack - 1 needs at least one stack. Four stacks read
    // slot 3.
    const ShionSkillBTargetData mark = _skillBTargetDict.at(unit.GetObject().Id());
    SetDamageBonus(&skill, "skillBMulkey", _skillBMulValue[mark.Stack - 1]);
    ApplySkill({.skill = &skill, .target = &unit, .findType = AIFindType::None, .aggro = 100});
    if (_threadDummyDebuff) unit.EndBuff(_threadDummyDebuff->tid);
    if (mark.Target) mark.Target->UseEnd();
}

void ShionUnit::SkillActive(CharacterState slot, bool stateChange) {
    // Adds her full maximum before the base activates the special, so even an empty pool of points
    // is filled.
    if (slot == CharacterState::Skill4 && Breakthrough >= 7) DpChange(MaxDp());
    HeroUnit::SkillActive(slot, stateChange);
}

void ShionUnit::CustomUnitEvent(const std::string& arg) {
    Transform* effect = arg == "special" ? ShowParticle("ch_shion_special_001") : nullptr;
    if (!effect) return;
    // With a camera the effect hangs 0.75 in front of it, unrotated, and follows the view. Without
    // one it stays where it was shown, and its sequence starts all the same.
    if (const Camera* camera = Battle() ? Battle()->MainCamera() : nullptr) {
        effect->GetObject().SetParent(&camera->GetObject());
        effect->SetLocalPosition({0, 0, 0.75f});
        effect->SetLocalRotation({1, 0, 0, 0});
    }
    if (auto* sequence = effect->GetObject().Get<ShionSpecialEffectController>())
        sequence->EffectStart(*this);
}

void ShionUnit::HideSpecialThreadParticle() { HeroEffects::Show(_specialThreadObj, false); }
