#include "scenes/lobby/UIMenu.h"

#include "scenes/lobby/LobbyLinks.h"
#include "screens/stage/maps/UIStage.h"
#include "state/GameInfoManager.h"
#include "ui/UIManager.h"
#include "ui/cells/ContentCell.h"
#include "ui/dialogs/UIPopupGameClose.h"
#include "ui/helpers/Shown.h"
#include "ui/widgets/UIContentLcok.h"
#include "ui/widgets/UIRedDot.h"

namespace {

void OpenMenuEntry(Consts::MenuType entry) {
    using enum Consts::MenuType;
    UIManager& screens = *UIManager::Instance();
    const auto open = [&](const std::string& name, const UIOptions& options = {}) {
        screens.Show(name, options);
    };
    switch (entry) {
        case Story: return open("UIChapter");
        case Contents: return open("UIContent");
        case Character: return open("UICharacterListViewer");
        case Team: return open("UITeam", {{UIOption::Bool, false}});
        case Inventory: return open("UIInventory");
        case Guild: return LobbyLinks::OpenClan();
        case Shop: return LobbyLinks::OpenStore("none");
        case CashStore: return LobbyLinks::OpenStore("cash");
        case Quest: return open("UIQuest");
        case Dungeon:
            return open("UIDungeon", {{UIOption::EnumType, Consts::CONTENTS_TYPE_ID::stage_character}});
        case Forum: return LobbyLinks::OpenForum();
        case Collection: return open("UICharacterCollection");
        case Event: return open("UIEventPopup");
        case PVP: return ContentCell::ShowPvp();
        case Book: return open("UIBook");
        case Craft: return open("UICraft");
        case Cook: return open("UICraftCook");
        case UserAbility: return open("UIAbilityBonus");
        case Pass: return LobbyLinks::OpenPass();
        case Post: return LobbyLinks::OpenPost();
        case HelperCollection: return open("UIHelperCollection");
        case CharacterGuide: return open("UICharacterGuide");
        default: return screens.ShowToastNotImplement();
    }
}

}  // namespace

void UIMenuButton::OnClickMenu() {
    if (auto* map = UIManager::Instance()->GetUIInSight<UIStage>()) map->SetResetInfoWindow();
    if (_menuType != Consts::MenuType::Forum && _closeMenu) _closeMenu();
    OpenMenuEntry(_menuType);
}

void UIMenuButton::ShowRedDot() {
    if (_uiReddot) _uiReddot->UpdateRedDotUI();
}

void UIMenuButton::UpdateContentLock() { _uiContentLock->ContentStateUpdate(); }

void UIMenu::Init() {
    UIBase::Init();
    _uiMenuButtons = GetObject().GetAllInChildren<UIMenuButton>();
    for (UIMenuButton* button : _uiMenuButtons) button->Init([this] { Close(true); });
}

void UIMenu::Show(const UIOptions&) { SetShown(_cehatObj, GameInfoManager::Instance()->UseCheat); }

void UIMenu::UpdateRedDot() {
    for (UIMenuButton* button : _uiMenuButtons) button->ShowRedDot();
}

void UIMenu::UpdateContentLock() {
    for (UIMenuButton* button : _uiMenuButtons) button->UpdateContentLock();
}

void UIMenu::OnClickQuit() { UIManager::Instance()->Show<UIPopupGameClose>(); }

void UIMenu::ShowSetting() { UIManager::Instance()->Show("UISetting"); }
