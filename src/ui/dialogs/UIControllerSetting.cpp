/*
 * Holds a pending choice of controller, which Show takes from the game and the buttons change
 * through Select. Only OkButton hands it to the game and stores it; closing otherwise drops it.
 */
#include "ui/dialogs/UIControllerSetting.h"

#include "core/GameManager.h"
#include "core/QNPlayerPrefs.h"
#include "ui/widgets/PlayToEnd.h"

void UIControllerSetting::Show(const UIOptions&) {
    if (const GameManager* game = GameManager::Instance()) Select(game->Controller.Value());
}

void UIControllerSetting::Select(ControllerType type) {
    // The position in the list must equal the type's number: number 2 lights the third button and
    // clears the others.
    for (std::size_t i = 0; i < _buttonAnis.size(); ++i)
        if (_buttonAnis[i]) _buttonAnis[i]->SetBool(_key, static_cast<int>(i) == ToInt(type));
    // There is no button for the touch screen, which is not chosen here.
    if (type != ControllerType::Mobile) _selectControllerType = type;
}

void UIControllerSetting::OkButton() {
    if (GameManager* game = GameManager::Instance()) game->SetControllerType(_selectControllerType);
    QNPlayerPrefs::SetInt("ControllerType", ToInt(_selectControllerType));
    CloseButton();
}

void UIControllerSetting::CloseButton() { _closing.Restart(*this, CloseAfterAnimation()); }

Routine UIControllerSetting::CloseAfterAnimation() {
    co_await PlayToEnd(_uiAni, "Close");
    Close(true);
}
