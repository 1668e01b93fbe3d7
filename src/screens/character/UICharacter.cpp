/*
 * Drives the full-screen view of one hero: it keeps the chosen hero's id and the current page, and
 * brings pages, tabs, top menu, camera and model in line with them. Opening goes through the
 * viewer, which may still have to load; only when it is there does the first page appear. Hero and
 * tab changes all end in UpdateInfoLayer, which closes the other pages, shows the right one and
 * then redraws what surrounds it. Favourite changes are collected meanwhile and sent in one go
 * when the player leaves the information page or the screen is hidden.
 */
#include "screens/character/UICharacter.h"

#include "core/Call.h"
#include "core/ResourceManager.h"
#include "core/text/TextHelpers.h"
#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "net/RestApiManager.h"
#include "scenes/lobby/LobbyController.h"
#include "scenes/lobby/hero/UICharacterModelViewer.h"
#include "screens/character/UICharacterBase.h"
#include "screens/character/UICharacterWidgets.h"
#include "screens/team/UICharacterList.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/UIManager.h"
#include "ui/dialogs/PlaceholderScreens.h"
#include "ui/helpers/AttributeHelpers.h"
#include "ui/helpers/OptionHelpers.h"
#include "ui/helpers/Shown.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIRedDot.h"

using namespace shorthands;

using Consts::HELP_LOCATION_TYPE;

namespace {

// AsItIs leaves the model shown or hidden, just as the page before had it.
enum class Model { Shown, Hidden, AsItIs };

// What a page wants around it.
struct PageSetting {
    CharacterMainMenuType page;
    Model model;
    std::vector<std::string> tickets;
    HELP_LOCATION_TYPE help;
};

// The reference stays valid because both the table and the fallback are static. A page without a
// row gets the fallback: no tickets, no help, and the model untouched.
const PageSetting& SettingOf(CharacterMainMenuType page) {
    using enum CharacterMainMenuType;
    static const std::vector<PageSetting> settings = {
        {Info, Model::Shown, {"i_gold"}, HELP_LOCATION_TYPE::char_info},
        {Skill, Model::Shown, {"i_gold"}, HELP_LOCATION_TYPE::char_skill},
        {Equip, Model::Hidden, {"i_gold"}, HELP_LOCATION_TYPE::char_equip},
        {Limit, Model::Hidden, {}, HELP_LOCATION_TYPE::char_breakthrough},
        {LikeAbility, Model::Shown, {}, HELP_LOCATION_TYPE::char_profile},
        {Growth, Model::Shown, {"i_gold"}, HELP_LOCATION_TYPE::none},
        {Awaken, Model::Shown, {"i_gold"}, HELP_LOCATION_TYPE::none},
        {rebalance, Model::Shown, {}, HELP_LOCATION_TYPE::char_ability},
    };
    static const PageSetting others{none, Model::AsItIs, {}, HELP_LOCATION_TYPE::none};
    const auto found = std::ranges::find(settings, page, &PageSetting::page);
    return found == settings.end() ? others : *found;
}

// Growth and awakening have no tabs of their own.
bool IsBelowInfo(CharacterMainMenuType page) {
    return page == CharacterMainMenuType::Growth || page == CharacterMainMenuType::Awaken;
}

}  // namespace

// Each part is optional and handled by itself. A canvas group is made transparent and deaf to
// input, while the object it sits on is not switched off by that.
void UICharacterHideObjectList::SetActive(bool isActive) const {
    SetShown(Obj, isActive);
    if (Anim) Anim->SetEnabled(isActive);
    if (!CanvasGroup) return;
    CanvasGroup->alpha = isActive ? 1.0f : 0.0f;
    CanvasGroup->interactable = isActive;
}

void UICharacter::Init() {
    UIBase::Init();
    // The viewer is looked up at each call, not when the callback is made, because Init runs
    // before it has been loaded. Drags that come earlier are dropped.
    const auto onViewer = [this](void (UICharacterModelViewer::*move)(float)) {
        return [this, move](float value) {
            if (_characterModelViewer) (_characterModelViewer.Get()->*move)(value);
        };
    };
    _modelTouchBox->ChangeRotXValueCallback = onViewer(&UICharacterModelViewer::AddRotateToX);
    _modelTouchBox->ChangeRotYValueCallback = onViewer(&UICharacterModelViewer::AddRotateToY);
    _modelTouchBox->ChangeZoomCallback = onViewer(&UICharacterModelViewer::AddZoom);
    _characterList->SetCharacterClickCallback(
        [this](const std::shared_ptr<SarnInfo>& hero) { OnClickInfoCharacterCell(hero->Tid); });
    for (const auto& tab : _tabs)
        tab->OnClickCallback = [this](CharacterMainMenuType type) { OnClickTabMenu(type, false); };
}

