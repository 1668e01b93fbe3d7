/*
 * Drives the hero screens of the running game through taps and keys: skills, try-outs,
 * collections, abilities, costumes and the book. A test usually prepares the player's data on the
 * server side with Give, Edit or Win, enters the lobby or opens a page, then taps objects by name
 * and compares the screens with the client's state. Several tests also have the server refuse a
 * request, or sign in again to see that the state held. Screens need time to settle, so Rest, Pass
 * or WaitFor stands between an action and the look at its result.
 */
#include "combat/figures/Figure.h"
#include "engine/base/Clock.h"
#include "engine/render/Camera.h"
#include "engine/storage/SaveFile.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "scenes/lobby/LobbyController.h"
#include "screens/character/HeroScreenTest.h"
#include "screens/heroes/abilities/UIAbilityBonus.h"
#include "screens/heroes/collection/UICharacterCollection.h"
#include "screens/heroes/collection/UICharacterCollectionGroup.h"
#include "screens/heroes/collection/UIPopupCharacterCollectionLevelReward.h"
#include "screens/heroes/costumes/BookCharacterCell.h"
#include "screens/heroes/costumes/SkinListCell.h"
#include "screens/heroes/costumes/UIBook.h"
#include "screens/heroes/costumes/UISkinPage.h"
#include "screens/heroes/guide/UICharacterGuide.h"
#include "server/Player.h"
#include "state/RedDotInfo.h"
#include "state/RedDotManager.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "state/helpers/HeroHelpers.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/stats/RuntimeStat.h"
#include "state/stats/SkillInfo.h"
#include "tables/PlainTables.h"
#include "tables/battle/Skill_Reinforce_Cost_Table.h"
#include "tables/battle/Skill_Table.h"
#include "tables/content/User_Ability_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/heroes/Collection_Character_Table.h"
#include "tables/screens/RedDot_Table.h"
#include "ui/lists/RecycleScroll.h"

