/*
 * Runs the messenger screen, which switches between a profile tab at index 0 and a chat tab that
 * serves both index 1, the private rooms, and index 2, the group rooms. Show refreshes the profile
 * data, changes to the wanted tab and then plays the optional intro. ChangeTab is also the way in
 * for a caller that wants a certain room opened.
 */
#include "messenger/UISarnTalk.h"

#include "messenger/UISarnTalkProfileTab.h"
#include "messenger/UISarnTalkRoomGroup.h"
#include "scenes/lobby/UILobby.h"
#include "scenes/lobby/help/UIHelper.h"
#include "ui/UIManager.h"
#include "ui/helpers/Shown.h"
#include "ui/lists/UITabMenu.h"
#include "ui/widgets/PlayToEnd.h"

void UISarnTalk::Init() {
    UIBase::Init();
    _uiTabMenu->SetUITabMenu([this](int index) { OnClickTab(index); });
    _uiSarnTalkProfileTab->Initialize();
    _uiSarnTalkChatTab->Initialize();
}

void UISarnTalk::Show(const UIOptions& options) {
    _selectedTab = -1;
    // Comes before ChangeTab, because the profile tab activates its cells by the size of the list
    // that is filled here.
    UpdateData();
    const Value* index = options.Find(UIOption::Index);
    ChangeTab(index ? index->Get<int>() : 0);
    if (_introAnimator) _animationRoutine.Restart(*this, PlayIntro());
}

Routine UISarnTalk::PlayIntro() {
    SetShown(_blockObject, true);
    _introAnimator->SetActive(true);
    co_await PlayToEnd(_introAnimator, "Intro");
    _introAnimator->SetActive(false);
    SetShown(_blockObject, false);
}

void UISarnTalk::UpdateData() { _uiSarnTalkProfileTab->UpdateData(); }

void UISarnTalk::ChangeTab(int index, const UIOptions& options) {
    // Set before the menu is refreshed: should the menu report this index back, OnClickTab finds
    // it already selected and doesn't change the tab a second time.
    _selectedTab = index;
    _uiTabMenu->RefreshTab(index);
    _uiSarnTalkProfileTab->SetActive(index == 0);
    _uiSarnTalkChatTab->SetActive(index == 1 || index == 2);
    const Value* room = options.Find(UIOption::Id);
    if (index == 0) _uiSarnTalkProfileTab->Show();
    if (index == 1 || index == 2)
        _uiSarnTalkChatTab->Show(index == 1 ? "private" : "group", room ? room->Get<std::string>() : "");
}

void UISarnTalk::OnClickTab(int index) {
    if (index >= 0 && index != _selectedTab) ChangeTab(index);
}

void UISarnTalk::OnClickHelp() {
    UIManager::Instance()->Show<UIHelper>(
        {{UIOption::EnumType, Consts::HELP_LOCATION_TYPE::duzeda_devazizo}});
}

void UISarnTalk::Refresh() {
    UIBase::Refresh();
    _uiSarnTalkProfileTab->Refresh();
    _uiSarnTalkChatTab->Refresh();
}

// Its intro doesn't go on when another screen has been open above it.
void UISarnTalk::OnDisabled() {
    // An intro that is cut short doesn't reach the last lines of PlayIntro, so the block is lifted
    // here; otherwise it would go on keeping fingers off.
    SetShown(_blockObject, false);
    SetShown(_introAnimator, false);
}

void UISarnTalk::Close(bool needCached) {
    _uiSarnTalkChatTab->Close();
    _uiSarnTalkChatTab->CloseUI();
    UIBase::Close(needCached);
    if (auto* lobby = UIManager::Instance()->GetUIInSight<UILobby>()) lobby->UpdateNavi();
}
