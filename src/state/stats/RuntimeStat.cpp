/*
 * Builds the stat record of a unit and keeps its derived values current. Derive hooks a handler to
 * the channel of each rule; when a channel raises its event, Recompute passes the base through the
 * channel, limits and scales it, and stores it for the getters. A change of level or row raises
 * all these channels again in table order. The correction data is made after the first derivation
 * and adds its share to weight and hit recovery as they are read.
 */
#include "state/stats/RuntimeStat.h"

#include "combat/units/UnitStates.h"
#include "engine/base/Numbers.h"
#include "state/Shorthands.h"
#include "state/stats/CorrectionData.h"
#include "state/stats/RuntimeStat.Rules.h"
#include "tables/battle/Stage_Table.h"
#include "tables/heroes/CharacterRows.h"
#include "tables/heroes/CharacterTableCombiner.h"

#include <algorithm>
#include <cmath>

using namespace shorthands;

namespace {

// Falls back to the given row when the combiner has none for this tid. The record keeps the
// address of the result, so either row must outlive it.
const CharacterTableExtension& AsPlayed(const CharacterTableExtension& row) {
    const auto* played = Tables().CharacterTableCombiner().GetData(row.tid);
    return played ? *played : row;
}

// A stage may give all its monsters one attribute.
Consts::ATTRIBUTE AttributeInStage(const CharacterTableExtension& row, Consts::ATTRIBUTE own) {
    const GameInfoManager* player = GameInfoManager::Instance();
    if (row.char_type == Consts::CHAR_TYPE::pc || !player) return own;
    const auto* stage = Tables().Stage_Table().TryGetData(player->EnterStageTid);
    return stage && !stage->stage_attribute.empty() ? stage->StageAttribute : own;
}

}  // namespace

RuntimeStat::RuntimeStat(int level, const Character_PC_TableData& hero, AIModule* aiModule)
    : RuntimeStat(level, AsPlayed(hero), aiModule) {}

RuntimeStat::RuntimeStat(int level, const Character_Monster_TableData& monster, AIModule* aiModule)
    : RuntimeStat(level, AsPlayed(monster), aiModule) {}

RuntimeStat::RuntimeStat(int level, const CharacterTableExtension& row, AIModule* aiModule)
    : _characterTableData(&row),
      _local_Current_Level(level),
      _attribute(AttributeInStage(row, row.attribute)) {
    // Has to run before UpdateCorrection, whose thresholds are shares of the Max_Hp derived here.
    Derive();
    UpdateCorrection(row, aiModule);
}

// Takes over the mark, row, level and contributions, while CurrentHp and the current dp start
// afresh. The contributions are copied before Derive, so its first pass already counts them.
RuntimeStat::RuntimeStat(const RuntimeStat& source, AIModule* aiModule)
    : InitOutside(source.InitOutside),
      _characterTableData(source._characterTableData),
      _local_Current_Level(source.Current_Level()),
      _attribute(source._characterTableData->attribute) {
    for (const Rule& rule : Rules()) {
        // A group channel is copied through its own type; ChannelIn would show it as a plain
        // AddtiveValue.
        if (const auto* grouped = std::get_if<Rule::Grouped>(&rule.Channel))
            (source.*grouped->Channel).Copy(this->*grouped->Channel);
        else
            (source.*std::get<0>(rule.Channel)).Copy(rule.ChannelIn(*this));
    }
    Derive();
    // The settings come from the source, as Max_Hp here already includes the copied contributions,
    // which the thresholds leave out.
    UpdateCorrection(source, aiModule);
}

RuntimeStat::~RuntimeStat() = default;

// Runs once per record. A second call would hook another handler to each channel, so later changes
// go through RecomputeAll. The attributes are set first because the bases of the colour stats read
// them.
void RuntimeStat::Derive() {
    const auto& row = CharacterTableData();
    _attackAttribute = AttributeInStage(row, row.attribute_attack);
    _defenceAttribute = AttributeInStage(row, row.attribute_defence);
    for (const Rule& rule : Rules()) {
        AddtiveValue& channel = rule.ChannelIn(*this);
        channel.MultiMode = rule.Scale == Rule::Unit::Factor;
        channel.ValueUpdateEvent.Add([this, &rule] { Recompute(rule); });
    }
    RecomputeAll();
}

void RuntimeStat::Recompute(const Rule& rule) {
    // The limits hold before the scaling: a critical rate of 25 lies within 0 to 1e8 and is stored
    // as 0.25.
    const auto finish = [&](float value) {
        value = std::clamp(value, rule.Limits.Low, rule.Limits.High);
        return rule.Scale == Rule::Unit::Percent ? value * 0.01f : value;
    };
    const float base = rule.BaseOf(*this);
    const auto* grouped = std::get_if<Rule::Grouped>(&rule.Channel);
    if (!grouped) {
        _values[static_cast<std::size_t>(rule.StatKind)].Assign(
            finish(rule.ChannelIn(*this).ConvertValue(base)));
        return;
    }
    // Each name of the enum gets a cell, even without a contribution, and GroupValue relies on
    // that when it reads without a check.
    ExtensionStat<float>& cell = _groupValues[rule.StatKind];
    for (const auto& group : grouped->Groups->Entries())
        cell.SetExtensionValue(group.name, finish((this->*grouped->Channel).ConvertValue(group.name, base)));
}

