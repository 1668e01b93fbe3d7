/*
 * Ties the managers to the battle of the moment and runs the story player, the guide arrow and the
 * linked objects. A battle registers through SetCombatController, and its hero, canvas and
 * controls are then reached from here until Clear destroys it. Setting and SettingDirect find or
 * create the story player before stories can run, and the story methods that take a sheet name
 * start theirs through Play. Work that needs a battle or a hero not there yet waits in a routine.
 */
#include "core/GameManager.h"

#include "combat/battle/pvp/CombatControllerPvP.h"
#include "combat/battle/pvp/PvPController.h"
#include "combat/units/AIModule.h"
#include "combat/visuals/EventControllerNavigationArrow.h"
#include "core/Call.h"
#include "core/ManagerLoader.h"
#include "core/input/InputManager.h"
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "state/GameInfoManager.h"
#include "story/player/SequenceManager.h"
#include "story/tutorial/TutorialManager.h"
#include "tables/TableManager.h"
#include "tables/battle/PvpBattle.h"
#include "tables/battle/StageRows.h"
#include "tables/screens/Sequence_Table.h"
#include "ui/SceneManager.h"

#include <algorithm>
#include <utility>

void GameManager::InitializeDirect() {
    if (!_combatController) _combatController = World::Current().FindComponent<CombatControllerBase>();
    CheckLowSpec();
    RegisterInstance();
    // The question captures nothing and looks the manager up at each call, so it holds on to no
    // old manager and answers no while there is none.
    PvpBattle::SetQuestion([] { return IsInstance() && Instance()->IsPvp(); });
}

void GameManager::SettingDirect() {
    if (!FindStoryPlayer()) TakeStoryPlayer(Assets::Current().Instantiate("SequencePlayer"));
    LoadOptions();
    RegisterScreenMode();
}

Routine GameManager::Setting() {
    LoadOptions();
    if (!FindStoryPlayer()) {
        co_await NextFrame();
        TakeStoryPlayer(Assets::Current().Instantiate("SequencePlayer"));
    }
    RegisterScreenMode();
}

void GameManager::SetCombatController(CombatControllerBase* controller) {
    _combatController = controller;
    // The cast gives null for a battle of another kind, so registering a stage battle also drops
    // the PvP controller of the battle before.
    if (controller) _combatControllerPvP = dynamic_cast<CombatControllerPvP*>(controller);
}

void GameManager::SetPvPController(::PvPController* controller) { _pvpController = controller; }

AIModule* GameManager::SelectedHero() {
    const CombatControllerBase* battle = CurrentBattle();
    return battle ? battle->SelectModule() : nullptr;
}

Transform* GameManager::GetModuleTransform() const {
    const AIModule* hero = SelectedHero();
    return hero ? &hero->GetTransform() : nullptr;
}

Consts::CONTENTS_TYPE_ID GameManager::ContentType() {
    // The first type found is remembered: the stage is not asked again until SetContentType sets
    // none.
    if (_contentType != Consts::CONTENTS_TYPE_ID::none) return _contentType;
    const GameInfoManager* player = GameInfoManager::Instance();
    const Stage_TableData* stage = player ? player->GetCurrentStageData() : nullptr;
    if (stage) _contentType = stage->contents_type_id;
    return _contentType;
}

bool GameManager::IsPureCombatState() const {
    if (!IsBattle(SceneManager::Current())) return false;
    const TutorialManager* tutorial = TutorialManager::Instance();
    if ((tutorial && tutorial->isTutorialing) || IsStoryActive()) return false;
    if (IsPvp())
        return _combatControllerPvP && !_combatControllerPvP->IsPause() && !_combatControllerPvP->IsEndPvp();
    // A stage is over before its end has been shown, while the heroes cheer.
    return _combatController && !_combatController->IsPause() && !GameInfoManager::Instance()->IsEndStage &&
           !_combatController->IsEndStage;
}

