/*
 * Keeps the buffs of one unit: takes them on, advances them, applies and withdraws their values,
 * and puts the passive ones back. A buff enters _allBuff through AddBuff, is advanced by
 * BuffUpdate and leaves through RemoveBuffs. OptionActive says whether its values are applied now,
 * so each change of that flag has to be paired with AddBuffValue or RemoveBuffValue. BuffInit must
 * run before the first buff arrives, because the particles are driven by the events it subscribes
 * to.
 */
#include "combat/units/AIUnit.h"
#include "combat/battle/CombatControllerBase.h"
#include "combat/skills/BaseCustomBuff.h"
#include "combat/skills/SkillData.h"
#include "combat/visuals/BuffObject.h"
#include "state/stats/RuntimeStat.h"
#include "tables/TableManager.h"
#include "tables/battle/Buff_Table.h"
#include "tables/battle/SkillHitRows.h"

#include <algorithm>

namespace {

// A unit's own request lands without a tribe check if it has thisCheck or is meant for the unit
// itself. Otherwise a t_buff row needs a friendly source, and a row of another type needs one that
// may attack this unit.
bool MayLandOn(const AIModule& unit, const BuffRequest& request) {
    using enum Consts::APPLY_TARGET;
    const AIModule& source = *request.source;
    if (&source == &unit &&
        (request.thisCheck || request.applyTarget == tg_me || request.applyTarget == tg_friendwithme))
        return true;
    return request.row->buff_type == Consts::BUFF_TYPE::t_buff ? source.FriendlyTribeCheck(unit, false)
                                                               : source.AttackTribeCheck(unit, true);
}

}  // namespace

void AIUnit::BuffInit() {
    ForceCC = false;
    OnAddBuffEvent.Add(this, &AIUnit::ShowStatusParticle);
    OnRenewalBuffEvent.Add(this, &AIUnit::ShowStatusParticle);
    // The handler reads the new state from OptionActive, so the flag must be set before the event
    // is raised. The pointer is emptied before Dispose, so the next switch on fetches a fresh
    // particle instead of renewing the disposed one.
    OnBuffOptionActiveEvent.Add(this, [this](Buff& buff) {
        if (buff.OptionActive)
            ShowStatusParticle(buff);
        else if (BuffObject* particle = std::exchange(buff.BuffObject, nullptr))
            particle->Dispose();
    });
    OnTickBuffEvent.Add(this, &AIUnit::ShowTickParticle);
}

Buff* AIUnit::AddBuff(const BuffRequest& request) {
    if (IsDead() || !_runtimeStat || !request.row || !request.source || !request.source->GetRuntimeStat() ||
        !MayLandOn(*this, request))
        return nullptr;

    if (Buff* present = GetSubBuffDic(request.source->TableKey(), request.row->tid)) {
        // A buff that does not stack is returned unchanged, so a non-null result does not prove
        // that anything was added.
        if (!present->ReiterationApply()) return present;
        present->Addtive(request.source->Stats().Current_Attack());
        OnRenewalBuffEvent(*present);
        // In its off phase the buff has no values applied; AdvanceBuff adds them when it switches
        // on.
        if (present->OptionActive) ReiterationBuffValue(*present);
        return present;
    }

    const auto buff = std::make_shared<Buff>(request);
    // The list shares ownership, which keeps the buff alive after this method; the caller gets
    // only a raw pointer.
    _allBuff.push_back(buff);
    if (buff->OptionActive) {
        const Consts::BUFF_EFFECT effect = request.row->buff_effect;
        buff->HasLevel = effect != Consts::BUFF_EFFECT::cure && effect != Consts::BUFF_EFFECT::dispel;
        AddBuffValue(*buff);
        OnAddBuffEvent(*buff);
    }
    return buff.get();
}

void AIUnit::EndBuff(std::string_view buffTid) {
    for (const auto& buff : _allBuff)
        if (buff->BuffTableData().tid == buffTid) buff->EndBuff();
}

// Only marks the buffs. The next BuffUpdate removes them, unless RemoveBuffsOfLastLife clears the
// mark of a passive one first.
void AIUnit::AllRemoveBuff() {
    for (const auto& buff : _allBuff) buff->ForceEnd = true;
}

