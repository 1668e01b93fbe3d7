#include "life/Newcomer.h"
#include "engine/base/Clock.h"
#include "messenger/SarnTalkProfileCell.h"
#include "messenger/SarnTalkRoomGroupCell.h"
#include "screens/social/clan/ClanListCell.h"
#include "state/GameInfoManager.h"
#include "state/clan/ClanData.h"
#include "state/clan/ClanInfo.h"
#include "state/heroes/LikeAbilityinfo.h"
#include "ui/UIManager.h"
#include "ui/lists/UITab.h"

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

// Greets his friends, gives the first of his team what he has for them, and answers who has written.
void NewcomerTest::AnswersHisHeroes() {
    if (!Follows({"OnClickSarnTalk"})) return;
    Rests(1);
    for (auto* cell : World::Current().FindComponents<SarnTalkProfileCell>()) {
        if (State().LikeAbilityinfo.LeftTouchCount() == 0) break;
        Touches("OnClickDailyLikeAbilityButton", &cell->GetObject());
    }
    const auto waits = [](const SarnTalkRoomGroupCell& room) {
        return room.Record() && (room.Record()->UnreadMessageCount > 0 || room.Record()->IsReddotOn) &&
               !room.Record()->IsSelected;
    };
    for (UITab* tab : Screen("UISarnTalk").GetAllInChildren<UITab>(false)) {
        if (!HasTime() || !Touches(tab->GetObject())) continue;
        for (int rooms = 0; rooms < 2 && TouchesCell<SarnTalkRoomGroupCell>(waits); ++rooms) Chats();
    }
}

// Until nobody says anything for some seconds. A story that a chat leads to is read at once.
void NewcomerTest::Chats() {
    double last = Clock::UnscaledTime();
    LooksUpUntil(
        [&] {
            for (const char* answer : {"userChoice1Button", "OnClickThinkButton", "OnClickGoStoryButton"})
                if (Touches(answer)) last = Clock::UnscaledTime();
            if (ReactsToTheGame()) last = Clock::UnscaledTime();
            return Clock::UnscaledTime() > last + 6;
        },
        180);
}

// He isn't good at it: he flaps now and then, jumps aside once, and lets the snake run.
void NewcomerTest::PlaysTheMinigame() {
    if (!Touches("OnClickMinigame") || !Follows({"OnClickStartButton"})) return;
    Rests(2.5f);
    PressKey(KeyCode::RightArrow);
    const auto isOver = [] { return World::Current().Find("OnClickExit") != nullptr; };
    EXPECT_TRUE(WaitFor([&] { return isOver() || (PressKey(KeyCode::Space), Frames(5), false); }, 90));
    Rests(1);  // with the result, whose buttons wait until he has looked up
    Follows({"OnClickExit", "OnClickMissionButton"});
    if (Touches("OnClickReceiveAll")) Rests();
}
