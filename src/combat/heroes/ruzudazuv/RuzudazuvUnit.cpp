/*
 * Keeps one flag, _isUseableActiveA, from her hit points and the trigger around her; the veil on
 * the button, MayDraw and SkillActive all go by it. Using active A costs her hit points, takes
 * thorns from a pool and sends them at the nearest enemy in reach. CheckOnHit puts a bleed on what
 * that slot strikes, and ApplySkill turns the stacks into extra damage. The progress of active B
 * arrives in OnActiveBEndEvent, which sets the widths and pays out the healing. PassiveInit has to
 * come first, as it gives the parts their master, sets up the pool and reads the rows.
 */
#include "combat/heroes/ruzudazuv/RuzudazuvUnit.h"

#include "combat/heroes/kit/Conditions.h"
#include "combat/heroes/kit/DamageBonus.h"
#include "combat/units/UnitHelpers.h"
#include "engine/base/Numbers.h"
#include "tables/battle/SkillRows.h"

namespace {

constexpr const char* BleedBonusKey = "passiveDamageUp";
// Progress above this counts as a full charge: 0.97 becomes 1, while 0.96 stays as it is.
constexpr float NearlyFullCharge = 0.96f;

}  // namespace

void RuzudazuvUnit::PassiveInit() {
    NoCastUnit::PassiveInit();
    ChargeHit(CharacterState::Skill3, {});
    if (_activeAChecker) _activeAChecker->SetMaster(*this);
    if (_activeBObj) _activeBObj->SetMaster(*this);
    // No thorns are made ahead, but the call is still needed: it gives the pool its prefab, its
    // parent and the callback that brings used thorns back.
    CreateActiveAObject(0);
    StartRoutine(DimActiveALater());
    TableInit();
}

// The present value of each field is handed along as the fallback for its row. BreakthroughInit
// has to stay last, because its numbers replace some of those read here.
void RuzudazuvUnit::TableInit() {
    using enum CharacterState;
    _normalRecoveryHpValue = ArgsOf(Skill1).Custom(0, _normalRecoveryHpValue);
    _activeAUseCostHp = ArgsOf(Skill2).Custom(0, _activeAUseCostHp);
    _activeBRecoveryHpValue = ArgsOf(Skill3).Custom(0, _activeBRecoveryHpValue);
    _acitveBRecoveryMpValue = ArgsOf(Skill3).Custom(1, _acitveBRecoveryMpValue);
    _bleedTargetDamageUpValue = ArgsOf(Passive).Custom(0, _bleedTargetDamageUpValue);
    if (const SkillData* charge = GetSkillData(Skill3))
        _fullChargeTime = PositiveTime(static_cast<float>(charge->GetSkillTableData(0)->skill_stop_time),
                                       _fullChargeTime, "skill_stop_time of " + charge->SkillName());
    // ApplySkill looks for this same row on the target, so the bleed that is given and the bleed
    // that is counted must both come from this field.
    _ruzudazuvBleedDebuff =
        BuffRow(Breakthrough >= 7 ? "debuff_ruzudazuv_breakthrough_7_bleed_01" : "debuff_ruzudazuv_bleed_01");
    _ruzudazuvSpecialDebuff = BuffRow("debuff_ruzudazuv_special_01");
    BreakthroughInit();
}

// The steps add up: at the fifth breakthrough the first and third apply too.
void RuzudazuvUnit::BreakthroughInit() {
    const BreakthroughArgs row = BreakthroughRow();
    if (Breakthrough >= 1) _activeBRecoveryHpValue = row.Number(1, 0, 0.2f);
    if (Breakthrough >= 3) {
        _bleedTargetDamageUpValue = row.Number(3, 0, 0.01f);
        _normalRecoveryHpValue = row.Number(3, 1, 0.04f);
    }
    if (Breakthrough >= 5) {
        _activeAMinRecoveryValue = row.Number(5, 0, _activeAMinRecoveryValue);
        _activeAMaxRecoveryValue = row.Number(5, 1, _activeAMaxRecoveryValue);
    }
    if (Breakthrough >= 7) {
        _activeAUseCostHp = row.Number(7, 0, 0.06f);
        _bleedsPerHit = SaturatingCast(row.Number(7, 1, 3));
    }
}

void RuzudazuvUnit::OnFrame() {
    NoCastUnit::OnFrame();
    if (IsInit) CheckUseAbleSkillA();
}

