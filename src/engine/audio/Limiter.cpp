#include "engine/audio/Limiter.h"

#include <algorithm>
#include <bit>
#include <cstdint>

namespace {

// Positive numbers have the same order as their bits, and compilers find the largest of many integers at
// once.
float Peak(const Limiter::Block& block) {
    std::int32_t peak = 0;
    for (const float sample : block) peak = std::max(peak, std::bit_cast<std::int32_t>(sample) & 0x7fffffff);
    return std::bit_cast<float>(peak);
}

}  // namespace

Limiter::Block Limiter::Exchange(const Block& next) {
    constexpr float recovery = 1.03f;  // twice as loud after an eighth of a second
    const float room = 1 / std::max(Peak(next), 1.0f);
    const float gain = std::min({_room, room, _gain * recovery});
    const float step = (gain - _gain) / Frames;
    Block block;
    for (int frame = 0; frame < Frames; ++frame) {
        const float factor = _gain + step * static_cast<float>(frame);
        block[2 * frame] = _waiting[2 * frame] * factor;
        block[2 * frame + 1] = _waiting[2 * frame + 1] * factor;
    }
    _waiting = next;
    _room = room;
    _gain = gain;
    return block;
}
