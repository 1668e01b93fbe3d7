/*
 * Opens the store, its popups, the quests, the passes and the supplies with the options they need.
 * Goods and costumes are passed as pointers to table rows, other screens get only an id. Where a
 * screen depends on what the player has done or owns, the stages are won or the player is edited
 * before it opens.
 */
#include "pictures/Pictures.h"

#include "engine/device/Purchases.h"
#include "screens/store/UIStore.h"
#include "screens/store/daily/UIEventQuest.h"
#include "screens/store/daily/UIPost.h"
#include "screens/store/daily/UIQuest.h"
#include "screens/store/hotdeals/UIPopupHotdeal.h"
#include "screens/store/pass/UIPopupBuySeasonPass.h"
#include "screens/store/pass/UISeasonPass.h"
#include "screens/store/popups/StoreOffers.h"
#include "screens/store/popups/UIPopupPurchaseGoods.h"
#include "screens/store/popups/UIPopupRefresh.h"
#include "screens/store/popups/UIPopupStoreItemBuy.h"
#include "screens/store/popups/UIPopupStoreRefresh.h"
#include "screens/store/supplies/UIPopupSupply.h"
#include "support/Play.h"
#include "tables/TableManager.h"
#include "tables/heroes/Costume_Table.h"
#include "tables/items/Store_Option_Table.h"
#include "tables/items/Store_Table.h"

namespace {

const Store_TableData* Goods(const std::string& tid) {
    return TableManager::Instance()->Store_Table().GetItemDataByTid(tid);
}

}  // namespace

PICTURE(UIPopupPurchaseGoods) { Show<UIPopupPurchaseGoods>({{UIOption::Tid, "i_action_point"}}); }

PICTURE(UIPopupRefresh) {
    Show<UIPopupRefresh>({{UIOption::Desc, "str_ui_pvp_refresh_02"},
                          {UIOption::Tid, "i_cash"},
                          {UIOption::Count, 20},
                          {UIOption::Current, 1},
                          {UIOption::Max, 5}});
}

PICTURE(UIPost) { Show<UIPost>(); }

PICTURE(UIQuest) {
    // Won before the quests open, so that they already count these stages when the pictures are
    // taken.
    Win({"stage_main_01_01", "stage_main_01_01", "stage_main_01_01"});
    Show<UIQuest>();
    // A missing tab fails the test without ending it, so the help picture below is still tried.
    EXPECT_TRUE(Tap("Feats"));
    Take("feats");
    Show<UIQuest>();
    TakeForHelp("system_quest", "receiveBtn");
}

PICTURE(UIEventQuest) { Show<UIEventQuest>({{UIOption::Tid, std::string("event_moon_quest")}}); }

PICTURE(UIStore) {
    // Nothing changes after the last Take, so the closing picture shows store_frame_01 once more,
    // under the plain name UIStore.
    for (const std::string store :
         {"store_char_01", "store_character_01", "store_package_01", "store_subscribe_01", "store_general_01",
          "store_con_01", "store_costume_01", "store_frame_01"}) {
        Show<UIStore>({{UIOption::Tid, store}});
        Take(store);
    }
}

PICTURE(UIPopupStoreItemBuy) { Show<UIPopupStoreItemBuy>({{UIOption::Data, Goods("goods_general_01_01")}}); }
PICTURE(UIPopupStoreBuyInfo) { Show<UIPopupStoreBuyInfo>({{UIOption::Data, Goods("goods_package_01")}}); }
PICTURE(UIPopupStoreSubscribe) {
    Show<UIPopupStoreSubscribe>({{UIOption::Data, Goods("goods_subscribe_01")}});
}
PICTURE(UISkinInfoPopup) {
    Show<UISkinInfoPopup>(
        {{UIOption::Data, TableManager::Instance()->Costume_Table()["costume_CH_canna_spring"]},
         {UIOption::Data2, Goods("goods_costume_01")}});
}
PICTURE(UIPopupStoreGuid) { Show<UIPopupStoreGuid>(); }
PICTURE(UIPopupStoreRefresh) {
    Show<UIPopupStoreRefresh>(
        {{UIOption::Data, TableManager::Instance()->Store_Option_Table()["store_general_01"]}});
}

PICTURE(UISeasonPass) {
    Show<UISeasonPass>();
    // Saved under the page's name in the help folder, with the slider's place printed; the test's
    // own picture still follows in TearDown.
    TakeForHelp("system_pass", "passExpSlider");
}
PICTURE(UIPopupBuySeasonPass) {
    Show<UIPopupBuySeasonPass>({{UIOption::GroupId, std::string("pass_character_01")}});
}
PICTURE(SarnPassDescPopup) { Show<SarnPassDescPopup>({{UIOption::Tid, std::string("pass_character_01")}}); }

PICTURE(UIPopupHotdeal) {
    // Within this test the name Open means this struct and hides the helper that other pictures
    // call to open a scene.
    struct Open final : Purchases {
        bool IsAvailable() const override { return true; }
    };
    // Ownership passes to Purchases. It has to be in place before the popup opens, so that
    // purchases count as available there.
    Purchases::Use(std::make_unique<Open>());
    Edit([](server::Player& player) {
        player.AddHero("CH_canna_01");
        player.AddAccountExp(1'000'000);
    });
    // Asked for after the hero and the experience are added. Both requests must succeed, or the
    // popup is not opened.
    for (const std::string deal : {"deal_canna", "deal_level_10"})
        ASSERT_TRUE(Await(Session().RequestHotdealAdd(deal)));
    Show<UIPopupHotdeal>();
}

PICTURE(UIPopupSupply) {
    Win({"con_cave_001"});
    Show<UIPopupSupply>();
    Take("supplies");
    // Shown a second time to get the popup back as a reference, on which the info is opened for
    // the closing picture.
    Show<UIPopupSupply>().OnClickInfoObjectOpen();
}
