/*
 * Answers clicks on three separate lobby buttons: one opens a screen by its menu type, one opens
 * the menu outside combat, and one switches an effect and recolours itself. They share no state
 * and ask the managers at the moment of the click, so these have to exist by then.
 */
#include "ui/widgets/MenuButtons.h"

#include "core/audio/AudioManager.h"
#include "core/input/InputManager.h"
#include "engine/ui/Image.h"
#include "scenes/lobby/UIMenu.h"
#include "screens/items/UIInventory.h"
#include "screens/team/UICharacterListViewer.h"
#include "screens/team/UITeam.h"
#include "state/Shorthands.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/dialogs/UIControllerSetting.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UIMenuEvent::OnClickMenu() {
    using enum Consts::MenuType;
    UIManager& screens = *UIManager::Instance();
    // The controller settings open on top of what is there. Each other type clears the stack
    // first, even one that ends in the toast below.
    if (_menuType != InputSetting) screens.ClearStack();
    switch (_menuType) {
        case Story: SceneManager::Instance()->ChangeSceneState(SceneState::NoneScene); break;
        case Character: screens.Show<UICharacterListViewer>(); break;
        case Team: screens.Show<UITeam>({{UIOption::Bool, false}}); break;
        case Inventory: screens.Show<UIInventory>(); break;
        case InputSetting: screens.Show<UIControllerSetting>(); break;
        // Types without a case land here, among them None, which a button has until it is given
        // another.
        default: screens.ShowToastNotImplement(); AudioManager::Instance()->PlayButtonLockSound();
    }
}

void UIHamburger::OnClickMenu() {
    if (InputManager::Instance()->IsCombat())
        UIManager::Instance()->ShowToastMessage("str_ui_Impossible_battle_massge");
    else
        UIManager::Instance()->Show<UIMenu>();
}

// Changes only the colours; the effect itself is switched in OnClickPass.
void UIPass::UpdateUI(bool isActive) {
    ExtensionMethod::SetColor(*_iconImage, isActive ? "#FFFFFF" : "#737373");
    ExtensionMethod::SetColor(*_passTMP, isActive ? "#FFFFFF" : "#656565");
}

void UIPass::OnClickPass() {
    constexpr auto effect = Consts::ITEM_USE_EFFECT::sarn_pass;
    const std::string value = "active_ui_reinforce";
    GameInfoManager& player = Player();
    // Read before the switch, as the colours at the end show the opposite of it. Effect and value
    // together name the entry, so all three calls need the same pair.
    const bool wasActive = player.IsActiveItemUseEffect(effect, value);
    if (wasActive)
        player.RemoveItemUseEffect(effect, value);
    else
        player.AddItemUseEffect(effect, value);
    UpdateUI(!wasActive);
}
