/*
 * Fits a scale to the safe area's shape, at the start and whenever the device turns, and copies a
 * number into an image's alpha.
 */
#include "combat/visuals/ScreenParts.h"

#include "core/DeviceRotateChecker.h"
#include "core/ScreenHelpers.h"
#include "engine/base/Numbers.h"
#include "engine/ui/Image.h"

void SetUIResolutionRatio::OnStarted() {
    if (auto* checker = DeviceRotateChecker::Instance())
        checker->OnRotateDevice.Add(this, &SetUIResolutionRatio::Apply);
    Apply();
}

void SetUIResolutionRatio::Apply() {
    const glm::vec4 area = Utils::GetSafeArea(true, false);
    // Equal ratios would divide by zero, so they give the minimum scale's share.
    const float share =
        _minRatio == _maxRatio ? 0 : Clamp01((area.z / area.w - _minRatio) / (_maxRatio - _minRatio));
    GetTransform().SetLocalScale(glm::vec3(Lerp(_minScale, _maxScale, _useCurve ? _curve(share) : share)));
}

void CoolTimeMaterialValueChanger::OnFrame() { _image->colour.a = Clamp01(_prograss); }
