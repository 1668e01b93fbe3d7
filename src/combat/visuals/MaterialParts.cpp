/*
 * Writes numbers into the global shader values or straight into shared materials, skipping entries
 * without a name or material.
 */
#include "combat/visuals/MaterialParts.h"

#include "engine/base/Clock.h"
#include "engine/render/Drawing.h"

void GlobalShaderValue::UpdateShaderValue() const {
    for (const GlobalShaderValueData& value : _globalShaderValueDatas)
        if (!value._globalName.empty())
            Drawing::Current().globals.SetFloat(value._globalName, value._globalFloat);
}

void TimeUnScaleShader::OnFrame() {
    for (const AssetRef<Material>& material : Materials)
        if (material) material->SetFloat("_UnscaledTime", static_cast<float>(Clock::UnscaledTime()));
}

void MaterialBlockController::UpdateValue(float value) {
    // Kept because OnStarted applies _value again, so a value given before the start is not lost.
    _value = value;
    for (const AssetRef<Material>& material : _materials)
        for (const std::string& key : _keys)
            if (material) material->SetFloat(key, value);
}
