#pragma once

#include <string>

// What a tile of a hero list shows.
struct CharacterCellData {
    std::string Tid;
    bool IsStoryChatacter = false;  // a hero that the story lends
    bool IsUsed = false;            // a helper who has fought today
    int IncludePartyIndex = -1;     // its place in the team
};
