/*
 * Runs the lobby's main screen: it fills the widgets from the player's data and sends clicks on to
 * other screens. Init gathers the repeated widgets once, and the update methods walk those lists.
 * Show and Refresh first let the presets arrange the scene, then run UpdateUI and
 * UpdateAccountInfo; Display starts what may pop up by itself, such as attendance, hot deals and
 * unlock notices. CheckOpendEvent gives the order of the event buttons, which OnClickGoEvent
 * relies on. Hiding the interface is a state of its own in _isLobbyHide, and UpdateUI ends it.
 */
#include "scenes/lobby/UILobby.h"

#include "engine/ui/Slider.h"
#include "scenes/lobby/LobbyController.h"
#include "scenes/lobby/LobbyLinks.h"
#include "scenes/lobby/UILobbyBanner.h"
#include "scenes/lobby/UIMenu.h"
#include "scenes/lobby/boards/UIEventPopup.h"
#include "scenes/lobby/help/UIHelperCollection.h"
#include "scenes/lobby/hero/TalkBox.h"
#include "scenes/lobby/presets/CustomLobbyManager.h"
#include "scenes/lobby/presets/UILobbySettingPreview.h"
#include "screens/contents/events/UIEventMain.h"
#include "screens/contents/hub/UIContent.h"
#include "screens/items/UIInventory.h"
#include "screens/stage/maps/UIMainStage.h"
#include "screens/stage/popups/ProgressPopups.h"
#include "screens/stage/popups/UINoticePopup.h"
#include "screens/store/hotdeals/HotDeals.h"
#include "screens/store/supplies/UISuppliesButtonObj.h"
#include "screens/team/UICharacterListViewer.h"
#include "state/GameInfoManager.h"
#include "state/RedDotManager.h"
#include "state/account/TalkInfo.h"
#include "state/clan/ClanInfo.h"
#include "state/events/EventInfo.h"
#include "state/events/MiniGameInfo.h"
#include "state/progress/StageInfo.h"
#include "story/tutorial/TutorialManager.h"
#include "tables/TableManager.h"
#include "tables/content/Content_Table.h"
#include "tables/content/Event_Table.h"
#include "tables/items/CurrencyCodes.h"
#include "tables/screens/Define_Table.h"
#include "ui/UIManager.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/panels/UIAccountInfo.h"
#include "ui/panels/UINaviQuest.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIContentLcok.h"
#include "ui/widgets/UIRedDot.h"
#include "ui/widgets/UITicketCounter.h"

void UILobbyButton::UpdateReddot() { _uiReddot->UpdateRedDotUI(); }

void UILobbySwitchButton::On() {
    _button->SetActive(true);
    // A timer that already runs is not started again: pressed at 0 and at 3 seconds, the button
    // still goes at 4.
    if (_isAnim && !_goAway.Running()) _goAway.Restart(*this, GoAway());
}

void UILobbySwitchButton::Off() {
    // Without this an old timer would take away a button shown again since. On at 0, off at 3 and
    // on at 3.5 seconds now lasts until 7.5 instead of 4.
    _goAway.Stop();
    _button->SetActive(false);
}

Routine UILobbySwitchButton::GoAway() {
    co_await Seconds(4);
    // Off also stops this routine, so it has to stay the last step.
    Off();
}

void UILobby::Init() {
    UIBase::Init();
    // The lists are taken once. A widget added below this screen later would be missed by the
    // updates.
    _ticketCounter = GetObject().GetAllInChildren<UITicketCounter>();
    _uiLobbyButtons = GetObject().GetAllInChildren<UILobbyButton>();
    _uIContentLcoks = GetObject().GetAllInChildren<UIContentLcok>();
    _uILayoutGroups = GetObject().GetAllInChildren<UILayoutGroup>();
    _uiLobbyBanner->Initialize();

    GameInfoManager& player = *GameInfoManager::Instance();
    player.LoadEnterEventState();
    player.SetClanRestrictionleveLists();
    player.IsSkipInteractionSounde = false;
}

