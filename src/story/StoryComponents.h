#pragma once

// Makes the component classes of this folder and its sub-folders known to the engine.
void RegisterStoryComponents();

// The lists of the sub-folders.
void RegisterStoryListComponents();
void RegisterStoryPlayerComponents();
void RegisterTutorialComponents();
