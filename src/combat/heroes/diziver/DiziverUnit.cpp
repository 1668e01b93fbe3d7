/*
 * Ties Diziver's breakthroughs, passive and glow to the common hero code. PassiveInit reads the
 * breakthrough values once and stores them in fields or in the data of her special; later hits and
 * buffs use what it has stored. Events from her skills and animations arrive in CustomUnitEvent,
 * which fades the glow or adds the thunder hit. Two speeds go to the animator: that of her
 * attacks, and that of the special, which her charge particles follow too.
 */
#include "combat/heroes/diziver/DiziverUnit.h"

#include "combat/heroes/diziver/CH_diziverSkillChange.h"
#include "combat/skills/BaseCustomBuff.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/object/Object.h"
#include "state/stats/RuntimeStat.h"
#include "state/stats/SkillInfo.h"
#include "tables/BaseTable.h"
#include "tables/battle/SkillHitRows.h"
#include "tables/battle/SkillRows.h"

void DiziverUnit::EffectInit() {
    HeroUnit::EffectInit();
    _specialEffect.Init(*this, _specialRenderers, "_RimForce");
    constexpr std::string_view charge = "CH_diziver_special_charge";
    // An effect counts if it or its direct parent has the name, so the children of the charge
    // effect are paced with it.
    for (ParticleEffect* effect : GetObject().GetAllInChildren<ParticleEffect>(true))
        if (effect->Name() == charge || effect->GetObject().Parent()->Name() == charge)
            _specialTimeScaleParticles.Add(*effect);
}

void DiziverUnit::PassiveInit() {
    SkillData* special = GetSkillData(CharacterState::Skill4);
    // Without this hit row nothing below is set up, not even the passive buff.
    if (!special || !special->GetSkillHitTableData(0, 1)) return;
    if (Breakthrough >= 1) {
        // The table holds milliseconds. With 10000 and a share of 0.2, comboTime is 10 seconds and
        // AddComboTime 2, so the second step can be asked for as long as the longer form lasts.
        const float comboTime = static_cast<float>(special->GetSkillTableData(0)->skill_combo_time) * 0.001f;
        _longerForm = BreakthroughRow().Number(1, 0);
        special->AddComboTime = _longerForm * comboTime;
    }
    if (Breakthrough >= 3) _betterForm = BreakthroughRow().Text(3, 0);
    AttackSpeedUpdate();
    if (Breakthrough >= 5) StrengthenLastBlow(*special);
    // At breakthrough 7 the passive takes its buff from the breakthrough row in place of the hit
    // row's first name.
    if (const Skill_Hit_TableData* hit = PassiveHit())
        _passiveBuff =
            AddNamedPassive(Breakthrough >= 7 ? BreakthroughRow().Text(7, 0) : ItemAt(hit->buff_names, 0));
}

void DiziverUnit::StrengthenLastBlow(SkillData& special) {
    const BreakthroughArgs row = BreakthroughRow();
    // The row holds additions to 1: a value of 0.5 makes both the hit and its explosion 1.5 times
    // as large.
    const float scale = 1 + row.Number(5, 0);
    special.CustomSelectType = SkillData::SkillCustomSelectType::Hit;
    special.InitCustomData(1, 0) = {
        .CustomType = SkillData::SkillCustomType::Charge, .Damage = 1 + row.Number(5, 1), .Scale = scale};
    // This multiplies the scale that the particle has now, so a second call would enlarge it
    // again.
    ScaleParticle("ch_diziver_special_explosion", scale);
    _specialSpeedFloat = 1 + row.Number(5, 2);
    UpdateAnimatorPatameters();
}

void DiziverUnit::UpdateAnimatorPatameters() {
    SetFloat("SpecialSpeed", _specialSpeedFloat, true);
    UpdateSimulationSpeed(UnitTimeScale());
}

void DiziverUnit::UpdateSimulationSpeed(float timeScale) {
    HeroUnit::UpdateSimulationSpeed(timeScale);
    // The particles get the special's speed times the unit's time scale, or they would drift away
    // from the animation when time slows.
    _specialTimeScaleParticles.SetPace(_specialSpeedFloat * timeScale);
}

void DiziverUnit::AttackSpeedUpdate() {
    if (!_runtimeStat) return;
    _attackSpeed = Stats().Current_Attack_Speed();
    SetFloat("AttackSpeed", _attackSpeed * _attackSpeedMultiply * _localAttackSpeedMultiply, true);
}

void DiziverUnit::OnEnabled() {
    HeroUnit::OnEnabled();
    // Switching off also resets the goal of the glow. Without that, Fade(true) below would find
    // the goal unchanged and start nothing.
    _specialEffect.Switch(false);
    // Her other form lasts while she is off the field, but the states of her animator don't.
    if (!IsSkillChange) return;
    _specialEffect.Fade(true);
    CH_diziverSkillChange::PullMaskDown(*this);
}

void DiziverUnit::CustomUnitEvent(const std::string& arg) {
    if (arg == "AttackCallBack") AttackCallBack();
    if (arg == "on" || arg == "off") _specialEffect.Fade(arg == "on");
}

// The second step of her normal attack has struck, and thunder follows.
void DiziverUnit::AttackCallBack() {
    // Both are counted from 0: the second step and its third hit.
    constexpr int step = 1, thunder = 2;
    SkillData* normal = GetSkillData(CharacterState::Skill1);
    const Skill_Hit_TableData* hit = normal ? normal->GetSkillHitTableData(step, thunder) : nullptr;
    if (!hit) return;
    AnimationAttackActiveEvent(*normal, step, thunder, {.eventIndex = 0});
    PlayAttackSound(hit->tid);
    ShowParticle("ch_diziver_normala_thunder_shockwave");
}

void DiziverUnit::HitToOther(const Hit& hit) {
    // From breakthrough 7 on, the passive has another buff, which gets no value from her hits.
    if (_passiveBuff && Breakthrough < 7) _passiveBuff->SetCustomValue(1);
    Hit blow = hit;
    // The hit is const, so the custom damage data is cleared in a copy before the base class sees
    // it.
    blow.customDamageData = {};
    HeroUnit::HitToOther(blow);
}

// For her special this replaces the base class's handling: only the first buff of the row is
// tried, and its chance is rolled even when the buff of breakthrough 3 takes its place. Hits of
// other skills go to the base class.
void DiziverUnit::ApplySkillAddBuff(const Hit& hit, const Skill_Hit_TableData& row) {
    if (hit.skill->Slot != CharacterState::Skill4) return HeroUnit::ApplySkillAddBuff(hit, row);
    if (row.buff_names.empty() || !row.HitBuffDatas().IsSuccess(0)) return;
    const std::string& name = _betterForm.empty() ? row.buff_names.front() : _betterForm;
    const Buff* buff = hit.target->AddBuff({.row = BuffRow(name),
                                            .skillInfo = GetSkillInfoFromBuffTid(name, *hit.skill),
                                            .source = this,
                                            .applyTarget = row.apply_target});
    // AddBuff may give no buff, and then there is no time to lengthen.
    if (buff && buff->GetSkillInfo() && Breakthrough >= 1)
        buff->GetSkillInfo()->AddBuffTimeAddtiveValue("awaken", _longerForm, true);
}