void GameManager::EnableUseController(bool enable, bool waitForController) {
    if (waitForController) {
        // The routine calls back without waitForController, so there is one wait at most, and the
        // scene and the battle are checked again after it.
        StartRoutine(WaitInitController([this, enable] { EnableUseController(enable); }));
        return;
    }
    if (SceneManager::Current() != SceneState::CombatScene || !_combatController) return;
    _combatController->SetUseController(enable ? ControllType::CanUse : ControllType::GameManager);
    _combatController->CombatControllerUISwitch(enable);
}

Routine GameManager::WaitInitController(std::function<void()> callback) {
    // Outside the battle scene the callback is dropped, as there is no control to give.
    // WaitSelectModule differs: there the callback still runs, at once.
    if (SceneManager::Current() != SceneState::CombatScene) co_return;
    if (!_combatController) co_await Until([this] { return static_cast<bool>(_combatController); });
    callback();
}

Routine GameManager::WaitSelectModule(std::function<void()> callback) {
    const auto selected = [this] { return _combatController && _combatController->SelectModule(); };
    if (SceneManager::Current() == SceneState::CombatScene && !selected()) co_await Until(selected);
    callback();
}

void GameManager::Clear() {
    for (CombatControllerBase* controller :
         {_combatController.Get(), static_cast<CombatControllerBase*>(_combatControllerPvP.Get())}) {
        if (!controller || !controller->IsAlive()) continue;
        controller->Clear();
        Object::DestroyNow(*controller);
    }
    // The story player is not let go here: TakeStoryPlayer made it persistent, so it serves the
    // next scene too.
    _combatController = nullptr;
    _combatControllerPvP = nullptr;
    _linkObjs.clear();
}

bool GameManager::FindStoryPlayer() {
    // After a log-out the player of the manager before is still there, hidden.
    _storyPlayer = World::Current().FindComponent<SequenceManager>(true);
    return static_cast<bool>(_storyPlayer);
}

void GameManager::TakeStoryPlayer(Object* instance) {
    if (!instance) return;
    _storyPlayer = instance->GetInChildren<SequenceManager>();
    // Hidden until a story plays: IsStoryActive goes by whether the player is active, so a visible
    // one would count as a running story.
    instance->SetActive(false);
    World::Current().MakePersistent(*instance);
}

bool GameManager::IsStoryActive() const { return _storyPlayer && _storyPlayer->ActiveInHierarchy(); }

bool GameManager::StoryPlay(const std::string& sheetName, const std::string& storyName,
                            std::function<void()> enter, std::function<void()> exit) {
    const auto showBattle = [this](bool shown) {
        if (_combatController) _combatController->CombatControllerUISwitch(shown);
    };
    const auto giveInput = [this](bool enable) {
        if (InputManager* input = InputManager::Instance()) input->SetEnableInput(enable);
        EnableUseController(enable);
    };
    const auto data = std::make_shared<StoryPlayData>();
    // The events can run after this method has returned, so the lambdas copy showBattle, giveInput
    // and the callbacks instead of referring to them.
    data->OnStoryEnterEvent = Guard(this, [=] {
        showBattle(false);
        Call(enter);
        giveInput(false);
    });
    // The canvas is back before `exit` runs, and the input comes last, so the player cannot act
    // while `exit` is still at work.
    data->OnStoryExitEvent = Guard(this, [=] {
        showBattle(true);
        Call(exit);
        giveInput(true);
    });
    if (Play(data, sheetName, storyName, false)) return true;
    // Without a story no exit event will come, so `exit` runs here. The input is left alone, as
    // only the enter event takes it.
    Call(exit);
    showBattle(true);
    return false;
}

void GameManager::StoryPlayFirstDim(const std::string& sheetName, const std::string& storyName,
                                    std::function<void()> enter, std::function<void()> exit) {
    if (_storyPlayer) _storyPlayer->PrePlay();
    const auto data = std::make_shared<StoryPlayData>();
    data->OnStoryEnterEvent = std::move(enter);
    // Copied, not moved, because `exit` is still needed below when the story does not play.
    data->OnStoryExitEvent = exit;
    if (!Play(data, sheetName, storyName, true)) Call(exit);
}

