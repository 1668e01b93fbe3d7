#pragma once

#include "minigames/snake/SnakeMap.h"

#include <vector>

// Puts obstacles onto a field. None touches another or the start, not even at a corner, and the outer tiles
// stay free, so that every free tile can be reached.
class SnakeMapGenerator {
public:
    // Single tiles, and squares of two by two. Where there is no room, fewer come.
    static void GenerateMap(SnakeField& map, int singles, int doubles);
    // Cuts an area in two again and again, its longer side at a random share of its length: 2^depth areas.
    static std::vector<TileArea> DivideChunk(const TileArea& root, int depth, float minShare, float maxShare);
};
