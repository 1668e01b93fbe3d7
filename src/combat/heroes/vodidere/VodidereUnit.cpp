/*
 * Her heal, her whirlpools and her active B meet here. Heal is called by the "Heal" event or by
 * NoCastSkillActive, and gives each living member of the team a bubble and the healing. Whirlpools
 * report by CustomUnitEvent to the passive buff, whose value GetLocalMultiply turns into damage,
 * and CheckOnHit lets the sweep of active B stir them. PassiveInit has to come first, as it
 * fetches the skills and the buff and sets up the pool of bubbles.
 */
#include "combat/heroes/vodidere/VodidereUnit.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/heroes/kit/Conditions.h"
#include "combat/heroes/vodidere/VodidereNormalProjectile.h"
#include "combat/skills/BaseCustomBuff.h"
#include "engine/physics/Collider.h"
#include "state/stats/SkillInfo.h"
#include "tables/battle/SkillRows.h"

#include <algorithm>

void VodidereUnit::PassiveInit() {
    NoCastPresesSkillUnit::PassiveInit();
    _activeA = _skillInventory.Get(CharacterState::Skill2);
    _activeB = _skillInventory.Get(CharacterState::Skill3);
    _bubbles.Init(_bubble, &GetObject(), 0);
    if (!_passives.empty()) _passiveBuff = _passives.front().request.customBuff;
    // A buff begins with one stack.
    UnActiveNormalObject();
    if (PassiveSkill()) _buffDamage = ArgsOf(CharacterState::Passive).Custom(0, _buffDamage);
    // Works on _activeA and _activeB's slot settings, so the skills have to be fetched by now.
    ApplyBreakthroughs();
    _healChecker.Restart(*this, HealChecker());
}

void VodidereUnit::ApplyBreakthroughs() {
    using enum CharacterState;
    if (_activeA && Breakthrough >= 1) {
        _activeA->GetSkillInfo()->AddCoolTimeAddtiveValue("awaken", ArgsOf(Skill2).Breakthrough(0, 1), true);
        _activeA->UpdateMaxCoolTime();
        // As a skill without a cast, her heal now goes through NoCastSkillActive, which calls Heal
        // at once instead of leaving it to the "Heal" event.
        _noCastSkill.push_back(Skill2);
    }
    if (SkillData::SkillCustomData* special = Breakthrough >= 3 ? ChargeHit(Skill4, {}) : nullptr) {
        // One number serves three ends: the scale of the hit, the size of its particle and the
        // damage factor in GetLocalMultiply. Without a charged hit the factor stays 1.
        special->Scale = _awaken3Value = ArgsOf(Skill4).Breakthrough(0, 1);
        ScaleParticle("FX_vodidere_skill_special_01_02", _awaken3Value);
    }
    if (!IsAwaken()) return;
    const HitArgs sweep = ArgsOf(Skill3);
    SetFloat("ActiveBSpeed", sweep.Breakthrough(0, 1), true);
    _awaken6Value = sweep.Breakthrough(1, 1);
    if (PressSkillData* hold = _pressSkill.Find(Skill3))
        hold->UpdateTargerRotationSpeed(sweep.Breakthrough(2));
}

void VodidereUnit::OnEnabled() {
    NoCastPresesSkillUnit::OnEnabled();
    // The first time, before she is set up, PassiveInit starts the routine instead.
    if (IsInit) _healChecker.Restart(*this, HealChecker());
}

void VodidereUnit::Reset() {
    // Has to be read before the base call, after which she may no longer count as dead.
    const bool revives = IsDead();
    NoCastPresesSkillUnit::Reset();
    if (revives) UnActiveNormalObject();
}

void VodidereUnit::ActiveNormalObject() {
    if (_passiveBuff) _passiveBuff->SetCustomValue(1);
}

void VodidereUnit::UnActiveNormalObject() {
    if (_passiveBuff) _passiveBuff->SetCustomValue(2);
}

void VodidereUnit::CustomUnitEvent(const std::string& arg) {
    if (arg == "activeAStart") _activeAAuto.Restart(*this, ActiveAAuto());
    if (arg == "activeAEnd") _activeAAuto.Stop();
    if (arg == "NormalActive") ActiveNormalObject();
    if (arg == "NormalUnActive") UnActiveNormalObject();
    if (arg == "Heal") Heal();
}

