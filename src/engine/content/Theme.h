#pragma once

#include "engine/base/Colour.h"
#include "engine/base/Ordered.h"
#include "engine/content/Asset.h"

#include <boost/json/fwd.hpp>

#include <memory>
#include <optional>
#include <string>
#include <string_view>

// What all layouts have in common: colours by name, and styles, which are components with some of their
// fields. It is the asset "Theme"; content without one has neither.
//
//     { "colours": { "gold": "#E9C46A" }, "styles": { "title": { "Text": { "size": 34, "colour": "gold" } } }
//     }
class Theme final : public Asset {
public:
    static std::shared_ptr<const Theme> Current();

    void Read(AssetFile& file) override;

    // "gold", or "gold/40" for the same with 40 % of its opacity.
    std::optional<Colour> FindColour(std::string_view name) const;
    // Written like the "components" of a template.
    const boost::json::object* FindStyle(std::string_view name) const;

private:
    OrderedMap<std::string, Colour> _colours;
    std::shared_ptr<const boost::json::object> _text;
};
