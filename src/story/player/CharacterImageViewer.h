#pragma once

#include "engine/base/Fields.h"
#include "engine/base/Ref.h"
#include "engine/object/Component.h"

#include <glm/vec3.hpp>

#include <memory>
#include <vector>

class Image;
struct Sprite;

// Shows several images that lie over each other as one, so that they fade as one. It fills the first of them,
// within which the others lie.
class CharacterImageViewer final : public Component {
public:
    void ViewOn(const std::vector<Ref<Image>>& layers);
    void ViewOff();
    void SetAlpha(float alpha);
    void SetLight(glm::vec3 light);

    FIELDS(CharacterImageViewer, _image)

private:
    Ref<Image> _image;
    std::vector<std::shared_ptr<const Sprite>> _shown;  // what the picture was put together from
};
