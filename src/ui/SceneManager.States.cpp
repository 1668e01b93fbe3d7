/*
 * Hooks the game's own work to the moments of a scene change: music, input, the home screen, the
 * battle's cameras and the start of fights. `AddStateEvents` attaches it all, and `SceneManager`
 * and the loading screen raise the events later. A scene is set up in steps, from the start of the
 * load to the moment the loading screen goes, and the unload hooks stop or reset what would
 * outlast it. `EnterStageTid` carries the chosen stage to the battle's music, its banner and what
 * follows the banner.
 */
#include "ui/SceneManager.h"
#include "combat/battle/pvp/CombatControllerPvP.h"
#include "combat/visuals/GrabScreenFeature.h"
#include "core/GameManager.h"
#include "core/ManagerLoader.h"
#include "core/ResourceManager.h"
#include "core/audio/AudioManager.h"
#include "core/input/InputManager.h"
#include "engine/object/World.h"
#include "net/RestApiManager.h"
#include "scenes/lobby/UILobby.h"
#include "screens/stage/UIStageEnterMessage.h"
#include "state/GameInfoManager.h"
#include "state/account/AccountInfo.h"
#include "state/account/PostInfo.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/quests/QuestBase.h"
#include "story/player/SceneSequnecePlayer.h"
#include "tables/TableManager.h"
#include "tables/battle/Stage_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/TimeLeft.h"
#include "ui/screens/UILoading.h"

namespace {

void AllowInput() {
    InputManager& input = *InputManager::Instance();
    input.InitEnableCount();
    input.SetIsCombat(false);
}

// Null when the table has no row for the tid, so callers test it.
const Stage_TableData* EnteredStage() {
    return TableManager::Instance()->Stage_Table()[GameInfoManager::Instance()->EnterStageTid];
}

}  // namespace

// What the game itself does when it enters and leaves its scenes.
void SceneManager::AddStateEvents() {
    for (auto& [state, data] : _sceneDatas)
        data.OnSceneProgress.Add(this, [](float progress) {
            // A change without a loading screen reports its progress too, so there may be none to
            // update.
            if (UILoading* screen = LoadingScreen()) screen->UpdateProgress(progress);
        });
    // The entries used from here on exist because `InitializeDirect` makes one for every state but
    // `None` before it calls this.
    GetSceneData(SceneState::PrologueSequence)->OnSceneLoadCompleted.Add(this, [] {
        if (auto* player = World::Current().FindComponent<SceneSequnecePlayer>()) player->StartSequnece();
    });
    GetSceneData(SceneState::IntroScene)->OnSceneLoadDelayEnd.Add(this, [] {
        UIManager::Instance()->CloseAllUI();
    });
    AddLobbyEvents(*GetSceneData(SceneState::LobbyScene));
    AddCombatEvents(*GetSceneData(SceneState::CombatScene));
    AddPvpEvents(*GetSceneData(SceneState::PvPScene));
    AddPvpEvents(*GetSceneData(SceneState::PvPLineScene));
}

void SceneManager::AddLobbyEvents(SceneData& lobby) {
    lobby.OnSceneLoadStart.Add(this, [this] {
        GameInfoManager& player = *GameInfoManager::Instance();
        player.PostInfo.CheckCustomPost();
        player.QuestBase.UpdateQuestRedDot();
        player.SetActiveContentReddot();
        // The completed event below takes the flag back and hands it to the home screen. If the
        // entry is broken off before that, the flag stays set until the lobby completes or the
        // intro is entered.
        IsGoContent = true;
    });
    lobby.OnSceneLoadDelayEnd.Add(this, [] {
        AudioManager::Instance()->PlayBGM(SceneState::LobbyScene);
        AllowInput();
    });
    lobby.OnSceneLoadCompleted.Add(this, [this] {
        GrabScreenFeature::Instance().SetEnabled(false);
        if (ManagerLoader* loader = ManagerLoader::Instance()) loader->CanOpenUIGameClose = true;
        UIManager::Instance()->Show<UILobby>({{UIOption::Bool, std::exchange(IsGoContent, false)}});
        GameInfoManager::Instance()->EnteredLobby = true;
        GameInfoManager::Instance()->IsDaily = false;  // whoever comes home begins the new day there
        // The loop has no end of its own; the unload hook stops it.
        _actionPoints.Restart(*this, RefillActionPoints());
    });
    lobby.OnSceneUnLoad.Add(this, [this](SceneState next) {
        if (next != SceneState::NoneScene) AudioManager::Instance()->StopBGM();
        _actionPoints.Stop();
        const GameManager* game = GameManager::Instance();
        // Leaving the lobby turns this on only for a `ResolutionMobile` other than 0; the lobby's
        // completed event turns it off again.
        GrabScreenFeature::Instance().SetEnabled(game && game->ResolutionMobile() != 0);
    });
}

