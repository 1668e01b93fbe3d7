#include "minigames/snake/SnakeMapGenerator.h"

#include "core/RandomHelpers.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"

#include <cmath>

namespace {

void Divide(const TileArea& area, int depth, float minShare, float maxShare, std::vector<TileArea>& parts) {
    if (depth <= 0) {
        parts.push_back(area);
        return;
    }
    const glm::ivec2 size = area.Size();
    const int axis = size.x < size.y ? 1 : 0;
    TileArea first = area, rest = area;
    first.max[axis] = rest.min[axis] =
        area.min[axis] +
        static_cast<int>(std::nearbyint(Random::Range(minShare, maxShare) * static_cast<float>(size[axis])));
    Divide(first, depth - 1, minShare, maxShare, parts);
    Divide(rest, depth - 1, minShare, maxShare, parts);
}

// An obstacle keeps a free ring around itself.
bool IsFree(const SnakeField& map, glm::ivec2 at) {
    bool isFree = true;
    SnakeField::ForEach({glm::max(at - 1, 0), glm::min(at + 2, glm::ivec2(map.Width(), map.Height()))},
                        [&](glm::ivec2 near) { isFree = isFree && map[near] != SnakeTile::Obstacle; });
    return isFree;
}

void PlaceObstacles(SnakeField& map, const TileArea& chunk, int size, int count) {
    for (; count > 0; --count) {
        std::vector<glm::ivec2> possible;
        SnakeField::ForEach({chunk.min, chunk.max - (size - 1)}, [&](glm::ivec2 at) {
            bool fits = true;
            SnakeField::ForEach({at, at + size}, [&](glm::ivec2 tile) { fits = fits && IsFree(map, tile); });
            if (fits) possible.push_back(at);
        });
        if (possible.empty()) return;
        const int chosen = Random::Range(0, static_cast<int>(possible.size()));
        map.PlaceObject({SnakeField::Square(size), SnakeTile::Obstacle, possible[chosen]});
    }
}

}  // namespace

std::vector<TileArea> SnakeMapGenerator::DivideChunk(const TileArea& root, int depth, float minShare,
                                                     float maxShare) {
    std::vector<TileArea> parts;
    Divide(root, depth, minShare, maxShare, parts);
    Utils::ShuffleList(parts);
    return parts;
}

// Each chunk gets its share. What is left over goes to the first chunks for the large ones, to the last for
// the others: 10 and 40 in 16 chunks are one large one in ten of them, and two or three small ones in each.
void SnakeMapGenerator::GenerateMap(SnakeField& map, int singles, int doubles) {
    constexpr int Depth = 4;
    const auto chunks = DivideChunk({{1, 1}, {map.Width() - 1, map.Height() - 1}}, Depth, 0.4f, 0.6f);
    const int count = static_cast<int>(chunks.size());
    for (int i = 0; i < count; ++i)
        PlaceObstacles(map, chunks[i], 2, doubles / count + (i < doubles % count));
    for (int i = 0; i < count; ++i)
        PlaceObstacles(map, chunks[count - 1 - i], 1, singles / count + (i < singles % count));
}
