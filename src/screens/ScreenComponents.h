/*
 * Lets the lists be called without including a single component header, since they are plain
 * functions without parameters or results. A further list needs three things: a declaration here,
 * a definition in a source file of its folder, and a call in RegisterScreenComponents. A call
 * without a definition fails when the program is linked.
 */
#pragma once

// Makes the component classes of this folder and its sub-folders known to the engine.
void RegisterScreenComponents();

// The lists of the sub-folders.
void RegisterAffectionTabComponents();
void RegisterArenaScreenComponents();
void RegisterCharacterScreenComponents();
void RegisterEquipTabComponents();
void RegisterGrowthComponents();
void RegisterLimitComponents();
void RegisterSkillTabComponents();
void RegisterTuningComponents();
void RegisterClanScreenComponents();
void RegisterContentHubComponents();
void RegisterDungeonScreenComponents();
void RegisterHeroesScreenComponents();
void RegisterLiberationComponents();
void RegisterRankedScreenComponents();
void RegisterEventScreenComponents();
void RegisterProfileComponents();
void RegisterStageInfoComponents();
void RegisterStageMapComponents();
void RegisterStagePopupComponents();
void RegisterStageResultComponents();
void RegisterStageScreenComponents();
void RegisterStoreScreenComponents();
void RegisterTeamScreenComponents();
void RegisterItemScreenComponents();
void RegisterInventoryComponents();
void RegisterItemDetailComponents();
void RegisterEquipmentScreenComponents();
void RegisterCraftingScreenComponents();
