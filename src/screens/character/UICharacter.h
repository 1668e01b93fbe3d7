#pragma once

#include "engine/base/Ordered.h"
#include "tables/heroes/VoiceRows.h"
#include "ui/UIBase.h"

#include <functional>

class Animator;
class CanvasGroup;
class ExTMPUI;
class Image;
class UICharacterBase;
class UICharacterList;
class UICharacterMenuTab;
class UICharacterModelTouchBox;
class UICharacterModelViewer;
class UILayoutGroup;
class UIRedDot;

// What disappears while the player is busy with one page: an object, or just its movement or its touch. Any
// of them may be missing.
struct UICharacterHideObjectList {
    Ref<Object> Obj;
    Ref<Animator> Anim;
    Ref<::CanvasGroup> CanvasGroup;
    FIELDS(UICharacterHideObjectList, Obj, Anim, CanvasGroup)

    void SetActive(bool isActive) const;
};

// The screen of one hero: the lobby's model of it, and a page for each way to make it stronger. The pages are
// `UICharacterBase`; growth and awakening belong to the tab of the hero's information. A list at the side
// changes the hero.
//
// It borrows the lobby's hero and camera and gives both back when it closes.
//
// Options: Tid (the hero, who need not be the player's), EnumType (CharacterMainMenuType: the first page),
// Callback (when the screen closes).
class UICharacter final : public UIBase {
public:
    using Options = OrderedMap<std::string, std::string>;

    UICharacter() { _uiType = UIType::Full; }
    void Init() override;
    void Show(const UIOptions& options) override;
    // From growth and awakening back to the hero's information, from there out.
    void GoBack() override;
    void Close(bool needCached = true) override;
    void Hide() override;
    void Refresh() override;

    // While the camera glides to a page, taps on tabs are ignored; `ignoreCoroutine` breaks that off.
    void OnClickTabMenu(CharacterMainMenuType type, bool ignoreCoroutine);
    void OnClickCharacterCell(const std::string& tid, CharacterMainMenuType tabType);
    // Another hero on the same page.
    void OnClickInfoCharacterCell(const std::string& tid);
    void UpdateCharacter(const std::string& tid);
    void UpdateUI();
    // A reply has changed the hero after the player went on to another page.
    void Redraw();
    // Lit while the player can pay for the hero's next breakthrough.
    void UpdateRedDot();
    // Notes changes of a hero, with its id under "key", that go to the server when the screen closes.
    void ChangeFavoriteCharacterInfo(const Options& data, const std::string& tid);

    void UpdateShowModelToTab();
    void CharacterModelActive(bool isOn);
    void ShowCharacterModelViewer(bool isOn, std::function<void()> callback = {});

    CharacterMainMenuType TabType() const { return _tabType; }

    void OnClickShowCharacterList();
    void OnClickCloseCharacterList();
    void OnClickShowClassInfoPopup();
    void OnClickShowSynergyInfoPopup();
    void OnClickShowTypeInfoPopup();
    void OnClickSkinButton();

    FIELDS(UICharacter, _modelTouchBox, _characterList, _menuList, _tabs, _attIcon, _attNameText,
           _charNameText, _charSubTypeText, _redDot, _loadingImage)
    OPTIONAL_FIELDS(UICharacter, _layoutGroup, _extraTabHideObjectArr)
    OPERATIONS(UICharacter, OnClickShowCharacterList, OnClickCloseCharacterList, OnClickShowClassInfoPopup,
               OnClickShowSynergyInfoPopup, OnClickShowTypeInfoPopup, OnClickSkinButton)

private:
    using ViewerAction = std::function<void(UICharacterModelViewer&)>;

    // The open list covers the hero's name, and marks him instead.
    void UpdateCharacterList();
    void WithViewer(ViewerAction action);
    void UpdateInfoLayer(bool isShowFirst);
    void GiveLobbyBack();
    void SendFavourites();

    Ref<UICharacterModelTouchBox> _modelTouchBox;
    Ref<UICharacterList> _characterList;
    std::vector<Ref<UICharacterBase>> _menuList;
    std::vector<Ref<UICharacterMenuTab>> _tabs;
    Ref<Image> _attIcon;
    Ref<ExTMPUI> _attNameText;
    Ref<ExTMPUI> _charNameText;
    Ref<ExTMPUI> _charSubTypeText;
    std::vector<Ref<UILayoutGroup>> _layoutGroup;
    std::vector<UICharacterHideObjectList> _extraTabHideObjectArr;  // hidden while the hero grows
    Ref<UIRedDot> _redDot;
    Ref<Object> _loadingImage;  // covers all until the viewer is there

    CharacterMainMenuType _tabType = CharacterMainMenuType::Info;
    Ref<UICharacterModelViewer> _characterModelViewer;
    bool _isLoadingViewer = false;
    ViewerAction _wantedOfViewer;
    std::string _selectedCharTid;
    std::vector<Options> _changeFavoriteCharacterData;
    std::function<void()> _closeCallback;
};
