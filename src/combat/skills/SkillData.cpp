/*
 * Ties one skill of a unit to its table rows and works out its steps, states, costs and damage
 * factors. SetSkillName loads the record, and the step getters read through it, giving null or an
 * empty value for a step that doesn't exist. In play, SkillActive spends the stack, and SetState
 * and SkillStateChange move the state on; the skill's end mode decides whether the cooldown starts
 * at activation or at the end. What blocks the skill is written into SkillUseData, which decides
 * whether it is possible.
 */
#include "combat/skills/SkillData.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "engine/base/Log.h"
#include "state/GameInfoManager.h"
#include "state/helpers/StatHelpers.h"
#include "state/stats/RuntimeStat.h"
#include "state/stats/SkillInfo.h"
#include "tables/TableManager.h"
#include "tables/battle/SkillHitRows.h"
#include "tables/battle/Skill_Reinforce_Table.h"
#include "tables/battle/Skill_Table.h"
#include "tables/heroes/CharacterRows.h"

using ExtensionMethod::ToSkillMultiplier;

namespace {

// The player's own record, or a plain one for a skill that he doesn't have. Heroes write into it what their
// breakthroughs bring, so another player's hero gets one of its own, as that player has raised it.
std::shared_ptr<SkillInfo> FindSkillInfo(const std::string& skillName, bool isOthers) {
    const auto known = GameInfoManager::IsInstance()
                           ? GameInfoManager::Instance()->GetSkillInfo(
                                 skillName, isOthers ? SkillContentType::pvp : SkillContentType::combat)
                           : nullptr;
    // The shared record itself goes out here, so changes made through it are seen by its other
    // holders. Below, a new object takes over only the reinforcement and the added levels, or 0
    // and none when nothing is known.
    if (known && !isOthers) return known;
    const TableManager& tables = *TableManager::Instance();
    return std::make_shared<SkillInfo>(skillName, known ? known->Reinforce() : 0,
                                       known ? known->AddSkillLevelList() : nullptr, tables.Skill_Table(),
                                       &tables.Skill_Reinforce_Table(), !known);
}

// Slots 2 and 7 share one discount and slots 3 and 8 the other; the rest pay the full cost, a
// factor of 1.
float SlotCostFactor(CharacterState slot, const RuntimeStat& stats) {
    switch (slot) {
        case CharacterState::Skill2:
        case CharacterState::Skill7: return stats.Current_Skill_ActiveA_Decrease_Mp();
        case CharacterState::Skill3:
        case CharacterState::Skill8: return stats.Current_Skill_ActiveB_Decrease_Mp();
        default: return 1;
    }
}

}  // namespace

SkillData::SkillData(std::string skillName, int weight, int uselimit, CharacterState slot, AIModule* master)
    : Slot(slot), Master(master), Weight(weight), Uselimit(uselimit) {
    // SetSkillName reads Slot and Master, so both have to be set before this call.
    SetSkillName(std::move(skillName));
}

SkillData::~SkillData() {
    // The timers run on the battle and would otherwise go on with a skill that no longer exists.
    _coolTimeCheckCoroutine.Stop();
    _comboTimeCheckCoroutine.Stop();
}

std::shared_ptr<SkillData> SkillData::NewSkillData(AIModule* master) const {
    auto copy = std::make_shared<SkillData>(_skillName, Weight, Uselimit, Slot, master);
    copy->SkillUseData = SkillUseData;
    // The constructor has already looked up a record for the new master; this replaces it, so that
    // both skills share one.
    copy->_skillInfo = _skillInfo;
    copy->_overrideMultiply = _overrideMultiply;
    copy->_overrideMultiplyDic = _overrideMultiplyDic;
    copy->CustomSelectType = CustomSelectType;
    copy->_customSelect = _customSelect;
    copy->MaxCoolTime = MaxCoolTime;
    copy->CurrentCoolTime = CurrentCoolTime;
    copy->SkillUseData.SetLocalStack(SkillUseData.LocalStack());
    // A running timer isn't carried over by the copying above, so the copy starts its own from the
    // seconds that are left. It does so too when only a stack is missing.
    if (IsCoolTime() || !SkillUseData.IsStackFull()) {
        copy->SkillUseData.SetCoolTime(true);
        copy->StartCoolTimePrecess(CurrentCoolTime);
    }
    return copy;
}

