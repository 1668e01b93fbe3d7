#pragma once

#include <string>
#include <vector>

// What a player would find wrong with the widgets that are shown now: made-up ones, text ids in place of
// texts, texts that don't fit or are too small to read, and white squares or labelled boxes in place of
// pictures.
std::vector<std::string> FlawsInSight();
// Taps every tile that can be reached and says which doesn't bring up its item's details.
std::vector<std::string> TilesWithoutDetails();
