#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <glm/vec2.hpp>

#include <memory>

class Camera;
class CanvasPainter;

// Overlay: on the screen, over everything else. Camera: on the screen, below the overlays. World: a rectangle
// among the things that cameras see.
ENUM(CanvasMode, Overlay, Camera, World)

// Draws the widgets below its object. On the screen it takes the size and scale that fit the screen by
// itself: its rectangle has about the reference size, whatever the screen's size is, and a world position
// below it is a point of the screen in pixels. A canvas inside another one draws in its place there, unless
// it has an order of its own.
class Canvas final : public Component {
public:
    CanvasMode Mode() const { return mode; }
    void SetMode(CanvasMode to);
    // The scaler: at match 0 the screen's width decides, at 1 the height. A reference size of 0 means no
    // scaling.
    glm::vec2 ReferenceSize() const { return referenceSize; }
    void SetReferenceSize(glm::vec2 size);
    float Match() const { return match; }
    void SetMatch(float to);

    int sortingOrder = 0;  // higher ones are drawn over lower ones and get the pointers first
    bool overridesSorting = false;
    Ref<Camera> camera;         // through which a canvas in the world is pointed at; none: the main camera
    float planeDistance = 100;  // kept for whoever reads it back: on the screen all distances look alike
    bool takesPointers = true;
    FIELDS(Canvas, mode, referenceSize, match, sortingOrder, overridesSorting, planeDistance, takesPointers)
    OPTIONAL_FIELDS(Canvas, camera)

    // Screen pixels for one unit of the canvas.
    float ScaleFactor() const;

    // Whether no other canvas stands above it.
    bool IsRoot() const;
    const Canvas& Root() const;
    // Whether it is drawn by itself and not as a part of the canvas above.
    bool HasOwnOrder() const { return overridesSorting || IsRoot(); }
    // Brings the picture up to date; happens once a frame.
    void Paint();

    Canvas();
    ~Canvas() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    // Named as content writes them.
    CanvasMode mode = CanvasMode::Overlay;
    glm::vec2 referenceSize{1920, 1080};
    float match = 0;

    std::unique_ptr<CanvasPainter> _painter;
};

// Fades its object and everything below, and decides whether they can be used and stop pointers.
class CanvasGroup final : public Component {
public:
    float alpha = 1;
    bool interactable = true;
    bool blocksPointers = true;  // off: pointers go through to what lies behind
    bool ignoresParentGroups = false;
    FIELDS(CanvasGroup, alpha, interactable, blocksPointers, ignoresParentGroups)
};
