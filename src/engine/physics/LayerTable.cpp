/*
 * Reads the layer lists and reports numbers outside 0 to 31, but keeps them in the table as read.
 */
#include "engine/physics/LayerTable.h"

#include "engine/content/AssetFile.h"

void LayerTable::Read(AssetFile& file) {
    file.Read("layers", layers);
    const auto check = [&](int layer) {
        if (layer < 0 || layer > 31) file.Report("there is no layer " + std::to_string(layer));
    };
    for (const auto& [layer, others] : layers) {
        check(layer);
        for (const int other : others) check(other);
    }
}