void SkillData::SetSkillName(std::string skillName) {
    _skillName = std::move(skillName);
    // Cleared before the lookups, so that an empty or unknown name leaves no record:
    // SkillGroupCount gives 0 and every step getter finds nothing.
    _skillInfo = nullptr;
    _skillAudioPacks.clear();
    if (_skillName.empty() || !TableManager::IsInstance()) return;
    const Skill_Table& table = TableManager::Instance()->Skill_Table();
    const Skill_TableData* row = table.TryGetData(_skillName);
    if (!row) return Log::ErrorOnce("there is no skill {}", _skillName);

    _hasPanel = row->skill_type == Consts::SKILL_TYPE::s_special;
    _endMode = row->cooltime_end_mode;
    _skillInfo = FindSkillInfo(_skillName, Master && (Master->IsPvPEnemy || Master->IsLent));
    UpdateMaxCoolTime();
    // In a battle a dash takes its cooldown from the battle's options, in place of the value set
    // before.
    if (const CombatControllerBase* battle = GameManager::CurrentBattle();
        battle && Slot == CharacterState::Dash)
        MaxCoolTime = battle->CombatOptionObject().AvoidCoolTime;
    // One entry goes in for each step, even when it is null, because AudioPack uses the step as
    // the index.
    for (const Skill_TableData* step : _skillInfo->GetSkillDatas())
        _skillAudioPacks.push_back(table.GetSkillAudioPack(step->tid));
    _combo = GetSkillTableData(0)->skill_atk_type == Consts::SKILL_ATK_TYPE::a_combo;
    _skillGroupName = GetSkillTableData(0)->skill_connect_group;
}

bool SkillData::HasTable() const {
    return TableManager::IsInstance() && TableManager::Instance()->Skill_Table().TryGetData(_skillName);
}

int SkillData::SkillGroupCount() const { return _skillInfo ? _skillInfo->SkillCount() : 0; }

// Negative steps are turned away here, and callers such as NextSkillTalbeData count on that.
const Skill_TableData* SkillData::GetSkillTableData(int step) const {
    return _skillInfo && step >= 0 ? _skillInfo->GetSkillData(step) : nullptr;
}

const Skill_TableData* SkillData::NextSkillTalbeData() const {
    // On the last step this gives the last step again. Without steps the index is min(1, -1) = -1
    // at the start, which gives null.
    return GetSkillTableData(std::min(PrograssIndex + 1, SkillGroupCount() - 1));
}

const Skill_Hit_TableData* SkillData::GetSkillHitTableData(int step, int hit) const {
    const Skill_TableData* row = GetSkillTableData(step);
    return row && hit >= 0 ? row->GetSkillHitTableData(hit) : nullptr;
}

std::optional<std::string> SkillData::GetSkillName(int step) const {
    const Skill_TableData* row = GetSkillTableData(step);
    return row ? std::optional(row->tid) : std::nullopt;
}

std::string SkillData::GetSkillNameLoop(int step) const {
    // With three steps, step 3 gives the first name and step 4 the second. The divisor is at least
    // 1, so a skill without steps gives an empty name instead of dividing by zero.
    return GetSkillName(step % std::max(SkillGroupCount(), 1)).value_or("");
}

float SkillData::AttackRange() const {
    const Skill_TableData* row = CurrnetSkillTalbeData();
    // The table counts in thousandths: 2500 becomes 2.5.
    return row ? static_cast<float>(row->use_distance) * 0.001f : 0;
}

bool SkillData::PrograssEndCheck(int step) {
    // ForceEnd comes first so that it is cleared even when the step is the last one anyway. Of
    // three steps, step 2 ends the combo; a skill without steps always ends.
    return std::exchange(ForceEnd, false) || step >= SkillGroupCount() - 1;
}

