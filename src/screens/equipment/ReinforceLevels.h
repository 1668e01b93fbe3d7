#pragma once

#include <cstdint>
#include <vector>

class EquipInfo;

// How much experience the levels of a piece take, up to the highest that its tier allows.
class ReinforceLevels {
public:
    struct Reached {
        int Level = 0;
        std::int64_t Rest = 0;  // experience inside the level; at the highest one, what was too much
    };

    explicit ReinforceLevels(const EquipInfo& piece);

    int Highest() const { return static_cast<int>(_needs.size()); }
    // From this level to the next; at the highest one, what the last step took.
    int Need(int level) const;
    // What the piece can still take.
    std::int64_t Room(const EquipInfo& piece) const;
    // Where so much more experience takes it.
    Reached After(const EquipInfo& piece, std::int64_t exp) const;

private:
    std::vector<int> _needs;
};
