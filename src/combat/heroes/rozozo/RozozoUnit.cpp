/*
 * Ties a gauge, two supporting skills and a held attack together. HitCheck fills the gauge from
 * Skill1, and AnimationAttackActiveEvent spends it on Skill2 or cleanses for Skill3. The hold is
 * shared with its script through IsHoldAttack, IsHoldAttackParticleOn and HoldEnd, and CloseStep
 * reads the hold's state to decide whether a step may close. The remaining methods steer automatic
 * play: which skill the team needs, and how far she may stray from the played hero.
 */
#include "combat/heroes/rozozo/RozozoUnit.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/heroes/kit/Conditions.h"
#include "combat/heroes/kit/DamageBonus.h"
#include "combat/heroes/kit/HeroEffects.h"
#include "combat/skills/ParticlePlayData.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "tables/battle/BuffRows.h"

namespace {

constexpr const char* HoldLoopParticle = "CH_rozozo_normal_02_loop";

}  // namespace

void RozozoUnit::Init() {
    HeroUnit::Init();
    RotationSpeed = 100;
}

void RozozoUnit::PassiveInit() {
    HeroUnit::PassiveInit();
    const HitArgs passive = ArgsOf(CharacterState::Passive);
    // Below breakthrough 3 the factor is 1 and both gains stay as the passive gives them. From
    // there on, a factor of 1.5 would turn a gain of 10 into 15.
    const float gain = Breakthrough >= 3 ? passive.Breakthrough(0, 1) : 1;
    _normalAddGaugeValue = passive.Custom(0, _normalAddGaugeValue) * gain;
    _normalChargeAddGaugeValue = passive.Custom(1, _normalChargeAddGaugeValue) * gain;
    _rozozoMaxValue = passive.Custom(2, _rozozoMaxValue);
    _healMulValue = passive.Custom(3, _healMulValue);
    _normalChargeMaxHitCount = SaturatingCast(passive.Custom(4, 5));
    if (SkillData* heal = Breakthrough >= 3 ? GetSkillData(CharacterState::Skill2) : nullptr)
        heal->MaxCoolTime *= ArgsOf(CharacterState::Skill2).Breakthrough(0, 1);
    // Shows the gauge again, now that its maximum may have changed.
    OnSelectEvent();
}

void RozozoUnit::OnDisabled() {
    HeroUnit::OnDisabled();
    CustomSkillStop();
}

void RozozoUnit::StatDeathEvent() {
    HeroUnit::StatDeathEvent();
    SetWeaponParticleActive(false);
}

Buff* RozozoUnit::AddBuff(const BuffRequest& request) {
    const bool stuns = request.row && request.row->buff_effect == Consts::BUFF_EFFECT::stun;
    // A refused stun gives back nullptr, so a caller can't count on getting a buff.
    return stuns ? nullptr : HeroUnit::AddBuff(request);
}

void RozozoUnit::SetGauge(float value) {
    // The lower bound is applied last, so the gauge can't go negative even if the table gives a
    // maximum below 0.
    _rozozoGauge = std::max(std::min(value, _rozozoMaxValue), 0.0f);
    UpdateGauge(_rozozoGauge);
}

void RozozoUnit::HitCheck(const HitReport& report) {
    HeroUnit::HitCheck(report);
    if (report.skill->Slot != CharacterState::Skill1 || report.count < 1) return;
    // A held strike on 8 units with a cap of 5 and a gain of 10 adds 50. A plain attack adds its
    // gain once, however many it strikes.
    const auto counted = static_cast<float>(std::min(report.count, _normalChargeMaxHitCount));
    SetGauge(_rozozoGauge + (IsHoldAttack ? _normalChargeAddGaugeValue * counted : _normalAddGaugeValue));
}

int RozozoUnit::AnimationAttackActiveEvent(SkillData& skill, int prograssIndex, int hitIndex,
                                           const AttackEvent& event) {
    if (skill.Slot == CharacterState::Skill3) {
        Cleanse(skill);
        return 0;
    }
    if (skill.Slot != CharacterState::Skill2)
        return HeroUnit::AnimationAttackActiveEvent(skill, prograssIndex, hitIndex, event);

    // Contributions to a multiplier add to 1, so with an empty gauge she still gives the plain heal.
    SetDamageBonus(&skill, skill.SkillName(), _healMulValue * Clamp01(_rozozoGauge * 0.01f));
    // A gauge of 50 with a _healMulValue of 1 makes a bonus of 0.5, so 1.5 times the heal; past
    // 100 the gauge adds no more. The bonus has to stay until HealWaiting is done, and is removed
    // then so that the next heal starts from its own gauge.
    const int healed = HeroUnit::AnimationAttackActiveEvent(skill, prograssIndex, hitIndex, event);
    HealWaiting(skill);
    SetGauge(0);
    RemoveDamageBonus(&skill, skill.SkillName());
    // Those healed off the field aren't in this count.
    return healed;
}

