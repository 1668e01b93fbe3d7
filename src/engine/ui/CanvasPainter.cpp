/*
 * Turns the widgets below a canvas into one list of vertices, indices and batches, which is shared
 * with Drawing. Update walks over them in order and compares the graphic at each position with
 * what was drawn at that position last time. An unchanged one is left alone; one whose mesh is as
 * large and has the same picture is overwritten in place; otherwise the list is cut off there, and
 * that graphic and those after it are appended anew.
 */
#include "engine/ui/CanvasPainter.h"

#include "engine/render/Drawing.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/GraphicEffects.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/UiWalk.h"

#include <algorithm>

namespace {

// Overlays lie above everything else on the screen, whatever their orders are.
constexpr int OverlayOrder = 1'000'000;

}  // namespace

CanvasPainter::CanvasPainter() : _list(std::make_shared<DrawList>()) { Drawing::Current().Show(_list); }

void CanvasPainter::Update(const Canvas& canvas) {
    const UiWalk walk(canvas);
    _list->onScreen = !walk.InWorld();
    // A canvas inside an overlay counts as one, too: order 5 becomes 1000005.
    _list->order = canvas.sortingOrder + (canvas.Root().Mode() == CanvasMode::Overlay ? OverlayOrder : 0);
    _list->layer = canvas.GetObject().Layer();
    _list->transform = walk.InWorld() ? canvas.GetTransform().LocalToWorld() : glm::mat4(1);

    std::size_t count = 0;
    bool changed = false;
    walk.Run([&](const RectTransform& rect, const UiWalk::State& state) {
        const UiParts& parts = rect.Parts();
        // Comes before the checks below, so that a selectable without a graphic gets its state,
        // too.
        if (parts.selectable) parts.selectable->ShowState(state.usable);
        Graphic* graphic = parts.graphic;
        if (!graphic || !graphic->ActiveAndEnabled()) return;
        if (parts.mask && parts.mask->ActiveAndEnabled() && !parts.mask->showGraphic) return;

        const auto on = [](auto* effect) { return effect && effect->ActiveAndEnabled() ? effect : nullptr; };
        GradientEffect* gradient = on(parts.gradient);
        ShadowEffect* shadow = on(parts.shadow);
        bool looksNew = graphic->LookChanged();
        if (gradient) looksNew |= gradient->LookChanged();
        if (shadow) looksNew |= shadow->LookChanged();
        const glm::mat4 toPicture = walk.ToPicture(rect);
        const glm::vec4 tint = graphic->Tint() * glm::vec4(1, 1, 1, state.alpha);
        Drawn now{graphic, rect.GetTransform().Version(), graphic->colour, tint, state.clip, gradient,
                  shadow};
        const std::size_t index = count++;
        const bool known = index < _drawn.size();
        if (known && !looksNew && now.LooksLike(_drawn[index])) return;

        changed = true;
        _mesh.Begin(toPicture, tint, state.clip);
        // An invisible graphic leaves the mesh empty but keeps its entry, so those after it keep
        // their positions in the count.
        if (tint.a * graphic->colour.a > 0) {
            if (shadow) {
                // The shadow is drawn first, so that it lies below the graphic; the second Shift
                // takes its offset back.
                _mesh.Shift(shadow->offset, shadow->colour * glm::vec4(1, 1, 1, tint.a));
                graphic->Draw(_mesh);
                _mesh.Shift(-shadow->offset, tint);
            }
            _mesh.Shade(gradient, rect.Area());
            graphic->Draw(_mesh);
        }
        if (known) {
            now.firstVertex = _drawn[index].firstVertex;
            now.firstIndex = _drawn[index].firstIndex;
            now.vertexCount = _drawn[index].vertexCount;
            now.indexCount = _drawn[index].indexCount;
            now.picture = _drawn[index].picture;
            if (Replace(now)) {
                _drawn[index] = now;
                return;
            }
            // Removes the entries from here on as well, so the rest of the walk appends: if the
            // third of five graphics grows, the third, fourth and fifth are added again.
            CutOffAt(index);
        }
        Append(now);
        _drawn.push_back(now);
    });
    if (count < _drawn.size()) {
        CutOffAt(count);
        changed = true;
    }
    // Counts changes of what is drawn; order, layer and transform are set in every update without
    // a new version.
    if (changed) ++_list->version;
}

// Puts what is on the mesh in the place of what the graphic showed before, if it is as much.
bool CanvasPainter::Replace(Drawn& drawn) {
    if (_mesh.Vertices().size() != drawn.vertexCount || _mesh.Indices().size() != drawn.indexCount)
        return false;
    // The batches aren't touched here, so the picture has to be the same as well.
    if (drawn.indexCount > 0 &&
        (_mesh.Parts().size() != 1 || _mesh.Parts()[0].picture.get() != drawn.picture))
        return false;
    std::ranges::copy(_mesh.Vertices(), _list->vertices.begin() + drawn.firstVertex);
    // The mesh counts its vertices from 0: in a graphic that starts at vertex 40, index 2 becomes
    // 42.
    std::ranges::transform(_mesh.Indices(), _list->indices.begin() + drawn.firstIndex,
                           [&](std::uint32_t index) { return index + drawn.firstVertex; });
    return true;
}

void CanvasPainter::CutOffAt(std::size_t index) {
    const std::uint32_t firstIndex = _drawn[index].firstIndex;
    _list->vertices.resize(_drawn[index].firstVertex);
    _list->indices.resize(firstIndex);
    auto& batches = _list->batches;
    while (!batches.empty() && batches.back().firstIndex >= firstIndex) batches.pop_back();
    // A batch may hold graphics from both sides of the cut: of one that starts at index 12, a cut
    // at 18 leaves 6 indices.
    if (!batches.empty()) batches.back().indexCount = firstIndex - batches.back().firstIndex;
    _drawn.resize(index);
}

void CanvasPainter::Append(Drawn& drawn) {
    drawn.firstVertex = static_cast<std::uint32_t>(_list->vertices.size());
    drawn.firstIndex = static_cast<std::uint32_t>(_list->indices.size());
    drawn.vertexCount = static_cast<std::uint32_t>(_mesh.Vertices().size());
    drawn.indexCount = static_cast<std::uint32_t>(_mesh.Indices().size());
    drawn.picture = _mesh.Parts().size() == 1 ? _mesh.Parts()[0].picture.get() : nullptr;
    _list->vertices.insert(_list->vertices.end(), _mesh.Vertices().begin(), _mesh.Vertices().end());
    for (const std::uint32_t index : _mesh.Indices()) _list->indices.push_back(index + drawn.firstVertex);

    std::uint32_t first = drawn.firstIndex;
    for (const UiMesh::Part& part : _mesh.Parts()) {
        auto& batches = _list->batches;
        // Neighbours with the same picture share a batch. Pictures A, B, A make three, because the
        // order of drawing has to stay.
        if (batches.empty() || batches.back().picture != part.picture)
            batches.push_back({part.picture, {}, first, 0});
        batches.back().indexCount += part.indexCount;
        first += part.indexCount;
    }
}
