#pragma once

#include "engine/base/Log.h"
#include "engine/object/Component.h"

#include <string>

class OptionInfo;

// The line of one option of a piece, and what it would become.
class UIOptionResult final : public Component {
public:
    // Without an option it says that there will be a new one, if there will.
    void Show(const OptionInfo* /*info*/, const std::string& /*optionIconColor*/ = {},
              bool /*isNextNewOption*/ = false) {
        NOT_BUILT();
    }
};
