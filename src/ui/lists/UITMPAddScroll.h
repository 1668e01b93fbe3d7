#pragma once

#include "engine/object/Component.h"

class ExTMPUI;
class ScrollView;
class Text;

// Lets a text be scrolled while it is higher than its box.
class UITMPAddScroll final : public Component {
public:
    void InitExTMPUI(ExTMPUI& text);
    // To be called when the text has changed.
    void CheckAndAddScroll();

private:
    void AddScroll();

    Ref<Text> _tmp;
    Ref<ScrollView> _scroll;  // stands where the text stood; none as long as the text has fitted
};
