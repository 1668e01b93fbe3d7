/*
 * Puts heroes into the slots of a team and checks who stands there after a record from the server,
 * a borrowed hero's coming and going, a story's own line-up or a new start. A team has four slots,
 * of which the first three are what the server stores. Its heroes are shared pointers, so a copied
 * team points to the same heroes but has slots of its own. The tests of borrowed heroes rely on
 * that to compare a team with its earlier state.
 */
#include "state/heroes/HeroTest.h"
#include "state/heroes/OrganizationInfo.h"

#include <cctype>
#include <map>

using testing::ElementsAre;

namespace {

class TeamTest : public HeroTest {};

TEST_F(TeamTest, TheServerFillsTheSlotsThatItNames) {
    Send(Ari, R"({"L": 2})");
    // Presets count from 0 and the server's names from 1, so preset 2 is the Stage_3 of the record
    // below.
    const auto team = player.OrganizationInfo.GetTeam(Consts::CONTENTS_TYPE_ID::stage_sub, 2);
    EXPECT_FALSE(team->IsOnlyHelper());
    // The borrowed hero stands in the fourth slot, which the record doesn't name and so must leave
    // alone.
    const auto lent = team->SarnInfos[3] = std::make_shared<SarnInfo>();
    lent->SetupHelper(Bo, 9, 77);
    lent->UpdateHelperBaseInfo("friend", "slot2");
    EXPECT_TRUE(team->IsOnlyHelper());

    player.OrganizationInfo.UpdateOrganization(Wrapped(R"({"Stage_3": ["CH_bo_01", "", "CH_ari_01"]})"));
    // The player doesn't own Bo, so the slot that names him stays empty instead of taking the
    // borrowed one.
    EXPECT_THAT(team->ExportTids(), ElementsAre("", "", Ari));
    EXPECT_THAT(team->GetLevels(), ElementsAre(0, 0, 2, 9));
    EXPECT_THAT(team->GetHoldTids(), ElementsAre("", "", "", Bo));
    // Ari at level 2 has 200 + 2 * 110 + 2 * 50 = 520. The borrowed hero counts with the 77 he
    // came with, not with a power worked out here.
    EXPECT_EQ(team->GetCombatPower(), 520 + 77);
    EXPECT_EQ(team->GetHelperKey() + team->GetHelperSlot(), "friendslot2");
    EXPECT_TRUE(team->IsIncludeHelper() && !team->IsOnlyHelper());
}

// "h" and "i" are borrowed.
TEST_F(TeamTest, WhoMadeWayForABorrowedHeroTakesHisPlaceAgain) {
    std::map<char, std::shared_ptr<SarnInfo>> heroes{{'_', nullptr}};
    for (const char name : std::string_view("ABCDhi")) {
        heroes[name] = std::make_shared<SarnInfo>();
        heroes[name]->Tid = name;
        // A hero counts as borrowed once this key is set.
        if (std::islower(name)) heroes[name]->HelperTargetKey = "friend";
    }
    // Writes one hero for each letter, '_' for an empty slot, and leaves the fourth slot as it is.
    const auto place = [&](SarnTeamData& team, std::string_view names) {
        std::ranges::transform(names, team.SarnInfos.begin(), [&](char name) { return heroes[name]; });
    };
    // Takes the team by value, so that dropping the borrowed hero doesn't touch the caller's team.
    const auto withoutHim = [](SarnTeamData team) {
        team.DropHelper();
        std::string left;
        for (int slot = 0; slot < 3; ++slot) left += team.SarnInfos[slot] ? team.GetTid(slot) : "_";
        return left;
    };
    struct Case {
        std::vector<std::string_view> changes;
        std::string_view afterHim;
    };
    // In "ABC", "ABh", "hBA" C makes way for h. When h moves to the front, C's claim moves with
    // him, and C comes back there: "CBA".
    for (const auto& [changes, afterHim] : {Case{{"ABC", "ABh"}, "ABC"},
                                            {{"ABC", "ABh", "hBA"}, "CBA"},
                                            {{"A_C", "A_h", "Ah_"}, "AC_"},
                                            {{"ABC", "ABh", "ABi"}, "ABC"},
                                            {{"ABC", "ABh", "ADh"}, "ADC"},
                                            {{"ABC", "ABh", "A_h"}, "A_C"},
                                            // He takes another's place, who makes way instead.
                                            {{"ABC", "ABh", "ACh"}, "ACB"},
                                            {{"ABC", "hAB"}, "CAB"},
                                            // Nobody had to make way, or somebody else has taken the place.
                                            {{"AB_", "ABh", "ADh"}, "AD_"},
                                            {{"ABC", "ABh", "ABD", "ABh"}, "ABD"},
                                            {{"ABC", "ABh", "AB_", "ABh"}, "AB_"}}) {
        SarnTeamData team;
        for (const std::string_view change : changes) {
            // The copy has to be taken before the change, since who made way shows only in the
            // difference. The note itself stays in the team and is carried from one change to the
            // next.
            const SarnTeamData before = team;
            place(team, change);
            team.NoteWhoMadeWay(before);
        }
        EXPECT_EQ(withoutHim(team), afterHim) << changes.back();
    }

    SarnTeamData before, team;
    place(before, "ABC");
    place(team, "ABh");
    team.NoteWhoMadeWay(before);
    // C is back by hand, and nothing has been noted yet. He is now both in the first slot and
    // waiting for the third, which must stay empty.
    place(team, "CBh");
    EXPECT_EQ(withoutHim(team), "CB_") << "nobody fights twice, also before the change is saved";
}

TEST_F(TeamTest, StoriesBringTheirOwnHeroes) {
    using enum CHARACTER_USE_TYPE;
    tables.Give<Team_Table>(
        {{.tid = "a", .team_group_tid = "tale", .team_slot = 0, .chracter_pc_id = Ari, .chracter_pc_lv = 30},
         {.tid = "b",
          .team_group_tid = "tale",
          .team_slot = 1,
          .chracter_pc_id = Bo,
          .chracter_pc_lv = 20,
          .character_awaken_lv = "2"},
         {.tid = "c", .team_group_tid = "tale", .team_slot = 7, .chracter_pc_id = Bo}});
    Send(Ari, R"({"L": 2})");
    SarnTeamData team;
    team.SetStoryTeam("tale", true);
    // Ari is the player's own hero and Bo is lent by the story. The row for slot 7 lies outside
    // the four slots and is passed over.
    EXPECT_THAT(team.GetUseTypes(), ElementsAre(None, Story, Empty, Empty));
    EXPECT_EQ(team.SarnInfos[1]->Awakening, 2);
    team.SetGuideTeam("tale");
    // A guide takes both heroes from its table, so Ari has level 30 although the player's own is
    // at 2.
    EXPECT_THAT(team.GetLevels(), ElementsAre(30, 20, 0, 0));
    EXPECT_EQ(team.TeamType, PlayType::Swarp);
}

TEST_F(TeamTest, TheDeviceRemembersTheChosenPresets) {
    using enum Consts::CONTENTS_TYPE_ID;
    player.OrganizationInfo.SetLastPreset(stage_main, 2);
    player.OrganizationInfo.SetLastPreset(stage_sub, 7);
    OrganizationInfo teams;
    teams.SetUpLastSelectPreset();
    // stage_main and stage_sub share their presets. From 5 on they are those of the Striker teams,
    // counted anew: 7 is the third of them, hence Stage_3_Striker.
    EXPECT_EQ(teams.GetLastTeam(stage_sub)->Name, "Stage_3_Striker");
    EXPECT_EQ(teams.GetLastPreset(stage_sub), 0);
    // The choice of 2 made for stage_main is still remembered for the other kind of team. Where
    // nothing was chosen, as for pvp, the first of the kind is given, 5 for a Striker.
    EXPECT_EQ(teams.GetLastTypePreset(stage_sub, false), 2);
    EXPECT_EQ(teams.GetLastTypePreset(pvp, true), 5);
    EXPECT_FALSE(teams.GetTeam(pvpline, 0));

    const auto team = std::make_shared<SarnTeamData>();
    teams.SetTeam(pvp, 5, team);
    EXPECT_EQ(team->Name, "");
    teams.SetTeam(event_main, 9, team);
    // 9 - 5 + 1 = 5, so the team is found under the fifth Striker name.
    EXPECT_EQ(teams.GetTeam("EventStory_5_Striker"), team);
}

}  // namespace
