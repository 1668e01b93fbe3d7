/*
 * Shows damage and other values as rising numbers made of glyph quads. Display lays a value out,
 * lets MakeRoom find a free place in the camera's plane, and puts the glyphs into one shared
 * container. Beside it, _standing keeps a rectangle for each placed number, which serves only to
 * place later ones. OnLateFrame ages both by the same unscaled time, so that the rectangles rise
 * along with the pictures.
 */
#include "combat/visuals/BRG_DamageUI.h"

#include "combat/units/UnitStates.h"
#include "combat/visuals/NumberCacheData.h"
#include "engine/base/Clock.h"

namespace {

constexpr int MostGlyphs = 20'000;
constexpr int NumberLayer = 9;
constexpr glm::vec3 UsualCameraAngles(29.668f, -137.03f, -0.068f);
constexpr int MostStanding = 100;  // that a new number looks at
constexpr float FurthestAside = 2.4f;
constexpr int MostLines = 3;
constexpr float Gap = 0.02f;
constexpr float ShareInFullSize = 0.8f;  // of its life; then a number shrinks

}  // namespace

// May be called again to turn the numbers, but the container is built only once. Glyphs already
// shown keep the shape they got in Display, while their offsets follow the new _yaw.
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
    const std::vector<NumberCacheData::Glyph> glyphs = _numberCacheData->Layout(damageValue, type);
    // The width takes the first glyph to be the rightmost of a centred row. With five glyphs 0.3
    // wide it sits at 0.6, which gives 2 * 0.6 + 0.3 = 1.5.
    const glm::vec2 lastGlyph = glyphs.front().size;
    position = MakeRoom(position, {2 * glyphs.front().position + lastGlyph.x, lastGlyph.y});
    // _addY lifts all numbers alike, so the rectangles in _standing can do without it.
    for (const NumberCacheData::Glyph& glyph : glyphs)
        _brgContainer->Add({.AddX = glyph.position,
                            .Position = position + glm::vec3(0, _addY, 0),
                            .Shape = {_rot[0] * glyph.size.x, _rot[1] * glyph.size.y, _rot[2]},
                            .Uv = glyph.area});
}

// The nearest free place for a number of this size. In a crowd without any it stays where it is.
glm::vec3 BRG_DamageUI::MakeRoom(glm::vec3 position, glm::vec2 size) {
    const glm::vec3 right = _yaw * glm::vec3(1, 0, 0), up = _rot[1];
    // Depth is dropped here: two numbers, one behind the other as the camera sees them, count as
    // covering each other.
    const glm::vec2 start(glm::dot(right, position), glm::dot(up, position));
    std::optional<glm::vec2> nearest;
    for (int line = 0; line < MostLines; ++line)
        for (const float direction : {1.0f, -1.0f}) {
            // Tries both directions on each of three lines. A number 0.4 high is tried at 0, 0.42
            // and 0.84 above its start, and the shortest way wins; on a tie, the one tried first.
            const glm::vec2 higher(0, (size.y + Gap) * static_cast<float>(line));
            const glm::vec2 way = higher + glm::vec2(WayAside(start + higher, size, direction), 0);
            if (std::abs(way.x) <= FurthestAside && (!nearest || glm::length(way) < glm::length(*nearest)))
                nearest = way;
        }
    // A number without a free place is not entered in _standing, so later ones don't avoid it.
    if (!nearest) return position;
    // Only the record of the oldest is dropped; its glyphs live on in the container.
    if (_standing.size() == MostStanding) _standing.pop_front();
    _standing.push_back({start + *nearest, size});
    return position + right * nearest->x + up * nearest->y;
}

// Past one number after the other, until there is room or it is too far.
float BRG_DamageUI::WayAside(glm::vec2 middle, glm::vec2 size, float direction) const {
    float aside = 0;
    const auto isInTheWay = [&](const Standing& other) {
        const glm::vec2 distance = glm::abs(other.Middle - middle - glm::vec2(aside, 0));
        return glm::all(glm::lessThan(distance, (other.Size + size) * 0.5f));
    };
    while (std::abs(aside) <= FurthestAside) {
        const auto other = std::ranges::find_if(_standing, isInTheWay);
        if (other == _standing.end()) break;
        // Lands just beyond the number in the way. With both 1 wide and at the same middle, aside
        // becomes 1.02, and a distance of 1.02 no longer overlaps. Each step goes on by more than
        // Gap, so the loop ends.
        aside = other->Middle.x - middle.x + direction * ((other->Size.x + size.x) * 0.5f + Gap);
    }
    // May be more than FurthestAside, which MakeRoom then turns down.
    return aside;
}

void BRG_DamageUI::OnLateFrame() {
    InitIfNeeded();
    for (Standing& number : _standing) {
        number.Life += Clock::UnscaledDeltaTime();
        // The rise as the camera sees it: at the usual tilt of 29.668 degrees, a rise of 2 counts
        // as about 1.74 over a whole life.
        number.Middle.y += glm::dot(_rot[1], _baseHight) * Clock::UnscaledDeltaTime() / _lifeTime;
    }
    // With the default life of 0.66667 seconds, a place is free again after about 0.53, while its
    // number is still shrinking.
    std::erase_if(_standing,
                  [this](const Standing& number) { return number.Life >= _lifeTime * ShareInFullSize; });
    _brgContainer->Update(Clock::UnscaledDeltaTime(), [this](const DamageItem& item, float life) {
        const float share = life / _lifeTime;
        const float size = _sizeCurve(share);
        // The size also scales the glyph's distance from the middle, so the number grows as a
        // whole: at size 1.35 a glyph at 0.6 moves to 0.81. The rise is not scaled.
        const glm::vec3 offset = glm::vec3(item.AddX * size, 0, 0) + _baseHight * share;
        return QuadRenderer::Quad{item.Position + _yaw * offset, item.Shape * size, item.Uv};
    });
}

void BRG_DamageUI::Test() {
    for (int i = 0; i < 1000; ++i) AddData();
}

void BRG_DamageUI::AddData() { Display(_damageValue, _damagePosition, DamageUIType::Normal); }
