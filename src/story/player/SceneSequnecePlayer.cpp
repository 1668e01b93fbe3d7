/*
 * Chains the stories of the prologue. StartSequnece plays the cached story, and its end leads to
 * GoOn, which picks what follows from the step just ended. That step is raised and sent to the
 * server, and only the answer runs the continuation.
 */
#include "story/player/SceneSequnecePlayer.h"

#include "core/GameManager.h"
#include "core/ManagerLoader.h"
#include "net/RestApiManager.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "ui/SceneManager.h"

using namespace shorthands;

void SceneSequnecePlayer::StartSequnece() {
    GameManager& game = *GameManager::Instance();
    const std::string story = game.CacheStoryName;
    constexpr std::size_t sheetLength = 6;  // "S01_00"
    // The sheet is named by the start of the story's name: "S01_00_P03" is looked for in
    // "Sequence_Table_S01_00".
    game.StoryPlay("Sequence_Table_" + story.substr(0, sheetLength), story, {},
                   Guard(this, [this] { GoOn(); }));
}

void SceneSequnecePlayer::GoOn() {
    using enum AccountInfo::PrologueStep;
    AccountInfo& account = Player().AccountInfo;
    const AccountInfo::PrologueStep ended = account.PrograssIndex;
    const auto fight = [](const std::string& stageTid) {
        Player().EnterStageTid = stageTid;
        SceneManager::Instance()->LoadCombatScene("r_" + stageTid);
    };
    // Chosen now from the ended step, but run only after the answer. Any step not listed gives an
    // empty function, and nothing is sent.
    const auto next = [=, this]() -> std::function<void()> {
        switch (ended) {
            case PrologueSequnece1: return [=] { fight("prologue_01"); };
            case PrologueSequnece2:
                return Guard(this, [this] {
                    GameManager::Instance()->CacheStoryName = "S01_00_P03";
                    StartSequnece();
                });
            case PrologueSequnece3: return [=] { fight("prologue_03"); };
            case PrologueSequnece4:
                return [] {
                    Player().IsDaily = false;  // the lobby opens on the new day
                    SceneManager::Instance()->ChangeSceneState(SceneState::LobbyScene);
                };
            default: return {};
        }
    }();
    if (!next) return;
    // Adding one relies on the steps being numbered in the order of play.
    account.PrograssIndex = static_cast<AccountInfo::PrologueStep>(ToInt(ended) + 1);
    // There is nothing in this scene to go on with after a refusal.
    Session().SetPrograssIndex([next](JToken) { next(); }).WhenEnded([](bool answered) {
        if (!answered) ManagerLoader::Instance()->ReturnToIntro();
    });
}
