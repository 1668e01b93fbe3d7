#pragma once

// Makes the component classes of this folder and its sub-folders known to the engine.
void RegisterMinigameComponents();

// The lists of the sub-folders.
void RegisterMinigameHostComponents();
void RegisterFlappyComponents();
void RegisterShaftComponents();
void RegisterSnakeComponents();
