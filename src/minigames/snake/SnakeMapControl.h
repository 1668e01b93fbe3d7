#pragma once

#include "engine/object/Component.h"
#include "minigames/snake/SnakeMap.h"

#include <deque>
#include <memory>
#include <string>
#include <vector>

class SnakeUnit;

// The field of a run: its obstacles, and the animals that stand on it. Animals come from a pool.
class SnakeMapControl final : public Component {
public:
    using MapTile = SnakeTile;

    // Nobody stands on the nine tiles around the start.
    void GenerateMap(int width, int height, int singles, int doubles, int animals);
    void GenerateAnimal();
    void ClearMap();
    SnakeField* Map() const { return _map.get(); }
    int AnimalCount() const { return static_cast<int>(_activatedAnimalList.size()); }

    FIELDS(SnakeMapControl, _animalPrefabs, _obstacle1x1, _obstacle2x2, _objectTileMap, _animalsParent)

private:
    void RenderMap();
    void GenerateAnimals(int count);
    void CreateAnimal(glm::ivec2 tile);
    void ClearAnimals();

    std::vector<std::string> _animalPrefabs;  // templates
    std::vector<std::string> _obstacle1x1;    // sprites
    std::vector<std::string> _obstacle2x2;
    Ref<Object> _objectTileMap;  // obstacles are drawn below it
    Ref<Object> _animalsParent;
    std::unique_ptr<SnakeField> _map;
    std::vector<TileArea> _chunkList;
    std::deque<Ref<SnakeUnit>> _animalPool;
    std::vector<Ref<SnakeUnit>> _activatedAnimalList;
};
