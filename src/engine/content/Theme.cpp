/*
 * Looks up the colours and styles of the asset "Theme". Without that asset, Current gives one
 * shared empty theme, so callers need no test for null.
 */
#include "engine/content/Theme.h"

#include "engine/base/Format.h"
#include "engine/content/AssetFile.h"
#include "engine/content/Assets.h"

std::shared_ptr<const Theme> Theme::Current() {
    static const auto none = std::make_shared<const Theme>();
    constexpr std::string_view key = "Theme";
    Assets& assets = Assets::Current();
    const auto theme = assets.Exists(key) ? assets.Load<Theme>(key) : nullptr;
    return theme ? theme : none;
}

void Theme::Read(AssetFile& file) {
    file.Read("colours", _colours);
    _text = file.Members();
}

std::optional<Colour> Theme::FindColour(std::string_view name) const {
    const auto slash = name.find('/');
    const Colour* colour = _colours.Find(std::string(name.substr(0, slash)));
    // "gold/40" on a colour with alpha 1 gives 0.4. "gold/0" is valid, because the test below asks
    // whether there is a number, not whether it is zero.
    const auto percent = slash == name.npos ? 100 : Parse<int>(name.substr(slash + 1));
    if (!colour || !percent) return std::nullopt;
    return colour->WithAlpha(colour->a * static_cast<float>(*percent) / 100);
}

// The result points into _text, so it can be used only while the theme lives.
const boost::json::object* Theme::FindStyle(std::string_view name) const {
    const auto* styles = _text ? _text->if_contains("styles") : nullptr;
    const auto* style = styles && styles->is_object() ? styles->get_object().if_contains(name) : nullptr;
    return style ? style->if_object() : nullptr;
}
