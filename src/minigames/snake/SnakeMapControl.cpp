/*
 * Builds the field of a run and keeps it stocked with animals. GenerateMap clears the old field,
 * places obstacles and animals and draws the obstacles; GenerateAnimal later adds single animals.
 * The tiles decide where something may stand, and the objects only show it. Animals go back to a
 * pool when the field is cleared, also those that have joined the line.
 */
#include "minigames/snake/SnakeMapControl.h"

#include "core/RandomHelpers.h"
#include "core/ResourceManager.h"
#include "engine/base/Random.h"
#include "engine/render/Renderer.h"
#include "minigames/snake/SnakeMapGenerator.h"
#include "minigames/snake/SnakeUnit.h"

namespace {

template <class T>
const T& AnyOf(const std::vector<T>& list) {
    // The upper end is excluded; the list must not be empty, which the callers check.
    return list[Random::Range(0, static_cast<int>(list.size()))];
}

}  // namespace

void SnakeMapControl::GenerateMap(int width, int height, int singles, int doubles, int animals) {
    constexpr int StartSize = 3, Depth = 4;
    ClearMap();
    _map = std::make_unique<SnakeField>(width, height);
    // Halves the field four times into 16 chunks, used for later animals only. A field of 25 by 25
    // gives chunks 6 or 7 tiles long on each side.
    _chunkList = SnakeMapGenerator::DivideChunk(_map->Area(), Depth, 0.5f, 0.5f);
    // Holds the start free while the rest is placed. At 25 by 25 it covers (11, 11) to (13, 13),
    // around the line's start at (12, 12). It is removed before drawing, so it gets no picture.
    const SnakeField::MapObject start(SnakeField::Square(StartSize), SnakeTile::Obstacle,
                                      {width / 2 - 1, height / 2 - 1});
    _map->PlaceObject(start);
    SnakeMapGenerator::GenerateMap(*_map, singles, doubles);
    GenerateAnimals(animals);
    _map->RemoveObject(start);
    RenderMap();
}

// An obstacle's picture stands on the lower left tile and covers them all.
void SnakeMapControl::RenderMap() {
    for (const auto& [key, obstacle] : _map->Objects()) {
        const int size = obstacle.Width();
        const auto& looks = size == 1 ? _obstacle1x1 : _obstacle2x2;
        if (looks.empty()) continue;
        Object& drawn = Object::Create("Obstacle", _objectTileMap);
        drawn.SetLayer(_objectTileMap->Layer());
        // Whole coordinates are the middles of tiles: a large obstacle at (4, 7) is drawn around
        // (4.5, 7.5), a single one right on its tile.
        const glm::vec2 middle = glm::vec2(obstacle.Position()) + static_cast<float>(size - 1) / 2;
        drawn.GetTransform().SetLocalPosition({middle, 0});
        auto& look = drawn.Add<SpriteRenderer>();
        look.sprite = ResourceManager::Instance()->GetSprite(AnyOf(looks));
        look.size = glm::vec2(size);
    }
}

// Each free tile gets its chance; the last ones are taken for certain, so that none is missing.
void SnakeMapControl::GenerateAnimals(int count) {
    std::vector<glm::ivec2> free;
    SnakeField::ForEach(_map->Area(), [&](glm::ivec2 at) {
        if ((*_map)[at] == SnakeTile::Ground) free.push_back(at);
    });
    Utils::ShuffleList(free);
    // The first tiles of the shuffled list are a random choice without repeats. If there are fewer
    // than asked for, each gets one animal.
    for (int i = 0; i < count && i < std::ssize(free); ++i) CreateAnimal(free[i]);
}

// In the first of the chunks, from a random one on, that has a free tile.
void SnakeMapControl::GenerateAnimal() {
    if (!_map || _chunkList.empty()) return;
    const std::size_t first = static_cast<std::size_t>(Random::Range(0, static_cast<int>(_chunkList.size())));
    // Wraps around at the end: from 14 of 16 it goes on to 15, 0 and 1. On a full field no animal
    // comes.
    for (std::size_t i = 0; i < _chunkList.size(); ++i) {
        std::vector<glm::ivec2> free;
        SnakeField::ForEach(_chunkList[(first + i) % _chunkList.size()], [&](glm::ivec2 at) {
            if ((*_map)[at] == SnakeTile::Ground) free.push_back(at);
        });
        if (!free.empty()) return CreateAnimal(AnyOf(free));
    }
}

void SnakeMapControl::CreateAnimal(glm::ivec2 tile) {
    Ref<SnakeUnit> animal;
    if (!_animalPool.empty()) {
        animal = _animalPool.front();
        _animalPool.pop_front();
    } else if (!_animalPrefabs.empty()) {
        Object* made = ResourceManager::Instance()->Create(AnyOf(_animalPrefabs), _animalsParent);
        animal = made ? made->Get<SnakeUnit>() : nullptr;
    }
    // The tile is marked only once there is an animal, so without one it stays free.
    if (!animal) return;
    animal->GetObject().SetActive(true);
    // Also makes an animal from the pool findable again, which joining the line had ended.
    animal->Initialize(tile);
    (*_map)[tile] = SnakeTile::Animal;
    _activatedAnimalList.push_back(animal);
}

void SnakeMapControl::ClearAnimals() {
    // Mixes the animals, so that the pool doesn't hand them out in the order they came.
    Utils::ShuffleList(_activatedAnimalList);
    for (const auto& animal : _activatedAnimalList) {
        if (!animal) continue;
        animal->GetObject().SetActive(false);
        _animalPool.push_back(animal);
    }
    _activatedAnimalList.clear();
}

void SnakeMapControl::ClearMap() {
    // Goes through a copy of the children, because destroying one changes the list.
    if (_objectTileMap)
        for (Object* drawn :
             std::vector(_objectTileMap->Children().begin(), _objectTileMap->Children().end()))
            drawn->DestroyNow();
    ClearAnimals();
    _map.reset();
}
