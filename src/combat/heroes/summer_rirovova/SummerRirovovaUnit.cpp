/*
 * Decides for each skill whether it is charged or played at once, and ties her breakthroughs to
 * the charge. SkillActive sends a slot to BeginCharge or to the base; a charge ends by firing or
 * by being cancelled, and both drop its armour. A special that fires adds the buffs that
 * CheckOnHit later looks for before it weakens those she struck. Events by name bring in the rest:
 * weapon effects, sounds, the dash's cooldown and the treats, which come from one pool for each
 * kind.
 */
#include "combat/heroes/summer_rirovova/SummerRirovovaUnit.h"

#include "combat/heroes/kit/Conditions.h"
#include "combat/heroes/kit/DamageBonus.h"
#include "combat/heroes/kit/HeroEffects.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/base/Random.h"
#include "tables/battle/BuffRows.h"
#include "tables/battle/SkillRows.h"

#include <algorithm>

namespace {

void CryOneOfTwo(const char* first, const char* second) {
    HeroEffects::PlaySound(Random::Value() >= 0.5f ? first : second);
}

}  // namespace

SummerRirovovaUnit::SummerRirovovaUnit() { _selectionRules.hitLagOnlyForCooling = true; }

void SummerRirovovaUnit::PassiveInit() {
    PreChargeUnit::PassiveInit();
    InitBuffItem();
    InitTableValue();
}

void SummerRirovovaUnit::InitBuffItem() {
    const auto returnPool = Guard(this, [this](SummerRirovovaBuffItem& item) { ReturnPool(item); });
    // Sized before the pools are filled, so that none of them moves afterwards.
    _buffItemDict.resize(_buffItemList.size());
    for (int kind = 0; kind < std::ssize(_buffItemList); ++kind) {
        const auto prepare = [this, kind, returnPool](SummerRirovovaBuffItem& item) {
            // The kind is stamped on the treat, because ReturnPool finds the right pool by it.
            item.ItemDataSetting(kind, *this, returnPool);
        };
        _buffItemDict[kind].Init(_buffItemList[kind], &GetObject(), 3, prepare);
    }
}

void SummerRirovovaUnit::InitTableValue() {
    using enum CharacterState;
    const HitArgs passive = ArgsOf(Passive), special = ArgsOf(Skill4);
    _awaken1CooldownValue = passive.Breakthrough(0, _awaken1CooldownValue);
    _buffCreateProbability = passive.Custom(1, _buffCreateProbability);
    _buffCreateAwakenProbability = passive.Breakthrough(1, _buffCreateAwakenProbability);
    _awaken1SkillADamageMul = ArgsOf(Skill2).Breakthrough(0, _awaken1SkillADamageMul);
    _awaken3SkillBDamageMul = ArgsOf(Skill3).Breakthrough(0, _awaken3SkillBDamageMul);
    // This time stands with Skill1, though TakeHeadStart uses it for the two active skills.
    _awaken3QuickChargeTime = ArgsOf(Skill1).Breakthrough(0, _awaken3QuickChargeTime);
    _awaken6SpecialChargeCheckTime = special.Breakthrough(0, _awaken6SpecialChargeCheckTime);
    _awaken6SpecialDamageMul = special.Breakthrough(1, _awaken6SpecialDamageMul);

    // These rows are looked up once, so they keep to the awakening that she has now. OnChargeFired
    // and GetHaveBuff must share the same three, or her hits would not notice the buffs.
    _passiveDebuff = BuffRow(PassiveDebuffKey());
    _specialBuffs = {BuffRow(AttackBuffString()), BuffRow(DefenceBuffString()),
                     BuffRow(MoveSpeedBuffString())};
}

const char* SummerRirovovaUnit::PassiveDebuffKey() const {
    return IsAwaken() ? "debuff_vedodudir_02_awaken_passive" : "debuff_vedodudir_02_passive";
}

const char* SummerRirovovaUnit::AttackBuffString() const {
    return IsAwaken() ? "buff_rirovova_02_awaken_damage_up_01" : "buff_rirovova_02_damage_up_01";
}

const char* SummerRirovovaUnit::DefenceBuffString() const {
    return IsAwaken() ? "buff_rirovova_02_awaken_defence_up_01" : "buff_rirovova_02_defence_up_01";
}

const char* SummerRirovovaUnit::MoveSpeedBuffString() const {
    return IsAwaken() ? "buff_rirovova_02_awaken_move_speed_up_01" : "buff_rirovova_02_move_speed_up_01";
}

