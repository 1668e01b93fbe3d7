#pragma once

#include "engine/base/Ordered.h"

#include <glm/vec2.hpp>

#include <algorithm>
#include <cstddef>
#include <utility>
#include <vector>

// Whole tiles from `min` up to, but without, `max`.
struct TileArea {
    glm::ivec2 min{0};
    glm::ivec2 max{0};
    glm::ivec2 Size() const { return max - min; }
};

// A field of tiles, each a value of an enumeration whose first value means empty, and the objects that were
// stamped onto it. Tile (0, 0) lies at the lower left.
template <class T>
class SnakeMap {
public:
    // Its rows from the top down; whatever is above 0 belongs to it. All rows are equally long.
    using Shape = std::vector<std::vector<int>>;
    static Shape Square(int size) {
        return Shape(static_cast<std::size_t>(size), std::vector<int>(static_cast<std::size_t>(size), 1));
    }

    // Copies of an object count as the same one.
    class MapObject {
    public:
        // The position is that of its lower left tile.
        MapObject(Shape shape, T type, glm::ivec2 position = {0, 0})
            : _key(++LastKey), _shape(std::move(shape)), _type(type), _position(position) {}

        int Key() const { return _key; }
        const Shape& GetShape() const { return _shape; }
        T Type() const { return _type; }
        glm::ivec2 Position() const { return _position; }
        int Width() const { return SizeOf(_shape).x; }
        int Height() const { return SizeOf(_shape).y; }

    private:
        inline static int LastKey = 0;

        int _key;
        Shape _shape;
        T _type;
        glm::ivec2 _position;
    };

    SnakeMap(int width, int height)
        : _size(width, height), _tiles(static_cast<std::size_t>(width) * static_cast<std::size_t>(height)) {}

    int Width() const { return _size.x; }
    int Height() const { return _size.y; }
    bool Contains(glm::ivec2 at) const { return at.x >= 0 && at.y >= 0 && at.x < _size.x && at.y < _size.y; }
    T& operator[](glm::ivec2 at) { return _tiles[Index(at)]; }
    const T& operator[](glm::ivec2 at) const { return _tiles[Index(at)]; }
    void SwapTile(glm::ivec2 a, glm::ivec2 b) { std::swap((*this)[a], (*this)[b]); }

    int GetEmptyTileCount() const { return static_cast<int>(std::ranges::count(_tiles, T{})); }
    int GetEmptyTileCount(const TileArea& area) const {
        int count = 0;
        ForEach(area, [&](glm::ivec2 at) { count += (*this)[at] == T{}; });
        return count;
    }

    // By their keys, in the order in which they came.
    const OrderedMap<int, MapObject>& Objects() const { return _objects; }
    const MapObject* GetObject(int key) const { return _objects.Find(key); }
    bool TryGetObject(int key, const MapObject*& object) const {
        return (object = GetObject(key)) != nullptr;
    }
    // One that is there already, or that was to be tested and doesn't fit, changes nothing.
    void PlaceObject(const MapObject& object, bool isTested = false) {
        if (isTested && CollisionCheck(object)) return;
        if (_objects.Add(object.Key(), object)) Fill(object, object.Type());
    }
    // Its tiles are empty then, whatever was written there meanwhile.
    void RemoveObject(const MapObject& object) {
        if (_objects.Remove(object.Key())) Fill(object, T{});
    }

    // Whether a shape would cover a tile that isn't empty, or reach beyond the field.
    bool CollisionCheck(const MapObject& object) const { return CollisionCheck(object, object.Position()); }
    bool CollisionCheck(const MapObject& object, glm::ivec2 position) const {
        return CollisionCheck(object.GetShape(), position);
    }
    bool CollisionCheck(const Shape& shape, glm::ivec2 position) const {
        bool isFree = true;
        ForEachIn(shape, position,
                  [&](glm::ivec2 at) { isFree = isFree && Contains(at) && (*this)[at] == T{}; });
        return !isFree;
    }

    // Column by column, from the lowest tile up.
    template <class Visit>
    static void ForEach(const TileArea& area, Visit visit) {
        for (int x = area.min.x; x < area.max.x; ++x)
            for (int y = area.min.y; y < area.max.y; ++y) visit(glm::ivec2(x, y));
    }
    TileArea Area() const { return {{0, 0}, _size}; }

private:
    static glm::ivec2 SizeOf(const Shape& shape) {
        return {shape.empty() ? 0 : shape.front().size(), shape.size()};
    }
    template <class Visit>
    static void ForEachIn(const Shape& shape, glm::ivec2 position, Visit visit) {
        const glm::ivec2 size = SizeOf(shape);
        ForEach({{0, 0}, size}, [&](glm::ivec2 cell) {
            const auto row = static_cast<std::size_t>(size.y - 1 - cell.y);
            if (shape[row][cell.x] > 0) visit(position + cell);
        });
    }

    std::size_t Index(glm::ivec2 at) const { return static_cast<std::size_t>(at.x * _size.y + at.y); }
    void Fill(const MapObject& object, T value) {
        ForEachIn(object.GetShape(), object.Position(), [&](glm::ivec2 at) { (*this)[at] = value; });
    }

    glm::ivec2 _size;
    std::vector<T> _tiles;
    OrderedMap<int, MapObject> _objects;
};

enum class SnakeTile { Ground, Obstacle, Character, Animal };
using SnakeField = SnakeMap<SnakeTile>;
