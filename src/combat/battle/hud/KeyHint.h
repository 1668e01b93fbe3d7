#pragma once

#include "engine/base/Fields.h"
#include "engine/input/KeyCode.h"
#include "engine/object/Component.h"

#include <string>

class Text;

// The key cap beside a control of the HUD, which says how to work it without touching it.
class KeyHint final : public Component {
public:
    Ref<Text> _key;
    FIELDS(KeyHint, _key)

    // Whether there is a keyboard or a pad beside the screen.
    static bool PlayerHasKeys();
    // Hidden where there is no key, and where the player has only the screen.
    void Show(KeyCode key);
    // `size` is the number of letters that it has room for.
    void UpdateDisplayKey(int size, const std::string& label);
};
