#pragma once

#include "engine/device/Device.h"

#include <string>

class Object;

// The intro runs before the game's tables are there and brings its own texts. They come in the language that
// the player chose, or that of the device; an unknown id stands for itself.
std::string IntroText(const std::string& tid);
std::string IntroText(const std::string& tid, SystemLanguage language);

// Gives every label below an object, hidden or not, the intro's text of its id.
void ShowIntroTexts(const Object& root);
