/*
 * Walks through the clan screens as a player would, by taps from the lobby, and shows the helper's
 * slots and reward. Requests here are followed by a pause instead of being awaited, so the pauses
 * are part of the order: a tap that comes too early finds no button, and its ASSERT_TRUE ends the
 * test.
 */
#include "pictures/Pictures.h"

#include "screens/social/clan/UIClan.h"
#include "screens/social/clan/UIClanInfo.h"
#include "screens/social/clan/UIHelperCharacter.h"
#include "screens/social/clan/UIPopupClanInfo.h"
#include "screens/social/clan/UIPopupClanJoinInfo.h"
#include "screens/social/clan/UIPopupHelperReward.h"
#include "state/clan/ClanInfo.h"
#include "state/clan/HelperInfo.h"
#include "support/game/LobbyTest.h"

namespace {

// In the lobby, where the clan screens are opened from.
void ShowOwnClan(RestApiManager& session, GameInfoManager& player, const std::string& name) {
    session.RequestClanCreate(name, player.ClanInfo.GetUserClanConfig().get());
    Pass(1);
    // Comes after the pause, so that the answer to the founding request can be in by then.
    player.CheckClanConfig();
    Pass(1);
}

}  // namespace

PICTURE(UIClan) {
    ASSERT_TRUE(GoToLobby());
    ASSERT_TRUE(Tap("OnClickClan"));
    Pass(1);
    Take("menu");
    ASSERT_TRUE(Tap("OnClickGoClan"));
    Pass(1);
    Take("list");
    ASSERT_TRUE(Tap("OnClickCreateClan"));
    Pass(1);
    Take("founding");
    UIManager::Instance()->GoBack();
    Pass(1);
    ASSERT_TRUE(Tap("infoBtn"));
    Pass(1);
}

PICTURE(UIClanInfo) {
    ASSERT_TRUE(GoToLobby());
    ShowOwnClan(Session(), State(), "Lanterns");
    Take("own");
    TakeForHelp("system_clan", "editClanSkillButton");
    ASSERT_TRUE(Tap("joinListButton"));
    Pass(1);
    Take("requests");
    ASSERT_TRUE(Tap("OnClickJoinAccept"));
    Pass(4);
    UIManager::Instance()->GoBack();
    Pass(1);
    Take("members");
    // The second cell is pressed, so the list must hold at least two members by now; the join
    // request is accepted earlier for that.
    UIManager::Instance()
        ->GetUIByName("UIClanInfo")
        ->GetObject()
        .GetAllInChildren<ClanMemberCell>(false)[1]
        ->OnClickMemeberCell();
    Pass(1);
    Take("member");
    UIManager::Instance()->CloseAllPopup();
    Pass(1);
    ASSERT_TRUE(Tap("editClanButton"));
    Pass(1);
    Take("edit");
    ASSERT_TRUE(Tap("OnClickSelectClanIcon"));
    Pass(1);
    Take("emblem");
    UIManager::Instance()->CloseAllPopup();
    Pass(1);
    ASSERT_TRUE(Tap("editClanSkillButton"));
    Pass(1);
}

PICTURE(UIHelperCharacter) {
    ASSERT_TRUE(GoToLobby());
    // The hero is set before the screen opens, so that the picture of the slots has one to show.
    Session().RequestHelperSetData({{"data_0", std::make_shared<HelperData>("CH_noa_01")}});
    Pass(1);
    Show<UIHelperCharacter>();
    Pass(1);
    Take("slots");
    Show<UIPopupHelperReward>(
        {{UIOption::Time, 5400}, {UIOption::Count, 3}, {UIOption::Value, 100}, {UIOption::Value2, 600}});
}
