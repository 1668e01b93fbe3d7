/*
 * Runs a kit in which using the first form of an active skill opens its second for a while. Hits
 * with the first forms and one hit of the normal attack earn stacks, which the second forms spend
 * on an extra hit or a team buff. Her special lays rings around the chosen hero, and a routine
 * makes them strike at a fixed pace. She also raises the burn damage of her team, once in a
 * battle.
 */
#include "combat/heroes/summer_zaziz/SummerZazizUnit.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/heroes/kit/Conditions.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "state/stats/RuntimeStat.h"
#include "state/stats/SkillInfo.h"
#include "tables/battle/BuffRows.h"

#include <algorithm>

void SummerZazizUnit::PassiveInit() {
    HeroUnit::PassiveInit();
    // Must be above zero, because the special's routine divides by it.
    _specialDamageTerm = PositiveTime(_specialDamageTerm, 1, "_specialDamageTerm of " + TableKey());
    // Counts the thresholds reached: breakthrough 0 gives entry 0, 4 gives 1 + 1 + 0 = 2, and 6
    // gives 3.
    const int entry = (Breakthrough >= 1) + (Breakthrough >= 3) + (Breakthrough >= 6);
    _burnBonus = ArgsOf(CharacterState::Passive).Breakthrough(entry);
    _skillDBuff =
        BuffRow(Breakthrough >= 1 ? "buff_zaziz_swimsuit_awaken_atkup" : "buff_zaziz_swimsuit_atkup");
    if (IsAwaken()) _specialBuff = BuffRow("buff_zaziz_swimsuit_special_awaken");
    // Her team is whole by the end of the frame. Outside PvP the bonus counts from the bench, too.
    (Battle() && !IsPvp() ? static_cast<Component&>(*Battle()) : *this).StartRoutine(PassiveInitCo());
}

Routine SummerZazizUnit::PassiveInitCo() {
    co_await EndOfFrame();
    ActivePassiveBuff();
}

void SummerZazizUnit::ActiveEvent(bool active) {
    HeroUnit::ActiveEvent(active);
    // In PvP this and the routine from PassiveInit can both reach the bonus; whichever comes first
    // gives it.
    if (active && IsInit && IsPvp()) ActivePassiveBuff();
}

void SummerZazizUnit::ActivePassiveBuff() {
    // The bonus is added to a sum, so a second pass would count it twice.
    if (std::exchange(_isPassiveCoEnd, true)) return;
    for (const AIModule* member : GetMyTeamList(true))
        if (member->GetRuntimeStat())
            member->Stats().Addtive_Status_Abnormality_Damage.AddSumPlus(NameOf(Consts::BUFF_EFFECT::burn),
                                                                         _burnBonus);
}

void SummerZazizUnit::OnSelectEvent() { ShowGauge(_maxStack, _curStack); }

void SummerZazizUnit::SetCurStack(int stacks) {
    // With a maximum of 5, a sixth stack is lost, and spending never goes below 0.
    _curStack = std::clamp(stacks, 0, _maxStack);
    UpdateGauge(_curStack);
}

void SummerZazizUnit::HitCheck(const HitReport& report) {
    HeroUnit::HitCheck(report);
    if (report.count < 1) return;
    const CharacterState slot = report.skill->Slot;
    Form* form = FormOf(slot);
    // A first form earns only with the first hit of each use, as hasHit stays set until
    // SkillActive clears it. A second form earns nothing. The normal attack earns whenever its hit
    // 3 lands.
    const bool gains = form ? slot == form->usual && !std::exchange(form->hasHit, true)
                            : slot == CharacterState::Skill1 && report.hitIndex == 3;
    if (!gains) return;
    AddStack();
    if (Breakthrough >= 3) AddStack();
}

SummerZazizUnit::Form* SummerZazizUnit::FormOf(CharacterState slot) {
    for (Form* form : {&_formA, &_formB})
        if (slot == form->usual || slot == form->other) return form;
    return nullptr;
}

void SummerZazizUnit::SkillActive(CharacterState slot, bool stateChange) {
    Form* form = FormOf(slot);
    // The computer may have chosen a form that has closed on its way to the target.
    if (form && slot == form->other && !form->isOpen) {
        // The current skill is changed first, so that it agrees with the slot handed to the base.
        SetCurrentActiveSkill(CharacterState::Skill1);
        return HeroUnit::SkillActive(CharacterState::Skill1, stateChange);
    }
    HeroUnit::SkillActive(slot, stateChange);
    if (!form) return;
    if (slot == form->usual)
        form->hasHit = false;
    else
        SpendStacksOn(slot);
    // The first form opens the second, and using the second closes it again.
    SkillChange(*form, slot == form->usual);
}

void SummerZazizUnit::SkillChange(Form& form, bool open) {
    form.isOpen = open;
    form.Select(*this, open);
    // Using the first form again while the second is open starts the time over.
    if (open)
        form.closing.Restart(*this, SkillChangeCo(form));
    else
        form.closing.Stop();
}

Routine SummerZazizUnit::SkillChangeCo(Form& form) {
    // The second form stays open for as long as the first one's cooldown lasts, which is given in
    // milliseconds: 12000 makes 12 seconds.
    co_await UnitSeconds(SkillInfoOf(form.usual)->GetCoolTime() * 0.001f);
    SkillChange(form, false);
}

