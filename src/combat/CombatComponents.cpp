/*
 * Calls the lists of combat's sub-folders; the HUD and script lists come in through the battle
 * list.
 */
#include "combat/CombatComponents.h"

#include "engine/object/Registration.h"

void RegisterCombatComponents() {
    RegisterUnitComponents();
    RegisterSkillComponents();
    RegisterFigureComponents();
    RegisterProjectileComponents();
    RegisterVisualComponents();
    RegisterHeroComponents();
    RegisterBattleComponents();
}