void RozozoUnit::Cleanse(SkillData& skill) {
    for (const AIModule* unit : CheckOnHit({.skill = &skill})) Conditions::EndDebuffs(*unit);
    for (const AIModule* unit : HealWaiting(skill)) Conditions::EndDebuffs(*unit);
}

std::vector<AIModule*> RozozoUnit::HealWaiting(SkillData& skill) {
    std::vector<AIModule*> waiting = GetMyTeamList(false);
    // Leaves the living who are off the field. The active ones are up to CheckOnHit, and would be
    // healed twice if they stayed in the list.
    std::erase_if(waiting, [](const AIModule* member) { return member->Active() || member->IsDead(); });
    for (AIModule* member : waiting) ApplySkill({.skill = &skill, .target = member, .isFirstHit = false});
    return waiting;
}

void RozozoUnit::CustomUnitEvent(const std::string& arg) {
    // If the button was let go just before this event, IsHoldAttack is down already and the loop
    // must not start.
    if (arg == "normalHold" && IsHoldAttack) ShowHold();
    if (arg == "Stop") InputStop();
    if (arg == "ParticleOn") SetWeaponParticleActive(true);
    if (arg == "ParticleOff") SetWeaponParticleActive(false);
}

void RozozoUnit::SetWeaponParticleActive(bool isActive) { HeroEffects::Show(_weaponParticle, isActive); }

// The wait is all it does: while it runs, SkillButtonInputDown turns Skill1 away unless the press
// is forced. A restart begins the wait anew.
Routine RozozoUnit::InputStopCo() const { co_await RealSeconds(_inputStopTime); }

bool RozozoUnit::SkillButtonInputDown(CharacterState slot, bool force, bool fromAuto) {
    if (slot == CharacterState::Skill1 && !force && (IsHolding() || _inputStopCo.Running())) return false;
    return HeroUnit::SkillButtonInputDown(slot, force, fromAuto);
}

void RozozoUnit::ShowHold() {
    if (ParticlePlayData* loop = ParticleSet(HoldLoopParticle)) loop->DestroyTime = 0;
    // Hung on her, so that the stream follows as she turns and moves.
    if (Transform* loop = ShowParticle(HoldLoopParticle)) loop->GetObject().SetParent(&GetObject());
    // From here on ChargeAttackCo may strike, and CloseStep takes the step as done.
    IsHoldAttackParticleOn = _isHoldCheckToSkillPrograss = true;

    if (const auto& voices = _chargeAttackRandomVoiceList; !voices.empty())
        HeroEffects::PlaySound(voices[Random::Range(0, static_cast<int>(voices.size()))]);
    HeroEffects::PlaySound("sfx_CH_rozozo_s_normal_03_01");
}

void RozozoUnit::HoldAttackEnd() {
    HideParticle(HoldLoopParticle);
    // An inactive hero gets no end particle, but the loop is hidden and the flag cleared either
    // way.
    if (ActiveInHierarchy()) ShowParticle("CH_rozozo_normal_02_end");
    IsHoldAttackParticleOn = false;
}

void RozozoUnit::UseAIChargeAttack() {
    if (IsAutomatic()) _aiChageAttackCo.Restart(*this, NormalChageAttackCo());
}

// Has no end of its own. HoldingAttackEnd stops it through EndAIChargeAttack.
Routine RozozoUnit::NormalChageAttackCo() {
    for (;;) {
        co_await NextFrame();
        TurnTowardsTarget();
    }
}

// The hold's loop is no step of its own, and she takes aim by herself whatever the player has chosen.
bool RozozoUnit::SkillAnimationEnterEvent(const SkillStep& step) {
    if (std::exchange(ChangeRaady, false)) PerfectDefenseDisable();
    if (IsHolding() || !HeroUnit::SkillAnimationEnterEvent(step)) return false;
    if (CurrentActiveSkill() != CharacterState::Skill6) SetAutoTarget(CurrentActiveSkill());
    return true;
}

