/*
 * Shows the minigames' event screens, missions, play and result. The two loops go from one game to
 * the next by moving the clock on and signing in again, which is why each round enters the lobby
 * anew.
 */
#include "minigames/host/MinigamePlayer.h"
#include "minigames/host/UIPopupMinigameMission.h"
#include "pictures/Pictures.h"
#include "support/game/LobbyTest.h"

// Each game has its week.
PICTURE(UIMiniGame) {
    for (const std::string group : {"flappybird", "shaft", "snake"}) {
        ASSERT_TRUE(GoToLobby());
        UIManager::Instance()->Show("UIMiniGame_" + group);
        Settle();
        // The last game stays open for the closing picture. It is reached after two skips of 7
        // days, 14 in all.
        if (group == "snake") break;
        Take(group);
        Skip(TimeSpan::FromDays(7));
        SignInAgain();
    }
}

PICTURE(UIPopupMinigameMission) { Show<UIPopupMinigameMission>({{UIOption::Tid, "flappybird"}}); }

PICTURE(MinigamePlayer) {
    for (const std::string group : {"flappybird", "shaft", "snake"}) {
        ASSERT_TRUE(GoToLobby());
        auto& player = Show<MinigamePlayer>({{UIOption::Tid, "minigame_" + group}});
        Pass(1.2f);
        PressKey(group == "flappybird" ? KeyCode::Space : KeyCode::RightArrow);
        Pass(0.5f);
        Take(group);
        player.OnClickPause();
        Settle();
        // Snake already has its picture in play, so the closing one shows it paused.
        if (group == "snake") break;
        PressKey(KeyCode::U);
        Skip(TimeSpan::FromDays(7));
        SignInAgain();
    }
}

PICTURE(UIMinigameResult) {
    UIManager::Instance()->Show("UIMinigameResult_snake", {{UIOption::Int, 37}, {UIOption::Int2, 12}});
}