void UILobby::Display() {
    // Read before the base class runs, since showing the screen may change it.
    const bool wasCovered = IsHide;
    UIBase::Display();
    // A screen can also close by itself, without taking the player home.
    if (wasCovered) CustomLobbyManager::Instance()->RefreshLobby();
    CheckedDailyAttendence();
    _uiLobbyBanner->Display();
    ShowHotdeal();
    // Restart ends an earlier run, so coming back quickly does not leave two checks going side by
    // side.
    _hotdealCheckRoutine.Restart(*this, HotdealPopupChecker::Check());
    _unlockNotices.Restart(*this, UIUnlockPopup::ShowWaiting());
}

void UILobby::Show(const UIOptions&) {
    CustomLobbyManager::Instance()->RefreshLobby();
    UpdateUI();
    UpdateAccountInfo();
    _uiLobbyBanner->Show();
}

void UILobby::Hide() {
    UIBase::Hide();
    // The presets may be gone already when the game shuts down.
    if (CustomLobbyManager* presets = CustomLobbyManager::Instance()) presets->SetExitLobby();
}

void UILobby::Refresh() {
    UIBase::Refresh();
    // Comes before the presets, so that a preset which sets the camera has the last word on the
    // field of view.
    if (LobbyController* scene = LobbyController::Instance()) scene->SetCameraLobbyFOV();
    CustomLobbyManager::Instance()->RefreshLobby();
    UpdateUI();
    UpdateAccountInfo();
}

void UILobby::OnDisabled() {
    if (LobbyController* scene = LobbyController::Instance()) scene->AdllInteractionSoundOff();
}

void UILobby::CheckedDailyAttendence() {
    GameInfoManager& player = *GameInfoManager::Instance();
    if (player.EventInfo.IsAttendanceChecked) return;
    const auto* firstSteps = TableManager::Instance()->Define_Table()["qn_attendance_tutorial_step"];
    if (!firstSteps) return;
    // Between two greetings he may have visited the event already.
    if (!player.EventInfo.Greetings) player.SaveEnterEventState(true);
    const TutorialManager& tutorials = *TutorialManager::Instance();
    // Attendance waits until no tutorial is running and the step named in the table is done. If it
    // is too early, nothing is marked as checked here and the next Display tries again.
    if (!tutorials.isTutorialing && tutorials.IsClear(firstSteps->opt_01_str))
        _attendanceShowRoutine.Restart(*this, _attendanceChecker.Show());
}

void UILobby::CheckClanAttendance() {
    const GameInfoManager& player = *GameInfoManager::Instance();
    // The order of the tests matters: the clan data is read only for a player who has joined one.
    // The result is passed on either way, so the dot is also put out.
    const bool isAwaited =
        player.ClanInfo.IsJoinClan() &&
        player.IsBeforeDailyReset(DateTime(player.ClanInfo.UserClanData->ClanConfig->AttendanceTime));
    RedDotManager::Instance()->SetActiveRedDot("reddot_clan_attendance", 0, 0, isAwaited);
}

void UILobby::UpdateUI() {
    // Also brings back an interface the player had hidden, so each update ends that state.
    OnClickLobbyUIShow();
    UpdateNavi();
    UpdateSuppliesButtonUI();
    CheckClanAttendance();
    GameInfoManager::Instance()->TalkInfo.UpdateReddotData();  // a new hero may have written
    // The clan and talk data above feed the red dots, so the buttons are redrawn after them. The
    // layout groups come last, once it is settled which buttons are visible.
    for (UILobbyButton* button : _uiLobbyButtons) button->UpdateReddot();
    UpdataGoods();
    SetMainStageInfo();
    UpdateEventButtons();
    _minigameButton->SetActive(!MiniGameInfo::GetMinigameInProgress().empty());
    for (UILayoutGroup* group : _uILayoutGroups) group->UpdateLayoutGroup();
}

void UILobby::UpdataGoods() {
    const GameInfoManager& player = *GameInfoManager::Instance();
    for (UITicketCounter* counter : _ticketCounter) {
        const std::string& type = counter->TicketType();
        // Cash is counted by another call than the other currencies, so the type decides which one
        // is asked.
        counter->Show(IsCash(type) ? player.GetAmount(type) : player.GetCurrency(type));
    }
}

