/*
 * Registers the components of the battle gauges, each with the class it derives from. A base comes
 * before the classes built on it, down to chains of three such as CharacterCustomUIBase,
 * CharacterCustomStackUI and SummerZazizCustomUI. A new gauge belongs after its base and has to
 * name its direct parent.
 */
#include "combat/CombatComponents.h"

#include "combat/battle/hud/gauges/BuffDisplay.h"
#include "combat/battle/hud/gauges/BuffDisplayGroup.h"
#include "combat/battle/hud/gauges/CharacterCustomGaugeUI.h"
#include "combat/battle/hud/gauges/CharacterCustomStackUI.h"
#include "combat/battle/hud/gauges/CharacterCustomUIBase.h"
#include "combat/battle/hud/gauges/SimpleStackCustomUI.h"
#include "engine/animation/Animator.h"
#include "engine/object/Registration.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Slider.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

void RegisterGaugeComponents() {
    REGISTER_COMPONENT(BuffDisplayBase, Component);
    REGISTER_COMPONENT(BuffSprite, BuffDisplayBase);
    REGISTER_COMPONENT(BuffUI, BuffDisplayBase);
    REGISTER_COMPONENT(BuffDisplayGroupBase, Component);
    REGISTER_COMPONENT(BuffSpriteGroup, BuffDisplayGroupBase);
    REGISTER_COMPONENT(BuffUIGroup, BuffDisplayGroupBase);
    REGISTER_COMPONENT(CharacterCustomUIBase, Component);
    REGISTER_COMPONENT(CharacterCustomGaugeUI, CharacterCustomUIBase);
    REGISTER_COMPONENT(SummerReruzCustomUI, CharacterCustomGaugeUI);
    REGISTER_COMPONENT(SummerZudurCustomUI, CharacterCustomGaugeUI);
    // A single stack is a plain component and not a gauge, as CharacterCustomStackUI instantiates
    // it from a prefab for each place in its row.
    REGISTER_COMPONENT(CharacterCustomStackObject, Component);
    REGISTER_COMPONENT(CharacterCustomStackUI, CharacterCustomUIBase);
    REGISTER_COMPONENT(SummerZazizCustomUI, CharacterCustomStackUI);
    REGISTER_COMPONENT(SimpleStackCustomUI, CharacterCustomUIBase);
    REGISTER_COMPONENT(ZuvuzerCustomGaugeUI, SimpleStackCustomUI);
}
