/*
 * Runs the loading cover in two independent slots. _fade holds Cover, which fades in and then
 * closes the other screens, or DisableAlpha, which fades out; _loading holds Begin, which starts
 * the load after a delay, or CatchUp, which finishes it. The owner calls Show, feeds
 * UpdateProgress and then calls EndLoad. CatchUp waits until OnFrame has brought the smoothed
 * value above 0.99, so the reported progress has to get there too.
 */
#include "ui/screens/UILoading.h"

#include "combat/battle/CombatControllerBase.h"
#include "core/Call.h"
#include "core/GameManager.h"
#include "core/input/InputManager.h"
#include "engine/base/Smooth.h"
#include "engine/ui/Canvas.h"
#include "ui/UIManager.h"
#include "ui/helpers/PicturePatience.h"

namespace {

constexpr float StartDelay = 0.5f;
constexpr float CloseDelay = 0.5f;
constexpr float BeforeEnd = 0.3f;
constexpr float AfterEnd = 0.2f;
constexpr float FadesPerSecond = 5;
constexpr float SmoothTime = 0.5f;

// The end of the loading undoes this, however often it was done.
void HoldKeysOff() {
    if (InputManager* input = InputManager::Instance()) input->SetEnableInput(false);
}

}  // namespace

UILoading::UILoading() {
    _uiType = UIType::Top;
    _useEscClose = false;
}

void UILoading::Setup() {
    _loading.Stop();
    _onSceneLoadStart = _onSceneLoadEnd = nullptr;
    _progress = 0;
}

void UILoading::Show(const UIOptions& options) {
    // Close compares this count to notice that its callback has called Show again.
    ++_shows;
    _progressEnd = false;
    _currentProgress = _velocity = _time = 0;
    Setup();
    _onSceneLoadBasicStart = options.Get(UIOption::StartBasicEvent).Get<std::function<void(bool)>>();
    _onSceneLoadStart = options.Get(UIOption::StartEvent).Get<Action>();
    _onSceneLoadEnd = options.Get(UIOption::EndEvent).Get<Action>();
    _onSceneLoadCompleted = options.Get(UIOption::CompletedEvent).Get<Action>();
    _waitCombatController = options.Get(UIOption::CombatController).Get(false);
    _waitDim = options.Get(UIOption::WaitDim).Get(false);
    if (!_waitDim) WaitDim();
    _loading.Restart(*this, Begin(options.Get(UIOption::Value).Get(true)));
}

void UILoading::WaitDim() {
    if (CombatControllerBase* battle = GameManager::CurrentBattle())
        battle->SetUseController(ControllType::Loading);
}

void UILoading::OnEnabled() {
    HoldKeysOff();
    _group->alpha = 0.001f;  // unseen, but its picture is asked for
    _fade.Restart(*this, Cover());
}

// It may be open already, and even on its way out, when the next change begins.
void UILoading::Display() {
    const bool wasShown = ActiveInHierarchy();
    UIBase::Display();
    if (!wasShown) return;
    HoldKeysOff();
    _fade.Restart(*this, Cover());
}

Routine UILoading::Cover() {
    PicturePatience patience;
    // Starts from the present alpha, so a screen on its way out turns back without a jump. At 5
    // per second a full fade takes 0.2 seconds.
    while (_group->alpha < 1) {
        co_await NextFrame();
        if (patience.Waits()) continue;
        _group->alpha = std::min(_group->alpha + FadesPerSecond * Clock::UnscaledDeltaTime(), 1.0f);
    }
    if (_waitDim) WaitDim();
    // The others are closed only under full cover, and this screen's own name keeps it open.
    const std::string keep[] = {UIName()};
    UIManager::Instance()->CloseAllUI(keep);
    // Nobody sees the battle any more, so nobody shall hear it.
    if (CombatControllerBase* battle = GameManager::CurrentBattle()) battle->Pause(true);
}

Routine UILoading::Begin(bool close) {
    co_await RealSeconds(StartDelay);
    Call(_onSceneLoadBasicStart, close);
    Call(_onSceneLoadStart);
}

// Begin shares this slot: if its half second is not over yet, it is stopped and its start
// callbacks do not run.
void UILoading::EndLoad(bool close) { _loading.Restart(*this, CatchUp(close)); }

Routine UILoading::CatchUp(bool close) {
    co_await Until([this] { return _currentProgress > 0.99f; });
    co_await RealSeconds(BeforeEnd);
    Call(_onSceneLoadEnd);
    // The end event comes 0.3 seconds after catching up, and the closing 0.2 + 0.5 = 0.7 seconds
    // after that.
    co_await RealSeconds(AfterEnd);
    co_await RealSeconds(CloseDelay);
    if (close && _waitCombatController && !GameManager::CurrentBattle())
        co_await Until([] { return GameManager::CurrentBattle() != nullptr; });
    // Set before Close, because the completed callback may call Show, whose reset to false must
    // stand.
    _progressEnd = true;
    if (close) Close(true);
}

void UILoading::OnFrame() {
    _currentProgress =
        SmoothDamp(_currentProgress, _progress, _velocity, SmoothTime, Clock::UnscaledDeltaTime());
    _time += Clock::UnscaledDeltaTime();
}

void UILoading::Close(bool needCached) {
    const int shows = _shows;
    // The callback leaves its member before it runs, so it runs once and may set a new one through
    // Show.
    Call(std::exchange(_onSceneLoadCompleted, nullptr));
    if (shows != _shows) return HoldKeysOff();  // the callback has begun the next change
    if (ActiveInHierarchy())
        _fade.Restart(*this, DisableAlpha(needCached));
    else
        BaseClose(needCached);
}

Routine UILoading::DisableAlpha(bool needCached) {
    while (_group->alpha > 0) {
        co_await NextFrame();
        _group->alpha = std::max(_group->alpha - FadesPerSecond * Clock::UnscaledDeltaTime(), 0.0f);
    }
    // The keys come back only when nothing of the cover is left to see.
    if (InputManager* input = InputManager::Instance()) input->InitEnableCount();
    BaseClose(needCached);
}
