/*
 * Taps through the two crafting screens as a player would and compares the amounts held before and
 * after. SetUp grants the materials, Tiles finds the items on offer, and the reward list is closed
 * after a crafting so that the next tap reaches the workshop again.
 */
#include "engine/object/World.h"
#include "support/game/TapsTest.h"
#include "tables/TableManager.h"
#include "tables/items/Item_Table.h"
#include "ui/cells/ItemCell.h"

namespace {

class WorkshopTest : public TapsTest {
protected:
    // The goods are granted before the lobby is entered, so the game starts out with them. A fatal
    // failure in here keeps the test body from running.
    void SetUp() override {
        TapsTest::SetUp();
        Edit([](server::Player& player) {
            for (const auto& item : TableManager::Instance()->Item_Table().DataArray())
                if (item.item_overlap == Consts::ITEM_OVERLAP::Stack) player.Grant(item.tid, 100);
        });
        ASSERT_TRUE(GoToLobby());
    }

    // The tiles are collected anew with each call, because another screen or a filter changes what
    // the list holds.
    static std::vector<ItemCell*> Tiles() {
        return World::Current().Find("scroll")->GetAllInChildren<ItemCell>(false);
    }
};

TEST_F(WorkshopTest, WhatWasChosenIsMadeAlsoAfterALookElsewhere) {
    for (const auto& [screen, tab] : {std::pair{"UICraftCook", ""}, std::pair{"UICraft", "CraftTab"}}) {
        SCOPED_TRACE(screen);
        UIManager::Instance()->Show(screen);
        Rest();
        if (*tab) Taps({tab});
        ASSERT_GT(Tiles().size(), 2u);
        const std::string wanted = Tiles()[2]->Record()->Tid;
        EXPECT_TRUE(EventSystem::Current()->Tap(Tiles()[2]->GetObject()));
        // The second round shows that the number to make starts at one again. If it stayed at two,
        // the plus would make three and the amount would not grow by 2.
        for (int again = 0; again < 2; ++again) {
            Taps({"OnClickPlus"});
            LooksElsewhere();
            // Read after the look elsewhere, so that the difference is due to the crafting alone.
            const int held = State().GetAmount(wanted);
            Taps({"OnClickCraftButton"});
            EXPECT_EQ(State().GetAmount(wanted), held + 2);
            UIManager::Instance()->Close("UIRewardList", true);
        }
        UIManager::Instance()->Show("UIBook");
        UIManager::Instance()->Show(screen);
        EXPECT_TRUE(Tiles()[0]->Selected()) << "it begins anew";
        UIManager::Instance()->GoHome();
    }
}

TEST_F(WorkshopTest, TheKitchenMakesWhatAllWorkshopsMakeAndFiltersByWhatDishesDo) {
    UIManager::Instance()->Show("UICraftCook");
    Rest();
    for (const std::string tid : {"i_cook_bibimbap_01", "i_equip_reinforce_02", "i_like_gift_02"}) {
        // The list is kept in a variable because the iterator has to be compared with the end of
        // the same vector. Each call of Tiles gives another one.
        const auto tiles = Tiles();
        const auto tile =
            std::ranges::find(tiles, tid, [](const ItemCell* one) { return one->Record()->Tid; });
        ASSERT_NE(tile, tiles.end()) << tid;
        EXPECT_TRUE(EventSystem::Current()->Tap((*tile)->GetObject()));
        const int held = State().GetAmount(tid);
        Taps({"OnClickCraftButton"});
        // Without a tap on the plus a single piece is made.
        EXPECT_EQ(State().GetAmount(tid), held + 1);
        UIManager::Instance()->Close("UIRewardList", true);
    }
    Taps({"OnClickFilterButton"});
    TapsIn("filter", "button");
    TapsIn("filter", "OnClickSubmit");
    ASSERT_EQ(Tiles().size(), 1u);
    EXPECT_EQ(Says("UICraftCook", "effectText"), "Attack 5%");
}

}  // namespace
