#pragma once

#include "engine/ui/Text.h"

#include <string>

// The game's text widget. It can show a text of the text table by itself and take the width that the text
// needs.
class ExTMPUI : public Text {
public:
    std::string _id;       // text id
    bool Updated = false;  // the text came from the table and needs no look there before the language changes

    bool _autoSizeSetting = false;  // as wide as the text, but at least `_fixedWidth`
    bool _fixedScale = false;       // a longer text is squeezed into that width
    float _fixedWidth = 0;
    FIELDS(ExTMPUI, _id, _autoSizeSetting, _fixedScale, _fixedWidth)

    void AutoSizeUpdate();
};
