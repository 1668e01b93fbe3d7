/*
 * Drives small test widgets: a smoothed frame time, objects scaled by camera depth, effect
 * switches, random cell colours and queued pop-ups. The manager opens one pop-up at a time and
 * counts further requests. When a pop-up reports the end of its closing animation, it reaches
 * PoolCheck through the manager's Instance, which destroys it and opens the next.
 */
#include "dev/TestComponents.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/input/Input.h"

#include <glm/geometric.hpp>

namespace {

// How far a point lies before the camera.
float Depth(const Camera& camera, glm::vec3 point) {
    // Measures along the view direction and not straight to the point, so things side by side at
    // one depth get the same scale. The absolute value keeps the scale from turning negative
    // behind the camera.
    return std::abs(glm::dot(point - camera.GetTransform().Position(), camera.GetTransform().Forward()));
}

void SetCaption(const Button& button, const std::string& text) {
    if (auto* caption = button.GetInChildren<Text>()) caption->SetText(text);
}

}  // namespace

void FPS_Check::OnFrame() {
    // Moves a tenth of the way to the newest frame: after 10 ms, a frame of 20 ms gives 11 ms.
    _deltaTime += (Clock::UnscaledDeltaTime() - _deltaTime) * 0.1f;
    if (auto* text = Get<Text>())
        text->SetText(Format("{0:0.0} ms ({1:0.} fps)", _deltaTime * 1000, 1 / _deltaTime));
}

void CameraFixScaler::AddTran(Object* marker) {
    // Removing first keeps a marker from being listed twice, and also clears out entries whose
    // object is gone.
    RemoveTran(marker);
    _markers.emplace_back(marker);
}

void CameraFixScaler::RemoveTran(const Object* marker) {
    std::erase_if(_markers, [&](const Ref<Object>& one) { return !one || one.Get() == marker; });
}

void CameraFixScaler::UpdateTramsform() const {
    if (!_camera) return;
    for (const Ref<Object>& marker : _markers) {
        if (!marker) continue;
        Transform& transform = marker->GetTransform();
        // At depth 20 with a base distance of 10 the scale is 2, which evens out the shrinking by
        // perspective.
        transform.SetLocalScale(glm::vec3(Depth(*_camera, transform.Position()) / _baseDistance));
        transform.SetRotation(_camera->GetTransform().Rotation());
    }
}

void TestAnimation::OnFrame() {
    if (Input::KeyDown(KeyCode::R)) OnClickRevPlay();
    if (Input::KeyDown(KeyCode::P)) OnClickPlay();
}

void TestCamera::OnFrame() {
    if (_main)
        GetTransform().SetLocalScale(glm::vec3(Depth(*_main, GetTransform().Position()) / _baseDistancs));
}

void Tespp::OnStarted() {
    _shadowBt->OnClick.Add(this, &Tespp::NextShadow);
    if (!_profile) return;
    BindEffect(*_splitToningBt, _profile->splitToning.active, "ST");
    BindEffect(*_colorAdjustmentsButton, _profile->colorAdjustments.active, "CA");
    BindEffect(*_tonemappingBt, _profile->tonemapping.active, "TP");
}

void Tespp::BindEffect(Button& button, bool& active, const std::string& label) {
    // The button and the profile's flag are held by reference, so both must outlive this listener.
    // The label is copied because the parameter may be gone by the click.
    button.OnClick.Add(this, [&button, &active, label] {
        active = !active;
        SetCaption(button, label + (active ? "On" : "Off"));
    });
}

// Hard and soft shadows are drawn alike.
void Tespp::NextShadow() {
    constexpr std::string_view kinds[] = {"hard", "soft", "none"};
    // Successive clicks give hard, soft, none and then hard again.
    const std::string kind(kinds[_shadow++ % std::size(kinds)]);
    if (_light) _light->shadows = kind != "none";
    SetCaption(*_shadowBt, kind);
}

void TestCell::UpdateCellData(int dataIndex) {
    _tmp->SetText(std::to_string(dataIndex));
    _icon->colour = {Random::Value(), Random::Value(), Random::Value(), 1};
}

void TestPopup::OpenPopup(const std::string& title, const std::string& context) {
    _title->SetText(title);
    _context->SetText(context);
    _animator->Play("ShowTestPopup");
}

void TestPopup::DisablePopupAnimation() {
    if (TestPopupManager* manager = TestPopupManager::Instance()) manager->PoolCheck();
}

void TestPopupManager::OpenPopup() {
    if (_active) {
        ++_waiting;
        return;
    }
    _active = &Instantiate(*_origin, _origin->GetObject().Parent());
    _active->SetActive(true);
    const std::string number = " : " + std::to_string(_index++);
    _active->OpenPopup(_title + number, _context + number);
}

void TestPopupManager::PoolCheck() {
    if (_active) _active->GetObject().Destroy();
    // Has to be cleared before OpenPopup, which would otherwise count the request as waiting
    // again.
    _active = nullptr;
    if (_waiting == 0) return;
    --_waiting;
    OpenPopup();
}
