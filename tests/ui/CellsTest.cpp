/*
 * Places the game's cells and widgets on the UI canvas of a signed-in game and checks what they
 * show and what a tap, a press or a drag makes them do. Most tests instantiate a part with Place,
 * feed it data directly or through records, and then look up child objects by name to read their
 * text or see whether they are active. Time matters in several tests, which let frames or seconds
 * pass before they look. The last tests need no game: they check how the length of a name is
 * measured and cut.
 */
#include "core/TimeHelpers.h"
#include "engine/content/Assets.h"
#include "engine/object/ComponentClass.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "engine/window/Screen.h"
#include "screens/social/arena/PvPBattleCell.h"
#include "screens/social/arena/PvpTeamCell.h"
#include "screens/social/arena/UIPvpFormationSlot.h"
#include "screens/store/daily/PostCell.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/ranking/PvpBattleData.h"
#include "state/ranking/PvpInfo.h"
#include "support/CellRecords.h"
#include "support/Play.h"
#include "support/game/SignedInTest.h"
#include "tables/heroes/Character_Breakthrough_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/CharacterCell.h"
#include "ui/cells/ItemCell.h"
#include "ui/cells/RewardCell.h"
#include "ui/cells/TotalRankCell.h"
#include "ui/cells/UITeamSlot.h"
#include "ui/effects/UIClickEffectCanvas.h"
#include "ui/lists/UITab.h"
#include "ui/lists/UITabMenu.h"
#include "ui/screens/UIHover.h"
#include "ui/screens/UIRewardList.h"
#include "ui/widgets/CheckBadInputText.h"
#include "ui/widgets/ExButton.h"
#include "ui/widgets/UIContentLcok.h"
#include "ui/widgets/UICounter.h"

#include <gmock/gmock.h>

using namespace shorthands;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

using ValueKind = Consts::ItemCustomValueType;

class CellsTest : public SignedInTest {
protected:
    // The placed object gets its key as its name, which is what Tap searches for later. One frame
    // passes so that the part has been through an update before the test touches it.
    static Object& Place(const std::string& key) {
        Object& canvas = UIManager::Instance()->GetCanvas(Consts::UICanvasType::UI)->GetObject();
        Object& placed = *Assets::Current().Instantiate(key, &canvas);
        placed.SetName(key);
        Frames(1);
        return placed;
    }
    // Relies on a part's asset key being the registered name of its component class. Parts stored
    // under another key, such as "parts/Counter", go through the overload above.
    template <class T>
    static T& Place() {
        return *Place(ComponentClass::Find(typeid(T))->Name()).template Get<T>();
    }
    // Asks for activity in the hierarchy, so a mark beneath a hidden parent counts as hidden. The
    // name has to exist under the cell, as the result of the search is used directly.
    static bool Shows(const Component& cell, std::string_view name) {
        return cell.GetObject().FindDescendant(name)->ActiveInHierarchy();
    }
    static ItemCellData Reward(const std::string& tid, int amount) {
        return {RewardCellData::Of(tid, amount), ValueKind::RewardAmount};
    }

    CellRecords records;
};

TEST_F(CellsTest, ATileSaysWhetherThePlayerHasWhatIsNeeded) {
    Give({{"i_exp_pellet_01", 5}});
    // The amount is read back rather than taken as 5, so the test also holds for a player who
    // already had some. Holding exactly what is needed is enough, and one more turns the colour.
    const int held = State().GetAmount("i_exp_pellet_01");
    auto& tile = Place<ItemCell>();
    const auto type = RewardCellData::Of("i_exp_pellet_01", 1).ItemType;
    tile.UpdateData("i_exp_pellet_01", type, ValueKind::NeedAmount, held);
    EXPECT_THAT(TextOf(tile.GetObject(), "customValueTMP"), HasSubstr("#57C2FF"));
    tile.UpdateData("i_exp_pellet_01", type, ValueKind::NeedAmount, held + 1);
    EXPECT_THAT(TextOf(tile.GetObject(), "customValueTMP"), HasSubstr("#c65842"));
}