// Raises the events instead of calling Recompute, so any other handler on a channel runs too.
void RuntimeStat::RecomputeAll() {
    for (const Rule& rule : Rules()) rule.ChannelIn(*this).ValueUpdateEvent.Raise();
}

float RuntimeStat::DpStart() const { return static_cast<float>(CharacterTableData().dp_start); }
float RuntimeStat::Current_Rotation_Speed() const { return CharacterTableData().rotation_speed; }
float RuntimeStat::Current_Velocity_Power() const { return CharacterTableData().velocity_power; }

// The correction data does not exist yet while a constructor derives, so no rule's base may use
// this getter or the next.
float RuntimeStat::Currnet_Weight() const {
    return Value(Kind::weight) + Correction().Get_Weight_Corrention();
}

float RuntimeStat::Currnet_Hit_Recovery() const {
    // A value of 0.7 with a correction of 0.4 at progress 0.5 gives 0.5; a larger correction stops
    // at 0.
    return Clamp01(Value(Kind::hit_recovery) - Correction().Get_Hit_Recovery_Corrention());
}

float RuntimeStat::GroupValue(Kind kind, std::string_view group) const {
    return _groupValues.Find(kind)->GetExtensionValue(group);
}
float RuntimeStat::Current_Status_Abnormality(Consts::BUFF_EFFECT type) const {
    return GroupValue(Kind::status_abnormality, NameOf(type));
}
float RuntimeStat::Current_Status_Abnormality_ReceiveDamage(Consts::BUFF_EFFECT type) const {
    return GroupValue(Kind::status_abnormality_receivedamage, NameOf(type));
}
float RuntimeStat::Current_SubType_Damage(Consts::CHAR_SUBTYPE type) const {
    return GroupValue(Kind::subtype_damage_up, NameOf(type));
}
float RuntimeStat::Current_SubType_Party_Damage(Consts::CHAR_SUBTYPE type) const {
    return GroupValue(Kind::subtype_party_damage_up, NameOf(type));
}
float RuntimeStat::Current_SubType_Decrease_Mp(Consts::CHAR_SUBTYPE type) const {
    return GroupValue(Kind::subtype_decrease_mp, NameOf(type));
}

// Skill7 shares the bonus of Skill2, and Skill8 that of Skill3; a state without a case has none.
float RuntimeStat::GetSkillRuntimeStat(CharacterState skill) const {
    switch (skill) {
        case CharacterState::Skill1: return Current_Skill_Normal_Damage();
        case CharacterState::Skill2:
        case CharacterState::Skill7: return Current_Skill_ActiveA_Damage();
        case CharacterState::Skill3:
        case CharacterState::Skill8: return Current_Skill_ActiveB_Damage();
        case CharacterState::Skill4: return Current_Skill_Special_Damage();
        default: return 0;
    }
}

float RuntimeStat::Real_Attribute_Defence_Red() const {
    return GetRealAttributeDefence(Current_Attribute_Defence_Red());
}
float RuntimeStat::Real_Attribute_Defence_Purple() const {
    return GetRealAttributeDefence(Current_Attribute_Defence_Purple());
}
float RuntimeStat::Real_Attribute_Defence_Blue() const {
    return GetRealAttributeDefence(Current_Attribute_Defence_Blue());
}
// Everybody has some defence against green; the tables are balanced for it.
float RuntimeStat::Real_Attribute_Defence_Green() const {
    // With no other defence, 0.6 alone gives log2(60) times 8.814571, about 52.07, so 0.52.
    return GetRealAttributeDefence(Current_Attribute_Defence_Green() + 0.6f);
}

// Grows with the logarithm, so each doubling of local adds about 0.088 before the rounding to
// whole percent: 1 gives 58.56 and so 0.59, 2 gives 67.38 and so 0.67. Zero and less are answered
// first, as the logarithm has no finite value there.
float RuntimeStat::GetRealAttributeDefence(float local) {
    if (local <= 0) return 0;
    const auto doublings = static_cast<float>(std::log2(static_cast<double>(local * 100)));
    return RoundHalfEven(doublings * 8.814571f) * 0.01f;
}

AddtiveValue& RuntimeStat::GetAddtiveValue(Kind stat) {
    const Rule* rule = RuleOf(stat);
    return rule ? rule->ChannelIn(*this) : Temp;
}

