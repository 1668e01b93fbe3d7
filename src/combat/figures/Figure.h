#pragma once

#include "combat/figures/FigureDesign.h"
#include "engine/animation/AnimationClip.h"
#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <vector>

// The body of a hero or monster: plain shapes on joints, drawn like a cartoon. The joints are objects below
// this one, which it makes itself. Its mesh is made when it is first drawn, so a battle without a window
// never pays for it, and figures that look alike share theirs. `content/README.md` shows how a design is
// written.
class Figure : public Renderer {
public:
    FigureDesign design;
    FIELDS(Figure, design)

    const FigureDesign& Whole();
    // Another look with the same joints: a costume. The animator keeps the clips that it has.
    void Wear(const FigureDesign& costume);
    // "Head", "WeaponR"; none for a joint that the body doesn't have.
    Object* Joint(const std::string& name);
    // The tracks of a clip, for an animator on this object or above it.
    std::vector<AnimationTrack> Tracks(const FigureClip& clip, const Object& animator);

    void OnCreated() override;
    void Draw(RenderQueue& queue) override;

private:
    struct Forms {
        std::array<Mesh, 5> meshes;  // by FigureDetail; made when they are first needed
    };
    struct KnownForms;

    std::shared_ptr<Forms> FindForms();
    std::shared_ptr<const Mesh> Form(FigureDetail detail);
    void AddShapes(Mesh& mesh, FigureDetail detail);
    glm::vec4 Paint(const std::string& name);
    std::optional<AnimationTrack> Track(const std::string& channel, const FigureClip& clip,
                                        const Object& animator);

    std::optional<FigureDesign> _whole;
    OrderedMap<std::string, Ref<Object>> _joints;
    std::shared_ptr<Forms> _forms;
    std::vector<glm::mat4> _places;  // of the joints, as they are drawn
};
