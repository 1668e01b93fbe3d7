/*
 * Checks the wording of the string table in its four languages. The fixture takes the rows from
 * the tables that ShippedTables loads, and the tests go through them with two constants: a
 * glossary of terms, and a pattern that tells from a tid whether a row names a thing. One test
 * looks for the terms in running text, one for heroes that are spelt differently from their own
 * name rows, and one for names that two different things share.
 */
#include "content/ShippedTables.h"
#include "engine/base/Utf8.h"
#include "tables/TableManager.h"
#include "tables/screens/String_Table.h"

#include <boost/algorithm/string/replace.hpp>

#include <map>
#include <regex>

namespace {

using Language = std::string String_TableData::*;

// In the order of the glossary's columns, since languages[i] is read together with term[i]. Korean
// has to stay first: it is the key that decides whether a row is checked.
constexpr Language languages[] = {&String_TableData::ko, &String_TableData::en, &String_TableData::jp,
                                  &String_TableData::ch};

// What things are called in Korean, English, Japanese and Chinese. A text with the Korean word has the
// others, too.
constexpr const char* glossary[][std::size(languages)] = {
    // The world
    {"장승귀", "totem spirit", "チャンスン鬼", "长栍鬼"},
    {"서낭나무", "wishing tree", "願掛けの大樹", "许愿神树"},
    {"도깨비시장", "goblin market", "トッケビ市場", "独脚鬼市集"},
    {"그믐바다", "dark moon sea", "晦の海", "晦月海"},
    {"동자삼", "ginseng sprout", "童子参", "参娃"},
    {"까망이", "soot imp", "すすっ子", "煤炭小鬼"},
    {"그슨새", "rain spirit", "雨蓑の怪", "蓑衣怪"},
    {"해태", "haetae", "ヘテ", "獬豸"},
    {"해룡", "seadragon", "海竜", "海龙"},
    {"부름 방울", "calling bell", "呼び鈴", "召唤铃"},
    {"주먹밥", "rice ball", "おにぎり", "饭团"},
    {"옥구슬", "jade", "翡翠玉", "玉珠"},
    {"기력", "vigour", "気力", "体力"},
    {"보급 허가증", "supply pass", "補給許可証", "补给许可"},
    {"영웅 조각", "piece", "英雄の欠片", "英雄碎片"},

    // Where one goes
    {"상점", "store", "ショップ", "商店"},
    {"보급지", "supply ground", "補給地", "补给地"},
    {"보급품", "suppl", "補給品", "补给品"},
    {"도전의 길", "path of challenge", "挑戦の道", "挑战之路"},
    {"끝없는 길", "endless road", "果てなき道", "无尽之路"},
    {"투기장", "arena", "闘技場", "竞技场"},
    {"외전", "side", "サブ", "支线"},

    // Heroes and battles
    {"직업", "class", "クラス", "职业"},
    {"조력자", "helper", "助っ人", "助战"},
    {"필살기", "ultimate", "必殺技", "终结技"},
    {"치명타 확률", "critical chance", "会心率", "暴击率"},
    {"각성", "awaken", "覚醒", "觉醒"},
    {"한계돌파", "break", "限界突破", "突破"},
    {"조율", "tun", "調律", "调律"},
    {"전투 시작", "fight", "戦闘開始", "战"},
    {"전투 통계", "battle statistics", "戦闘統計", "战斗统计"},
    {"최고 점수", "best score", "最高スコア", "最高分"},
    {"프리셋", "preset", "プリセット", "预设"},
};

// The texts that name a thing.
const std::regex names(
    // heroes, foes and what they own
    "str_(CH|MN)_[a-z]+_[0-9]+|str_(i|equip|infinity)_.+|"
    // classes, attributes, styles, skills and stats
    "str_ui_class_(guardian|striker|ranger|supporter)|str_ui_attribute_(red|blue|green|purple)|"
    "str_character_subtype_.+|str_ui_skill_Reinforce_.+|str_ui_stat_.+_001|"
    // stages, contents and screens, and their tabs
    "str_stage_[a-z]+_[0-9_]+|str_instance_.+|str_ui_content_(tab_.+|.+_title)|str_menu_.+|str_store_main_.+|"
    "str_ui_hero_tab_.+|str_ui_inventory_(packs|equipment|dishes|category_.+)|str_ui_(cooking|craft)list_01|"
    "str_ui_.+_store|str_ui_supply_title_01|str_ui_presets_title|str_ui_guide_try");

// The pattern has to match the whole tid. Descriptions are left out by their ending, as "str_i_.+"
// would take them in, too.
bool IsName(const std::string& tid) { return !tid.ends_with("_desc") && std::regex_match(tid, names); }

// The same for ヴェドドゥディル and ベドドゥディル, or for 薇蕾吉德 and 维蕾吉德.
std::string AsItSounds(std::string text) {
    // The lone ヴ comes after its pairs. If it went first, ヴェ would become ブェ and no longer be
    // found as ベ.
    for (const auto& [letters, alike] :
         {std::pair("ヴァ", "バ"), std::pair("ヴィ", "ビ"), std::pair("ヴェ", "ベ"), std::pair("ヴォ", "ボ"),
          std::pair("ヴ", "ブ"), std::pair("薇", "维")})
        boost::replace_all(text, letters, alike);
    return text;
}

class GlossaryTest : public ShippedTables {
protected:
    static const std::vector<String_TableData>& Texts() { return Tables().StringTableCombiner().DataArray(); }
};

TEST_F(GlossaryTest, EachThingHasOneName) {
    // The row is made lower-case but the term isn't, so English terms have to be written small. A
    // part of a word is enough: "suppl" is found in both "supply" and "supplies".
    for (const auto& row : Texts())
        for (const auto& term : glossary)
            if (row.ko.find(term[0]) != std::string::npos)
                for (std::size_t i = 1; i < std::size(languages); ++i)
                    EXPECT_NE(ToLower(row.*languages[i]).find(term[i]), std::string::npos)
                        << row.tid << " has \"" << term[0] << "\", but not \"" << term[i]
                        << "\": " << row.*languages[i];
}

TEST_F(GlossaryTest, HeroesAreWrittenAsInTheirNameBoxes) {
    for (const Language language : {&String_TableData::jp, &String_TableData::ch}) {
        std::vector<std::string> heroes;
        for (const auto& row : Texts())
            if (row.tid.starts_with("str_CH_") && IsName(row.tid)) heroes.push_back(row.*language);
        // The long ones first, since some contain a shorter one.
        std::ranges::sort(heroes, std::greater(), &std::string::size);
        // What is spelt rightly is taken out first. If a hero can still be heard in the rest, the
        // name was written in another way.
        for (const auto& row : Texts()) {
            std::string rest = row.*language;
            // A space takes the name's place, so that the letters on both sides don't join into
            // another name.
            for (const std::string& hero : heroes) boost::replace_all(rest, hero, " ");
            rest = AsItSounds(rest);
            for (const std::string& hero : heroes)
                EXPECT_EQ(rest.find(AsItSounds(hero)), std::string::npos)
                    << row.tid << " doesn't write \"" << hero << "\": " << row.*language;
        }
    }
}

// Two rows may both name one thing, but then they do so in every language.
TEST_F(GlossaryTest, NoTwoThingsShareAName) {
    for (const Language language : languages) {
        std::map<std::string, const String_TableData*> things;
        for (const auto& row : Texts())
            if (IsName(row.tid)) {
                // emplace keeps the row that is already there, so this is the first row of that
                // name, or the row itself if the name is new, and then it is compared with itself.
                const String_TableData& other = *things.emplace(ToLower(row.*language), &row).first->second;
                for (const Language another : languages)
                    EXPECT_EQ(ToLower(row.*another), ToLower(other.*another))
                        << row.tid << " and " << other.tid << " are both \"" << row.*language << "\"";
            }
    }
}

}  // namespace
