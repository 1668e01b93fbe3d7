/*
 * Runs a ground mark through its life: Init resets the material and starts a new use, progress
 * fills it, Stop begins the fade, and the end of the fade hands it to the battle's pool. The two
 * routines share the material and the flags _active and _stoping, so Init stops both before it
 * sets anything.
 */
#include "combat/visuals/IndicatorObject.h"

#include "combat/battle/CombatControllerBase.h"
#include "core/GameManager.h"
#include "engine/base/Clock.h"
#include "engine/render/Renderer.h"

namespace {

constexpr float IndicatorHeight = 0.11f;
constexpr float IndicatorFadeSpeed = 5;

}  // namespace

Material& IndicatorObject::OwnMaterial() const {
    return (_renderer ? _renderer.Get() : GetInChildren<Renderer>())->OwnMaterial();
}

IndicatorLease IndicatorObject::Init(const IndicatorArea& area) {
    _fill.Stop();
    _fade.Stop();
    _active = true;
    _stoping = false;
    // The new number cuts off leases from earlier uses; it must rise before the lease below reads
    // it.
    ++_use;

    using enum Consts::INDICATOR_TYPE;
    Material& material = OwnMaterial();
    // This relies on the order of the enumerators: the absolute types follow the normal ones. A
    // type outside the range leaves the material's colours as they are.
    if (area.type >= box && area.type <= circle_absolute) {
        const IndicatgorColor& colours = _indicatgorColor;
        const bool absolute = area.type >= box_absolute;
        material.SetColour("_FrontColor", absolute ? colours.AbsoluteFrontColor : colours.NormalFrontColor);
        material.SetColour("_BackColor", absolute ? colours.AbsoluteBackColor : colours.NormalBackColor);
        material.SetFloat("_FrontMinRadius", area.minRadius);
    }
    // An earlier fade leaves the opacity at 0.
    material.SetFloat("_Globalopacity", 1);
    SetPrograss(0);

    // A sector is drawn from its left side on; the turn puts its middle straight ahead.
    const bool sector = !area.box && area.circleAngle > 0;
    // With a half opening of 45 degrees the sector fills 45 / 180, a quarter of the circle, and is
    // turned by 90 - 45 = 45 degrees.
    if (!area.box) material.SetFloat("_Fillpercentage", sector ? area.circleAngle / 180 : 1);
    GetTransform().SetRotation(SafeRotation(area.rotation) *
                               Euler({0, sector ? 90 - area.circleAngle : 0, 0}));
    Place(area);
    return IndicatorLease(*this);
}

void IndicatorObject::Place(const IndicatorArea& area) {
    // The area's own height is ignored; the shape lies at a fixed one.
    GetTransform().SetPosition({area.position.x, IndicatorHeight, area.position.z});
    // The area's depth is its y, which becomes the local z.
    GetTransform().SetLocalScale({area.scale.x, area.scale.z, area.scale.y});
}

float IndicatorObject::Prograss() const { return OwnMaterial().Float(_prograssKey); }

void IndicatorObject::SetPrograss(float prograss) {
    if (_active) OwnMaterial().SetFloat(_prograssKey, prograss);
}

void IndicatorObject::StartPrograss(float duration) { _fill.Restart(*this, Fill(duration)); }

Routine IndicatorObject::Fill(float duration) {
    SetPrograss(0);
    // Capping the time makes the last step write exactly 1, which stays for a frame before the
    // fade. A duration of 0 skips the loop, and with it the division.
    for (float time = 0; time < duration;) {
        time = std::min(time + Clock::DeltaTime(), duration);
        SetPrograss(time / duration);
        co_await NextFrame();
    }
    Stop();
}

void IndicatorObject::Stop() {
    // A second Stop during the fade does nothing, so the fade isn't started over.
    if (!_active || std::exchange(_stoping, true)) return;
    _fade.Restart(*this, FadeOut());
}

Routine IndicatorObject::FadeOut() {
    for (float faded = 0; faded < 1;) {
        // At speed 5 the fade takes 0.2 seconds.
        faded = std::min(faded + Clock::DeltaTime() * IndicatorFadeSpeed, 1.0f);
        OwnMaterial().SetFloat("_Globalopacity", 1 - faded);
        co_await NextFrame();
    }
    // The use ends before the pool gets the object, so old leases no longer reach it.
    _active = _stoping = false;
    CombatControllerBase* battle = GameManager::CurrentBattle();
    if (battle && !PoolKey.empty()) battle->DisposeIndicatorObjectCache(PoolKey, *this);
}

void DecalIndicatorObject::OnLateFrame() {
    if (!IsShown()) return;
    const Material& material = OwnMaterial();
    // The colours are read back from the material, where Init has put them.
    _decalProjector->colour =
        glm::mix(material.Colour("_BackColor"), material.Colour("_FrontColor"), Clamp01(Prograss()));
}

void DecalIndicatorObject::Place(const IndicatorArea& area) {
    GetTransform().SetPosition(area.position - glm::vec3(0, 0.5f, 0));
    _decalProjector->size = area.scale;
    if (!area.box) return;
    // The picture's border keeps its width, however large the box is.
    const glm::vec2 size(area.scale);
    // A side of 1 gives a tiling of 1 with the default values, and a side of 2 gives 502 / 507,
    // about 0.99, with an offset of about 0.005 that keeps the picture centred. Each side must be
    // larger than _basePivot.
    const glm::vec2 tiling = size * _baseValue / (size - _basePivot);
    OwnMaterial().SetPictureArea("_BaseMap", tiling, (1.0f - tiling) / 2.0f);
}