void AIUnit::BuffUpdate() {
    if (_allBuff.empty()) return;
    const float seconds = UnitDeltaTime();
    std::vector<std::shared_ptr<Buff>> switched;
    // What a script or a tick adds meanwhile has its first update in the next frame.
    for (std::size_t i = 0, count = _allBuff.size(); i < count && i < _allBuff.size(); ++i) {
        // The copy keeps the buff alive, and the index stays usable, if the update adds to
        // _allBuff or removes from it.
        const std::shared_ptr<Buff> buff = _allBuff[i];
        if (AdvanceBuff(*buff, seconds)) switched.push_back(buff);
    }
    for (const auto& buff : switched) buff->OptionActiveChangeEvent();
    const bool anyEnded = RemoveBuffs([](const Buff& buff) { return buff.ForceEnd || buff.IsBuffEnd(); });
    if (!anyEnded && switched.empty()) return;

    SetAiMoveSpeedMultiply(BuffPassMove() ? 1 : 0);
    if (BuffPassMove() && !IsDead() && GetCharacterState() != CharacterState::Wait) {
        PlayBuffToIdle();
        // The exchange comes first in the condition, so the flag is used up even when the unit is
        // not automatic or is playing a skill.
        if (std::exchange(_wasStoppedByBuff, false) && IsAutomatic() && !IsSkillPlay()) {
            SetCurrentActiveSkill(CharacterState::None);
            Recycle();
        }
    }
}

// On a frame that switches the buff, the values follow the new state and the two clocks below
// stand still. On other frames both grow by the given seconds. A tick can fall on either kind of
// frame.
bool AIUnit::AdvanceBuff(Buff& buff, float seconds) {
    const bool isOn = buff.OptionActiveCheck(seconds);
    const bool switched = std::exchange(buff.OptionActive, isOn) != isOn;
    if (switched) {
        isOn ? AddBuffValue(buff) : RemoveBuffValue(buff);
        OnBuffOptionActiveEvent(buff);
    } else {
        buff.SetCurrentBuffTime(buff.CurrentBuffTime() + seconds);
        buff.CurrentInterval += seconds;
    }
    if (buff.IsBuffActive()) {
        OnTickBuffEvent(buff);
        UpdateBuffValue(buff);
    }
    return switched;
}

// Picks all the ending buffs before touching one, since the events may change _allBuff. Each is
// announced while its values still apply, and is erased before BuffEndEvent, so a script that adds
// the same buff there gets a new one.
bool AIUnit::RemoveBuffs(const std::function<bool(const Buff&)>& ends) {
    std::vector<std::shared_ptr<Buff>> ended;
    std::ranges::copy_if(_allBuff, std::back_inserter(ended), [&](const auto& buff) { return ends(*buff); });
    for (const auto& buff : ended) {
        OnRemoveBuffEvent(*buff);
        if (buff->OptionActive) RemoveBuffValue(*buff);
        std::erase(_allBuff, buff);
        buff->BuffEndEvent();
    }
    return !ended.empty();
}

void AIUnit::RemoveBuffsOfLastLife() {
    RemoveBuffs([this](const Buff& buff) { return !_passiveStrings.Contains(buff.BuffTableData().tid); });
    // A mark left by AllRemoveBuff would make the next BuffUpdate remove the passive buffs that
    // were just spared.
    for (const auto& buff : _allBuff) buff->ForceEnd = false;
    _wasStoppedByBuff = false;
}

// Counts the blocks, so that one ending buff does not free a unit another still holds. With a move
// count of 1, adding 1 gives 2 and changes nothing; taking 1 away twice gives 0, and only that
// last step restores the speed. Counts never fall below 0.
void AIUnit::BuffValue(int addCantMove, int addCantAttack, int addCantSkill) {
    // Says whether the count has left 0 or come back to it.
    const auto flips = [](int& count, int add) {
        const int before = std::exchange(count, std::max(count + add, 0));
        return (before == 0) != (count == 0);
    };
    if (flips(_buffBlockMoveCount, addCantMove)) SetLocalMoveSpeedMultiply(_buffBlockMoveCount == 0 ? 1 : 0);
    if (addCantMove > 0) ControllerVelocityClear();
    if (flips(_buffBlockAttackCount, addCantAttack)) NormalSkillTotalValueUpdate(_buffBlockAttackCount == 0);
    if (flips(_buffBlockSkillCount, addCantSkill)) OtherSkillTotalValueUpdate(_buffBlockSkillCount == 0);
}

