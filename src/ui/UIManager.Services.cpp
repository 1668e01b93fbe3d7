#include "ui/UIManager.h"
#include "core/ManagerLoader.h"
#include "core/ResourceManager.h"
#include "engine/base/Log.h"
#include "net/RestApiManager.h"
#include "story/tutorial/TutorialManager.h"
#include "ui/SceneManager.h"
#include "ui/UIPopupAlert.h"
#include "ui/screens/DimController.h"
#include "ui/screens/FadeController.h"
#include "ui/screens/UIBlock.h"
#include "ui/screens/UILoading.h"

UIManager::UIManager() = default;
UIManager::~UIManager() = default;

void UIManager::InitializeDirect() {
    RegisterInstance();
    if (const auto root = ResourceManager::Instance()->Load<Template>("UIManager")) Init(*root);
}

void UIManager::SettingDirect() {}

void UIManager::InitServices() {
    _fadeController = _root->GetInChildren<::FadeController>();
    if (_fadeController) _fadeController->Init();
    _dimController = _root->GetInChildren<DimController>();
    const ManagerLoader* loader = ManagerLoader::Instance();
    const bool isLate = loader && loader->_managerLoadType == ManagerLoadType::Manual &&
                        SceneManager::Instance()->sceneState != SceneState::IntroScene;
    if (isLate) PlayDim({.dimType = DimType::CenterToEnd});
}

::UILoading* UIManager::UILoading() {
    const SceneState scene = SceneManager::Instance()->sceneState;
    if (scene == SceneState::PvPScene || scene == SceneState::PvPLineScene)
        return dynamic_cast<::UILoading*>(GetUIByName("UIPvpLoading"));
    const std::string name = "UILoading";
    UIBase* screen = GetUIByName(name);
    return dynamic_cast<::UILoading*>(screen ? screen : FindCached(name));
}

void UIManager::PlayDim(const DimData& data) {
    if (_dimController) _dimController->Dim(data);
}

// --- toasts and alerts ---

void UIManager::ShowToastMessage(const std::string&, const std::string&, float, float) { NOT_BUILT(); }
void UIManager::ShowToastNotImplement() { ShowToastMessage("str_content_update_lock_01"); }

void UIManager::ShowAlert(Consts::AlerType alerType, Consts::PopupButtonType buttonType,
                          const std::string& title, const std::string& message, const std::string& ok,
                          const std::string& cancel, bool isExitHide, bool isUseDimdClose,
                          const Action& onClickOK, const Action& onClickCancel, const Action& onClickClosed,
                          const Action& onClickExit) {
    Show<UIPopupAlert>({{UIOption::EnumType, buttonType},
                        {UIOption::EnumType2, alerType},
                        {UIOption::Bool, isExitHide},
                        {UIOption::Bool2, isUseDimdClose},
                        {UIOption::Title, title},
                        {UIOption::Message, message},
                        {UIOption::OkButtonText, ok},
                        {UIOption::CancelButtonText, cancel},
                        {UIOption::OnClickOk, onClickOK},
                        {UIOption::OnClickCancel, onClickCancel},
                        {UIOption::OnClickClosed, onClickClosed},
                        {UIOption::OnClickExit, onClickExit}});
}

void UIManager::ShowAlertPopup(Consts::PopupButtonType, const std::string&, bool, const std::string&,
                               const Action&, const Action&, const Action&) {
    NOT_BUILT();
}
void UIManager::ShowTextMove(const std::string&) { NOT_BUILT(); }
void UIManager::ShowRewardItem(const std::vector<ItemCellData>&, const Action&) { NOT_BUILT(); }

// --- the player waits ---

void UIManager::ShowUIBlock() {
    if (SceneManager::Instance()->sceneState == SceneState::CombatScene) return;
    const UIBlock* open = GetUI<UIBlock>();
    if (!open || !open->ActiveInHierarchy()) Show<UIBlock>();
}

void UIManager::CloseUIBlock() {
    if (RestApiManager::Instance()->RestQueueCount() == 0) Close<UIBlock>();
}

void UIManager::ShowUIBlockStore() {
    if (SceneManager::Instance()->sceneState == SceneState::CombatScene) return;
    const UIBlock_Store* open = GetUI<UIBlock_Store>();
    if (!open || !open->ActiveInHierarchy()) Show<UIBlock_Store>();
}

void UIManager::CloseUIBlockStore() { Close<UIBlock_Store>(); }

// --- tutorial and speech ---

void UIManager::StartTutorial(const std::string& id, const Action& endCallback) {
    TutorialManager::Instance()->StartTutorial(id, endCallback);
}
void UIManager::NextTutorial() { TutorialManager::Instance()->Next(); }
bool UIManager::IsWaitInputTutorial() const { return TutorialManager::Instance()->IsWaitInput(); }

void UIManager::ShowSpeech(const std::string&) { NOT_BUILT(); }
void UIManager::ShowSpeechByTid(const std::string&) { NOT_BUILT(); }
void UIManager::CloseSpeech() { NOT_BUILT(); }
void UIManager::AddLog(const std::string&) { NOT_BUILT(); }
