/*
 * Checks how texts are looked up in tables, filled with values and put into widgets, and which
 * rules hold for tags, names, mail addresses, passwords and sound keys. Tests that look texts up
 * hand their own rows to the tables first, because the helpers read from there. The rule tests at
 * the end work on plain strings and need no fixture.
 */
#include "core/text/TextHelpers.h"

#include "core/TimeHelpers.h"
#include "core/audio/SoundHelpers.h"
#include "state/helpers/StatHelpers.h"
#include "support/game/HelpersTest.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/items/EquipmentRows.h"
#include "tables/screens/String_Table.h"
#include "ui/widgets/ExTMPUI.h"

using namespace ExtensionMethod;

namespace {

using TextHelpersTest = HelpersTest;

TEST_F(TextHelpersTest, WidgetsShowTableTexts) {
    tables.Give<StringTableCombiner>({{.tid = "hello", .ko = "안녕 {0}"},
                                      {.tid = "greet", .ko = "[@name], [@name]!"},
                                      {.tid = "noa", .ko = "노아"},
                                      {.tid = "old", .ko = "%d/%d"}});
    tables.Give<Character_PC_Table>({{{.tid = "CH_noa_01", .str = "noa"}}});
    auto& text = Object::Create("text").Add<ExTMPUI>();

    ToTableText(text, "hello", {3});
    EXPECT_EQ(text.GetText(), "안녕 3");
    EXPECT_TRUE(text.Updated);
    // An id without a row is shown as it is.
    ToTableText(text, "unknown");
    EXPECT_EQ(text.GetText(), "unknown");
    EXPECT_EQ(ToTableArgs("old", {3, 7}), "3/7");
    // A single number fills both places.
    EXPECT_EQ(ToTableArgs("old", {5}), "5/5");
    // A number picks the row by its position counted from 0, so 2 is the third row.
    ToTableText(text, 2);
    EXPECT_EQ(text.GetText(), "노아");
    // The character leads to the string "noa", whose text replaces both marks. For the unknown
    // character below, the widget keeps the text it had.
    ToName(text, "greet", "CH_noa_01");
    EXPECT_EQ(text.GetText(), "노아, 노아!");
    ToName(text, "hello", "CH_nobody_01");
    EXPECT_EQ(text.GetText(), "노아, 노아!");
}

TEST_F(TextHelpersTest, TextsFollowTheLanguage) {
    tables.Give<StringTableCombiner>(
        {{.tid = "hello", .ko = "안녕", .en = "Hello", .jp = "やあ", .ch = "你好"}});
    // The three kinds of Chinese share one column, and French, which has no column here, gets the
    // Korean text.
    const std::pair<SystemLanguage, const char*> cases[] = {
        {SystemLanguage::Korean, "안녕"},
        {SystemLanguage::English, "Hello"},
        {SystemLanguage::Japanese, "やあ"},
        {SystemLanguage::Chinese, "你好"},
        {SystemLanguage::ChineseSimplified, "你好"},
        {SystemLanguage::ChineseTraditional, "你好"},
        {SystemLanguage::French, "안녕"},
    };
    for (const auto& [system, text] : cases) {
        language.ChangeLanguage(system);
        EXPECT_EQ(language.GetString("hello"), text) << NameOf(system);
    }
}

TEST_F(TextHelpersTest, TimersLeaveOutWhatIsZero) {
    tables.Give<StringTableCombiner>({{.tid = "str_ui_pexa_time_msg_d", .ko = "{0}d"},
                                      {.tid = "str_ui_pexa_time_msg_h", .ko = "{0}h"},
                                      {.tid = "str_ui_pexa_time_msg_m", .ko = "{0}m"},
                                      {.tid = "str_ui_pexa_time_msg_s", .ko = "{0}s"}});
    // 90061 is 86400 + 3600 + 60 + 1. In 3605 the minutes are zero and drop out, and zero or less
    // gives no text at all.
    EXPECT_EQ(ToTimerText(90061), "1d1h1m1s");
    EXPECT_EQ(ToTimerText(3605), "1h5s");
    EXPECT_EQ(ToTimerText(0), "");
    EXPECT_EQ(ToTimerText(-90061), "");
}

TEST_F(TextHelpersTest, OptionsInWords) {
    tables.Give<StringTableCombiner>({{.tid = "str_ui_stat_attack_001", .ko = "공격 {0}"},
                                      {.tid = "str_ui_stat_subtype_damage_up_001", .ko = "피해 {0}"},
                                      {.tid = "str_character_subtype_02", .ko = "검사"}});
    Equipment_SubOption_TableData option{
        .stat_apply = Consts::STAT_APPLY::attack, .opt_01_min = 1, .opt_01_max = 2};
    EXPECT_EQ(GetStatString(option, "5%"), "공격 5%");
    option.stat_apply = Consts::STAT_APPLY::subtype_damage_up;
    // The name of the subtype is looked up in the table as well and put before the text of the
    // stat.
    option.retune_subtype = Consts::CHAR_SUBTYPE::subtype_02;
    EXPECT_EQ(GetStatString(option, "5%"), "검사 피해 5%");

    // The roll runs from the minimum 1 to the maximum 2 and the value is cut down to one decimal:
    // 0.55 gives 1.55 and so 1.5. Rolls below 0 or above 1 stop at the ends.
    for (const auto& [roll, value] : {std::pair{0.55f, 1.5f}, {0.99f, 1.9f}, {2.0f, 2.0f}, {-1.0f, 1.0f}})
        EXPECT_FLOAT_EQ(GetSubOptionValue(option, roll), value) << roll;
}

TEST(TextRulesTest, TagsAreTakenOut) {
    EXPECT_EQ(GetStringWithoutTag("a<b>c</b>d"), "acd");
    // A closing bracket on its own is just dropped, but an opening one that is never closed takes
    // the rest of the text with it.
    EXPECT_EQ(GetStringWithoutTag("a>b"), "ab");
    EXPECT_EQ(GetStringWithoutTag("a<b"), "a");
}

TEST(TextRulesTest, NamesHaveLettersAndDigitsOnly) {
    // Tags are not known here: the angle brackets go, but the b between them stays. Hangul, kanji
    // and both kana are kept, while the accented letter, the emoji, the underscore and white space
    // are dropped.
    EXPECT_EQ(Utils::GetStringInputException("Ab 9_가ㅏ漢かカー々<b>\"é😀\n"), "Ab9가ㅏ漢かカー々b");
}

TEST(TextRulesTest, EmailAddresses) {
    // The domain needs a dot with something before it and may have letters outside ASCII. The
    // whole string has to fit, so even a line break at the end makes it fail.
    const std::pair<const char*, bool> cases[] = {
        {"Mixed.Case@Example.com", true},
        {"a@bücher.example", true},
        {"a@b.c.d", true},
        {"", false},
        {"   ", false},
        {"a@b", false},
        {"@b.com", false},
        {"a@", false},
        {"a@b@c.com", false},
        {"a b@c.com", false},
        {"a@.com", false},
        {"a@b.com\n", false},
    };
    for (const auto& [email, isValid] : cases) EXPECT_EQ(Utils::IsValidEmail(email), isValid) << email;
}

TEST(TextRulesTest, Passwords) {
    // Eight characters with both a letter and a digit pass. Seventeen are too many, and a sign or
    // a Hangul letter spoils an otherwise good password.
    const std::pair<const char*, bool> cases[] = {
        {"abcdefg1", true},           {"abcdefgh", false},  {"12345678", false},   {"abc1", false},
        {"abcdefg1abcdefg12", false}, {"abcdefg1!", false}, {"abcdefg1가", false},
    };
    for (const auto& [pass, isValid] : cases) EXPECT_EQ(Utils::isPassCheck(pass), isValid) << pass;
}

TEST(TextRulesTest, RangesOfSounds) {
    // The zero before the 8 is repeated in front of each number, so ten becomes 010 and not 10.
    EXPECT_EQ(Utils::ToSoundKeyList("voice_a_08-10"),
              (std::vector<std::string>{"voice_a_08", "voice_a_09", "voice_a_010"}));
    EXPECT_EQ(Utils::ToSoundKeyList("voice_a"), std::vector<std::string>{"voice_a"});
    std::set<std::string> met;
    // If the draws are even, a hundred of them miss one of three names practically never, so the
    // full set can be expected.
    for (int i = 0; i < 100; ++i) met.insert(Utils::GetRandomSoundName("voice_a_01-03"));
    EXPECT_EQ(met, (std::set<std::string>{"voice_a_01", "voice_a_02", "voice_a_03"}));
}

}  // namespace