float SummerRirovovaUnit::BuffCreateProbability() const {
    // With the defaults, the chance rises from 0.3 to 0.7 at the third breakthrough.
    return Breakthrough >= 3 ? _buffCreateAwakenProbability : _buffCreateProbability;
}

void SummerRirovovaUnit::CustomUnitEvent(const std::string& arg) {
    if (arg == "weaponEffect_01") WeaponEffect(0);
    if (arg == "weaponEffect_02") WeaponEffect(1);
    if (arg == "weaponEffect_03") WeaponEffect(2);
    if (arg == "dashCooltime") DashCooltimeClear();
    if (arg == "buffItem") SpawnBuffItem();
    // A name that ends in 01-02 stands for a pair of sounds, of which one is drawn.
    if (arg == "sfx_CH_vedodudir_02_v_skill_a_02_01-02")
        CryOneOfTwo("sfx_CH_vedodudir_02_v_skill_a_02_01", "sfx_CH_vedodudir_02_v_skill_a_02_02");
    if (arg == "sfx_CH_vedodudir_02_v_skill_b_02_01-02")
        CryOneOfTwo("sfx_CH_vedodudir_02_v_skill_b_02_01", "sfx_CH_vedodudir_02_v_skill_b_02_02");
}

void SummerRirovovaUnit::WeaponEffect(int index) const {
    if (index < std::ssize(_chargeAttackEffect)) HeroEffects::Switch(_chargeAttackEffect[index], true);
}

void SummerRirovovaUnit::DashCooltimeClear() {
    // Below the first breakthrough the pointer stays null and the event does nothing.
    if (SkillData* dash = Breakthrough >= 1 ? GetSkillData(CharacterState::Dash) : nullptr)
        dash->CoolTimeClear();
}

void SummerRirovovaUnit::SkillActive(CharacterState slot, bool stateChange) {
    const SkillData* skill = GetActiveSkillData();
    if (!skill) return;
    // A striker never charges, and the special is charged only under Focurs(). What may not charge
    // goes straight to the base.
    const bool mayCharge = !IsStriker() && (Focurs() || slot != CharacterState::Skill4);
    if (mayCharge && _preChargeSkill.Contains(slot)) {
        // While the skill's animation plays, a further call is dropped. While a charge is running,
        // the call passes on to the base instead of starting a second charge.
        if (skill->IsAniPlay) return;
        if (!IsCharging()) return BeginCharge(slot, stateChange);
    }
    HeroUnit::SkillActive(slot, stateChange);
}

void SummerRirovovaUnit::BeginCharge(CharacterState slot, bool stateChange) {
    StartCharge(slot, stateChange,
                {.fire = [this, slot] { OnChargeFired(slot); },
                 .onStart = [this] { SuperArmorOn(); },
                 .disCountChargeTime = TakeHeadStart(slot)});
}

void SummerRirovovaUnit::SuperArmorOn() {
    // The armour lasts as long as the optional holds it. Emplacing ends one that is left over
    // before the new one begins, so they don't pile up.
    if (Breakthrough >= 1) _chargeArmour.emplace(*this);
}

// Returns the seconds that count as already charged. With a full time of 1.5 and a quick time of
// 0.1 that is 1.4, which leaves 0.1 to wait.
float SummerRirovovaUnit::TakeHeadStart(CharacterState slot) {
    const float full = _preChargeSkill[slot].MaxChargeTime;
    if (slot == CharacterState::Skill4) return IsAwaken() ? full - _awaken6SpecialChargeCheckTime : 0;
    if (!IsActiveAOrB(slot) || Breakthrough < 3) return 0;
    // The exchange returns the old turn and stores its opposite: the first charge gets 0, the
    // second is quick, the third gets 0 again. Both active skills share this turn, and a charge
    // that is cancelled later has used it up as well.
    return std::exchange(_awaken3QuickCharge, !_awaken3QuickCharge) ? full - _awaken3QuickChargeTime : 0;
}

void SummerRirovovaUnit::OnChargeFired(CharacterState slot) {
    SuperArmorOFF();
    // Only a special that was charged comes this way, so one that is played at once gives no
    // buffs.
    if (slot != CharacterState::Skill4) return;
    for (const Buff_TableData* row : _specialBuffs) AddBuff({.row = row, .source = this});
}

void SummerRirovovaUnit::ChargeCancle() {
    PreChargeUnit::ChargeCancle();
    SuperArmorOFF();
}

