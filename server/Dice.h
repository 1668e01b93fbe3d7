#pragma once

#include <cstdint>
#include <random>
#include <vector>

namespace server {

// The server's own source of chance. The same seed gives the same drops.
class Dice {
public:
    explicit Dice(std::uint64_t seed) : _engine(seed) {}

    // Both ends included.
    int Between(int least, int most) {
        if (most <= least) return least;
        const auto count = static_cast<std::uint64_t>(std::int64_t{most} - least + 1);
        return static_cast<int>(least + static_cast<std::int64_t>(_engine() % count));
    }
    // From 0 to 1, in ten-thousandths.
    float Fraction() { return static_cast<float>(Between(0, Certain)) / Certain; }
    bool Chance(int tenThousandths) { return Between(1, Certain) <= tenThousandths; }

    // One of the rows, each as likely as its weight; none when nothing has any.
    template <class Row>
    const Row* Pick(const std::vector<const Row*>& rows, int Row::* weight) {
        int total = 0;
        for (const Row* row : rows) total += row->*weight;
        int rest = Between(1, total);
        for (const Row* row : rows)
            if ((rest -= row->*weight) <= 0) return row;
        return nullptr;
    }

private:
    static constexpr int Certain = 10000;

    std::mt19937_64 _engine;
};

}  // namespace server
