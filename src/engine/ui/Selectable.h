#pragma once

#include "engine/base/Fields.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/PointerEvents.h"

#include <glm/vec4.hpp>

// Base of the widgets that can be used: shows by colour whether the pointer is over it, presses it, or can't
// use it.
class Selectable : public Component,
                   public PointerEnterHandler,
                   public PointerExitHandler,
                   public PointerDownHandler,
                   public PointerUpHandler,
                   public SelectHandler,
                   public DeselectHandler {
public:
    bool interactable = true;
    glm::vec4 normalTint{1};
    glm::vec4 hoverTint{1.08f, 1.08f, 1.08f, 1};
    glm::vec4 pressedTint{0.78f, 0.78f, 0.78f, 1};
    glm::vec4 disabledTint{0.6f, 0.6f, 0.6f, 0.55f};
    Ref<Graphic> targetGraphic;  // what changes colour; none: the object's own graphic
    FIELDS(Selectable, interactable, normalTint, hoverTint, pressedTint, disabledTint)
    OPTIONAL_FIELDS(Selectable, targetGraphic)

    // Whether it can be used now: its own flag and those of the canvas groups above it.
    bool IsInteractable() const;
    Graphic* TargetGraphic() const;
    RectTransform& Box() const { return RectTransform::Of(GetObject()); }

    void OnPointerEnter(PointerEvent& event) override;
    void OnPointerExit(PointerEvent& event) override;
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnSelect(PointerEvent&) override {}
    void OnDeselect(PointerEvent&) override {}
    void OnDisabled() override;

    // Gives the graphic the tint for how things stand; `usable` is what the canvas groups above say.
    void ShowState(bool usable) const;

private:
    bool _over = false;
    bool _pressed = false;
};
