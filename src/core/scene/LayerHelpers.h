#pragma once

#include "core/consts/Combat.h"
#include "engine/physics/Physics.h"

#include <initializer_list>
#include <string>
#include <string_view>

class Transform;

// The layers of objects by name, number and mask. Numbers are those of Consts::Layer.
namespace ExtensionMethod {

// The name of a mask's highest layer; empty for one without a name.
std::string ToLayerName(LayerMask bitLayerValue);
// The number of the highest of the named layers.
int GetLayerIndex(std::initializer_list<std::string_view> layerNames);

}  // namespace ExtensionMethod

namespace Util {

// The number of a mask's highest layer; -1 for none.
int LayerMaskToIndex(LayerMask mask);

}  // namespace Util

namespace Utils {

// The name of a layer, which is also that of the canvas for what stands on it; empty for one without a name.
std::string LayerName(int layer);

// The units that something works on.
LayerMask GetLayer(Consts::APPLY_TARGET target);

// Puts an object and everything below it on a layer.
void ChangeLayersRecursively(Transform& transform, std::string_view layerName);
void ChangeLayersRecursively(Transform& transform, int layer);

}  // namespace Utils
