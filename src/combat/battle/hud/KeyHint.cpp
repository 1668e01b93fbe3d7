/*
 * Shows the cap of a key, or hides it where there is no key to press. Show looks up the width and
 * label and passes them to UpdateDisplayKey, which shows the cap without asking.
 */
#include "combat/battle/hud/KeyHint.h"

#include "core/GameManager.h"
#include "core/ScreenHelpers.h"
#include "engine/ui/Text.h"

// A phone's buttons on the screen press the keys of a keyboard that it doesn't have.
bool KeyHint::PlayerHasKeys() {
    const GameManager& game = *GameManager::Instance();
    const ControllerType controller = game.Controller.Value();
    if (controller == ControllerType::XBoxPad) return true;
    return controller != ControllerType::Mobile && game.CurrentPlatform() == Consts::BuildPlatform::Windows;
}

void KeyHint::Show(KeyCode key) {
    if (key == KeyCode::None || !PlayerHasKeys()) return SetActive(false);
    const auto [size, label] = ExtensionMethod::GetConvertKeyCode(key);
    UpdateDisplayKey(size, label);
}

void KeyHint::UpdateDisplayKey(int size, const std::string& label) {
    // One letter takes 65 and each further one 30, so a size of 3 is 125 wide.
    RectTransform::Of(GetObject()).SetWidth(static_cast<float>((size - 1) * 30 + 65));
    _key->SetText(label);
    SetActive(true);
}
