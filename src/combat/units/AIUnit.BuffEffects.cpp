/*
 * Turns the effects of a buff into changes of the unit and takes them back: shares in stats,
 * shields, damage multipliers and bans on moving, attacking or using skills. AddBuffValue applies
 * the rows of the buff's whole group, ReiterationBuffValue renews the stat shares alone, and
 * RemoveBuffValue has to undo what both put in, under the same keys. UpdateBuffValue looks at the
 * buff's own row and deals its healing or damage.
 */
#include "combat/units/AIUnit.h"

#include "engine/animation/Animator.h"
#include "engine/base/Log.h"
#include "state/stats/RuntimeStat.h"
#include "tables/TableManager.h"
#include "tables/battle/Buff_Table.h"

#include <algorithm>

namespace {

using BuffEffect = Consts::BUFF_EFFECT;

// What an effect forbids, and whether it also ends the running skill.
struct Restraint {
    // Numbers rather than flags: Restrain hands them to BuffValue, and RemoveBuffValue hands over
    // the same ones negated, so that both sides cancel out.
    int move = 0, attack = 0, skill = 0;
    bool interrupts = false;

    bool Forbids() const { return move + attack + skill > 0; }
};

Restraint RestraintOf(BuffEffect effect) {
    using enum BuffEffect;
    switch (effect) {
        case confuse: return {.attack = 1, .skill = 1};
        case blindness: return {.attack = 1};
        case silence: return {.skill = 1};
        case restriction: return {.move = 1, .interrupts = true};
        case sleep:
        case stun:
        case paralysis:
        case stone:
        case freezing:
        case feal: return {1, 1, 1, true};
        // Forbids as much as a stun but doesn't set interrupts, since Restrain has a branch of its
        // own for it.
        case groggy: return {1, 1, 1};
        default: return {};
    }
}

// How a buff's strength goes into a stat.
enum class StatShare {
    Unsupported,
    Factor,
    Growing,    // each renewal comes on top of what is there
    Attribute,  // added; only a first debuff is a factor
    Accuracy,   // added, and only by a first buff
    Percent,    // added, in hundredths
};

StatShare StatShareOf(Consts::STAT_APPLY stat) {
    using enum Consts::STAT_APPLY;
    switch (stat) {
        case None:
        case TMP:
        case TMP_charge_hit:
        case TMP_charge_damage:
        case hp:
        case hp_growth:
        case hp_regen:
        case hp_regen_growth:
        case attack:
        case attack_growth:
        case defence:
        case defence_growth:
        case critical_defence:
        case penetration:
        case patience:
        case attack_speed:
        case move_speed:
        case weight:
        case hit_recovery:
        case attribute_defence_red:
        case attribute_defence_purple:
        case attribute_defence_blue:
        case attribute_defence_green: return StatShare::Factor;
        case life_steal: return StatShare::Growing;
        case attribute_attack_red:
        case attribute_attack_purple:
        case attribute_attack_blue:
        case attribute_attack_green: return StatShare::Attribute;
        case mark_rate:
        case dodge_rate: return StatShare::Accuracy;
        case critical_rate:
        case critical_damage:
        case critical_resist:
        case status_all_abnormality_receivedamage:
        case finish_damage:
        case finish_receive_damage: return StatShare::Percent;
        // A stat that isn't listed changes nothing: AddStatShare logs it and returns.
        default: return StatShare::Unsupported;
    }
}

bool ChangesStat(BuffEffect effect) { return effect == BuffEffect::statup || effect == BuffEffect::statdown; }

bool IsShieldEffect(BuffEffect effect) {
    return effect == BuffEffect::shield || effect == BuffEffect::shield_hp ||
           effect == BuffEffect::shield_attack;
}

bool HurtsOverTime(BuffEffect effect) {
    using enum BuffEffect;
    return effect == bleed || effect == poison || effect == burn || effect == dot || effect == shock;
}

// A buff of a group has the effects of all the group's rows.
RowList<Buff_TableData> EffectRows(const Buff& buff) {
    const Buff_TableData& row = buff.BuffTableData();
    if (row.buff_group.empty()) return {&row};
    return GroupOf(TableManager::Instance()->Buff_Table().Buff_GroupDic(), row.buff_group);
}

}  // namespace

