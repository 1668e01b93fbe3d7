/*
 * Pins down how JSON values tagged with a type, such as {"N":"42"}, turn into numbers, texts,
 * dates and lists. The tests parse a literal, pass a pointer to the parsed value to a reader, and
 * compare the result or expect ServerValueError. They share no state, so their order does not
 * matter.
 */
#include "state/ServerValues.h"

#include <gtest/gtest.h>
#include <boost/json/parse.hpp>
#include <boost/json/value.hpp>

#include <limits>

using namespace ExtensionMethod;

namespace {

constexpr int Most = std::numeric_limits<int>::max();

// A JSON number with a fraction goes to the nearest int, halves to the even one: 2.5 gives 2 and
// 3.5 gives 4. A text with a fraction is refused. Whole numbers beyond int give Most on both
// sides, so even -2147483649 comes out positive.
TEST(ServerValuesTest, NumbersComeAsTextsOrNumbers) {
    const struct {
        const char* json;
        std::optional<int> expected;  // none: the reader refuses it
    } cases[] = {
        {R"({"N":"42"})", 42},
        {R"({"N":" 42 "})", 42},
        {R"({"N":-7})", -7},
        {R"({"N":2.5})", 2},
        {R"({"N":3.5})", 4},
        {R"({"N":"2147483648"})", Most},
        {R"({"N":"-2147483649"})", Most},
        {R"({"N":"99999999999999999999999"})", Most},
        {R"({"N":"4.5"})", std::nullopt},
        {R"({"N":""})", std::nullopt},
        {R"({"N":null})", std::nullopt},
        {R"({"S":"1"})", std::nullopt},
        {R"([])", std::nullopt},
    };
    for (const auto& one : cases) {
        const boost::json::value value = boost::json::parse(one.json);
        if (one.expected)
            EXPECT_EQ(N_Int(&value), *one.expected) << one.json;
        else
            EXPECT_THROW(N_Int(&value), ServerValueError) << one.json;
    }
    // One more than the largest signed 64-bit number: N_Long throws, while N_DateTime falls back
    // to the default date.
    const boost::json::value tooLarge = boost::json::parse(R"({"N":"9223372036854775808"})");
    EXPECT_THROW(N_Long(&tooLarge), ServerValueError);
    EXPECT_EQ(N_DateTime(&tooLarge), DateTime());
}

TEST(ServerValuesTest, ANumberIsReadAsTheTextThatAPersonWouldWrite) {
    for (const auto& [json, text] : {std::pair{R"({"S":2.5})", "2.5"}, {R"({"S":42})", "42"}}) {
        const boost::json::value value = boost::json::parse(json);
        EXPECT_EQ(S_String(&value), text);
    }
}

TEST(ServerValuesTest, ListsTellAbsentFromEmpty) {
    const boost::json::value record = boost::json::parse(
        R"({"a":{"L":[{"N":"1"},{"N":2}]},"b":{"L":[{"S":"x"},{"S":null}]},"c":{"L":"no list"},"d":{"M":{"e":{"N":"5"}}}})");
    EXPECT_EQ(*ToIntList(Member(&record, "a")), (std::vector<int>{1, 2}));
    EXPECT_EQ(*ToStringList(Member(&record, "b")), (std::vector<std::string>{"x", ""}));
    EXPECT_EQ(L_JArray(Member(&record, "c")), nullptr);
    // For null the int list is absent, whereas the long list throws.
    EXPECT_FALSE(ToIntList(nullptr));
    EXPECT_THROW(ToLongList(nullptr), ServerValueError);
    EXPECT_EQ(ToInt(GetData(&record, "d"), "e"), 5);
    EXPECT_THROW(GetData(&record, "missing"), ServerValueError);
}

TEST(ServerValuesTest, EmptinessLooksAtTheTokenItself) {
    for (const char* empty : {"null", "\"\"", "[]", "{}"}) {
        const boost::json::value value = boost::json::parse(empty);
        EXPECT_TRUE(IsNullOrEmpty(&value)) << empty;
    }
    // Zero, false, a lone space and a list holding 0 count as content.
    for (const char* full : {"0", "false", "\" \"", "[0]"}) {
        const boost::json::value value = boost::json::parse(full);
        EXPECT_FALSE(IsNullOrEmpty(&value)) << full;
    }
}

}  // namespace
