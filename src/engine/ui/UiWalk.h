#pragma once

#include "engine/ui/Canvas.h"
#include "engine/ui/Mask.h"
#include "engine/ui/RectTransform.h"

#include <glm/matrix.hpp>

#include <optional>

// Goes through the visible widgets of a canvas in the order in which they are drawn. Both the picture and the
// search for what lies under a pointer follow from this one walk.
//
// Places are points of the canvas's picture: screen pixels, or for a canvas in the world, units of its
// rectangle.
class UiWalk {
public:
    // What a widget gets from everything above it.
    struct State {
        float alpha = 1;
        bool usable = true;
        bool blocksPointers = true;
        std::optional<Rect> clip;
    };

    explicit UiWalk(const Canvas& canvas)
        : _canvas(canvas), _inWorld(canvas.Root().Mode() == CanvasMode::World) {
        if (_inWorld) _toPicture = glm::inverse(canvas.GetTransform().LocalToWorld());
    }

    bool InWorld() const { return _inWorld; }
    glm::mat4 ToPicture(const RectTransform& rect) const {
        const glm::mat4& toWorld = rect.GetTransform().LocalToWorld();
        return _inWorld ? _toPicture * toWorld : toWorld;
    }

    // Calls visit(rect, state) for every rectangle.
    template <class Visit>
    void Run(Visit&& visit) const {
        Step(_canvas.GetObject(), {}, visit);
    }

private:
    template <class Visit>
    void Step(const Object& object, State state, Visit& visit) const {
        if (const RectTransform* rect = RectTransform::Find(object)) {
            const UiParts& parts = rect->Parts();
            if (parts.canvas && parts.canvas != &_canvas && parts.canvas->ActiveAndEnabled() &&
                parts.canvas->overridesSorting)
                return;
            if (parts.group && parts.group->ActiveAndEnabled()) Enter(*parts.group, state);
            visit(*rect, state);
            if (parts.mask && parts.mask->ActiveAndEnabled()) state.clip = CutOut(*rect, state.clip);
        }
        // What is drawn may change the tree.
        for (std::size_t i = 0; i < object.Children().size(); ++i)
            if (const Object& child = *object.Children()[i]; child.ActiveInHierarchy())
                Step(child, state, visit);
    }

    static void Enter(const CanvasGroup& group, State& state) {
        if (group.ignoresParentGroups) state = {.clip = state.clip};
        state.alpha *= group.alpha;
        state.usable = state.usable && group.interactable;
        state.blocksPointers = state.blocksPointers && group.blocksPointers;
    }

    std::optional<Rect> CutOut(const RectTransform& rect, const std::optional<Rect>& within) const {
        const glm::mat4 toPicture = ToPicture(rect);
        const Rect& area = rect.Area();
        const glm::vec2 centre = toPicture * glm::vec4(area.Centre(), 0, 1);
        const glm::vec2 half = glm::abs(glm::vec2(toPicture[0]) * area.size.x * 0.5f) +
                               glm::abs(glm::vec2(toPicture[1]) * area.size.y * 0.5f);
        glm::vec2 min = centre - half;
        glm::vec2 max = centre + half;
        if (within) {
            min = glm::max(min, within->min);
            max = glm::min(max, within->Max());
        }
        return Rect{min, glm::max(max - min, glm::vec2(0))};
    }

    const Canvas& _canvas;
    bool _inWorld;
    glm::mat4 _toPicture{1};
};
