/*
 * Turns places in hundredths into camera positions, and pans, darkens and fits a panel to the
 * screen. The sizes are measured when the camera set is enabled, and places and edges are worked
 * out from them. Both axes share one routine slot, so a vertical pan also ends a horizontal one.
 * The hero's coming and going is such a pan, from or to a place beyond the edge.
 */
#include "story/player/StoryCamera.h"

#include "core/Call.h"
#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

#include <algorithm>

void StoryCameraSet::Initialize(Animator& character) { _character = &character; }

// The width is capped at the base ratio, the edge isn't. With an orthographic size of 5, an aspect
// of 2 and the default fields, the height is 10, the width 17.8 and the edge 20. At 4:3 the pan
// speed falls from 3 to 2.25.
void StoryCameraSet::UpdateCameraSize() {
    const float height = 2 * _camera->orthographicSize, aspect = _camera->Aspect();
    const float weight = std::min(aspect, _baseWeight);
    _cameraSize = {height * weight, height};
    _edge = height * aspect;
    _cameraMoveSpeedValue = weight / _baseWeight * _cameraMoveSpeed;
}

void StoryCameraSet::SetPosition(int axis, float percent) {
    _position[axis] = percent;
    // Without a measured size the place is only remembered.
    if (_cameraSize[axis] <= 0) return;
    Transform& transform = _camera->GetTransform();
    glm::vec3 place = transform.LocalPosition();
    // With a width of 16, 50 gives 0 and 75 gives -4.
    place[axis] = _cameraSize[axis] * (0.5f - percent / 100);
    transform.SetLocalPosition(place);
}

// Runs against SetPosition on purpose of use: with a width of 16, x = -4 gives 25, and SetPosition
// with 25 puts the camera at 4, from where its old middle shows at a quarter. The size must be
// measured first; the fraction is cut off.
int StoryCameraSet::ToPosition(int axis, float place) const {
    return static_cast<int>((_cameraSize[axis] * 0.5f + place) / _cameraSize[axis] * 100);
}

Routine StoryCameraSet::Pan(int axis, float from, float to, Done callBack) {
    for (float share = 0; share < 1; share += Clock::UnscaledDeltaTime() * _cameraMoveSpeedValue) {
        SetPosition(axis, glm::mix(from, to, share));
        co_await NextFrame();
    }
    // The last share in the loop is below 1, so this step makes the pan end exactly on its target.
    SetPosition(axis, to);
    Call(callBack);
}

void StoryCameraSet::MoveHorizontal(float target, Done callBack) {
    MoveHorizontalAToB(_position.x, target, std::move(callBack));
}

void StoryCameraSet::MoveVertical(float target, Done callBack) {
    MoveVerticalAToB(_position.y, target, std::move(callBack));
}

void StoryCameraSet::MoveHorizontalAToB(float from, float to, Done callBack) {
    _move.Restart(*this, Pan(0, from, to, std::move(callBack)));
}

void StoryCameraSet::MoveVerticalAToB(float from, float to, Done callBack) {
    _move.Restart(*this, Pan(1, from, to, std::move(callBack)));
}

void StoryCameraSet::CharacterMove(Consts::CUSTOM_EVENT customEvent, float position, Done callBack) {
    // Where the screen is no wider than the base ratio, these are -50 and 150; at an aspect of 2
    // they are -62 and 162.
    const auto left = static_cast<float>(TransformToPositionX(-_edge));
    const auto right = static_cast<float>(TransformToPositionX(_edge));
    switch (customEvent) {
        case Consts::CUSTOM_EVENT::st_enable_left:
            return MoveHorizontalAToB(left, position, std::move(callBack));
        case Consts::CUSTOM_EVENT::st_enable_right:
            return MoveHorizontalAToB(right, position, std::move(callBack));
        case Consts::CUSTOM_EVENT::st_disable_left:
            return MoveHorizontalAToB(position, left, std::move(callBack));
        case Consts::CUSTOM_EVENT::st_disable_right:
            return MoveHorizontalAToB(position, right, std::move(callBack));
        default: return;
    }
}

void StoryCameraSet::CharacterMove(Consts::CUSTOM_EVENT customEvent, Consts::CHARACTER_POSITION position,
                                   Done callBack) {
    using enum Consts::CHARACTER_POSITION;
    // At most one of these holds, so the callback is moved once. For any other place it never
    // runs.
    if (position == Left_stand) CharacterMove(customEvent, 24.75f, std::move(callBack));
    if (position == Middle_stand) CharacterMove(customEvent, 50.0f, std::move(callBack));
    if (position == Right_stand) CharacterMove(customEvent, 74.75f, std::move(callBack));
}

void StoryCameraSet::ResetTriggers() {
    // A gesture whose trigger is still set could fire after the next cross-fade. The loop ends at
    // `embarrassed`, so a value added behind it isn't reset.
    for (int name = 0; name <= ToInt(Consts::CODE_CHAR_ANI::embarrassed); ++name)
        _character->ResetTrigger(std::string(NameOf(static_cast<Consts::CODE_CHAR_ANI>(name))));
}

void StoryCameraSet::Reset() {
    if (!_character) return;
    ResetTriggers();
    _character->CrossFade("normal", 0.15f);
}

void StoryCameraSet::PlayAnimation(Consts::CODE_CHAR_ANI state, Consts::CODE_CHAR_ANI trigger) {
    if (!_character) return;
    ResetTriggers();
    _character->CrossFade(NameOf(state), 0.15f);
    _character->SetTrigger(std::string(NameOf(trigger)));
}

float StoryCameraDim::Alpha() const { return _dim->colour.a; }

void StoryCameraDim::SetAlpha(float alpha) { _dim->colour = {0, 0, 0, alpha}; }

void StorySizeFilter::OnFrame() {
    const auto* canvas = GetObject().GetInParent<Canvas>();
    if (!canvas) return;
    const glm::vec2 size = RectTransform::Of(canvas->GetObject()).Size();
    RectTransform& panel = RectTransform::Of(GetObject());
    panel.SetAnchoredPosition({(_leftSpace - _rightSpace) / 2, panel.AnchoredPosition().y});
    // A canvas of 2400 by 1080 with margins of 100 and 40 gives 1920 - 140 = 1780, and the panel
    // shifts by 30 to stay between them.
    panel.SetWidth(std::min(size.x, size.y * _maxRatio) - _leftSpace - _rightSpace);
}
