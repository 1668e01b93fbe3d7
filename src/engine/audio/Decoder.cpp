/*
 * Turns an Ogg Vorbis or WAV recording in memory into 16-bit samples at one fixed rate.
 * Decoder::Read asks an SDL audio stream for samples and calls Feed until it holds enough; Feed
 * fills a piece from the source and puts it into the stream. Each kind of source opens its format
 * in its constructor and then calls Convert. If that fails, the converter stays null and the
 * decoder drops the source, after which it has no channels and gives no samples.
 */
#include "engine/audio/Decoder.h"

#define OV_EXCLUDE_STATIC_CALLBACKS
#include <SDL_audio.h>
#include <SDL_endian.h>
#include <SDL_rwops.h>
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cstring>
#include <vector>

// A recording in its own rate and format, and what converts it.
class Decoder::Source {
public:
    virtual ~Source() { SDL_FreeAudioStream(converter); }
    // Gives no bytes at the end.
    virtual std::size_t Read(std::span<char> bytes) = 0;
    // What the converter already holds is not cleared, so it is still heard before the new place.
    virtual void GoTo(double seconds) = 0;

    SDL_AudioStream* converter = nullptr;
    std::vector<char> piece;  // what the converter gets at once
    int channels = 0;
    Uint8 silence = 0;

protected:
    void Convert(SDL_AudioFormat format, int sourceChannels, int rate) {
        // One channel stays one; anything above two is brought down to two by the stream.
        channels = std::min(sourceChannels, 2);
        converter = SDL_NewAudioStream(format, static_cast<Uint8>(sourceChannels), rate, AUDIO_S16SYS,
                                       static_cast<Uint8>(channels), Rate);
        // Of each piece the converter makes whole samples and drops the rest, which would be heard. Of this
        // many, none is left at any usual rate.
        constexpr int frames = 8 * 147;
        // Of 16-bit stereo a piece has 1176 * 2 * 16 / 8 = 4704 bytes. Its 1176 frames at 44100 Hz
        // become exactly 1280 at 48000.
        piece.resize(static_cast<std::size_t>(frames * sourceChannels * SDL_AUDIO_BITSIZE(format) / 8));
    }
};

class Decoder::VorbisSource final : public Source {
public:
    explicit VorbisSource(SDL_RWops* recording) {
        const ov_callbacks callbacks{
            .read_func =
                [](void* to, std::size_t size, std::size_t count, void* from) {
                    return SDL_RWread(static_cast<SDL_RWops*>(from), to, size, count);
                },
            .seek_func =
                [](void* from, ogg_int64_t offset, int whence) {
                    // SDL gives the new position, but vorbisfile wants 0 for success.
                    return SDL_RWseek(static_cast<SDL_RWops*>(from), offset, whence) < 0 ? -1 : 0;
                },
            .close_func = [](void* from) { return SDL_RWclose(static_cast<SDL_RWops*>(from)); },
            .tell_func =
                [](void* from) { return static_cast<long>(SDL_RWtell(static_cast<SDL_RWops*>(from))); }};
        // When opening fails, vorbisfile leaves the stream to the caller, so it is closed here.
        // After success ov_clear closes it through close_func.
        if (ov_open_callbacks(recording, &_file, nullptr, 0, callbacks) != 0) {
            SDL_RWclose(recording);
            return;
        }
        const vorbis_info* info = ov_info(&_file, -1);
        Convert(AUDIO_S16SYS, info->channels, static_cast<int>(info->rate));
    }
    ~VorbisSource() override { ov_clear(&_file); }
    std::size_t Read(std::span<char> bytes) override {
        constexpr int isBigEndian = SDL_BYTEORDER == SDL_BIG_ENDIAN;
        long size = 0;
        // A hole is a gap in the data after which reading can go on, so it must not pass for the
        // end. Other errors are negative and do end the recording.
        do size = ov_read(&_file, bytes.data(), static_cast<int>(bytes.size()), isBigEndian, 2, 1, nullptr);
        while (size == OV_HOLE);
        return static_cast<std::size_t>(std::max(size, 0L));
    }
    void GoTo(double seconds) override { ov_time_seek(&_file, seconds); }

private:
    OggVorbis_File _file{};
};

