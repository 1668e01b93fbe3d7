#pragma once

#include "engine/base/Ordered.h"
#include "engine/render/Renderer.h"

#include <string>
#include <vector>

// One faceted piece of a prop: an outline that is turned around the upright axis.
struct SceneryShape {
    std::string colour;  // a name of the palette's, or "#RRGGBB"
    glm::vec3 size{1};
    glm::vec3 at{0};  // of its foot
    glm::vec3 turn{0};
    int sides = 6;                     // 4 makes a box
    std::vector<float> outline{1, 1};  // its widths from the foot to the top, as shares of its size
    float rough = 0;                   // how far corners stray, likewise
    bool glows = false;
    FIELDS(SceneryShape, colour, size, at, turn, sides, outline, rough, glows)
};

// Says what "leaf" or "stone" looks like in the scenery below it, so that one set of props serves all places.
class Palette final : public Component {
public:
    OrderedMap<std::string, glm::vec4> colours;
    FIELDS(Palette, colours)
};

// A prop of a stage, or a whole wood of them, drawn as one mesh. It is only seen: it stops nobody, takes
// nothing from the game's random numbers, and costs nothing until it is first drawn.
class Scenery final : public Renderer {
public:
    std::vector<SceneryShape> shapes;
    int count = 1;
    glm::vec2 area{0};  // width and depth of the rectangle that the copies stand in
    glm::vec2 ring{0};  // or the inner and outer radius of a ring
    float arc = 360;    // degrees of that ring, around its far side
    int rows = 0;       // 0 scatters them; else they stand evenly, `count` in each row
    float variety = 0;  // by which share their sizes differ
    float shade = 0;    // and their brightness
    bool spins = true;  // scattered copies face any way
    FIELDS(Scenery, shapes, count, area, ring, arc, rows, variety, shade, spins)

    void Draw(RenderQueue& queue) override;

private:
    void MakeMesh();
    glm::vec4 Paint(const SceneryShape& shape) const;

    std::shared_ptr<Mesh> _mesh;
};
