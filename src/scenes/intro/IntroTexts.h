#pragma once

#include <string>

class String_Intro_Table;

// The intro runs before the game's tables are there and brings its own texts. They come in the language that
// the player chose, or that of the device; an unknown id gives no text.
std::string IntroText(const String_Intro_Table* table, const std::string& tid);