bool SkillData::PrograssEndCheck() {
    if (PrograssEndCheck(PrograssIndex)) return true;
    const Skill_TableData* row = CurrnetSkillTalbeData();
    // A link step with no combo time leaves no window to ask for the next step, so the combo ends
    // there.
    return row && row->skill_atk_type == Consts::SKILL_ATK_TYPE::a_link && row->skill_combo_time == 0;
}

void SkillData::SetState(SkillState state) {
    // Compared with the old state before it is overwritten, so that setting PlayEnd twice starts
    // the cooldown once.
    if (_endMode && state == SkillState::PlayEnd && _state != SkillState::PlayEnd) StartCoolTimePrecess();
    _state = state;
}

void SkillData::SkillActive(bool forceStack) {
    // Later steps of a combo are covered by the stack that the first one spent. SetLocalStack
    // stops at 0, so forcing it on an empty skill does no harm to the count.
    if (FirstCombo() || forceStack) SkillUseData.SetLocalStack(SkillUseData.LocalStack() - 1);
    // Also a skill that starts again before it has ended has to get its stack back.
    if (!_endMode) StartCoolTimePrecess();
    // Only Ready moves on; a skill started again while it plays keeps its state.
    if (_state == SkillState::Ready) _state = SkillState::Play;
}

// Animation and cooldown may end in either order, and the skill is Ready once both have. If the
// cooldown ends first, Play becomes CoolTimeEnd and the animation's end then gives Ready. If the
// animation ends first, the skill waits in PlayEnd, unless a stack is left: with one of two spent,
// it is Ready at once.
void SkillData::SkillStateChange(SkillState ended) {
    if (ended == SkillState::PlayEnd) {
        PrograssIndex = 0;
        if (_state != SkillState::Play && _state != SkillState::CoolTimeEnd) return;
        if (_endMode) StartCoolTimePrecess();
        _state = _state == SkillState::CoolTimeEnd || HasStack() ? SkillState::Ready : SkillState::PlayEnd;
    } else if (ended == SkillState::CoolTimeEnd && _state == SkillState::PlayEnd) {
        // A skill with several stacks keeps its step here, since it may have been started again
        // from another stack.
        if (!IsStackSkill()) PrograssIndex = 0;
        _state = SkillState::Ready;
    } else if (ended == SkillState::CoolTimeEnd && _state == SkillState::Play) {
        _state = SkillState::CoolTimeEnd;
    }
}

void SkillData::SetUseCount(int count) {
    _useCount = count;
    UpdateUseCountLimit();
}

void SkillData::Reset() {
    // Has to be zero before UpdateSkillUseState, which derives the cooldown flag from it.
    CurrentCoolTime = 0;
    SetUseCount(0);
    SkillUseData.StackReset();
    UpdateSkillUseState();
    SkillUseData.SetBuffPass(true);
    SkillUseData.SetSkillEnable(true);
    IsAniPlay = false;
}

void SkillData::UpdateSkillUseState() {
    UpdateUseCountLimit();
    SkillUseData.SetCoolTime(IsCoolTime());
    UpdateNotEnoughDp();
}

void SkillData::UpdateUseCountLimit() {
    // With a limit of 2, the second use sets the flag.
    SkillUseData.SetUseCountLimit(Uselimit != 0 && _useCount >= Uselimit);
}

void SkillData::UpdateNotEnoughDp() {
    // A cost equal to the DP at hand can still be paid. Without a master the flag is off.
    SkillUseData.SetNotEnoughDp(Master && GetCostDP(*Master) > Master->CurrentDp());
}

