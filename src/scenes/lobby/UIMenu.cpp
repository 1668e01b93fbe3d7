/*
 * Leads from the menu's entries to the screens behind them. Init collects the buttons below the
 * menu and gives each a callback that closes it; a click runs that callback and then opens the
 * screen for the button's type. The menu passes badge and lock updates on to its buttons, while
 * quitting and the settings have handlers of their own.
 */
#include "scenes/lobby/UIMenu.h"

#include "scenes/lobby/LobbyLinks.h"
#include "scenes/lobby/boards/UIEventPopup.h"
#include "scenes/lobby/help/UIHelperCollection.h"
#include "screens/contents/dungeons/UIDungeon.h"
#include "screens/contents/hub/UIContent.h"
#include "screens/items/UIInventory.h"
#include "screens/social/arena/UIPvP.h"
#include "screens/stage/maps/UIChapter.h"
#include "screens/stage/maps/UIStage.h"
#include "screens/team/UICharacterListViewer.h"
#include "screens/team/UITeam.h"
#include "state/GameInfoManager.h"
#include "ui/UIManager.h"
#include "ui/cells/ContentCell.h"
#include "ui/dialogs/UIPopupGameClose.h"
#include "ui/helpers/Shown.h"
#include "ui/options/UISetting.h"
#include "ui/widgets/UIContentLcok.h"
#include "ui/widgets/UIRedDot.h"

namespace {

// Screens that need no more than their name or type are opened here directly. Those with
// conditions or shared ways in go through LobbyLinks or ContentCell, so that a change there also
// reaches the menu. A type without a case ends in the "not implemented" toast, so a new entry
// needs its own case.
void OpenMenuEntry(Consts::MenuType entry) {
    using enum Consts::MenuType;
    UIManager& screens = *UIManager::Instance();
    switch (entry) {
        case Story: screens.Show<UIChapter>(); break;
        case Contents: screens.Show<UIContent>(); break;
        case Character: screens.Show<UICharacterListViewer>(); break;
        case Team: screens.Show<UITeam>({{UIOption::Bool, false}}); break;
        case Inventory: screens.Show<UIInventory>(); break;
        case Guild: LobbyLinks::OpenClan(); break;
        case Shop: LobbyLinks::OpenStore("none"); break;
        case CashStore: LobbyLinks::OpenStore("cash"); break;
        case Quest: screens.Show("UIQuest"); break;
        case Dungeon:
            screens.Show<UIDungeon>({{UIOption::EnumType, Consts::CONTENTS_TYPE_ID::stage_character}});
            break;
        case Forum: LobbyLinks::OpenForum(); break;
        case Collection: screens.Show("UICharacterCollection"); break;
        case Event: screens.Show<UIEventPopup>(); break;
        // The PvP screen is handed over as a callback, which leaves it to ShowPvp when to open it.
        case PVP: ContentCell::ShowPvp([&screens] { screens.Show<UIPvP>(); }); break;
        case Book: screens.Show("UIBook"); break;
        case Craft: screens.Show("UICraft"); break;
        case Cook: screens.Show("UICraftCook"); break;
        case UserAbility: screens.Show("UIAbilityBonus"); break;
        case Pass: LobbyLinks::OpenPass(); break;
        case Post: LobbyLinks::OpenPost(); break;
        case HelperCollection: screens.Show<UIHelperCollection>(); break;
        case CharacterGuide: screens.Show("UICharacterGuide"); break;
        default: screens.ShowToastNotImplement();
    }
}

}  // namespace

void UIMenuButton::OnClickMenu() {
    // Done before anything is closed or opened, while the map can still be found in sight.
    if (auto* map = UIManager::Instance()->GetUIInSight<UIStage>()) map->SetResetInfoWindow();
    // The forum leaves the menu open; each other entry closes it first, so that the new screen
    // isn't opened beneath a menu about to go.
    if (_menuType != Consts::MenuType::Forum && _closeMenu) _closeMenu();
    OpenMenuEntry(_menuType);
}

void UIMenuButton::ShowRedDot() {
    // Not each entry has a badge, as the field is optional. The lock in UpdateContentLock is a
    // required field and is used without a test.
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

void UIMenu::ShowSetting() { UIManager::Instance()->Show<UISetting>(); }
