#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string_view>

class ExTMPUI;

// How much of something the player has and needs: "1,200 / 3,000". Colours are codes such as "#c65842".
class UIAmount final : public Component {
public:
    void Init(int owned, int needed, std::string_view enoughColour, std::string_view shortColour,
              std::string_view neededColour);
    // A price in gold, without what the player has.
    void Init(int neededGold, std::string_view enoughColour, std::string_view shortColour);

    FIELDS(UIAmount, _needAmountTMP)
    OPTIONAL_FIELDS(UIAmount, _curAmountTMP)

private:
    Ref<ExTMPUI> _curAmountTMP;
    Ref<ExTMPUI> _needAmountTMP;
};
