/*
 * Builds a prop, or many copies of it, as one faceted mesh and hands it to the render queue.
 * MakeMesh finds the paint of each shape, then places copy after copy and adds its shapes as rings
 * of corners joined by flat triangles. Place, size, brightness and roughness draw on one sequence
 * of dice, so changing the order or number of rolls changes everything that comes after.
 */
#include "combat/figures/Scenery.h"

#include "engine/base/Colour.h"
#include "engine/base/Log.h"
#include "engine/object/Object.h"
#include "engine/render/RenderQueue.h"

#include <glm/gtc/constants.hpp>

#include <algorithm>
#include <cmath>
#include <random>

namespace {

// Numbers from -1 to 1 that are the same in every run.
class SceneryDice {
public:
    // The fraction is dropped, so seeds must differ by whole numbers to be sure of different dice.
    explicit SceneryDice(float seed) : _engine(static_cast<std::uint32_t>(std::abs(seed)) + 1) {
        // Small seeds give small first numbers in this kind of generator, so the first few are
        // skipped.
        _engine.discard(3);
    }
    // The remainder goes from 0 to 2000: 500 becomes -0.5.
    float operator()() { return static_cast<float>(_engine() % 2001) / 1000 - 1; }

private:
    std::minstd_rand _engine;
};

struct PropPlace {
    glm::vec3 position{0};
    float yaw = 0;
    float scale = 1;
};

PropPlace PlaceOfCopy(const Scenery& prop, int copy, SceneryDice& dice) {
    // The middles of equal cells between -1 and 1: four places give -0.75, -0.25, 0.25 and 0.75,
    // and a single one stands at 0.
    const auto evenly = [](int place, int places) { return (2.0f * place + 1) / places - 1; };
    const float along = prop.rows > 0 ? evenly(copy % prop.count, prop.count) : dice();
    const float across = prop.rows > 0 ? evenly(copy / prop.count, prop.rows) : dice();
    PropPlace place{glm::vec3(along * prop.area.x, 0, across * prop.area.y) / 2.0f};
    // A ring replaces the rectangle: `along` becomes the angle and `across` the distance from the
    // middle. With an arc of 360, an `along` of 0.5 is a yaw of 90 degrees.
    if (prop.ring.y > 0) {
        place.yaw = along * prop.arc / 2;
        const float radius = std::lerp(prop.ring.x, prop.ring.y, (across + 1) / 2);
        place.position = Euler({0, place.yaw, 0}) * glm::vec3(0, 0, radius);
    }
    // A single prop keeps its direction, and so do rows.
    if (prop.spins && prop.rows == 0 && prop.count > 1) place.yaw = dice() * 180;
    // Rolled even without variety, so turning it on leaves the other rolls as they were.
    place.scale = 1 + dice() * prop.variety;
    return place;
}

void AddFacet(Mesh& mesh, std::array<glm::vec3, 3> corners, glm::vec4 paint) {
    const glm::vec3 normal = glm::cross(corners[1] - corners[0], corners[2] - corners[0]);
    // A width of 0 in the outline makes corners coincide, and a triangle without area has no
    // normal to normalize.
    if (glm::length(normal) < 1e-7f) return;
    // Each facet has its own three vertices, since shared ones could not carry a flat normal for
    // each side.
    const auto first = static_cast<std::uint32_t>(mesh.vertices.size());
    for (const glm::vec3 corner : corners)
        mesh.vertices.push_back({corner, glm::normalize(normal), {}, paint});
    mesh.AddTriangle(first, first + 1, first + 2);
}

void AddSceneryShape(Mesh& mesh, const SceneryShape& shape, const PropPlace& place, glm::vec4 paint,
                     SceneryDice& dice) {
    // One level would divide by zero in the height below, and two sides have no width between
    // them.
    if (shape.outline.size() < 2 || shape.sides < 3) return;
    const auto sides = static_cast<std::size_t>(shape.sides);
    const float half = glm::pi<float>() / static_cast<float>(sides);
    // The offset of the shape is scaled and turned with the copy, so that its pieces stay
    // together; the copy's place is not.
    const auto toProp = [&, turn = Euler(shape.turn), yaw = Euler({0, place.yaw, 0})](glm::vec3 point) {
        return place.position + yaw * (turn * (point * shape.size) + shape.at) * place.scale;
    };
    // The corners are rolled once and then shared by neighbouring facets; rolling for each facet
    // would tear gaps.
    std::vector<glm::vec3> corners;
    for (std::size_t level = 0; level < shape.outline.size(); ++level)
        for (std::size_t side = 0; side < sides; ++side) {
            const float angle = half * static_cast<float>(2 * side + 1);
            // The width is measured between flat sides, so corners lie further out: with 4 sides,
            // a width of 1 gives a radius of about 0.71 and a box from -0.5 to 0.5.
            const float radius = shape.outline[level] * (1 + dice() * shape.rough) / 2 / std::cos(half);
            const float height = static_cast<float>(level) / static_cast<float>(shape.outline.size() - 1);
            corners.push_back(toProp({std::sin(angle) * radius, height, std::cos(angle) * radius}));
        }
    const std::size_t top = corners.size() - sides;
    for (std::size_t side = 0; side < sides; ++side) {
        const std::size_t next = (side + 1) % sides;
        for (std::size_t low = 0; low < top; low += sides) {
            const std::size_t high = low + sides;
            AddFacet(mesh, {corners[high + side], corners[low + side], corners[high + next]}, paint);
            AddFacet(mesh, {corners[high + next], corners[low + side], corners[low + next]}, paint);
        }
        // A fan around the middle closes the top; the foot stays open.
        AddFacet(mesh, {toProp({0, 1, 0}), corners[top + side], corners[top + next]}, paint);
    }
}

}  // namespace