void UICharacter::Show(const UIOptions& options) {
    _closeCallback = options.Get(UIOption::Callback).Get<std::function<void()>>();
    _selectedCharTid = options.Get(UIOption::Tid).Get<std::string>();
    _loadingImage->SetActive(true);
    if (_characterModelViewer) _characterModelViewer->StopCameraMoveToTabCo();

    std::function<void()> ready;
    // Without a hero there is nothing to open, so the callback stays empty. The first page is
    // taken from the options now, as they are only a reference and the callback may run after Show
    // has returned.
    if (!_selectedCharTid.empty())
        ready = [this, tab = options.Get(UIOption::EnumType).Get(CharacterMainMenuType::none)] {
            _loadingImage->SetActive(false);
            OnClickCharacterCell(_selectedCharTid, tab);
        };

    // The list and the pages must start over before the viewer is asked for: a viewer that is
    // already loaded runs the callback at once, and that shows the first page.
    _characterList->StartOver();
    for (const auto& page : _menuList) page->InitToFirstShow();
    if (LobbyController* lobby = LobbyController::Instance()) {
        lobby->StartTempCharacterMode();
        lobby->SetBackground3D({});
        lobby->SetBackground2D({});
        lobby->SetIllustOptionLobby({});
    }
    ShowCharacterModelViewer(true, ready);
    Input::SetMultiTouch(true);
}

// The viewer is loaded once. Of what is asked of it meanwhile, the last counts: the player may have left
// again.
void UICharacter::WithViewer(ViewerAction action) {
    // With the viewer loaded, the action runs before this returns. Otherwise it replaces the one
    // that waits: Show followed by Hide during the load leaves just the closing to be done.
    if (_characterModelViewer) return action(*_characterModelViewer);
    _wantedOfViewer = std::move(action);
    // One load serves all requests made while it is under way.
    if (std::exchange(_isLoadingViewer, true)) return;
    ResourceManager::Instance()->InstantiateAsync(
        "UICharacterModelViewer", nullptr, Guard(this, [this](Object* rig) {
            _isLoadingViewer = false;
            // If the load fails, the viewer stays empty and the flag is already down, so the next
            // request tries again.
            _characterModelViewer = rig ? rig->Get<UICharacterModelViewer>() : nullptr;
            if (!_characterModelViewer) return;
            _characterModelViewer->CameraInitSetting();
            // The member is emptied as the action is taken out, so that nothing the action has
            // captured is held after it has run.
            std::exchange(_wantedOfViewer, {})(*_characterModelViewer);
        }));
}

void UICharacter::ShowCharacterModelViewer(bool isOn, std::function<void()> callback) {
    // A viewer nobody has asked for is not loaded just to be closed. One that is still loading
    // does need the request, since it has to displace the waiting order to show.
    if (!isOn && !_characterModelViewer && !_isLoadingViewer) return;
    WithViewer([isOn, callback = std::move(callback)](UICharacterModelViewer& viewer) {
        // The lobby may stand elsewhere since the last time.
        if (isOn && !viewer.ActiveSelf()) viewer.CameraInitSetting();
        isOn ? viewer.Show() : viewer.Close();
        // The callback comes last, so that it finds the viewer shown and its camera set up.
        if (isOn) viewer.InitCamera();
        Call(callback);
    });
}

void UICharacter::CharacterModelActive(bool isOn) {
    if (_characterModelViewer) _characterModelViewer->ShowModel(isOn);
}

void UICharacter::UpdateShowModelToTab() {
    CharacterModelActive(_tabType == CharacterMainMenuType::Info ||
                         _tabType == CharacterMainMenuType::Skill ||
                         _tabType == CharacterMainMenuType::LikeAbility);
}

