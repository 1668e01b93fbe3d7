#pragma once

#include <string>

// A picture or frame that the player can have on the profile.
struct UIUserProfileImageCellData {
    std::string Tid;
    bool IsExist = false;  // the player has it
};
