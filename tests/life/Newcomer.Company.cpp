#include "life/Newcomer.h"
#include "messenger/SarnTalkProfileCell.h"
#include "messenger/SarnTalkRoomGroupCell.h"
#include "screens/social/clan/ClanListCell.h"
#include "state/GameInfoManager.h"
#include "state/clan/ClanData.h"
#include "state/clan/ClanInfo.h"
#include "state/heroes/LikeAbilityinfo.h"
#include "ui/UIManager.h"

#include <gtest/gtest.h>

// He joins the first clan that takes him at once. Whoever comes is paid once a day.
void NewcomerTest::VisitsHisClan() {
    if (!Follows({"OnClickClan", "OnClickGoClan"})) return;
    if (State().ClanInfo.IsJoinClan()) return;
    const auto isOpen = [](const ClanListCell& cell) {
        const auto clan = cell.Record();
        return clan && clan->JoinType == ToInt(ApproveClanType::Immediately) &&
               clan->CurrentMemberCount < clan->MaxMemberCount;
    };
    if (TouchesCell<ClanListCell>(isOpen, "infoBtn")) Follows({"joinButton", "OnClickOk"});
}

// Greets his friends, and answers whoever has written.
void NewcomerTest::AnswersHisHeroes() {
    if (!Follows({"OnClickSarnTalk"})) return;
    Rests(1);
    for (auto* cell : World::Current().FindComponents<SarnTalkProfileCell>()) {
        if (State().LikeAbilityinfo.LeftTouchCount() == 0) break;
        Touches("heartOnObject", &cell->GetObject());  // it is empty once he is greeted
    }
    GoesHome();
}

// He isn't good at it: he flaps now and then, jumps aside once, and lets the snake run.
void NewcomerTest::PlaysTheMinigame() {
    if (!Touches("OnClickMinigame") || !Follows({"OnClickStartButton"})) return;
    Rests(2.5f);
    PressKey(KeyCode::RightArrow);
    const auto isOver = [] { return World::Current().Find("OnClickExit") != nullptr; };
    EXPECT_TRUE(WaitFor([&] { return isOver() || (PressKey(KeyCode::Space), Frames(5), false); }, 90));
    Follows({"OnClickExit", "OnClickMissionButton"});
    if (Touches("OnClickReceiveAll")) Rests();
}
