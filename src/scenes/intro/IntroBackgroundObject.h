#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <glm/vec2.hpp>

#include <vector>

// Moves the figures of the title picture together on narrow screens: they stand at their nearest places at
// 4:3, and at their farthest from 16:9 on.
class IntroBackgroundObject final : public Component {
public:
    void OnCreated() override;

    FIELDS(IntroBackgroundObject, _characterList, _characterPositionMaxList, _characterPositionMinList)

private:
    std::vector<Ref<Object>> _characterList;
    std::vector<glm::vec2> _characterPositionMaxList;
    std::vector<glm::vec2> _characterPositionMinList;
};
