/*
 * Carries the battle from creation to its end: it registers the controller, makes the parents for
 * pooled objects, finds or creates the HUD and stage parts, and drives the work of each frame.
 * HandOver gives control to the player or the stage script, and Defeat later asks that script for
 * the end. The HUD accessors all go through _combatCanvas, so they give nothing until SetUpCanvas
 * has run or the scene has supplied a canvas.
 */
#include "combat/battle/CombatControllerBase.h"

#include "combat/battle/hud/AutoButtonController.h"
#include "combat/battle/hud/CombatCanvas.h"
#include "combat/battle/hud/DisplayUI.h"
#include "combat/battle/hud/MapInfoUI.h"
#include "combat/battle/script/CombatMapSupport.h"
#include "combat/battle/script/EventController.h"
#include "combat/battle/script/TimeLineController.h"
#include "combat/units/AIModule.h"
#include "combat/visuals/NavigationArrow.h"
#include "core/Call.h"
#include "core/GameManager.h"
#include "core/ManagerLoader.h"
#include "core/ResourceManager.h"
#include "core/audio/AudioManager.h"
#include "core/scene/AvoidSpace.h"
#include "engine/base/Clock.h"
#include "engine/object/World.h"
#include "engine/physics/CharacterMotor.h"
#include "engine/ui/Canvas.h"
#include "state/GameInfoManager.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/heroes/SarnTeamData.h"
#include "ui/UIManager.h"
#include "ui/screens/FadeController.h"
#include "ui/speech/SpeechController.h"

namespace {

// Gives null when there is no resource manager or nothing could be created, so users of the helper
// test it first, as TheWorldEvent does with its space.
template <class T>
T* CreateHiddenHelper(const std::string& key) {
    ResourceManager* resources = ResourceManager::Instance();
    Object* made = resources ? resources->Create(key) : nullptr;
    if (!made) return nullptr;
    made->SetActive(false);
    return made->Get<T>();
}

// Names the waiting routine, so that a later alpha request can stop it.
constexpr const char* LaterAlpha = "LaterAlpha";

// The next task of the stage may hide the controls again, such as the story that opens it. It begins a few
// physics steps after it has become the next, and a few frames, however long they are. In slow motion
// that takes as long as ever; while time stands still it never comes.
Routine AfterNextTask(std::function<void()> callback) {
    // Each frame counts for 0.02 seconds at most, so at least five must pass: a hitch of half a
    // second adds 0.02, not 0.5.
    constexpr float pause = 0.1f, longestFrame = 0.02f;
    for (float waited = 0; waited < pause;) {
        co_await NextFrame();
        if (Clock::TimeScale() > 0) waited += std::min(Clock::AwakeDeltaTime(), longestFrame);
    }
    callback();
}

}  // namespace

void CombatControllerBase::OnCreated() {
    if (GameManager* game = GameManager::Instance()) game->SetCombatController(this);
    CharacterMotor::SetInterpolation(true);
    _monsterPoolParent = &Object::Create("MonsterParent");
    _anyPoolParent = &Object::Create("PoolParent");
    _origins = &Object::Create("PoolOrigins");
    _origins->SetActive(false);
}

void CombatControllerBase::OnStarted() {
    const ManagerLoader* loader = ManagerLoader::Instance();
    // A battle opened directly keeps the play mode it already has; otherwise the selected team
    // decides, and without a team the mode stays too.
    const bool isOpenedDirectly = loader && loader->_managerLoadType == ManagerLoadType::CombatLoad;
    if (!isOpenedDirectly) _playMode = SelectedTeamType().value_or(_playMode);

    SetDim(1);
    _aim.arrow = CreateHiddenHelper<NavigationArrow>("NavigationArrow");
    _theWorld.space = CreateHiddenHelper<AvoidSpace>("Phase_space");
}

std::optional<PlayType> CombatControllerBase::SelectedTeamType() {
    const GameInfoManager* player = GameInfoManager::Instance();
    const auto team = player ? player->OrganizationInfo.GetTeam() : nullptr;
    return team ? std::optional(team->TeamType) : std::nullopt;
}