void AIUnit::AddBuffValue(Buff& buff) {
    for (const Buff_TableData* row : EffectRows(buff)) {
        const BuffEffect effect = row->buff_effect;
        // A buff_multiplier of 2500 with a multiply value of 1 gives 0.25, which damage_down turns
        // into -0.25.
        const float strength =
            static_cast<float>(row->buff_multiplier) * 0.0001f * buff.GetBuffMultiplyValue();
        if (ChangesStat(effect))
            AddStatShare(buff, *row, false);
        else if (IsShieldEffect(effect))
            AddShieldCheck(buff);
        else if (effect == BuffEffect::damage_up || effect == BuffEffect::damage_down)
            BuffAddDamage.AddMultiply(row->tid, effect == BuffEffect::damage_up ? strength : -strength);
        else if (effect == BuffEffect::cure || effect == BuffEffect::dispel)
            CureOrDispel(*row);
        else
            Restrain(effect);
    }
}

// Restraints aren't applied again here. RemoveBuffValue takes them off once, so a second helping
// would outlast the buff.
void AIUnit::ReiterationBuffValue(Buff& buff) {
    for (const Buff_TableData* row : EffectRows(buff))
        if (ChangesStat(row->buff_effect)) AddStatShare(buff, *row, true);
}

void AIUnit::RemoveBuffValue(Buff& buff) {
    for (const Buff_TableData* row : EffectRows(buff)) {
        const BuffEffect effect = row->buff_effect;
        if (ChangesStat(effect)) {
            AddtiveValue& channel = Stats().GetAddtiveValue(row->stat_apply);
            // Both kinds are removed, because one buff can hold both: a debuff of an attribute
            // attack goes in as a factor first and as a plus when renewed.
            channel.RemovePlus(buff.InstanceKey());
            channel.RemoveMultiply(buff.InstanceKey());
            OnStatChanged(row->stat_apply);
        } else if (IsShieldEffect(effect)) {
            RemoveShieldCheck(buff);
        } else if (effect == BuffEffect::damage_up || effect == BuffEffect::damage_down) {
            BuffAddDamage.RemoveMultiply(row->tid);
        } else {
            const Restraint restraint = RestraintOf(effect);
            BuffValue(-restraint.move, -restraint.attack, -restraint.skill);
        }
    }
}

void AIUnit::AddStatShare(const Buff& buff, const Buff_TableData& row, bool isRenewal) {
    const bool raises = row.buff_effect == BuffEffect::statup;
    const StatShare kind = StatShareOf(row.stat_apply);
    if (kind == StatShare::Unsupported || (kind == StatShare::Accuracy && !raises))
        return Log::ErrorOnce("The buff {} can't change {} in this way", row.tid, NameOf(row.stat_apply));
    // Unlike the case above this is no error, so nothing is logged; the share of the first time
    // simply stays.
    if (kind == StatShare::Accuracy && isRenewal) return;

    const auto stacks = static_cast<float>(buff.CurrentReiterationCount());
    // With two stacks, a percent stat and a buff_multiplier of 500 give 10, while another stat
    // with a buff_skill_multiplier of 0.15 gets 0.3. A debuff turns the sign.
    const float base = kind == StatShare::Percent ? stacks * static_cast<float>(row.buff_multiplier) * 0.01f
                                                  : stacks * row.buff_skill_multiplier;
    const float share = (raises ? base : -base) * buff.GetBuffMultiplyValue();
    // Has to be read before the channel changes, or the difference below would be 0.
    const float maxHpBefore = MaxHitPoint();
    AddtiveValue& channel = Stats().GetAddtiveValue(row.stat_apply);
    if (kind == StatShare::Factor || (kind == StatShare::Attribute && !raises && !isRenewal))
        channel.AddMultiply(buff.InstanceKey(), share);
    else if (kind == StatShare::Growing)
        channel.AddSumPlus(buff.InstanceKey(), share);
    else
        channel.AddPlus(buff.InstanceKey(), share);

    // Current hit points move with the maximum: 500 of 1000 become 700 of 1200. If the maximum
    // falls to 400 instead, 500 - 600 is raised to 1, so a debuff alone can't kill. The dead are
    // left out, as that floor would give them a hit point.
    if (row.stat_apply == Consts::STAT_APPLY::hp && !IsDead())
        SetCurrentHitPoint(std::max(CurrentHitPoint() + (MaxHitPoint() - maxHpBefore), 1.0f));
    OnStatChanged(row.stat_apply);
}

void AIUnit::OnStatChanged(Consts::STAT_APPLY stat) {
    // RemoveBuffValue lowers the maximum but not the current hit points, so the weight may exceed
    // 1 until it is capped here.
    if (stat == Consts::STAT_APPLY::hp) OnHitPointChangeRangeEvent(std::min(HitPointWeight(), 1.0f));
}

