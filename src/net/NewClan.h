#pragma once

// One of the player's applications was accepted meanwhile: fetches his clan, tells him its name and leads him
// into it.
void FetchNewClan();
