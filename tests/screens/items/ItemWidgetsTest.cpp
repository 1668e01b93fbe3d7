/*
 * Builds single item widgets from their prefabs on the UI canvas, feeds them the state of a
 * signed-in player and reads back their texts, flags and callback counts. Goods come in through
 * Give, and what a hero wears is set on the hero's own object before the widget is refreshed. The
 * widgets' click methods are called directly, without a finger on the screen. Where a click sends
 * something to the server, Settle comes before the checks.
 */
#include "engine/content/Assets.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "screens/equipment/EquipmentWidgets.h"
#include "screens/items/details/PieceTexts.h"
#include "screens/items/details/UIHopaeReinforceEffect.h"
#include "screens/items/details/UIPopupEquipmentInfo.h"
#include "screens/items/details/UIPopupSelectStat.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/items/AllEquipInfo.h"
#include "support/game/SignedInTest.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCell.h"
#include "ui/widgets/UICheckBox.h"

namespace {

constexpr const char* HeroTid = "CH_noa_01";

class ItemWidgetsTest : public SignedInTest {
protected:
    // Gives a new instance with each call. Without a parent it hangs under the UI canvas, and it
    // is switched on whatever state the prefab was saved in. T is asked of the instance itself, so
    // it has to be a component of the prefab's root.
    template <class T>
    static T& Make(const std::string& key, Object* parent = nullptr) {
        Object& canvas = UIManager::Instance()->GetCanvas(Consts::UICanvasType::UI)->GetObject();
        Object& made = *Assets::Current().Instantiate(key, parent ? parent : &canvas);
        made.SetActive(true);
        return *made.Get<T>();
    }
    // Tells three outcomes apart: "none" where a pack has no texts at all, an empty string where
    // it has texts but no steps, and otherwise the steps.
    static std::string TextsOf(const std::string& packTid, int level) {
        EquipInfo pack;
        pack.Init(packTid, level);
        const auto texts = PieceTexts::OfPack(pack);
        return texts ? texts->steps : "none";
    }
};

// Three pieces make a set, six make it twice. A piece that the hero doesn't wear counts as the next one.
TEST_F(ItemWidgetsTest, APieceSaysHowFarItsSetIs) {
    server::Goods goods{{"equip_01_aries_t2", 1}};
    for (int slot = 1; slot <= 6; ++slot) goods[fmt::format("equip_0{}_aries_t1", slot)] = 1;
    Give(goods);
    const auto noa = State().CharacterInfo.GetSarn(HeroTid);
    auto& panel = Make<UIPopupEquipmentInfo>("items/PieceInfo");
    panel.SelectCharacterTid = HeroTid;
    const auto says = [&](const EquipInfo& piece) {
        panel.UpdateEquipmentUI(piece.Uid, 0);
        const std::string count = TextOf(panel.GetObject(), "equipSetCountText");
        // Takes the first digit of the text, so it fits counts below ten. A text without a digit
        // makes substr throw, which fails the test.
        return count.substr(count.find_first_of("0123456789"), 1);
    };
    const auto spare = State().GetEquipInfos("equip_01_aries_t2").front();
    // The spare is asked once before anything is worn, so next gets seven digits and worn six.
    std::string worn, next = says(*spare);
    for (int slot = 1; slot <= 6; ++slot) {
        const auto piece = State().GetEquipInfos(fmt::format("equip_0{}_aries_t1", slot)).front();
        noa->Equip(0, piece->ItemType, piece);
        worn += says(*piece);
        next += says(*spare);
    }
    EXPECT_EQ(worn, "123123");
    // The spare goes back to 0 after the third piece, where the second set begins. After the sixth
    // it stays at 3, because no third set follows.
    EXPECT_EQ(next, "0120123");
}

// Whichever hero and preset the panel is about.
TEST_F(ItemWidgetsTest, WhatAnotherHeroWearsOutOfAStackIsLockedWhereItIs) {
    const std::string tid = "equip_02_taurus_t0";
    Give({{tid, 3}});
    auto& shion = *State().CharacterInfo.GetSarn("CH_shion_01");
    // Looks the piece up anew with each call, so the checks after the lock see what she wears by
    // then.
    const auto worn = [&](int preset) {
        return shion.GetEquipments(preset).Get(Consts::ITEM_TYPE::equip_02);
    };
    for (const int preset : {0, 1})
        ASSERT_TRUE(
            Await(shion.UpdateEquipment(preset, Consts::ITEM_TYPE::equip_02, State().GetEquipInfo(tid), {})));
    auto& panel = Make<UIPopupEquipmentInfo>("items/PieceInfo");
    // The panel is about one hero while the piece handed to it belongs to another, in her second
    // preset. The lock has to follow the piece.
    panel.SelectCharacterTid = HeroTid;
    panel.UpdateEquipmentUI(tid, 0, worn(1));
    panel.OnClickLock();
    Settle();
    // Of the three pieces two are worn and one is left in the stack. The lock gives a UUID to the
    // worn piece alone: her first preset still wears one out of the stack, and the amount left
    // stays 1.
    EXPECT_FALSE(worn(0)->IsHaveUUID());
    EXPECT_TRUE(worn(1)->IsLock);
    EXPECT_EQ(State().AllEquipInfos.GetStackEquip(tid), 1);
    ExpectSameAfterSignIn();
}

TEST_F(ItemWidgetsTest, ASlotShowsWhatItsHeroWearsAndReportsItsClicks) {
    Give({{"equip_01_aries_t1", 1}});
    const auto noa = State().CharacterInfo.GetSarn(HeroTid);
    const auto sword = State().GetEquipInfos("equip_01_aries_t1").front();
    noa->Equip(0, sword->ItemType, sword);
    auto& slot = Make<UIEquipmentSlot>("UIEquipmentSlot");
    UIEquipmentSlot::VisitFields(slot, [&](std::string_view, auto& field) {
        // The slot's type is found by the type of the field, not by its name. The lambda is
        // instantiated for fields of other types too, where the assignment might not compile,
        // hence if constexpr.
        if constexpr (std::is_same_v<decltype(field), Consts::ITEM_TYPE&>) field = sword->ItemType;
    });
    int clicks = 0;
    slot.UpdateSlot(HeroTid, [&](Consts::ITEM_TYPE) { ++clicks; });
    auto& tile = *slot.GetObject().GetInChildren<ItemCell>();
    EXPECT_EQ(tile.ItemUid(), sword->Uid);
    tile.OnClickCell();
    // This update brings no callback. The click after it still counts, so the callback of the
    // first update has to outlive it.
    slot.UpdateSlot(HeroTid, "");
    tile.OnClickCell();
    EXPECT_EQ(clicks, 2);
}

TEST_F(ItemWidgetsTest, SevenPossibleStatsAreEquallyLikely) {
    auto& cell = Make<OptionRateCell>("OptionRateCell");
    SharedList<OptionRateCellData> stats;
    for (int i = 0; i < 7; ++i) stats.push_back(std::make_shared<OptionRateCellData>());
    cell.SetDatas(stats);
    cell.UpdateCellData(6);
    // 100 / 7 is 14.2857, which is cut after two digits. Rounding would give 14.29.
    EXPECT_EQ(TextOf(cell.GetObject(), "rateTMP"), "14.28%");
}

TEST_F(ItemWidgetsTest, AStepOfAPackIsGreyUntilItIsReached) {
    const auto greyIn = [](const std::string& text) {
        int count = 0;
        // The step by one character moves the search past the start of the last match, which would
        // otherwise be found for ever.
        for (std::size_t at = 0; (at = text.find("<color=#5C5C5C>", at)) != text.npos; ++at) ++count;
        return count;
    };
    EXPECT_EQ(greyIn(TextsOf("infinity_chain_pack", 0)), 3);
    // One of the three steps is reached by level 15, the other two by level 30.
    EXPECT_EQ(greyIn(TextsOf("infinity_chain_pack", 15)), 2);
    EXPECT_EQ(greyIn(TextsOf("infinity_chain_pack", 30)), 0);
    EXPECT_EQ(TextsOf("infinity_attack_01", 5), "") << "it has no steps";
    EXPECT_EQ(TextsOf("equip_01_aries_t0", 0), "none");
}

TEST_F(ItemWidgetsTest, OneStatIsPickedAtATime) {
    auto& popup = *UIManager::Instance()->Show<UIPopupSelectStat>();
    std::vector<UICheckStatBox*> boxes;
    // The boxes hang under mainStat before the popup is shown with its options. Their order there
    // is the index that OnClickStat takes.
    for (int i = 0; i < 3; ++i)
        boxes.push_back(
            &Make<UICheckStatBox>("UICheckStatBox", popup.GetObject().FindDescendant("mainStat")));
    int picks = 0;
    const UIPopupSelectStat::Pick pick = [&](Consts::STAT_APPLY) { ++picks; };
    popup.Show({{UIOption::Callback, pick}, {UIOption::Bool, true}});
    popup.OnClickStat(2);
    popup.OnClickStat(0);
    EXPECT_TRUE(boxes[0]->Checked);
    EXPECT_FALSE(boxes[2]->Checked);
    popup.OnClickOk();
    // Two boxes were clicked, but the callback ran once in all.
    EXPECT_EQ(picks, 1);
    EXPECT_FALSE(popup.ActiveSelf());
}

TEST_F(ItemWidgetsTest, TheSparksOverAPieceEndByThemselves) {
    auto& effect = Make<UIHopaeReinforceEffect>("UIHopaeReinforceEffect");
    const Image& picture = *effect.GetObject().FindDescendant("hopae")->Get<Image>();
    int ends = 0;
    effect.ShowEffect("IC_equip_01_aries", [&] { ++ends; });
    Pass(0.5f);
    // Halfway through the picture is half transparent. The tolerance leaves room for the length of
    // a frame.
    EXPECT_NEAR(picture.colour.a, 0.5f, 0.15f);
    EXPECT_EQ(ends, 0);
    Pass(1);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(effect.ActiveSelf());
}

}  // namespace