// Draws the veil whether or not the flag has changed, unlike CheckUseAbleSkillA, which waits for a
// change.
void RuzudazuvUnit::OnSelectEvent() {
    _isUseableActiveA = CanPayForActiveA() && HasEnemyInReach();
    if (CanPayForActiveA()) DimActiveA();
}

// With the default numbers and 1000 maximum hit points she needs more than 50, and more than 100
// from the seventh breakthrough on. ActiveSkillA then takes 20 or 60, so she keeps some. Whoever
// changes a cost or a threshold has to keep the threshold above the cost.
bool RuzudazuvUnit::CanPayForActiveA() const {
    const float least = Breakthrough >= 7 ? breakthrough7ActiveAUseCostHp : _activeAUseCheckHp;
    return CurrentHitPoint() > MaxHitPoint() * least;
}

// The veil of the button only says that nobody is in reach.
void RuzudazuvUnit::CheckUseAbleSkillA() {
    const bool canPay = CanPayForActiveA();
    const bool isUseable = canPay && HasEnemyInReach();
    // The exchange stores the new value and yields the old one, so the button is redrawn only when
    // the flag flips.
    if (std::exchange(_isUseableActiveA, isUseable) != isUseable && canPay) DimActiveA();
}

void RuzudazuvUnit::DimActiveA() const { DimButton(CharacterState::Skill2, !_isUseableActiveA); }

// The flag starts out false and CheckUseAbleSkillA draws only on a flip, so without this first
// draw a hero with nobody in reach would not get her veil from it.
Routine RuzudazuvUnit::DimActiveALater() {
    co_await EndOfFrame();
    DimActiveA();
}

bool RuzudazuvUnit::MayDraw(CharacterState slot, bool attacksToo) const {
    return slot != CharacterState::Skill2 || !attacksToo || _isUseableActiveA;
}

void RuzudazuvUnit::SkillActive(CharacterState slot, bool stateChange) {
    if (slot != CharacterState::Skill2) return NoCastUnit::SkillActive(slot, stateChange);
    // The flag is the one from the last check and isn't worked out anew here. While it is down, no
    // hit points are spent and no thorns come out.
    if (_isUseableActiveA) {
        NoCastUnit::SkillActive(slot, stateChange);
        ActiveSkillA();
    } else if (IsAutomatic() && !IsSkillActive() && !_movementCorotine.Running()) {
        // The chase that asked for it is over, and she would stand there for good.
        Recycle();
    }
}

// The price is a share of her maximum, not of what she has left. It is taken before the DP is
// given, since that share depends on her hit points.
void RuzudazuvUnit::ActiveSkillA() {
    DamageCheck({.amount = MaxHitPoint() * _activeAUseCostHp, .type = DamageUIType::Hit, .source = this});
    if (RuzudazuvActiveAObject* thorns = GetActiveAObject()) thorns->Active(NearestInReach());
    if (Breakthrough >= 5) Breakthrough5ActiveAMpRecovery();
}

// The checker isn't tested here: the flag that lets ActiveSkillA run is only up when
// HasEnemyInReach has found one. A new caller would have to test it. If the list has emptied
// since, the result is null and the thorns end at once.
const AIModule* RuzudazuvUnit::NearestInReach() const {
    const std::vector<AIModule*> enemies = _activeAChecker->MonsterList();
    const auto nearest = std::ranges::min_element(enemies, {}, [this](const AIModule* enemy) {
        return Utils::GroundDistance(Position(), enemy->Position());
    });
    return nearest == enemies.end() ? nullptr : *nearest;
}

void RuzudazuvUnit::CreateActiveAObject(int count) {
    _ruzudazuvActiveAQueue.Init(_ruzudazuvActiveAPrefab, _objectPoolParent, count, [this](auto& thorns) {
        thorns.SetEndCallback(*this, Guard(this, [this](auto& ended) { ReturnActiveAObject(ended); }));
    });
}

RuzudazuvActiveAObject* RuzudazuvUnit::GetActiveAObject() {
    RuzudazuvActiveAObject* thorns = _ruzudazuvActiveAQueue.Take();
    // Thorns that were used before still stand where they last struck, so their place is set at
    // each take.
    if (thorns)
        thorns->GetTransform().SetPosition(_objectPoolParent ? _objectPoolParent->GetTransform().Position()
                                                             : Position());
    return thorns;
}