TEST_F(CellsTest, ARecycledTileKeepsNothingOfThePieceThatItShowed) {
    auto& tile = Place<ItemCell>();
    const auto piece = RewardCellData::Of("equip_03_gemini_t2", 1);
    // First the tile is given everything that an equipment piece can show, so that anything left
    // behind would be visible after it is bound to plain gold.
    tile.UpdateData(piece.Tid, piece.ItemType, ValueKind::Awake, 1, 12);
    tile.SetActiveLock(true);
    EXPECT_EQ(TextOf(tile.GetObject(), "reinforceTMP"), "+12");
    EXPECT_TRUE(Shows(tile, "tierBgObj"));

    records.Bind(tile, Reward("i_gold", 300));
    EXPECT_EQ(TextOf(tile.GetObject(), "rewardAmountTMP"), "x300");
    for (const char* mark : {"reinforceTMP", "tierBgObj", "lockObj", "onIcon"})
        EXPECT_FALSE(Shows(tile, mark)) << mark;

    // The same is done for an emptied slot, which must also lose the item's picture and the
    // portrait of the hero who wore it.
    tile.UpdateData(piece.Tid, piece.ItemType, ValueKind::Awake, 1, 12);
    tile.UpdateEquippedPortrait("CH_noa_01", true);
    tile.SetEmptySlot(piece.ItemType, 0);
    for (const char* mark : {"itemImage", "equippedPortraitBg", "tierBgObj"})
        EXPECT_FALSE(Shows(tile, mark)) << mark;
}

TEST_F(CellsTest, AStackShowsTheStatThatItsListIsSortedByBesideItsCount) {
    Give({{"equip_01_aries_t0", 12}});
    ItemCellData stack("equip_01_aries_t0", ValueKind::Amount);
    stack.SetHaveCount(12);
    // Sorting by attack puts the piece's attack, 40, where the count would stand; the count moves
    // to the corner text as x12.
    stack.SortType = Consts::INVENTORY_FILTER_SORT_OPTION::Attack;
    const auto& tile = records.Bind(Place<ItemCell>(), stack);
    EXPECT_EQ(TextOf(tile.GetObject(), "customValueTMP"), "40");
    EXPECT_EQ(TextOf(tile.GetObject(), "reinforceTMP"), "x12");
    EXPECT_FALSE(Shows(tile, "rewardAmountTMP")) << "it stands in the same place as the stat";
}

TEST_F(CellsTest, ATapSelectsATileAndReportsItsItem) {
    Give({{"i_exp_pellet_01", 5}});
    std::vector<std::string> taps;
    const auto hear = [&](const std::string& id) { taps.push_back(id); };
    auto& tile =
        records.Bind(Place<ItemCell>(), ItemCellData("i_exp_pellet_01", ValueKind::Amount, true, hear));
    // Finds the tile by the name that Place gave it.
    ASSERT_TRUE(Tap("ItemCell"));
    EXPECT_THAT(taps, ElementsAre("i_exp_pellet_01"));
    EXPECT_TRUE(tile.Selected() && Shows(tile, "selectObj"));
}

TEST_F(CellsTest, ACardShowsAnOwnedHeroAndDimsAnother) {
    const auto owned = State().CharacterInfo.GetSarn();
    std::vector<std::shared_ptr<SarnInfo>> taps;
    const auto hear = [&](std::shared_ptr<SarnInfo> hero) { taps.push_back(hero); };
    auto& card = records.Bind(Place<CharacterCell>(), CharacterCellData::OfRoster(owned->Tid, hear));
    EXPECT_EQ(TextOf(card.GetObject(), "levelTMP"), ToText(owned->TotalLevel()));
    EXPECT_FALSE(Shows(card, "dim"));
    // The card was filled before this change, so it is bound again to show the new limit.
    owned->UpdateBreakthroughInfo(Tables().Character_Breakthrough_Table().GetMaxLimitAble());
    records.Bind(card, CharacterCellData::OfRoster(owned->Tid, hear));
    // The argument false leaves out inactive texts. At the highest breakthrough a single number
    // remains visible instead of a row of steps.
    const auto steps = card.GetObject().FindDescendant("limitImageList")->GetAllInChildren<Text>(false);
    ASSERT_EQ(steps.size(), 1u);
    EXPECT_EQ(steps[0]->GetText(), "10");
    ASSERT_TRUE(Tap("CharacterCell"));

    records.Bind(card, CharacterCellData::OfRoster("CH_canna_01", hear));
    EXPECT_TRUE(Shows(card, "dim"));
    EXPECT_FALSE(Shows(card, "levelTMP"));
    ASSERT_TRUE(Tap("CharacterCell"));
    // A tap on a hero whom the player lacks is reported too, with a null pointer, so receivers
    // have to check for it.
    EXPECT_THAT(taps, ElementsAre(owned, nullptr));
}

