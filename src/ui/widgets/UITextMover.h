#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>

class Text;

// A notice that runs over the screen once, from the right to the left, and goes. It also runs while the game
// stands still.
class UITextMover final : public Component {
public:
    void Show(const std::string& text);

    void OnFrame() override;

    FIELDS(UITextMover, _moveSpeed, _tmp)

private:
    float _moveSpeed = 100;  // units a second
    Ref<Text> _tmp;
};
