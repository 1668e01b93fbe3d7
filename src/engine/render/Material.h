#pragma once

#include "engine/base/Enum.h"
#include "engine/content/Asset.h"
#include "engine/content/FieldType.h"
#include "engine/render/Picture.h"

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>

#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

// Named numbers, colours and pictures that decide how something looks. Any name can be set and read back;
// these are the ones that drawing understands:
//
//     _BaseColor      colour that everything is multiplied with
//     _BaseMap        picture; see SetPictureArea
//     _Alpha          opacity, also _Opacity and _Globalopacity
//     _DissolveValue  how much has dissolved, from 0 (all is there) to 1 (nothing); also _DissolveLerp
//     _HitLerp        how white a blow has made it, from 0 to 1
//     _SuperArmourLerp  how golden its edges glow, from 0 to 1
//     _Toon           1 for the look of a drawing: two tones of light, and no shadows on it
//     _EmissionColor  light of its own, of which _EmissionLerp is the share that shows
//     _RimForce       strength of the light on the edges, in _RimColor
//     _OnTop          1 for something transparent that nothing hides
//     _HoleSize       x is the radius of a decal's hole, at minus x and y of _HolePosition; _ShowsThrough 1
//     for a figure that is seen behind solid things; _Distortion how far it bends what lies behind it, see
//     ScreenGrab
class MaterialValues {
public:
    void SetFloat(std::string_view name, float value) { Set(name, value); }
    void SetColour(std::string_view name, glm::vec4 value) { Set(name, value); }
    void SetPicture(std::string_view name, std::shared_ptr<const Picture> value) {
        Set(name, std::move(value));
    }
    // Which part of a picture is shown: it is repeated `scale` times, starting at `offset`.
    void SetPictureArea(std::string_view name, glm::vec2 scale, glm::vec2 offset);

    bool Has(std::string_view name) const { return Find(name) != nullptr; }
    float Float(std::string_view name, float fallback = 0) const { return Get(name, fallback); }
    glm::vec4 Colour(std::string_view name, glm::vec4 fallback = glm::vec4(1)) const {
        return Get(name, fallback);
    }
    std::shared_ptr<const Picture> PictureOf(std::string_view name) const {
        return Get(name, std::shared_ptr<const Picture>());
    }

    void Remove(std::string_view name);
    void Clear() { _values.clear(); }
    bool Empty() const { return _values.empty(); }

private:
    using Value = std::variant<float, glm::vec4, std::shared_ptr<const Picture>>;

    const Value* Find(std::string_view name) const;
    void Set(std::string_view name, Value value);
    template <class T>
    T Get(std::string_view name, const T& fallback) const {
        const Value* value = Find(name);
        const T* found = value ? std::get_if<T>(value) : nullptr;
        return found ? *found : fallback;
    }

    std::vector<std::pair<std::string, Value>> _values;
};

// How a surface takes light and covers what lies behind it.
ENUM(Surface, Lit, Unlit, Transparent, Additive)

// The look of a surface, shared by everything that is made of it; renderers change private copies. Its file:
//
//     { "surface": "Transparent", "values": { "_BaseColor": [1, 0.5, 0, 1], "_Alpha": 0.8, "_BaseMap":
//     "FX_Glow" } }
class Material final : public Asset, public MaterialValues {
public:
    Surface surface = Surface::Lit;

    void Read(AssetFile& file) override;
    std::shared_ptr<Material> Copy() const;
};

// Content names a material by its key.
template <>
struct FieldFormat<std::shared_ptr<const Material>> {
    static void Read(const boost::json::value& value, std::shared_ptr<const Material>& field,
                     FieldReader& reader);
};
