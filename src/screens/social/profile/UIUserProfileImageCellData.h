#pragma once

#include <functional>
#include <string>

// A picture to choose from: an icon or a frame of the profile, or the emblem of a clan.
struct UIUserProfileImageCellData {
    std::string Tid;
    std::string IconName;   // its sprite
    bool IsExist = false;   // it can be taken; the player has it
    bool IsSelect = false;  // he has tapped it
    bool IsApply = false;   // the clan wears it now
    std::function<void(const std::string& tid)> Callback;
};
