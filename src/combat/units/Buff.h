#pragma once

#include "core/consts/Character.h"
#include "core/consts/Combat.h"
#include "engine/base/Ref.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class AIModule;
class BaseCustomBuff;
class BuffObject;
class SkillInfo;
struct Buff_TableData;

// A buff that somebody wants to put on a unit.
//
//     target.AddBuff({.row = row, .skillInfo = skill.GetSkillInfo(), .source = this});
struct BuffRequest {
    const Buff_TableData* row = nullptr;
    std::shared_ptr<SkillInfo> skillInfo;  // scales its time and strength; may be none
    AIModule* source = nullptr;
    // Buffs land only on the source's friends and debuffs only on those it may attack. That isn't asked when
    // a unit gives one to itself with tg_me, tg_friendwithme or `thisCheck`.
    Consts::APPLY_TARGET applyTarget = Consts::APPLY_TARGET::tg_me;
    bool thisCheck = false;
    // Its script, or else single parts of one.
    std::shared_ptr<BaseCustomBuff> customBuff;
    std::function<bool(float)> optionActiveEvent;
    std::function<void(bool)> optionActiveChangeEvent;
    std::function<void()> buffEndEvent;
};

// One buff or debuff that one source has put on one unit: its clock, ticks, stacks and shield. It holds the
// rules; the unit that carries it drives it and applies its effect. What the source brings is taken when the
// buff is made, so it outlasts the source.
class Buff : public Referable {
public:
    // The request needs a row and a source.
    explicit Buff(BuffRequest request);
    Buff(const Buff&) = delete;
    Buff& operator=(const Buff&) = delete;

    const Buff_TableData& BuffTableData() const { return *_request.row; }
    const std::shared_ptr<SkillInfo>& GetSkillInfo() const { return _request.skillInfo; }
    AIModule* AiModule() const { return _aiModule; }  // the source; none once it is gone
    const std::string& ModuleKey() const { return _moduleKey; }
    // What this buff alone contributes to stats under.
    const std::string& InstanceKey() const { return _instanceKey; }
    Consts::ATTRIBUTE ATTRIBUTE() const { return _attribute; }
    float Penetration() const { return _penetration; }
    float Multplier() const { return _multplier; }
    float GetBuffMultiplyValue() const;
    int OptionValue() const;

    // Its unit removes it with the next update, whatever the clock says.
    bool ForceEnd = false;
    // Whether its effect applies. The unit keeps this in step with the check.
    bool OptionActive = true;
    bool OptionActiveCheck(float deltaTime) const;
    void OptionActiveChangeEvent() const;
    // Tells whoever asked for it that it has ended, then lets its visual go.
    void BuffEndEvent();
    Ref<::BuffObject> BuffObject;
    // Whether cures and dispels that go by level can end it.
    bool HasLevel = false;

    // How long a stun or any other effect lasts, in seconds. Some buffs keep no time, and some keep it only
    // for show.
    float BuffTime() const { return _buffTime; }
    void SetForceUpdateBuffTime(float buffTime);
    float CurrentBuffTime() const { return _currentBuffTime; }
    void SetCurrentBuffTime(float seconds);
    float Prograss() const;
    bool IsBuffEnd() const;
    // Lets its time run out.
    void EndBuff() { SetCurrentBuffTime(_buffTime); }

    float Interval() const;
    float CurrentInterval = 0;
    // Whether a tick is due. Asking uses it up.
    bool IsBuffActive();

    // Each stack is the source's attack when it was applied.
    int ReiterationCount = 1;
    int CurrentReiterationCount() const { return static_cast<int>(_stacks.size()); }
    bool ReiterationCountCheck() const { return CurrentReiterationCount() < ReiterationCount; }
    bool ReiterationApply() const;
    // One more stack, in place of the oldest when they are full; time and shield start anew.
    void Addtive(float damage);
    void RemoveStack();
    void StackClear() { _stacks.clear(); }
    float TotalDamage() const { return _totalAttack; }
    void UpdateTotalDamage();

    // What is left of the shield.
    float CustomValue = 0;
    void ShildValueUpdate();
    // Says whether the shield holds; `rest` is what it didn't cover. A broken shield ends the buff.
    bool RemoveCustomValue(float value, float& rest);
    // What gets through of a blow.
    float Absorb(float damage);

private:
    void OnBuffEndEvent();

    BuffRequest _request;
    Ref<AIModule> _aiModule;
    std::string _moduleKey;
    std::string _instanceKey;
    Consts::ATTRIBUTE _attribute{};
    float _penetration = 0;
    float _multplier = 0;
    float _buffTime = 0;
    float _currentBuffTime = 0;
    std::vector<float> _stacks;
    float _totalAttack = 0;
};
