#pragma once

#include "engine/base/Enum.h"

// How much of the fight the game does for the player.
ENUM(AutoControllState, AllAuto, SemiAuto, AutoOff)

// How the team picks its targets.
ENUM(CharacterControllerType, Normal, Follow, SelectTarget, ForceFollow)

// Who holds the controls. Only `CanUse` lets the player's input through; the others name who took them away.
ENUM(ControllType, CanUse, GameManager, Base, Basic, Field, Net, Loading, StageEnter, WorldMap, Interaction,
     EventController, SceneManager, Pvp, CombatGuide)
