#include "engine/audio/Mixer.h"

#include "engine/audio/AudioClip.h"
#include "engine/audio/Decoder.h"
#include "engine/base/Numbers.h"

#include <algorithm>
#include <array>
#include <atomic>
#include <cmath>
#include <cstdint>
#include <future>
#include <string>

namespace {

constexpr int TrackCount = 64;

// Longer recordings are decoded while they play, as music would need ten times the memory otherwise.
constexpr float LongestWhole = 10;  // seconds

struct WholeSound {
    int channels = 0;
    std::vector<std::int16_t> samples;
};

WholeSound DecodeWhole(const std::string& recording) {
    Decoder decoder(recording, false);
    WholeSound sound{std::max(decoder.Channels(), 1), {}};  // what is no recording is silence
    std::array<std::int16_t, 4096> piece;
    while (const std::size_t size = decoder.Read(piece))
        sound.samples.insert(sound.samples.end(), piece.begin(), piece.begin() + size);
    sound.samples.shrink_to_fit();
    return sound;
}

// A battle begins with many new sounds at once, so another thread decodes them.
struct Decoding {
    explicit Decoding(std::string recording)
        : _work(std::async(std::launch::async, [this, recording = std::move(recording)] {
              sound = DecodeWhole(recording);
              isReady = true;
          })) {}

    WholeSound sound;  // the other thread's until it is ready
    std::atomic<bool> isReady = false;

private:
    std::future<void> _work;
};

}  // namespace

// What one sound plays on.
struct Mixer::Track {
    // The game sets it, the mixer clears it at the end of the sound. While it is clear, the whole track
    // belongs to the game.
    std::atomic<bool> plays = false;
    std::atomic<float> volume = 0;
    std::atomic<bool> paused = false, stopped = false;

    const TrackSound* owner = nullptr;      // the game's only
    std::shared_ptr<const Decoding> whole;  // of a short sound, which begins as soon as that is ready
    std::size_t place = 0;                  // how far that one is, for each channel
    std::shared_ptr<const AudioClip> clip;  // of any other, and what decodes it
    std::unique_ptr<Decoder> decoder;
    float loudness = 0;  // on its way to the volume

    void AddTo(Limiter::Block& sum);
    int Channels() const { return decoder ? decoder->Channels() : whole->sound.channels; }
    std::size_t Read(std::span<std::int16_t> samples);
};

std::size_t Mixer::Track::Read(std::span<std::int16_t> samples) {
    if (decoder) return decoder->Read(samples);
    const auto& [channels, recorded] = whole->sound;
    const std::size_t from = std::min(place * static_cast<std::size_t>(channels), recorded.size());
    const auto next = std::span(recorded).subspan(from, std::min(samples.size(), recorded.size() - from));
    std::ranges::copy(next, samples.begin());
    place += Limiter::Frames;
    return next.size();
}

void Mixer::Track::AddTo(Limiter::Block& sum) {
    const bool isStopped = stopped, isSilent = isStopped || paused;
    const bool isComing = whole && !whole->isReady;
    const float wanted = isSilent ? 0 : volume.load();
    // What was paused or made quieter before its first sample needs no way there.
    if (whole && place == 0) loudness = wanted;
    if (isComing || (isSilent && loudness == 0)) {
        if (isStopped) plays = false;
        return;
    }
    // A third of the way in 5 ms.
    constexpr float pace = 0.3f, near = 0.001f;
    const float next = std::abs(wanted - loudness) < near ? wanted : Lerp(loudness, wanted, pace);

    std::array<std::int16_t, 2 * Limiter::Frames> recorded{};
    const int channels = Channels();
    const auto size = static_cast<std::size_t>(Limiter::Frames * channels);
    const bool hasEnded = Read(std::span(recorded).first(size)) < size;
    constexpr float fullScale = 32768;
    const float gain = loudness / fullScale, step = (next - loudness) / fullScale / Limiter::Frames;
    for (int frame = 0; frame < Limiter::Frames; ++frame) {
        const float factor = gain + step * static_cast<float>(frame);
        sum[2 * frame] += factor * recorded[channels * frame];
        sum[2 * frame + 1] += factor * recorded[channels * frame + channels - 1];
    }
    loudness = next;
    if (hasEnded) plays = false;
}

class Mixer::TrackSound final : public PlayingSound {
public:
    // Without a track the sound is not heard.
    explicit TrackSound(Track* track) : _track(track) {
        if (_track) _track->owner = this;
    }
    ~TrackSound() override {
        if (!Owns()) return;
        _track->stopped = true;
        _track->owner = nullptr;
    }
    void Update(float volume, bool paused) override {
        if (!Owns()) return;
        _track->volume = Clamp01(volume);
        _track->paused = paused;
    }
    void LeaveToItsEnd() override {
        if (Owns()) _track->owner = nullptr;
    }

private:
    bool Owns() const { return _track && _track->owner == this; }

    Track* _track;
};

Mixer::Mixer() : _tracks(TrackCount) {}
Mixer::~Mixer() = default;

Mixer::Track* Mixer::FreeTrack() {
    Track* free = nullptr;
    for (Track& track : _tracks) {
        if (track.plays) continue;
        track.owner = nullptr;
        track.whole.reset();
        track.decoder.reset();
        track.clip.reset();
        free = &track;
    }
    return free;
}

std::unique_ptr<PlayingSound> Mixer::Start(const std::shared_ptr<const AudioClip>& clip, float volume,
                                           bool loop, float time) {
    if (clip->Recording().empty()) return std::make_unique<TrackSound>(nullptr);
    const bool isWhole = !loop && clip->Length() <= LongestWhole;
    Track* track = FreeTrack();
    // A loop can wait for a track. Anything else would come too late.
    if (!track) return loop ? nullptr : std::make_unique<TrackSound>(nullptr);

    if (isWhole) {
        if (!clip->decoded) clip->decoded = std::make_shared<Decoding>(clip->Recording());
        track->whole = std::static_pointer_cast<const Decoding>(clip->decoded);
        track->place = static_cast<std::size_t>(time * Decoder::Rate);
    } else {
        track->clip = clip;
        track->decoder = std::make_unique<Decoder>(clip->Recording(), loop, time);
        if (track->decoder->Channels() == 0) return std::make_unique<TrackSound>(nullptr);
    }
    track->volume = Clamp01(volume);
    // Only what is played once and from its beginning starts with silence.
    track->loudness = loop || time > 0 ? 0 : track->volume.load();
    track->paused = track->stopped = false;
    auto sound = std::make_unique<TrackSound>(track);
    track->plays = true;
    return sound;
}

void Mixer::Mix(std::span<float> samples) {
    for (Limiter::Block sum; samples.size() >= sum.size(); samples = samples.subspan(sum.size())) {
        sum = {};
        for (Track& track : _tracks)
            if (track.plays) track.AddTo(sum);
        std::ranges::copy(_limiter.Exchange(sum), samples.begin());
    }
}

void Mixer::StopAll() {
    for (Track& track : _tracks) track.stopped = true;
}

bool Mixer::IsSilent() const {
    return std::ranges::none_of(_tracks, [](const Track& track) { return track.plays.load(); });
}
