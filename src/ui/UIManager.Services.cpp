/*
 * Finds the helper controllers under the canvas tree at start-up and passes toasts, alerts, dims,
 * speech and log lines on to them. A controller that was not found turns its calls into nothing.
 * Input blockers, the ordinary alert and the reward list are screens instead and go through Show
 * and Close, while tutorials are handed to their own manager. Speech runs as routines whose
 * handles are kept, so that a new speech can stop the old one.
 */
#include "ui/UIManager.h"
#include "core/ManagerLoader.h"
#include "core/ResourceManager.h"
#include "engine/base/Log.h"
#include "net/RestApiManager.h"
#include "story/tutorial/TutorialManager.h"
#include "tables/TableManager.h"
#include "tables/battle/Speech_Table.h"
#include "ui/SceneManager.h"
#include "ui/UIPopupAlert.h"
#include "ui/cells/ItemCellData.h"
#include "ui/dialogs/MaintenanceController.h"
#include "ui/effects/UIClickEffectCanvas.h"
#include "ui/screens/DimController.h"
#include "ui/screens/FadeController.h"
#include "ui/screens/UIBlock.h"
#include "ui/screens/UILoading.h"
#include "ui/screens/UIRewardList.h"
#include "ui/speech/SpeechController.h"
#include "ui/toasts/ToastMessageManager.h"
#include "ui/widgets/UILog.h"

UIManager::UIManager() = default;
UIManager::~UIManager() = default;

void UIManager::InitializeDirect() {
    // Registration comes before Init, so that code run while the tree is built can already ask for
    // the instance.
    RegisterInstance();
    // Without the template there is no root, and the canvas dictionary and the controllers stay
    // empty.
    if (const auto root = Assets::Current().Load<Template>("UIManager")) Init(*root);
}

void UIManager::SettingDirect() {
    if (_toastMessageManager) _toastMessageManager->Setting();
    // Init puts the tree below this object, so a search from here reaches the click effects, which
    // have no field of their own.
    if (auto* sparks = GetInChildren<UIClickEffectCanvas>()) sparks->Setting();
}

void UIManager::InitServices() {
    // Fade and maintenance are initialised as soon as they are found; the toast manager gets its
    // Setting call later, from SettingDirect.
    _fadeController = _root->GetInChildren<::FadeController>();
    if (_fadeController) _fadeController->Init();
    _maintenanceController = _root->GetInChildren<::MaintenanceController>();
    if (_maintenanceController) _maintenanceController->Init();
    _toastMessageManager = _root->GetInChildren<ToastMessageManager>();
    _speechController = _root->GetInChildren<::SpeechController>();
    _uiLog = _root->GetInChildren<UILog>();
    _dimController = _root->GetInChildren<DimController>();
    const ManagerLoader* loader = ManagerLoader::Instance();
    // All three must hold: a loader exists, it loads manually, and the current scene is not the
    // intro. The dim controller has to be assigned by then, or PlayDim would drop the call.
    const bool isLate = loader && loader->_managerLoadType == ManagerLoadType::Manual &&
                        SceneManager::Current() != SceneState::IntroScene;
    if (isLate) PlayDim({.dimType = DimType::CenterToEnd});
}

::UILoading* UIManager::UILoading() {
    // In PvP only an open loading screen counts. Elsewhere an open one is preferred, but one that
    // was closed and kept will do.
    if (IsPvp(SceneManager::Current())) return dynamic_cast<::UILoading*>(GetUIByName("UIPvpLoading"));
    const std::string name = "UILoading";
    UIBase* screen = GetUIByName(name);
    return dynamic_cast<::UILoading*>(screen ? screen : FindCached(name));
}

void UIManager::PlayDim(const DimData& data) {
    if (_dimController) _dimController->Dim(data);
}

void UIManager::ShowToastMessage(const std::string& stringTid, const std::string& imageId,
                                 float displayTime) {
    if (!_toastMessageManager) return;
    if (imageId.empty())
        _toastMessageManager->ShowToastMessage(stringTid, displayTime);
    else
        _toastMessageManager->ShowImageToastMessage(stringTid, imageId, displayTime);
}

