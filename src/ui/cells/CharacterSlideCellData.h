#pragma once

#include <functional>
#include <string>

// What a button of the side list of heroes shows.
struct CharacterSlideCellData {
    std::string Tid;
    bool Selected = false;
    std::function<void(const std::string& tid)> OnClickCallback;
};