TEST_F(CellsTest, AHelpersCardShowsNothingOfThePlayersOwnHero) {
    // The helper is the same hero as one the player owns. The player's own copy gets an awakening
    // and a favourite mark, so a card that read the wrong hero would show them.
    const auto own = State().CharacterInfo.GetSarn();
    own->Awakening = 3;
    own->IsFavorites = true;
    const auto helper = std::make_shared<HelperData>(own->Tid);
    helper->Name = "Moonlit Fox";
    helper->CombatPower = 4321;
    auto& card = Place<CharacterCell>();
    SharedList<CharacterCellData> cards = {std::make_shared<CharacterCellData>(
        CharacterCellData::OfHelper("fox", "data_0", helper, CHARACTER_USE_TYPE::Helper))};
    // The text under the card depends on the sorting: a helper's name normally, and his combat
    // power when the list is sorted by it.
    const auto nameBy = [&](Consts::CharacterSortType sortType) {
        card.SetDataCells(cards, sortType);
        card.UpdateCellData(0);
        return TextOf(card.GetObject(), "nameTMP");
    };
    EXPECT_EQ(nameBy(Consts::CharacterSortType::Level), "Moonlit Fox");
    EXPECT_EQ(nameBy(Consts::CharacterSortType::CombatPower), "4321");
    for (const char* mark : {"awakenImage", "favoriteImage", "representiveImage", "levelTMP"})
        EXPECT_FALSE(Shows(card, mark)) << mark;
}

TEST_F(CellsTest, WhoCantFightSaysSoRatherThanThatHeIsPlaced) {
    const auto own = State().CharacterInfo.GetSarn();
    CharacterCellData inRaid = CharacterCellData::OfRoster(own->Tid, {});
    inRaid.Content = Consts::CONTENTS_TYPE_ID::total;
    CharacterCellData helper = CharacterCellData::OfHelper(
        "fox", "data_0", std::make_shared<HelperData>(own->Tid), CHARACTER_USE_TYPE::Helper);
    auto& card = Place<CharacterCell>();
    // The used case comes first and the same card is kept, so the second round also shows that the
    // marks go away again.
    for (const bool isUsed : {true, false}) {
        own->UsedTotal = isUsed;
        // A helper counts as used through the time of his last use, and a default DateTime stands
        // for never. The raid hero has the UsedTotal flag instead.
        const DateTime lastUse = isUsed ? ExtensionMethod::ServerNow() : DateTime();
        State().HelperInfo.HelperStatus["fox"].Set("data_0", lastUse);
        for (CharacterCellData* hero : {&inRaid, &helper}) {
            hero->SelectText = "str_ui_team_character_formation_001";
            records.Bind(card, *hero);
            EXPECT_EQ(Shows(card, "selectText"), !isUsed);
            // The two kinds of card mark a used hero with different objects, so either one will
            // do.
            EXPECT_EQ(Shows(card, "usedObj") || Shows(card, "helperDimd"), isUsed);
        }
    }
}

TEST_F(CellsTest, OnlyThePlayersOwnHeroesWearHisCostumes) {
    State().CharacterInfo.GetSarn("CH_noa_01")->CostumeTid = "costume_CH_noa_rain";
    // Builds a ranking line for the given player with the same hero each time, so the public key
    // is the one thing that can change the portrait. The costume is set on the signed-in player's
    // hero and must not appear on anybody else's.
    const auto portraitOf = [&](const std::string& publicKey) {
        RankData rank;
        rank.PublicKey = publicKey;
        const TotalConfig config{.Frame = "i_edge_01", .UsedTeam = {{"CH_noa_01"}}, .Levels = {{5}}};
        const auto& line = records.Bind(Place<TotalRankCell>(),
                                        TotalRankCellData{Consts::LEADERBOARDID::Total, config, rank});
        const Object& hero = line.GetInChildren<UITeamSlot>()->GetObject();
        return hero.FindDescendant("portraitImage")->Get<Image>()->sprite;
    };
    EXPECT_NE(portraitOf(Session().publicKey), portraitOf("somebody"));
}

