#pragma once

#include "engine/base/Fields.h"
#include "engine/content/Asset.h"

#include <glm/glm.hpp>

#include <vector>

enum class DamageUIType : std::int32_t;

// Where the glyphs of the damage numbers stand on their sheet, and how a number is laid out with them.
class NumberCacheData : public Asset {
public:
    static constexpr int Largest = 99'999;

    // One glyph of a number, in world units.
    struct Glyph {
        float position;  // of its middle, from the number's middle
        glm::vec2 size;
        glm::vec4 area;  // on the sheet
    };

    // Units first. What is out of range shows as 0 or as the largest number.
    std::vector<Glyph> Layout(int value, DamageUIType type) const;

    FIELDS(NumberCacheData, Data, Scale, Overlap)

    // Left, top, width and height, as shares of the square sheet. A set is given by its 0; the other digits
    // follow to the right of it.
    struct DamageTextureData {
        glm::vec4 Normal{0}, Critical{0}, Increase{0}, Decrease{0}, Heal{0}, Hit{0};
        glm::vec4 Miss{0};

        FIELDS(DamageTextureData, Normal, Critical, Increase, Decrease, Heal, Hit, Miss)
    };
    DamageTextureData Data;
    float Scale = 1;    // the height of a glyph
    float Overlap = 0;  // the share of its width that a digit has in common with the next

private:
    glm::vec4 SetOf(DamageUIType type) const;
};
