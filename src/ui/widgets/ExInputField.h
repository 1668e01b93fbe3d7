#pragma once

#include "engine/ui/InputField.h"

#include <memory>

// The game's input field. What is typed appears in the font of the player's language when the font of its
// label is named "FakeFont".
class ExInputField : public InputField {
public:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    void UpdateText(std::shared_ptr<const Font> font, bool isLanguageChange);
};
