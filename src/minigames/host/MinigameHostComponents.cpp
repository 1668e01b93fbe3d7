/*
 * Registers the mission cell as a ScrollCell and the minigame screens as UIBase. Minigame itself
 * is not registered: it is abstract, and each game registers its own class. The cell's header only
 * forward-declares its widgets, whose full headers are included here.
 */
#include "engine/object/Registration.h"
#include "minigames/MinigameComponents.h"
#include "minigames/host/MiniGameMissionCell.h"
#include "minigames/host/Minigame.h"
#include "minigames/host/MinigamePlayer.h"
#include "minigames/host/UIMiniGame.h"
#include "minigames/host/UIMinigamePause.h"
#include "minigames/host/UIMinigameResult.h"
#include "minigames/host/UIPopupMinigameMission.h"
#include "ui/cells/RewardRow.h"
#include "ui/widgets/ExButton.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

#include "engine/ui/Slider.h"
#include "ui/lists/RecycleScroll.h"

void RegisterMinigameHostComponents() {
    REGISTER_COMPONENT(MiniGameMissionCell, ScrollCell);
    REGISTER_COMPONENT(MinigamePlayer, UIBase);
    REGISTER_COMPONENT(UIMiniGame, UIBase);
    REGISTER_COMPONENT(UIMinigamePause, UIBase);
    REGISTER_COMPONENT(UIMinigameResult, UIBase);
    REGISTER_COMPONENT(UIPopupMinigameMission, UIBase);
}