void UILobby::UpdataGoodsUI(const std::string& ticketType, int value) {
    // Takes the given value as it is, without asking the player's data; counters of other types
    // stay unchanged.
    for (UITicketCounter* counter : _ticketCounter)
        if (counter->TicketType() == ticketType) counter->UpdateTicket(value);
}

void UILobby::ShowHotdeal() { _hotdealButton->Show(); }

void UILobby::UpdateSuppliesButtonUI() { _uiSupplyButtonObj->Init(); }

void UILobby::UpdateNavi() { _uiNaviQuest->InitInfo(); }

void UILobby::UpdateAccountInfo() { _accountInfo->Show(); }

void UILobby::SetMainStageInfo() {
    const GameInfoManager& player = *GameInfoManager::Instance();
    const int chapter = player.StageInfo.BestClearChapter();
    const auto& contents = TableManager::Instance()->Content_Table().DataArray();
    const auto content = std::ranges::find(contents, chapter, &Content_TableData::content_chapter_id);
    // Without a row for the chapter the picture, title and slider keep what they showed.
    if (content == contents.end()) return;
    _mainImg->SetLocalizeId(content->content_bg_icon);
    _mainTitle->SetLocalizeID(content->str);
    // The maximum goes in before the value, so a slider that clamps does not cut the value to the
    // last chapter's range.
    _mainSlider->SetMax(static_cast<float>(player.GetAllRewardStarCount(chapter)));
    _mainSlider->SetValue(static_cast<float>(player.GetRewardStarCount(chapter)));
}

// Only a story has a screen of its own; the rest is found in the list of events.
std::vector<std::string> UILobby::CheckOpendEvent() {
    const GameInfoManager& player = *GameInfoManager::Instance();
    const std::int64_t now = player.NowTime().Ticks();
    std::vector<std::string> open;
    for (const auto& [tid, times] : player.EventInfo.Event) {
        const Event_TableData* event = TableManager::Instance()->Event_Table()[tid];
        const bool isStory = event && event->event_type == Consts::EVENT_TYPE::story;
        // The start counts and the end does not: with Start 100 and RewardEnd 200, an event is in
        // at 100 and 199 and out at 200. The time for rewards is included, so a story stays listed
        // after play has ended.
        if (isStory && times.Start <= now && now < times.RewardEnd) open.push_back(tid);
    }
    return open;
}

void UILobby::UpdateEventButtons() {
    const std::vector<std::string> open = CheckOpendEvent();
    for (std::size_t i = 0; i < _eventBtnObj.size(); ++i) {
        // Button i belongs to open[i]. An event that is listed but not opened hides its button
        // without moving the others up, so the numbers still fit OnClickGoEvent. The size is
        // tested first because there may be more buttons than events: with two events the third
        // button is hidden.
        const bool isShown = i < open.size() && GameInfoManager::Instance()->EventInfo.IsEventOpened(open[i]);
        _eventBtnObj[i]->SetActive(isShown);
        if (isShown)
            _eventBtnObj[i]->SetLocalizeId(
                TableManager::Instance()->Event_Table()[open[i]]->event_banner_image);
    }
}

void UILobby::CheckContentIsOpened() {
    // A lock whose id is not in the player's list keeps its present look.
    for (UIContentLcok* lock : _uIContentLcoks)
        if (const bool* isOpen = GameInfoManager::Instance()->ContentIsOpenDic().Find(lock->TID))
            lock->UpdateContentIsOpen(*isOpen);
}

void UILobby::AllContentUnlock() {
    // Changes the locks on this screen alone; the player's own record is untouched, and
    // CheckContentIsOpened can put the real state back.
    for (UIContentLcok* lock : _uIContentLcoks) lock->UpdateContentIsOpen(true);
}

void UILobby::ShowCharacterTalkBox(const std::string& textTid, float seconds) {
    // Ends a talk that is still going before the new text and its duration are set.
    StopCharacterInteraction();
    _uiCharacterInteraction->SetTalkUI(textTid, seconds);
}

