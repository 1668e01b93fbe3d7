#pragma once

#include "engine/object/Object.h"
#include "engine/render/Renderer.h"

#include <algorithm>
#include <deque>
#include <memory>

// Short-lived pictures by the thousand, without an object for each: all have one material, live equally long
// and are drawn in one go. When it is full, the oldest makes room.
template <class Item>
class BRG_Container {
public:
    struct Setup {
        std::shared_ptr<const Material> material;
        int capacity = 0;
        float lifeTime = 0;
        int layer = 0;
        int sortingOrder = 0;
    };

    BRG_Container(Object& parent, const Setup& setup)
        : _capacity(std::max(setup.capacity, 1)), _lifeTime(setup.lifeTime) {
        Object& object = Object::Create("Instances", &parent);
        object.SetLayer(setup.layer);
        _renderer = &object.Add<QuadRenderer>();
        _renderer->materials = {setup.material};
        _renderer->sortingOrder = setup.sortingOrder;
    }

    int Count() const { return static_cast<int>(_ring.size()); }

    void Add(const Item& item) {
        if (Count() == _capacity) _ring.pop_front();
        _ring.push_back({item, 0});
    }

    // Ages all items and asks `quadOf(item, seconds lived)` how each looks now. One whose time is over is
    // drawn this last time.
    template <class QuadOf>
    void Update(float seconds, QuadOf&& quadOf) {
        _renderer->quads.clear();
        for (Entry& entry : _ring) {
            entry.life += seconds;
            _renderer->quads.push_back(quadOf(entry.item, entry.life));
        }
        while (!_ring.empty() && _ring.front().life >= _lifeTime) _ring.pop_front();
    }

private:
    struct Entry {
        Item item;
        float life;
    };

    int _capacity;
    float _lifeTime;
    std::deque<Entry> _ring;
    Ref<QuadRenderer> _renderer;
};

// Turns about x, then y, then z, each by degrees and about the fixed axis.
inline glm::mat3 FixedAxesRotation(glm::vec3 euler) { return glm::mat3_cast(glm::quat(glm::radians(euler))); }
