#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <string>

class GradientEffect;
class Image;
struct FrameColours;

// The picture of a hero's or monster's card in its frame. Heroes fill the card; the others stand in its
// middle.
class HeroPortrait final : public Component {
public:
    void Show(const std::string& spriteName, bool isHero);
    void ShowEmpty();
    void SetFrame(const FrameColours& colours);
    bool IsExtension() const { return _isExtension; }

    FIELDS(HeroPortrait, _potraitImage, _longPotraitImage, _frontGradient, _lineImage, _frameGradient,
           _isExtension)

private:
    Ref<Image> _potraitImage;
    Ref<Image> _longPotraitImage;
    Ref<Object> _frontGradient;
    Ref<Image> _lineImage;
    Ref<GradientEffect> _frameGradient;
    bool _isExtension = false;  // a tall card
};
