#pragma once

#include <cstdint>
#include <vector>

class Collider;
class CollisionWorld;

// Which volumes stand in which triggers, and the notices when that changes.
class TriggerPairs {
public:
    // Compares with the last time: tells first what left, then what entered, each in the order of the
    // colliders' age.
    void Update(CollisionWorld& world);
    // A collider is destroyed: whoever shares space with it is told at once.
    void Forget(Collider& collider);

private:
    // Two volumes that share space, the older one first. Hiding and showing one again makes another pair of
    // them.
    struct Pair {
        Collider* first;
        Collider* second;
        std::uint32_t firstShown;
        std::uint32_t secondShown;
        enum { New, Told, Ignored } state = New;

        bool SameAs(const Pair& other) const;
        bool ComesBefore(const Pair& other) const;
        bool StillStands() const;
        bool IsWorthTelling() const;
    };

    void Find(CollisionWorld& world);

    std::vector<Pair> _pairs;
    std::vector<Pair> _found;
};