TEST_F(CellsTest, ATrialsLineHasAFourthPlaceOnlyForAFourthHero) {
    TotalRankCellData line{Consts::LEADERBOARDID::Trial, {.Frame = "i_edge_01"}};
    const std::vector<std::string> heroes = {"CH_noa_01", "CH_canna_01", "CH_shion_01", "CH_vidovi_01"};
    // The signed type fits both the iterator arithmetic and the result of std::ssize.
    for (const std::ptrdiff_t size : {3, 4}) {
        // UsedTeam is a list of teams; the outer braces make a list with one team of three or four
        // heroes.
        line.Config.UsedTeam = {{heroes.begin(), heroes.begin() + size}};
        const auto& cell = records.Bind(Place<TotalRankCell>(), line);
        EXPECT_EQ(std::ssize(cell.GetObject().GetAllInChildren<UITeamSlot>(false)), size);
    }
}

TEST_F(CellsTest, ALetterCountsDownUntilItHasExpired) {
    // The letter runs out three seconds from now, and the wait below allows five.
    PostCellData post{.PostTid = "post_reward",
                      .ExpiredTime = State().NowTime() + TimeSpan::FromSeconds(3.0)};
    post.Items.Set("i_gold", 20);
    const auto& line = records.Bind(Place<PostCell>(), post);
    EXPECT_TRUE(Shows(line, "expiredTimeTMP"));
    EXPECT_TRUE(WaitFor([&] { return Shows(line, "expiredObj"); }, 5));
    EXPECT_FALSE(Shows(line, "expiredTimeTMP"));
}

TEST_F(CellsTest, LettersAreClaimedOnlyWhileThereIsRoom) {
    PostCellData post{.PostTid = "post_reward"};
    post.Items.Set("equip_01_aries_t0", 2);
    // GetState keeps running totals in these two variables, so that several letters can be weighed
    // in a row. With three places free, the first letter takes two and passes; the second needs
    // two where one is left and is refused.
    int pieces = State().SlotMaxCount - 3, points = 0;
    EXPECT_EQ(post.GetState(pieces, points), PostState::Success);
    EXPECT_EQ(post.GetState(pieces, points), PostState::MaxInventory);

    post.Items = {};
    post.Items.Set("infinity_attack_01", 2);
    EXPECT_TRUE(Shows(records.Bind(Place<PostCell>(), post), "itemImage"));
    EXPECT_EQ(post.GetState(pieces, points), PostState::Success) << "packs take none of that room";

    post.Items = {};
    post.Items.Set("i_action_point", State().ActionMaxCount);
    // Action points have a limit of their own, so this refusal names them and not the full
    // inventory.
    EXPECT_EQ(post.GetState(pieces, points), PostState::MaxActionPoint);
}

TEST_F(CellsTest, RewardsAppearOneByOneAndTheirWindowCallsBackOnce) {
    int closed = 0;
    const auto* window = UIManager::Instance()->Show<UIRewardList>(
        {{UIOption::List, std::vector{Reward("i_gold", 10), Reward("i_cash", 20)}},
         {UIOption::Callback, std::function<void()>([&] { ++closed; })}});
    // Counts active tiles only. There are none when the window opens, and both have appeared after
    // a second.
    const auto inSight = [&] { return window->GetObject().GetAllInChildren<ItemCell>(false).size(); };
    EXPECT_EQ(inSight(), 0u);
    Pass(1);
    EXPECT_EQ(inSight(), 2u);
    Press(window->GetObject(), "OnClickClose");
    Pass(1);
    // The callback must have run exactly once, also after another second has passed.
    EXPECT_EQ(closed, 1);
}

