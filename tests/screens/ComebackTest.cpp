/*
 * Checks that a screen the player returns to reads like one opened afresh, and that its lists keep
 * or reset their place as he would expect. Visits works out from the component classes and from
 * Ways which screens a round opens, and with what options; the three tests walk through that list.
 * The first stacks the screens, changes the account under them through server requests, goes back
 * down the stack and compares each with a new opening. The other two make the lists low enough to
 * scroll and compare their places and records. SetUp must come before Ways, which reads the clan
 * and the pieces it provides.
 */
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/content/Assets.h"
#include "engine/content/Template.h"
#include "engine/object/ComponentClass.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "screens/character/UICharacter.h"
#include "screens/equipment/EquipMenuType.h"
#include "screens/social/arena/UIPvP.h"
#include "state/account/PostInfo.h"
#include "state/clan/ClanInfo.h"
#include "state/clan/HelperInfo.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/items/AllEquipInfo.h"
#include "state/items/StoreInfo.h"
#include "state/ranking/BossInfo.h"
#include "state/ranking/RankData.h"
#include "support/game/TapsTest.h"
#include "tables/AllTables.h"
#include "ui/SceneManager.h"
#include "ui/lists/RecycleScroll.h"

#include <map>
#include <set>

namespace {

using Consts::ITEM_TYPE;
using Consts::LEADERBOARDID;

// A player opens one screen above the other, changes all that he has, and goes back through them. The
// parameter is the round: in the first he opens every screen, and in each further one other pages of those
// that have some.
class ComebackTest : public TapsTest, public testing::WithParamInterface<int> {
protected:
    // These are ids of table rows. A piece of equipment that he owns also has a uuid of its own,
    // which is known only at run time and which Uuid looks up.
    static inline const std::string Noa = "CH_noa_01", Shion = "CH_shion_01";
    static inline const std::string Sword = "equip_01_gemini_t3", OldSword = "equip_01_aries_t1",
                                    Shield = "equip_02_aries_t1";

    // One call of UIManager::Show, kept so that the same screen can be opened with the same
    // options again later, when the first test compares the two openings.
    struct Visit {
        std::string screen;
        UIOptions options;
    };
    using Sight = std::vector<std::string>;

