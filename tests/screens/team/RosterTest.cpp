/*
 * Plays the hero roster, the team page and the helper popup with taps, drags and keys, then checks
 * what the player sees or what the state holds. Most page tests edit the account first, open a
 * page, let it rest and read the cards in list order. The last three put a row of icons or a stat
 * line straight into the world and feed it numbers. Tests that name five heroes rely on the small
 * roster from the base class.
 */
#include "screens/team/SmallRosterTest.h"

#include "engine/base/Format.h"
#include "engine/content/Assets.h"
#include "screens/team/UICharacterLimitIcon.h"
#include "screens/team/UICharacterListViewer.h"
#include "screens/team/UIPopupHelperSelect.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/OrganizationInfo.h"
#include "tables/TableManager.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/panels/StatText.h"

namespace {

using testing::ElementsAre;
using testing::UnorderedElementsAre;

class RosterTest : public SmallRosterTest {
protected:
    void Open() {
        UIManager::Instance()->Show<UICharacterListViewer>();
        Rest();
    }

    // Child order need not be list order, so the cells are sorted by DataIndex first. Only cells
    // that exist at the moment are read, which can be fewer than a long list has entries.
    std::vector<std::string> Names() {
        auto cells = world.Find("scroll")->GetAllInChildren<UICharacterListViewerCell>(false);
        std::ranges::sort(cells, {}, &ScrollCell::DataIndex);
        std::vector<std::string> names;
        for (const auto* cell : cells) names.push_back(TextOf(cell->GetObject(), "nameText"));
        return names;
    }

    void Lend(int slot) {
        UIManager::Instance()->Show<UIPopupHelperSelect>(
            {{UIOption::Int, slot}, {UIOption::Action, [this](const std::string& tid) { chosen = tid; }}});
        Rest();
    }

