#include "combat/heroes/dizaz/DizazUnit.h"

#include "combat/heroes/kit/Conditions.h"
#include "combat/units/UnitHelpers.h"
#include "core/Consts.h"
#include "engine/base/Numbers.h"
#include "engine/object/Transform.h"
#include "engine/physics/Physics.h"
#include "tables/battle/BuffRows.h"

namespace {

// The second blow of a rush, by the charge from which on it comes.
struct ChargedBlow {
    float charge;
    const char* particle;
    const char* hitKey;
};
constexpr ChargedBlow ChargedBlows[] = {
    {1, "CH_diravuve_01_skill_activeB_03", "CH_dizaz_01_skill_activeB_03_hit_03"},
    {0.4f, "CH_diravuve_01_skill_activeB_03_low", "CH_dizaz_01_skill_activeB_03_hit_02"},
};

}  // namespace

void DizazUnit::PassiveInit() {
    HeroUnit::PassiveInit();
    _passiveBuffRow = BuffRow(IsAwaken() ? "buff_dizaz_awaken_passive_01" : "buff_dizaz_passive_01");
    OnRemoveBuffEvent.Add(this, &DizazUnit::BuffEndCheck);
}

// He may burn to death, but the computer doesn't let him.
bool DizazUnit::MayDraw(CharacterState slot, bool) const {
    constexpr float priceOfFires = 0.1f;  // of all his hit points, at most, when both skills burn
    const bool setsHimOnFire = slot == CharacterState::Skill2 || slot == CharacterState::Skill4;
    return !setsHimOnFire || HitPointWeight() > priceOfFires;
}

// A burn may have ended in the frame in which he left the field.
void DizazUnit::InitEnable() {
    HeroUnit::InitEnable();
    CheckBurnBuff();
}

Buff* DizazUnit::AddBuff(const BuffRequest& request) {
    Buff* buff = HeroUnit::AddBuff(request);
    CheckBurnBuff();
    return buff;
}

Routine DizazUnit::BuffCheckCo() {
    co_await EndOfFrame();
    CheckBurnBuff();
}

bool DizazUnit::IsBurning() const { return Conditions::IsUnder(*this, Consts::BUFF_EFFECT::burn); }

void DizazUnit::CheckBurnBuff() {
    if (!_passiveBuffRow || !PassiveSkill()) return;
    Buff* passive = GetSubBuffDic(TableKey(), _passiveBuffRow->tid);
    if (passive && !IsBurning()) passive->EndBuff();
    if (!passive && IsBurning())
        HeroUnit::AddBuff(
            {.row = _passiveBuffRow, .skillInfo = SkillInfoOf(CharacterState::Passive), .source = this});
}

void DizazUnit::SetChargeValue(float value) { _chargeValue = Clamp01(value); }

void DizazUnit::FindEnemy(float range) {
    _target = nullptr;
    const glm::vec3 forward = GetTransform().Forward();
    std::vector<AIModule*> ahead;
    for (const PhysicsHit& hit :
         Physics::SphereCastAll(Position(), range, forward, range, 1 << Consts::Layer::Unit)) {
        AIModule* unit = Utils::GetAiModule(*hit.collider);
        if (!unit || unit->CharType() == Consts::CHAR_TYPE::pc) continue;
        const glm::vec3 way = SafeNormalize(unit->Position() - Position());
        if (glm::dot(forward, way) >= std::cos(glm::radians(_targetAngle))) ahead.push_back(unit);
    }
    // For the cast, all within its radius are equally near.
    _target = ExtensionMethod::GetMinDistanceModule(ahead, *this, true);
    if (_target) Face(_target->Position());
}

// His dodge and his other skills carry him as they do anybody.
void DizazUnit::AddVelocityGround(glm::vec3 velocity) {
    if (CurrentActiveSkill() == CharacterState::Skill3) {
        const bool hasArrived = _target && glm::distance(Position(), _target->Position()) < _stopDistance;
        velocity *= hasArrived ? 0 : _chargeValue;
    }
    HeroUnit::AddVelocityGround(velocity);
}

void DizazUnit::HitCheck(const HitReport& report) {
    HeroUnit::HitCheck(report);
    if (report.skill->Slot != CharacterState::Skill3 || report.count < 1 || IsChargeAttackHit) return;
    for (const ChargedBlow& blow : ChargedBlows) {
        if (_chargeValue < blow.charge) continue;
        IsChargeAttackHit = true;
        ShowParticle(blow.particle);
        AnimationAttackActiveEvent(blow.hitKey, {});
        return;
    }
}

// Only its script ends the step in which he charges.
bool DizazUnit::CloseStep(SkillData& skill, int prograss, bool end) {
    const bool isCharging = skill.Slot == CharacterState::Skill3 && prograss == 0;
    return !isCharging && HeroUnit::CloseStep(skill, prograss, end);
}
