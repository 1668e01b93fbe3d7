#pragma once

#include "engine/content/Asset.h"
#include "engine/content/FieldType.h"

#include <glm/vec2.hpp>

#include <memory>
#include <string>
#include <string_view>

class FontFace;

// Letters to write with. A font file of the content names a file and the face inside it:
//
//     { "file": "NotoSansCJK-Bold.ttc", "face": 1 }
//
// It is looked for beside the asset, then in the folder of the setting SARN_FONTS, then where the system
// keeps its fonts. Sizes and widths are the same on every screen and without any.
class Font final : public Asset {
public:
    ~Font() override;
    void Read(AssetFile& file) override;

    // What texts without a font are written with.
    static const std::shared_ptr<const Font>& Default();

    // How far the next letter stands from this one, for a size of 1.
    float Advance(char32_t letter, bool bold = false) const;
    float LineHeight() const;  // for a size of 1
    float Ascent() const;

private:
    friend class Text;

    std::shared_ptr<FontFace> _regular;
    std::shared_ptr<FontFace> _bold;
};

// Content names the key of a font.
template <class T>
struct FieldFormat;
template <>
struct FieldFormat<std::shared_ptr<const Font>> {
    static void Read(const boost::json::value& value, std::shared_ptr<const Font>& field,
                     FieldReader& reader);
};
