/*
 * Runs the barrage as a routine, and a buff that upgrades it while it runs. The activeAStart event
 * starts the routine, which fires at a fixed gap while she stays in Skill2; activeAEnd, disposal
 * of the skill or disabling stops it. A second routine lets go of the hold when the longest time
 * is over. The buff's coming and going sets one flag, which decides both the muzzle fire and the
 * bullet.
 */
#include "combat/heroes/reruz/ReruzUnit.h"

#include "combat/units/UnitHelpers.h"
#include "engine/base/Random.h"
#include "engine/object/Object.h"
#include "engine/render/Renderer.h"
#include "tables/BaseTable.h"
#include "tables/battle/BuffRows.h"
#include "tables/battle/SkillHitRows.h"

namespace {

// So many bullets apart, the computer asks itself whether to go on.
constexpr int BulletsPerCheck = 40;

}  // namespace

void ReruzUnit::BuffInit() {
    NoCastPresesSkillUnit::BuffInit();
    OnAddBuffEvent.Add(this, &ReruzUnit::ActiveBStart);
    OnRemoveBuffEvent.Add(this, &ReruzUnit::ActiveBEnd);
}

void ReruzUnit::PassiveInit() {
    PressSkillValueChange();
    AddOnStateChangedEvent(this, &ReruzUnit::StageChangedEvent);
    _emissionLerp.Init(*this, Renderers(), "_EmissionLerp", 4);

    if (const auto* hit = PassiveHit()) passiveBuffData = BuffRow(ItemAt(hit->buff_names, 0));
    // Without this skill the pointer stays null, and the barrage routine returns at once.
    _activeA = _skillInventory.Get(CharacterState::Skill2);
    if (!_activeA) return;
    const HitArgs barrage = ArgsOf(CharacterState::Skill2);
    _activeATime = IsAwaken() ? barrage.Breakthrough(0) : barrage.Custom(0);
    _activeAGap = barrage.CustomTime(1, _activeAGap);
}

void ReruzUnit::Reset() {
    // Read before the base class resets, since that may bring her back to life.
    const bool revives = IsDead();
    NoCastPresesSkillUnit::Reset();
    // A hero who only comes back to the field still has her buffs.
    if (!revives) return;
    _isActiveB = false;
    _emissionLerp.Switch(false);
}

void ReruzUnit::OnDisabled() {
    NoCastPresesSkillUnit::OnDisabled();
    ActiveEnd();
    _emissionLerp.Finish();
}

void ReruzUnit::CustomUnitEvent(const std::string& arg) {
    if (arg == "activeAStart") _barrage.Restart(*this, ActiveADamaged());
    if (arg == "activeAEnd") ActiveEnd();
    if (arg == "ReruzPassive") GiveBuff(*this, passiveBuffData, CharacterState::Passive);
}

void ReruzUnit::StageChangedEvent(CharacterState from, CharacterState to) {
    // Removing comes first, so that a dash straight out of a dash ends up with one handler and not
    // with none.
    if (from == CharacterState::Dash) RemoveOnInputUpEvent(CharacterState::Dash, "dash");
    if (to != CharacterState::Dash) return;
    SetDashPress(0.3f, 0.7f);
    AddOnInputUpEvent(CharacterState::Dash, "dash", [this] { DashInputEvent(); });
}

// The speeds of her dash's animation, which lingers while the button is held.
void ReruzUnit::SetDashPress(float press1, float press2) {
    SetFloat("Press1", press1, true);
    SetFloat("Press2", press2, true);
}

void ReruzUnit::NoCastSkillActive(CharacterState, SkillData& skill) {
    using enum Consts::APPLY_TARGET;
    const Skill_Hit_TableData* hit = skill.GetSkillHitTableData(0, 0);
    // The first buff goes to herself, the second to tg_friendwithme, and further names are
    // ignored. Without a hit row there is no buff, but the sound and the cooldown still follow.
    for (int i = 0; hit && i < std::min<int>(std::ssize(hit->buff_names), 2); ++i)
        AddBuff({.row = BuffRow(hit->buff_names[i]),
                 .skillInfo = skill.GetSkillInfo(),
                 .source = this,
                 .applyTarget = i == 0 ? tg_me : tg_friendwithme});
    PlayFirstSound(skill);
    skill.CoolTimeOnly();
}

void ReruzUnit::SetUpgraded(const Buff& buff, bool isUpgraded) {
    // The buff events aren't bound to one buff, so the tid picks out this one. The flag is set
    // before ShowMuzzleFire reads it, so a barrage under way changes its fire at once.
    if (buff.BuffTableData().tid != "buff_reruz_activeB") return;
    _isActiveB = isUpgraded;
    _emissionLerp.Fade(isUpgraded);
    if (IsFiring()) ShowMuzzleFire(true);
}

