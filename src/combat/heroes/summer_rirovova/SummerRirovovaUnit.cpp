#include "combat/heroes/summer_rirovova/SummerRirovovaUnit.h"

#include "combat/heroes/kit/HeroEffects.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/base/Random.h"
#include "state/stats/SkillInfo.h"
#include "tables/battle/BuffRows.h"
#include "tables/battle/SkillRows.h"

#include <fmt/format.h>

#include <algorithm>

namespace {

bool IsActiveAOrB(CharacterState slot) {
    return slot == CharacterState::Skill2 || slot == CharacterState::Skill3;
}

// The event's name is that of two cries, and ends in their numbers.
void CryOneOfTwo(std::string_view event) {
    event.remove_suffix(std::string_view("01-02").size());
    HeroEffects::PlaySound(fmt::format("{}{}", event, Random::Value() >= 0.5f ? "01" : "02"));
}

}  // namespace

SummerRirovovaUnit::SummerRirovovaUnit()
    : _chosenHits{{CharacterState::Skill2, 1, 2, 1, 0, "summerVedodudirActiveAMul"},
                  {CharacterState::Skill3, 1, 3, 3, 0, "summerVedodudirActiveBMul"},
                  {CharacterState::Skill4, 0, 8, 6, 1, "summerVedodudirSpecialMul"}} {
    _selectionRules.hitLagOnlyForCooling = true;
}

void SummerRirovovaUnit::PassiveInit() {
    PreChargeUnit::PassiveInit();
    InitBuffItem();
    InitTableValue();
}

void SummerRirovovaUnit::InitBuffItem() {
    _buffItemDict.resize(_buffItemList.size());
    for (std::size_t kind = 0; kind < _buffItemList.size(); ++kind) {
        const auto returnPool =
            Guard(this, [this, kind](SummerRirovovaBuffItem& item) { _buffItemDict[kind].Return(item); });
        _buffItemDict[kind].Init(
            _buffItemList[kind], &GetObject(), 3,
            [this, returnPool](SummerRirovovaBuffItem& item) { item.ItemDataSetting(*this, returnPool); });
    }
}

void SummerRirovovaUnit::InitTableValue() {
    using enum CharacterState;
    const HitArgs passive = ArgsOf(Passive);
    _awaken1CooldownValue = passive.Breakthrough(0, _awaken1CooldownValue);
    _buffCreateProbability = Breakthrough >= 3 ? passive.Breakthrough(1, 0.7f) : passive.Custom(1, 0.3f);
    _awaken3QuickChargeTime = ArgsOf(Skill1).Breakthrough(0, _awaken3QuickChargeTime);
    _awaken6SpecialChargeCheckTime = ArgsOf(Skill4).Breakthrough(0, _awaken6SpecialChargeCheckTime);
    for (ChosenHit& chosen : _chosenHits) chosen.share = ArgsOf(chosen.slot).Breakthrough(chosen.argIndex);

    const char* awaken = IsAwaken() ? "awaken_" : "";
    _passiveDebuff = BuffRow(fmt::format("debuff_vedodudir_02_{}passive", awaken));
    for (const char* stat : {"damage", "defence", "move_speed"})
        _specialBuffs.push_back(BuffRow(fmt::format("buff_rirovova_02_{}{}_up_01", awaken, stat)));
}

void SummerRirovovaUnit::CustomUnitEvent(const std::string& arg) {
    for (std::size_t i = 0; i < _chargeAttackEffect.size(); ++i)
        if (arg == fmt::format("weaponEffect_{:02}", i + 1))
            HeroEffects::Switch(_chargeAttackEffect[i], true);
    if (arg == "dashCooltime" && Breakthrough >= 1)
        if (SkillData* dash = GetSkillData(CharacterState::Dash)) dash->CoolTimeClear();
    if (arg == "buffItem") SpawnBuffItem();
    if (arg == "sfx_CH_vedodudir_02_v_skill_a_02_01-02" || arg == "sfx_CH_vedodudir_02_v_skill_b_02_01-02")
        CryOneOfTwo(arg);
}

void SummerRirovovaUnit::SkillActive(CharacterState slot, bool stateChange) {
    const SkillData* skill = GetActiveSkillData();
    if (!skill) return;
    const bool mayCharge = !IsStriker() && (Focurs() || slot != CharacterState::Skill4);
    if (mayCharge && _preChargeSkill.Contains(slot)) {
        if (skill->IsAniPlay) return;
        if (!IsCharging()) return BeginCharge(slot, stateChange);
    }
    HeroUnit::SkillActive(slot, stateChange);
}

