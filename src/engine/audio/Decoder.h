#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string_view>

// Makes samples of a recording, piece by piece, as they are needed. One that repeats begins again without a
// gap.
class Decoder {
public:
    static constexpr int Rate = 48000;  // samples a second for each channel, whatever the recording has

    // The recording has to live as long.
    Decoder(std::string_view recording, bool repeats, float time = 0);
    ~Decoder();

    // 1 or 2; 0: this is no recording.
    int Channels() const;
    // Fills the place as far as the recording reaches, and says how far.
    std::size_t Read(std::span<std::int16_t> samples);

private:
    class Source;
    class VorbisSource;
    class WavSource;

    bool Feed();

    std::unique_ptr<Source> _source;
    bool _repeats;
    bool _ended = false;
};
