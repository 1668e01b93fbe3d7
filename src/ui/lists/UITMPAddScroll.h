#pragma once

#include "engine/object/Component.h"

class ExTMPUI;

// Puts a text that is higher than its box into a scroll view.
class UITMPAddScroll final : public Component {
public:
    void InitExTMPUI(ExTMPUI& text);
};