TEST_F(CellsTest, NineRewardsAreSeenWholeAndMoreBeginAtTheEdge) {
    // The window sizes are wide, narrow and very wide. The counts cover a single tile, a partly
    // filled row, the nine that just fit and a list that has to scroll.
    for (const glm::ivec2 window : {glm::ivec2(1920, 1080), {1600, 1200}, {2400, 1080}})
        for (const int count : {1, 5, 9, 20}) {
            SCOPED_TRACE(fmt::format("{} on {} by {}", count, window.x, window.y));
            Screen::SetSize(window.x, window.y);
            auto* list = UIManager::Instance()->Show<UIRewardList>(
                {{UIOption::List, std::vector(static_cast<std::size_t>(count), Reward("i_gold", 10))}});
            // The tiles appear one after another, so they need time before they can be measured.
            Pass(1.5f);
            int whole = 0, cut = 0;
            float middle = 0;
            for (const auto* tile : list->GetObject().GetAllInChildren<ItemCell>(false)) {
                const auto corners = RectTransform::Of(tile->GetObject()).WorldCorners();
                // Probes a point at half the tile's height and asks what a touch would hit there.
                // A tile that lies outside the visible area or under something else isn't hit, so
                // this measures what the player can reach and not just where the layout has put
                // it.
                const auto isSeen = [&](float x) {
                    const Object* hit = EventSystem::TopHit({x, (corners[0].y + corners[2].y) / 2});
                    return hit && hit->IsBelow(tile->GetObject());
                };
                // The probes sit five pixels inside each edge. Both hit means that the tile is
                // whole, one means that it is cut, and a tile with neither is not counted at all.
                const bool left = isSeen(corners[0].x + 5), right = isSeen(corners[2].x - 5);
                whole += left && right;
                cut += left != right;
                if (left && right) middle += (corners[0].x + corners[2].x) / 2;
            }
            EXPECT_EQ(whole, std::min(count, 9));
            // A longer list begins at the edge, so the tenth tile is cut and hints that there is
            // more. With nine or fewer there is no cut tile.
            EXPECT_EQ(cut, count > 9);
            // The average of the tile centres must be the middle of the window, give or take a
            // pixel. This holds only for lists that fit, as a scrolling one isn't centred.
            if (cut == 0) EXPECT_NEAR(middle / static_cast<float>(whole), window.x / 2, 1);
            // A touch beside them closes the window.
            TouchFor({window.x - 50, window.y / 2});
            // It also leaves the screen clear for the next round.
            EXPECT_FALSE(UIManager::Instance()->IsInSight("UIRewardList"));
        }
}

TEST_F(CellsTest, ACounterKeepsToItsRangeAndSpeedsUpWhileHeld) {
    auto& counter = *Place("parts/Counter").Get<UICounter>();
    // The last argument, 0, lies below the minimum of 1, and the count begins at 1 with the minus
    // button covered.
    counter.Init(1, 500, 0);
    EXPECT_EQ(counter.Count(), 1);
    EXPECT_TRUE(Shows(counter, "MinusCover"));
    ASSERT_TRUE(Tap("OnClickPlus"));
    // Waiting after the tap shows that a released button doesn't go on counting.
    Pass(1);
    EXPECT_EQ(counter.Count(), 2);

    // Holds the plus side down. Two seconds must bring more than 40, which one step at a steady,
    // slow pace would not reach. StopRoutine ends the repeating, so the count stays put for the
    // checks.
    counter.OnPointerDown(counter.GetObject(), true);
    Pass(2);
    counter.StopRoutine();
    EXPECT_GT(counter.Count(), 40);
    ASSERT_TRUE(Tap("OnClickMax") && Tap("OnClickPlus"));
    // Plus at the maximum changes nothing.
    EXPECT_EQ(counter.Count(), 500);
}

TEST_F(CellsTest, ContentStaysLockedUntilItsStageIsWon) {
    auto& lock = *Place("ContentCell").GetInChildren<UIContentLcok>();
    lock.ContentStateUpdate("lock_main_01_02");
    EXPECT_TRUE(Shows(lock, "lockBtn"));
    int refusals = 0;
    // A locked button still takes presses and passes them to this action, which lets a screen
    // explain the refusal.
    lock.AddClickAction([&] { ++refusals; });
    Press(lock.GetObject(), "lockBtn");
    EXPECT_EQ(refusals, 1);
    Win({"stage_main_01_01"});
    // The lock is evaluated again after the win; the condition of this lock is met by the stage
    // just won.
    lock.ContentStateUpdate("lock_main_01_02");
    EXPECT_FALSE(Shows(lock, "lockBtn"));
}

