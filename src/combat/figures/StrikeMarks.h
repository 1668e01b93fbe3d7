#pragma once

#include "engine/render/Renderer.h"

#include <vector>

struct HitShape;
struct Skill_Hit_TableData;

// Shows where a unit's direct hits go, in their true size: a swing for a sector, a wave for a circle, a
// streak for a box. So every skill can be seen without an effect of its own. The marks run in the unit's
// time.
class StrikeMarks : public Renderer {
public:
    void Show(const Skill_Hit_TableData& hit, const HitShape& shape, glm::vec3 position, glm::quat rotation);
    // The streak of this hit, if its mark is the last one, goes no further than this place.
    void EndAt(const Skill_Hit_TableData& hit, glm::vec3 place);

    void OnFrame() override;
    void OnDisabled() override { _marks.clear(); }
    void Draw(RenderQueue& queue) override;

private:
    struct Mark {
        const Skill_Hit_TableData* hit;
        glm::vec3 size;
        glm::vec3 center;
        glm::quat rotation;
        float side;     // swings go left and right in turn
        float age = 0;  // from 0 to 1
    };

    std::vector<Mark> _marks;
    float _side = 1;
};