// Input comes last, and the holder is checked only then, so a listener that takes the controls
// away earlier in the frame already keeps this frame's input out.
void CombatControllerBase::OnFrame() {
    CombatControllerGlobalEvent.Raise();
    TimeSacleEventCheck();
    UpdateGlobalSelectModuleChangeTime();
    if (CanUseController()) InputData();
}

void CombatControllerBase::OnLateFrame() {
    const Component* camera = BarCamera();
    const glm::quat rotation = camera ? camera->GetTransform().Rotation() : BaseRotation();
    for (auto entry = _displayUIs.begin(); entry != _displayUIs.end();) {
        if (DisplayUI* display = entry->second) {
            display->UpdateTransform(rotation);
            ++entry;
        } else {
            // The display is gone but its entry remained. Erasing returns the next entry, which is
            // why only the other branch advances.
            entry = _displayUIs.erase(entry);
        }
    }
    _lateEvent.Raise();
    // Without this, each callback would run again in every later frame.
    _lateEvent.Clear();
}

void CombatControllerBase::OnDisabled() { _combat.routine.Stop(); }

// The engine's clock and the scene's brightness outlive the battle, which may be left while it is paused.
void CombatControllerBase::OnDestroyed() {
    SetEngineTime(1);
    _dim.isSkillDim = false;
    SetDim(1);
}

Object* CombatControllerBase::CreateBeside(const std::string& key) const {
    return ResourceManager::Instance()->Create(key, GetObject().Parent(), true);
}

// A canvas that is already set is kept. The map info is looked up afterwards because it lies
// inside the canvas.
void CombatControllerBase::SetUpCanvas() {
    if (!_combatCanvas)
        if (Object* canvas = CreateBeside("CombatCanvas")) _combatCanvas = canvas->Get<::CombatCanvas>();
    if (_combatCanvas) _mapInfoUI = _combatCanvas->GetInChildren<MapInfoUI>();
}

// The batched displays are set up here only when the scene has no map support.
void CombatControllerBase::InitMapSupport() {
    _combatMapSupport = World::Current().FindComponent<::CombatMapSupport>();
    if (_combatMapSupport)
        _combatMapSupport->CombatControllerInit();
    else
        InitBatchedDisplays();
}

void CombatControllerBase::FindEventController() {
    _eventController = World::Current().FindComponent<::EventController>();
}

void CombatControllerBase::PrepareSound() {
    AudioManager& audio = *AudioManager::Instance();
    audio.AudioListenerSwitch(false);
    audio.CashAndPoolAudio(Consts::GlobalSound::GroundInput);
}

// The first call settles the options for the life of this controller: if nothing can be loaded by
// then, the defaults are stored and no later call tries again. Inside this class the plain name
// means this method, hence the leading colons for the type.
const CombatOptionObject& CombatControllerBase::CombatOptionObject() const {
    if (!_combatOptionObject && ResourceManager::IsInstance())
        _combatOptionObject = ResourceManager::Instance()->Load<::CombatOptionObject>("CombatOptionObject");
    if (!_combatOptionObject) _combatOptionObject = std::make_shared<::CombatOptionObject>();
    return *_combatOptionObject;
}

SpeechController* CombatControllerBase::SpeechController() const {
    if (auto* own = Get<::SpeechController>()) return own;
    return UIManager::IsInstance() ? UIManager::Instance()->SpeechController() : nullptr;
}

// Like the four accessors below, it gives null without a HUD, so callers must test the result.
CombatPlayerDisplay* CombatControllerBase::CombatPlayerDisplay() const {
    return _combatCanvas ? _combatCanvas->CombatPlayerDisplay.Get() : nullptr;
}

SkillButtonController* CombatControllerBase::SkillButtonController() const {
    return _combatCanvas ? _combatCanvas->SkillButtonController.Get() : nullptr;
}

AutoButtonController* CombatControllerBase::AutoButtonController() const {
    return _combatCanvas ? _combatCanvas->AutoButtonController.Get() : nullptr;
}

CombatComboLink* CombatControllerBase::CombatComboLink() const {
    return _combatCanvas ? _combatCanvas->CombatComboLink.Get() : nullptr;
}

Joystick* CombatControllerBase::Joystick() const {
    return _combatCanvas ? _combatCanvas->Joystick.Get() : nullptr;
}

// Without map info this gives 0, which looks the same as time that has run out.
float CombatControllerBase::RemainTime() const { return _mapInfoUI ? _mapInfoUI->TimeValue() : 0; }

