/*
 * Plays through what a player does with a hero's level and, around it, awakening, favourites, the
 * lobby model and touch gestures. The tests prepare an account on the server side with Edit or
 * Give, open a page of UICharacter, tap controls by their names and then read texts, the client's
 * Hero() and State(), or the number of requests that reached peer. Where a test ends with
 * ExpectSameAfterSignIn, its earlier checks have already covered what the screens show. Tests that
 * need a late or refused reply arrange this on peer before the tap that sends the request.
 */
#include "screens/character/HeroScreenTest.h"

#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/ui/Slider.h"
#include "scenes/lobby/LobbyController.h"
#include "scenes/lobby/hero/UICharacterModelViewer.h"
#include "screens/character/growth/UICharacterGrowth.h"
#include "screens/character/growth/UIExpItemSlot.h"
#include "screens/team/UICharacterListViewer.h"
#include "tables/heroes/Character_Awakening_Table.h"
#include "tables/heroes/Character_Level_Table.h"
#include "tables/heroes/Character_PC_Table.h"

namespace {

using HeroLevelsTest = HeroScreenTest;

// Walks the whole way by taps: list, information, growth, result, and back again. The preview must
// name level 11 and a price of 1,000 before anything is sent.
TEST_F(HeroLevelsTest, TwentyPelletsLeadFromTheListOfHeroesToLevelEleven) {
    Taps({"OnClickCharacter"});
    // Searches the list again on every call, because the card is needed once before the hero grows
    // and once after the way back. A missing hero throws, so the test stops with a message instead
    // of using a null cell.
    const auto card = [&]() -> const Object& {
        for (const auto* cell : world.Find("scroll")->GetAllInChildren<UICharacterListViewerCell>(false))
            if (TextOf(cell->GetObject(), "nameText") == "Noa") return cell->GetObject();
        throw std::runtime_error("Noa is not in the list");
    };
    EXPECT_TRUE(EventSystem::Current()->Tap(const_cast<Object&>(card())));
    Rest();
    Taps({"submitButton", "OnClickAutoSelect"});
    EXPECT_EQ(TextOf(*world.Find("Growth"), "levelTMP"), "11");
    EXPECT_EQ(TextOf(*world.Find("Growth")->Find("Cost"), "Value"), "1,000");

    // Read before the purchase, so that the difference below shows the price was taken once: two
    // payments would leave gold - 2000.
    const int gold = State().GetAmount("i_gold");
    EXPECT_TRUE(Tap("OnClickReinforce"));
    // A second tap with no Rest() in between stands for an impatient player. Its return value is
    // left unchecked, as the button may or may not still take taps; what counts is that only one
    // request goes out.
    Tap("OnClickReinforce");
    Rest();
    EXPECT_EQ(peer->CountOf("usercharacter/addexppellet"), 1);
    EXPECT_EQ(State().GetAmount("i_gold"), gold - 1000);
    const Object& result = *world.Find("levelLayout");
    EXPECT_EQ(TextOf(result, "beforeLevelText") + " to " + TextOf(result, "levelText"), "1 to 11");
    EXPECT_EQ(TextOf(*result.Find("Attack"), "Before") + " to " + TextOf(*result.Find("Attack"), "After"),
              "325.0 to 455.0");
    Taps({"OnClickClose"});

    // One step back is the hero's information, the next one the list.
    Back();
    EXPECT_EQ(UIManager::Instance()->GetUI<UICharacter>()->TabType(), Page::Info);
    Back();
    EXPECT_THAT(TextOf(card(), "levelText"), testing::HasSubstr("11"));
    ExpectSameAfterSignIn();
}

// Breakthroughs and options of equipment are shares of what the level gives, the pieces themselves amounts.
TEST_F(HeroLevelsTest, ThePagesAgreeOnWhatANewLevelBrings) {
    const std::string tid = "CH_vadodiv_01";
    Edit([&](server::Player& player) {
        // The hero gets an awakening, ten breakthroughs and a piece with an attack option of 0.4
        // together, so a page that takes a share of the wrong base, or leaves one source out,
        // shows a different number.
        const std::string sword = player.AddPiece("equip_01_aries_t2");
        player.Section("equipmentinfo")[sword].Set("BO1", server::JsonArray{"option_equip_01_attack", 0.4});
        server::Record hero = player.Hero(tid);
        hero.Set("L", 23);
        hero.Set("A", 1);
        hero.Set("B", 10);
        hero.Set("EL0", server::JsonArray{sword});
        player.Grant("i_exp_pellet_03", 3);
    });
    ASSERT_TRUE(GoToLobby());
    Open(Page::Info, tid);
    const std::string before = TextOf(*world.Find("statTextArr"), "Value");
    Taps({"submitButton"});
    EXPECT_EQ(TextOf(*world.Find("statArr"), "Value"), before);
    EXPECT_FALSE(world.Find("riseStatLayer")) << "nothing rises before a pellet is chosen";
    Taps({"OnClickAutoSelect"});
    // Has to be read before the pellets are used, since it is the prediction that the two later
    // pages are measured against.
    const std::string foretold = TextOf(*world.Find("statArr"), "nextCustomStatTMP");
    Taps({"OnClickReinforce"});
    const Object& result = *world.Find("levelLayout")->Find("Attack");
    EXPECT_EQ(TextOf(result, "Before"), before);
    EXPECT_EQ(TextOf(result, "After"), foretold);
    Taps({"OnClickClose"});
    Open(Page::Info, tid);
    EXPECT_EQ(TextOf(*world.Find("statTextArr"), "Value"), foretold);
}

// They are worth 200, 1,000 and 5,000.
TEST_F(HeroLevelsTest, NoLargePelletIsTakenWhereSmallerOnesDoTogether) {
    Give({{"i_exp_pellet_02", 2}, {"i_exp_pellet_03", 1}});
    Open(Page::Growth);
    // For 4,900 the two middle pellets give 2,000, and the 2,900 left over need 15 small ones, as
    // 14 give only 2,800. That makes 5,000 in all, the same as the one large pellet, which
    // nevertheless stays at 0.
    EXPECT_THAT(world.Find("Growth")->Get<UICharacterGrowth>()->GetAutoItem(4900, 100'000),
                testing::ElementsAre(15, 2, 0));
}

// The last level needs 1,980.
TEST_F(HeroLevelsTest, ItAsksBeforeMoreIsLostThanTheSmallestPelletIsWorth) {
    Edit([](server::Player& player) {
        player.Hero(Noa).Set("L", 19);
        // The level and the cumulative experience are set together, so that the hero stands
        // exactly at the start of level 19 and the whole 1,980 is still to be gained.
        player.Hero(Noa).Set("CE", TableManager::Instance()->Character_Level_Table().GetCumulativeExp(19));
        player.Grant("i_exp_pellet_03", 1);
    });
    Open(Page::Growth);
    // Index 2 is the third slot, the pellet worth 5,000. Using it would waste 5,000 - 1,980 =
    // 3,020, far more than the 200 of the smallest pellet, hence the question.
    world.FindComponents<UIExpItemSlot>().at(2)->OnClickCell();
    Taps({"OnClickReinforce"});
    EXPECT_TRUE(InSight("UIPopupAlert"));
    Back();
    EXPECT_EQ(Hero().Level, 19);
    // The automatic choice takes 10 * 200 = 2,000 and loses only 20. That is below 200, so the
    // level must come without a question in between.
    Taps({"OnClickAutoSelect", "OnClickReinforce"});
    EXPECT_EQ(Hero().Level, 20) << "ten small ones";
}

// The list of heroes stays open beside the page while the hero grows, so its card has to follow
// the new level, and the selection mark has to move when another hero is tapped.
TEST_F(HeroLevelsTest, TheOpenListMarksTheHeroAndFollowsHisLevel) {
    Open();
    Taps({"OnClickShowCharacterList", "submitButton", "OnClickAutoSelect", "OnClickReinforce"});
    Back();
    const auto card = [](const std::string& tid) -> const CharacterCell& {
        for (const CharacterCell* one : Cards())
            if (one->Equals(tid)) return *one;
        throw std::runtime_error(tid + " is not in the list");
    };
    EXPECT_TRUE(card(Noa).IsSelect);
    EXPECT_EQ(TextOf(card(Noa).GetObject(), "levelTMP"), "11");
    TapsHero("CH_shion_01");
    EXPECT_TRUE(card("CH_shion_01").IsSelect && !card(Noa).IsSelect);
}

TEST_F(HeroLevelsTest, ATeamsPageShowsWhatAMemberHasBecome) {
    UIManager::Instance()->Show("UITeam", {{UIOption::Tid, "stage_main_01_01"}});
    Rest();
    Taps({"Place1"});
    TapsHero(Noa);
    Taps({"detailButtonObj", "submitButton", "OnClickAutoSelect", "OnClickReinforce", "OnClickClose"});
    // Two steps back, one with the key and one with Back(), have to end on the team's page, whose
    // card must already show the new level.
    PressKey(KeyCode::Escape);
    Back();
    EXPECT_THAT(TextOf(*world.Find("card"), "levelText"), testing::HasSubstr("11"));
}

// The reply is held back until the player is in the lobby. It must still raise the level, but must
// not bring the closed screens back.
TEST_F(HeroLevelsTest, WhoIsTakenHomeBeforeTheReplyHasTheLevelsAllTheSame) {
    Open(Page::Growth);
    std::function<void()> reply;
    peer->GoBetween = [&](const server::Request& request, const TestServer::Answer& answer) {
        // Request and answer are captured by value because the references end with this call. The
        // server is asked only when reply runs, so until then it has not handled the request
        // either.
        reply = [this, request, answer] { answer(peer->Ask(request)); };
    };
    Taps({"OnClickAutoSelect", "OnClickReinforce"});
    UIManager::Instance()->GoHome();
    ASSERT_TRUE(InSight("UILobby"));
    // Proves that the request had left before the way home. It also guards the next line, since
    // calling an empty std::function throws.
    ASSERT_TRUE(reply);
    reply();
    AcceptRefusal();  // It only says that the server is slow.
    EXPECT_EQ(Hero().Level, 11);
    Back();
    EXPECT_TRUE(InSight("UILobby"));
    EXPECT_FALSE(InSight("UICharacter") || InSight("UIReinforceResultUI"));
    Open(Page::Growth);
    EXPECT_EQ(TextOf(*world.Find("Growth"), "levelTMP"), "11");
    ExpectSameAfterSignIn();
}

TEST_F(HeroLevelsTest, AHeroAtTheHighestLevelAwakensOnceTheMaterialsAreThere) {
    // Level 20 is the highest one before the first awakening, so the information offers "Awaken"
    // in place of growth and the experience bar is full.
    Edit([](server::Player& player) { player.Hero(Noa).Set("L", 20); });
    ASSERT_TRUE(GoToLobby());
    OrderedMap<std::string, int> price =
        TableManager::Instance()->Character_Awakening_Table().GetMaterialData(Hero().GetCharacterClassType(),
                                                                              Hero().GetAttribute(), 0);
    ASSERT_FALSE(price.empty());
    const auto [essence, count] = *price.begin();
    // Exactly one piece of the first material is held back. Gold is given in plenty, so the
    // refusal below can only be about materials.
    price.Set(essence, count - 1);
    Give(price);
    Give({{"i_gold", 1'000'000}});
    ASSERT_TRUE(GoToLobby());

    Open();
    EXPECT_EQ(TextOf(*world.Find("submitButton"), "Caption"), "Awaken");
    EXPECT_EQ(world.Find("Info")->FindDescendant("expSlider")->Get<Slider>()->NormalisedValue(), 1);
    Taps({"submitButton", "OnClickAwaken"});
    ExpectToast("str_ui_stage_failed_enoughmaterials");
    // The shortage is noticed by the client itself: the toast appears and no request is sent.
    EXPECT_EQ(peer->CountOf("usercharacter/awakening"), 0);

    Give({{essence, 1}});
    ASSERT_TRUE(GoToLobby());
    Open(Page::Awaken);
    Taps({"OnClickAwaken"});
    EXPECT_EQ(Hero().GetMaxLevel(), 30);
    Taps({"OnClickClose"});
    // Awakening raises the limit from 20 to 30 and leaves the level as it is, so there is
    // something to do again and the submit button has to be back.
    EXPECT_EQ(TextOf(*world.Find("Info")->Find("Level"), "Value"), "20 / 30");
    EXPECT_TRUE(world.Find("Extras")->ActiveInHierarchy() && world.Find("submitButton")->ActiveInHierarchy());
    ExpectSameAfterSignIn();
}

TEST_F(HeroLevelsTest, PagesThatHaveNothingToDoForAHeroGoBackToTheInformation) {
    Edit([](server::Player& player) { player.Hero(Noa).Set("L", 20); });
    ASSERT_TRUE(GoToLobby());
    for (const Page page : {Page::Growth, Page::Awaken}) {
        // Noa at level 20 can awaken but not grow, the other hero can grow but not awaken. The
        // page is opened for the one who can use it and then switched to the one who cannot.
        const std::string other = page == Page::Growth ? Noa : "CH_shion_01";
        UICharacter& screen = Open(page, page == Page::Growth ? "CH_shion_01" : Noa);
        EXPECT_EQ(screen.TabType(), page);
        screen.OnClickInfoCharacterCell(other);
        EXPECT_EQ(screen.TabType(), Page::Info);
        EXPECT_TRUE(world.Find("Extras")->ActiveInHierarchy());
    }
    // A hero that the player doesn't have is shown as strong as it can become.
    Open(Page::Growth, "CH_canna_01");
    EXPECT_EQ(TextOf(*world.Find("Info")->Find("Level"), "Value"), "60 / 60");
    EXPECT_FALSE(world.Find("submitButton"));
}

// A refused request must leave both the level and the chosen pellets alone, so that the same
// button can simply be tapped again.
TEST_F(HeroLevelsTest, WithoutTheServerNothingIsSpentAndTheChoiceStays) {
    Open(Page::Growth);
    Taps({"OnClickAutoSelect"});
    peer->Refuse("usercharacter/addexppellet");
    Taps({"OnClickReinforce"});
    AcceptRefusal();
    EXPECT_EQ(Hero().Level, 1);
    EXPECT_EQ(TextOf(*world.Find("Growth"), "levelTMP"), "11");
    LooksElsewhere();
    // No new choice is made here. Refuse() held for one request only, so this attempt goes through
    // with the pellets chosen before.
    Taps({"OnClickReinforce"});
    EXPECT_EQ(Hero().Level, 11) << "also after a look at something else";
}

TEST_F(HeroLevelsTest, AFavouriteIsKeptAndOneThatCouldNotBeSentIsNone) {
    // The refused round has to come first: the tap toggles the mark, and the second round relies
    // on starting without one.
    for (const bool isRefused : {true, false}) {
        if (isRefused) peer->Refuse("usercharacter/updatecharacterdatas");
        Open();
        Taps({"favoriteImage"});
        // The mark shows at once, before the server knows of it. The request follows when the
        // screen is left, and a refusal takes the mark back.
        EXPECT_TRUE(Hero().IsFavorites);
        Back();
        if (isRefused) AcceptRefusal();
        EXPECT_EQ(Hero().IsFavorites, !isRefused);
    }
    const int sent = peer->CountOf("usercharacter/updatecharacterdatas");
    Open();
    // Two taps cancel each other out, so leaving the screen must send nothing and the mark from
    // the last round of the loop stays.
    Taps({"favoriteImage", "favoriteImage"});
    Back();
    EXPECT_EQ(peer->CountOf("usercharacter/updatecharacterdatas"), sent) << "nothing has changed";
    EXPECT_TRUE(Hero().IsFavorites);
    ExpectSameAfterSignIn();
}

// The mark is set and the hero grows in the same visit to the screen, so the reply to the growth
// must not overwrite the mark.
TEST_F(HeroLevelsTest, AFavouriteStaysOneWhenItGrows) {
    Open();
    Taps({"favoriteImage", "submitButton", "OnClickAutoSelect", "OnClickReinforce"});
    EXPECT_GT(Hero().Level, 1);
    EXPECT_TRUE(Hero().IsFavorites);
    ExpectSameAfterSignIn();
}

TEST_F(HeroLevelsTest, TheLobbyGetsItsHeroBackHoweverSoonTheScreenCloses) {
    const Object* own = LobbyController::Instance()->Character();
    // The name is copied and later compared instead of the pointer, as the lobby may hold a
    // different object once the screen has given its place back.
    const std::string name = own->Name();
    // Closes in the same frame in which it was shown, with no chance for the model to settle.
    // Pass(2) then gives late work the time to do harm.
    UIManager::Instance()->Show<UICharacter>({{UIOption::Tid, "CH_shion_01"}})->Close();
    Pass(2);
    EXPECT_EQ(LobbyController::Instance()->Character()->Name(), name);
    EXPECT_EQ(world.FindComponents<UICharacterModelViewer>(true).size(), 1u);
    Open(Page::Info, "CH_shion_01").Close();
    Pass(2);
    EXPECT_EQ(LobbyController::Instance()->Character()->Name(), name);
    EXPECT_TRUE(LobbyController::Instance()->Character()->ActiveInHierarchy());

    // Goes home from a deeper stack: a slot's choice of pieces, then the screen for another hero.
    // The viewer has to be gone and the lobby's own hero back.
    Open(Page::Equip);
    Taps({"Slot1"});
    Open(Page::Info, "CH_shion_01");
    UIManager::Instance()->GoHome();
    Pass(2);
    EXPECT_TRUE(world.FindComponents<UICharacterModelViewer>().empty()) << "it has the camera";
    EXPECT_EQ(LobbyController::Instance()->Character()->Name(), name);
}

TEST_F(HeroLevelsTest, OneFingerTurnsTheHeroAndTwoZoom) {
    Open();
    const auto yaw = [&] { return world.Find("cameraPivotRot")->GetTransform().EulerAngles().y; };
    // Moves in three steps with a frame after each, so the screen sees a movement and not a single
    // jump. From 800 to 1000 the finger passes 860, 920 and 1000.
    const auto drag = [&](int finger, glm::vec2 from, glm::vec2 to) {
        for (const float share : {0.3f, 0.6f, 1.0f}) {
            InputEvents::TouchMoved(finger, from + (to - from) * share);
            Frames(1);
        }
    };
    const auto press = [&](int finger, glm::vec2 at) {
        InputEvents::TouchDown(finger, at);
        Frames(1);
    };
    const auto lift = [&](int finger) {
        InputEvents::TouchUp(finger);
        Frames(1);
    };
    const glm::vec2 left{800, 500}, right{1000, 500};
    const float straight = yaw();
    press(0, left);
    drag(0, left, right);
    lift(0);
    // Lets the turning come to rest, so that the angle read next is final and can be compared
    // later.
    Pass(1);
    const float turned = yaw();
    EXPECT_GT(std::abs(turned - straight), 1);

    const float wide = Camera::Main()->fieldOfView;
    press(0, left);
    press(1, right);
    // The distance between the fingers grows from 200 to 350, which narrows the field of view and
    // so brings the hero closer.
    drag(1, right, right + glm::vec2(150, 0));
    EXPECT_LT(Camera::Main()->fieldOfView, wide);
    // What is left of a pinch turns nothing.
    lift(1);
    // The same path turned the hero by more than one degree above. Here the finger is left over
    // from the pinch, so the angle may differ by 0.1 at most.
    drag(0, left, right);
    lift(0);
    Pass(1);
    EXPECT_NEAR(yaw(), turned, 0.1f);

    // Both fingers may leave a pinch at once.
    press(0, left);
    press(1, right);
    // Sent directly because lift() would let a frame pass. This way both fingers end in the same
    // frame, and a single finger must be able to turn the hero again afterwards.
    InputEvents::TouchUp(0);
    lift(1);
    press(0, left);
    drag(0, left, right);
    lift(0);
    Pass(1);
    const float turnedAgain = yaw();
    EXPECT_GT(std::abs(turnedAgain - turned), 1);

    // So may one that pressed something else, and last.
    const glm::vec2 button = MiddleOf(*world.Find("submitButton"));
    press(0, left);
    press(1, button);
    lift(0);
    // The finger that began on the button outlives the one that began on the hero and ends over
    // the hero. Neither may leave anything behind that keeps the next single finger from turning
    // him.
    drag(1, button, left);
    lift(1);
    press(0, left);
    drag(0, left, right);
    lift(0);
    Pass(1);
    EXPECT_GT(std::abs(yaw() - turnedAgain), 1);

    // The wheel zooms, too, but not while it scrolls the list of heroes.
    Taps({"OnClickShowCharacterList"});
    // The first point lies over the open list, where the wheel must not change the field of view;
    // the second lies beside it, where it must.
    for (const auto& [at, zooms] : {std::pair{glm::vec2(300, 400), false}, {glm::vec2(1050, 400), true}}) {
        const float before = Camera::Main()->fieldOfView;
        InputEvents::Mouse(at);
        InputEvents::Wheel(-2);
        Frames(2);
        EXPECT_EQ(Camera::Main()->fieldOfView != before, zooms);
    }
}

}  // namespace
