#pragma once

#include <array>

// Keeps the sum of all sounds within what a device can play, from -1 to 1. Cut off there, it would crackle;
// so all of it gets quieter while it is too loud, both channels alike. Sound that is within the limit comes
// out as it went in.
class Limiter {
public:
    static constexpr int Frames = 256;  // 5 ms
    using Block = std::array<float, 2 * Frames>;

    // Gives the block of the last call for this one. So it knows what comes, and is quiet enough in time.
    Block Exchange(const Block& next);

private:
    Block _waiting{};
    float _room = 1;  // the most that the waiting block can be multiplied with
    float _gain = 1;  // where the last block ended
};
