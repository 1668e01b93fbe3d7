/*
 * Turns landed hits into stacks of a passive buff, and handles a blink that an animation asks for.
 * PassiveInit reads the limits and attaches the buff; Hited then counts through AddStack, which
 * sets the buff's value and, from breakthrough 7 on, a damage bonus on Skill4. Two buff events
 * lead to EndSpecialBonus, which takes that bonus away.
 */
#include "combat/heroes/nano/NanoUnit.h"

#include "combat/heroes/kit/DamageBonus.h"
#include "combat/skills/BaseCustomBuff.h"
#include "combat/units/UnitHelpers.h"
#include "core/Consts.h"
#include "engine/animation/Animator.h"
#include "engine/base/Numbers.h"
#include "engine/object/Transform.h"
#include "state/stats/RuntimeStat.h"
#include "tables/battle/SkillHitRows.h"
#include "tables/battle/SkillRows.h"
#include "tables/heroes/CharacterRows.h"

void NanoUnit::PassiveInit() {
    const BreakthroughArgs row = BreakthroughRow();
    _passives.clear();
    if (const auto* hit = PassiveHit()) {
        const HitArgs args = ArgsOf(CharacterState::Passive);
        _maxStack = SaturatingCast(args.Custom(0));
        _addtiveStack = SaturatingCast(Breakthrough >= 3 ? row.Number(3, 0) : args.Custom(1));
        AddPassiveBuff(*hit);
    }
    if (Breakthrough >= 1) Stats().Addtive_Skill_ActiveB_Decrease_Mp.DecreaseDP("awaken", row.Number(1, 0));
    if (Breakthrough >= 7) _specialBonus = row.Number(7, 0);
}

void NanoUnit::AddPassiveBuff(const Skill_Hit_TableData& hit) {
    const std::vector<std::string>& names = hit.HitBuffDatas().BuffNameList;
    std::string name = names.empty() ? "" : names.front();
    if (Breakthrough >= 5) name = BreakthroughRow().Text(5, 0, name);
    _passiveBuff = AddNamedPassive(name);
    if (!_passiveBuff) return;
    _passiveBuff->CustomEvent.Add(this, &NanoUnit::EndSpecialBonus);
    // When its time is up, the buff itself stays and only loses its stacks.
    OnBuffOptionActiveEvent.Add(this, [this](Buff&) {
        // Whichever buff raised the event, only the passive's own value decides.
        if (_passiveBuff->CustomValue() == 0) EndSpecialBonus();
    });
}

void NanoUnit::OnSelectEvent() { ShowGauge(_maxStack, _currentStack); }

void NanoUnit::Hited(const HitReport& report, const Skill_Hit_TableData& row) {
    HeroUnit::Hited(report, row);
    // A report with a count of 3 adds as much as one with a count of 1.
    if (report.count > 0) AddStack();
}

void NanoUnit::AddStack() {
    _currentStack += _addtiveStack;
    // What goes over the limit is lost: with a limit of 10 and 3 for each hit, the counter runs 3,
    // 6, 9 and then back to 0, not to 2.
    if (_currentStack >= _maxStack) {
        _currentStack = 0;
        if (_passiveBuff) _passiveBuff->SetCustomValue(1);
        if (_passiveBuff && Breakthrough >= 7)
            SetDamageBonus(GetSkillData(CharacterState::Skill4), "awaken", _specialBonus);
    }
    // Hits count while she isn't in focus too; OnSelectEvent shows the gauge with the count
    // reached by then.
    if (Focurs()) UpdateGauge(_currentStack);
}

void NanoUnit::EndSpecialBonus() { RemoveDamageBonus(GetSkillData(CharacterState::Skill4), "awaken"); }

void NanoUnit::AttackSpeedUpdate() {
    HeroUnit::AttackSpeedUpdate();
    if (!_animator || !_characterTableData) return;
    // Kept between 1 and 1.5: against a table speed of 1, an attack speed of 1.3 gives 1.3, 2
    // gives 1.5 and 0.8 gives 1.
    _animator->SetFloat("SubSpeed",
                        1 + std::clamp(_attackSpeed - _characterTableData->attack_speed, 0.0f, 0.5f));
}

void NanoUnit::CustomUnitEvent(const std::string& arg) {
    const SkillData* skill = arg == "Teleport" ? GetActiveSkillData() : nullptr;
    const Skill_TableData* step = skill ? skill->CurrnetSkillTalbeData() : nullptr;
    if (step && step->skill_action_type != Consts::SKILL_ACTION_TYPE::custome)
        TeleportNaveCheck(Position() + Rotation() * glm::vec3(0, 0, 4));
}

void NanoUnit::TeleportNaveCheck(glm::vec3 position) {
    using namespace Consts::Layer;
    constexpr ::LayerMask obstacles = ~(1 << Detect | 1 << DetectOnlyUnit | 1 << UnitProjectile);
    const float radius = _motor->Radius();
    const Utils::FreeWay way =
        Utils::RayMagniude(position, Position() + glm::vec3(0, 0.5f, 0), radius, obstacles, this);
    // Her radius is taken off the way: with a magnitude of 4 and a radius of 0.5 she moves 3.5.
    Teleport(Position() + SafeNormalize(way.ray) * (way.magnitude - radius));
}
