#pragma once

// Makes the component classes of this folder and its sub-folders known to the engine.
void RegisterCombatComponents();

// The lists of the sub-folders.
void RegisterUnitComponents();
void RegisterSkillComponents();
void RegisterFigureComponents();
void RegisterProjectileComponents();
void RegisterHeroComponents();
void RegisterVisualComponents();
void RegisterBattleComponents();
void RegisterHudComponents();
void RegisterGaugeComponents();
void RegisterScriptComponents();
