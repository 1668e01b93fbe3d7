/*
 * Collects what the account has earned, then shops, opens boxes and reads a story, working the
 * screens by widget names. Touches tries a tap once and may miss without harm, while Follows must
 * find each step and records the failure itself, so callers simply return. PlaysOnUntil waits out
 * the reward lists that come up between two taps. GoesHome ends an errand, or a round of one,
 * whose next step starts from the lobby.
 */
#include "life/Newcomer.h"
#include "screens/store/StoreCells.h"
#include "screens/store/StoreRules.h"
#include "state/GameInfoManager.h"
#include "state/account/PostInfo.h"
#include "state/events/EventInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/items/ItemInfo.h"
#include "state/progress/StageInfo.h"
#include "story/list/UIStoryInfo.h"
#include "story/list/UIStoryList.h"
#include "tables/TableManager.h"
#include "tables/battle/Stage_Table.h"
#include "tables/items/Reward_Table.h"
#include "tables/items/Store_Table.h"
#include "tables/screens/StoryGroupRows.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCell.h"
#include "ui/cells/ItemCellData.h"
#include "ui/lists/UITab.h"

#include <gtest/gtest.h>

void NewcomerTest::ReadsMail() {
    if (State().PostInfo.ActivateCount == 0) return;
    Follows({"OnClickPost", "receiveButton"});
}

void NewcomerTest::ClaimsQuests() {
    if (Touches("OnClickReward")) GoesHome();
    if (State().GetQuestRewardTidsAll().empty()) return;
    Follows({"OnClickQuest", "OnClickRewardAll"});
}

void NewcomerTest::ClaimsSupplies() {
    if (Touches("OnClickSupply")) Touches("OnClickRewardSupply");
}

// Of both chapters, at both difficulties.
void NewcomerTest::ClaimsStars() {
    for (const int chapter : {1, 2})
        for (const auto level : {Consts::LEVEL_DIFFICULTY::normal, Consts::LEVEL_DIFFICULTY::hard}) {
            // Asked before leaving the lobby, so a chapter without a waiting reward costs no way
            // there and back.
            if (!State().StageInfo.IsActivateChapterReward(chapter, level)) continue;
            if (!Follows({"OnClickStage", "OnClickOpenStage"})) return;
            if (!Touches("Card", World::Current().Find("Chapter_" + std::to_string(chapter)))) return;
            Touches(level == Consts::LEVEL_DIFFICULTY::hard ? "Hard" : "Normal", &Screen("UIStage"));
            Follows({"uiStarReward"});
            while (Touches("activeObj")) PlaysOnUntil([] { return !InSight("UIRewardList"); }, 5);
            GoesHome();
        }
}

void NewcomerTest::ClaimsPass() {
    const auto* pass = State().EventInfo.GetPassData("pass_character_01");
    if (pass && pass->HasUnclaimedReward()) Follows({"OnClickPass", "OnClickReceiveAllButton"});
}

// Takes what is free, and buys what the team lacks as long as enough gold is left for its growth.
void NewcomerTest::GoesShopping() {
    for (const char* hall : {"OnClickStore", "OnClickCashStore"}) {
        if (!Follows({hall})) return;
        // A tab that takes no tap isn't an error: the stores then in sight are still tried.
        for (UITab* tab : Screen("UIStore").GetAllInChildren<UITab>(false)) {
            Touches(tab->GetObject());
            for (const char* store : {"Store0", "Store1", "Store2"}) {
                if (!Touches(store)) continue;
                BuysWhatHeNeeds<StoreItemCellDefault>("OnClickBuyBtn");
                BuysWhatHeNeeds<StoreItemCharacter>("OnClickBuyBtn");
                BuysWhatHeNeeds<StoreItemCellPackage>("OnClickPurchase");
            }
        }
        GoesHome();
    }
}

// Each round judges the cells anew, because the last purchase has changed the amounts. Ten rounds
// are the limit if a cell stays wanted.
template <class Cell>
void NewcomerTest::BuysWhatHeNeeds(std::string_view button) {
    const auto isNeeded = [&](const Cell& cell) {
        return cell.Record() && IsWorthBuying(*cell.Record()->storeData);
    };
    for (int goods = 0; goods < 10 && TouchesCell<Cell>(isNeeded); ++goods) {
        Touches("OnClickMax");
        if (!Follows({button})) return;
        // UIRewardList is one of the Notices, so PlaysOnUntil closes it before the next cell is
        // sought.
        PlaysOnUntil([] { return !InSight("UIRewardList"); }, 5);
    }
}

