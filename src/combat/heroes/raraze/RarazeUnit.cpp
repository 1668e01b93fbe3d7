/*
 * Reads her ring and circle numbers from the tables, then turns named events, skills and buffs
 * into rings, strikes and costs. PassiveInit adds the breakthrough bonuses and sets up the ring
 * pool that the throws draw on. Events and her special both throw through ShootSkillA, where the
 * slot decides whose hit the ring carries. The special also turns on a discount for Skill3, which
 * the circle takes off at its end if she still points to it.
 */
#include "combat/heroes/raraze/RarazeUnit.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/heroes/kit/HeroEffects.h"
#include "combat/heroes/raraze/RarazeSpecialProjectile.h"
#include "engine/base/Numbers.h"
#include "state/stats/RuntimeStat.h"
#include "tables/battle/SkillHitRows.h"

namespace {

constexpr const char* BounceMark = "he_raraze_hit_02";

}  // namespace

// The tables come first, since InitTableData assigns the two counts and would overwrite a bonus
// added before it. With 5 bounces from the table and a bonus of 3, a ring gets 8.
void RarazeUnit::PassiveInit() {
    InitTableData();
    const BreakthroughArgs row = BreakthroughRow();
    if (Breakthrough >= 3) {
        _skillABounceCount += SaturatingCast(row.Number(3, 1, 10));
        Stats().Addtive_Skill_ActiveA_Damage.AddPlus("rarazeBreakthrough4DamageUp", row.Number(3, 0) * 100);
    }
    if (Breakthrough >= 7) {
        _specialHitCount += SaturatingCast(row.Number(7, 1, 10));
        Stats().Addtive_Skill_Special_Damage.AddPlus("rarazeBreakthrough10DamageUp", row.Number(7, 0) * 100);
    }
    _rings.Init(ringObjectPrefab, _objectPoolParent, 10, [this](RarazeRing& ring) { ring.Init(*this); });
    if (Battle()) Battle()->InitializeHitObjectCash(BounceMark, false);
}

void RarazeUnit::InitTableData() {
    using enum CharacterState;
    // A slot without skill data leaves its count at the class's default, 5 bounces or 10 blows.
    for (const auto& [slot, count] : {std::pair(Skill2, &_skillABounceCount), {Skill4, &_specialHitCount}})
        if (GetSkillData(slot)) *count = SaturatingCast(ArgsOf(slot).Custom(0, static_cast<float>(*count)));

    const Skill_Hit_TableData* passive = PassiveHit();
    const bool namesBuff = passive && !passive->buff_names.empty() && !passive->buff_names.front().empty();
    const BreakthroughArgs row = BreakthroughRow();
    _rarazePassiveBuffData =
        BuffRow(Breakthrough >= 5 ? row.Text(5, 0, "buff_raraze_01_passive_breakthrough_01")
                : namesBuff       ? passive->buff_names.front()
                                  : "buff_raraze_01_passive_01");
    _breakthrough1_ActiveBBuffData = BuffRow(row.Text(1, 0, "buff_raraze_01_activeB_breakthrough_01"));
    _breakthrough5_ActiveB_Mp_DecreseValue = row.Number(5, 0);
}

void RarazeUnit::SetUnitTimeScale(float scale) {
    NoCastUnit::SetUnitTimeScale(scale);
    // The scale is read back from the unit and multiplied by the hit lag, so 0.5 with a lag of 0.4
    // reaches the rings as 0.2.
    OnUnitTimeScaleChanged(UnitTimeScale() * HitLag());
}

void RarazeUnit::CustomUnitEvent(const std::string& arg) {
    if (arg == "activeA") ShootSkillA(CharacterState::Skill2);
    if (arg == "swapSkill") ShootSkillA(CharacterState::Skill6);
}

void RarazeUnit::ShootSkillA(CharacterState skillType) {
    RarazeRing* ring = _rings.Take();
    // When the pool hands out no ring, the throw is dropped.
    if (!ring) return;
    const glm::vec3 start = _objectPoolParent ? _objectPoolParent->GetTransform().Position() : Position();
    ring->GetTransform().SetPosition({start.x, 1, start.z});
    ring->Shoot(_skillABounceCount, skillType);
}

// The rings of her active A don't use up the circle's own blows.
void RarazeUnit::ApplySkill(const Hit& hit) {
    // The caller's hit is const, so the flag is cleared on a copy. Rings of Skill6 keep theirs.
    Hit blow = hit;
    if (hit.skill->Slot == CharacterState::Skill2) blow.hitEvent = false;
    NoCastUnit::ApplySkill(blow);
}

void RarazeUnit::SkillActive(CharacterState slot, bool stateChange) {
    NoCastUnit::SkillActive(slot, stateChange);
    // Dash gives the passive buff alone. Skill3 gives it together with its own buff, but neither
    // below the first breakthrough.
    const bool isBetterActiveB = slot == CharacterState::Skill3 && Breakthrough >= 1;
    if (isBetterActiveB || slot == CharacterState::Dash)
        GiveBuff(*this, _rarazePassiveBuffData, CharacterState::Dash);
    if (isBetterActiveB) GiveBuff(*this, _breakthrough1_ActiveBBuffData, CharacterState::Dash);
}

void RarazeUnit::NoCastSkillActive(CharacterState slot, SkillData& skill) {
    if (slot == CharacterState::Skill4) {
        AnimationAttackActiveEvent(skill, 0, 0, {.eventIndex = 0});
        // An older circle that ends after a newer one was registered leaves this discount on,
        // since it finds that she points to another.
        ActiveBreakthrough5_Buff(true);
        ShootSkillA(CharacterState::Skill2);
        ShootSkillA(CharacterState::Skill2);
    }
    NoCastUnit::NoCastSkillActive(slot, skill);
}

// A striker leaves the field when it enters Idle, and her special never takes her out of that.
Routine RarazeUnit::LeaveAsStriker() {
    co_await UnitSeconds(0.8f);
    if (GetCharacterState() == CharacterState::Idle)
        _characterState.ForceActiveStateChangeEnumEvent(CharacterState::Idle);
}

RarazeSpecialProjectile* RarazeUnit::SpecialProjectile() const { return _specialProjectile; }
void RarazeUnit::SetSpecialProjectile(RarazeSpecialProjectile* area) { _specialProjectile = area; }

void RarazeUnit::ActiveBreakthrough5_Buff(bool isOn) {
    // Below five nothing was added, so nothing has to be removed. Both branches need the same key,
    // or the discount would outlast the circle.
    if (Breakthrough < 5) return;
    const std::string key = "raraze_Breakthrough5";
    AddtiveValue& cost = Stats().Addtive_Skill_ActiveB_Decrease_Mp;
    if (isOn)
        cost.DecreaseDP(key, _breakthrough5_ActiveB_Mp_DecreseValue);
    else
        cost.RemoveMultiply(key);
    ShowSkillCost(CharacterState::Skill3);
}

void RarazeUnit::SpecialBounceAttack(glm::vec3 specialPosition) {
    StrikeFrom(CharacterState::Skill2, 1, {specialPosition});
}

void RarazeUnit::ActiveSkillABoundeParticle(glm::vec3 position) const {
    if (Battle()) Battle()->DisplayHitObject(BounceMark, position);
    HeroEffects::PlaySound("sfx_CH_raraze_01_s_skill_a_02");
}
