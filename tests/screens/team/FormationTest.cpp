/*
 * Forms teams of three on the team screen: by the window of a place, by the quick page and by
 * dragging cards, and also with presets and with heroes lent by clan members. Open goes through
 * the panel of a stage to the screen, the tests tap there, and the outcome is read from the
 * state's teams. Preset reads a team of the main stages, Selected the one that is chosen for
 * whatever content was opened last. Signing in again shows what the server has kept.
 */
#include "screens/team/SmallRosterTest.h"

#include "core/TimeHelpers.h"
#include "engine/content/Assets.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "net/RestApiManager.h"
#include "screens/items/UIQuickEquipPresetUI.h"
#include "screens/team/UIContentTeam.h"
#include "screens/team/UITeam.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/ranking/BossInfo.h"
#include "tables/battle/Stage_Table.h"

namespace {

using Content = Consts::CONTENTS_TYPE_ID;
using Tids = std::vector<std::string>;

// The tests start with five heroes: noa, shion and dedoze stand in the first preset in this order,
// vidovi and vadodiv are free. Vadodiv is the strongest and comes first in an automatic team.
class FormationTest : public SmallRosterTest {
protected:
    static inline const std::string noa = "CH_noa_01", shion = "CH_shion_01", dedoze = "CH_dedoze_01",
                                    vidovi = "CH_vidovi_01", vadodiv = "CH_vadodiv_01";

    // Through the panel of a stage's screen.
    void Open(const std::string& stage = "stage_main_01_01") {
        Object& canvas = UIManager::Instance()->GetCanvas(Consts::UICanvasType::UI)->GetObject();
        // The panel is built once and used again while it exists, so a test can look at its Index
        // after the team screen has closed.
        if (!panel) panel = Assets::Current().Instantiate("parts/ContentTeam", &canvas)->Get<UIContentTeam>();
        panel->Show(*shorthands::Tables().Stage_Table()[stage]);
        panel->OnClickShowUITeam();
        Rest();
    }

    // Gives the state's own team and not a copy, so changes made on the screen show at once. It
    // stays with the main stages even when another content is open.
    static SarnTeamData& Preset(int index = 0) {
        return *State().OrganizationInfo.GetTeam(Content::stage_main, index);
    }
    static Tids Selected() { return State().OrganizationInfo.SelectedTeam->ExportTids(); }

    // Over these places in turn, and on by a distance.
    void Drag(std::initializer_list<std::string_view> places, glm::vec2 further) {
        constexpr int finger = 7;
        glm::vec2 at{};
        for (const std::string_view place : places) {
            // The finger rests on each place for a frame, so that the screen notices the places in
            // between and not just the last one.
            at = world.Find(place)->GetTransform().Position();
            EventSystem::Current()->Point(finger, at, true);
            Frames(1);
        }
        // Moves on by the distance with the finger still down and then lifts it at the same point,
        // so the release can lie outside every place.
        for (const bool held : {true, false}) {
            EventSystem::Current()->Point(finger, at + further, held);
            Frames(1);
        }
        EventSystem::Current()->Leave(finger);
        Rest();
    }

    // One that the player doesn't have.
    std::shared_ptr<SarnInfo> PlaceHelper() {
        EXPECT_TRUE(Await(Session().RequestClanJoin("clan_moonwalk", nullptr)));
        Open();
        Taps({"Place3", "helperBTN"});
        for (const CharacterCell* card : Cards())
            if (!State().CharacterInfo.HasSarn(card->Record()->Tid)) {
                TapsHero(card->Record()->Tid);
                break;
            }
        Taps({"Place"});
        return Preset().SarnInfos[2];
    }