bool NewcomerTest::IsWorthBuying(const Store_TableData& goods) {
    if (StoreRules::IsSoldOut(goods) || goods.purchase_type == "cash") return false;
    if (goods.purchase_type == "free") return true;
    constexpr int GoldForGrowth = 15'000;
    // Gold at a price of 3,000 therefore needs 18,000 in hand; other materials need only the
    // price.
    const int kept = goods.material_01 == "i_gold" ? GoldForGrowth : 0;
    if (State().GetAmount(goods.material_01) < goods.material_01_value + kept) return false;
    const auto* item = TableManager::Instance()->Reward_Table().GetRewardDataByGroupId(goods.product);
    if (!item) return false;
    // i_cash is an amount that the state holds, unlike the purchase type "cash" refused above. It
    // goes to nothing but i_hero_ items.
    if (goods.material_01 == "i_cash") return item->item_tid.starts_with("i_hero_");
    if (item->item_tid.starts_with("i_piece_"))
        return std::ranges::any_of(Team(),
                                   [&](const auto& hero) { return item->item_tid.ends_with(hero->Tid); });
    if (goods.material_01 != "i_gold") return !item->item_tid.starts_with("i_like_gift");
    // Wishes names pellets without a number, "i_exp_pellet", which this comparison of whole ids
    // wouldn't match, so the pellet is named here.
    return item->item_tid == "i_exp_pellet_01" || std::ranges::count(Wishes(), item->item_tid) > 0;
}

void NewcomerTest::OpensBoxes() {
    const auto isBox = [](const ItemCell& tile) {
        return tile.Record() && tile.Record()->Tid.starts_with("i_box_");
    };
    // An entry can stand in the list with an amount of 0, hence the second condition.
    if (std::ranges::none_of(State().GetAllItemList(), [](const auto& item) {
            return item.second->Tid.starts_with("i_box_") && item.second->Amount > 0;
        }))
        return;
    if (!Follows({"OnClickInventory", "Consumables"})) return;
    for (int kind = 0; kind < 8 && TouchesCell<ItemCell>(isBox); ++kind) {
        if (!Follows({"OnClickUseButton"})) return;
        Touches("OnClickMax", &Screen("UIPopupUseBox"));  // of a box of choice, the first thing in it
        Follows({"OnClickUseBox"});
        // Both have to be gone, or the next tile would be sought beneath them.
        PlaysOnUntil([] { return !InSight("UIRewardList") && !InSight("UIPopupUseBox"); }, 5);
    }
}

// One of those that he has met on his way, from the list.
void NewcomerTest::ReadsAStory() {
    const auto isUnread = [](const Stage_TableData* story) {
        return !State().StageInfo.IsClear(story->tid) && State().CheckOpend(story->lock_tid);
    };
    const auto& stories =
        TableManager::Instance()->Stage_Table().GetDatas(Consts::CONTENTS_TYPE_ID::story_main);
    // The first in the table's order that is open and not yet cleared.
    const auto story = std::ranges::find_if(stories, isUnread);
    if (!HasTime() || story == stories.end() || !Follows({"OnClickStage", "OnClickOpenStory"})) return;
    const auto isChapter = [&](const StoryListCell& cell) {
        return cell.Record() && cell.Record()->StoryGroupData->theme_id == (*story)->theme_id;
    };
    const auto isIt = [&](const StoryEpisodeCell& cell) {
        // Compared by address: the cell has to point to the very row that the table returned.
        return cell.Record() && cell.Record()->Data == *story;
    };
    // The chapter must be tapped first, and && keeps the search for the episode from starting
    // without it.
    EXPECT_TRUE(TouchesCell<StoryListCell>(isChapter) && ScrollsDownAndTouches<StoryEpisodeCell>(isIt, 960))
        << (*story)->tid;
    // PlaysOnUntil taps through the lines meanwhile; only the cleared stage ends the wait early,
    // not the closing of a screen.
    PlaysOnUntil([&] { return State().StageInfo.IsClear((*story)->tid); }, 300);
}
