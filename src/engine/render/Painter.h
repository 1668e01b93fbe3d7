#pragma once

#include "engine/render/RenderQueue.h"

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>

#include <memory>

struct Surroundings;
struct VolumeProfile;

// Turns what a frame shows into pixels. It belongs to a window and keeps what it has handed to the graphics
// driver: pictures, meshes and lists go there once and again only when they have changed.
class Painter {
public:
    // Offscreen it draws to pixels of its own, of whatever size the frame has.
    explicit Painter(bool offscreen);
    ~Painter();

    // Offscreen, where somebody looks at single frames, new pictures never come late unless this is called.
    void LetPicturesComeLate();
    // Draws fewer of the finest details, for more frames. A window does so by itself where the processor
    // draws, for want of a graphics card.
    void SaveTime(bool saves);

    // Starts a frame of a size in pixels; the world is drawn with `scale` times as many along each side.
    void Begin(glm::ivec2 screen, float scale);
    // What a camera sees, over what is there already. A base camera starts with its background.
    void DrawView(const RenderQueue& queue, const Surroundings& surroundings, float brightness);
    // Brings the world to the screen, post-processed if there is a profile; what follows covers it.
    void FinishViews(const VolumeProfile* profile);
    void DrawOnScreen(const std::shared_ptr<const DrawList>& list);
    void Cover(glm::vec4 colour);

    // What the last frame has cost, on the whole.
    struct Counts {
        std::size_t calls = 0;
        std::size_t triangles = 0;
    };
    const Counts& LastFrame() const;
    // Whether that frame went without pictures that are still on their way.
    bool LacksPictures() const;

private:
    struct Gl;

    std::unique_ptr<Gl> _gl;
};
