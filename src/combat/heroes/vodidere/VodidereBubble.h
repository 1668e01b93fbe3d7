#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <memory>

class AIModule;
class SkillData;
class VodidereUnit;

// Sits on somebody whom Vodidere has healed, and after a moment bursts on the enemies around him. On one who
// falls before that, it only vanishes.
class VodidereBubble final : public Component {
public:
    // Which hit of the skill's first step it is.
    struct Burst {
        std::shared_ptr<SkillData> skill;
        int hitIndex = 0;
        int aggro = 0;
    };

    void Setup(AIModule& unit, VodidereUnit& master, Burst burst);

    void OnLateFrame() override;

    OPTIONAL_FIELDS(VodidereBubble, _damageDelay, _disableTime, _skin, _splash)

private:
    void SetDamaged(bool isDamaged);

    float _damageDelay = 0.85f;
    float _disableTime = 1;      // from its burst, or else from its start
    Ref<Object> _skin, _splash;  // before and after the burst

    Ref<VodidereUnit> _master;
    Ref<AIModule> _aiModule;
    Burst _burst;
    bool _isDamaged = false;
    float _localTime = 0;
};
