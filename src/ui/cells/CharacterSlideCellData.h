#pragma once

#include <string>

// What a button of the side list of heroes shows.
struct CharacterSlideCellData {
    std::string Tid;
    bool Selected = false;
};
