/*
 * Turns UTF-8 into characters and UTF-16 and back, and orders names for display. Nearly all
 * reading goes through `TakeCharacter`, which takes one character off the front of a view, and
 * nearly all writing through `AppendCharacter`, so both ends agree on what is valid. Broken input
 * never stops a loop: each bad byte becomes one replacement character. `CompareNames` decodes both
 * names and compares them twice, first by `Place`, then by `Variant`.
 */
#include "engine/base/Utf8.h"

#include <iconv.h>

#include <algorithm>
#include <cstdint>
#include <unordered_map>
#include <utility>

using namespace std::string_view_literals;

namespace {

constexpr char32_t Replacement = 0xFFFD;

// U+D800 to U+DFFF are kept for the halves of UTF-16 pairs and are no characters of their own.
bool IsHalfPair(char32_t character) { return character >= 0xD800 && character < 0xE000; }
std::size_t Units(char32_t character) { return character > 0xFFFF ? 2 : 1; }

// Latin letters with accents, from U+00C0 on, as their plain letters.
constexpr std::string_view PlainLetters =
    "aaaaaaaceeeeiiiidnooooo\0ouuuuytsaaaaaaaceeeeiiiidnooooo\0ouuuuyty"
    "aaaaaaccccccccddddeeeeeeeeeegggggggghhhhiiiiiiiiiiiijjkkkllllllllllnnnnnnnnnoooooooo"
    "rrrrrrssssssssttttttuuuuuuuuuuuuwwyyyzzzzzzs"sv;

// Hiragana, from U+3041 on, as large ones without voice marks.
constexpr std::u32string_view PlainKana =
    U"ああいいううええおおかかききくくけけここささししすすせせそそたたちちつつつててととなにぬねの"
    U"はははひひひふふふへへへほほほまみむめもややゆゆよよらりるれろわわゐゑをんうかけ";

// The common Chinese characters by their reading, which is how GB 2312 numbers them.
std::unordered_map<char32_t, int> ListReadings() {
    std::unordered_map<char32_t, int> readings;
    // Naming the byte order keeps iconv from writing a byte order mark, which would fill the room
    // meant for the one character.
    const iconv_t converter = iconv_open("UTF-32LE", "GB2312");
    // Without the converter the map stays empty, and Chinese characters are then ordered by their
    // code points as kind 5.
    if (converter == iconv_t(-1)) return readings;
    for (int row = 0xB0; row <= 0xD7; ++row) {
        for (int column = 0xA1; column <= 0xFE; ++column) {
            char code[] = {static_cast<char>(row), static_cast<char>(column)};
            char32_t character = 0;
            char *from = code, *to = reinterpret_cast<char*>(&character);
            std::size_t left = sizeof(code), room = sizeof(character);
            // The two bytes make one number that keeps the order of the table: row 0xB0, column
            // 0xA1 gives 0xB0A1. Codes that don't convert are left out.
            if (iconv(converter, &from, &left, &to, &room) == 0) readings[character] = row << 8 | column;
            // Puts the converter back to its starting state, so that a failed code can't affect
            // the next one.
            iconv(converter, nullptr, nullptr, nullptr, nullptr);
        }
    }
    iconv_close(converter);
    // It numbers rarer ones by their strokes. Those in the heroes' names stand with one that sounds alike.
    for (const auto [rare, common] : {std::pair(U'芙', U'夫'), {U'薇', U'微'}, {U'黛', U'代'}})
        readings[rare] = readings[common];
    return readings;
}

// Where a character stands among others: its kind, then its place, without regard to case and accents.
std::pair<int, char32_t> Place(char32_t character) {
    if (character >= '0' && character <= '9') return {1, character};
    if (character >= 'A' && character <= 'Z') return {2, character + 32};
    if (character >= 'a' && character <= 'z') return {2, character};
    // For é, U+00E9, the index is 41, which holds 'e'. The zero entries stand at × and ÷, which
    // are no letters and go on to the cases below.
    if (character >= 0xC0 && character - 0xC0 < PlainLetters.size() && PlainLetters[character - 0xC0])
        return {2, static_cast<char32_t>(PlainLetters[character - 0xC0])};
    if (character < 0xC0 || (character >= 0x2000 && character < 0x2070) ||
        (character >= 0x3000 && character < 0x3040))
        return {0, character};
    // Katakana lie 0x60 above their hiragana: ガ, U+30AC, becomes が, U+304C, and the table then
    // gives か for it.
    if (character >= 0x30A1 && character <= 0x30F6) character -= 0x60;
    if (character >= 0x3041 && character <= 0x3096) return {3, PlainKana[character - 0x3041]};
    // Built once, by the first character that gets this far, and kept for all later comparisons.
    static const auto readings = ListReadings();
    const auto reading = readings.find(character);
    return reading == readings.end() ? std::pair(5, character) : std::pair(4, char32_t(reading->second));
}

// Among letters of one place small ones stand first, then capitals, then those with accents.
std::pair<int, char32_t> Variant(char32_t character) {
    // For one letter this gives 'a' 0, 'A' 1 and 'á' 2. The character itself is the second part,
    // so two different characters never tie.
    if (character >= 'a' && character <= 'z') return {0, character};
    return {character < 0x80 ? 1 : 2, character};
}

}  // namespace

