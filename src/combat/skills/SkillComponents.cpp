/*
 * Registers the skill components, one asset type and the animation state behaviours with the
 * engine, all in one function. It keeps no state of its own. Components and state behaviours are
 * entered together with a base type, and a base that is registered here stands before the types
 * that name it.
 */
#include "combat/CombatComponents.h"

#include "combat/projectiles/ProjectileBase.h"
#include "combat/skills/AISkill.h"
#include "combat/skills/AnimationHelpers.h"
#include "combat/skills/AnimationKeyEventReciver.h"
#include "combat/skills/CustomSkillCollider.h"
#include "combat/skills/states/AiModuleAnimationEventReciver.h"
#include "combat/skills/states/BlockStateMachines.h"
#include "combat/skills/states/EventRecivers.h"
#include "combat/skills/states/SkillStateMachine.h"
#include "engine/animation/BehaviourRegistration.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/animation/TimelinePlayer.h"
#include "engine/object/Registration.h"

void RegisterSkillComponents() {
    REGISTER_ASSET(AudioCustomRolloffCurve);
    // The second name is the base. AISkillUser is not itself registered in this function.
    REGISTER_COMPONENT(AISkill, AISkillUser);
    REGISTER_COMPONENT(ActivateAnimation, Component);
    REGISTER_COMPONENT(AiModuleAnimationEventBase, Component);
    REGISTER_COMPONENT(AnimationEventBase, Component);
    // Stands after AiModuleAnimationEventBase, its base, which is registered two lines earlier.
    REGISTER_COMPONENT(AnimationKeyEventReciver, AiModuleAnimationEventBase);
    REGISTER_COMPONENT(AnimationSwap, Component);
    REGISTER_COMPONENT(AudioEvent, Component);
    REGISTER_COMPONENT(CustomCilpObject, Component);
    REGISTER_COMPONENT(CustomSkillCollider, Component);
    REGISTER_COMPONENT(PlaySwapAnimEvent, Component);
    REGISTER_COMPONENT(ProjectileAnimationEventBase, Component);

    // First among the behaviours because most of those below name it as their base. A few, such as
    // AnimationEventReciver, sit directly on StateBehaviour instead.
    REGISTER_STATE_BEHAVIOUR(AiBaseStateMachine, StateBehaviour);
    REGISTER_STATE_BEHAVIOUR(AiModuleAnimationEventReciver, AiBaseStateMachine);
    REGISTER_STATE_BEHAVIOUR(AnimationEventProjectileReciver, StateBehaviour);
    REGISTER_STATE_BEHAVIOUR(AnimationEventReciver, StateBehaviour);
    REGISTER_STATE_BEHAVIOUR(BlockEndStateMachine, AiBaseStateMachine);
    REGISTER_STATE_BEHAVIOUR(BlockStateMachine, AiBaseStateMachine);
    REGISTER_STATE_BEHAVIOUR(CustomAnimationEventReciver, AiBaseStateMachine);
    REGISTER_STATE_BEHAVIOUR(GroggyEndStateMachine, AiBaseStateMachine);
    REGISTER_STATE_BEHAVIOUR(GroggyStartStateMachine, AiBaseStateMachine);
    REGISTER_STATE_BEHAVIOUR(MoveStateMachine, AiBaseStateMachine);
    // This one and MoveAttackStateMachine build on MoveStateMachine, so both follow it.
    REGISTER_STATE_BEHAVIOUR(BlockSuccessStateMachine, MoveStateMachine);
    REGISTER_STATE_BEHAVIOUR(MoveAttackStateMachine, MoveStateMachine);
    REGISTER_STATE_BEHAVIOUR(RaidShieldStateMachine, StateBehaviour);
    REGISTER_STATE_BEHAVIOUR(SkillStateMachine, AiBaseStateMachine);
    REGISTER_STATE_BEHAVIOUR(SpawnStateMachine, AiBaseStateMachine);
    REGISTER_STATE_BEHAVIOUR(StandUpStateMachine, AiBaseStateMachine);
}
