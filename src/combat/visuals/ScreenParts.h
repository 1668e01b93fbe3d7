#pragma once

#include "engine/animation/Curve.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"

class Image;

// Small components for what lies over a battle on the screen.

// Scales its object by the shape of the screen.
class SetUIResolutionRatio final : public Component {
public:
    void OnStarted() override;

    FIELDS(SetUIResolutionRatio, _minRatio, _minScale, _maxRatio, _maxScale, _useCurve, _curve)

private:
    void Apply();

    // The scale for the narrowest screen and for the widest, each by its width over its height.
    float _minRatio = 1, _minScale = 1;
    float _maxRatio = 1, _maxScale = 1;
    bool _useCurve = false;
    Curve _curve;
};

// Lets an image show as much as its template says.
class CoolTimeMaterialValueChanger final : public Component {
public:
    float Prograss() const { return _prograss; }

    void OnStarted() override { OnFrame(); }
    void OnFrame() override;

    FIELDS(CoolTimeMaterialValueChanger, _image, _prograss)

private:
    Ref<Image> _image;
    float _prograss = 0;
};
