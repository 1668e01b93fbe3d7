#include "combat/visuals/BRG_DamageUI.h"

#include "combat/units/UnitStates.h"
#include "combat/visuals/NumberCacheData.h"
#include "engine/base/Clock.h"

namespace {

constexpr int MostGlyphs = 20'000;
constexpr int NumberLayer = 9;
constexpr glm::vec3 UsualCameraAngles(29.668f, -137.03f, -0.068f);

}  // namespace

void BRG_DamageUI::Init(glm::vec3 euler) {
    _rot = FixedAxesRotation(euler);
    _yaw = Euler({0, euler.y, 0});
    if (_brgContainer) return;
    _brgContainer.emplace(GetObject(), BRG_Container<DamageItem>::Setup{.material = _material.Get(),
                                                                        .capacity = MostGlyphs,
                                                                        .lifeTime = _lifeTime,
                                                                        .layer = NumberLayer,
                                                                        .sortingOrder = _position});
    SetActive(true);
}

void BRG_DamageUI::InitIfNeeded() {
    if (!_brgContainer) Init(UsualCameraAngles);
}

void BRG_DamageUI::Display(int damageValue, glm::vec3 position, DamageUIType type) {
    InitIfNeeded();
    if (!_numberCacheData) return;
    for (const NumberCacheData::Glyph& glyph : _numberCacheData->Layout(damageValue, type))
        _brgContainer->Add({.AddX = glyph.position,
                            .Position = position + glm::vec3(0, _addY, 0),
                            .Shape = {_rot[0] * glyph.size.x, _rot[1] * glyph.size.y, _rot[2]},
                            .Uv = glyph.area});
}

void BRG_DamageUI::OnLateFrame() {
    InitIfNeeded();
    _brgContainer->Update(Clock::UnscaledDeltaTime(), [this](const DamageItem& item, float life) {
        const float share = life / _lifeTime;
        const float size = _sizeCurve(share);
        const glm::vec3 offset = glm::vec3(item.AddX * size, 0, 0) + _baseHight * share;
        return QuadRenderer::Quad{item.Position + _yaw * offset, item.Shape * size, item.Uv};
    });
}

void BRG_DamageUI::Test() {
    for (int i = 0; i < 1000; ++i) AddData();
}

void BRG_DamageUI::AddData() { Display(_damageValue, _damagePosition, DamageUIType::Normal); }
