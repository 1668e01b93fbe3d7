#pragma once

#include "combat/units/UnitStates.h"
#include "engine/base/Fields.h"
#include "engine/object/Routine.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

class AIModule;
class ParticleEffect;

// The charge of one skill before it fires. It climbs through ranks, each with an effect and a variant of the
// skill's animation. The computer lets go when it is full; a player may hold it for as long as he likes.
class PreChargeSkillData : public Referable {
public:
    using Effects = std::vector<Ref<ParticleEffect>>;

    struct ChargeSubData {
        float ChargeValue = 1;  // the seconds at which it is reached
        std::string ChangeSkillAnimationAddKey;
        Effects ChargeEffect;
        FIELDS(ChargeSubData, ChargeValue, ChangeSkillAnimationAddKey, ChargeEffect)
    };
    struct Request {
        std::function<void()> fire;
        std::function<void()> onStart;
        std::function<void()> onFull;
        float disCountChargeTime = 0;  // counts as charged already
    };

    float MaxChargeTime = 1;
    std::vector<ChargeSubData> ChargeRank;  // in rising order
    Effects ChargeStartEffect;              // while it charges
    Effects ChargeEndEffect;                // once it is full
    FIELDS(PreChargeSkillData, MaxChargeTime, ChargeRank, ChargeStartEffect, ChargeEndEffect)

    float CurrentChargeTime = 0;
    bool StateChange = true;  // as the skill was asked for

    void Init(AIModule& master, CharacterState slot);
    void ChargeStart(Request request);
    // Fires with the rank that it has reached.
    void Active();
    // Ends it without firing.
    void ChargeStop();
    // What stands behind the skill's id in the name of its animation; none below the first rank.
    std::optional<std::string> GetAnimationKey() const;
    std::string GetLastAnimationKey() const;

private:
    Routine Charge(float disCountChargeTime, std::function<void()> onFull);
    void StopChargeEffects() const;

    Ref<AIModule> _master;
    CharacterState _state = CharacterState::None;
    int _selectRank = -1;
    std::function<void()> _callBack;
    RoutineSlot _chargeCoroutine;
};
