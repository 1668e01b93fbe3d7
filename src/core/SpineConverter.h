#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <glm/vec3.hpp>

// The kind of screen that shows a hero's illustration.
ENUM(IllustType, Default, Result, Gacha, Pvp, Special, Image, Lobby, memorial, Model)

// Places a hero's illustration as the kind of screen that shows it wants.
class SpineConverter : public Component {
public:
    Ref<Object> _parent;  // what is placed
    glm::vec3 _defaultPosition{0};
    glm::vec3 _defaultScale{1};
    glm::vec3 _gachaPosition{0};
    glm::vec3 _gachaScale{1};
    glm::vec3 _specialPosition{0};
    glm::vec3 _specialScale{1};
    FIELDS(SpineConverter, _parent, _defaultPosition, _defaultScale, _gachaPosition, _gachaScale,
           _specialPosition, _specialScale)

    void UpdateParent(IllustType type);
};
