/*
 * Checks the way from records to JSON text and back. FIELDS names the members that are written and
 * read, and nested records, lists, maps, optional values and pointers follow from their types.
 * Reading is lenient by default and converts between numbers, texts and enums; JsonReading::Exact
 * refuses such conversions. ParseJson is the step below, which takes raw text.
 */
#include "engine/base/Json.h"

#include <gtest/gtest.h>

namespace {

ENUM(Rank, normal = 0, hard = 1, extreme = 5)

struct Inner {
    std::string tid;
    std::optional<std::string> note;
    FIELDS(Inner, tid, note)
    bool operator==(const Inner&) const = default;
};

struct Everything {
    std::int64_t time = 0;
    float value = 0;
    bool isMute = false;
    Rank rank = Rank::normal;
    std::vector<Inner> list;
    OrderedMap<Rank, int> counts;
    std::shared_ptr<Inner> inner;
    FIELDS(Everything, time, value, isMute, rank, list, counts, inner)
};

// The time is beyond 2^53, so it would lose digits if it passed through a double. The counts stand
// with hard before normal, which shows that the order of adding is kept and not that of the
// numbers.
Everything Sample() {
    return {638000000000000000,
            0.1f,
            true,
            Rank::extreme,
            {{"b\"\n", "가"}, {"a", {}}},
            {{Rank::hard, 2}, {Rank::normal, 1}},
            {}};
}

TEST(JsonTest, WritesRecordsInDeclaredOrder) {
    // An enum is written as its number when it is a value, 5 for extreme, but by its name when it
    // is the key of a map.
    EXPECT_EQ(
        ToJsonText(Sample()),
        R"({"time":638000000000000000,"value":0.1,"isMute":true,"rank":5,"list":[{"tid":"b\"\n","note":"가"},)"
        R"({"tid":"a","note":null}],"counts":{"hard":2,"normal":1},"inner":null})");
    EXPECT_EQ(ToJsonText(Rank::hard, JsonLayout::Compact, JsonEnums::Names), R"("hard")");
    EXPECT_EQ(ToJsonText(1.0f), "1.0");
}

TEST(JsonTest, IndentsByTwo) {
    EXPECT_EQ(
        ToJsonText(OrderedMap<std::string, std::vector<int>>{{"b", {1, 2}}, {"a", {}}}, JsonLayout::Indented),
        "{\n  \"b\": [\n    1,\n    2\n  ],\n  \"a\": []\n}");
}

TEST(JsonTest, ReadsBackWhatItWrote) {
    const auto read = FromJsonText<Everything>(ToJsonText(Sample()));
    ASSERT_TRUE(read);
    // Everything has no comparison of its own, so the texts are compared instead.
    EXPECT_EQ(ToJsonText(*read), ToJsonText(Sample()));
}

TEST(JsonTest, ReadsLeniently) {
    // Unknown names are skipped, the text "12" becomes a number and the number 7 a text. The key
    // "1" is read as hard, while "?" fits no Rank and its entry is dropped.
    const auto read = FromJsonText<Everything>(
        R"({"unknown":1,"time":"12","value":3,"isMute":0,"rank":"hard","list":[{"tid":7}],"counts":{"1":4,"?":5}})");
    ASSERT_TRUE(read);
    EXPECT_EQ(read->time, 12);
    EXPECT_EQ(read->value, 3);
    EXPECT_EQ(read->rank, Rank::hard);
    EXPECT_EQ(read->list, (std::vector<Inner>{{"7", {}}}));
    EXPECT_EQ(read->counts, (OrderedMap<Rank, int>{{Rank::hard, 4}}));
    EXPECT_FALSE(FromJsonText<Everything>("[]"));
    EXPECT_FALSE(FromJsonText<Everything>(""));
}

TEST(JsonTest, ExactReadingRefusesOtherTypes) {
    // The value passed in only chooses the type to read. The parsed text is used without a check,
    // so it has to be valid JSON.
    const auto fits = []<class T>(std::string_view text, T value) {
        return FromJson(*ParseJson(text), value, JsonReading::Exact);
    };
    EXPECT_TRUE(fits("5", 0));
    EXPECT_FALSE(fits("5000000000", 0));
    EXPECT_FALSE(fits("\"5\"", 0));
    EXPECT_FALSE(fits("1", false));
    EXPECT_FALSE(fits("1", std::string()));
    EXPECT_FALSE(fits(R"({"a":true,"b":1})", OrderedMap<std::string, bool>()));
    // An unknown name beside tid is allowed and so is the missing note, but a record with none of
    // its own fields is refused.
    EXPECT_TRUE(fits(R"({"tid":"a","old":1})", Inner()));
    EXPECT_FALSE(fits(R"({"other":"a"})", Inner()));
}

TEST(JsonTest, ParsesRepliesAsTheyCome) {
    // The mark of UTF-8 at the start is skipped, z stays before a, and the stray byte becomes
    // U+FFFD. The number is one more than the largest int64.
    const auto reply = ParseJson("\xEF\xBB\xBF{\"z\":1,\"a\":\"\xFF\",\"m\":9223372036854775808}");
    ASSERT_TRUE(reply);
    EXPECT_EQ(reply->as_object().begin()->key(), "z");
    EXPECT_EQ(reply->at("a").as_string(), "\uFFFD");
    EXPECT_FALSE(reply->at("m").is_int64());
    EXPECT_TRUE(ParseJson(std::string(60, '[') + std::string(60, ']')));
    // Depth has a limit, so this is refused instead of using up the stack.
    EXPECT_FALSE(ParseJson(std::string(100000, '[')));
    EXPECT_FALSE(ParseJson("<html>"));
}

}  // namespace