void ReruzUnit::ShowMuzzleFire(bool shown) {
    HideParticle(_activeAN);
    HideParticle(_activeAU);
    if (shown) ShowParticle(_isActiveB ? _activeAU : _activeAN);
}

void ReruzUnit::SkillStateChangeEvent(CharacterState slot) {
    // The timer of an earlier barrage must not end the hold of a later one.
    StopActiveAEndWait();
    NoCastPresesSkillUnit::SkillStateChangeEvent(slot);
}

void ReruzUnit::NoCastSkillStateChangeEvent(CharacterState slot) {
    NoCastPresesSkillUnit::NoCastSkillStateChangeEvent(slot);
    if (slot == CharacterState::Skill2 && _activeATime > 0)
        _activeACoroutine.Restart(*this, ActiveAEndWait());
}

Routine ReruzUnit::ActiveAEndWait() {
    co_await UnitSeconds(_activeATime);
    EndHold();
}

void ReruzUnit::EndHold() {
    if (PressSkillData* hold = _pressSkill.Find(CharacterState::Skill2)) hold->UnActivePressSkill();
}

void ReruzUnit::ForceDisposeSkill(bool coolTime, bool force) {
    ActiveEnd();
    NoCastPresesSkillUnit::ForceDisposeSkill(coolTime, force);
}

void ReruzUnit::ActiveEnd() {
    // Stopping the routine from outside skips its last line, so the muzzle fire has to be hidden
    // here.
    ShowMuzzleFire(false);
    _barrage.Stop();
}

Routine ReruzUnit::ActiveADamaged() {
    if (!_activeA) co_return;
    const auto fire = [this] {
        AnimationAttackActiveEvent(*_activeA, _activeA->PrograssIndex, 1, {.eventIndex = 0});
    };
    ShowMuzzleFire(true);
    fire();
    _activeACount = 0;
    for (float time = 0;;) {
        co_await NextFrame();
        // A stun takes her out of the skill without a word.
        if (GetCharacterState() != CharacterState::Skill2) break;
        // Time left over is carried on: at a gap of 0.1, a first frame of 0.25 fires two bullets
        // and keeps 0.05. The gap must be above zero, or this loop would not end.
        for (time += UnitDeltaTime(); time >= _activeAGap; time -= _activeAGap, ++_activeACount) fire();
        TurnTowardsTarget();
        if (_activeACount < BulletsPerCheck) continue;
        _activeACount = 0;
        // Letting go of the hold doesn't itself leave this loop; she fires on until her state
        // changes or the routine is stopped.
        if (GivesBarrageUp()) EndHold();
    }
    ShowMuzzleFire(false);
}

// The barrage routine has tested _activeA before it asks. An order to follow ends even a player's
// barrage. Otherwise only automatic play gives up, when there is no target or it stands farther
// away than her range.
bool ReruzUnit::GivesBarrageUp() const {
    if (GetControllState() == ControllState::Follow) return true;
    if (!IsAutomatic()) return false;
    const AIModule* target = MainTarget();
    return !target || Utils::GroundDistance(Position(), target->Position()) > _activeA->AttackRange();
}

int ReruzUnit::AnimationAttackActiveEvent(SkillData& skill, int prograssIndex, int hitIndex,
                                          const AttackEvent& event) {
    const int struck =
        NoCastPresesSkillUnit::AnimationAttackActiveEvent(skill, prograssIndex, hitIndex, event);
    // Several enemies struck at once earn one buff. Bullets send this event themselves when they
    // end.
    if (struck > 0) CustomUnitEvent("ReruzPassive");
    return struck;
}

const std::string& ReruzUnit::ProjectileKey(const SkillData& skill, const Skill_Hit_TableData& hit) const {
    if (skill.Slot != CharacterState::Skill2) return hit.projectile_prefab;
    return _isActiveB ? _activeAUPR : _activeANPR;
}

// A bullet is a thin streak along the height of its muzzle.
AISkillUser::Muzzle ReruzUnit::UsualMuzzle(const SkillData& skill, const Skill_Hit_TableData& hit) const {
    // With no muzzles in the list there is nothing to pick from, so even the barrage falls back to
    // the usual one.
    if (skill.Slot != CharacterState::Skill2 || _slots.empty())
        return NoCastPresesSkillUnit::UsualMuzzle(skill, hit);
    const Transform& slot = _slots[Random::Range(0, static_cast<int>(_slots.size()))]->GetTransform();
    return {{slot.Position(), slot.Rotation()}, {0.05f, Random::Range(2.0f, 3.0f), 1}};
}
