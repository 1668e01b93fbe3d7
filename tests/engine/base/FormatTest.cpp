/*
 * Checks the way from values to text and from text to numbers. FormatArgument holds a value of one
 * of many types and writes it by a format, Format puts such texts into numbered places, and Parse
 * and IsWholeNumber read numbers back. Broken input gives the text itself or nullopt, not an
 * exception.
 */
#include "engine/base/Format.h"

#include <gtest/gtest.h>

#include <limits>

namespace {

ENUM(Mood, calm = 0, cheerful = 3)

TEST(FormatTest, ValuesInTheirFormats) {
    // Rounding works on the decimal digits and takes halves away from zero: 2.675f is stored
    // slightly below 2.675, yet F2 gives 2.68, and -1234.25f gives -1,234.3. A result of zero
    // loses its sign, so -0.4f becomes 0. Formats that don't suit the value, such as D2 for a
    // string, are ignored.
    const struct {
        FormatArgument value;
        std::string_view format;
        std::string_view text;
    } cases[] = {
        {7, "", "7"},
        {std::numeric_limits<std::int64_t>::min(), "", "-9223372036854775808"},
        {std::numeric_limits<std::uint64_t>::max(), "n0", "18,446,744,073,709,551,615"},
        {7 * 0.01f, "", "0.07"},
        {0.1f + 0.2f, "", "0.3"},
        {0.1 + 0.2, "", "0.3"},
        {12.5f, "", "12.5"},
        {-3.0f, "", "-3"},
        {1234567.0f, "", "1234567"},
        {1e20, "", "1E+20"},
        {0.00002f, "", "2E-05"},
        {-0.0f, "", "0"},
        {5, "D2", "05"},
        {-5, "D3", "-005"},
        {4.6f, "D2", "05"},
        {1234567.5, "N0", "1,234,568"},
        {999, "n0", "999"},
        {-1234.25f, "N1", "-1,234.3"},
        {2.5f, "N0", "3"},
        {2.675f, "F2", "2.68"},
        {42.5f, "f2", "42.50"},
        {9.996, "F2", "10.00"},
        {-0.4f, "0", "0"},
        {7, "00", "07"},
        {0.15f, "0.0", "0.2"},
        {20.04f, "0.0", "20.0"},
        {59.94f, "0.", "60"},
        {0.5, "##.##", ".5"},
        {1.5, "##.##", "1.5"},
        {1024.0, "##.##", "1024"},
        {0, "#,0", "0"},
        {1234567, "#,0", "1,234,567"},
        {100, "+0%", "+100%"},
        {3, "?!", "3"},
        {std::numeric_limits<float>::infinity(), "N0", "Infinity"},
        {std::string("name"), "D2", "name"},
        {true, "", "True"},
        {Mood::cheerful, "", "cheerful"},
        {DateTime(2024, 5, 1, 13, 4), "HH:mm", "13:04"},
        {TimeSpan::FromSeconds(83.25), "mm\\:ss\\.fff", "01:23.250"},
        {std::optional<int>(), "", ""},
    };
    for (const auto& one : cases) EXPECT_EQ(one.value.ToText(one.format), one.text) << one.format;
}

TEST(FormatTest, FillsThePlacesOfAText) {
    EXPECT_EQ(Format("{0:0.0} ms ({1:0.} fps)", 20.0f, 50.0f), "20.0 ms (50 fps)");
    EXPECT_EQ(Format("ch_{0:00}_tid", 3), "ch_03_tid");
    // Text that was put in isn't searched for places again, so the {0} from the second argument
    // stays as it is.
    EXPECT_EQ(Format("{1} {0} {1}", "a", "{0}"), "{0} a {0}");
    EXPECT_EQ(Format("{{{0}}} 100%", 5), "{5} 100%");
    // Widths count characters and not bytes: the two Korean letters get one space to fill three
    // places. A negative width fills up on the right.
    EXPECT_EQ(Format("[{0,4}] [{0,-4}] [{1,3}]", 12, "이름"), "[  12] [12  ] [ 이름]");
    EXPECT_EQ(Format("{0}", FormatArguments{"list"}), "list");
}

TEST(FormatTest, BrokenPlacesStayReadable) {
    // Only places 0 and 1 have arguments here. A place with a higher number, a name, a missing
    // brace or an absurd width leaves the text unchanged.
    for (const std::string_view text :
         {"{2} left", "{name}", "{", "}", "{0", "{}", "{-1}", "{0,99999999}", "a } b"})
        EXPECT_EQ(Format(text, 1, 2), text);
}

TEST(FormatTest, ReadsNumbersWithoutALanguage) {
    EXPECT_EQ(Parse<int>(" 42 "), 42);
    EXPECT_EQ(Parse<int>("+7"), 7);
    EXPECT_EQ(Parse<int>("2147483648"), std::nullopt);
    // Only the form is asked for, so a number one below the smallest int still counts as whole,
    // while Parse refuses 2147483648.
    EXPECT_TRUE(IsWholeNumber(" -2147483649"));
    EXPECT_EQ(Parse<std::int64_t>("-9223372036854775808"), std::numeric_limits<std::int64_t>::min());
    EXPECT_EQ(Parse<float>("1,234.5"), 1234.5f);
    EXPECT_EQ(Parse<float>("1e3"), 1000.0f);
    for (const std::string_view text : {"", "4.5", "1,000", "0x10", "+-1", "- 1"}) {
        EXPECT_EQ(Parse<int>(text), std::nullopt) << text;
        EXPECT_FALSE(IsWholeNumber(text)) << text;
    }
    // A comma may separate thousands, as in 1,234.5 above, but it isn't taken as a decimal mark.
    for (const std::string_view text : {"", "0,5", "nan", "inf", "1.2.3", ","})
        EXPECT_EQ(Parse<float>(text), std::nullopt) << text;
}

}  // namespace
