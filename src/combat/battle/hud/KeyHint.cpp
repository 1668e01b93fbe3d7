#include "combat/battle/hud/KeyHint.h"

#include "core/GameManager.h"
#include "core/ScreenHelpers.h"
#include "engine/ui/Text.h"

void KeyHint::Show(KeyCode key) {
    if (key == KeyCode::None || GameManager::Instance()->Controller.Value() == ControllerType::Mobile)
        return SetActive(false);
    const auto [size, label] = ExtensionMethod::GetConvertKeyCode(key);
    UpdateDisplayKey(size, label);
}

void KeyHint::UpdateDisplayKey(int size, const std::string& label) {
    RectTransform::Of(GetObject()).SetWidth(static_cast<float>((size - 1) * 30 + 65));
    _key->SetText(label);
    SetActive(true);
}
