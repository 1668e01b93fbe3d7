#pragma once

#include "engine/base/Fields.h"
#include "engine/content/Asset.h"
#include "engine/content/AssetRef.h"
#include "engine/object/Object.h"
#include "engine/render/Material.h"

#include <string>
#include <vector>

// Small components and settings that put numbers into materials.

// Numbers that every material can read.
struct GlobalShaderValue : Asset {
    struct GlobalShaderValueData {
        std::string _globalName;
        float _globalFloat = 0;

        FIELDS(GlobalShaderValueData, _globalName, _globalFloat)
    };

    std::vector<GlobalShaderValueData> _globalShaderValueDatas;

    FIELDS(GlobalShaderValue, _globalShaderValueDatas)

    void UpdateShaderValue() const;
};

// Tells some shared materials the real seconds since the game began.
class TimeUnScaleShader final : public Component {
public:
    std::vector<AssetRef<Material>> Materials;

    void OnFrame() override;

    FIELDS(TimeUnScaleShader, Materials)
};

// Sets some numbers of some shared materials to one value.
class MaterialBlockController final : public Component {
public:
    float Value() const { return _value; }
    void UpdateValue(float value);

    void OnStarted() override { UpdateValue(_value); }

    FIELDS(MaterialBlockController, _materials, _keys, _value)
    OPERATIONS(MaterialBlockController, UpdateValue)

private:
    std::vector<AssetRef<Material>> _materials;
    std::vector<std::string> _keys;
    float _value = 0;
};
