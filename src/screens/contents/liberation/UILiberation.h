#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>

class ExTMPUI;
class UIRedDot;

// The button on a chapter's map that says how far its area has been freed, and opens its missions.
class UILiberation final : public Component {
public:
    void Init(int chapterID);
    void OnClickLiberation();

    FIELDS(UILiberation, _completeMark, _completeTMP, _uiRedDot)
    OPERATIONS(UILiberation, OnClickLiberation)

private:
    Ref<Object> _completeMark;
    Ref<ExTMPUI> _completeTMP;
    Ref<UIRedDot> _uiRedDot;
    std::string _tid;  // empty: the chapter has no area
};