    // Items come first, then stages, then the clan and the sword. A failing ASSERT in here makes
    // the test body be skipped, so the tests can count on standing in the lobby.
    void SetUp() override {
        TapsTest::SetUp();
        Edit([](server::Player& player) {
            // A hundred of whatever stacks, so that the requests in ChangesEverything can pay with
            // pellets, gifts and reinforcement items. Equipment doesn't stack and is added piece
            // by piece below.
            for (const auto& item : TableManager::Instance()->Item_Table().DataArray())
                if (item.item_overlap == Consts::ITEM_OVERLAP::Stack) player.Grant(item.tid, 100);
            player.Grant({{"i_gold", 10'000'000}, {"i_cash", 100'000}, {"i_costume_noa_rain", 1}});
            for (const auto& tid : {Sword, OldSword, Shield}) player.AddPiece(tid);
            player.Data("ability").Set("point", 12);
        });
        Win({"stage_main_01_01", "stage_main_01_02", "stage_main_01_03", "stage_main_01_04",
             "stage_main_01_05"});
        // Uuid(OldSword) is evaluated while this list is being built, so the piece must already be
        // in the client's state by now.
        Does({Session().RequestClanCreate("Lanterns", State().ClanInfo.GetUserClanConfig().get()),
              Session().EquipEquipment(0, ITEM_TYPE::equip_01, Noa, Uuid(OldSword))});
        ASSERT_TRUE(GoToLobby());
        Rest();
    }

    // Searches his pieces one by one. If he has several with the same tid, the first one met
    // counts; if he has none, the result is an empty string.
    static std::string Uuid(const std::string& tid) {
        for (const auto& [uuid, piece] : State().AllEquipInfos.EquipInfos)
            if (piece->Tid == tid) return uuid;
        return "";
    }

    // The requests are made while the caller builds the list, from left to right, so they are
    // already on their way when this begins. What depends on the answer to an earlier request
    // belongs in a later call. A refusal is reported with its place in the list, counted from 0,
    // and doesn't keep the others from being checked.
    void Does(const std::vector<RestRequest>& requests) {
        Settle();
        for (std::size_t i = 0; i < requests.size(); ++i)
            EXPECT_TRUE(requests[i].Answered()) << "number " << i << ": " << ServerMessage().value_or("");
    }

    // How he opens the screens that need to know what they show.
    static std::map<std::string, std::vector<UIOptions>> Ways() {
        // Read from the state at the time of the call, so the clan must have been founded before.
        const auto clan = State().ClanInfo.MyClanData;
        using enum UIOption;
        using Page = CharacterMainMenuType;
        const TableManager& tables = *TableManager::Instance();
        // The place of an entry in its list is the round that uses it. In round 2, UIEquip shows
        // the sword's Awaken page, while UIStage, with entries for rounds 0 and 1 only, is not
        // opened. An empty entry, like the first of UIPvP, opens the screen without options.
        std::map<std::string, std::vector<UIOptions>> ways{
            {"UIBossDungeon", {{{Int, 111}}}},
            {"UICharacterCollectionGroup", {{{Index, 2}}}},
            {"UIChallenge", {{{EnumType, LEADERBOARDID::Challenge}}, {{EnumType, LEADERBOARDID::Trial}}}},
            {"UIClanInfo", {{{Data, clan}}}},
            {"UIElementalDungeon", {{{Index, 0}}, {{Index, 1}}, {{Index, 2}}, {{Index, 3}}}},
            {"UIEquip",
             {{{Tid, Uuid(Sword)}},
              {{Tid, Uuid(Sword)}, {EnumType, EquipMenuType::Reinforce}},
              {{Tid, Uuid(Sword)}, {EnumType, EquipMenuType::Awaken}},
              {{Tid, Uuid(Sword)}, {EnumType, EquipMenuType::Engrave}},
              {{Tid, Uuid(OldSword)}}}},
            {"UIEquipmentEquip", {{{EnumType, ITEM_TYPE::equip_01}, {Name, Noa}}}},
            {"UIEventMain", {{{Tid, std::string("event_moon_story")}}}},
            {"UIEventQuest", {{{Tid, std::string("event_moon_quest")}}}},
            {"UIEventStage", {{{Tid, std::string("201")}, {Index, 1}}, {{Tid, std::string("201")}}}},
            {"UIEventStore", {{{Tid, std::string("store_main_event_moon")}}}},
            {"UILiberationMission", {{{Tid, std::string("liberation_01")}}}},
            {"UIPositionDungeon", {{{Index, 0}}, {{Index, 1}}}},
            {"UIPvP", {{}, {{Index, ToInt(UIPvP::Ranking)}}, {{Index, ToInt(UIPvP::Defence)}}}},
            {"UISkinPage", {{{Tid, Noa}, {Data, tables.Costume_Table().TryGetData("costume_CH_noa_rain")}}}},
            {"UIStage",
             {{{Index, 1}, {Data, tables.Stage_Table().TryGetData("stage_main_hard_01_01")}}, {{Index, 1}}}},
            {"UIStageInfo",
             {{{Tid, std::string("stage_sub_01_03_01")}}, {{Tid, std::string("stage_character_noa_01")}}}},
            {"UIStageInfoBoss",
             {{{Tid, std::string("challenge_01_lv1")}}, {{Tid, std::string("instance_total")}}}},
            {"UIStageList", {{{Index, 1}}}},
            {"UIStore", {{{Tid, std::string("store_general_01")}}, {{Index, std::string("cash")}}}},
            {"UIStoryInfo",
             {{{Data, tables.Story_Group_Table().TryGetData("story_main_01")},
               {EnumType, Consts::CONTENTS_TYPE_ID::story_main}}}},
            {"UITotalInfo", {{{Tid, std::string("trial_01_lv2")}}}},
        };
        // Seven pages, so UICharacter has an entry in each of the rounds 0 to 6. No other screen
        // has as many, and this count sets the range at the end of the file.
        for (const Page page : {Page::Info, Page::Growth, Page::Equip, Page::Limit, Page::rebalance,
                                Page::LikeAbility, Page::Skill})
            ways["UICharacter"].push_back({{Tid, Noa}, {EnumType, page}});
        for (int tab = 0; tab < 5; ++tab)
            ways["UIInventory"].push_back({{EnumType, static_cast<Consts::INVENTORY_TAB_TYPE>(tab)}});
        return ways;
    }

    // Builds the list of one round in the order in which the classes are registered, which is also
    // the order in which the first test stacks the screens.
    static std::vector<Visit> Visits(int round) {
        const std::set<std::string> left = {
            // Rankings, as they were when he asked for them.
            "UIInfinityRank",
            "UITotalDetail",
            // Of somebody without a clan, and what doesn't change.
            "UIClan",
            "UIBook",
            // It has no menu that leads elsewhere.
            "MinigamePlayer",
            // Nobody opens these.
            "UILevelDungeon",
            "UIMiniGame",
            "UIProfile",
            "UIStory",
        };
        const auto ways = Ways();
        std::vector<Visit> visits;
        // Going through the registered classes means that a new full screen is tested without
        // being named here. It needs an entry in Ways only if it can't be opened without options,
        // or has several pages.
        for (const ComponentClass* screen : ComponentClass::All()) {
            const std::string& name = screen->Name();
            // Exists is asked before Load below, since not every class that derives from UIBase
            // need have a template of its own name.
            if (!screen->DerivesFrom(*ComponentClass::Find("UIBase")) || left.contains(name) ||
                !Assets::Current().Exists(name))
                continue;
            // The type is read from the template itself, so no screen has to be shown to find it
            // out.
            const auto& layout = *Assets::Current().Load<Template>(name)->Root().Get<UIBase>();
            if (layout.Type() != UIType::Full) continue;
            const auto way = ways.find(name);
            // A screen that Ways doesn't name counts as having one way and is opened in round 0
            // without options. UIPvP has three, so round 3 and later ones pass it over.
            const std::size_t count = way == ways.end() ? 1 : way->second.size();
            if (round < static_cast<int>(count))
                visits.push_back({name, way == ways.end() ? UIOptions() : way->second[round]});
        }
        // Added by hand under its full name. Being the last visit of round 0, it lies on top of
        // the others and is the first of them that he comes back to.
        if (round == 0) visits.push_back({"UIMiniGame_flappybird", {}});
        return visits;
    }

    // A victory over the first boss of a content. For "challenge" the stage row is
    // challenge_01_lv1 and the boss challenge_boss_01_lv1, the same tid with which
    // RequestTotalEnter is called before the result is sent.
    static BossReport Won(const std::string& content) {
        BossReport report =
            BossInfo::NewReport(*TableManager::Instance()->Stage_Table()[content + "_01_lv1"]);
        report.tid = content + "_boss_01_lv1";
        report.team = {Noa};
        report.levels = {5};
        report.resultType = ResultType::Victory;
        // The damage matches the victory: exactly what the boss had, whatever the table says that
        // is.
        report.damage = report.maxHp;
        report.playTime = 600;
        return report;
    }

    // Runs while the screens of the round lie open beneath UIBook, so each has to take notice of
    // changes made while it was covered. The batches build on each other: stages are won first,
    // and rewards are collected last.
    void ChangesEverything() {
        RestApiManager& session = Session();
        // Several of these stages are ones that Ways opens, such as stage_main_hard_01_01 and
        // stage_character_noa_01, so the screens that show them have something to bring up to
        // date.
        Win({"stage_main_hard_01_01", "stage_main_hard_01_02", "stage_main_02_01", "stage_sub_01_03_01",
             "stage_character_noa_01", "story_main_01_01", "event_moon_01", "con_gold_01_lv1",
             "con_exp_01_lv1", "con_relay_boss_01_lv1", "con_position_01_lv1", "con_position_02_lv1",
             "con_elemental_red_lv1", "con_elemental_blue_lv1", "con_elemental_green_lv1",
             "con_elemental_purple_lv1", "con_cave_001", "con_road_001"});
        // A reference into the live state, needed only to look up the row of her second skill
        // while the next list is built.
        const SarnInfo& noa = *State().CharacterInfo.GetSarn(Noa);
        // The order within the list counts: the pellets come before the breakthroughs, and
        // breakthrough 1 before 2.
        Does({session.AddExpPellet(Noa, 19, {CountedItem("i_exp_pellet_03", 3)}),
              session.AddExpPellet(Shion, 10, {CountedItem("i_exp_pellet_03", 3)}),
              session.BreakthroughCharacter(Noa, 1, ""), session.BreakthroughCharacter(Noa, 2, ""),
              session.ChangeCharacterOption(Noa, 1, EquipRebalanceOptionMode::all),
              session.CharacterSkillReinforce(Noa, "activeA", 1, State().GetSkillInfo(noa.Row()->skill_02)),
              session.AddExpLikeAbility(Noa, "gift", ItemEntries{CountedItem("i_like_gift_01", 5)}),
              session.RequestCharacterSetCostume("costume_CH_noa_rain"),
              session.RequestGuideClear(
                  TableManager::Instance()->Character_Guide_Table().DataArray().front().guide_stage),
              session.Draw("draw_hero_01", "i_cash", 10)});
        // Each enter comes before its own result. The third board is entered and left without a
        // result, so a fight that is still open is among the changes as well.
        Does({session.RequestTotalEnter({.id = LEADERBOARDID::Challenge, .tid = "challenge_boss_01_lv1"}),
              session.RequestChallengeResult(Won("challenge")),
              session.RequestTotalEnter({.id = LEADERBOARDID::Trial, .tid = "trial_boss_01_lv1"}),
              session.RequestChallengeResult(Won("trial")),
              session.RequestTotalEnter({.id = LEADERBOARDID::Total, .tid = "total_boss_01"})});
        // Both swords are reinforced because UIEquip shows Sword in rounds 0 to 3 and OldSword in
        // round 4.
        Does({session.EquipEquipment(0, ITEM_TYPE::equip_01, Noa, ""),
              session.EquipEquipment(0, ITEM_TYPE::equip_02, Noa, Uuid(Shield)),
              session.ReinforceEquipment(Uuid(Sword), {CountedItem("i_equip_reinforce_01", 9)}, {}, {}),
              session.ReinforceEquipment(Uuid(OldSword), {CountedItem("i_equip_reinforce_01", 9)}, {}, {})});
        Does({session.SetUserName("Wanderer"), session.SetAbout("Far away"),
              session.RequestUserDataSetNation("nation_081"), session.EquipmentIcon("i_icon_shion"),
              session.UpdateCharacterDatas({}, Shion), session.AbilityActive({"ability_red_01"}),
              session.RequestClanAttendance(),
              session.RequestHelperSetData({{"data_0", std::make_shared<HelperData>(Noa)}}),
              session.RequestTalkSetData({}, {{"room_noa", "talk_noa_01_07"}}, {})});
        // The store that UIStore opens in round 0; its first goods are bought.
        const auto& goods = State().StoreInfoDict().Find("store_general_01")->StoreItemList;
        // The quest tids are collected while this list is built, after the batches above have been
        // answered, so they include quests that those have completed.
        Does({session.RequestStoreUseStore(goods.front()->tid, 1, "store"),
              session.RequestStoreUseStore("goods_event_moon_01", 1, "store"),
              session.RequestQuestReward(State().GetQuestRewardTidsAll(), Consts::QUEST_TYPE::all, "", ""),
              session.GetAllPassReward("pass_character_01"),
              session.RequestMiniGameResult("minigame_flappybird", 9)});
        // Takes the first letter under each tid, which requires that no tid has an empty list.
        // Each one is a call of its own and is answered before the next is asked for.
        for (const auto& [tid, letters] : OrderedMap(State().PostInfo.GetPostDatas()))
            Does({session.RequestPostGetReward("0", {tid}, {letters.begin()->first}, false)});
        // Rest first gives the popups of the rewards time to appear; closed any earlier, they
        // would come up afterwards.
        Rest();
        UIManager::Instance()->CloseAllPopup();
    }

    // Texts and pictures, with the object that each stands on; lists use their cells in any order.
    static Sight Look(const std::string& name) {
        // The screen must have been opened before, since the result of GetUIByName is used without
        // asking.
        const Object& screen = UIManager::Instance()->GetUIByName(name)->GetObject();
        Sight sight;
        // Cuts the parent's name at its first bracket, so that copies of one cell read alike: a
        // text "Name" below "Row(Clone)" that says "Noa" becomes "Row/Name: Noa". A name without a
        // bracket stays whole.
        const auto note = [&](const Component& widget, const std::string& look) {
            const std::string parent = widget.GetObject().Parent()->Name();
            sight.push_back(parent.substr(0, parent.find('(')) + "/" + widget.Name() + ": " + look);
        };
        for (const Text* text : screen.GetAllInChildren<Text>(false)) note(*text, text->GetText());
        for (const Image* image : screen.GetAllInChildren<Image>(false))
            if (image->sprite) note(*image, image->sprite->name);
        // Sorting makes the order of the cells irrelevant, and set_difference in the first test
        // needs sorted input. Equal lines are kept, so three equal cells differ from two.
        std::ranges::sort(sight);
        return sight;
    }

    // Popups that the screen brings along are closed after they have had time to come, so that
    // they neither cover it nor take the taps meant for it.
    void Opens(const Visit& visit) {
        UIManager::Instance()->Show(visit.screen, visit.options);
        Rest();
        UIManager::Instance()->CloseAllPopup();
        Rest();
    }
    // So low that a few records are enough to scroll.
    void OpensWithLowLists(const Visit& visit) {
        // The lists exist only once the screen has been shown, so it is opened, its lists are made
        // low, and it is left and opened again. The second opening then lays its records out in
        // the low lists. This counts on the screen being kept while he is at home.
        Opens(visit);
        const UIBase& screen = *UIManager::Instance()->GetUIByName(visit.screen);
        for (RecycleScroll* list : screen.GetObject().GetAllInChildren<RecycleScroll>())
            list->SetScrollSize(100);
        UIManager::Instance()->GoHome();
        Opens(visit);
    }
    // How far the lists in sight are scrolled that have more than fits.
    static std::map<RecycleScroll*, float> Places(const std::string& screen) {
        // Keyed by the list itself, so that two of these maps are equal only if they speak of the
        // same objects and not just of equal places.
        std::map<RecycleScroll*, float> places;
        const UIBase& lists = *UIManager::Instance()->GetUIByName(screen);
        for (RecycleScroll* list : lists.GetObject().GetAllInChildren<RecycleScroll>(false)) {
            const ScrollView& view = *list->ScrollRect();
            const glm::vec2 at = view.NormalisedPosition();
            // 0 is the start and 1 the end in both directions: a vertical view counts from the
            // bottom, so 0.4 there becomes 0.6. Rounding to thousandths keeps tiny float
            // differences from failing a comparison.
            if (list->CheckIsEnableFocus())
                places[list] = std::round((view.vertical ? 1 - at.y : at.x) * 1000) / 1000;
        }
        return places;
    }
    // What the cells of a list show.
    static Sight Records(const RecycleScroll& list) {
        // Each cell becomes one string of its texts and then its sprites, such as
        // "Noa|5|icon_noa|", so a record is recognised whichever cell shows it.
        Sight records;
        for (const ScrollCell* cell : list.ContentRect()->GetObject().GetAllInChildren<ScrollCell>(false)) {
            std::string record;
            for (const Text* text : cell->GetObject().GetAllInChildren<Text>(false))
                record += text->GetText() + "|";
            for (const Image* image : cell->GetObject().GetAllInChildren<Image>(false))
                if (image->sprite) record += image->sprite->name + "|";
            records.push_back(record);
        }
        // The last test intersects two of these, which needs them sorted.
        std::ranges::sort(records);
        return records;
    }

    // Countdowns and greetings are the same at each look.
    void Arrives(DateTime time) {
        // Called before each look and not just once: time goes on while screens rest, and whatever
        // draws random numbers in between would shift those that follow.
        Clock::FreezeUtc(time);
        Random::Seed(1);
    }
};

// Stacks the screens, changes the account, then looks at each on the way down and compares that
// with a look after opening it anew.
TEST_P(ComebackTest, EachScreenReadsLikeOneThatHasJustBeenOpened) {
    UIManager& screens = *UIManager::Instance();
    const std::vector<Visit> visits = Visits(GetParam());
    std::map<std::string, Sight> after;
    for (const Visit& visit : visits) {
        screens.Show(visit.screen, visit.options);
        Rest();
        // An ASSERT, since with one screen missing the way back wouldn't match the list any more.
        ASSERT_TRUE(InSight(visit.screen)) << visit.screen;
        screens.CloseAllPopup();
    }
    // Covers the last screen too, so that he comes back to every one of them. Visits leaves UIBook
    // out, so it can't be one of those compared.
    screens.Show("UIBook");
    ChangesEverything();

    // Taken after the changes and used for both looks, so that a countdown shows the same in each.
    const DateTime now = Clock::UtcNow();
    // Last opened, first met again. One Escape should uncover the next screen; up to five are
    // allowed for popups that lie above it.
    for (auto visit = visits.rbegin(); visit != visits.rend(); ++visit) {
        Arrives(now);
        // What has popped up meanwhile goes first.
        for (int keys = 0; keys < 5 && !InSight(visit->screen); ++keys) PressKey(KeyCode::Escape);
        Rest();
        ASSERT_TRUE(InSight(visit->screen)) << visit->screen;
        after[visit->screen] = Look(visit->screen);
    }
    // Looks at the lobby under the same clock and seed as the screens: once after going home
    // through the stack, and once after GoToLobby.
    const auto lobby = [&] {
        Arrives(now);
        Rest();
        return Look("UILobby");
    };
    screens.GoHome();
    const Sight home = lobby();
    ASSERT_TRUE(GoToLobby());
    EXPECT_EQ(home, lobby());
    for (const Visit& visit : visits) {
        Arrives(now);
        screens.Show(visit.screen, visit.options);
        Rest();
        Pass(0.5f);  // for the messenger's intro
        const Sight fresh = Look(visit.screen);
        // What stands only in the old look and what stands only in the fresh one. The two can
        // share no line, so they are equal only when both are empty. If a count reads 5 on return
        // and 3 afresh, the failure prints just those two lines instead of whole screens.
        Sight old, missing;
        std::ranges::set_difference(after[visit.screen], fresh, std::back_inserter(old));
        std::ranges::set_difference(fresh, after[visit.screen], std::back_inserter(missing));
        EXPECT_EQ(old, missing) << visit.screen;
        screens.GoHome();
    }
}

// Asks two things of each list: covered and uncovered, it stays where he left it; left for home
// and opened again, it is where it was at its first opening.
TEST_P(ComebackTest, ListsBeginAtTheirStartAndStayWhereThePlayerLeavesThem) {
    UIManager& screens = *UIManager::Instance();
    for (const Visit& visit : Visits(GetParam())) {
        SCOPED_TRACE(visit.screen);
        OpensWithLowLists(visit);
        // Not assumed to be 0, since a list may open at a chosen record. The next line then moves
        // each at least 0.3 away: from 0 to 0.6, from 0.5 to 0.
        const auto fresh = Places(visit.screen);
        for (const auto& [list, place] : fresh) list->OnValueChagedScrollbar(place > 0.3f ? 0 : 0.6f);
        Rest();
        // Measured and not taken to be 0.6, as a list may come to rest somewhere else than it was
        // sent.
        const auto left = Places(visit.screen);
        screens.Show("UIBook");
        Rest();
        screens.GoBack();
        Rest();
        EXPECT_EQ(Places(visit.screen), left);
        screens.GoHome();
        Opens(visit);
        EXPECT_EQ(Places(visit.screen), fresh);
        screens.GoHome();
    }
}

// He scrolls a screen's lists and presses a button, one after the other: tabs, filters, orders and all
// others.
TEST_P(ComebackTest, OtherRecordsAreShownFromTheirStart) {
    // These lead into battles, or change the records themselves.
    const std::set<std::string> left = {"OnClickEnter", "OnClickStartPvp", "uiCombatButton", "confirmBtn",
                                        "Equip"};
    // Presses each button with the lists scrolled. Afterwards a list must either stand at its
    // start or still show mostly the records it showed before.
    UIManager& screens = *UIManager::Instance();
    for (const Visit& visit : Visits(GetParam())) {
        OpensWithLowLists(visit);
        const auto buttons = screens.GetUIByName(visit.screen)->GetObject().GetAllInChildren<Button>();
        // Held as Refs, because a tap may destroy other buttons of the list; such a one reads as
        // null when its turn comes. Whether it is active is also asked only then, as earlier taps
        // change what is shown.
        for (const Ref<Button>& button : std::vector<Ref<Button>>(buttons.begin(), buttons.end())) {
            if (!button || !button->ActiveInHierarchy() || left.contains(button->Name())) continue;
            SCOPED_TRACE(visit.screen + ": " + button->Name());
            std::map<RecycleScroll*, Sight> before;
            for (const auto& [list, place] : Places(visit.screen)) {
                list->OnValueChagedScrollbar(0.6f);
                // A list that contains the button is not judged, since the tap was meant for one
                // of its own records.
                if (!button->GetObject().IsBelow(list->GetObject())) before[list] = Records(*list);
            }
            if (!EventSystem::Current()->Tap(button->GetObject())) continue;
            Rest();
            // A button that starts a battle would make the rest of the loop meaningless; its name
            // belongs in the set above.
            ASSERT_EQ(SceneManager::Current(), SceneState::LobbyScene);
            // The tap led elsewhere or opened something on top, so there is nothing to compare.
            // The screen is opened again for the buttons that remain.
            if (!InSight(visit.screen) || screens.IsOpenPopup()) {
                screens.GoHome();
                Opens(visit);
                continue;
            }
            for (const auto& [list, place] : Places(visit.screen)) {
                // At 0 a list begins at its start, whatever it shows. Lists without a record from
                // before the tap are passed over.
                if (!before.contains(list) || place == 0) continue;
                const Sight now = Records(*list);
                Sight common;
                std::ranges::set_intersection(before[list], now, std::back_inserter(common));
                // At least half of the cells must be the same as before, which leaves room for
                // single cells that the tap has changed. With five cells, three in common pass (6
                // against 5) and two fail (4 against 5).
                EXPECT_GE(common.size() * 2, now.size()) << list->Name() << " begins in its middle";
            }
        }
        screens.GoHome();
    }
}

// Rounds 0 to 6, as many as UICharacter has pages. If a screen gets more than seven entries in
// Ways, the end must grow with it, or the further ones are never opened.
INSTANTIATE_TEST_SUITE_P(Rounds, ComebackTest, testing::Range(0, 7));

}  // namespace
