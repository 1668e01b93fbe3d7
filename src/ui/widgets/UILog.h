#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <deque>
#include <string>

class ExTMPUI;

// Messages for developers over the game: the last ones, the newest at the bottom.
class UILog final : public Component {
public:
    void AddMessage(const std::string& message);

    FIELDS(UILog, _text)

private:
    Ref<ExTMPUI> _text;
    std::deque<std::string> _messages;
};