// The discounts are factors that multiply, one more for each subtype of the character: a cost of
// 100 with 0.8 for the slot, 0.9 for one subtype and 0.5 for the unit comes to 36. A unit without
// runtime stats pays the table's cost.
float SkillData::GetCostDP(const AIModule& unit, int step) const {
    const Skill_TableData* row = GetSkillTableData(step < 0 ? PrograssIndex : step);
    float cost = row ? static_cast<float>(row->cost_dp) : 0;
    if (!unit.GetRuntimeStat()) return cost;
    const RuntimeStat& stats = unit.Stats();
    cost *= SlotCostFactor(Slot, stats);
    if (const CharacterTableExtension* character = unit.CharacterTableData())
        for (const Consts::CHAR_SUBTYPE type : character->char_subtype)
            cost *= stats.Current_SubType_Decrease_Mp(type);
    return cost * stats.Current_Dp_Decrease_Use_Value();
}

float SkillData::GetSkillMultiplier(int step, int hit, float runtimeStatMul) const {
    // An override returns before reinforcement, custom data and CusomMultiply are looked at. The
    // hit's own entry goes before the common value.
    if (_overrideMultiply) {
        const auto own = _overrideMultiplyDic.find({step, hit});
        return own == _overrideMultiplyDic.end() ? *_overrideMultiply : own->second;
    }
    const Skill_Hit_TableData* row = GetSkillHitTableData(step, hit);
    if (!row) return 0;
    // A row can only come from _skillInfo, so the record exists here.
    const float multiplier = ToSkillMultiplier(row->skill_multiplier) *
                             _skillInfo->GetSkillReinforceMultiplier() *
                             _skillInfo->MultiplierValue.MultiplyValue();
    // The custom Damage stands in the place of the unit's bonus; the two never add up. With a
    // multiplier of 1.5 and CusomMultiply 1, a bonus of 0.2 gives 1.8, but a custom Damage of 2
    // gives 3.
    if (const SkillCustomData* custom = GetCustomData(step, hit))
        return multiplier * custom->Damage * CusomMultiply;
    return (runtimeStatMul + 1) * multiplier * CusomMultiply;
}

void SkillData::OverrideMultiplier(int value) { _overrideMultiply = ToSkillMultiplier(value); }

void SkillData::OverrideMultiplier(int step, int hit, int value) {
    // Setting one hit switches the override on for the whole skill. Hits without an entry then get
    // 1, unless a common value was set before, which stays.
    _overrideMultiply = _overrideMultiply.value_or(1);
    _overrideMultiplyDic[{step, hit}] = ToSkillMultiplier(value);
}

const SkillData::SkillCustomData* SkillData::GetCustomData(int step, int hit) const {
    if (CustomSelectType == SkillCustomSelectType::None) return nullptr;
    // The key is cut down to what the type tells apart. For step 2, hit 3, All looks up {0, 0},
    // Prograss {2, 0} and Hit {2, 3}; InitCustomData must have been given that same pair.
    const auto found = _customSelect.find({CustomSelectType == SkillCustomSelectType::All ? 0 : step,
                                           CustomSelectType == SkillCustomSelectType::Hit ? hit : 0});
    return found == _customSelect.end() ? nullptr : &found->second;
}

SkillData::SkillCustomData& SkillData::InitCustomData(int step, int hit) {
    // Makes a default entry for a new pair and returns the old one otherwise. The reference stays
    // valid while further entries are added, but the entry has no effect while CustomSelectType is
    // None.
    return _customSelect[{step, hit}];
}

const SkillAudioPack* SkillData::AudioPack(int step) const {
    // Null stands both for a step out of range and for one without sounds, so the callers need a
    // single check.
    return step >= 0 && step < std::ssize(_skillAudioPacks) ? _skillAudioPacks[step] : nullptr;
}

std::string SkillData::HitAudioKey(int step, int hit) const {
    const SkillAudioPack* pack = AudioPack(step);
    return pack ? ItemAt(pack->HitSounds, hit).GetRandomSound() : "";
}

std::string SkillData::GetAttackSound(int hit) const {
    const SkillAudioPack* pack = AudioPack(PrograssIndex);
    return pack ? pack->GetRandomAttackSound(hit) : "";
}

std::string SkillData::GetCustomSound() const {
    const SkillAudioPack* pack = AudioPack(PrograssIndex);
    return pack ? pack->CustomSound.GetRandomSound() : "";
}
