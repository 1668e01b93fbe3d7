#pragma once

#include <cstddef>
#include <string>
#include <string_view>

// Texts are UTF-8 everywhere. What is no valid UTF-8 reads as the replacement character U+FFFD.

// Takes the first character off the text, which must not be empty.
char32_t TakeCharacter(std::string_view& text);
void AppendCharacter(std::string& text, char32_t character);
std::size_t CountCharacters(std::string_view text);
std::u32string ToCharacters(std::string_view text);
std::string FromCharacters(std::u32string_view characters);

// Limits on names and notices count UTF-16 units: two for the characters above U+FFFF, one for all others.
std::size_t Utf16Length(std::string_view text);
std::u16string ToUtf16(std::string_view text);
std::string FromUtf16(std::u16string_view units);  // half a pair, as a cut leaves it, is dropped

// The longest beginning within a limit that ends between two characters.
std::string_view CutToUtf16Length(std::string_view text, std::size_t units);

bool IsUtf8(std::string_view text);
std::string RepairUtf8(std::string_view text);

// Changes A to Z only.
std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);

// Orders names as people expect them: signs, digits, Latin letters without regard to case and accents, then
// kana, with hiragana and katakana as one, common Chinese characters by their reading, and the other scripts.
// Only equal texts give 0. Ids are compared by their bytes instead.
int CompareNames(std::string_view a, std::string_view b);
