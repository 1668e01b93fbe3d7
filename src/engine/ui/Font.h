#pragma once

#include "engine/content/Asset.h"
#include "engine/content/FieldType.h"

#include <memory>

class FontFace;

// Letters to write with. Its asset is a font file, or a text file that names one, the face inside it and the
// file of its bold letters:
//
//     { "file": "NotoSansCJK-Regular.ttc", "bold": "NotoSansCJK-Bold.ttc", "face": 1 }
//
// Font files are looked for beside the asset, in the folder that the environment names as SARN_FONTS, and
// where the system keeps its fonts. Sizes and widths are the same on every screen and without any.
class Font final : public Asset {
public:
    // For a letter size of 1.
    static constexpr float LineHeight = 1.2f;
    static constexpr float Ascent = 0.98f;  // from the base line to the top of the line

    void Read(AssetFile& file) override;

    // What texts without a font are written with.
    static const std::shared_ptr<const Font>& Default();

    FontFace& Face(bool bold) const { return bold ? *_bold : *_regular; }

private:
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
