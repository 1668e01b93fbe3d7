/*
 * Checks the pages of UICharacter other than plain levelling: breakthrough, tuning, equipment,
 * skills, affection, and what they show for heroes the player does not own. Tests set up the
 * account through Edit, Give or GiveAndOpen, act by taps and compare the screen with Hero(),
 * State() and the requests counted by peer. A recurring pattern is to refuse a request, confirm
 * the message and see that nothing was lost. Tuning runs and sounds depend on time, so there the
 * order of taps and Pass() matters.
 */
#include "screens/character/HeroScreenTest.h"

#include "core/audio/AudioManager.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "scenes/lobby/LobbyController.h"
#include "scenes/lobby/hero/TouchAreaController.h"
#include "state/items/AllEquipInfo.h"
#include "state/items/EquipInfo.h"
#include "tables/TableManager.h"
#include "tables/heroes/CharacterRows.h"
#include "tables/heroes/Character_Awakening_Table.h"
#include "tables/heroes/Character_Breakthrough_Table.h"
#include "ui/panels/StatText.h"

#include <gmock/gmock.h>

namespace {

using Consts::ITEM_TYPE;

class HeroPagesTest : public HeroScreenTest {
protected:
    // The goods are given before the way to the lobby, and the page is opened last. ASSERT_TRUE
    // needs a void function and leaves only this helper: on failure the page is not opened, but
    // the calling test goes on.
    void GiveAndOpen(const server::Goods& goods, Page page) {
        Give(goods);
        ASSERT_TRUE(GoToLobby());
        Open(page);
    }
};

TEST_F(HeroPagesTest, PiecesPayForABreakthroughThatOpensATuningOption) {
    const int opensAt = TableManager::Instance()->Character_Breakthrough_Table().GetSlotUnlockBreakthrough(0);
    // The rest of the test is built on this number from the table: 25 pieces are meant to pay for
    // two breakthroughs and not for a third.
    ASSERT_EQ(opensAt, 2);
    GiveAndOpen({{Hero().Row()->str_item_piece_tid, 25}}, Page::Limit);
    const float whole = world.Find("Pivot")->GetTransform().LocalScale().x;
    // Chooses stones in place of pieces. The player is short of them, so a toast appears, and the
    // count of requests further down shows that this attempt was never sent.
    Taps({"OnClickQuickSelectButton", "matStoneCell", "OnClickLimitBreak"});
    ExpectToast("str_ui_stage_failed_enoughmaterials");
    Back();
    // The level is checked while the result is still open. The first Back() closes that result,
    // the second the selection, so the next round can open it afresh.
    for (int level = 1; level <= opensAt; ++level) {
        Taps({"OnClickQuickSelectButton", "OnClickLimitBreak"});
        EXPECT_EQ(Hero().Breakthrough(), level);
        Back();
        Back();
    }
    EXPECT_EQ(peer->CountOf("usercharacter/breakthrough"), opensAt);
    EXPECT_NEAR(world.Find("Pivot")->GetTransform().LocalScale().x, whole, 0.1f) << "the whole totem is seen";
    EXPECT_FALSE(Hero().IsBreakthroughAble());
    Open().Close();
    Rest();
    // With the pieces used up no breakthrough is possible, so the lobby's button may not show its
    // red dot any more.
    EXPECT_FALSE(world.Find("OnClickCharacter")->Find("RedDot")->GetInChildren<Image>(false));
    // The second breakthrough fills the first option only; the next one stays empty.
    EXPECT_FALSE(Hero().GetRebalanceOption(0)->IsEmpty());
    EXPECT_TRUE(Hero().GetRebalanceOption(1)->IsEmpty());
    ExpectSameAfterSignIn();
}

TEST_F(HeroPagesTest, AfterTheLastBreakthroughNoOtherIsOffered) {
    // Ten is the last breakthrough: at 9 the button is there, at 10 it is gone. The loop ends with
    // 10, which the list below relies on to show "MAX" in place of a number of pieces.
    for (const int level : {9, 10}) {
        Edit([&](server::Player& player) { player.Hero(Noa).Set("B", level); });
        Open(Page::Limit);
        EXPECT_EQ(world.Find("OnClickQuickSelectButton") != nullptr, level == 9);
    }
    Edit([](server::Player& player) { player.Hero(Noa).Set("L", 2); });  // she stands first in the list
    UIManager::Instance()->Show("UICharacterListViewer");
    Rest();
    Taps({"includeHaveCharacterButton"});
    EXPECT_EQ(Says("scroll", "pieceCountText"), "MAX");
}

// Awakening and breakthrough go through the same steps: refused, nothing changed, the same button
// once more, and then the result.
TEST_F(HeroPagesTest, WhatTheServerRefusesCostsNothingAndCanBeTriedAgain) {
    Edit([](server::Player& player) {
        player.Hero(Noa).Set("L", 20);
        player.Grant({{"i_char_breakthrough_01", 10}, {"i_gold", 100'000}});
        // Grants exactly what the table asks for the first awakening, which level 20 makes
        // possible.
        for (const auto& [tid, count] : TableManager::Instance()->Character_Awakening_Table().GetMaterialData(
                 Hero().GetCharacterClassType(), Hero().GetAttribute(), 0))
            player.Grant(tid, count);
    });
    ASSERT_TRUE(GoToLobby());
    const int gold = State().GetAmount("i_gold");
    for (const auto& [page, request, button] :
         {std::tuple{Page::Awaken, "usercharacter/awakening", "OnClickAwaken"},
          std::tuple{Page::Limit, "usercharacter/breakthrough", "OnClickLimitBreak"}}) {
        Open(page);
        if (page == Page::Limit) Taps({"OnClickQuickSelectButton"});
        peer->Refuse(request);
        Taps({button});
        AcceptRefusal();
        EXPECT_FALSE(InSight("UIReinforceResultUI"));
        // The sum covers both values because the rounds build on each other: 0 after the refused
        // awakening, and 1 after the refused breakthrough, as the awakening from the first round
        // is already there.
        EXPECT_EQ(Hero().Awakening + Hero().Breakthrough(), page == Page::Awaken ? 0 : 1);
        Taps({button});
        EXPECT_TRUE(InSight("UIReinforceResultUI"));
        Back();
    }
    EXPECT_LT(State().GetAmount("i_gold"), gold);
    Taps({"OnClickHome"});
    EXPECT_TRUE(InSight("UILobby"));
    ExpectSameAfterSignIn();
}

TEST_F(HeroPagesTest, ABreakthroughLeftOpenIsNeverPaidForAnotherHero) {
    GiveAndOpen({{"i_char_breakthrough_01", 100}}, Page::Limit);
    Taps({"OnClickQuickSelectButton"});
    // Switches to a hero the player doesn't own while the selection is open. If it stayed, its
    // button would still offer a payment chosen for Noa.
    UIManager::Instance()->GetUI<UICharacter>()->OnClickInfoCharacterCell("CH_canna_01");
    EXPECT_FALSE(world.Find("OnClickLimitBreak"));
    EXPECT_FALSE(world.Find("Slot1"));
    EXPECT_FALSE(world.Find("OnClickQuickSelectButton"));
    Open(Page::Equip, "CH_canna_01");
    EXPECT_FALSE(world.Find("OnClickShowRecommendPopupButton"));
    Open(Page::Equip);
    EXPECT_TRUE(world.Find("OnClickShowRecommendPopupButton"));
}

TEST_F(HeroPagesTest, ARunOfTuningEndsWhenItIsRefusedOrLeftAndTheNextOneStarts) {
    Edit([](server::Player& player) { player.Hero(Noa).Set("B", 1); });
    Give({{Hero().Row()->str_item_piece_tid, 100}, {"i_equip_option_change_01", 50}});
    // Going from 1 to 2 through the session makes the server roll the first option itself. The
    // edit below keeps the rolled kind and changes only its value to 0.9.
    ASSERT_TRUE(Await(Session().BreakthroughCharacter(Noa, 2, "")));
    Edit([](server::Player& player) {
        const std::string kind = player.Hero(Noa).TextList("CO1").at(0);
        player.Hero(Noa).Set("CO1", server::JsonArray{kind, 0.9});
    });
    ASSERT_TRUE(GoToLobby());
    Open(Page::rebalance);
    // The second slot has no option yet, so tapping it opens nothing.
    Taps({"Slot2"});
    EXPECT_FALSE(world.Find("rebalanceMainPopup"));
    Taps({"Slot1"});
    Slider& wish = *world.Find("targetOptionSlider")->Get<Slider>();
    EXPECT_FLOAT_EQ(wish.Value(), 0.9f) << "no run ends with less than the hero has";
    // Nothing is as good as the best roll.
    wish.SetValue(1);
    // Counts the rolls by what is missing from the 50 items. Over the four runs it reads 1, 2, 5
    // and 6.
    const auto rolls = [&] { return 50 - State().GetAmount("i_equip_option_change_01"); };
    // A run starts out as one roll, and two taps on plus make it three.
    const auto startThree = [&] { Taps({"OnClickPlus", "OnClickPlus", "OnClickSubmitButton"}); };

    startThree();
    EXPECT_TRUE(world.Find("rebalanceProgressPopup"));
    // Set after the run has started, so the first roll is already through and the second is
    // refused. One item is spent, and the run ends without a result.
    peer->Refuse("usercharacter/changecharacteroption");
    Pass(1.5f);
    Settle();
    AcceptRefusal();
    EXPECT_EQ(rolls(), 1);
    EXPECT_FALSE(world.Find("rebalanceProgressPopup"));
    EXPECT_FALSE(InSight("UIEquipReinforceResultUI"));

    startThree();
    // Leaves the page right after the start. The roll already sent still counts, but no other may
    // follow and no result may pop up over the other page.
    UIManager::Instance()->GetUI<UICharacter>()->OnClickTabMenu(Page::Info, true);
    Pass(3);
    EXPECT_EQ(rolls(), 2);
    EXPECT_FALSE(InSight("UIEquipReinforceResultUI"));

    Open(Page::rebalance);
    Taps({"Slot1"});
    world.Find("targetOptionSlider")->Get<Slider>()->SetValue(1);
    // Left alone, the run makes all three rolls, from 2 to 5, because a wish of 1 does not let it
    // end early.
    startThree();
    Pass(3);
    EXPECT_EQ(rolls(), 5);
    EXPECT_TRUE(InSight("UIEquipReinforceResultUI"));

    // The back key closes the result, and then it stops a run.
    PressKey(KeyCode::Escape);
    startThree();
    PressKey(KeyCode::Escape);
    Pass(3);
    // Stopped by the key, the run has made one roll. Unlike a run that was left or refused, it
    // still shows its result.
    EXPECT_EQ(rolls(), 6);
    EXPECT_TRUE(InSight("UIEquipReinforceResultUI"));
}

TEST_F(HeroPagesTest, TuningGoesOnWithWhatWasChosenAndBrought) {
    // Two breakthroughs open the first slot, and the option starts at 0.4 so that a better roll
    // can be told from the old value.
    Edit([](server::Player& player) {
        player.Hero(Noa).Set("B", 2);
        player.Hero(Noa).Set("CO1", server::JsonArray{"tuning_hp", 0.4});
        player.Grant({{"i_equip_option_change_03", 3}});
    });
    ASSERT_TRUE(GoToLobby());
    Open(Page::rebalance);
    Taps({"Slot1", "KeepValue"});
    // The reference is used again after visits elsewhere and after the roll, so the slider has to
    // remain the same object throughout.
    const Slider& wish = *world.Find("targetOptionSlider")->Get<Slider>();
    const auto looksElsewhere = [&] {
        LooksElsewhere();
        EXPECT_TRUE(Sees("Mark", "KeepValue"));
    };
    looksElsewhere();
    Taps({"OnClickSubmitButton"});
    EXPECT_TRUE(InSight("UIEquipReinforceResultUI"));
    Back();
    const float roll = Hero().GetRebalanceOption(0)->GetBaseValue();
    EXPECT_GT(roll, 0.5f);
    // The wish moves up to the value just rolled, since the hero now has it, and must still be
    // there after another look elsewhere.
    EXPECT_EQ(wish.Value(), roll);
    looksElsewhere();
    EXPECT_EQ(wish.Value(), roll);
    // The first step back closes only the tuning window and leaves the hero's screen open.
    Back();
    EXPECT_FALSE(world.Find("rebalanceMainPopup"));
    EXPECT_TRUE(InSight("UICharacter"));
}

TEST_F(HeroPagesTest, WhatIsChosenOnAPageStaysForItsHeroAsLongAsTheScreenIsOpen) {
    // Both heroes get an open slot with an option, so the same button works for either of them on
    // the tuning page.
    for (const char* hero : {Noa, "CH_shion_01"})
        Edit([&](server::Player& player) {
            player.Hero(hero).Set("B", 2);
            player.Hero(hero).Set("CO1", server::JsonArray{"tuning_hp", 0.4});
        });
    ASSERT_TRUE(GoToLobby());
    // Each entry holds a page, the button that makes a choice there, and the object that can be
    // seen only while the choice stands.
    for (const auto& [page, button, chosen] : {std::tuple{Page::Growth, "OnClickAutoSelect", "removeButton"},
                                               {Page::Skill, "ActiveA", "skillInfo"},
                                               {Page::LikeAbility, "VoiceTab", "voiceLayer"},
                                               {Page::rebalance, "Slot1", "rebalanceMainPopup"}}) {
        SCOPED_TRACE(NameOf(page));
        const auto isChosen = [&] { return Sees(chosen, "UICharacter") != nullptr; };
        UICharacter& screen = Open(page);
        TapsIn("UICharacter", button);
        LooksElsewhere();
        EXPECT_TRUE(isChosen());
        // A choice belongs to one hero: after the switch it must not be seen, though the second
        // hero can make the same one.
        screen.OnClickInfoCharacterCell("CH_shion_01");
        EXPECT_FALSE(isChosen());
        TapsIn("UICharacter", button);
        EXPECT_TRUE(isChosen());
        screen.Close();
        // Opens for the hero who had a choice a moment ago, to show that closing the screen
        // forgets it.
        Open(page, "CH_shion_01");
        EXPECT_FALSE(isChosen());
    }
}

TEST_F(HeroPagesTest, TheRecommendationDressesAHeroWithOneRequestOrLeavesHimAsHeIs) {
    server::Goods pieces;
    for (const char* slot : {"01", "02", "03", "04", "05", "06"})
        pieces.Set(std::string("equip_") + slot + "_aries_t0", 1);
    GiveAndOpen(pieces, Page::Equip);
    Taps({"OnClickShowRecommendPopupButton", "ForStages"});
    EXPECT_EQ(peer->CountOf("usercharacter/equiptotals"), 1);
    // Six recommended pieces and the pack make seven, all put on with the single request counted
    // above.
    EXPECT_EQ(Hero().GetEquipments().size(), 7u);  // with the pack that everybody has
    EXPECT_TRUE(world.Find("statLayer"));
    const float dressed = Hero().GetOnlyEquipStat().Get(Consts::STAT_APPLY::attack);
    EXPECT_GT(dressed, 0);
    // The hero already wears what would be recommended, so the answer is a toast.
    Taps({"OnClickShowRecommendPopupButton", "ForStages"});
    ExpectToast("str_ui_hero_recommend_worn");

    peer->Refuse("usercharacter/equiptotals");
    Taps({"OnClickAllUnEquipButton"});
    AcceptRefusal();
    // Taking everything off was refused, so the attack from equipment must be exactly what it was
    // before.
    EXPECT_EQ(Hero().GetOnlyEquipStat().Get(Consts::STAT_APPLY::attack), dressed);

    // The first preset is the one in use, so tapping it asks nothing of the server. The second is
    // still empty and leaves the hero without any piece.
    Taps({"Preset1"});
    EXPECT_EQ(peer->CountOf("usercharacter/updatepreset"), 0);
    Taps({"Preset2"});
    EXPECT_TRUE(Hero().GetEquipments().empty() && world.Find("statNoEquipLayer"));
    // Returns to the dressed preset and undresses it, this time without a refusal.
    Taps({"Preset1", "OnClickAllUnEquipButton"});
    EXPECT_TRUE(Hero().GetEquipments().empty());
    ExpectSameAfterSignIn();
}

// The slot opens a screen of its own on top. One step back has to return to the hero, who by then
// wears the piece.
TEST_F(HeroPagesTest, ASlotLeadsToTheChoiceOfAPieceAndBack) {
    GiveAndOpen({{"equip_01_aries_t0", 1}}, Page::Equip);
    Taps({"Slot1"});
    EXPECT_TRUE(InSight("UIEquipmentEquip"));
    Taps({"Equip"});
    Back();
    EXPECT_TRUE(InSight("UICharacter") && !InSight("UIEquipmentEquip"));
    EXPECT_TRUE(Hero().IsEquip(ITEM_TYPE::equip_01));
    EXPECT_TRUE(world.Find("statLayer"));
}

TEST_F(HeroPagesTest, AHeroWhoIsMissingLeadsToTheStageThatBringsHim) {
    ASSERT_TRUE(GoToLobby());
    Open(Page::Skill);
    EXPECT_FALSE(world.Find("unownedHero"));
    Open(Page::Info, "CH_dezidev_01");  // waits on the path of challenge, which is still closed
    EXPECT_THAT(Says("unownedHero", "stageText"), testing::HasSubstr("floor 2 of the Path of challenge"));
    // The way there is still closed, so the tap leads nowhere and the hero's screen stays. For the
    // other hero further down the stage is open, and the same tap leads to it.
    Taps({"OnClickGoToStage"});
    EXPECT_TRUE(InSight("UICharacter"));
    for (const Page page : {Page::Info, Page::Skill, Page::Equip, Page::Limit, Page::rebalance}) {
        Open(page, "CH_canna_01");
        EXPECT_TRUE(world.Find("unownedHero")) << NameOf(page);
    }
    Open(Page::Skill, "CH_canna_01");
    EXPECT_EQ(TextOf(*world.Find("unownedHero"), "skillNameTMP"),
              ExtensionMethod::ToTableText("str_CH_canna_01_skill_normal"));
    EXPECT_THAT(Says("unownedHero", "stageText"), testing::HasSubstr("\"Normal 1-1 The first totem\""));
    Taps({"OnClickGoToStage"});
    EXPECT_TRUE(InSight("UIStage"));
}

TEST_F(HeroPagesTest, AHeroWhoIsMissingHasTheSameStatsInTheDetails) {
    ASSERT_TRUE(GoToLobby());
    Open(Page::Info, "CH_canna_01");
    // Finds the line by its kind of stat and not by its position, as the two places may list their
    // lines differently. Without such a line the text is empty.
    const auto attackIn = [](const char* place) {
        const auto lines = Place(place)->GetAllInChildren<StatText>(false);
        const auto line = std::ranges::find(lines, Consts::STAT_APPLY::attack, &StatText::StatApply);
        return line == lines.end() ? "" : TextOf((*line)->GetObject(), "Value");
    };
    const std::string atHighestLevel = attackIn("statTextArr");
    // Needed because two missing lines would both give an empty text and pass as equal.
    EXPECT_NE(atHighestLevel, "");
    Taps({"Details"});
    EXPECT_EQ(attackIn("uiStatInfo"), atHighestLevel);
}

TEST_F(HeroPagesTest, AHeroWhoIsMissingKeepsWordsAndRecordsUntilHeComes) {
    Open(Page::LikeAbility, "CH_canna_01");
    Taps({"Slot1"});
    ExpectToast("str_ui_costume_errer_03");
    Taps({"Special"});
    ExpectToast("str_ui_costume_errer_03");
    Taps({"VoiceTab", "voiceSlotPrefab"});
    ExpectToast("str_ui_costume_errer_03");
}

TEST_F(HeroPagesTest, TheWheelZoomsTheHeroUnlessAWindowCoversHim) {
    Open(Page::Info);
    const auto zooms = [] {
        const float before = Camera::Main()->fieldOfView;
        // The pointer is moved first and a frame goes by, so that what lies beneath it is known
        // before the wheel turns.
        InputEvents::Mouse({960, 500});
        Frames(1);
        InputEvents::Wheel(-1);
        Frames(2);
        return Camera::Main()->fieldOfView != before;
    };
    EXPECT_TRUE(zooms());
    for (const char* window : {"Details", "OnClickShowClassInfoPopup"}) {
        Taps({window});
        EXPECT_FALSE(zooms()) << window;
        Back();
        // Closing the window has to give the wheel back, and this also makes sure that the next
        // window starts from a state in which zooming works.
        EXPECT_TRUE(zooms());
    }
}

TEST_F(HeroPagesTest, AffectionOpensRecordsAndTheSpecialTouchAndVoicesStopWithTheirPage) {
    Open(Page::LikeAbility);
    Taps({"Slot1"});
    EXPECT_FALSE(world.Find("recordPopup"));
    Taps({"Special"});
    ExpectToast("str_ui_special_reacition_unlock_msg");

    // Level 3 opens the records but not the special touch, while level 10 opens both. Before the
    // loop neither is open.
    for (const int level : {3, 10}) {
        Edit([&](server::Player& player) { player.Section("likeabilityinfo")[Noa].Set("L", level); });
        ASSERT_TRUE(GoToLobby());
        Open(Page::LikeAbility);
        const auto& gauge = *world.Find("likeAbilitySlider")->Get<Slider>();
        EXPECT_EQ(gauge.NormalisedValue() == 1, level == 10);  // the last level has nothing left to fill
        Taps({"Slot1"});
        EXPECT_TRUE(world.Find("recordPopup"));
        Back();
        Taps({"Special"});
        // The lobby's hero greets the player accordingly.
        const bool isSpecial = level == 10;
        EXPECT_EQ(Hero().GetSpecialTouch(), isSpecial ? 1 : 0);
        const auto greetsSpecially = [] {
            const auto& lobby = *LobbyController::Instance()->TouchAreaController();
            return lobby.GetInteractionData(true, "")->interaction_parents_type ==
                   Consts::INTERACTION_PARENTS_TYPE::special;
        };
        int times = 0;
        // A single greeting may be an ordinary one even where special ones are allowed, so thirty
        // are drawn: at level 10 at least one has to be special, at level 3 none may be.
        for (int greeting = 0; greeting < 30; ++greeting) times += greetsSpecially();
        EXPECT_EQ(times > 0, isSpecial);
    }

    Taps({"VoiceTab"});
    LooksElsewhere();
    Taps({"voiceSlotPrefab"});
    const std::string voice = "sfx_CH_noa_01_v_welcome_01";
    // The pointer is used unchecked, so the voice must have been started by the tap. It has to be
    // still playing here, or the check after the change of tab would prove nothing.
    EXPECT_FALSE(AudioManager::Instance()->GetAudioPoolData(voice)->HasEnded());
    Taps({"ProfileTab"});
    const AudioPoolData* player = AudioManager::Instance()->GetAudioPoolData(voice);
    // Either outcome means silence: the pool no longer holds the voice, or it holds it as ended.
    EXPECT_TRUE(!player || player->HasEnded());
}

}  // namespace
