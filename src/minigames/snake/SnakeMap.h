#pragma once

#include <glm/vec2.hpp>

#include <algorithm>
#include <cstddef>
#include <vector>

// Whole tiles from `min` up to, but without, `max`.
struct TileArea {
    glm::ivec2 min{0};
    glm::ivec2 max{0};
    glm::ivec2 Size() const { return max - min; }
};

// A field of tiles, each a value of an enumeration whose first value means empty, and the squares that were
// stamped onto it. Tile (0, 0) lies at the lower left.
template <class T>
class SnakeMap {
public:
    struct MapObject {
        int size;  // of a square
        T type;
        glm::ivec2 position;  // of its lower left tile
    };

    SnakeMap(int width, int height)
        : _size(width, height), _tiles(static_cast<std::size_t>(width) * static_cast<std::size_t>(height)) {}

    int Width() const { return _size.x; }
    int Height() const { return _size.y; }
    bool Contains(glm::ivec2 at) const { return at.x >= 0 && at.y >= 0 && at.x < _size.x && at.y < _size.y; }
    T& operator[](glm::ivec2 at) { return _tiles[Index(at)]; }
    const T& operator[](glm::ivec2 at) const { return _tiles[Index(at)]; }
    const std::vector<MapObject>& Objects() const { return _objects; }

    int GetEmptyTileCount() const { return static_cast<int>(std::ranges::count(_tiles, T{})); }
    int GetEmptyTileCount(const TileArea& area) const {
        int count = 0;
        ForEach(area, [&](glm::ivec2 at) { count += (*this)[at] == T{}; });
        return count;
    }

    void PlaceObject(const MapObject& object) {
        _objects.push_back(object);
        Fill(object, object.type);
    }
    // Its tiles are empty then, whatever was written there meanwhile.
    void RemoveObject(glm::ivec2 position) {
        const auto found = std::ranges::find(_objects, position, &MapObject::position);
        if (found == _objects.end()) return;
        Fill(*found, T{});
        _objects.erase(found);
    }

    // Column by column, from the lowest tile up.
    template <class Visit>
    static void ForEach(const TileArea& area, Visit visit) {
        for (int x = area.min.x; x < area.max.x; ++x)
            for (int y = area.min.y; y < area.max.y; ++y) visit(glm::ivec2(x, y));
    }
    TileArea Area() const { return {{0, 0}, _size}; }

private:
    std::size_t Index(glm::ivec2 at) const { return static_cast<std::size_t>(at.x * _size.y + at.y); }
    void Fill(const MapObject& object, T value) {
        ForEach({object.position, object.position + object.size},
                [&](glm::ivec2 at) { (*this)[at] = value; });
    }

    glm::ivec2 _size;
    std::vector<T> _tiles;
    std::vector<MapObject> _objects;
};

enum class SnakeTile { Ground, Obstacle, Character, Animal };
using SnakeField = SnakeMap<SnakeTile>;
