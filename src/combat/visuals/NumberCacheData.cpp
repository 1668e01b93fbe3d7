/*
 * Turns a damage value into glyphs, each with a place, a size and an area of the sheet. SetOf
 * picks the row of digits for the type, and Layout centres the number around 0.
 */
#include "combat/visuals/NumberCacheData.h"

#include "combat/units/UnitStates.h"

#include <algorithm>
#include <string>

glm::vec4 NumberCacheData::SetOf(DamageUIType type) const {
    switch (type) {
        case DamageUIType::Critical: return Data.Critical;
        case DamageUIType::Increase: return Data.Increase;
        case DamageUIType::Decrease: return Data.Decrease;
        case DamageUIType::Heal:
        case DamageUIType::ContinuousHeal: return Data.Heal;
        case DamageUIType::Hit: return Data.Hit;
        default: return Data.Normal;
    }
}

std::vector<NumberCacheData::Glyph> NumberCacheData::Layout(int value, DamageUIType type) const {
    const auto sizeOf = [&](glm::vec4 area) { return glm::vec2(area.z / area.w, 1) * Scale; };
    // A miss is one ready-made glyph, so the value is ignored.
    if (type == DamageUIType::Miss) return {{0, sizeOf(Data.Miss), Data.Miss}};

    const std::string digits = std::to_string(std::clamp(value, 0, Largest));
    const glm::vec4 zero = SetOf(type);
    const glm::vec2 size = sizeOf(Data.Normal);
    const float advance = size.x * (1 - Overlap);
    // Starts at the rightmost digit: three digits with an advance of 1 stand at 1, 0 and -1.
    float position = advance * static_cast<float>(digits.size() - 1) / 2;
    std::vector<Glyph> glyphs;
    for (auto digit = digits.rbegin(); digit != digits.rend(); ++digit, position -= advance)
        glyphs.push_back(
            {position, size, zero + glm::vec4(zero.z * static_cast<float>(*digit - '0'), 0, 0, 0)});
    return glyphs;
}