void CombatControllerBase::AddDisplayUI(DisplayUI* display) { _displayUIs.Set(display, display); }

void CombatControllerBase::RemoveDisplayUI(const DisplayUI* display) { _displayUIs.Remove(display); }

// Stopping the waiting routine first lets the latest request win. Pointer blocking changes at once
// even when the alpha itself is delayed, so buttons can take presses before they become visible
// again.
void CombatControllerBase::SetCombatCanvasGroupAlpha(float alpha, bool isNextFrame) {
    StopRoutine(LaterAlpha);
    auto* group = _combatCanvas ? _combatCanvas->Get<CanvasGroup>() : nullptr;
    if (!group) return;
    group->blocksPointers = alpha > 0;
    if (isNextFrame)
        StartRoutine(AfterNextTask([this, alpha] { SetCombatCanvasGroupAlpha(alpha, false); }), LaterAlpha);
    else
        group->alpha = alpha;
}

// Reads the pointer flag rather than the alpha, so it already answers for a delayed request. A
// battle without a canvas group counts as showing them.
bool CombatControllerBase::ShowsButtons() const {
    const auto* group = _combatCanvas ? _combatCanvas->Get<CanvasGroup>() : nullptr;
    return !group || group->blocksPointers;
}

// Resumes at the end of a frame, despite the name. The callback must not be empty, since calling
// an empty std::function throws.
Routine CombatControllerBase::WaitNextFrame(std::function<void()> callback) {
    co_await EndOfFrame();
    callback();
}

void CombatControllerBase::CombatControllerUISwitch(bool shown) {
    if (_combatCanvas) _combatCanvas->SetActive(shown);
}

void CombatControllerBase::PlayTimeLine(const std::string& timeLineKey, std::function<void()> callback) {
    if (_timeLineController) return _timeLineController->PlayTimeLine(timeLineKey, std::move(callback));
    Log::Error("The stage has no timelines, so \"{}\" is left out", timeLineKey);
    // Whoever waits for the timeline to finish must still be told, or the flow would stop here.
    Call(callback);
}

void CombatControllerBase::HandOver(ControllType holderUntilScript) {
    ResetCameraDamping();
    SetCombatCanvasGroupAlpha(1, true);
    // A scene that came without a loading screen has begun by itself.
    if (std::exchange(_isHandedOver, true)) return;
    const bool hasTasks = _eventController && _eventController->HasTaskNode();
    // Set before the script's Setup, so that a holder chosen there is not overwritten. Without
    // tasks nobody would hand the controls over later, so the player gets them now.
    SetUseController(hasTasks ? holderUntilScript : ControllType::CanUse);
    if (_eventController) _eventController->Setup();
}

void CombatControllerBase::Defeat(ResultType resultType, float waitTime) {
    // A time-out that follows a defeat, for example, is dropped here and cannot replace the first
    // result.
    if (std::exchange(GameEnd, true)) return;
    if (_eventController) _eventController->EndTask(resultType, waitTime);
}

// In PvP only the controller's own end flag counts; the one in GameInfoManager is not read.
bool CombatControllerBase::CanPause() const {
    const FadeController* fade = UIManager::Instance()->FadeController();
    const bool isOver =
        IsEndStage || (!GameManager::Instance()->IsPvp() && GameInfoManager::Instance()->IsEndStage);
    return !isOver && !(fade && fade->IsCovering());
}

void CombatControllerBase::EndCheck() { StartRoutine(WaitGround()); }

// Ends at once, so EndCheck has no effect unless a kind of battle overrides this. The co_return
// makes the empty body a coroutine.
Routine CombatControllerBase::WaitGround() { co_return; }

void CombatControllerBase::HoldUnit(AIModule& unit) {
    unit.SetRadius(0);
    // Detection goes off before the target is dropped, so the unit is not left looking for a new
    // one.
    unit.SetEnableDetect(false);
    unit.ResetMainTarget();
    unit.ForceChangeToIdle();
    unit.SetAiState(AiState::Hold);
}

// Lets go of these two references only; the pools and the list of displays stay as they are.
void CombatControllerBase::Clear() {
    _bRG_DamageUI = nullptr;
    _bRG_HitUI = nullptr;
}
