#pragma once

#include "engine/base/Ordered.h"
#include "engine/content/Asset.h"

#include <vector>

// Which of the layers 0 to 31 meet: what a trigger reports and what stops a motor. Two layers meet when one
// of them lists the other; layers that the table does not name meet each other. The content's "LayerTable"
// holds in every world; without one all layers meet.
class LayerTable final : public Asset {
public:
    void Read(AssetFile& file) override;

    OrderedMap<int, std::vector<int>> layers;
};
