#include "minigames/host/MinigamePlayer.h"
#include "minigames/host/UIPopupMinigameMission.h"
#include "pictures/Pictures.h"
#include "support/game/LobbyTest.h"

PICTURE(UIMiniGame) {
    for (const std::string group : {"shaft", "snake", "flappybird"}) {
        UIManager::Instance()->Show("UIMiniGame_" + group);
        Settle();
        if (group != "flappybird") Take(group);
    }
}

PICTURE(UIPopupMinigameMission) { Show<UIPopupMinigameMission>({{UIOption::Tid, "flappybird"}}); }

PICTURE(MinigamePlayer) {
    ASSERT_TRUE(GoToLobby());
    for (const std::string group : {"shaft", "snake", "flappybird"}) {
        auto& player = Show<MinigamePlayer>({{UIOption::Tid, "minigame_" + group}});
        Pass(3);
        PressKey(group == "flappybird" ? KeyCode::Space : KeyCode::RightArrow);
        Pass(0.5f);
        Take(group);
        player.OnClickPause();
        Settle();
        if (group != "flappybird") PressKey(KeyCode::U);
    }
}

PICTURE(UIMinigameResult) {
    UIManager::Instance()->Show("UIMinigameResult_snake", {{UIOption::Int, 37}, {UIOption::Int2, 12}});
}