void AIUnit::NormalSkillTotalValueUpdate(bool allowed) {
    SkillTotalValueUpdate(SelectNormalSkill(), allowed);
    // The selection may have moved on since they were forbidden.
    if (allowed)
        for (const CharacterState slot : NormalSkills) SkillTotalValueUpdate(slot, true);
}

// Leaves out Skill1 and the normal slots, so a block on skills alone does not forbid them.
void AIUnit::OtherSkillTotalValueUpdate(bool allowed) {
    for (const auto& [slot, skill] : _skillInventory)
        if (IsSkillSlot(slot) && slot != CharacterState::Skill1 && !IsNormalSkill(slot))
            SkillTotalValueUpdate(slot, allowed);
}

void AIUnit::SkillTotalValueUpdate(CharacterState slot, bool allowed) {
    if (SkillData* skill = GetSkillData(slot)) skill->SkillUseData.SetBuffPass(allowed);
}

BuffObject* AIUnit::GetBuffParticle(const std::string& key) {
    return !key.empty() && Battle() ? Battle()->TryGetOneTimeParticle(key) : nullptr;
}

void AIUnit::ShowStatusParticle(Buff& buff) {
    if (buff.BuffObject) return buff.BuffObject->Renewal();
    const std::string& key = buff.BuffTableData().status_fx;
    buff.BuffObject = GetBuffParticle(key);
    if (buff.BuffObject) buff.BuffObject->Init(buff, key, *this, false);
}

void AIUnit::ShowTickParticle(Buff& buff) {
    const std::string& key = buff.BuffTableData().tick_fx;
    if (BuffObject* particle = GetBuffParticle(key)) {
        particle->Init(buff, key, *this, true);
        particle->SetActive(true);
    }
}

// The groggy switch must come second, because AddPassiveBuffs empties _passives first.
void AIUnit::PassiveInit() {
    AddPassiveBuffs();
    if (!IsBoss() || MaxDp() <= 0) return;
    const std::string name = "buff_defence_groggy_switch";
    AddPassiveString(name);
    if (auto script = CustomBuffData::GetBasePassiveBuff(name, *this))
        AddPassive({.request = {.row = TableManager::Instance()->Buff_Table().TryGetData(name),
                                .customBuff = script},
                    .customString = "debuff_defence_groggy"});
}

// Returns the script of the last named buff, or null if there is no hit row or no name.
std::shared_ptr<BaseCustomBuff> AIUnit::AddPassiveBuffs() {
    _passives.clear();
    const Skill_Hit_TableData* hit = PassiveHit();
    if (!hit) return nullptr;
    std::shared_ptr<BaseCustomBuff> script;
    for (const std::string& name : hit->HitBuffDatas().BuffNameList) {
        if (name.empty()) continue;
        AddPassiveString(name);
        script = CustomBuffData::GetBasePassiveBuff(name, *this);
        AddPassive({.request = {.row = TableManager::Instance()->Buff_Table().TryGetData(name),
                                .skillInfo = PassiveSkill()->GetSkillInfo(),
                                .applyTarget = hit->apply_target,
                                .customBuff = script}});
    }
    return script;
}

void AIUnit::AddPassive(Passive passive) {
    passive.request.source = this;
    // AddBuff refuses a request whose table row was not found, and such a passive is not kept.
    passive.buff = AddBuff(passive.request);
    if (!passive.buff) return;
    if (passive.request.customBuff) passive.request.customBuff->AddBuff(passive.buff, passive.customString);
    _passives.push_back(std::move(passive));
}

// Death ends all buffs; the passive ones come back with the same scripts.
void AIUnit::RestorePassives() {
    // The list is emptied first because AddPassive appends to it during the loop.
    for (Passive& passive : std::exchange(_passives, {})) {
        if (passive.buff)
            _passives.push_back(std::move(passive));
        else
            AddPassive(std::move(passive));
    }
}
