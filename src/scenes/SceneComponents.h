#pragma once

// Makes the component classes of this folder and its sub-folders known to the engine.
void RegisterSceneComponents();

// The lists of the sub-folders.
void RegisterIntroComponents();
void RegisterLobbyComponents();
void RegisterLobbyPresetComponents();
void RegisterLobbyBoardComponents();
void RegisterHelpComponents();
void RegisterLobbyHeroComponents();
void RegisterPlazaComponents();