TEST_F(CellsTest, ListedTabsReportEveryTapAndLightOne) {
    auto& menu = *Place("parts/TabList").Get<UITabMenu>();
    std::vector<int> tapped;
    // Each call adds one tab to the list, so the three titles end up at indices 0, 1 and 2.
    for (const char* title : {"A", "B", "C"}) menu.SetUITabsList({title});
    // Setting the action twice must not report each tap twice: a second call replaces the first.
    for (int times = 0; times < 2; ++times) menu.SetUITabMenu([&](int index) { tapped.push_back(index); });
    // Choosing a tab from code isn't reported, and so no 0 shows up among the taps. Tapping the
    // tab that is already lit is reported, as the repeated 2 shows.
    menu.ReturnTab(0);
    for (const int index : {2, 2, 1}) menu.GetCell(index)->Button()->Click();
    EXPECT_THAT(tapped, ElementsAre(2, 2, 1));
    for (const int index : {0, 1, 2}) EXPECT_EQ(Shows(*menu.GetCell(index), "On"), index == 1) << index;
}

TEST_F(CellsTest, AHeroIsDraggedOntoAPositionOrOutOfTheTeam) {
    auto& slot = *Place("parts/FormationSlot").Get<UIPvpFormationSlot>();
    auto& hero = Place<PvpDragCell>();
    auto& floating = *Place("parts/FloatingHero").Get<PvpDragCell>();
    // Moves the position away from where the hero is placed, so that dropping on it and dropping
    // beside it are different points.
    slot.Rect().SetAnchoredPosition({400, 0});
    floating.SetActive(false);
    hero.GetObject().SetName("Formation");
    hero.UpdateUI("CH_noa_01", HiddenType::None, false, false);
    hero.SetupTeam(floating);
    std::string drops;
    // One callback hears of a drop on a position, the other of a drop outside. Both write into the
    // same text, which thus also records their order.
    hero.SetCallback([&](UIPvpFormationSlot&, const std::string& tid, bool, bool) { drops += tid + " on, "; },
                     {});
    hero.SetCallback([&](const std::string& tid) { drops += tid + " out"; });

    const glm::vec2 from = hero.GetTransform().Position();
    // The first drag ends on the position. The second goes as far to the opposite side, where
    // there is none, and takes the hero out of the team.
    for (const glm::vec2 to : {glm::vec2(slot.GetTransform().Position()), from - glm::vec2(400, 0)}) {
        // A drag is a press at the start, two held points at the target and a release there. The
        // frame after each point lets the event system handle it before the next one.
        for (const auto& [point, held] : {std::pair{from, true}, {to, true}, {to, true}, {to, false}}) {
            EventSystem::Current()->Point(7, point, held);
            Frames(1);
        }
        // The floating copy may be seen during the drag only.
        EXPECT_FALSE(floating.ActiveSelf());
    }
    EXPECT_EQ(drops, "CH_noa_01 on, CH_noa_01 out");
}

