#pragma once

#include <string>

// Texts of stories and chats name the player with "[@account]".
std::string WithAccountName(std::string text);
