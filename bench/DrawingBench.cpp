/*
 * Times whole frames of a scene with a camera, a light, 200 capsules and 5,000 small quads, drawn
 * into an offscreen window. The window is opened before the scene is built, and without one the
 * benchmark is skipped with the reason. Nothing is added or moved between frames.
 */
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/render/Drawing.h"
#include "engine/render/Light.h"
#include "engine/render/RenderComponents.h"
#include "engine/render/Renderer.h"
#include "engine/window/Window.h"

#include <benchmark/benchmark.h>

namespace {

// A battle: 200 units, the ground, and 5,000 digits of damage. The picture itself is small, since without a
// graphics card every pixel counts.
void Battle(benchmark::State& state) {
    RegisterRenderComponents();
    World world;
    std::string problem;
    const auto window = Window::OpenOffscreen(320, 180, problem);
    if (!window) return state.SkipWithError(problem.c_str());
    Object& camera = Object::Create("Camera");
    camera.Add<Camera>();
    camera.GetTransform().SetPosition({0, 12, -20});
    camera.GetTransform().LookAt({0, 0, 0});
    Object::Create("Sun").Add<Light>();
    for (int i = 0; i < 200; ++i) {
        Object& unit = Object::Create("unit");
        unit.Add<MeshRenderer>().mesh = "Capsule";
        // Ten rows of twenty: unit 0 stands at (-10, 0, -5) and unit 199 at (9, 0, 4).
        unit.GetTransform().SetPosition({i % 20 - 10, 0, i / 20 - 5});
    }
    auto& digits = Object::Create("digits").Add<QuadRenderer>();
    // The quads climb from height 0 to just under 2.
    for (int i = 0; i < 5000; ++i)
        digits.quads.push_back({{i % 20 - 10, i / 2500.0f, i % 7}, glm::mat3(0.1f)});

    for (auto _ : state) world.Frame(1.0f / 60);
}
BENCHMARK(Battle)->Unit(benchmark::kMillisecond);

}  // namespace
