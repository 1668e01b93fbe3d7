/*
 * Leads the messenger through its tabs and opens the popups for gifts, bonuses and memories. What
 * a screen is to show, such as gifts, a won stage or a talk, is given to the player before the
 * screen opens.
 */
#include "messenger/UILikeabilityUpResultInfo.h"
#include "messenger/UIPopupGiveGift.h"
#include "messenger/UIPopupLikeAbilityBonus.h"
#include "messenger/UIPopupMemorial.h"
#include "messenger/UISarnTalk.h"
#include "net/RestApiManager.h"
#include "pictures/Pictures.h"
#include "ui/screens/UIRewardList.h"

PICTURE(UISarnTalk) {
    Give({{"i_like_gift_01", 20}, {"i_like_gift_03", 9}});
    auto& messenger = Show<UISarnTalk>();
    Pass(1);
    Take("friends");
    TakeForHelp("talk_friends", "recycleScroll");
    Tap("OnClickCell");
    Settle();
    Take("card");
    messenger.ChangeTab(1, {{UIOption::Id, std::string("room_noa")}});
    Pass(3);
    Take("question");
    // The choice must still be open for this picture, so it is tapped only afterwards.
    TakeForHelp("talk", "userChoice1Button");
    Tap("userChoice1Button");
    Pass(4);
}

// A thought of the player's, and a notice between the messages.
PICTURE(UISarnTalkThink) {
    Win({"stage_main_01_01"});
    // Awaited, so that the talk is set before the screen opens; the result is dropped, so a failed
    // request does not stop the test here.
    std::ignore = Await(Session().RequestTalkSetData({}, {{"room_noa", "talk_noa_01_07"}}, {}));
    auto& messenger = Show<UISarnTalk>();
    messenger.ChangeTab(2, {{UIOption::Id, std::string("room_threads")}});
    Pass(14);
    Tap("userChoice2Button");
    Pass(8);
    Take("notice");
    Pass(4);
    // Closed before the room changes, so that it does not cover the closing picture.
    UIManager::Instance()->Close<UIRewardList>();
    messenger.ChangeTab(1, {{UIOption::Id, std::string("room_noa")}});
    Pass(3);
}

PICTURE(UIPopupGiveGift) {
    Give({{"i_like_gift_01", 20}, {"i_like_gift_03", 9}});
    Show<UIPopupGiveGift>({{UIOption::Tid, "CH_noa_01"}}).OnClickAutoSelectButton();
}
PICTURE(UIPopupGiftCountReset) { Show<UIPopupGiftCountReset>({{UIOption::Tid, "CH_noa_01"}}); }
PICTURE(UILikeabilityUpResultInfo) {
    Show<UILikeabilityUpResultInfo>(
        {{UIOption::Tid, "CH_noa_01"}, {UIOption::Int, 0}, {UIOption::Int2, 2000}});
}
PICTURE(UIPopupLikeAbilityBonus) { Show<UIPopupLikeAbilityBonus>({{UIOption::Tid, "CH_noa_01"}}); }
PICTURE(UIPopupMemorial) {
    std::ignore = Await(Session().SetLikeAbilityIndex("CH_noa_01", 2));
    Show<UIPopupMemorial>({{UIOption::Tid, "profile_noa"}});
}
