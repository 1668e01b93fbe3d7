/*
 * Runs a stage's battle from its setup to its defeat. OnCreated prepares input, camera and canvas,
 * and OnStarted goes on to CustomInit at once unless the map has a light scene to load. CustomInit
 * finds the stage, builds the team, starts combat and gets the spawners and their monsters ready,
 * and then control is handed over, here or by the scene switch. The steps build on each other, so
 * their order matters.
 */
#include "combat/battle/CombatController.h"

#include "combat/battle/script/CombatMapSupport.h"
#include "combat/battle/script/EventController.h"
#include "combat/battle/script/EventControllerGenPrefab.h"
#include "combat/units/AIModule.h"
#include "combat/units/UnitStates.h"
#include "core/GameManager.h"
#include "core/audio/AudioManager.h"
#include "engine/input/Input.h"
#include "state/GameInfoManager.h"
#include "tables/TableManager.h"
#include "tables/battle/Infinity_Road_Table.h"
#include "tables/battle/Stage_Table.h"
#include "ui/UIManager.h"

#include <algorithm>

void CombatController::OnCreated() {
    CombatControllerBase::OnCreated();
    Input::SetMultiTouch(true);
    ReadAutoMode();
    SetUpCameraRig();
    SetUpCanvas();
    SetUseController(ControllType::Loading);
    InitMapSupport();
    FindEventController();
    SetController(GameManager::Instance()->Controller.Value());
    // The rest of the team waits off the field, so nobody could be called to follow.
    AddIgnoreSkill(CharacterState::FollowMode);
    FindOverlays();
}

// The base's OnStarted is left to CustomInit, so that it too waits for the map's light.
void CombatController::OnStarted() {
    _playMode = PlayType::Swarp;
    // A map that has to load its light says when it is ready.
    if (!CombatMapSupport() || CombatMapSupport()->LoadLightMapScene().empty()) CustomInit();
}

void CombatController::CustomInit() {
    AudioManager::Instance()->AudioCheckStart();
    // By now the map has shown the script of the stage's difficulty.
    FindEventController();
    CombatControllerBase::OnStarted();
    GameInfoManager::Instance()->SetupSkillInfo();
    // FindStage looks the stage up by this name, so it has to be set first.
    _sceneId = GetObject().GetScene().Name();
    FindStage();
    GameEnd = false;
    if (EventController()) EventController()->PreLoadData();

    if (IsPrologue())
        InitializePrologueUnit();
    else
        InitializePlayer();
    InitializeIndicatorCache(BoxIndicatorKey);
    InitializeIndicatorCache(CircleIndicatorKey);
    CombatStart();
    // SetupInfinity walks the spawners and gives them their data, so they are found before it and
    // make their monsters after it.
    FindSpawners();
    SetupInfinity();
    PreLoadMonster(_monsterPreLoadFirstGenPrefabOnly);
    PreLoadSpawnParticle();
    PrepareSound();
    OnAiDeathEvent.Add(this, &CombatController::ForgetDeadMonster);
    // The damping has been 0 since SetUpCameraRig, so the camera reaches the first hero without
    // gliding. From the next frame on it is 1.
    ResetCameraDamping();

    // Behind a loading screen, the scene switch says when to begin.
    const UIManager* screens = UIManager::Instance();
    if (!screens || !screens->GetUIByName("UILoading")) HandOver(ControllType::Basic);
    // Nobody is noticed before the script begins.
    if (EventController())
        for (AIModule* hero : PlayerArray()) hero->SetRadius(0);
    if (CombatMapSupport()) CombatMapSupport()->SettingShadow();
}

// A scene that was opened directly plays the stage that names it.
void CombatController::FindStage() const {
    // A reference: the assignment below writes into GameInfoManager, although this method is
    // const.
    std::string& entered = GameInfoManager::Instance()->EnterStageTid;
    if (!entered.empty() || !CombatMapSupport()) return;
    const Stage_Table& stages = TableManager::Instance()->Stage_Table();
    // The scene's row gives only theme and stage. The map's difficulty then picks the row whose
    // tid is entered.
    const Stage_TableData* named = stages.GetDataBySceneName(_sceneId);
    if (!named) return;
    if (const auto* stage =
            stages.GetData(named->theme_id, named->stage_id, CombatMapSupport()->LevelDifficulty()))
        entered = stage->tid;
}

void CombatController::SetupInfinity() {
    const Stage_TableData* stage = GameInfoManager::Instance()->GetCurrentStageData();
    if (!stage || stage->contents_type_id != Consts::CONTENTS_TYPE_ID::infinity ||
        stage->infinity_tid.empty())
        return;
    // A negative position becomes 0, so InfinityIndex never lies below the first row.
    InfinityIndex =
        std::max(TableManager::Instance()->Infinity_Road_Table().PositionOf(stage->infinity_tid), 0);
    for (EventControllerGenPrefab* spawner : GenPrefabs()) spawner->SetupInfinityData(stage->infinity_tid);
}

// A negative index, or a stage without map support, gives the controller's own place.
glm::vec3 CombatController::GetStartPoint(int index) const {
    return index >= 0 && CombatMapSupport() ? CombatMapSupport()->GetStartPosition(index)
                                            : GetTransform().Position();
}

glm::quat CombatController::GetStartRotation(int index) const {
    return index >= 0 && CombatMapSupport() ? CombatMapSupport()->GetStartRotation(index)
                                            : GetTransform().Rotation();
}

// Heroes' deaths are ignored. For a monster, the whole team and its summons drop it as a target.
void CombatController::ForgetDeadMonster(AIModule* unit, bool isMonster) {
    if (!isMonster) return;
    for (AIModule* ally : TeamAndSummons()) ally->RemoveTargetObject(unit);
}

// Looks once a frame until no hero has a hit state left, and only then reports the defeat. An
// empty team is defeated at once.
Routine CombatController::WaitGround() {
    const auto isReeling = [](const AIModule* hero) { return hero->GetHitState() != HitState::None; };
    while (std::ranges::any_of(PlayerArray(), isReeling)) co_await NextFrame();
    Defeat(ResultType::Defeat, 2);
}

void CombatController::UnitAllStop() {
    SetMonsterTimeScale(0);
    // Team, summons and the monsters of each spawner go into one list, so all get the same reset
    // and lose their buffs.
    Units units = TeamAndSummons();
    for (const EventControllerGenPrefab* spawner : GenPrefabs())
        for (const auto& [id, monster] : spawner->AreaObject()) units.push_back(monster);
    for (AIModule* unit : units) {
        unit->TimeScaleForceReset();
        unit->AllRemoveBuff();
    }
}