// Within these bounds a kind without a rule yields the address of Temp, not null. A group kind
// yields its channel seen as a plain one.
AddtiveValue* RuntimeStat::GetAddtiveStat(Kind stat) {
    return stat > Kind::None && stat <= Kind::finish_receive_damage ? &GetAddtiveValue(stat) : nullptr;
}

AddtiveDict* RuntimeStat::GetAddtiveDictStat(Kind stat) {
    const Rule* rule = RuleOf(stat);
    const auto* grouped = rule ? std::get_if<Rule::Grouped>(&rule->Channel) : nullptr;
    return grouped ? &(this->*grouped->Channel) : nullptr;
}

// Removing ignores value and needs the key used for adding. The rule picks the method:
// critical_rate goes to AddMultiply, attack to AddPlus, and a kind marked Never changes nothing.
void RuntimeStat::UpdateStat(Kind stat, const std::string& key, float value, bool isAdd) {
    const Rule* rule = RuleOf(stat);
    if (!rule) return;
    AddtiveValue& channel = rule->ChannelIn(*this);
    if (rule->Contribution == Rule::Usual::Adds)
        isAdd ? channel.AddPlus(key, value) : channel.RemovePlus(key);
    else if (rule->Contribution == Rule::Usual::Multiplies)
        isAdd ? channel.AddMultiply(key, value) : channel.RemoveMultiply(key);
}

void RuntimeStat::ChangeLevel(int level) {
    _local_Current_Level.Assign(level);
    RecomputeAll();
    // Takes the base of hp and not Max_Hp, so contributions do not move the thresholds. Changing
    // the settings in place keeps the callbacks and a running exchange.
    _correctionData->SetSettings(
        CorrectionData::SettingsOf(CharacterTableData(), RuleOf(Kind::hp)->BaseOf(*this)));
}

void RuntimeStat::PvpStatInit(const CharacterTableExtension& row, AIModule* aiModule) {
    _characterTableData = &row;
    _attribute = row.attribute;
    // The handlers read the row through the record, so raising them is enough once the pointer has
    // changed. UpdateCorrection comes after, as it needs the new Max_Hp.
    RecomputeAll();
    UpdateCorrection(row, aiModule);
}

void RuntimeStat::StageStatInit(const Stage_TableData& stage) {
    const std::pair<AddtiveValue&, float> factors[] = {
        {Addtive_Hp, stage.s_hp},
        {Addtive_Hp_Regen, stage.s_hp_regen},
        {Addtive_Attack, stage.s_attack},
        {Addtive_Defence, stage.s_defence},
        {Addtive_Critical_Rate, stage.s_critical_rate},
        {Addtive_Critical_Damage, stage.s_critical_damage},
        {Addtive_Critical_Defence, stage.s_critical_defence},
        {Addtive_Move_Speed, stage.s_move_speed},
        {Addtive_Attack_Speed, stage.s_attack_speed},
        {Addtive_Critical_Resist, stage.s_critical_resist},
        {Addtive_Penetration, stage.s_penetration},
        {Addtive_Patience, stage.s_patience},
        {Addtive_Life_Steal, stage.s_life_steal},
        {Addtive_Weight, stage.s_mn_power},
        {Addtive_Hit_Recovery, stage.s_mn_power_resist},
        {Addtive_Mark_Rate, stage.s_mark_rate},
        {Addtive_Dodge_Rate, stage.s_dodge_rate},
    };
    // All factors share one key, so a later stage works on the same contributions as the one
    // before.
    for (const auto& [channel, factor] : factors) StageAddMultiply(channel, "stage", factor);
}

void RuntimeStat::StageAddMultiply(AddtiveValue& channel, const std::string& key, float value) {
    if (value > 0)
        channel.AddMultiply(key, value - 1);
    else
        channel.RemoveMultiply(key);
}

void RuntimeStat::UpdateCorrection(const CharacterTableExtension& row, AIModule* aiModule) {
    _correctionData = std::make_shared<CorrectionData>(CorrectionData::SettingsOf(row, Max_Hp()), aiModule);
}

void RuntimeStat::UpdateCorrection(const RuntimeStat& source, AIModule* aiModule) {
    _correctionData = std::make_shared<CorrectionData>(source.Correction().GetSettings(), aiModule);
}

void RuntimeStat::CorrectionEventInit(std::function<void()> saStart, std::function<void()> saEnd,
                                      std::function<void(float)> weightUpdate) {
    _correctionData->EventInit(std::move(saStart), std::move(saEnd), std::move(weightUpdate));
}

void RuntimeStat::CorrectionCheck(float startHp, float currentHp) {
    _correctionData->Check(startHp, currentHp);
}
void RuntimeStat::CorrectionAttack() { _correctionData->Attack(); }
void RuntimeStat::CorrectionRiseUp() { _correctionData->RiseUp(); }
// Works in any status; during super armour it also calls the end callback.
void RuntimeStat::CorrectionDeath() { _correctionData->ForceStop(); }
