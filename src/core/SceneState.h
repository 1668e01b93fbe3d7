#pragma once

#include "engine/base/Enum.h"

// Where in the game the player is. All but CombatScene are also the names of the scenes that are loaded for
// them.
ENUM(SceneState, None = 0, IntroScene = 1, PrologueSequence = 2, LobbyScene = 3, NoneScene = 4,
     CombatScene = 5, MapScene = 6, PvPScene = 7, PvPLineScene = 8)

constexpr bool IsPvp(SceneState state) {
    return state == SceneState::PvPScene || state == SceneState::PvPLineScene;
}
constexpr bool IsBattle(SceneState state) { return state == SceneState::CombatScene || IsPvp(state); }
