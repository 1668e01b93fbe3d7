#pragma once

#include "engine/base/Event.h"

#include <memory>
#include <string>
#include <string_view>

class AIModule;
class Buff;
class SkillInfo;

// The script of one buff: it says frame by frame whether the buff is in force, keeps a counter that the
// hero's own code drives, and acts when the buff ends. The buff that it drives keeps it alive.
class BaseCustomBuff : public Referable {
public:
    virtual ~BaseCustomBuff() = default;

    void Init(AIModule& aiModule);
    // Hands over the buff once the unit has made it; Check is asked once before that.
    void AddBuff(Buff* buff, const std::string& customString);

    virtual bool Check(float deltaTime) = 0;
    // The answer of Check has changed.
    virtual void ChangeEvent(bool /*active*/) {}
    virtual void EndEvent() {}

    // The counter, or the same as a flag, which is set at 0. What writing means is up to each kind.
    int CustomValue() const { return _customValue; }
    virtual void SetCustomValue(int value) { _customValue = value; }
    bool CustomBool() const { return _customValue == 0; }
    virtual void SetCustomBool(bool value) { _customValue = value ? 0 : 1; }
    int StaticInt = 0;
    Event<> CustomEvent;

    int MaxReiterationCount() const;
    int CurrentReiterationCount() const;
    // The unit removes the buff with its next update.
    void ForceEnd();

protected:
    virtual void OnBuffAdded() {}

    int _customValue = 1;
    std::string _customString;
    Ref<AIModule> _aiModule;
    Ref<Buff> _buff;
};

namespace CustomBuffData {

// The script for a buff's name; most buffs have none.
std::shared_ptr<BaseCustomBuff> GetBasePassiveBuff(std::string_view buffName, AIModule& aiModule);
// Puts a buff on the unit itself, bound to its script, and gives that. A buff without a script is not added.
std::shared_ptr<BaseCustomBuff> AddToSelf(const std::string& buffName, AIModule& aiModule,
                                          const std::shared_ptr<SkillInfo>& skillInfo,
                                          const std::string& customString = {});

}  // namespace CustomBuffData
