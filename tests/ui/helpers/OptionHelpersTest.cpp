/*
 * Checks the helpers that pack options for a screen, rename a key of an ordered map, pick an index
 * by weight and test a team against its conditions. The first three work on plain values, while
 * the team test fills a table and the player's team first and then asks for the conditions one by
 * one.
 */
#include "ui/helpers/OptionHelpers.h"

#include "core/RandomHelpers.h"
#include "state/heroes/OrganizationInfo.h"
#include "support/game/HelpersTest.h"
#include "tables/heroes/Character_PC_Table.h"

#include <functional>

using Consts::UIOption;

namespace {

TEST(OptionHelpersTest, ScreensReadWhatTheyAreGiven) {
    std::string log;
    const struct : Referable {
    } owner;
    // Keys and values alternate, and the values keep their own types. A lambda is read back as a
    // std::function of the signature that the reader asks for. The guarded callback runs because
    // owner is still alive when it is called.
    const UIOptions options = Utils::GetUIOption(
        UIOption::Title, "title", UIOption::Index, 3, UIOption::Callback, [&] { log += "called "; },
        UIOption::Callback2, [&](int number) { log += std::to_string(number); }, UIOption::Callback3,
        Guard(&owner, [&] { log += " guarded"; }), UIOption::Data, nullptr);
    EXPECT_EQ(options.Get(UIOption::Title).Get<std::string>(), "title");
    EXPECT_EQ(options.Get(UIOption::Index).Get<int>(), 3);
    options.Get(UIOption::Callback).Get<std::function<void()>>()();
    options.Get(UIOption::Callback2).Get<std::function<void(int)>>()(7);
    options.Get(UIOption::Callback3).Get<std::function<void()>>()();
    EXPECT_EQ(log, "called 7 guarded");
    // A key given with nullptr is there but holds nothing, while a key that was not given is
    // absent. Readers can tell the two apart.
    EXPECT_TRUE(options.Get(UIOption::Data).IsNone());
    EXPECT_TRUE(options.Get(UIOption::Data2).IsAbsent());
}

TEST(OptionHelpersTest, AValueMovesToItsNewKey) {
    OrderedMap<std::string, int> map{{"a", 1}, {"b", 2}};
    // The value 1 replaces the 2 that "b" held. The second call finds no "a" any more, so it
    // returns false and adds no "c".
    EXPECT_TRUE(Utils::RenameKey<std::string>(map, "a", "b"));
    EXPECT_FALSE(Utils::RenameKey<std::string>(map, "a", "c"));
    EXPECT_EQ(map, (OrderedMap<std::string, int>{{"b", 1}}));
}

TEST(OptionHelpersTest, WeightsDecideAPick) {
    const int weights[] = {10, 0, 30};
    int picks[3] = {};
    for (int i = 0; i < 4000; ++i) ++picks[Utils::GetPickRandom(weights, 40)];
    // Weight 10 of 40 gives 1000 of 4000 picks. The standard deviation is about 27, so a margin of
    // 150 hardly ever fails by chance.
    EXPECT_NEAR(picks[0], 1000, 150);
    EXPECT_EQ(picks[1], 0);
    // Without weights there is no index to pick, which is told by -1.
    EXPECT_EQ(Utils::GetPickRandom({}, 0), -1);
}

using TeamConditionTest = HelpersTest;

TEST_F(TeamConditionTest, AttributesAndGirlsAndBoysOfATeam) {
    using enum Consts::ATTRIBUTE;
    using enum Consts::TEAM_TAGET_IF;
    tables.Give<Character_PC_Table>({{{.tid = "CH_devorevo_01", .character_style = red}},
                                     {{.tid = "CH_diziver_01", .character_style = red}},
                                     {{.tid = "CH_dezidev_01", .character_style = blue}},
                                     {{.tid = "CH_vadodiv_01", .character_style = blue}},
                                     {{.tid = "CH_zovur_01", .character_style = red}}});
    const auto meets = [&](std::initializer_list<const char*> tids) {
        auto& slots = player.OrganizationInfo.GetTeam("Stage_1")->SarnInfos;
        // Empties the team first, so a smaller team keeps no heroes from the call before.
        slots = {};
        int slot = 0;
        for (const char* tid : tids) {
            slots[slot] = std::make_shared<SarnInfo>();
            slots[slot++]->Tid = tid;
        }
        std::vector<std::string> met;
        // Tries the conditions in the order of the enum and gathers the names of those met. The
        // comparisons below therefore also prove that no other condition holds.
        for (const auto condition : ValuesOf<Consts::TEAM_TAGET_IF>())
            if (Utils::IsTeamAttribute("Stage_1", condition)) met.push_back(NameOf(condition));
        return met;
    };
    using Names = std::vector<std::string>;
    // Two red and two blue heroes meet the 2and2 condition. Below, zovur replaces dezidev, which
    // makes three red and one blue, and a hero alone meets nothing.
    EXPECT_EQ(meets({"CH_devorevo_01", "CH_diziver_01", "CH_dezidev_01", "CH_vadodiv_01"}),
              (Names{"if_attribute_2and2", "if_gender_2and2"}));
    EXPECT_EQ(meets({"CH_devorevo_01", "CH_diziver_01", "CH_zovur_01", "CH_vadodiv_01"}),
              Names{"if_attribute_3"});
    EXPECT_EQ(meets({"CH_devorevo_01"}), Names{});
}

}  // namespace