namespace {

using shorthands::RedDots;
using shorthands::Tables;
using testing::HasSubstr;
using testing::Not;

class HeroesScreensTest : public HeroScreenTest {
protected:
    // With key 0 one lit node of this kind is enough; another key asks for that node alone. A node
    // that really had key 0 can't be asked for by itself. A kind without nodes counts as unlit.
    static bool IsLit(const std::string& tid, int key = 0) {
        const auto* nodes = RedDots().RedDotDic.Find(tid);
        return nodes && std::ranges::any_of(*nodes, [&](const auto& node) {
                   return (key == 0 || node.first == key) && node.second->Value > 0;
               });
    }
    // The screens of groups are opened by place and not by name, so the place is looked up in the
    // table's own order. An unknown name gives the number of groups, one past the last valid
    // place.
    static int PlaceOfGroup(const std::string& group) {
        const auto groups = Tables().Collection_Character_Table().GetGroupIds();
        return static_cast<int>(std::ranges::find(groups, group) - groups.begin());
    }
    // Narrows a search to one screen, for names that may occur on several. The screen has to exist
    // already, as the result is used without a check.
    static const Object& Screen(const std::string& name) {
        return UIManager::Instance()->GetUIByName(name)->GetObject();
    }
};

// Follows one skill through a refused raise, a successful one and one without materials. The label
// counts from 1 while Reinforce() counts from 0, so an untouched skill reads Lv.1 and one raise
// makes it Lv.2.
TEST_F(HeroesScreensTest, ARaisedSkillStrikesHarderAndARefusedOneStaysAsItWas) {
    const auto& row = *Hero().Row();
    // Asks the state anew at each call, so the multiplier after the raise isn't read from an
    // object kept since before it.
    const auto active = [&] { return State().GetSkillInfo(row.skill_02); };
    const auto& costs = Tables().Skill_Reinforce_Cost_Table();
    // Materials for a single raise. That the raise still succeeds after the refusal shows that the
    // refusal used nothing up, and the last tap on submit must end in the toast about missing
    // items.
    Give(costs.GetMaterialData(row.attribute, row.class_type, Consts::SKILL_CATEGORY::ActiveA, 1));
    ASSERT_TRUE(GoToLobby());
    Open(Page::Skill);
    const float before = active()->GetSkillReinforceMultiplier();
    Taps({"ActiveA"});
    // This reference is used until after the raise, so the panel must be refilled in place. If it
    // were destroyed and built again, the later checks would read a dead object.
    const Object& panel = *world.Find("skillInfo");
    EXPECT_EQ(TextOf(panel, "currentSkillLevel"), "Lv.1");

    // The refusal covers one request: the same tap goes through below without anything being
    // lifted.
    peer->Refuse("usercharacter/characterskillreinforce");
    Taps({"OnClickSubmit"});
    AcceptRefusal();
    EXPECT_EQ(TextOf(panel, "currentSkillLevel"), "Lv.1");

    EXPECT_TRUE(Tap("OnClickSubmit"));
    // A hasty second press, before the answer has had time to arrive. Its result isn't checked,
    // because the tap may find the button covered; what counts is that both presses together raise
    // the skill by one level.
    Tap("OnClickSubmit");
    Rest();
    EXPECT_TRUE(InSight("UIReinforceResultUI"));
    Taps({"About"});
    EXPECT_EQ(TextOf(panel, "currentSkillLevel"), "Lv.2");
    EXPECT_FLOAT_EQ(active()->GetSkillReinforceMultiplier(), before * 1.08f);
    // Another skill of the same hero must not have been raised along with it.
    EXPECT_EQ(State().GetSkillInfo(row.skill_04)->Reinforce(), 0);
    Taps({"OnClickSubmit"});
    ExpectToast("str_ui_chat_skill_itemplz");
    ExpectSameAfterSignIn();

    // A hero that the player doesn't have shows nothing of the last one.
    Open(Page::Skill, "CH_canna_01");
    // Neither object may be there: the check fails as soon as one of the two is found.
    EXPECT_FALSE(world.Find("skillInfo") || world.Find("ActiveA"));
}

TEST_F(HeroesScreensTest, EachSlotTellsOfItsOwnSkillAndTheBlowsCanBeRaised) {
    const auto& row = *Hero().Row();
    const auto& costs = Tables().Skill_Reinforce_Cost_Table();
    Give(costs.GetMaterialData(row.attribute, row.class_type, Consts::SKILL_CATEGORY::Normal, 1));
    ASSERT_TRUE(GoToLobby());
    Open(Page::Skill);
    using enum Consts::SKILL_CATEGORY;
    // The expected names come from the tables, through the skill that the hero's row gives for the
    // slot. A slot wired to the wrong skill fails here, without any text being written into the
    // test.
    for (const auto slot : {Normal, ActiveA, ActiveB, Special, Passive, Swap, Dash}) {
        Taps({NameOf(slot)});
        EXPECT_EQ(TextOf(*world.Find("skillInfo"), "skillNameText"),
                  ExtensionMethod::ToTableText(Tables().Skill_Table()[row.GetSkill(slot)]->str));
    }
    Taps({"Normal", "OnClickSubmit", "About"});
    EXPECT_EQ(TextOf(*world.Find("skillInfo"), "currentSkillLevel"), "Lv.2");
    EXPECT_EQ(State().GetSkillInfo(row.skill_01)->Reinforce(), 1);

    // A look at something else doesn't close it.
    LooksElsewhere();
    // The panel survives a look elsewhere with its skill still chosen, whereas opening the page
    // anew below starts with no skill chosen.
    EXPECT_EQ(Says("skillInfo", "currentSkillLevel"), "Lv.2");
    Open(Page::Skill);
    EXPECT_FALSE(world.Find("skillInfo"));
}

// Equipment raises blows and active skills. The swap skill goes along with one of them; passives get nothing.
TEST_F(HeroesScreensTest, ExtraLevelsAreShownForTheSkillsThatHaveThemInBattle) {
    // Being constexpr, the name can be used in the lambda below without a capture.
    constexpr const char* sinsi = "CH_sinsi_01";
    Edit([](server::Player& player) { player.AddHero(sinsi); });
    Open(Page::Skill, sinsi);
    const auto& row = *Hero(sinsi).Row();
    // Both skills get three extra levels directly in the state. The swap slot must show the +3
    // that was put on skill_swap_reinforce, while the passive, though it was given the same three,
    // must stay at a plain Lv.1.
    for (const std::string& tid : {row.skill_passive, row.skill_swap_reinforce})
        State().GetSkillInfo(tid)->IncreaseSkillLevel("set", 3);
    Taps({"Swap", "Numbers"});
    const Object& panel = *world.Find("skillInfo");
    EXPECT_EQ(TextOf(panel, "currentSkillLevel"), "Lv.1<color=#4affd7>+3</color>");
    EXPECT_THAT(TextOf(panel, "valueText"), HasSubstr("+"));
    Taps({"Passive"});
    EXPECT_EQ(TextOf(panel, "currentSkillLevel"), "Lv.1");
    EXPECT_THAT(TextOf(panel, "valueText"), Not(HasSubstr("+")));
}

// Of some heroes only the hits say how much energy they bring.
TEST_F(HeroesScreensTest, EveryNormalAttackTellsOfItsEnergy) {
    Edit([](server::Player& player) { player.AddHero("CH_zivuve_01"); });
    // The first pair sets the element type, which lets the second be written in bare braces. The
    // second hero is the one whose energy has to be gathered from the hits, and it may be a
    // fraction.
    for (const auto& [hero, energy] : {std::pair(Noa, "3"), {"CH_zivuve_01", "1.5"}}) {
        Open(Page::Skill, hero);
        Taps({"Normal"});
        EXPECT_EQ(TextOf(*world.Find("skillInfo"), "costValueText"), energy);
    }
}

TEST_F(HeroesScreensTest, ASkillWithoutNumbersShowsItsWordsOnly) {
    constexpr const char* dedoze = "CH_dedoze_01";
    Edit([](server::Player& player) { player.AddHero(dedoze); });
    Open(Page::Skill, dedoze);
    // The numbers are chosen on a skill that has them, and then a passive without any is opened.
    // It must fall back to its words and hide the button for numbers.
    Taps({"ActiveA", "Numbers", "Passive"});
    EXPECT_TRUE(world.Find("skillDescText"));
    EXPECT_FALSE(world.Find("skillInfo")->FindDescendant("Numbers")->ActiveSelf());
    // The fallback must not overwrite the player's choice: back on a skill with numbers, they show
    // again without another tap on the button.
    Taps({"ActiveA"});
    EXPECT_TRUE(world.Find("skillDetailLayer")) << "the numbers are no longer chosen";
}

TEST_F(HeroesScreensTest, AnAimThatWasSavedHoldsInBattleAfterARestart) {
    using Aim = Consts::SKILL_ACTION_TYPE;
    // Called only where an aim must have been saved. The checks for nothing saved ask the
    // container itself whether it is empty.
    const auto aim = [&] { return Hero().CustomeSkillKey[CharacterState::Skill2][0].SkillActionType; };
    Open(Page::Skill);
    // The window is left in three ways: by its close button, by the back key and by saving. Only
    // the last may change the hero, though an aim was picked each time.
    Taps({"ActiveA", "ShowCustomeSkillSettingPopup", "TimeStop", "OnClickCloseAim"});
    EXPECT_TRUE(Hero().CustomeSkillKey.empty()) << "it wasn't saved";
    Taps({"ShowCustomeSkillSettingPopup", "TimeStop"});
    Back();
    EXPECT_TRUE(Hero().CustomeSkillKey.empty()) << "the back key closes the window alone";
    Taps({"ShowCustomeSkillSettingPopup", "Manual", "Save"});
    EXPECT_EQ(aim(), Aim::manual);

    SignInAgain();
    // Directly after the sign-in the hero carries no aim yet. It must be back by the time the
    // battle has its first player, so this check and the last one enclose the moment of loading.
    EXPECT_TRUE(Hero().CustomeSkillKey.empty());
    // The team is put together by hand with one hero in the first place, so that player 0 of the
    // battle is the hero whose aim was saved.
    State().OrganizationInfo.SelectedTeam = std::make_shared<SarnTeamData>();
    State().OrganizationInfo.SelectedTeam->SarnInfos.at(0) = State().CharacterInfo.GetSarn(Noa);
    State().OnEnterDungeon("stage_main_01_01", {}, true);
    ASSERT_TRUE(WaitFor(
        [] { return GameManager::CurrentBattle() && GameManager::CurrentBattle()->TryGetPlayer(0); }));
    EXPECT_EQ(aim(), Aim::manual);
}

// Budle's skills begin with the press, and so do Daduvor's first and Shion's second.
TEST_F(HeroesScreensTest, TimeStopsOnlyForSkillsThatAreAimed) {
    Edit([](server::Player& player) {
        for (const char* hero : {"CH_budle_01", "CH_daduvor_01", "CH_shion_01"})
            if (!player.Owns(hero)) player.AddHero(hero);
    });
    // Reads whether the button for stopping time can be pressed, and does so before Back, which
    // closes the window. Closing it also leaves the page ready for the next hero.
    const auto offers = [&](const char* hero, const char* skill) {
        Open(Page::Skill, hero);
        Taps({skill, "ShowCustomeSkillSettingPopup"});
        const bool isOpen = world.Find("Aim")->FindDescendant("TimeStop")->Get<CanvasGroup>()->interactable;
        Back();
        return isOpen;
    };
    EXPECT_TRUE(offers(Noa, "ActiveA"));
    EXPECT_FALSE(offers("CH_budle_01", "ActiveA"));
    EXPECT_FALSE(offers("CH_daduvor_01", "ActiveA"));
    // Two skills of one hero give different answers, so the choice has to be made by skill and not
    // by hero.
    EXPECT_TRUE(offers("CH_daduvor_01", "ActiveB"));
    EXPECT_FALSE(offers("CH_shion_01", "ActiveB"));
}

TEST_F(HeroesScreensTest, ATryOutIsFoughtAtTheChosenBreakthroughAndPaysOnce) {
    const auto& guides = Tables().Character_Guide_Table().DataArray();
    // The way back from a try-out must lead to the hero whose stage was fought. The last guide is
    // taken because a screen that simply opened at its first hero would fail the check of the
    // name.
    UIManager::Instance()->GoContent(guides.back().guide_stage);  // as after a try-out
    Rest();
    EXPECT_EQ(Says("Portrait", "nameTmp"), ExtensionMethod::ToTableText("str_" + guides.back().tid));
    const auto place = std::ranges::find(guides, Noa, &Character_Guide_TableData::tid) - guides.begin();
    UIManager::Instance()->Show<UICharacterGuide>({{UIOption::Index, static_cast<int>(place)}});
    Rest();
    Taps({"Level"});
    Back();
    EXPECT_TRUE(InSight("UICharacterGuide")) << "the back key closes the choice alone";
    // The choice of level is left open while other screens come and the player goes home. When the
    // guide is shown again the choice must be closed, not left over from the last visit.
    Taps({"Level"});
    UIManager::Instance()->Show("UIInventory");
    UIManager::Instance()->GoHome();
    UIManager::Instance()->Show<UICharacterGuide>({{UIOption::Index, static_cast<int>(place)}});
    Rest();
    EXPECT_FALSE(Screen("UICharacterGuide").Find("uICharacterGuideBreakPopup/alertInfo")->ActiveSelf());
    Taps({"Level", "Level3", "OnClickOk"});
    EXPECT_EQ(TextOf(Screen("UICharacterGuide"), "breakthrouhTMP"), "03");
    // A dish left from an earlier battle must not come along to the try-out; entering clears it at
    // once, before the battle has loaded.
    State().AccountInfo.SelectedCookItemTid = "i_cook_noodles_01";  // as after another battle
    EXPECT_TRUE(Tap("OnClickEnter"));
    EXPECT_EQ(State().AccountInfo.SelectedCookItemTid, "");

    ASSERT_TRUE(WaitFor([] { return InSight("UIPopupCharacterIntroduction"); }));
    Pass(1);
    EXPECT_EQ(Clock::TimeScale(), 0);
    // The level picked in the guide has to arrive at the hero who fights: 3 here, as the guide
    // showed 03.
    EXPECT_EQ(State().OrganizationInfo.GetTeam()->Heroes().front()->Breakthrough(), 3);
    EXPECT_TRUE(Tap("Fight"));
    CombatControllerBase& battle = *GameManager::CurrentBattle();
    ASSERT_TRUE(WaitFor([&] { return battle.CanUseController(); }));
    // Pressing the key to walk turns automatic control off, which tells whether keys reach the
    // fight. The lambda never turns it on again, so the check that keys are held back has to come
    // before the one that they get through.
    const auto walks = [&] {
        PressKey(KeyCode::D);
        return battle.AutoControllMode() == AutoControllState::AutoOff;
    };
    EXPECT_TRUE(Tap("characterGuideButton"));
    EXPECT_FALSE(walks()) << "the fight waits behind the introduction";
    PressKey(KeyCode::Escape);
    EXPECT_TRUE(walks());
    PressKey(KeyCode::T);
    // The condition runs again and again until the result appears, so the introduction is watched
    // for throughout the fight. The battle is checked before its monsters are weakened, since
    // there may be none at that moment.
    ASSERT_TRUE(WaitFor(
        [] {
            EXPECT_FALSE(InSight("UIPopupCharacterIntroduction")) << "once is enough";
            if (GameManager::CurrentBattle()) WeakenMonsters();
            return InSight("UIResult");
        },
        300));
    EXPECT_GT(Clock::TimeScale(), 0);
    EXPECT_EQ(State().GetAmount("i_piece_CH_noa_01"), 10);
    EXPECT_TRUE(UICharacterGuide::IsRewardReceived(Noa));
    ExpectSameAfterSignIn();

    ASSERT_TRUE(GoToLobby());
    UIManager::Instance()->Show<UICharacterGuide>({{UIOption::Index, static_cast<int>(place)}});
    Rest();
    const auto& kind = *Tables().RedDot_Table().TryGetData(UICharacterGuide::TabDot);
    // The dot of this hero's place is out, but the kind as a whole is still lit by other heroes
    // whose reward waits. Without the key both checks would ask the same question.
    EXPECT_FALSE(IsLit(kind.tid, RedDotManager::KeyOf(kind, static_cast<int>(place), 0)));
    EXPECT_TRUE(IsLit(kind.tid));
    Taps({"OnClickEnter"});
    EXPECT_TRUE(InSight("UIPopupAlert"));
}

TEST_F(HeroesScreensTest, AGroupRewardsOnceAndARefusedClaimCanBeRepeated) {
    EXPECT_FALSE(IsLit("reddot_menu_collection"));
    // The won stage brings the hero who makes the group's reward due, which is why the dot is out
    // before and lit after.
    Win({"stage_main_01_01"});
    ASSERT_TRUE(GoToLobby());
    ASSERT_TRUE(State().CharacterInfo.GetSarn("CH_canna_01"));
    EXPECT_TRUE(IsLit("reddot_menu_collection"));

    UIManager::Instance()->Show<UICharacterCollectionGroup>({{UIOption::Index, PlaceOfGroup("threads")}});
    Rest();
    Taps({"OnClickCollectionLevelReward"});
    peer->Refuse("userreward/receivecollection");
    Taps({"OnClickReceiveAll"});
    AcceptRefusal();
    // Counted after the refusal, so the 50 must come from the repeated claim. A third tap must
    // leave the amount at jade + 50 and not make it jade + 100.
    const int jade = State().GetAmount("i_cash");
    Taps({"OnClickReceiveAll"});
    EXPECT_EQ(State().GetAmount("i_cash"), jade + 50);
    // The list of rewards may lie over the button. It is closed if it shows, so that the next tap
    // really reaches the claim.
    if (InSight("UIRewardList")) UIManager::Instance()->GetUIByName("UIRewardList")->Close();
    Taps({"OnClickReceiveAll"});
    EXPECT_EQ(State().GetAmount("i_cash"), jade + 50);
    EXPECT_FALSE(IsLit("reddot_menu_collection"));
    ExpectSameAfterSignIn();
}

TEST_F(HeroesScreensTest, ListsOfGroupsStayWhereThePlayerWas) {
    Win({"stage_main_01_01"});
    Edit([](server::Player& player) {
        for (const char* hero : {Noa, "CH_canna_01", "CH_shion_01"}) player.Hero(hero).Set("B", 9);
    });
    ASSERT_TRUE(GoToLobby());
    // Both screens name their list alike, so the list is looked up within a given screen.
    const auto list = [](const char* screen) { return Sees("recycleScroll", screen)->Get<RecycleScroll>(); };
    const auto placeOf = [&](const char* screen) {
        return list(screen)->ContentRect()->AnchoredPosition().y;
    };

    UIManager::Instance()->Show<UICharacterCollection>();
    Rest();
    list("UICharacterCollection")->FocusLine(1);
    const float groups = placeOf("UICharacterCollection");
    // Makes sure that the list has moved from its top. Otherwise the comparison at the end would
    // hold even if the place were forgotten.
    EXPECT_GT(groups, 0);
    UIManager::Instance()->Show<UICharacterCollectionGroup>({{UIOption::Index, PlaceOfGroup("threads")}});
    Rest();
    Taps({"OnClickCollectionLevelReward"});
    constexpr const char* rewards = "UIPopupCharacterCollectionLevelReward";
    list(rewards)->FocusLine(4);
    const float steps = placeOf(rewards);
    EXPECT_GT(steps, 0);
    const auto cells = Screen(rewards).GetAllInChildren<CharacterCollectionLevelRewardCell>(false);
    // Cells are found by the data they show and not by their order among the children, since a
    // recycled cell can stand for different lines as the list scrolls.
    const auto fifth = std::ranges::find(cells, 5, &ScrollCell::DataIndex);
    ASSERT_NE(fifth, cells.end());
    const Object& step = (*fifth)->GetObject();
    // Goes against its name: this object is off while the step can still be claimed and comes on
    // once it has been.
    EXPECT_FALSE(step.Find("receivableObject")->ActiveSelf());
    // Taps the button of this very cell, as other steps have a Claim button too.
    EXPECT_TRUE(EventSystem::Current()->Tap(*step.Find("Claim")));
    Rest();
    EXPECT_TRUE(step.Find("receivableObject")->ActiveSelf()) << "nothing is left to collect there";
    // Claiming refreshes the step but must not send the list back to its top.
    EXPECT_EQ(placeOf(rewards), steps);

    // The list of rewards is named first because it comes up over the other window; each is closed
    // only if it shows.
    for (const char* screen : {"UIRewardList", rewards})
        if (InSight(screen)) UIManager::Instance()->GetUIByName(screen)->Close();
    Taps({"OnClickBack"});
    EXPECT_EQ(placeOf("UICharacterCollection"), groups);
}

TEST_F(HeroesScreensTest, MissionsOfAHeroAreClaimedTogetherAndTheirDotsGo) {
    Edit([](server::Player& player) { player.Hero(Noa).Set("L", 30), player.Hero(Noa).Set("B", 1); });
    ASSERT_TRUE(GoToLobby());
    UIManager::Instance()->Show<UICharacterCollectionGroup>({{UIOption::Index, PlaceOfGroup("valley")}});
    Rest();
    Taps({"Hero2"});
    EXPECT_TRUE(IsLit("reddot_collection_group_character_mission_reward"));
    const int jade = State().GetAmount("i_cash");
    Taps({"OnClickAllCollectioReward"});
    // Claiming all on the first tab brings 2 * 5 = 10. The breakthrough tab adds 10 of its own
    // below, 20 in total, and the dot is checked only after both.
    EXPECT_EQ(State().GetAmount("i_cash"), jade + 2 * 5);
    if (InSight("UIRewardList")) UIManager::Instance()->GetUIByName("UIRewardList")->Close();
    Rest();
    Taps({"BreakthroughTab", "Claim"});
    EXPECT_EQ(State().GetAmount("i_cash"), jade + 2 * 5 + 10);
    EXPECT_FALSE(IsLit("reddot_collection_group_character_mission_reward"));
    ExpectSameAfterSignIn();
}

TEST_F(HeroesScreensTest, AbilitiesStrengthenTheirAttributeAndCanBeTakenBack) {
    Edit([](server::Player& player) { player.Data("ability").Set("point", 5); });
    ASSERT_TRUE(GoToLobby());
    const auto attack = [](const char* hero) { return Hero(hero).RuntimeStat->Current_Attack(); };
    // Two heroes of different attributes: one must grow stronger through the blue ability, the
    // other serves as the measure that nothing else changed.
    const float blue = attack(Noa), red = attack("CH_vidovi_01");
    UIManager::Instance()->Show<UIAbilityBonus>();
    Rest();
    Taps({"Blue", "OnClickPlus", "OnClickPlus"});
    // Points that are laid out but not yet used must outlast a look at something else; the use
    // below still spends both.
    LooksElsewhere();
    EXPECT_TRUE(Tap("OnClickUsePoint"));
    Tap("OnClickUsePoint");
    Rest();
    // Two quick presses may send only one request. Two of the 5 points are spent, which leaves
    // 3/5.
    EXPECT_EQ(peer->CountOf("userdata/abilityactive"), 1);
    Taps({"Ok"});
    EXPECT_EQ(TextOf(Screen("UIAbilityBonus"), "pointTmp"), "3/5");
    EXPECT_GT(attack(Noa), blue);
    EXPECT_EQ(attack("CH_vidovi_01"), red);
    ExpectSameAfterSignIn();

    ASSERT_TRUE(GoToLobby());
    UIManager::Instance()->Show<UIAbilityBonus>();
    Rest();
    Taps({"OnClickResetPopupButton", "OnClickOk"});
    EXPECT_EQ(Says("UIAbilityResult", "Title"), "Points returned");
    EXPECT_EQ(Says("UIAbilityResult", "returnedPointTmp"), "2");
    Taps({"Ok"});
    EXPECT_EQ(TextOf(Screen("UIAbilityBonus"), "pointTmp"), "5/5");
    // Compared exactly: taking the points back must restore the very same attack and not one that
    // is merely close to it.
    EXPECT_EQ(attack(Noa), blue);
}

TEST_F(HeroesScreensTest, ACostumeIsWornInTheLobbyInListsAndInBattle) {
    Give({{"i_costume_noa_rain", 1}});
    ASSERT_TRUE(GoToLobby());
    const auto lobbyModel = [] { return LobbyController::Instance()->Character()->Name(); };
    EXPECT_EQ(lobbyModel(), "FAB_MODEL_CH_noa_01");
    // Puts on the costume at the given place in the list, where 0 is the hero's usual look and 1
    // the rain costume. The time let pass at the end gives the lobby the chance to change its
    // model.
    const auto wear = [&](int place) {
        UIManager::Instance()->Show<UISkinPage>({{UIOption::Tid, Noa}});
        Rest();
        for (SkinListCell* cell : world.FindComponents<SkinListCell>())
            if (cell->DataIndex() == place) cell->OnClickSkinCell();
        Taps({"confirmBtn"});
        Back();
        Pass(1);
    };
    wear(1);
    EXPECT_EQ(Hero().CostumeTid, "costume_CH_noa_rain");
    EXPECT_EQ(lobbyModel(), "FAB_MODEL_CH_noa_rain");
    // Pictures follow the costume by name: the hero's part CH_noa_01 becomes CH_noa_rain and the
    // rest of the key stays.
    EXPECT_EQ(ExtensionMethod::ToCostumeKey("IC_CH_noa_01_square_01", Noa), "IC_CH_noa_rain_square_01");
    ExpectSameAfterSignIn();

    // From the hero's own screen the way back leads there, and then to the lobby's hero.
    ASSERT_TRUE(GoToLobby());
    Open(Page::Info, "CH_shion_01");
    Taps({"OnClickSkinButton"});
    EXPECT_TRUE(InSight("UISkinPage"));
    Back();
    EXPECT_TRUE(InSight("UICharacter") && !InSight("UISkinPageBG"));
    // While a hero's screen is open the lobby's model is that hero. Leaving it must bring back the
    // lobby's own hero, still in the costume.
    EXPECT_EQ(lobbyModel(), "FAB_MODEL_CH_shion_01");
    Back();
    Pass(1);
    EXPECT_EQ(lobbyModel(), "FAB_MODEL_CH_noa_rain");

    wear(0);
    EXPECT_EQ(lobbyModel(), "FAB_MODEL_CH_noa_01");
    wear(1);
    State().OrganizationInfo.SelectedTeam = std::make_shared<SarnTeamData>();
    State().OrganizationInfo.SelectedTeam->SarnInfos.at(0) = State().CharacterInfo.GetSarn(Noa);
    State().OnEnterDungeon("stage_main_01_01", {}, true);
    ASSERT_TRUE(WaitFor(
        [] { return GameManager::CurrentBattle() && GameManager::CurrentBattle()->TryGetPlayer(0); }));
    // In battle the costume is told by the colour of the figure's coat, so this value has to match
    // the rain costume's look.
    const Colour yellow = *Colour::Parse("#F5C838");
    EXPECT_EQ(
        GameManager::CurrentBattle()->TryGetPlayer(0)->GetInChildren<Figure>()->Whole().colours.Get("coat"),
        yellow);
}

TEST_F(HeroesScreensTest, FromCostumesTheMenuLeadsToOtherHeroes) {
    // Kept to compare identity: the costume page makes another camera the main one. Going on to
    // another hero must hand the lobby's camera back, and returning to the costumes must take it
    // away again.
    const Camera* lobbyCamera = Camera::Main();
    Open();
    Taps({"OnClickSkinButton"});
    EXPECT_NE(Camera::Main(), lobbyCamera);
    Open(Page::Limit, "CH_shion_01");
    EXPECT_FALSE(InSight("UISkinPageBG"));
    EXPECT_EQ(Camera::Main(), lobbyCamera);
    Back();
    EXPECT_TRUE(InSight("UISkinPage") && InSight("UISkinPageBG"));
    EXPECT_NE(Camera::Main(), lobbyCamera);
}

// As from the season pass of a hero who hasn't come yet.
TEST_F(HeroesScreensTest, ACostumeWaitsForItsHero) {
    Give({{"i_costume_canna_spring", 1}});
    ASSERT_TRUE(GoToLobby());
    Open(Page::Info, "CH_canna_01");
    Taps({"OnClickSkinButton"});
    for (SkinListCell* cell : world.FindComponents<SkinListCell>())
        if (cell->DataIndex() == 1) cell->OnClickSkinCell();
    // The tap itself is accepted, but instead of putting the costume on it brings a toast, and the
    // page stays open.
    EXPECT_TRUE(Tap("confirmBtn"));
    Frames(2);
    ExpectToast("str_ui_costume_errer_03");
    EXPECT_TRUE(InSight("UISkinPage"));
}

TEST_F(HeroesScreensTest, TheBookListsEveryHero) {
    UIManager::Instance()->Show<UIBook>();
    Rest();
    EXPECT_EQ(world.FindComponents<BookCharacterCell>().front()->Scroll() != nullptr, true);
    int heroes = 0;
    // The list holds cells only for the lines near the view, so it is dragged along while the
    // highest index is kept: index 38 means 39 heroes. Ten drags have to reach the end, and both
    // numbers need another look when heroes are added.
    for (int lines = 0; lines < 10; ++lines) {
        for (const BookCharacterCell* cell : world.FindComponents<BookCharacterCell>())
            heroes = std::max(heroes, cell->DataIndex() + 1);
        Drag({1400, 200}, {1400, 900});
    }
    EXPECT_EQ(heroes, 39);

    auto& list = *world.FindComponent<UIBookCharacterList>();
    list.OnClickClose();
    list.Show("", false);
    // Opened this way the list must not start with its first entry chosen; opened for a type of
    // item below, it must, and the cell has to show it.
    EXPECT_FALSE(list.FirstData()->Selected);
    list.Show(Consts::ITEM_TYPE::equip_01);
    EXPECT_TRUE(list.ActiveSelf() && list.GetItemCellByIndex(0)->Selected());
}

}  // namespace
