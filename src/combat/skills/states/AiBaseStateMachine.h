#pragma once

#include "combat/units/ScopedCounts.h"
#include "engine/animation/StateBehaviour.h"

#include <memory>

class AIModule;

// Base of what accompanies a state of a unit's animator. It hands its hooks the unit, and does nothing on a
// model that has none, as in the lobby. When a state fades over into itself, only the new pass counts.
class AiBaseStateMachine : public StateBehaviour {
public:
    void OnStateEntered(Animator& animator, const AnimatorStateInfo& state, int layer) final;
    void OnStateUpdated(Animator& animator, const AnimatorStateInfo& state, int layer) final;
    void OnStateMoved(Animator& animator, const AnimatorStateInfo& state, int layer) final;
    void OnStateLeft(Animator& animator, const AnimatorStateInfo& state, int layer) final;
    void OnStateCut(Animator& animator) final;

protected:
    virtual void Enter(AIModule&, const AnimatorStateInfo&) {}
    virtual void Update(AIModule&, const AnimatorStateInfo&) {}
    virtual void Move(AIModule&, const AnimatorStateInfo&) {}
    virtual void Exit(AIModule&, const AnimatorStateInfo&) {}
    // The unit was hidden in the middle of the state.
    virtual void Cut(AIModule&) {}

    // Until the state ends, however it does; they are given back before Exit.
    void HoldSuperArmor(AIModule& unit);
    void HoldPerfectDefense(AIModule& unit);
    // Whether the unit's animator plays a state, or fades over to it.
    static bool IsPlaying(const AIModule& unit, std::string_view state);

private:
    bool IsLatestPass(const AnimatorStateInfo& state) const { return _aiModule && state.entry == _entry; }
    void ReleaseCounts();

    Ref<AIModule> _aiModule;
    int _entry = 0;
    std::shared_ptr<ScopedSuperArmor> _heldSuperArmor;
    std::shared_ptr<ScopedPerfectDefense> _heldPerfectDefense;
};

// The unit has come out of hiding when this state ends.
class SpawnStateMachine final : public AiBaseStateMachine {
    void Exit(AIModule& unit, const AnimatorStateInfo& state) override;
};

// The unit is back on its feet when this state ends.
class StandUpStateMachine final : public AiBaseStateMachine {
    void Exit(AIModule& unit, const AnimatorStateInfo& state) override;
};
