#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <glm/vec2.hpp>

#include <string>

class AIModule;
class CustomSkill;

ENUM(AiModuleEventType, None, DisplayParticle, AnimationAttackActiveEvent, PlayVoiceSound, PlayCustomSound,
     PlayAttackSound, CustomParticleObjectOn, CustomParticleObjectOff, CustomClipObjectOn,
     CustomClipObjectOff, PlayAnimation, StopAnimation, CustomEventOn, CustomEventOff, BlackWhiteOn,
     BlackWhiteOff, BlackWhiteValue, SetUnitLayer, CustomUnitEvent, AttackAndParticleEvent, CustomEventActive,
     Indicator, AttackCallBackEvent)

// Something that happens at a moment of a unit's animation.
struct AiModuleAnimationEventData {
    AiModuleEventType Eventkey = AiModuleEventType::None;
    float ProgressBar = 0;       // when, as a share of the state
    std::string EventStringArg;  // the id of a hit or step, or the name of particles or of a unit's event
    int EventIntArg = 0;
    std::string CustomEventStringArg;
    bool Loop = false;                    // again in every pass of a looping state
    glm::vec2 MultiProgressBar{0, 0.2f};  // for an indicator: when it opens and closes
    int LinkIndex = 0;  // for an indicator: the index of the event whose hit shall turn as it does
    FIELDS(AiModuleAnimationEventData, Eventkey, ProgressBar, EventStringArg, EventIntArg,
           CustomEventStringArg, Loop, MultiProgressBar, LinkIndex)
};

// Where the events of a unit's animation arrive: it stands beside the unit and turns each into one call.
class AiModuleAnimationEventBase : public Component {
public:
    // Which event of which state it is.
    struct Source {
        int key = 0;  // the id of the state's behaviour
        int index = 0;
        bool indicatorEnd = false;
        glm::vec2 window{0};  // from when to when an indicator fills
    };

    OPERATIONS(AiModuleAnimationEventBase, ExitEvent, PlayFootSound)

    ::AIModule* AIModule() const;
    void ActiveEvent(const AiModuleAnimationEventData& event, const Source& source);
    // Ends the custom skill that a step or a hit belongs to.
    void ExitEvent(const std::string& stringArg);
    void PlayFootSound() const;

private:
    CustomSkill* FindCustomSkill(const std::string& stepOrHit) const;
    void ModelEvent(const AiModuleAnimationEventData& event);
    void ScreenEvent(const AiModuleAnimationEventData& event) const;
};
