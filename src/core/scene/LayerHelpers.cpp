/*
 * Translates between layer names, numbers and masks, and moves objects to a layer. Names and
 * numbers are matched through one table, so a layer without a row has no name here and cannot be
 * reached by one. A mask is first reduced to its highest layer, and a change by name ends in the
 * change by number.
 */
#include "core/scene/LayerHelpers.h"

#include "core/Consts.h"
#include "engine/base/Log.h"
#include "engine/object/Object.h"

#include <algorithm>
#include <bit>

namespace {

struct NamedLayer {
    std::string_view name;
    int number;
};
constexpr NamedLayer Layers[] = {
    {"Default", 0},
    {"Ground", Consts::Layer::Ground},
    {"UI", Consts::Layer::UI},
    {"UIModel", Consts::Layer::UIModel},
    {Consts::Layer::LayerDetect, Consts::Layer::Detect},
    {Consts::Layer::LayerDeath, Consts::Layer::Death},
    {"DetectOnlyUnit", Consts::Layer::DetectOnlyUnit},
    {Consts::Layer::LayerUnit, Consts::Layer::Unit},
    {"UnitProjectile", Consts::Layer::UnitProjectile},
    {"ProjectileOnlyCollider", Consts::Layer::ProjectileOnlyCollider},
    {"GhostUnit", Consts::Layer::GhostUnit},
    {"GhostUnitOnlyCollider", Consts::Layer::GhostUnitOnlyCollider},
    {"UILobby", Consts::Layer::UILobby},
    {"UIPopup", Consts::Layer::UIPopup},
    {"UITop", Consts::Layer::UITop},
    {"Player", Consts::Layer::Player},
    {"Monster", Consts::Layer::Monster},
};

}  // namespace

std::string Utils::LayerName(int layer) {
    const auto known = std::ranges::find(Layers, layer, &NamedLayer::number);
    return known == std::end(Layers) ? "" : std::string(known->name);
}

std::string ExtensionMethod::ToLayerName(LayerMask bitLayerValue) {
    return Utils::LayerName(Util::LayerMaskToIndex(bitLayerValue));
}

int ExtensionMethod::GetLayerIndex(std::initializer_list<std::string_view> layerNames) {
    // Stays -1 when none of the names has a row; unknown names among known ones are simply passed
    // over.
    int highest = -1;
    for (const NamedLayer& layer : Layers)
        if (std::ranges::find(layerNames, layer.name) != layerNames.end())
            highest = std::max(highest, layer.number);
    return highest;
}

// The width counts the bits up to the highest one set: a mask of binary 1010 has width 4 and gives
// layer 3, and an empty mask has width 0 and gives -1.
int Util::LayerMaskToIndex(LayerMask mask) { return std::bit_width(mask) - 1; }

LayerMask Utils::GetLayer(Consts::APPLY_TARGET target) {
    using enum Consts::APPLY_TARGET;
    constexpr LayerMask player = 1u << Consts::Layer::Player, monster = 1u << Consts::Layer::Monster;
    switch (target) {
        case tg_enemy: return monster;
        case tg_all: return player | monster;
        case tg_me:
        case tg_friend:
        case tg_friendwithme: return player;
        // An empty mask, which selects no layer.
        default: return 0;
    }
}

void Utils::ChangeLayersRecursively(Transform& transform, std::string_view layerName) {
    const int layer = ExtensionMethod::GetLayerIndex({layerName});
    // An unknown name leaves the object on its layer and is only logged, as -1 is no layer number.
    if (layer < 0)
        Log::Warning("there is no layer \"{}\" for {}", layerName, transform.GetObject().Name());
    else
        ChangeLayersRecursively(transform, layer);
}

void Utils::ChangeLayersRecursively(Transform& transform, int layer) {
    transform.GetObject().SetLayer(layer, true);
}