class Decoder::WavSource final : public Source {
public:
    explicit WavSource(SDL_RWops* recording) {
        // The 1 has SDL close the stream, also when loading fails.
        if (!SDL_LoadWAV_RW(recording, 1, &_spec, &_samples, &_size)) return;
        // Unsigned 8-bit samples are silent at 128, not at 0, and Feed pads with this value.
        silence = _spec.silence;
        Convert(_spec.format, _spec.channels, _spec.freq);
    }
    ~WavSource() override { SDL_FreeWAV(_samples); }
    std::size_t Read(std::span<char> bytes) override {
        const std::size_t size = std::min<std::size_t>(bytes.size(), _size - _place);
        std::memcpy(bytes.data(), _samples + _place, size);
        _place += size;
        return size;
    }
    void GoTo(double seconds) override {
        const std::size_t frame = SDL_AUDIO_BITSIZE(_spec.format) / 8 * _spec.channels;
        // Counting in whole frames keeps the channels in their order: 0.5 s of 16-bit stereo at
        // 44100 Hz is frame 22050, byte 88200. The limit keeps _size - _place in Read from going
        // below zero.
        _place = std::min<std::size_t>(static_cast<std::size_t>(seconds * _spec.freq) * frame, _size);
    }

private:
    SDL_AudioSpec _spec{};
    Uint8* _samples = nullptr;
    Uint32 _size = 0;
    std::size_t _place = 0;
};

Decoder::Decoder(std::string_view recording, bool repeats, float time) : _repeats(repeats) {
    SDL_RWops* bytes = SDL_RWFromConstMem(recording.data(), static_cast<int>(recording.size()));
    // Every Ogg page begins with these four letters. Anything else is tried as WAV.
    if (recording.starts_with("OggS"))
        _source = std::make_unique<VorbisSource>(bytes);
    else
        _source = std::make_unique<WavSource>(bytes);
    if (!_source->converter)
        _source.reset();
    else if (time > 0)
        _source->GoTo(time);
}

Decoder::~Decoder() = default;

int Decoder::Channels() const { return _source ? _source->channels : 0; }

// Fewer samples than asked for tell the mixer that the sound has ended, so a shortage in the
// converter has to be filled up here first.
std::size_t Decoder::Read(std::span<std::int16_t> samples) {
    if (!_source) return 0;
    const int size = static_cast<int>(samples.size_bytes());
    while (SDL_AudioStreamAvailable(_source->converter) < size && Feed()) {
    }
    const int read = SDL_AudioStreamGet(_source->converter, samples.data(), size);
    return static_cast<std::size_t>(std::max(read, 0)) / sizeof(std::int16_t);
}

// Gives the converter some more. Says whether there was any.
bool Decoder::Feed() {
    if (_ended) return false;
    std::span<char> rest = _source->piece;
    // A source may give less than it is asked for, so one read need not fill the piece.
    while (!rest.empty()) {
        std::size_t size = _source->Read(rest);
        // Beginning again inside the same piece leaves no silence between the rounds. If the start
        // gives nothing either, the break below prevents an endless loop.
        if (size == 0 && _repeats) {
            _source->GoTo(0);
            size = _source->Read(rest);
        }
        if (size == 0) break;
        rest = rest.subspan(size);
    }
    // The converter holds the last samples back until others follow.
    _ended = rest.size() == _source->piece.size();
    // Silence pushes the held samples out. A last piece that is partly filled is followed by one
    // of silence alone, and that one sets _ended.
    std::ranges::fill(rest, static_cast<char>(_source->silence));
    return SDL_AudioStreamPut(_source->converter, _source->piece.data(),
                              static_cast<int>(_source->piece.size())) == 0;
}