// Returns whether the step was closed. It needs the end of the animation or a step that counts as
// done, which a hold in its loop does. While IsHoldAttack is up, only step 1 of Skill1 may close.
bool RozozoUnit::CloseStep(SkillData& skill, int prograss, bool end) {
    const bool isDone = skill.PrograssEndCheck(prograss) || _isHoldCheckToSkillPrograss;
    const bool holdHasEnded = std::exchange(HoldEnd, false);
    const bool leavesLoop = prograss == 1 && skill.Slot == CharacterState::Skill1;
    if ((!end && !isDone) || (IsHoldAttack && !leavesLoop)) return false;
    // The skill goes on only if the step isn't done, no hold has just ended and it is combo time:
    // step 0 then hands over to step 1.
    if (isDone || holdHasEnded || !skill.IsComboTime)
        skill.SkillStateChange(SkillState::PlayEnd);
    else
        skill.PrograssIndex = prograss + 1;
    _isHoldCheckToSkillPrograss = false;
    return true;
}

bool RozozoUnit::StateChangerCharacterStateChangeChack(CharacterState from, CharacterState to) {
    // Another state may cut the hold off before CloseStep clears this flag. Left up, it would make
    // IsHolding turn away her next presses.
    if (from == CharacterState::Skill1) _isHoldCheckToSkillPrograss = false;
    return HeroUnit::StateChangerCharacterStateChangeChack(from, to);
}

// The cooldown is asked first, so the team is searched only for a skill that could be used. A
// skill she doesn't have counts as not ready.
bool RozozoUnit::CheckNeedHealOrDespell() const {
    const std::vector<AIModule*> team = GetMyTeamList(true);
    const auto isReady = [this](CharacterState slot) {
        return GetSkillData(slot) && !GetSkillData(slot)->IsCoolTime();
    };
    return (isReady(CharacterState::Skill2) && std::ranges::any_of(team, Conditions::IsWounded)) ||
           (isReady(CharacterState::Skill3) && std::ranges::any_of(team, Conditions::IsAfflicted));
}

RozozoUnit::Needs RozozoUnit::NeedsOfTeam() const {
    const std::vector<AIModule*> team = GetMyTeamList(true);
    const auto wounded = std::ranges::find_if(team, Conditions::IsWounded);
    // The search stops before the first wounded one. An afflicted unit listed ahead of a wounded
    // one sets both needs, one listed behind sets only heal, and with nobody wounded the whole
    // team is looked at.
    return {.heal = wounded != team.end(),
            .cleanse = std::any_of(team.begin(), wounded, Conditions::IsAfflicted)};
}

// Her choice doesn't start the wait for the next one over.
void RozozoUnit::SkillRandomSelect() { SetCurrentActiveSkill(ChooseSkill()); }

std::optional<CharacterState> RozozoUnit::SkillBeforeDraw() {
    if (IsPvp() || !BuffPassAttack() || TotalWeight() == 0) return {};
    const auto isUsable = [this](CharacterState slot) {
        return GetSkillData(slot) && GetSkillData(slot)->SkillUseData.Possible();
    };
    const Needs needs = NeedsOfTeam();
    // Healing goes before cleansing. A skill that is needed but not usable falls through to the
    // next, and the normal attack is what remains.
    if (needs.heal && isUsable(CharacterState::Skill2)) return CharacterState::Skill2;
    if (needs.cleanse && isUsable(CharacterState::Skill3)) return CharacterState::Skill3;
    return CharacterState::Skill1;
}

bool RozozoUnit::MayDraw(CharacterState slot, bool attacksToo) const {
    // Only with attacksToo does a need have to exist; without it, both skills pass like the
    // others.
    if (attacksToo && slot == CharacterState::Skill2) return NeedsOfTeam().heal;
    if (attacksToo && slot == CharacterState::Skill3) return NeedsOfTeam().cleanse;
    return true;
}

bool RozozoUnit::CheckMainCharacterDistance() const {
    const AIModule* played = Battle() ? Battle()->SelectModule() : nullptr;
    // With nobody played, or when the played hero has her own table key, she counts as near.
    // Otherwise a distance of exactly 10 is already too far.
    return !played || played->TableKey() == TableKey() || glm::distance(played->Position(), Position()) < 10;
}

bool RozozoUnit::KeepsChasing() {
    // In Follow the distance doesn't matter and the base decides. In other states, being too far
    // away gives up the chase.
    if (GetControllState() == ControllState::Follow || CheckMainCharacterDistance())
        return HeroUnit::KeepsChasing();
    AiPathUpdate(true, false);
    _movementCorotine.Forget();
    return false;
}

float RozozoUnit::RangeToTarget(const AIModule& target) const {
    // A straight distance with height included, unlike the ground distance that limits the stream.
    return glm::distance(Position(), target.HitTargetObject().Position());
}