    Ref<UIContentTeam> panel;
};

TEST_F(FormationTest, HeroesArePlacedSwappedMovedAndTakenOut) {
    struct Step {
        const char* place;
        std::string hero;
        const char* button;
        Tids team;
    };
    Open();
    // Each step starts from the team that the step before has left. The button depends on where
    // the hero stands: somebody new is placed, one from another taken place swaps, and the one who
    // stands here is taken out. Vidovi moves from the third place into the empty first one, which
    // again counts as placing.
    for (const Step& step : {Step{"Place3", vidovi, "Place", {noa, shion, vidovi}},
                             Step{"Place2", noa, "Swap", {shion, noa, vidovi}},
                             Step{"Place1", shion, "Take out", {"", noa, vidovi}},
                             Step{"Place1", vidovi, "Place", {vidovi, noa, ""}},
                             Step{"Place2", noa, "Take out", {vidovi, "", ""}}}) {
        Taps({step.place});
        TapsHero(step.hero);
        EXPECT_EQ(TextOf(*world.Find("Place"), "Caption"), step.button);
        Taps({"Place"});
        EXPECT_EQ(Preset().ExportTids(), step.team);
    }
    // Vidovi is the last one left, and a team can't be emptied this way.
    Taps({"Place1", "Place"});
    ExpectToast("str_ui_part_error_001");

    // Escape closes the window of the place and not the screen. Nothing else confirms the team, so
    // the new sign-in shows that each placing was saved by itself.
    PressKey(KeyCode::Escape);
    EXPECT_FALSE(world.Find("organizationPopup"));
    EXPECT_TRUE(InSight("UITeam"));
    SignInAgain();
    EXPECT_EQ(Preset().ExportTids(), (Tids{vidovi, "", ""}));
}

TEST_F(FormationTest, TheQuickPageFillsTheFirstFreePlaceAndChangesNothingUntilItIsSubmitted) {
    Open();
    Taps({"OnClickShowQuickPopup"});
    // The three places are taken, so a fourth hero is refused. Next all three are taken out, and
    // the empty team is refused as well. Cancel must then leave the preset untouched.
    TapsHero(vidovi);
    ExpectToast("str_team_formation_deny_txt_05");
    Taps({"Quick1", "Quick2", "Quick3", "Place"});
    ExpectToast("str_ui_formation_ban_02");
    Taps({"Cancel", "OnClickShowQuickPopup"});
    EXPECT_EQ(Preset().ExportTids(), (Tids{noa, shion, dedoze}));

    // Four cards remain: the three of the team, who are kept whatever their colour, and vidovi.
    Taps({"Filter", "red", "Submit"});
    EXPECT_EQ(Cards().size(), 4u) << "the team stays in a filtered list";
    // Taking shion out frees the second place, and vidovi lands there and not at the end.
    TapsHero(shion);
    TapsHero(vidovi);
    Taps({"Place", "Choose"});
    EXPECT_EQ(Selected(), (Tids{noa, vidovi, dedoze}));
}

TEST_F(FormationTest, TheQuickPageShowsWhatAHeroHasBecomeMeanwhile) {
    Open();
    // Takes dedoze out on the page without submitting it. This choice must outlive the visit to
    // another screen.
    Taps({"OnClickShowQuickPopup", "Quick3"});
    const auto levelOf = [](const std::string& tid) {
        for (const CharacterCell* card : Cards())
            if (card->Equals(tid)) return TextOf(card->GetObject(), "levelTMP");
        return std::string("no card");
    };
    const std::string before = levelOf(vidovi);
    UIManager::Instance()->Show("UICharacter", {{UIOption::Tid, vidovi}});
    Rest();
    // The level changes while another screen covers the page, so the card has to be filled again
    // on the return.
    State().CharacterInfo.GetSarn(vidovi)->Level = 20;
    PressKey(KeyCode::Escape);
    Rest();
    EXPECT_NE(levelOf(vidovi), before);
    EXPECT_EQ(Cards().size(), 5u);
    Taps({"Place"});
    EXPECT_EQ(Preset().ExportTids(), (Tids{noa, shion, ""})) << "what he had chosen stays chosen";
}

TEST_F(FormationTest, BeforeAnEventsStageHeroesShowTheirBonusWithItsIcon) {
    UIManager::Instance()->Show<UITeam>({{UIOption::Tid, "event_moon_01"}});
    Rest();
    Taps({"OnClickShowQuickPopup"});
    const Object* badge = world.Find("eventObj");
    ASSERT_TRUE(badge);
    EXPECT_EQ(TextOf(*badge, "eventTMP"), "10%");
    EXPECT_TRUE(badge->FindDescendant("eventIcon")->Get<Image>()->sprite);
}

TEST_F(FormationTest, ADraggedCardSwapsWithTheLastPlaceThatItCrossed) {
    Open();
    // Let go beside its own place, the card goes back. The drag must not count as a tap either,
    // which would open the window of the place.
    Drag({"Place1"}, {0, 100});
    EXPECT_EQ(Preset().ExportTids(), (Tids{noa, shion, dedoze}));
    EXPECT_FALSE(world.Find("organizationPopup"));

    // The card crosses the second place, then the third, and is let go far from both. It swaps
    // with the third, while shion in the second stays where he is.
    Drag({"Place1", "Place2", "Place3"}, {0, 400});
    EXPECT_EQ(TextOf(*world.Find("Place1"), "nameText"), "Dedoze");
    EXPECT_TRUE(Tap("Place1") && world.Find("organizationPopup")) << "the card is back in its place";
    SignInAgain();
    EXPECT_EQ(Preset().ExportTids(), (Tids{dedoze, shion, noa}));
}

TEST_F(FormationTest, WhoeverTurnsToAnotherWindowWithACardHeldOpensNothing) {
    Open();
    InputEvents::Mouse(MiddleOf(*world.Find("Place1")));
    // The round that loses the focus comes first, since the other one opens the window. There the
    // button is let go while the game is in the background, and that must not count as a tap.
    for (const bool isAway : {true, false}) {
        InputEvents::Key(KeyCode::Mouse0, true);
        Frames(1);
        if (isAway) InputEvents::Focus(false);
        InputEvents::Key(KeyCode::Mouse0, false);
        InputEvents::Focus(true);
        Frames(1);
        EXPECT_EQ(!world.Find("organizationPopup"), isAway);
    }
}

TEST_F(FormationTest, TheMenuOpensTheTeamsOfTheMainStages) {
    // Another content is opened and left first, so the menu would form the wrong team if it kept
    // the last one.
    Open("con_gold_01_lv1");
    Taps({"OnClickBack"});
    UIManager::Instance()->Show<UITeam>({{UIOption::Bool, false}});
    Rest();
    Taps({"Place3"});
    TapsHero(vidovi);
    Taps({"Place"});
    EXPECT_EQ(Preset().ExportTids(), (Tids{noa, shion, vidovi}));
}

TEST_F(FormationTest, APresetCountsOnceItIsConfirmedAndKeepsItsAutomaticTeam) {
    Open();
    // From the first preset, back leads round to the last, which is empty here. Neither button
    // accepts an empty team, and leaving the screen keeps the panel on index 0.
    Taps({"OnClickPreviousPresetButton", "Choose"});
    ExpectToast("str_ui_part_error_001");
    Taps({"Ready"});
    ExpectToast("str_ui_formation_error");
    Taps({"OnClickBack"});
    EXPECT_EQ(panel->Index(), 0);

    Open();
    Taps({"OnClickPreviousPresetButton", "OnClickAutoOrganizationButton"});
    EXPECT_EQ(TextOf(*world.Find("Place1"), "nameText"), "Vadodiv");
    Taps({"Ready"});
    EXPECT_FALSE(InSight("UITeam"));
    // The main stages have ten presets, so going back from 0 gives 9. The gold stage further down
    // has five and gives 4. Its automatic team must not overwrite the one in preset 9.
    EXPECT_EQ(panel->Index(), 9);
    const Tids strongest = Selected();
    EXPECT_EQ(strongest.front(), vadodiv);

    Open("con_gold_01_lv1");
    Taps({"OnClickPreviousPresetButton", "OnClickAutoOrganizationButton", "Choose"});
    EXPECT_EQ(panel->Index(), 4);
    SignInAgain();
    EXPECT_EQ(Preset(9).ExportTids(), strongest);
}

TEST_F(FormationTest, FromTheLobbyItFormsTheTeamOfTheMainStages) {
    // The screen opened from the lobby has to begin with the preset used last, which is index 2
    // and still empty.
    State().OrganizationInfo.SetLastPreset(Content::stage_main, 2);
    UIManager::Instance()->Show<UITeam>({{UIOption::Bool, false}});
    Rest();
    Taps({"Place2"});
    TapsHero(vidovi);
    Taps({"Place", "Ready"});
    EXPECT_TRUE(InSight("UILobby"));

    Open();
    Taps({"OnClickBack"});
    // The panel of a stage picks up the same preset. Its first button then leads back to the usual
    // team at index 0.
    EXPECT_EQ(Selected(), (Tids{"", vidovi, ""}));
    Press(panel->GetObject(), "Preset1");
    EXPECT_EQ(Selected(), (Tids{noa, shion, dedoze}));
}

TEST_F(FormationTest, AHeroThatHasFoughtInTheRaidIsRefusedOnlyThere) {
    Open("instance_total");
    Taps({"OnClickAutoOrganizationButton"});
    // He is marked after the automatic team was formed, because a new one would pass him over.
    // That is what the second tap on the button shows.
    State().TotalInfo.UsedTeam = {{vadodiv}};
    State().CharacterInfo.GetSarn(vadodiv)->UsedTotal = true;
    Taps({"Ready"});
    ExpectToast("str_content_total_character_error");
    Taps({"OnClickAutoOrganizationButton", "Ready"});
    EXPECT_FALSE(InSight("UITeam")) << "the strongest of the others";
    // In a main stage the marks don't count, and the team is accepted.
    Open();
    Taps({"OnClickAutoOrganizationButton", "Ready"});
    EXPECT_FALSE(InSight("UITeam"));
}

TEST_F(FormationTest, AStorysTeamIsOnlyReordered) {
    Open("instance_prologue_01");
    Tids team = Selected();
    // Both places must be filled, or the exchange below would prove less.
    ASSERT_FALSE(team[0].empty() || team[1].empty());
    EXPECT_FALSE(world.Find("presetButtons"));
    Taps({"Place2"});
    ExpectToast("str_ui_team_story_fixed");
    // With no further distance the card is let go right on the second place. A tap on a place is
    // refused in a story, but the order may still change.
    Drag({"Place1", "Place2"}, {});
    Taps({"Ready"});
    std::swap(team[0], team[1]);
    EXPECT_EQ(Selected(), team);
}

TEST_F(FormationTest, OneHelperJoinsOnThisDeviceOnlyAndNeverAlone) {
    const auto helper = PlaceHelper();
    ASSERT_TRUE(helper && !helper->HelperTargetKey.empty());
    Taps({"Place2", "helperBTN"});
    // The cards are kept in a variable because the iterator found below points into them.
    const auto cards = Cards();
    const auto other =
        std::ranges::find_if(cards, [&](const auto* card) { return !Preset().HasSarn(card->Record()->Tid); });
    ASSERT_NE(other, cards.end());
    TapsHero((*other)->Record()->Tid);
    Taps({"Place"});
    ExpectToast("str_ui_formation_ban_04");

    // Taking both own heroes out would leave the helper alone, which is refused. After Cancel he
    // is still in his place, as the very same object.
    Taps({"Cancel", "OnClickShowQuickPopup", "Quick1", "Quick2", "Place"});
    ExpectToast("str_ui_team_formation_error_02");
    Taps({"Cancel", "Choose"});
    EXPECT_EQ(State().OrganizationInfo.SelectedTeam->SarnInfos[2], helper);

    // He changes places even with the only own hero.
    Open();
    // Shion is taken out, which leaves noa and the helper. Choosing the helper for the first place
    // then swaps these two.
    Taps({"Place2"});
    TapsHero(shion);
    Taps({"Place", "Place1", "helperBTN"});
    TapsHero(helper->Tid);
    Taps({"Place"});
    EXPECT_EQ(Preset().ExportTids(), (Tids{helper->Tid, "", noa}));
    Taps({"Ready"});

    // The player's own hero of that name doesn't take his place.
    Give({{"i_hero_" + helper->Tid, 1}});
    ASSERT_TRUE(State().CharacterInfo.HasSarn(helper->Tid));
    // The helper is gone, and dedoze, who had made way for him in the third place, returns to
    // where the helper stood last, in the first.
    EXPECT_EQ(Preset().ExportTids(), (Tids{dedoze, "", noa}));
}

TEST_F(FormationTest, WhoMadeWayForAHelperIsBackHoweverThatOneLeaves) {
    ASSERT_TRUE(Await(Session().RequestClanJoin("clan_moonwalk", nullptr)));
    const Tids own = Preset().ExportTids();
    // Each way must give back the same team, so the rounds don't depend on one another.
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"he has fought", [] { State().UpdateTeamPreset("stage_main_01_01", Preset()); }},
        {"the map opens", [] { UIManager::Instance()->GoContent("stage_main_01_01"); }},
        {"he is taken out",
         [this] {
             Taps({"Place3", "helperBTN"});
             TapsHero(Preset().GetTid(2));
             Taps({"Place"});
         }},
        {"his owner lends somebody else",
         [this] {
             // Keeps its own hold on the helper, who leaves the team later in this step. The
             // clan's entry now names another hero, and submitting the quick page unchanged is
             // enough to notice it.
             const auto helper = Preset().SarnInfos[2];
             State().HelperInfo.GetClanHelperData(helper->HelperTargetKey, helper->HelperSlotIndex)->PcTid =
                 noa;
             Taps({"OnClickShowQuickPopup", "Place"});
         }},
        {"the game starts anew", [this] { SignInAgain(); }},
    };
    for (const auto& [way, leaves] : ways) {
        SCOPED_TRACE(way);
        Open();
        Taps({"Place3", "helperBTN"});
        TapsHero(Cards().front()->Record()->Tid);
        Taps({"Place"});
        // Proves that a helper was there at all, or the comparison after he leaves would show
        // nothing.
        EXPECT_TRUE(Preset().IsIncludeHelper());
        leaves();
        Rest();
        EXPECT_EQ(Preset().ExportTids(), own);
    }
}

