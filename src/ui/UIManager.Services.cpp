#include "ui/UIManager.h"
#include "core/ResourceManager.h"
#include "engine/base/Log.h"
#include "engine/render/Camera.h"

UIManager::UIManager() = default;
UIManager::~UIManager() = default;

void UIManager::InitializeDirect() {
    RegisterInstance();
    if (const auto root = ResourceManager::Instance()->Load<Template>("UIManager")) Init(*root);
}

void UIManager::SettingDirect() {}

::UILoading* UIManager::UILoading() {
    NOT_BUILT();
    return nullptr;
}
void UIManager::GoContent(const std::string&, const Action&, bool) { NOT_BUILT(); }
void UIManager::SetModelCamera(const CameraSetting&) { NOT_BUILT(); }
void UIManager::ChangeSkinPageUI(bool) { NOT_BUILT(); }
void UIManager::ShowToastMessage(const std::string&, const std::string&, float, float) { NOT_BUILT(); }
void UIManager::ShowToastNotImplement() { ShowToastMessage("str_content_update_lock_01"); }
void UIManager::ShowAlert(Consts::AlerType, Consts::PopupButtonType, const std::string&, const std::string&,
                          const std::string&, const std::string&, bool, bool, const Action&, const Action&,
                          const Action&, const Action&) {
    NOT_BUILT();
}
void UIManager::ShowAlertPopup(Consts::PopupButtonType, const std::string&, bool, const std::string&,
                               const Action&, const Action&, const Action&) {
    NOT_BUILT();
}
void UIManager::ShowTextMove(const std::string&) { NOT_BUILT(); }
void UIManager::ShowRewardItem(const std::vector<ItemCellData>&, const Action&) { NOT_BUILT(); }
void UIManager::ShowUIBlock() { NOT_BUILT(); }
void UIManager::CloseUIBlock() { NOT_BUILT(); }
void UIManager::ShowUIBlockStore() { NOT_BUILT(); }
void UIManager::CloseUIBlockStore() { NOT_BUILT(); }
void UIManager::PlayDim(const DimData&) { NOT_BUILT(); }
void UIManager::StartTutorial(const std::string&, const Action&) { NOT_BUILT(); }
void UIManager::NextTutorial() { NOT_BUILT(); }
bool UIManager::IsWaitInputTutorial() const {
    NOT_BUILT();
    return false;
}
void UIManager::ShowSpeech(const std::string&) { NOT_BUILT(); }
void UIManager::ShowSpeechByTid(const std::string&) { NOT_BUILT(); }
void UIManager::CloseSpeech() { NOT_BUILT(); }
void UIManager::AddLog(const std::string&) { NOT_BUILT(); }
