#pragma once

#include "engine/object/CallEvent.h"
#include "engine/ui/Selectable.h"

// Calls whoever is bound to it when it is clicked.
class Button : public Selectable, public PointerClickHandler {
public:
    CallEvent<> OnClick;
    FIELDS(Button, OnClick)

    // What a click does, if the button can be used.
    void Click();

    void OnCreated() override;
    void OnPointerClick(PointerEvent& event) override;
};