bool GameManager::Play(std::shared_ptr<StoryPlayData> data, const std::string& sheetName,
                       const std::string& storyName, bool firstDim) {
    data->sheetName = sheetName;
    data->storyName = storyName;
    // A missing player, a sheet that does not load and a refusal by the player all give false;
    // callers with an `exit` must then run it themselves.
    if (!_storyPlayer) return false;
    data->sequenceTable = Assets::Current().Load<Sequence_Table>(sheetName);
    return data->sequenceTable && _storyPlayer->PlayStory(data, firstDim);
}

void GameManager::TempPlayStory() {
    const auto firstBreak = _tempStoryName.find('_');
    if (firstBreak == std::string::npos) return;
    const auto data = std::make_shared<StoryPlayData>();
    const auto showBattle = [this](bool shown) {
        return Guard(this, [this, shown] {
            if (_combatController) _combatController->CombatControllerUISwitch(shown);
        });
    };
    data->OnStoryEnterEvent = showBattle(false);
    data->OnStoryExitEvent = showBattle(true);
    // For "ab_cd_01" the breaks are at 2 and 5, which gives "Sequence_Table_ab_cd". With a single
    // break the second search finds nothing and the whole name is taken.
    Play(data, "Sequence_Table_" + _tempStoryName.substr(0, _tempStoryName.find('_', firstBreak + 1)),
         _tempStoryName, true);
}

void GameManager::PlayStoryDirect() {
    if (_storyPlayer) _storyPlayer->PlayStory(nullptr, true);
}

void GameManager::OnModuleNavigationArrow(Object* target) {
    if (!target) return;
    // The wait may last many frames, so the target is held by a Ref and tested again; a bare
    // pointer could by then name a destroyed object.
    StartRoutine(WaitSelectModule([this, target = Ref<Object>(target)] {
        if (target) PointArrow(target);
    }));
}

void GameManager::PointArrow(Object* target) {
    if (!_naviArrow) {
        Object* arrow = Assets::Current().Instantiate("EventControllerNavigationArrow");
        _naviArrow = arrow ? arrow->Get<EventControllerNavigationArrow>() : nullptr;
        if (!_naviArrow) return;
    }
    // Runs on each call, as the arrow is reused and the hero may have changed since.
    _naviArrow->Init(SceneManager::Current() == SceneState::CombatScene ? GetModuleTransform() : nullptr,
                     Consts::SKILL_ACTION_TYPE::manual, 0, 0);
    constexpr float disableDistance = 3;
    constexpr int priority = 10;
    _naviArrow->SetTargetTransform(&target->GetTransform(), disableDistance, priority);
}

void GameManager::OnClearNavigationArrow() {
    if (_naviArrow) _naviArrow->ClearTargetTransform();
}

Object* GameManager::GuidePrefab() {
    if (!_guidePrefab) _guidePrefab = Assets::Current().Instantiate("QuestCircleYellow");
    return _guidePrefab;
}

void GameManager::UpdateLinkObj(const std::string& id, Object* object) {
    // Removing first keeps an object from being listed twice under one id.
    RemoveLinkObj(id, object);
    _linkObjs[id].emplace_back(object);
}

void GameManager::RemoveLinkObj(const std::string& id, const Object* object) {
    if (auto* objects = _linkObjs.Find(id))
        std::erase_if(*objects, [&](const Ref<Object>& one) { return one.Get() == object; });
}

void GameManager::SetActiveLinkObjs(const std::string& id, bool active) {
    // Works on a copy, as switching an object may run code that links or unlinks objects and would
    // change the list under the loop.
    const std::vector<Ref<Object>> objects = _linkObjs.Get(id);
    for (const Ref<Object>& object : objects)
        if (object) object->SetActive(active);
}