void SummerRirovovaUnit::BeginCharge(CharacterState slot, bool stateChange) {
    const auto superArmorOn = [this] {
        if (Breakthrough >= 1) _chargeArmour.emplace(*this);
    };
    StartCharge(slot, stateChange,
                {.fire = [this, slot] { OnChargeFired(slot); },
                 .onStart = superArmorOn,
                 .disCountChargeTime = TakeHeadStart(slot)});
}

float SummerRirovovaUnit::TakeHeadStart(CharacterState slot) {
    const float full = _preChargeSkill[slot].MaxChargeTime;
    if (slot == CharacterState::Skill4) return IsAwaken() ? full - _awaken6SpecialChargeCheckTime : 0;
    if (!IsActiveAOrB(slot) || Breakthrough < 3) return 0;
    return std::exchange(_awaken3QuickCharge, !_awaken3QuickCharge) ? full - _awaken3QuickChargeTime : 0;
}

void SummerRirovovaUnit::OnChargeFired(CharacterState slot) {
    _chargeArmour.reset();
    if (slot != CharacterState::Skill4) return;
    for (const Buff_TableData* row : _specialBuffs) AddBuff({.row = row, .source = this});
}

void SummerRirovovaUnit::ChargeCancle() {
    PreChargeUnit::ChargeCancle();
    _chargeArmour.reset();
}

// A special that she isn't allowed to charge plays as a full one.
std::string SummerRirovovaUnit::StepAnimation(SkillData& skill, const Skill_TableData& row) {
    const PreChargeSkillData* special =
        skill.Slot == CharacterState::Skill4 ? _preChargeSkill.Find(skill.Slot) : nullptr;
    if (special && IsStriker()) return row.tid + special->GetLastAnimationKey();
    const std::string state = PreChargeUnit::StepAnimation(skill, row);
    return special && skill.PreChargeKey.empty() && !Focurs() ? row.tid + special->GetLastAnimationKey()
                                                              : state;
}

void SummerRirovovaUnit::OnDashAccepted(bool force) {
    const CharacterState slot = IsSkillActive() && !force ? CurrentActiveSkill() : _aniChargedState;
    SkillData* skill = IsActiveAOrB(slot) || slot == CharacterState::Skill4 ? GetSkillData(slot) : nullptr;
    if (!skill) return;
    if (!force) {
        skill->CoolTimeOnly();
        ChargeCancle();
    }
    if (IsActiveAOrB(slot) && Breakthrough >= 1) skill->CoolTimeDiscount(_awaken1CooldownValue);
}

std::vector<AIModule*> SummerRirovovaUnit::CheckOnHit(const HitQuery& query) {
    WeighChosenHit(query);
    std::vector<AIModule*> struck = PreChargeUnit::CheckOnHit(query);
    if (!GetHaveBuff()) return struck;
    // The hit of her dash strikes herself.
    for (AIModule* unit : struck)
        if (unit != this) GiveBuff(*unit, _passiveDebuff, CharacterState::Passive);
    return struck;
}

void SummerRirovovaUnit::WeighChosenHit(const HitQuery& query) const {
    const auto chosen = std::ranges::find(_chosenHits, query.skill->Slot, &ChosenHit::slot);
    if (chosen == _chosenHits.end()) return;
    SkillInfo& info = *query.skill->GetSkillInfo();
    info.RemoveMulAddtiveValue(chosen->key, true);
    if (Breakthrough >= chosen->breakthrough && query.prograssIndex == chosen->step &&
        query.hitIndex == chosen->hit)
        info.AddMultiplierAddtiveValue(chosen->key, chosen->share, true);
}

bool SummerRirovovaUnit::GetHaveBuff() const {
    return std::ranges::any_of(GetActiveBuffs(), [this](const Buff* buff) {
        return std::ranges::find(_specialBuffs, &buff->BuffTableData()) != _specialBuffs.end();
    });
}

void SummerRirovovaUnit::SpawnBuffItem() {
    if (_buffItemDict.empty() || Random::Value() > _buffCreateProbability) return;
    const int kind = Random::Range(0, static_cast<int>(_buffItemDict.size()));
    if (SummerRirovovaBuffItem* item = _buffItemDict[kind].Take())
        item->SpawnItem(_buffSpawnPos ? _buffSpawnPos->GetTransform().Position() : Position());
}

void SummerRirovovaUnit::ClearDebuffToBuffItem() {
    if (Breakthrough < 3) return;
    for (Buff* buff : GetActiveBuffs())
        if (buff->BuffTableData().buff_type == Consts::BUFF_TYPE::t_debuff) buff->EndBuff();
}