void SummerZazizUnit::SpendStacksOn(CharacterState secondForm) {
    SkillData* skill = GetSkillData(secondForm);
    // With too few stacks the second form still plays, but without its extra, and the stacks are
    // kept.
    if (!skill || _curStack < _removeStack) return;
    if (secondForm == CharacterState::Skill7) {
        CheckOnHit({.skill = skill,
                    .hitIndex = Breakthrough >= 1 ? 3 : 2,
                    .aggro = 100,
                    .projectile = HitOrigin{Position(), Rotation()}});
        ShowParticle("ch_zaziz_activec_stack");
    } else {
        for (AIModule* member : LivingTeam()) member->This().AddBuff({.row = _skillDBuff, .source = this});
    }
    RemoveStack();
}

std::vector<AIModule*> SummerZazizUnit::LivingTeam() const {
    std::vector<AIModule*> team = GetMyTeamList(true);
    // Strikers and the dead get neither the buff nor a ring.
    std::erase_if(team, [](const AIModule* member) { return member->IsStriker() || member->IsDead(); });
    return team;
}

// The computer reaches the second forms only in place of a normal attack.
bool SummerZazizUnit::MayDraw(CharacterState slot, bool attacksToo) const {
    return !attacksToo || (slot != _formA.other && slot != _formB.other);
}

CharacterState SummerZazizUnit::DrawnNormalSkill() {
    // With only one second form open, that one is taken; with none, a normal attack is drawn.
    if (!_formA.isOpen) return _formB.isOpen ? _formB.other : SelectNormalSkill();
    // When both are open but the stacks don't suffice, the choice is fixed instead of weighed.
    if (!_formB.isOpen || _curStack < _removeStack) return _formA.other;
    const TeamNeed need = CheckNeedHealAndHaveBuff();
    const bool takesA = need == TeamNeed::None ? Random::Value() >= 0.5f : need == TeamNeed::Heal;
    return takesA ? _formA.other : _formB.other;
}

SummerZazizUnit::TeamNeed SummerZazizUnit::CheckNeedHealAndHaveBuff() const {
    const SkillData* activeA = GetSkillData(_formA.usual);
    for (const AIModule* member : GetMyTeamList(true)) {
        if (Conditions::FindBuff(*member, _skillDBuff)) return TeamNeed::Buff;
        if (Conditions::IsWounded(member) && activeA && !activeA->IsCoolTime()) return TeamNeed::Heal;
    }
    return TeamNeed::None;
}

void SummerZazizUnit::CustomUnitEvent(const std::string& arg) {
    if (arg == "specialOn") SpawnSpecialSkillObj();
}

void SummerZazizUnit::SpawnSpecialSkillObj() {
    // Also drops rings that no longer exist, so that the ones reused by index below are all there.
    DeActiveSpecialSkillObj();
    const AIModule* wanted = IsPvp() ? this : Battle() ? Battle()->SelectModule() : nullptr;
    if (!wanted || !_specialDamageObjPrefab) return;
    std::size_t count = 0;
    for (AIModule* member : LivingTeam()) {
        // Compared by key and not by address, so each living member with the same key gets a ring.
        if (member->TableKey() != wanted->TableKey()) continue;
        // A ring is made only when the old ones are used up. With two left over and one member to
        // cover, the first is used and the second stays off.
        if (count == _activeSpecialDamageObjList.size())
            _activeSpecialDamageObjList.emplace_back(&Instantiate(*_specialDamageObjPrefab, nullptr));
        SummerZazizSpecialProjectile& ring = *_activeSpecialDamageObjList[count++];
        ring.SetShooter(*this);
        // After SetShooter, which moves the ring to her; this puts it on the member.
        ring.SetParent(*member);
        ring.Active(true);
        if (_specialBuff)
            member->AddBuff(
                {.row = _specialBuff, .skillInfo = SkillInfoOf(CharacterState::Skill4), .source = member});
    }
    _specialProjectileCo.Restart(*this, SpecialProjectileDamageCo());
}

void SummerZazizUnit::DeActiveSpecialSkillObj() {
    std::erase_if(_activeSpecialDamageObjList, [](const auto& ring) { return !ring; });
    for (SummerZazizSpecialProjectile* ring : _activeSpecialDamageObjList) ring->Active(false);
}

Routine SummerZazizUnit::SpecialProjectileDamageCo() {
    const float during = IsAwaken() ? 15 : 10;
    // Ten seconds at a term of 0.5 make 20 hits, and 30 when she is awakened.
    int hitsLeft = SaturatingCast(during / _specialDamageTerm);
    // The term starts out full, so the first hit falls in the first pass. The loop outlasts the
    // duration while hits are owed: with frames of 0.4 seconds and a term of 1, hits come every
    // 1.2 seconds, and the tenth only at 11.2.
    for (float elapsed = 0, term = _specialDamageTerm; elapsed < during || hitsLeft > 0;) {
        elapsed += UnitDeltaTime();
        term += UnitDeltaTime();
        if (term >= _specialDamageTerm && hitsLeft > 0) {
            term = 0;
            --hitsLeft;
            // The list that comes back isn't needed; the call itself makes the ring strike.
            for (const SummerZazizSpecialProjectile* ring : _activeSpecialDamageObjList)
                if (ring && ring->IsActive()) ring->GetDamagedCharacterList();
        }
        co_await NextFrame();
    }
    DeActiveSpecialSkillObj();
}

void SummerZazizUnit::OnDisabled() {
    HeroUnit::OnDisabled();
    DeActiveSpecialSkillObj();
    // Closes open forms at once, so that she doesn't come back with a second form still on offer.
    for (Form* form : {&_formA, &_formB})
        if (form->isOpen) SkillChange(*form, false);
}