// The server adds the points; it has to be asked when one is due. Its clock may be a little behind.
Routine SceneManager::RefillActionPoints() {
    constexpr float margin = 1;
    while (true) {
        RestApiManager::Instance()->ActionPointAdd();
        // The time is asked for anew in each round. With 90 seconds left the next request goes out
        // after 91, and with 0 left the margin still keeps a second between two requests.
        co_await RealSeconds(SecondsToActionPoint() + margin);
    }
}

void SceneManager::AddCombatEvents(SceneData& combat) {
    // They stand beside the scenes, because the battle's own scene comes only later.
    combat.OnSceneLoadStart.Add(this, [this] {
        // When one battle follows another, the old cameras are still there, because the
        // `SceneUnloaded` hook spares them while the state is `CombatScene`. For the same reason
        // the new ones outlast the unloading of the old scene.
        if (_cameras) _cameras->Destroy();
        _cameras = ResourceManager::Instance()->Create("Cameras", &GetObject(), true);
    });
    combat.OnSceneLoadDelayEnd.Add(this, [] {
        AudioManager& audio = *AudioManager::Instance();
        if (const Stage_TableData* stage = EnteredStage())
            audio.PlayBGM(stage->bgm_name, 1, 0.2f);
        else
            audio.PlayBGM(SceneState::CombatScene);
        // The unload hook switches this back.
        audio.AudioListenerSwitch(false);
        if (ManagerLoader* loader = ManagerLoader::Instance()) loader->SetCanOpenUIStageClose(true);
        AllowInput();
    });
    combat.OnSceneLoadCompleted.Add(this, &SceneManager::StartBattle);
    combat.OnSceneUnLoad.Add(this, [](SceneState) {
        AudioManager& audio = *AudioManager::Instance();
        audio.StopBGM();
        audio.AudioListenerSwitch(true);
        audio.AudioCheckStop();
        // This runs between two battles as well, since the unload event is raised for the state
        // being left, whatever comes next.
        GameInfoManager::Instance()->ClearStageBonus();
    });
}

// The first battles of the prologue begin at once, all others after the banner of the stage.
void SceneManager::StartBattle() {
    UIManager& screens = *UIManager::Instance();
    if (UIBase* chapters = screens.GetUIByName("UIChapter")) chapters->Close(true);
    // Looked up at each use instead of once, because the banner's callbacks may run when there is
    // no controller any more.
    const auto battle = [] { return GameManager::Instance()->CombatController(); };
    const auto begin = [battle] {
        if (battle()) battle()->HandOver();
    };
    const GameInfoManager& player = *GameInfoManager::Instance();
    constexpr int prologueBattles[] = {1, 2, 5};
    // A progress of 2 is counted once, so the battle begins here without a banner; 3 is counted
    // zero times and goes on below.
    if (std::ranges::count(prologueBattles, ToInt(player.AccountInfo.PrograssIndex))) return begin();

    const std::string tid = player.EnterStageTid;
    const auto hideBattle = [battle] {
        if (battle()) battle()->SetCombatCanvasGroupAlpha(0, false);
    };
    const auto start = [begin] {
        begin();
        const Stage_TableData* stage = EnteredStage();
        // Only a character guide goes on to present the hero in the team's first place; with an
        // empty team nothing opens.
        if (!stage || stage->contents_type_id != Consts::CONTENTS_TYPE_ID::character_guide) return;
        const auto team = GameInfoManager::Instance()->OrganizationInfo.GetTeam()->Heroes();
        if (!team.empty())
            UIManager::Instance()->Show("UIPopupCharacterIntroduction", {{UIOption::Tid, team[0]->Tid}});
    };
    // On this way the fight hasn't begun when the function returns: it waits until the banner
    // calls `start`.
    screens.Show<UIStageEnterMessage>(
        {{UIOption::Tid, tid}, {UIOption::Action, hideBattle}, {UIOption::Callback, start}});
}

void SceneManager::AddPvpEvents(SceneData& pvp) {
    pvp.OnSceneLoadDelayEnd.Add(this, [] {
        // The stage comes from the table here. Without such a row the tid of the stage entered
        // before stays.
        const auto* stage = TableManager::Instance()->Stage_Table().GetData(Consts::CONTENTS_TYPE_ID::pvp, 0);
        if (stage) GameInfoManager::Instance()->EnterStageTid = stage->tid;
        InputManager::Instance()->InitEnableCount();
        // Both PvP states share these hooks, so the line scene plays the music of `PvPScene` too.
        AudioManager::Instance()->PlayBGM(SceneState::PvPScene);
    });
    pvp.OnSceneLoadCompleted.Add(this, [] {
        if (UILoading* screen = LoadingScreen()) screen->PlayAnim();
        if (CombatControllerPvP* battle = GameManager::Instance()->CombatControllerPvp()) battle->StartPvp();
    });
    pvp.OnSceneUnLoad.Add(this, [](SceneState) {
        AudioManager::Instance()->StopBGM();
        AudioManager::Instance()->AudioListenerSwitch(true);
        // A time scale changed during the fight would otherwise carry over into the next scene.
        Clock::SetTimeScale(1);
    });
}
