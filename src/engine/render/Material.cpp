/*
 * Stores named values in a flat list and reads them, and whole materials, from content. A value's
 * JSON type decides how it is stored: arrays become colours, strings picture keys, and anything
 * else is read as a number. Materials named by a key come from the asset store and are const; Copy
 * makes one that can be changed.
 */
#include "engine/render/Material.h"

#include "engine/content/AssetFile.h"
#include "engine/content/AssetRef.h"

#include <algorithm>

// A number, a colour or the key of a picture for each name.
template <>
struct FieldFormat<MaterialValues> {
    static void Read(const boost::json::value& value, MaterialValues& field, FieldReader& reader) {
        const auto* members = value.if_object();
        if (!members) return reader.Report("expected named values");
        for (const auto& member : *members) {
            const FieldReader::Step step(reader, member.key());
            if (member.value().is_array()) {
                glm::vec4 colour(0, 0, 0, 1);
                ReadField(member.value(), colour, reader);
                field.SetColour(member.key(), colour);
            } else if (member.value().is_string()) {
                field.SetPicture(member.key(),
                                 Assets::Current().Load<Picture>(ReadAssetKey(member.value(), reader)));
            } else {
                float number = 0;
                ReadField(member.value(), number, reader);
                field.SetFloat(member.key(), number);
            }
        }
    }
};

void MaterialValues::SetPictureArea(std::string_view name, glm::vec2 scale, glm::vec2 offset) {
    // The area is an ordinary colour entry beside the picture: "_BaseMap" gets "_BaseMap_Area",
    // with the scale in x and y and the offset in z and w.
    SetColour(std::string(name) + "_Area", {scale, offset});
}

void MaterialValues::Remove(std::string_view name) {
    std::erase_if(_values, [&](const auto& entry) { return entry.first == name; });
}

const MaterialValues::Value* MaterialValues::Find(std::string_view name) const {
    // A plain search in order; Set replaces an existing entry, so a name occurs once at most.
    for (const auto& entry : _values)
        if (entry.first == name) return &entry.second;
    return nullptr;
}

void MaterialValues::Set(std::string_view name, Value value) {
    // Find is const, but the values belong to this object, which is not const here. The new value
    // may have another type than the old one; reading it as the old type then gives the fallback.
    if (const Value* found = Find(name))
        const_cast<Value&>(*found) = std::move(value);
    else
        _values.emplace_back(name, std::move(value));
}

void Material::Read(AssetFile& file) {
    file.Read("surface", surface);
    file.Read("values", static_cast<MaterialValues&>(*this));
}

std::shared_ptr<Material> Material::Copy() const {
    const auto copy = std::make_shared<Material>();
    // Values and surface are taken over, the Asset part is not. Pictures are shared between both
    // materials, not duplicated.
    static_cast<MaterialValues&>(*copy) = *this;
    copy->surface = surface;
    return copy;
}

void FieldFormat<std::shared_ptr<const Material>>::Read(const boost::json::value& value,
                                                        std::shared_ptr<const Material>& field,
                                                        FieldReader& reader) {
    const std::string key = ReadAssetKey(value, reader);
    field = key.empty() ? nullptr : Assets::Current().Load<Material>(key);
}