TEST_F(FormationTest, TheEquipmentOfALentHeroIsNotThePlayersBusiness) {
    const auto helper = PlaceHelper();
    ASSERT_TRUE(helper);
    // With a copy in the player's own roster the tid no longer tells the two apart. The window
    // must still list just noa and shion.
    State().CharacterInfo.Add(helper->Clone());  // he has the same hero at home
    UIManager::Instance()->GetUI<UITeam>()->OnClickShowQuickEquipPopup();
    Rest();
    EXPECT_EQ(world.FindComponents<UIQuickEquipPresetCharacterCell>().size(), 2u);
}

TEST_F(FormationTest, AHelperIsCheckedAgainBeforeItCounts) {
    const auto helper = PlaceHelper();
    ASSERT_TRUE(helper);
    HelperInfo& helpers = State().HelperInfo;
    // A refused change on the quick page leaves noa in his place.
    helpers.UsedCount = 1000;
    Taps({"OnClickShowQuickPopup", "Quick1", "Place"});
    ExpectToast("str_team_formation_deny_txt_04");
    Taps({"Cancel"});
    EXPECT_EQ(Preset().GetTid(0), noa) << "no uses are left";
    helpers.UsedCount = 1;
    // There are uses left again, but this helper's slot now carries the present time, and that
    // brings a different refusal.
    helpers.HelperStatus[helper->HelperTargetKey].Set(helper->HelperSlotIndex, ExtensionMethod::ServerNow());
    Taps({"OnClickShowQuickPopup", "Quick1", "Place"});
    ExpectToast("str_team_formation_deny_txt_03");
    Taps({"Cancel"});
    helpers.HelperStatus = {};

    helpers.UsedCount = 1000;
    Taps({"Place3", "helperBTN"});
    TapsHero(helper->Tid);
    Taps({"Place"});
    EXPECT_FALSE(Preset().IsIncludeHelper()) << "he may always go";
    helpers.UsedCount = 1;
    Taps({"Place3", "helperBTN"});
    TapsHero(helper->Tid);
    Taps({"Place"});
    ASSERT_TRUE(Preset().IsIncludeHelper());

    // The entry is fetched before the list is emptied, as it couldn't be found afterwards.
    const auto lent = helpers.GetClanHelperData(helper->HelperTargetKey, helper->HelperSlotIndex);
    const auto lenders = std::exchange(helpers.ClanHelperDatas, {});
    Taps({"Choose"});
    ExpectToast("str_clan_helper_use_deny_01");

    // The clan's list is back, but the entry names somebody else. This refusal leaves the team
    // without the helper and with dedoze again, so the next tap is accepted.
    helpers.ClanHelperDatas = lenders;
    lent->PcTid = noa;
    Taps({"Choose"});
    ExpectToast("str_clan_helper_use_deny_01");
    EXPECT_EQ(Preset().ExportTids(), (Tids{noa, shion, dedoze}));
    Taps({"Choose"});
    EXPECT_FALSE(InSight("UITeam"));
}

TEST_F(FormationTest, WithoutAClanThereAreNoHelpersAndSomeContentsTakeNone) {
    Open();
    Taps({"Place1", "helperBTN"});
    EXPECT_TRUE(Cards().empty());
    EXPECT_THAT(TextOf(*world.Find("noDataObj"), "Caption"), testing::HasSubstr("members of your clan lend"));
    // The player's own heroes are on the other tab, and all five are there.
    Taps({"OwnTab"});
    EXPECT_EQ(Cards().size(), 5u);
    Taps({"OnClickHome"});
    Open("con_gold_01_lv1");
    Taps({"Place1"});
    EXPECT_FALSE(world.Find("helperBTN"));
}

}  // namespace