TEST_F(CellsTest, AnOpponentIsLookedAtAndAnAttackAvenged) {
    ASSERT_TRUE(Await(Session().RequestGetPvpList(0)));
    auto& opponent = Place<PvPBattleCell>();
    opponent.UpdateCellData(0);
    opponent.OnClickPvPDetail();
    Settle();
    // An ordinary attack carries no revenge, which is marked by -1.
    EXPECT_EQ(State().PvpInfo.RevengeIndex, -1);

    // Whoever is beaten strikes back.
    const PvpConfig team{.CombatPower = 1'000'000, .Team = {"CH_noa_01"}, .Levels = {1}, .Positions = {0}};
    const std::string beaten = State().PvpInfo.BattleData->GetPublicKey(2);
    // The requests build on each other: the opponent's data, then the entry, then the result. The
    // && keeps this order and stops at the first failure. The defence list is fetched last so that
    // it includes the counterattack.
    ASSERT_TRUE(Await(Session().RequestPvpGetBattleData(beaten, false)) &&
                Await(Session().RequesetPvpEnter()) &&
                Await(Session().RequestPvpResult(team, nullptr, beaten, true, -1)) &&
                Await(Session().RequestGetDefenceList()));
    auto& attack = Place<PvpDefenceCell>();
    attack.UpdateCellData(0);
    EXPECT_FALSE(Shows(attack, "battleObj")) << "the defence has held";
    // A result of 0 stands for a lost defence, and only such an entry offers revenge. It is
    // written straight into the state because the defence really held.
    State().PvpInfo.DefenceList->Results = {0};
    attack.UpdateCellData(0);
    EXPECT_TRUE(Shows(attack, "battleObj"));
    // The text says that 24 hours and 0 minutes are left.
    EXPECT_EQ(TextOf(attack.GetObject(), "expiredTMP"), "24시간 0분 남음");
    attack.OnClickRevenge();
    Settle();
    // The index is the entry's place in the defence list, here the first.
    EXPECT_EQ(State().PvpInfo.RevengeIndex, 0);

    // Once the day is over the offer and its countdown must go, while the mark of the defeat
    // stays. The wait is just over a minute, as the cell need not react at once.
    Skip(TimeSpan::FromDays(1));
    EXPECT_TRUE(WaitFor([&] { return !Shows(attack, "battleObj"); }, 61)) << "the server refuses it";
    EXPECT_FALSE(Shows(attack, "expiredTMP"));
    EXPECT_TRUE(Shows(attack, "defeatObj"));
}

TEST_F(CellsTest, AGaugeCountsToTheEndAndGoes) {
    const Ref gauge = UIManager::Instance()->Show<UIHover>({{UIOption::Time, 2.0f}});
    Pass(1);
    // Halfway through two seconds the gauge reads 50 percent or slightly more, depending on how
    // the frames fall.
    EXPECT_THAT(TextOf(gauge->GetObject(), "percentTMP"), testing::MatchesRegex("5[0-9]%"));
    Pass(1.2f);
    // After 2.2 seconds in all the gauge has closed itself.
    EXPECT_FALSE(UIManager::Instance()->GetUI<UIHover>());
}

TEST_F(CellsTest, EveryPressSparksAlsoInAPause) {
    // With the time scale at 0 the sparks must still appear and also end within a second, so they
    // can't depend on scaled time.
    Clock::SetTimeScale(0);
    for (int press = 0; press < 7; ++press) {
        TouchFor({300, 300});
        EXPECT_TRUE(world.FindComponent<UIClickEffect>()) << press;
        Pass(1);
        EXPECT_FALSE(world.FindComponent<UIClickEffect>()) << press;
    }
    // The scale is global, so it has to be restored or the tests that follow would stand still.
    Clock::SetTimeScale(1);
}

TEST(CheckBadInputText, TwoIdeographsAreLongEnoughForAName) {
    // Length is counted in display units, not in UTF-8 bytes: an ideograph counts 2, so two of
    // them make 4. The é counts 1 like a plain letter, although it takes two bytes.
    for (const char* name : {"小明", "聖者"}) EXPECT_EQ(CheckBadInputText::GetStrintByte(name), 4) << name;
    EXPECT_EQ(CheckBadInputText::GetStrintByte("noé"), 3);
}

TEST(CheckBadInputText, CutsANameWhereItsBudgetEnds) {
    EXPECT_EQ(CheckBadInputText::TrimStringWithLengthOfByte("abcdef", 4), "abcd");
    // The letter a takes 1 and the first syllable 2, which makes 3. The next one would reach 5 and
    // exceeds the budget of 4, so it is dropped whole instead of being split.
    EXPECT_EQ(CheckBadInputText::TrimStringWithLengthOfByte("a가나", 4), "a가");
    // A consonant standing alone is found even after a complete syllable; consonants inside
    // complete syllables don't count.
    EXPECT_TRUE(CheckBadInputText::CheckConsonant("가ㄴ"));
    EXPECT_FALSE(CheckBadInputText::CheckConsonant("가나"));
}

}  // namespace