char32_t TakeCharacter(std::string_view& text) {
    const auto first = static_cast<unsigned char>(text.front());
    // The first byte tells the length. 0 marks bytes that can't begin a character: continuation
    // bytes, 0xC0 and 0xC1, which could only start overlong forms, and those from 0xF5 on, which
    // would pass U+10FFFF.
    const std::size_t length = first < 0x80   ? 1
                               : first < 0xC2 ? 0
                               : first < 0xE0 ? 2
                               : first < 0xF0 ? 3
                               : first < 0xF5 ? 4
                                              : 0;
    // The mask drops the length bits. For é, bytes C3 A9, it leaves 3, and the loop makes 3 << 6 |
    // 0x29, which is 0xE9.
    char32_t character = length > 1 ? first & (0x7F >> length) : first;
    bool valid = length > 0 && length <= text.size();
    for (std::size_t i = 1; valid && i < length; ++i) {
        const auto next = static_cast<unsigned char>(text[i]);
        valid = (next & 0xC0) == 0x80;
        character = character << 6 | (next & 0x3F);
    }
    constexpr char32_t smallest[] = {0, 0, 0x80, 0x800, 0x10000};
    // Refuses characters written with more bytes than they need: E0 80 80 decodes to 0, below the
    // 0x800 that three bytes start at.
    valid = valid && character >= smallest[length] && character <= 0x10FFFF && !IsHalfPair(character);
    // A bad sequence costs one byte only, so a good character right behind it is still found: C3
    // 41 reads as U+FFFD, then 'A'. Something is taken each time, which lets the callers' loops
    // end.
    text.remove_prefix(valid ? length : 1);
    return valid ? character : Replacement;
}

void AppendCharacter(std::string& text, char32_t character) {
    // Keeps the output valid UTF-8 whatever number comes in.
    if (character > 0x10FFFF || IsHalfPair(character)) character = Replacement;
    const auto tail = [&](int shift) { text += static_cast<char>(0x80 | (character >> shift & 0x3F)); };
    if (character < 0x80) {
        text += static_cast<char>(character);
    } else if (character < 0x800) {
        text += static_cast<char>(0xC0 | character >> 6);
        tail(0);
    } else if (character < 0x10000) {
        // For €, U+20AC, this writes E2, and the two tails add 82 and AC.
        text += static_cast<char>(0xE0 | character >> 12);
        tail(6), tail(0);
    } else {
        text += static_cast<char>(0xF0 | character >> 18);
        tail(12), tail(6), tail(0);
    }
}

std::size_t CountCharacters(std::string_view text) {
    std::size_t count = 0;
    for (; !text.empty(); ++count) TakeCharacter(text);
    return count;
}