// A special that she isn't allowed to charge plays as a full one.
std::string SummerRirovovaUnit::StepAnimation(SkillData& skill, const Skill_TableData& row) {
    // Stays null for the other slots, which therefore take the base's animation unchanged.
    const PreChargeSkillData* special =
        skill.Slot == CharacterState::Skill4 ? _preChargeSkill.Find(skill.Slot) : nullptr;
    if (special && IsStriker()) return row.tid + special->GetLastAnimationKey();
    const std::string state = PreChargeUnit::StepAnimation(skill, row);
    // An empty key means that no charge led here. It is read after the base has run, so what the
    // base does to it counts.
    return special && skill.PreChargeKey.empty() && !Focurs() ? row.tid + special->GetLastAnimationKey()
                                                              : state;
}

void SummerRirovovaUnit::OnDashAccepted(bool force) {
    // The slot is settled before the charge is cancelled below. A forced dash goes by the charged
    // state even while a skill is active.
    const CharacterState slot = IsSkillActive() && !force ? CurrentActiveSkill() : _aniChargedState;
    SkillData* skill = IsActiveAOrB(slot) || slot == CharacterState::Skill4 ? GetSkillData(slot) : nullptr;
    if (!skill) return;
    if (!force) {
        skill->CoolTimeOnly();
        ChargeCancle();
    }
    // Comes after the cooldown has been started, as there would be nothing to shorten before. The
    // special pays in full.
    if (IsActiveAOrB(slot) && Breakthrough >= 1) skill->CoolTimeDiscount(_awaken1CooldownValue);
}

std::vector<AIModule*> SummerRirovovaUnit::CheckOnHit(const HitQuery& query) {
    // Has to come before the base deals the hit, so that the bonus counts for this one.
    WeighChosenHit(query);
    std::vector<AIModule*> struck = PreChargeUnit::CheckOnHit(query);
    if (!GetHaveBuff()) return struck;
    // The hit of her dash strikes herself.
    for (AIModule* unit : struck)
        if (unit != this) GiveBuff(*unit, _passiveDebuff, CharacterState::Passive);
    return struck;
}

// Breakthroughs make one hit of each charged skill stronger.
void SummerRirovovaUnit::WeighChosenHit(const HitQuery& query) const {
    struct ChosenHit {
        CharacterState slot;
        int step, hit, breakthrough;
        const char* key;
        float share;
    };
    const ChosenHit chosenHits[] = {
        {CharacterState::Skill2, 1, 2, 1, "summerVedodudirActiveAMul", _awaken1SkillADamageMul},
        {CharacterState::Skill3, 1, 3, 3, "summerVedodudirActiveBMul", _awaken3SkillBDamageMul},
        {CharacterState::Skill4, 0, 8, 6, "summerVedodudirSpecialMul", _awaken6SpecialDamageMul}};
    const auto chosen = std::ranges::find(chosenHits, query.skill->Slot, &ChosenHit::slot);
    if (chosen == std::end(chosenHits)) return;
    const bool isChosen = query.prograssIndex == chosen->step && query.hitIndex == chosen->hit;
    // This is called for the other hits of these skills too, with false, so that the bonus doesn't
    // stay on. At the first breakthrough, hit 2 in step 1 of Skill2 gets its share, and hit 3
    // switches it off again.
    SetDamageBonus(query.skill, chosen->key, chosen->share, isChosen && Breakthrough >= chosen->breakthrough);
}

bool SummerRirovovaUnit::GetHaveBuff() const {
    // One of the three is enough, so her hits weaken until the last has run out.
    return std::ranges::any_of(
        _specialBuffs, [this](const Buff_TableData* row) { return Conditions::FindBuff(*this, row); });
}

void SummerRirovovaUnit::SpawnBuffItem() {
    // At a chance of 0.3, a draw of 0.25 drops a treat and one of 0.42 doesn't.
    if (_buffItemDict.empty() || Random::Value() > BuffCreateProbability()) return;
    // The kind is used as an index, so the upper bound must not be drawn itself.
    const int kind = Random::Range(0, static_cast<int>(_buffItemDict.size()));
    if (SummerRirovovaBuffItem* item = GetPoolItem(kind))
        item->SpawnItem(_buffSpawnPos ? _buffSpawnPos->GetTransform().Position() : Position());
}

void SummerRirovovaUnit::ClearDebuffToBuffItem() {
    if (Breakthrough >= 3) Conditions::EndDebuffs(*this);
}
