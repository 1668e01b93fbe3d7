/*
 * Checks the handling of UTF-8 text: counting, cutting, conversion to UTF-16 and back, repair of
 * broken bytes and the order of names. The last test belongs to Colour, which reads hexadecimal
 * codes and names. What can't be read as a colour gives nullopt.
 */
#include "engine/base/Colour.h"
#include "engine/base/Utf8.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <vector>

namespace {

TEST(Utf8Test, CountsAndCutsBetweenCharacters) {
    // The emoji is one character but two UTF-16 units, which makes 4 characters and 5 units.
    // Cutting to 3 units would split it, so the cut falls back to 2.
    const std::string_view text = "a가😀b";
    EXPECT_EQ(CountCharacters(text), 4u);
    EXPECT_EQ(Utf16Length(text), 5u);
    EXPECT_EQ(CutToUtf16Length(text, 2), "a가");
    EXPECT_EQ(CutToUtf16Length(text, 3), "a가");
    EXPECT_EQ(CutToUtf16Length(text, 4), "a가😀");
    EXPECT_EQ(CutToUtf16Length(text, 99), text);
    EXPECT_EQ(FromUtf16(ToUtf16(text)), text);
    // The third unit is the first half of the emoji's pair; without its other half it is dropped.
    EXPECT_EQ(FromUtf16(ToUtf16(text).substr(0, 3)), "a가");
    EXPECT_EQ(FromCharacters(ToCharacters(text)), text);
}

TEST(Utf8Test, RepairsWhatIsNoUtf8) {
    EXPECT_TRUE(IsUtf8("가\xEF\xBF\xBD"));
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"a\xFFz", "a\uFFFDz"},                            // no first byte
        {"\xEA\xB0", "\uFFFD\uFFFD"},                      // cut off
        {"\xC0\x80", "\uFFFD\uFFFD"},                      // longer than needed
        {"\xED\xA0\x80", "\uFFFD\uFFFD\uFFFD"},            // half a pair
        {"\xF4\x90\x80\x80", "\uFFFD\uFFFD\uFFFD\uFFFD"},  // beyond the last character
    };
    // In these cases each broken byte is replaced on its own, so the two bytes of a character that
    // was cut off give two marks.
    for (const auto& [broken, repaired] : cases) {
        EXPECT_FALSE(IsUtf8(broken));
        EXPECT_EQ(RepairUtf8(broken), repaired);
    }
}

TEST(Utf8Test, OrdersNames) {
    // Digits compare one by one, so 10 comes before 9. Letters decide before case and accents do:
    // anna, Anna and Ánna all stand before anne.
    const std::vector<std::string> sorted = {
        "",     "!",      "10",   "9",      "anna", "Anna", "Ánna", "anne", "Zoe",  "あき", "アキ",
        "いぬ", "ヴェロ", "ガラ", "カンナ", "达杜", "德多", "扎祖", "祖芙", "祖赫", "가온", "나래"};
    auto names = sorted;
    std::ranges::reverse(names);
    std::ranges::sort(names, [](const auto& a, const auto& b) { return CompareNames(a, b) < 0; });
    EXPECT_EQ(names, sorted);
    EXPECT_EQ(CompareNames("Zoe", "Zoe"), 0);
}

TEST(ColourTest, ReadsCodesAndNames) {
    const Colour purple{0x8E / 255.0f, 0x6A / 255.0f, 0xE2 / 255.0f, 1};
    EXPECT_EQ(Colour::Parse("#8e6AE2"), purple);
    // The last two digits are the alpha. In the short form below, each digit counts twice, so f00
    // means ff0000.
    EXPECT_EQ(Colour::Parse("#8e6ae200"), purple.WithAlpha(0));
    EXPECT_EQ(Colour::Parse("#f00"), Colour::Parse("Red"));
    for (const std::string_view code : {"", "#", "#12345", "#12345g", "8e6ae2", "reddish"})
        EXPECT_EQ(Colour::Parse(code), std::nullopt) << code;
}

}  // namespace
