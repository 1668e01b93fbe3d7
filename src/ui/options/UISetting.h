#pragma once

#include "core/ServerType.h"
#include "ui/UIBase.h"

class ExTMPUI;
class Image;
class UIEmailLink;
class UIInputCouponPopup;
class UILinkage;
class UISettingAccountLeavePopup;
class UISettingAudioList;
class UISettingButtons;
class UITab;

// A tab of the options screen with its page.
struct UISettingTab {
    Consts::UISETTING_TAB_TYPE Type{};
    Ref<UITab> Tab;
    Ref<Object> Layer;
    FIELDS(UISettingTab, Type, Tab, Layer)
};

// The options screen. The managers keep and apply the options; this shows them and hands every choice on at
// once, except that the volumes are saved when it goes. It also has what can be done with the account.
//
// Which options there are, and on which page, is up to the layout: every `UISettingButtons` and
// `UISettingAudioList` in it is one.
class UISetting final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void OnFrame() override;
    void OnDisabled() override;
    void OnApplicationQuit() override { OnDisabled(); }

    void OnClickTab(Consts::UISETTING_TAB_TYPE type) { SetTabType(type, false); }
    void SetTabType(Consts::UISETTING_TAB_TYPE type, bool force);
    // Lights what is in force.
    void UpdateUI();
    void OnClickGraphicBG() { UpdateDropDownUI(nullptr); }

    // UISetting.Account.cpp
    void CheckGuest();
    void OnClickCopyId();
    void OnClickLogout();
    void OnClickAccountLeave();
    void OnClickLinkage(LoginType type);
    void OnClickCoupon();
    void OnClickCache(bool shown) { _removeCachePopup->SetActive(shown); }
    void OnClickCustomerCenter();
    // Forgets the account on this device and goes to the title; the second keeps the preferences.
    static void Clear();
    static void GoIntro();

    FIELDS(UISetting, _tabList, _mobileObjects, _windowObjects, _padObjects, _hideObjectList, _uidText,
           _versionText, _nationImage, _nationTMP, _leaveAccountObj, _uiLinkages, _accountLeavePopup,
           _uiInputCouponPopup, _emailLinkPopup, _removeCachePopup, _customerCenterUrl)
    OPERATIONS(UISetting, OnClickTab, OnClickGraphicBG, OnClickCopyId, OnClickLogout, OnClickAccountLeave,
               OnClickLinkage, OnClickCoupon, OnClickCustomerCenter)
    OPTIONAL_OPERATIONS(UISetting, OnClickCache)

private:
    void InitOption(UISettingButtons& option);
    void Choose(UISettingButtons& option, int value);
    // Opens or closes the list of one option, and closes all others.
    void UpdateDropDownUI(UISettingButtons* toggled);
    void OnTextLanguageChanged(int index);
    void ShowAccount();
    static void AccountLeaveRevoke();

    std::vector<UISettingTab> _tabList;
    std::vector<Ref<Object>> _mobileObjects;   // shown only on phones,
    std::vector<Ref<Object>> _windowObjects;   // on the PC,
    std::vector<Ref<Object>> _padObjects;      // on phones or with a pad,
    std::vector<Ref<Object>> _hideObjectList;  // in the lobby
    Ref<ExTMPUI> _uidText;
    Ref<ExTMPUI> _versionText;
    Ref<Image> _nationImage;
    Ref<ExTMPUI> _nationTMP;
    Ref<Object> _leaveAccountObj;
    std::vector<Ref<UILinkage>> _uiLinkages;
    Ref<UISettingAccountLeavePopup> _accountLeavePopup;
    Ref<UIInputCouponPopup> _uiInputCouponPopup;
    Ref<UIEmailLink> _emailLinkPopup;
    Ref<Object> _removeCachePopup;
    std::string _customerCenterUrl;

    std::vector<Ref<UISettingButtons>> _options;
    std::vector<Ref<UISettingAudioList>> _soundSliderList;
    Consts::UISETTING_TAB_TYPE _currentTabType{};
};
