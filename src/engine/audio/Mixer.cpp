#include "engine/audio/Mixer.h"

#include "engine/audio/AudioClip.h"
#include "engine/audio/Decoder.h"
#include "engine/base/Numbers.h"

#include <algorithm>
#include <array>
#include <atomic>
#include <chrono>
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
    WholeSound sound{decoder.Channels(), {}};
    std::array<std::int16_t, 4096> piece;
    while (const std::size_t size = decoder.Read(piece))
        sound.samples.insert(sound.samples.end(), piece.begin(), piece.begin() + size);
    sound.samples.shrink_to_fit();
    return sound;
}

// A battle begins with many new sounds at once, so another thread decodes them.
struct Decoding {
    explicit Decoding(std::string recording)
        : sound(std::async(std::launch::async, DecodeWhole, std::move(recording)).share()) {}

    std::shared_future<WholeSound> sound;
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
    std::shared_ptr<const void> recording;  // what the next two read from
    std::span<const std::int16_t> rest;     // of a sound that was decoded whole
    std::unique_ptr<Decoder> decoder;       // of any other
    int channels = 0;
    float loudness = 0;  // on its way to the volume

    void AddTo(Limiter::Block& sum);
    std::size_t Read(std::span<std::int16_t> samples);
};

std::size_t Mixer::Track::Read(std::span<std::int16_t> samples) {
    if (decoder) return decoder->Read(samples);
    const auto next = rest.first(std::min(samples.size(), rest.size()));
    std::ranges::copy(next, samples.begin());
    rest = rest.subspan(next.size());
    return next.size();
}

void Mixer::Track::AddTo(Limiter::Block& sum) {
    const bool isStopped = stopped, isSilent = isStopped || paused;
    if (isSilent && loudness == 0) {
        if (isStopped) plays = false;
        return;
    }
    // A third of the way in 5 ms.
    constexpr float pace = 0.3f, near = 0.001f;
    const float wanted = isSilent ? 0 : volume.load();
    const float next = std::abs(wanted - loudness) < near ? wanted : Lerp(loudness, wanted, pace);

    std::array<std::int16_t, 2 * Limiter::Frames> recorded{};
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
        track.decoder.reset();
        track.recording.reset();
        free = &track;
    }
    return free;
}

std::unique_ptr<PlayingSound> Mixer::Start(const std::shared_ptr<const AudioClip>& clip, float volume,
                                           bool loop, float time) {
    if (clip->Recording().empty()) return std::make_unique<TrackSound>(nullptr);
    const bool isWhole = !loop && clip->Length() <= LongestWhole;
    if (isWhole) {
        if (!clip->decoded) clip->decoded = std::make_shared<Decoding>(clip->Recording());
        const auto& sound = static_cast<const Decoding*>(clip->decoded.get())->sound;
        if (sound.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return nullptr;
    }
    Track* track = FreeTrack();
    // A loop can wait for a track. Anything else would come too late.
    if (!track) return loop ? nullptr : std::make_unique<TrackSound>(nullptr);

    if (isWhole) {
        track->recording = clip->decoded;
        const WholeSound& sound = static_cast<const Decoding*>(clip->decoded.get())->sound.get();
        track->channels = sound.channels;
        const auto skipped =
            static_cast<std::size_t>(time * Decoder::Rate) * static_cast<std::size_t>(sound.channels);
        track->rest = std::span(sound.samples).subspan(std::min(skipped, sound.samples.size()));
    } else {
        track->recording = clip;
        track->decoder = std::make_unique<Decoder>(clip->Recording(), loop, time);
        track->channels = track->decoder->Channels();
    }
    if (track->channels == 0) return std::make_unique<TrackSound>(nullptr);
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