    // Stays nullopt until the popup calls the action given in Lend, which tells a cancelled popup
    // from a confirmed one. Lend does not reset it.
    std::optional<std::string> chosen;
};

TEST_F(RosterTest, EveryShippedHeroPassesTheOpenFilterAndCanBeScrolledToAndPlaced) {
    std::set<std::string> heroes;
    for (const auto& hero : TableManager::Instance()->Character_PC_Table().DataArray())
        if (hero.party_page_print) heroes.insert(hero.tid);
    Edit([&](server::Player& player) {
        for (const std::string& tid : heroes) player.AddHero(tid);
    });
    UIManager::Instance()->Show("UITeam", {{UIOption::Tid, "stage_main_01_01"}});
    Rest();
    Taps({"Place1", "Filter", "Submit"});

    std::set<std::string> seen;
    // Makes half as many pulls as there are heroes, 20 for 40. Cards are read before each drag, so
    // whatever the final pull uncovers is not collected.
    for (std::size_t pulls = 0; pulls < heroes.size() / 2; ++pulls) {
        for (const CharacterCell* card : Cards()) seen.insert(card->Record()->Tid);
        Drag({600, 300}, {600, 450});
        Rest();
    }
    EXPECT_EQ(seen, heroes);

    const std::string last = Cards().back()->Record()->Tid;
    TapsHero(last);
    Taps({"Place"});
    EXPECT_EQ(State().OrganizationInfo.GetLastTeam(Consts::CONTENTS_TYPE_ID::stage_main)->GetTids()[0], last);
}

TEST_F(RosterTest, IsSortedAndFilteredByWhatWasConfirmed) {
    Open();
    Taps({"SortBy", "ByAlphabet", "Order"});
    EXPECT_THAT(Names(), ElementsAre("Dedoze", "Noa", "Shion", "Vadodiv", "Vidovi"));
    // Two colours widen the choice, but a colour and guardian narrow it: blue or green leaves
    // three heroes, and adding guardian below leaves Vadodiv alone.
    Taps({"Filter", "blue", "green", "Submit"});
    EXPECT_THAT(Names(), ElementsAre("Dedoze", "Noa", "Vadodiv"));

    // Leaving by Escape drops the red: the next filter still finds Vadodiv, who is one of the blue
    // and green heroes.
    Taps({"Filter", "ResetFilter", "red"});
    PressKey(KeyCode::Escape);
    Taps({"Filter", "guardian", "Submit"});
    EXPECT_THAT(Names(), ElementsAre("Vadodiv"));
    // A second tap on blue takes it out again; green and guardian remain, and nobody here is both.
    Taps({"Filter", "blue", "Submit"});
    EXPECT_TRUE(Names().empty() && world.Find("emptySlotObject"));

    Taps({"OnClickBack"});
    Open();
    Taps({"Filter", "Submit"});
    EXPECT_EQ(Names().size(), 5u);
}

TEST_F(RosterTest, ALookAtAHeroChangesNeitherFilterNorOrderNorPlace) {
    Edit([&](server::Player& player) {
        for (const auto& hero : TableManager::Instance()->Character_PC_Table().DataArray())
            if (hero.party_page_print) player.AddHero(hero.tid);
    });
    Open();
    Taps({"SortBy", "ByAlphabet"});
    // A hero far down the list has no cell to find until the drags bring him near.
    EXPECT_FALSE(world.Find("Roster_CH_bangno_01"));
    for (int pull = 0; pull < 4; ++pull) Drag({900, 200}, {900, 900});
    LooksElsewhere();
    EXPECT_TRUE(world.Find("Roster_CH_bangno_01"));
    Taps({"Roster_CH_bangno_01", "OnClickBack"});
    EXPECT_TRUE(world.Find("Roster_CH_bangno_01"));
    // The edge of the list cuts his card.
    world.Find("scroll")->Get<RecycleScroll>()->UpdatContentPosition(-150);
    // The middle is compared exactly, so coming back may not scroll the cut card into full view.
    const glm::vec2 place = MiddleOf(*world.Find("Roster_CH_bangno_01"));
    Taps({"Roster_CH_bangno_01", "OnClickBack"});
    EXPECT_EQ(MiddleOf(*world.Find("Roster_CH_bangno_01")), place);
    for (int pull = 0; pull < 4; ++pull) Drag({900, 800}, {900, 100});
    LooksElsewhere();
    EXPECT_FALSE(world.Find("Roster_CH_bangno_01"));

    Taps({"Order", "Filter", "guardian", "Submit"});
    const auto names = Names();
    // The player has been given the heroes with party_page_print, so showing missing ones must add
    // no names.
    Taps({"includeHaveCharacterButton"});
    EXPECT_EQ(Names(), names);
    Taps({"Roster_CH_vadodiv_01", "OnClickBack"});
    EXPECT_EQ(Names(), names);
}

TEST_F(RosterTest, AHeroWhoHasGrownIsInSightOnTheWayBack) {
    Edit([&](server::Player& player) {
        for (const auto& hero : TableManager::Instance()->Character_PC_Table().DataArray())
            if (hero.party_page_print) player.AddHero(hero.tid);
        player.Grant("i_exp_pellet_03", 100);
    });
    Open();
    for (int pull = 0; pull < 4; ++pull) Drag({900, 200}, {900, 900});
    Rest();
    const auto cells = world.Find("scroll")->GetAllInChildren<UICharacterListViewerCell>(false);
    const std::string last = (*std::ranges::max_element(cells, {}, &ScrollCell::DataIndex))->Record()->Tid;
    Taps({"Roster_" + last});
    // The hero grows while his own page is open. The second tap on his card can open that page
    // again only if the roster has brought the card back into reach.
    ASSERT_TRUE(Await(Session().AddExpPellet(last, 19, {CountedItem("i_exp_pellet_03", 10)})));
    Taps({"OnClickBack", "Roster_" + last});
    EXPECT_TRUE(InSight("UICharacter"));
}

// Only stages bring new heroes; the pieces are for later.
TEST_F(RosterTest, AMissingHeroPromisesNothingForHisPieces) {
    Give({{"i_piece_CH_canna_01", 30}});
    ASSERT_TRUE(GoToLobby());
    Open();
    Taps({"includeHaveCharacterButton"});
    EXPECT_EQ(Says("Roster_CH_canna_01", "pieceCountText"), "30");
    EXPECT_FALSE(Sees("coinValueSlider", "Roster_CH_canna_01"));
    EXPECT_TRUE(Sees("coinValueSlider", "Roster_CH_noa_01"));
}

TEST_F(RosterTest, RemembersToShowTheHeroesThatAreMissing) {
    Open();
    Taps({"includeHaveCharacterButton", "OnClickBack"});
    Open();
    const auto names = Names();
    // Guards begin() + 5 below and proves that missing heroes are listed too. The five owned ones
    // come first, in no fixed order.
    ASSERT_GT(names.size(), 5u);
    EXPECT_THAT(std::vector(names.begin(), names.begin() + 5),
                UnorderedElementsAre("Dedoze", "Noa", "Shion", "Vadodiv", "Vidovi"));
}

TEST_F(RosterTest, AHeroIsLentInOneSlotOnly) {
    // Dedoze is already the helper in data_0 while slot 1 is opened, so tapping the card there
    // must end in a toast.
    State().HelperInfo.Helpers.Set("data_0", std::make_shared<HelperData>("CH_dedoze_01"));
    Lend(1);
    EXPECT_TRUE(Cards().front()->Equals("CH_dedoze_01"));
    TapsHero("CH_noa_01");
    // The choice moves from Noa to Shion under a filter, which is reset before the marks are
    // compared, so a mark left on Noa would show.
    Taps({"Filter", "purple", "Submit"});
    TapsHero("CH_shion_01");
    Taps({"Filter", "ResetFilter", "Submit"});
    TapsHero("CH_dedoze_01");
    ExpectToast("str_ui_formation_ban_01");
    for (const CharacterCell* card : Cards()) EXPECT_EQ(card->IsSelect, card->Equals("CH_shion_01"));

    Taps({"OnClickCancel"});
    EXPECT_FALSE(chosen || UIManager::Instance()->GetUI<UIPopupHelperSelect>());
    State().CharacterInfo.For(
        [](SarnInfo& hero) { EXPECT_EQ(hero.SettingHelper, hero.Tid == "CH_dedoze_01"); });

    Lend(0);
    TapsHero("CH_dedoze_01");
    Taps({"OnClickOk"});
    // A nullopt would fail here, so this also proves that OK called the action.
    EXPECT_EQ(chosen, "");
}

TEST_F(RosterTest, AHeroHasTheSameStarsOnHisCardAndOnHisPage) {
    Edit([](server::Player& player) {
        player.Hero("CH_noa_01").Set("A", 2);
        player.Hero("CH_noa_01").Set("B", 7);
    });
    const auto stars = [](std::string_view below, std::string_view name) {
        const auto parts = Place(below)->GetAllInChildren<RectTransform>(false);
        return std::ranges::count(parts, name, [](const RectTransform* part) { return part->Name(); });
    };
    Open();
    EXPECT_EQ(Says("Roster_CH_noa_01", "countText"), "7");
    Taps({"Roster_CH_noa_01"});
    EXPECT_EQ(stars("awakeningIcon", "imageType0"), 3);
    UIManager::Instance()->Show("UITeam", {{UIOption::Tid, std::string("stage_main_01_01")}});
    Rest();
    Taps({"Place1"});
    const auto cards = Cards();
    const auto noa = std::ranges::find_if(cards, [](const auto* card) { return card->Equals("CH_noa_01"); });
    ASSERT_NE(noa, cards.end());
    const auto lit = (*noa)->GetObject().GetAllInChildren<RectTransform>(false);
    EXPECT_EQ(std::ranges::count(lit, "OnImage", [](const RectTransform* part) { return part->Name(); }), 3);
}

TEST_F(RosterTest, AFullRowOfStarsBeginsAgainInItsSecondLook) {
    auto& row = *Assets::Current().Instantiate("parts/LimitIcons")->Get<UICharacterLimitIcon>();
    // For each icon, 1 for its first look and 2 for its second.
    const auto looks = [&] {
        std::string digits;
        for (const LimitIcon* icon : row.GetObject().GetAllInChildren<LimitIcon>()) {
            const auto images = icon->GetObject().Children();
            digits += std::to_string(images[0]->ActiveSelf() + 2 * images[1]->ActiveSelf());
        }
        return digits;
    };
    // The limit row shows the step itself, the awakening row one more. Step 7 is 5 + 2, so two
    // icons take the second look: 22111. Awakening counts 8, and three icons have both looks on, 1
    // + 2 = 3: 33311. Both updates write to the same icons, so each must also switch off what the
    // other left on.
    for (const auto& [step, limit, awakening] :
         {std::tuple(0, "00000", "10000"), {5, "11111", "31111"}, {7, "22111", "33311"}}) {
        row.UpdateLimitIcon(step);
        EXPECT_EQ(looks(), limit);
        row.UpdateAwakenIcon(step);
        EXPECT_EQ(looks(), awakening);
    }
}

TEST_F(RosterTest, AStatLineSumsUpAndShowsSignedBonuses) {
    using enum Consts::OPT_TYPE;
    constexpr auto attack = Consts::STAT_APPLY::attack;
    Object& object = *Assets::Current().Instantiate("parts/StatLine");
    StatText& line = *object.Get<StatText>();
    line.UpdateStat(attack, value, 1200);
    // A second call adds to the first: 1200 + 300.
    line.UpdateStat(attack, value, 300);
    EXPECT_EQ(TextOf(object, "Value"), "1,500");

    // Once switched off, the line begins a new sum: 2.5 + 1.5 makes 4%, with nothing left of the
    // 1,500.
    object.SetActive(false);
    line.UpdateStatToDetailEquipStat(attack, rate, 2.5f);
    line.UpdateStatToDetailEquipStat(attack, add_rate, 1.5f);
    EXPECT_EQ(TextOf(object, "Value"), "4%");

    // The 10 replaces the 4% instead of adding to it, and the bonus brings its own sign.
    line.UpdateStat(attack, rate, 10, -2.5f);
    EXPECT_EQ(TextOf(object, "Value") + TextOf(object, "bonusStatPowerTMP"), "10%-2.5%");
}

TEST_F(RosterTest, AStatLinePreviewsTheNextLevels) {
    const auto noa = State().CharacterInfo.GetSarn("CH_noa_01");
    Object& object = *Assets::Current().Instantiate("parts/StatPreview");
    object.Get<StatText>()->UpdateLevelUpStat(*noa, 11);
    EXPECT_EQ(TextOf(object, "nextCustomStatTMP"), "455.0") << "5 of them come with her affection";
    object.Get<StatText>()->UpdateLevelUpStat(*noa, noa->Level);
    EXPECT_FALSE(world.Find("riseStatLayer"));
}

}  // namespace
