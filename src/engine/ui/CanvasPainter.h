#pragma once

#include "engine/render/DrawList.h"
#include "engine/ui/Rect.h"
#include "engine/ui/UiMesh.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

class Canvas;
class GradientEffect;
class Graphic;
class ShadowEffect;

// Keeps the picture of one canvas up to date. Every frame it walks over the widgets once and draws only those
// anew that look or stand different; where they still need as many triangles, nothing else is touched.
class CanvasPainter {
public:
    CanvasPainter();

    void Update(const Canvas& canvas);
    const DrawList& List() const { return *_list; }

private:
    // How a graphic was drawn the last time.
    struct Drawn {
        const Graphic* graphic = nullptr;
        std::uint32_t place = 0;  // the version of its transform
        glm::vec4 colour{0};
        glm::vec4 tint{0};
        std::optional<Rect> clip;
        const GradientEffect* gradient = nullptr;
        const ShadowEffect* shadow = nullptr;
        std::uint32_t firstVertex = 0;
        std::uint32_t firstIndex = 0;
        std::uint32_t vertexCount = 0;
        std::uint32_t indexCount = 0;
        const Picture* picture = nullptr;  // if all of it shows the same one

        bool LooksLike(const Drawn& other) const {
            return graphic == other.graphic && place == other.place && colour == other.colour &&
                   tint == other.tint && clip == other.clip && gradient == other.gradient &&
                   shadow == other.shadow;
        }
    };

    bool Replace(Drawn& drawn);
    void CutOffAt(std::size_t index);
    void Append(Drawn& drawn);

    std::shared_ptr<DrawList> _list;
    std::vector<Drawn> _drawn;
    UiMesh _mesh;
};
