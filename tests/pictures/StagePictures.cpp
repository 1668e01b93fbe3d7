/*
 * Plays real stages by themselves up to a chosen group of tasks and pictures the place reached.
 * PlayStageUpTo prepares the team, the stage and the auto preference, loads the scene and waits;
 * StagePlaces calls it for one stage after another in the same game.
 */
#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/script/EventController.h"
#include "combat/battle/script/UIInteraction.h"
#include "core/GameManager.h"
#include "core/QNPlayerPrefs.h"
#include "pictures/Pictures.h"
#include "state/GameInfoManager.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/heroes/SarnTeamData.h"
#include "tables/battle/StageRows.h"
#include "ui/SceneManager.h"

#include <cstdlib>

namespace {

// Plays a stage by itself until the tasks of a group have begun.
bool PlayStageUpTo(const std::string& stageTid, int group) {
    GameInfoManager& player = *GameInfoManager::Instance();
    const auto team = std::make_shared<SarnTeamData>();
    team->TeamType = PlayType::Swarp;
    team->SarnInfos.at(0) = std::make_shared<SarnInfo>("CH_noa_01", 40, CHARACTER_USE_TYPE::None);
    player.OrganizationInfo.SelectedTeam = team;
    // Set before the stage data is asked for below, which names the scene to load.
    player.EnterStageTid = stageTid;
    QNPlayerPrefs::SetInt(CombatControllerBase::AutoPreference, ToInt(AutoControllState::AllAuto));
    // The battle of the stage before may still be the current one while the new scene loads.
    // Remembering it keeps its task group from being taken for the new one's.
    const Ref<CombatControllerBase> before = GameManager::CurrentBattle();
    SceneManager::Instance()->LoadCombatScene(player.GetCurrentStageData()->stage_scene);
    const auto hasBegun = [&] {
        const CombatControllerBase* battle = GameManager::CurrentBattle();
        // Group 5 is written with three digits, so the name has to end in _005.
        return battle && battle != before &&
               battle->EventController()->TaskGroup().ends_with(fmt::format("_{:03}", group));
    };
    return WaitFor(hasBegun, 180);
}

}  // namespace

PICTURE(StagePlaces) {
    if (!std::getenv("SARN_PICTURES")) GTEST_SKIP() << "they are only to be looked at";
    const std::pair<const char*, int> places[] = {
        {"stage_main_01_01", 5},       {"stage_main_01_02", 2},     {"stage_main_01_03", 6},
        {"stage_main_01_04", 8},       {"stage_main_01_05", 5},     {"con_elemental_red_lv1", 2},
        {"con_elemental_blue_lv1", 2}, {"con_gold_01_lv1", 2},      {"con_relay_boss_02_lv1", 2},
        {"event_moon_01", 2},          {"con_relay_boss_01_lv1", 3}};
    for (const auto& [stage, group] : places) {
        // A stage that does not get there in time ends the whole test, and the stages after it are
        // not pictured.
        ASSERT_TRUE(PlayStageUpTo(stage, group)) << stage;
        Take(stage);
    }
}

PICTURE(UIInteraction) { Show<UIInteraction>({{UIOption::Tid, std::string("str_ec_lantern")}}); }