// A skill that is cut off never reaches its last event.
Routine VodidereUnit::ActiveAAuto() {
    // The state is asked only after a frame has passed, so she turns at least once.
    do {
        TurnTowardsTarget();
        co_await NextFrame();
    } while (IsSkillPlay());
}

float VodidereUnit::GetLocalMultiply(SkillData& skill, AIModule&) {
    if (skill.Slot == CharacterState::Skill4 && Breakthrough >= 3) return _cacheMultiply * _awaken3Value;
    if (skill.Slot == CharacterState::Skill3 && IsAwaken()) return _cacheMultiply * _awaken6Value;
    const int whirlpools = _passiveBuff ? _passiveBuff->CustomValue() : 0;
    // With 0.03 for each and 3 whirlpools the factor is 1.09; with none it is 1.
    return _cacheMultiply * (_buffDamage * static_cast<float>(whirlpools) + 1);
}

std::vector<AIModule*> VodidereUnit::CheckOnHit(const HitQuery& query) {
    // Only her own sweep stirs whirlpools. A query with a projectile's origin, such as a bubble's
    // burst, goes straight to the base version. What is stirred is not added to the units
    // returned.
    if (!query.projectile && query.skill->Slot == CharacterState::Skill3)
        for (const Collider* collider : CheckOnHitNoTribe(query))
            if (const auto* found = collider->Get<FinderUnit>()) found->Active();
    return NoCastPresesSkillUnit::CheckOnHit(query);
}

void VodidereUnit::NoCastSkillActive(CharacterState slot, SkillData& skill) {
    NoCastPresesSkillUnit::NoCastSkillActive(slot, skill);
    Heal();
}

void VodidereUnit::NoCastSkillStateChangeEvent(CharacterState slot) {
    PressSkillData* hold = slot == CharacterState::Skill3 && IsAwaken() ? _pressSkill.Find(slot) : nullptr;
    if (!hold) return NoCastPresesSkillUnit::NoCastSkillStateChangeEvent(slot);
    hold->ActivePressSkill([this](float heldShare) {
        constexpr float mostBack = 0.9f;
        // The shorter the hold, the more comes back: a held share of 0.25 gives 0.75, and 0.05
        // would give 0.95 but is capped at 0.9. A full hold gives nothing.
        _activeB->CoolTimeDiscount(std::clamp(1 - heldShare, 0.0f, mostBack));
    });
}

void VodidereUnit::Heal() {
    if (!_activeA || !Battle()) return;
    const int aggro = _activeA->GetSkillTableData(0)->aggro_value;
    const bool isAlone = Battle()->PlayMode() == PlayType::Striker;
    // In Striker mode she heals herself alone.
    for (AIModule* member : isAlone ? std::vector<AIModule*>{this} : GetMyTeamList(true)) {
        if (member->IsDead()) continue;
        // Those who have left the field stand nowhere.
        if (VodidereBubble* bubble = member->ActiveInHierarchy() ? _bubbles.Take() : nullptr)
            bubble->Setup(*member, *this, {.skill = _activeA, .hitIndex = 1, .aggro = aggro});
        // Outside the test for the field, so a living member who has left it is healed all the
        // same, only without a bubble.
        ApplySkill({.skill = _activeA.get(),
                    .target = member,
                    .origin = HitOrigin{member->Position()},
                    .aggro = aggro});
        HitCheck({.skill = _activeA.get(), .count = 1});
    }
}

bool VodidereUnit::IsAnybodyHurt() const {
    return Battle() && std::ranges::any_of(Battle()->GetPlayers(IsPvPEnemy), Conditions::IsWounded);
}

std::optional<CharacterState> VodidereUnit::CheckHeal() const {
    if (_activeA && _activeA->SkillUseData.Possible() && IsAnybodyHurt()) return _activeA->Slot;
    return {};
}

Routine VodidereUnit::HealChecker() {
    while (!IsStriker()) {
        // The wait comes first, so the first look is a second after the start. For a striker the
        // routine ends, and only a restart from PassiveInit or OnEnabled would look again.
        co_await UnitSeconds(1);
        if (IsAutomatic() && !_isFollowing) CheckNeedHeal();
    }
}

void VodidereUnit::CheckNeedHeal() {
    // Goes in as a press of the button, because Heal itself does not ask whether the skill is
    // still cooling down.
    if (_activeA && !_activeA->IsCoolTime() && IsAnybodyHurt())
        SkillButtonInputDown(_activeA->Slot, false, true);
}
