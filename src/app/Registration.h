#pragma once

// Makes all component and asset classes of the game known to the engine. A folder with classes of its own has
// its own list and is named here.
void RegisterGame();