void UILobby::StopCharacterInteraction() { _uiCharacterInteraction->StopTalk(); }

void UILobby::SetLobbyUiShow(bool isShown) {
    for (const auto& group : {_rightLobbyUIObj, _leftLobbyUIObj, _bottomLobbyUIObj})
        group->SetActive(isShown);
    for (const auto& arrow : {_prevBtn, _nextBtn}) arrow->SetActive(isShown);
    // The banner is displayed anew after its surroundings return. The two switch buttons are left
    // to the callers, which show one and take away the other.
    if (isShown) _uiLobbyBanner->Display();
    _isLobbyHide = !isShown;
}

void UILobby::OnClickLobbyUIHide() {
    SetLobbyUiShow(false);
    _hideBtn->Off();
    // If this button is set to go away by itself, it does so after four seconds, and ShowSwitchUI
    // brings it back while the interface is hidden.
    _showBtn->On();
}

void UILobby::OnClickLobbyUIShow() {
    SetLobbyUiShow(true);
    _hideBtn->On();
    _showBtn->Off();
}

void UILobby::OnClickShowLobbyShowBtn() { _showBtn->On(); }

void UILobby::ShowSwitchUI() {
    // With the interface in view there is nothing to bring back, so the call does nothing then.
    if (_isLobbyHide) _showBtn->On();
}

// Screens are opened by type where their header is included, and by name elsewhere. A name is not
// checked by the compiler, so renaming such a screen means changing the string too.
void UILobby::OnClickCharacter() { UIManager::Instance()->Show<UICharacterListViewer>(); }

void UILobby::OnClickStage() { UIManager::Instance()->Show<UIMainStage>(); }

void UILobby::OnClickContent() { UIManager::Instance()->Show<UIContent>(); }

void UILobby::OnClickMenu() { UIManager::Instance()->Show<UIMenu>(); }

void UILobby::OnClickQuest() { UIManager::Instance()->Show("UIQuest"); }

void UILobby::OnClickTestPopupOpen() { UIManager::Instance()->Show("UIEquip"); }

void UILobby::OnClickEvent() { UIManager::Instance()->Show<UIEventPopup>(); }

void UILobby::OnClickInventory() { UIManager::Instance()->Show<UIInventory>(); }

void UILobby::OnClickSarnTalk() { UIManager::Instance()->Show("UISarnTalk"); }

void UILobby::OnClickNoticePopup() { UIManager::Instance()->Show<UINoticePopup>(); }

void UILobby::OnClickHelperCollection() { UIManager::Instance()->Show<UIHelperCollection>(); }

void UILobby::OnClickLobbySetting() { UIManager::Instance()->Show<UILobbySettingPreview>(); }

void UILobby::OnClickClan() { UIManager::Instance()->Show("UIClanMenu"); }

void UILobby::OnClickStore() { LobbyLinks::OpenStore("none"); }

void UILobby::OnClickCashStore() { LobbyLinks::OpenStore("cash"); }

void UILobby::OnClickPass() { LobbyLinks::OpenPass(); }

// The post, the minigame and the profile may ask the server first, so their screens can appear
// some time after the click.
void UILobby::OnClickPost() { LobbyLinks::OpenPost(); }

void UILobby::OnClickMinigame() { LobbyLinks::OpenMinigame(); }

void UILobby::OnClickProfile() { LobbyLinks::OpenProfile(); }

void UILobby::OnClickBanner() { LobbyLinks::OpenForum(); }

void UILobby::OnClickGoEvent(int index) {
    // The list is built anew at the click, since an event may have run out after the buttons were
    // drawn. An index beyond it opens nothing.
    const std::vector<std::string> open = CheckOpendEvent();
    if (index >= 0 && index < std::ssize(open))
        UIManager::Instance()->Show<UIEventMain>({{UIOption::Tid, ItemAt(open, index)}});
}

void UILobby::OnClickPrevLobby() { CustomLobbyManager::Instance()->PreLobbyData(); }

void UILobby::OnClickNextLobby() { CustomLobbyManager::Instance()->NextLobbyData(); }