// Sets the page directly instead of through OnClickTabMenu, which would do nothing if the page
// were already the current one. The tabs jump to their end pose last, because UpdateInfoLayer has
// just told them which state they are in and started the move to it.
void UICharacter::OnClickCharacterCell(const std::string& tid, CharacterMainMenuType tabType) {
    UpdateCharacter(tid);
    _tabType = tabType == CharacterMainMenuType::none ? CharacterMainMenuType::Info : tabType;
    UpdateInfoLayer(true);
    for (const auto& tab : _tabs) tab->PlayEndStateAnim();
}

void UICharacter::OnClickInfoCharacterCell(const std::string& tid) {
    UpdateCharacter(tid);
    UpdateInfoLayer(false);
}

// Before the viewer is there only the id is noted. The callbacks of Show and Refresh come through
// here again once it has loaded, and the model follows then.
void UICharacter::UpdateCharacter(const std::string& tid) {
    _selectedCharTid = tid;
    if (_characterModelViewer) _characterModelViewer->ChangeModel(tid);
}

// A tap on the current tab does nothing. The page must be set before UpdateInfoLayer, which reads
// it from the member.
void UICharacter::OnClickTabMenu(CharacterMainMenuType type, bool ignoreCoroutine) {
    if (type == _tabType) return;
    if (_characterModelViewer && _characterModelViewer->IsCameraCoroutineActive()) {
        if (!ignoreCoroutine) return;
        _characterModelViewer->StopCameraMoveToTabCo();
    }
    _tabType = type;
    UpdateInfoLayer(false);
}

void UICharacter::UpdateInfoLayer(bool isShowFirst) {
    // A copy, because a page's Show may change the member through OnClickTabMenu while the loops
    // below are still running.
    const CharacterMainMenuType tab = _tabType;
    if (tab != CharacterMainMenuType::Info) SendFavourites();
    for (const auto& page : _menuList)
        if (page->MenuType() != tab) page->Close();
    // The other pages are closed first, in a loop of their own, so that what they take away cannot
    // touch what the new page puts up.
    for (const auto& page : _menuList)
        if (page->MenuType() == tab) page->Show(_selectedCharTid);
    // A page that has nothing to do for this hero sends the player on to another one.
    if (_tabType != tab) return;

    const PageSetting& setting = SettingOf(tab);
    if (setting.model != Model::AsItIs) CharacterModelActive(setting.model == Model::Shown);
    UpdateTopMenu(setting.help, setting.tickets);
    if (_characterModelViewer) _characterModelViewer->ChangeCameraSettingToTabType(tab, !isShowFirst, false);
    for (const auto& group : _extraTabHideObjectArr) group.SetActive(!IsBelowInfo(tab));
    UpdateUI();
}

void UICharacter::Redraw() {
    if (ActiveInHierarchy() && !_selectedCharTid.empty()) UpdateInfoLayer(true);
}

void UICharacter::UpdateRedDot() {
    // A hero the player doesn't have is not found here, and the dot stays dark.
    const auto hero = Player().CharacterInfo.GetSarn(_selectedCharTid);
    _redDot->SetEnableReddotImage(hero && hero->IsBreakthroughAble());
}

void UICharacter::UpdateUI() {
    UpdateRedDot();
    UpdateCharacterList();
    // On growth or awakening no tab would match, so the information tab is lit for them.
    const CharacterMainMenuType lit = IsBelowInfo(_tabType) ? CharacterMainMenuType::Info : _tabType;
    for (const auto& tab : _tabs) tab->UpdateUI(tab->MenuType() == lit);
    // Read from the table and not from the player's heroes, so that it also works for a hero he
    // doesn't have. An unknown id leaves the old texts standing.
    if (const auto* row = Tables().Character_PC_Table().TryGetData(_selectedCharTid)) {
        ExtensionMethod::SarnCharacterPropertyIcon(*_attIcon, row->character_style, 3);
        const auto attribute =
            ExtensionMethod::ToTableText(ExtensionMethod::AttributeString(row->character_style));
        _attNameText->SetText(Format(ExtensionMethod::ToTableText("str_ui_attribute_parameter"), attribute));
        _charNameText->SetText(ExtensionMethod::ToTableText(row->str));
        // At most two subtypes are named: of three the first two are taken, and a single one is
        // taken alone.
        const std::span kinds(row->char_subtype);
        _charSubTypeText->SetText(
            ExtensionMethod::GetSubTypesTableText(kinds.first(std::min<std::size_t>(kinds.size(), 2))));
    }
    // Comes after the texts, whose new widths the layout has to take in.
    for (const auto& group : _layoutGroup) group->UpdateLayoutGroup();
}