void AIUnit::Restrain(BuffEffect effect) {
    const Restraint restraint = RestraintOf(effect);
    // Whoever is stunned while he lies in wait wakes first: afterwards nothing would say that he still has
    // to.
    if (restraint.interrupts || effect == BuffEffect::groggy) {
        WaitCheck();
        DropAim();
    }
    BuffValue(restraint.move, restraint.attack, restraint.skill);
    if (restraint.interrupts) {
        // Asked before ForceDisposeSkill, which leaves the skill and would change the answer.
        const bool wasPlaying = IsSkillPlay();
        // No animation would close a dash, or a step that it has not entered yet.
        ForceDisposeSkill(true, !wasPlaying);
        if (wasPlaying) Play("Idle");
        // Keeps a mark that an earlier buff has set, even if no skill was running this time.
        _wasStoppedByBuff |= wasPlaying;
    } else if (effect == BuffEffect::groggy) {
        // A trigger still pending from an earlier stun could end the new one at once.
        _animator->ResetTrigger("CCEnd");
        Play("Stun");
        _wasStoppedByBuff = true;
    }
}

// No time passes for a hero on the bench. Whoever left stunned would come back stunned, however much later.
void AIUnit::EndRestraints() {
    // A buff is judged by its whole group: if one row forbids something, its other effects go too.
    RemoveBuffs([](const Buff& buff) {
        return std::ranges::any_of(EffectRows(buff), [](const Buff_TableData* row) {
            return RestraintOf(row->buff_effect).Forbids();
        });
    });
    SetAiMoveSpeedMultiply(1);
    _wasStoppedByBuff = false;
}

// A cure ends debuffs and a dispel ends buffs: those that it names, or else all up to its level.
void AIUnit::CureOrDispel(const Buff_TableData& remedy) {
    const auto type =
        remedy.buff_effect == BuffEffect::cure ? Consts::BUFF_TYPE::t_debuff : Consts::BUFF_TYPE::t_buff;
    const std::vector<std::string>& named = remedy.dispel_tid;
    for (const auto& buff : _allBuff) {
        const Buff_TableData& row = buff->BuffTableData();
        // Without names, a dispel_level of 3 takes levels 1 to 3 and spares 4, as well as a buff
        // without a level. With names the level doesn't matter, but the type below still has to
        // match.
        const bool isMeant = named.empty() ? buff->HasLevel && row.buff_level <= remedy.dispel_level
                                           : std::ranges::find(named, row.tid) != named.end();
        // Marked instead of removed, since the loop is still walking through _allBuff.
        if (row.buff_type == type && isMeant) buff->ForceEnd = true;
    }
}

float AIUnit::TickDamage(const Buff& buff, const AIModule* source) const {
    const BuffEffect effect = buff.BuffTableData().buff_effect;
    float bonus = 0;
    if (source)
        source->Stats().Addtive_Status_Abnormality_Damage.GetPlusValueForAnormalityDamage(effect, bonus);
    bonus += Stats().Current_Status_Abnormality_ReceiveDamage(effect) +
             Stats().Current_Status_All_Abnormality_ReceiveDamage();
    // A total bonus of 0.3 gives 1.3 times the damage. One of -1.4 gives 0, where a negative
    // factor would turn the damage into healing.
    return ExportCalculateDamage(buff) * std::max(1 + bonus, 0.0f);
}

// True says that an amount was dealt, even one of 0 to a unit at full health.
bool AIUnit::UpdateBuffValue(Buff& buff) {
    const Buff_TableData& row = buff.BuffTableData();
    const BuffEffect effect = row.buff_effect;
    // Repeated at each update, so a lasting cure also ends debuffs that came after it.
    if (effect == BuffEffect::cure || effect == BuffEffect::dispel) CureOrDispel(row);
    if (IsDead() || (effect != BuffEffect::heal && !HurtsOverTime(effect))) return false;

    AIModule* source = buff.AiModule() ? &buff.AiModule()->This() : nullptr;
    const RuntimeStat& stats = Stats();
    if (effect == BuffEffect::heal) {
        // The option value is added once, whatever the stacks. An attack of 200, a multiplier of
        // 0.5, two stacks and an option value of 50 give 250; with 180 missing, 180 are healed.
        const float amount = stats.Current_Attack() * row.buff_skill_multiplier *
                                 static_cast<float>(buff.CurrentReiterationCount()) *
                                 buff.GetBuffMultiplyValue() +
                             static_cast<float>(row.option_value);
        // Current hit points can lie above a lowered maximum; without the floor of 0 the heal
        // would then be negative.
        const float missing = std::max(MaxHitPoint() - CurrentHitPoint(), 0.0f);
        BuffDamageCheck({.amount = std::min(amount, missing), .type = DamageUIType::Heal, .source = source});
        return true;
    }

    BuffDamageCheck({.amount = TickDamage(buff, source),
                     .type = source ? source->GetDamageUIType() : DamageUIType::Normal,
                     .source = source});
    return true;
}