glm::vec4 Scenery::Paint(const SceneryShape& shape) const {
    // Brighter than white, so that it shines in the shade too.
    const glm::vec4 glow(glm::vec3(shape.glows ? 1.4f : 1), 1);
    // The nearest palette that knows the name wins; one without it is passed over.
    for (const Object* above = &GetObject(); above; above = above->Parent()) {
        const auto* palette = above->Get<Palette>();
        if (const glm::vec4* named = palette ? palette->colours.Find(shape.colour) : nullptr)
            return *named * glow;
    }
    if (const auto written = Colour::Parse(shape.colour)) return glm::vec4(*written) * glow;
    Log::Error("No palette above \"{}\" has the colour \"{}\"", Name(), shape.colour);
    return glow;
}

void Scenery::MakeMesh() {
    _mesh = std::make_shared<Mesh>();
    // Place, count and order among siblings make up the seed, so equal props in different places
    // look different, yet the same in each run.
    SceneryDice dice(glm::dot(GetTransform().Position(), glm::vec3(131, 17, 977)) + 7919.0f * count +
                     53.0f * GetObject().SiblingIndex());
    std::vector<glm::vec4> paints;
    // Looked up once per shape, so a missing colour isn't reported again for each copy.
    for (const SceneryShape& shape : shapes) paints.push_back(Paint(shape));
    for (int copy = 0; copy < count * std::max(rows, 1); ++copy) {
        const PropPlace place = PlaceOfCopy(*this, copy, dice);
        // One roll for the whole copy, so its shapes get lighter or darker together.
        const glm::vec4 light(glm::vec3(1 + dice() * shade), 1);
        for (std::size_t i = 0; i < shapes.size(); ++i)
            AddSceneryShape(*_mesh, shapes[i], place, paints[i] * light, dice);
    }
}

void Scenery::Draw(RenderQueue& queue) {
    // Nothing here drops the mesh again, so fields changed after the first draw don't show; only
    // the transform is read anew.
    if (!_mesh) MakeMesh();
    queue.AddMesh(*this, _mesh, GetTransform().LocalToWorld());
}
