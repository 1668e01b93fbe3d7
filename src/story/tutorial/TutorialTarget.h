#pragma once

#include "core/consts/Story.h"
#include "engine/object/Component.h"
#include "engine/ui/PointerEvents.h"

#include <functional>

class Canvas;
class ScrollView;

// On the widget that a tutorial points at: lifts it over the dimmed screen, so that nothing else can be
// touched, and tells when the player has used it. The widget itself works as always.
class TutorialTarget final : public Component,
                             public PointerDownHandler,
                             public PointerUpHandler,
                             public PointerClickHandler {
public:
    static TutorialTarget& Lift(Object& widget, Consts::ACT_TYPE act, std::function<void()> used);
    void PutBack();

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;
    void OnDisabled() override;

private:
    Consts::ACT_TYPE _act{};
    std::function<void()> _used;
    Ref<Canvas> _lift;
    Ref<ScrollView> _heldList;  // which a drag would otherwise move, and the widget out of sight with it
};