void RuzudazuvUnit::Breakthrough5ActiveAMpRecovery() const {
    // The weight runs from her maximum share to her minimum. With the defaults, friends get 1 % of
    // their DP when she is unhurt, 5.5 % at half her hit points and 10 % near none.
    const float share = Lerp(_activeAMaxRecoveryValue, _activeAMinRecoveryValue, HitPointWeight());
    for (AIModule* member : GetMyTeamList(false)) member->DpChange(share * member->MaxDp());
}

std::vector<AIModule*> RuzudazuvUnit::CheckOnHit(const HitQuery& query) {
    const CharacterState slot = query.skill->Slot;
    const std::vector<AIModule*> struck = NoCastUnit::CheckOnHit(query);
    for (AIModule* unit : struck) {
        if (slot == CharacterState::Skill4) GiveBuff(*unit, _ruzudazuvSpecialDebuff, slot);
        if (slot == CharacterState::Skill2)
            for (int i = 0; i < _bleedsPerHit; ++i) GiveBuff(*unit, _ruzudazuvBleedDebuff, slot);
    }
    return struck;
}

void RuzudazuvUnit::ApplySkill(const Hit& hit) {
    const Buff* bleed = Conditions::FindBuff(*hit.target, _ruzudazuvBleedDebuff);
    if (!bleed) return NoCastUnit::ApplySkill(hit);

    const auto stacks = static_cast<float>(bleed->CurrentReiterationCount());
    // With the default 0.005, four stacks give a bonus of 0.02. It hangs on the skill and not on
    // the target, so it has to come off right after this hit, or the next unit would be hurt more
    // without bleeding.
    SetDamageBonus(hit.skill, BleedBonusKey, _bleedTargetDamageUpValue * stacks);
    NoCastUnit::ApplySkill(hit);
    RemoveDamageBonus(hit.skill, BleedBonusKey);
}

void RuzudazuvUnit::HitCheck(const HitReport& report) {
    // The healing comes once for each report, however many units it counts.
    NoCastUnit::HitCheck(report);
    if (report.count > 0 && report.skill->Slot == CharacterState::Skill1)
        RecoveryLoseHp(_normalRecoveryHpValue, 0.5f);
}

// At 300 of 1000 hit points, 2 % of the lost 700 heals 14. At 495 it would be 10.1, but a limit of
// one half leaves room for 5. Above the limit the room is negative and nothing happens.
void RuzudazuvUnit::RecoveryLoseHp(float percent, float maxPercent) {
    const float room = MaxHitPoint() * maxPercent - CurrentHitPoint();
    const float amount = std::min((MaxHitPoint() - CurrentHitPoint()) * percent, room);
    if (amount > 0 && !IsDead()) DamageCheck({.amount = amount, .type = DamageUIType::Heal, .source = this});
}

void RuzudazuvUnit::StartActiveB() {
    // From the first breakthrough on the charge starts out full.
    if (_activeBObj) _activeBObj->ChargeStart(Breakthrough >= 1 ? 1 : 0);
}

void RuzudazuvUnit::EndActiveB(bool hasRunOut) {
    if (_activeBObj) _activeBObj->End(hasRunOut);
}

void RuzudazuvUnit::CustomUnitEvent(const std::string& arg) {
    // Counts as a full charge, but under Skill6, so it widens the hit without the healing and the
    // DP.
    if (arg == "swap") OnActiveBEndEvent(1, CharacterState::Skill6);
}

void RuzudazuvUnit::OnActiveBEndEvent(float progress, CharacterState slot) {
    // The result is either exactly 1 or at most 0.96, so the comparison with 1 below is reliable.
    // A charge of 0.5 scales the wave to 0.75 and the box to 1.5; a full one gives 1 and 2.
    const float charge = Breakthrough >= 1 || progress > NearlyFullCharge ? 1 : Clamp01(progress);
    if (Transform* wave = ShowParticle("ch_ruzudazuv_activeb_001"))
        wave->SetLocalScale({0.5f + 0.5f * charge, wave->LocalScale().y, wave->LocalScale().z});
    if (slot == CharacterState::Skill3 && charge == 1) {
        RecoveryLoseHp(_activeBRecoveryHpValue, 1);
        GiveTeamDp(_acitveBRecoveryMpValue);
    }
    // Both slots get the width, whichever of them ended, and keep it until the next call.
    for (const CharacterState widened : {CharacterState::Skill3, CharacterState::Skill6})
        if (SkillData::SkillCustomData* volume = ChargeHit(widened, {})) volume->Box.x = 1 + charge;
}