std::u32string ToCharacters(std::string_view text) {
    std::u32string characters;
    while (!text.empty()) characters += TakeCharacter(text);
    return characters;
}

std::string FromCharacters(std::u32string_view characters) {
    std::string text;
    for (const char32_t character : characters) AppendCharacter(text, character);
    return text;
}

std::size_t Utf16Length(std::string_view text) {
    std::size_t length = 0;
    while (!text.empty()) length += Units(TakeCharacter(text));
    return length;
}

std::u16string ToUtf16(std::string_view text) {
    std::u16string units;
    while (!text.empty()) {
        const char32_t character = TakeCharacter(text);
        if (character > 0xFFFF) {
            // 0xD7C0 is 0xD800 less 0x40, which takes off the 0x10000 that pairs don't store.
            // U+1F600 gives D83D here and DE00 below.
            units += static_cast<char16_t>(0xD7C0 + (character >> 10));
            units += static_cast<char16_t>(0xDC00 | (character & 0x3FF));
        } else {
            units += static_cast<char16_t>(character);
        }
    }
    return units;
}

std::string FromUtf16(std::u16string_view units) {
    std::string text;
    for (std::size_t i = 0; i < units.size(); ++i) {
        const char32_t unit = units[i];
        if (!IsHalfPair(unit)) {
            AppendCharacter(text, unit);
        } else if (unit < 0xDC00 && i + 1 < units.size() && (units[i + 1] & 0xFC00) == 0xDC00) {
            AppendCharacter(text, 0x10000 + ((unit & 0x3FF) << 10 | (units[i + 1] & 0x3FF)));
            // The second half was used up with the first and must not be looked at again.
            ++i;
        }
    }
    return text;
}

std::string_view CutToUtf16Length(std::string_view text, std::size_t units) {
    std::string_view rest = text;
    while (!rest.empty()) {
        std::string_view next = rest;
        const std::size_t needed = Units(TakeCharacter(next));
        // `rest` still starts at the character that doesn't fit, as only the copy `next` has
        // moved. With a limit of 2, an 'a' followed by U+1F600 is cut to the 'a'.
        if (needed > units) break;
        units -= needed;
        rest = next;
    }
    return text.substr(0, text.size() - rest.size());
}

bool IsUtf8(std::string_view text) {
    while (!text.empty()) {
        const std::string_view before = text;
        // U+FFFD may also stand in the text properly, as the bytes EF BF BD. Only one that came
        // from other bytes shows a fault.
        if (TakeCharacter(text) == Replacement && !before.starts_with("\xEF\xBF\xBD")) return false;
    }
    return true;
}

std::string RepairUtf8(std::string_view text) {
    // Each broken byte turns into the three bytes of U+FFFD, so the result can be longer than the
    // text.
    return IsUtf8(text) ? std::string(text) : FromCharacters(ToCharacters(text));
}

std::string ToLower(std::string_view text) {
    std::string changed(text);
    // Going byte by byte is enough, since all bytes of longer UTF-8 characters are 0x80 or above
    // and never match.
    for (char& letter : changed)
        if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
    return changed;
}

std::string ToUpper(std::string_view text) {
    std::string changed(text);
    for (char& letter : changed)
        if (letter >= 'a' && letter <= 'z') letter -= 'a' - 'A';
    return changed;
}

int CompareNames(std::string_view a, std::string_view b) {
    const std::u32string first = ToCharacters(a), second = ToCharacters(b);
    const auto compare = [&](auto key) {
        const auto less = [&](char32_t x, char32_t y) { return key(x) < key(y); };
        if (std::ranges::lexicographical_compare(first, second, less)) return -1;
        return std::ranges::lexicographical_compare(second, first, less) ? 1 : 0;
    };
    // The whole names are compared by place before any variant counts: "Éa" stands before "eb"
    // because of its second letter, while "a" and "A" tie here and are settled by the variant. A
    // name that begins another stands first.
    const int places = compare(Place);
    return places != 0 ? places : compare(Variant);
}
