#pragma once

// Makes the game's lists and what keeps boxes at the right size known to the engine.
void RegisterListComponents();