void UICharacter::UpdateCharacterList() {
    if (!_characterList->ActiveSelf()) return;
    _characterList->SetAllDeSelect();
    _characterList->UpdateSelectCell(_selectedCharTid);
    _characterList->Redraw();
}

// The second change takes the first one back.
void UICharacter::ChangeFavoriteCharacterInfo(const Options& data, const std::string& tid) {
    UpdateCharacterList();
    auto& changes = _changeFavoriteCharacterData;
    // The pointer found in the list is turned into an index for erase: an entry two places after
    // the start gives begin() + 2.
    if (const Options* waiting = ExtensionMethod::GetDict(changes, tid))
        changes.erase(changes.begin() + (waiting - changes.data()));
    else
        changes.push_back(data);
}

// What the other pages ask for brings the heroes back as the server knows them, so it has to know before.
void UICharacter::SendFavourites() {
    // The list is emptied before the request goes out, so a second call, say from Hide just after
    // a page change, does not send the same changes again.
    const auto changes = std::exchange(_changeFavoriteCharacterData, {});
    if (changes.empty()) return;
    // The reply works on its own copy of the changes and doesn't touch the screen, which may be
    // gone by then. If the request fails, each hero gets the opposite of what was asked: a "1"
    // makes him no favourite again, a "0" makes him one.
    Session().UpdateCharacterDatas(changes, {}).WhenEnded([changes](bool answered) {
        if (answered) return;
        for (const Options& change : changes)
            if (const auto hero = Player().CharacterInfo.GetSarn(change.Get("key")))
                hero->IsFavorites = change.Get("favorite") != "1";
    });
}

void UICharacter::GoBack() {
    // Passes true so that going back works even while the camera is still gliding.
    if (IsBelowInfo(_tabType)) return OnClickTabMenu(CharacterMainMenuType::Info, true);
    UIBase::GoBack();
}

// The lobby has its hero and its camera again before it is shown.
void UICharacter::Close(bool needCached) {
    GiveLobbyBack();
    _selectedCharTid.clear();
    _tabType = CharacterMainMenuType::Info;
    UIBase::Close(needCached);
    // The callback is taken out before it runs. It is called once, and if it opens this screen
    // again, the callback set by that Show is not lost.
    Call(std::exchange(_closeCallback, {}));
}

void UICharacter::GiveLobbyBack() {
    ShowCharacterModelViewer(false);
    if (LobbyController* lobby = LobbyController::Instance()) {
        lobby->InitCharacterPosition();
        lobby->EndTempCharacterMode();
    }
}

void UICharacter::Hide() {
    UIBase::Hide();
    SendFavourites();
    for (const auto& page : _menuList) page->PutAway();
    ShowCharacterModelViewer(false);
    Input::SetMultiTouch(false);
}

// Returns to the hero and page that were left. Unlike Show it doesn't start the pages over, so
// what the player had chosen on them is still there.
void UICharacter::Refresh() {
    UIBase::Refresh();
    ShowCharacterModelViewer(true, [this] {
        _loadingImage->SetActive(false);
        OnClickCharacterCell(_selectedCharTid, _tabType);
    });
    Input::SetMultiTouch(true);
}

void UICharacter::OnClickShowCharacterList() {
    _characterList->SetCellData(CharacterListContent::NONE);
    _characterList->Show();
    // Has to follow Show, since it does nothing while the list is inactive.
    UpdateCharacterList();
}

void UICharacter::OnClickCloseCharacterList() { _characterList->Close(); }

void UICharacter::OnClickShowClassInfoPopup() { UIManager::Instance()->Show<UIClassInfoPopup>(); }
void UICharacter::OnClickShowSynergyInfoPopup() { UIManager::Instance()->Show<UISynergyInfoPopup>(); }
void UICharacter::OnClickShowTypeInfoPopup() { UIManager::Instance()->Show<UITypeInfoPopup>(); }

void UICharacter::OnClickSkinButton() {
    UIManager::Instance()->Show("UISkinPage", {{UIOption::Tid, _selectedCharTid}});
}
