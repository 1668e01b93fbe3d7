#pragma once

// Makes the component classes of this folder known to the engine.
void RegisterCombatComponents();
