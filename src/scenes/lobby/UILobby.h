#pragma once

#include "scenes/lobby/boards/AttendanceChecker.h"
#include "ui/UIBase.h"

#include <string>
#include <vector>

class ExImage;
class ExTMPUI;
class HotdealButton;
class Slider;
class UIAccountInfo;
class UICharacterInteraction;
class UIContentLcok;
class UILayoutGroup;
class UILobbyBanner;
class UINaviQuest;
class UIRedDot;
class UISuppliesButtonObj;
class UITicketCounter;

// A button of the lobby that has a badge.
class UILobbyButton final : public Component {
public:
    void UpdateReddot();

    FIELDS(UILobbyButton, _uiReddot)

private:
    Ref<UIRedDot> _uiReddot;
};

// The button that hides the lobby's other buttons, or the one that brings them back.
class UILobbySwitchButton final : public Component {
public:
    void On();
    void Off();

    FIELDS(UILobbySwitchButton, _button, _isAnim)

private:
    Routine GoAway();

    Ref<Object> _button;
    bool _isAnim = false;  // it goes by itself after a while
    RoutineSlot _goAway;
};

// The home screen, from which everything else opens. It lies over the lobby's world, and greets the player
// with what has opened, new offers, and the day's rewards.
class UILobby final : public UIBase {
public:
    UILobby() { _uiType = UIType::Default; }
    void Init() override;
    void Display() override;
    void Show(const UIOptions& options) override;
    void Hide() override;
    void Refresh() override;
    void OnDisabled() override;

    // Bring single parts up to date.
    void UpdataGoods();
    void UpdataGoodsUI(const std::string& ticketType, int value);
    void ShowHotdeal();
    void UpdateSuppliesButtonUI();
    void UpdateNavi();
    void UpdateAccountInfo();
    void CheckContentIsOpened();
    void AllContentUnlock();
    // The events from their start to the end of their rewards.
    static std::vector<std::string> CheckOpendEvent();

    void ShowCharacterTalkBox(const std::string& textTid, float seconds);
    void StopCharacterInteraction();

    // The player has hidden the buttons to look at the scene.
    bool IsLobbyHide() const { return _isLobbyHide; }
    void SetLobbyUIState(bool isHidden) { _isLobbyHide = isHidden; }
    void SetLobbyUiShow(bool isShown);
    void ShowSwitchUI();
    void OnClickLobbyUIHide();
    void OnClickLobbyUIShow();
    void OnClickShowLobbyShowBtn();
    void OnClickInteractionDimd() { ShowSwitchUI(); }

    void OnClickCharacter();
    void OnClickStage();
    void OnClickContent();
    void OnClickMenu();
    void OnClickQuest();
    void OnClickTestPopupOpen();
    void OnClickEvent();
    void OnClickInventory();
    void OnClickSarnTalk();
    void OnClickNoticePopup();
    void OnClickHelperCollection();
    void OnClickLobbySetting();
    void OnClickClan();
    void OnClickStore();
    void OnClickCashStore();
    void OnClickPass();
    void OnClickPost();
    void OnClickMinigame();
    void OnClickProfile();
    void OnClickBanner();
    void OnClickGoEvent(int index);
    void OnClickPrevLobby();
    void OnClickNextLobby();

    FIELDS(UILobby, _uiCharacterInteraction, _uiNaviQuest, _mainImg, _mainSlider, _mainTitle,
           _uiSupplyButtonObj, _hideBtn, _showBtn, _rightLobbyUIObj, _leftLobbyUIObj, _bottomLobbyUIObj,
           _minigameButton, _prevBtn, _nextBtn, _accountInfo, _hotdealButton, _uiLobbyBanner, _eventBtnObj)
    OPERATIONS(UILobby, OnClickLobbyUIHide, OnClickLobbyUIShow, OnClickCharacter, OnClickStage,
               OnClickContent, OnClickMenu, OnClickQuest, OnClickEvent, OnClickInventory, OnClickSarnTalk,
               OnClickNoticePopup, OnClickHelperCollection, OnClickLobbySetting, OnClickClan, OnClickStore,
               OnClickCashStore, OnClickPass, OnClickPost, OnClickMinigame, OnClickProfile, OnClickBanner,
               OnClickGoEvent, OnClickPrevLobby, OnClickNextLobby)
    OPTIONAL_OPERATIONS(UILobby, OnClickShowLobbyShowBtn, OnClickInteractionDimd, OnClickTestPopupOpen)

private:
    void CheckedDailyAttendence();
    static void CheckClanAttendance();
    void UpdateUI();
    void SetMainStageInfo();
    void UpdateEventButtons();

    Ref<UICharacterInteraction> _uiCharacterInteraction;
    Ref<UINaviQuest> _uiNaviQuest;
    Ref<ExImage> _mainImg;
    Ref<Slider> _mainSlider;
    Ref<ExTMPUI> _mainTitle;
    Ref<UISuppliesButtonObj> _uiSupplyButtonObj;
    Ref<UILobbySwitchButton> _hideBtn;
    Ref<UILobbySwitchButton> _showBtn;
    Ref<Object> _rightLobbyUIObj;
    Ref<Object> _leftLobbyUIObj;
    Ref<Object> _bottomLobbyUIObj;
    Ref<Object> _minigameButton;
    Ref<Object> _prevBtn;
    Ref<Object> _nextBtn;
    Ref<UIAccountInfo> _accountInfo;
    Ref<HotdealButton> _hotdealButton;
    Ref<UILobbyBanner> _uiLobbyBanner;
    std::vector<Ref<ExImage>> _eventBtnObj;

    // Whatever the layout has of these.
    std::vector<UITicketCounter*> _ticketCounter;
    std::vector<UILobbyButton*> _uiLobbyButtons;
    std::vector<UIContentLcok*> _uIContentLcoks;
    std::vector<UILayoutGroup*> _uILayoutGroups;

    bool _isLobbyHide = false;
    AttendanceChecker _attendanceChecker;
    RoutineSlot _attendanceShowRoutine;
    RoutineSlot _hotdealCheckRoutine;
    RoutineSlot _unlockNotices;
};
