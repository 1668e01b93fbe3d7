#include "combat/CombatComponents.h"

#include "combat/heroes/mechanics/BuffDashUnit.h"
#include "combat/heroes/mechanics/GroggyUnit.h"
#include "combat/heroes/mechanics/PreChargeUnit.h"
#include "combat/heroes/mechanics/PressSkillUnit.h"
#include "combat/visuals/ParticleControls.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/object/Registration.h"

namespace {

void RegisterMechanics() {
    REGISTER_COMPONENT(HeroUnit, AIUnit);
    REGISTER_COMPONENT(NoCastUnit, HeroUnit);
    REGISTER_COMPONENT(PressSkillUnit, HeroUnit);
    REGISTER_COMPONENT(NoCastPresesSkillUnit, NoCastUnit);
    REGISTER_COMPONENT(PreChargeUnit, HeroUnit);
    REGISTER_COMPONENT(BuffDashUnit, HeroUnit);
    REGISTER_COMPONENT(GroggyUnit, AIUnit);
    REGISTER_COMPONENT(JangseunggwiUnit, GroggyUnit);
}

}  // namespace

void RegisterHeroComponents() { RegisterMechanics(); }
