/*
 * Picks the regular and the bold face of a font, from its asset or from the built-in default, and
 * leaves opening and sharing them to FontFace.
 */
#include "engine/ui/Font.h"

#include "engine/content/AssetFile.h"
#include "engine/content/AssetRef.h"
#include "engine/ui/FontFace.h"

#include <filesystem>

void Font::Read(AssetFile& file) {
    const std::filesystem::path path = file.Path();
    // Unless the asset is a JSON file it is the font file itself, with face 0 and no bold letters.
    std::string regular = path.filename();
    std::string bold;
    int face = 0;
    if (path.extension() == ".json") {
        file.Read("file", regular);
        file.Read("bold", bold);
        file.Read("face", face);
        if (face < 0) {
            file.Report("the first face has the number 0");
            face = 0;
        }
    }
    _regular = FontFace::Open(regular, face, path.parent_path());
    // Without a bold file both weights share one face, so Face has something to return for either.
    // The face number applies to both files.
    _bold = bold.empty() ? _regular : FontFace::Open(bold, face, path.parent_path());
}

const std::shared_ptr<const Font>& Font::Default() {
    static const std::shared_ptr<const Font> font = [] {
        constexpr int korean = 1;
        auto made = std::make_shared<Font>();
        made->_regular = FontFace::Open("NotoSansCJK-Regular.ttc", korean);
        made->_bold = FontFace::Open("NotoSansCJK-Bold.ttc", korean);
        return made;
    }();
    return font;
}

void FieldFormat<std::shared_ptr<const Font>>::Read(const boost::json::value& value,
                                                    std::shared_ptr<const Font>& field, FieldReader& reader) {
    AssetRef<Font> font;
    ReadField(value, font, reader);
    field = font.Get();
}
