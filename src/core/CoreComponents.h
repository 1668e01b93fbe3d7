#pragma once

// Makes the component classes of this folder and its sub-folders known to the engine.
void RegisterCoreComponents();

// The lists of the sub-folders.
void RegisterSoundComponents();
void RegisterInputComponents();
void RegisterScenePartComponents();
