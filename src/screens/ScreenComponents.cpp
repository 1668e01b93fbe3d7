/*
 * Gathers the registration of the screens' components in one call, which hands over to the
 * separate lists one after another. A list added to the header registers nothing through this call
 * until it is called here too, and a component belongs in its own list, not in this function.
 */
#include "screens/ScreenComponents.h"

void RegisterScreenComponents() {
    RegisterCharacterScreenComponents();
    RegisterAffectionTabComponents();
    RegisterArenaScreenComponents();
    RegisterEquipTabComponents();
    RegisterGrowthComponents();
    RegisterLimitComponents();
    RegisterSkillTabComponents();
    RegisterContentHubComponents();
    RegisterDungeonScreenComponents();
    RegisterHeroesScreenComponents();
    RegisterLiberationComponents();
    RegisterRankedScreenComponents();
    RegisterEventScreenComponents();
    RegisterProfileComponents();
    RegisterClanScreenComponents();
    RegisterStageInfoComponents();
    RegisterStageMapComponents();
    RegisterStagePopupComponents();
    RegisterStageResultComponents();
    RegisterStageScreenComponents();
    RegisterStoreScreenComponents();
    RegisterTeamScreenComponents();
    RegisterItemScreenComponents();
    RegisterInventoryComponents();
    RegisterItemDetailComponents();
    RegisterEquipmentScreenComponents();
    RegisterCraftingScreenComponents();
    RegisterTuningComponents();
}
