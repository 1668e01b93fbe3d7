/*
 * Measures what a frame of the user interface costs when nothing changes, when one text changes,
 * when the whole list moves, and when a window is open offscreen. All four use the same scene,
 * whose constructor also runs the first frame, so that the first layout isn't timed. The scene
 * owns its world and hands out plain pointers into it, which are good only as long as the scene
 * lives.
 */
#include "engine/object/World.h"
#include "engine/render/RenderComponents.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Text.h"
#include "engine/ui/UiComponents.h"
#include "engine/window/Window.h"

#include <benchmark/benchmark.h>

#include <memory>

namespace {

// 2,000 visible widgets: 500 cells in a grid, each with an icon and two texts beside each other.
class Screenful {
public:
    Screenful() {
        RegisterRenderComponents();
        RegisterUiComponents();
        // Made here and not as an initial value, since the component types have to be registered
        // first.
        _world = std::make_unique<World>();
        Object& canvas = Object::Create("Canvas").Add<Canvas>().GetObject();
        list = &RectTransform::Of(Object::Create("List", &canvas));
        list->Stretch();
        auto& grid = list->GetObject().Add<GridLayoutGroup>();
        grid.cellSize = {90, 36};
        grid.spacing = {4, 4};
        for (int i = 0; i < 500; ++i) {
            Object& cell = Object::Create("Cell", &list->GetObject());
            cell.Add<Image>().colour = {0.2f, 0.2f, 0.3f, 1};
            auto& row = cell.Add<HorizontalLayoutGroup>();
            // The row decides the sizes of its children, so the icon states its 20 by 20 through a
            // `LayoutElement`.
            row.controlsWidth = row.controlsHeight = row.expandsHeight = true;
            Object& icon = Object::Create("Icon", &cell);
            icon.Add<Image>().colour = {0.8f, 0.5f, 0.2f, 1};
            icon.Add<LayoutElement>().preferredSize = {20, 20};
            for (const char* name : {"Name", "Amount"}) {
                Text& text = Object::Create(name, &cell).Add<Text>();
                text.size = 14;
                text.SetText(name + std::to_string(i));
                // Each cell adds its name and then its amount: cell i has the indices 2 * i and 2
                // * i + 1.
                texts.push_back(&text);
            }
        }
        _world->Frame(0.016f);
    }
    void Frame() { _world->Frame(0.016f); }

    RectTransform* list = nullptr;
    std::vector<Text*> texts;

private:
    std::unique_ptr<World> _world;
};

void UiAtRest(benchmark::State& state) {
    Screenful screen;
    for (auto _ : state) screen.Frame();
}
BENCHMARK(UiAtRest)->Unit(benchmark::kMicrosecond);

void UiOneTextChanges(benchmark::State& state) {
    Screenful screen;
    int count = 0;
    for (auto _ : state) {
        // Index 400 is the name in cell 200. The remainder is taken before the sum, so the texts
        // run from 101 to 999, then 100, then 101 again: always three digits, and never the same
        // text twice in a row.
        screen.texts[400]->SetText(std::to_string(100 + ++count % 900));
        screen.Frame();
    }
}
BENCHMARK(UiOneTextChanges)->Unit(benchmark::kMicrosecond);

void UiAllMoves(benchmark::State& state) {
    Screenful screen;
    for (auto _ : state) {
        // Moves on by one unit each time and never back, so no frame finds the list where the last
        // one left it.
        screen.list->SetAnchoredPosition({0, screen.list->AnchoredPosition().y + 1});
        screen.Frame();
    }
}
BENCHMARK(UiAllMoves)->Unit(benchmark::kMicrosecond);

void UiDrawnOffscreen(benchmark::State& state) {
    Screenful screen;
    // Both are static because the library may call this function several times: the window opens
    // once and is never closed here. The message must outlive the first call too, as later calls
    // don't try again but still report it.
    static std::string problem;
    static Window* const window = Window::OpenOffscreen(1920, 1080, problem).release();
    if (!window) return state.SkipWithError(problem.c_str());
    for (auto _ : state) screen.Frame();
}
BENCHMARK(UiDrawnOffscreen)->Unit(benchmark::kMicrosecond);

}  // namespace