void UIManager::ShowToastNotImplement() { ShowToastMessage("str_content_update_lock_01"); }

void UIManager::ShowAlert(const Alert& alert) { Show<UIPopupAlert>(alert.Options()); }

void UIManager::ShowAlertPopup(Consts::PopupButtonType buttonType, const std::string& message,
                               bool isShowExit, const std::string& title, const Action& onClickOk,
                               const Action& onClickCancel, const Action& onClickClose) {
    if (_maintenanceController)
        _maintenanceController->ShowAert(buttonType, message, isShowExit, title, onClickOk, onClickCancel,
                                         onClickClose);
}

void UIManager::ShowTextMove(const std::string& message) {
    if (_maintenanceController) _maintenanceController->ShowTextMover(message);
}

void UIManager::ShowRewardItem(const std::vector<ItemCellData>& items, const Action& endCallback) {
    Show<UIRewardList>({{UIOption::List, items}, {UIOption::Callback, endCallback}});
}

void UIManager::ShowUIBlock() {
    if (SceneManager::Current() == SceneState::CombatScene) return;
    // A blocker already in sight is left alone, as another Show would run its Open again.
    if (!IsInSight("UIBlock")) Show<UIBlock>();
}

void UIManager::CloseUIBlock() {
    // With one request still queued this does nothing, and the blocker waits for a later call that
    // finds the count at 0.
    if (RestApiManager::Instance()->RestQueueCount() == 0) Close<UIBlock>();
}

void UIManager::ShowUIBlockStore() {
    if (SceneManager::Current() == SceneState::CombatScene) return;
    if (!IsInSight("UIBlock_Store")) Show<UIBlock_Store>();
}

// Unlike CloseUIBlock, this does not look at the request queue: one call is enough.
void UIManager::CloseUIBlockStore() { Close<UIBlock_Store>(); }

void UIManager::StartTutorial(const std::string& id, const Action& endCallback) {
    TutorialManager::Instance()->StartTutorial(id, endCallback);
}
void UIManager::NextTutorial() { TutorialManager::Instance()->Next(); }
bool UIManager::IsWaitInputTutorial() const { return TutorialManager::Instance()->IsWaitInput(); }

// Everybody who answers the message speaks, each with what follows his first line.
void UIManager::ShowSpeech(const std::string& receiveMessage) {
    const Speech_Table& table = TableManager::Instance()->Speech_Table();
    std::vector<RowList<Speech_TableData>> chains;
    for (const Speech_TableData* first : table.GetReceiveDatas(receiveMessage)) {
        auto& chain = chains.emplace_back(table.GetNextSpeechDatas(first->tid));
        // The table gives only what follows. If B and C follow A, the chain becomes A, B, C.
        chain.insert(chain.begin(), first);
    }
    StartSpeech(chains);
}

void UIManager::ShowSpeechByTid(const std::string& tid) {
    // One chain with a single line; lines that follow it are not looked up. An id without a row
    // leaves a running speech alone.
    if (const Speech_TableData* row = TableManager::Instance()->Speech_Table()[tid]) StartSpeech({{row}});
}

void UIManager::StartSpeech(const std::vector<std::vector<const Speech_TableData*>>& chains) {
    if (!_speechController) return;
    // The new speech replaces the old one. An empty list of chains gets this far too, so a message
    // that nobody answers still ends what is being said.
    CloseSpeech();
    _speechController->SetActive(true);
    // Each chain has its own routine, so the speakers do not wait for one another.
    for (const auto& chain : chains)
        _speechRoutines.push_back(StartRoutine(_speechController->SpeechRoutine(chain)));
}

void UIManager::CloseSpeech() {
    // The member is emptied before the first Stop, so handles are not stopped twice and the loop
    // does not depend on the member.
    for (const RoutineHandle& speech : std::exchange(_speechRoutines, {})) speech.Stop();
    if (_speechController) _speechController->StopRoutine();
}

void UIManager::AddLog(const std::string& message) {
    if (_uiLog) _uiLog->AddMessage(message);
}
