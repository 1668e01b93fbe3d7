#include "engine/audio/Speakers.h"

#include "engine/audio/AudioClip.h"
#include "engine/base/Log.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <future>
#include <mutex>

namespace {

constexpr int Rate = 48000;
constexpr int BytesPerFrame = 4;  // two channels of 16 bits
constexpr int ChannelCount = 64;

using Samples = std::shared_ptr<Mix_Chunk>;

std::mutex decoding;  // one recording at a time, and only while the device is open

// Music takes a good part of a second to decode: long enough to notice, so another thread does it.
struct Decoding {
    explicit Decoding(std::string recording)
        : samples(std::async(std::launch::async, [recording = std::move(recording)] {
                      const std::lock_guard lock(decoding);
                      SDL_RWops* bytes =
                          SDL_RWFromConstMem(recording.data(), static_cast<int>(recording.size()));
                      return Samples(Mix_LoadWAV_RW(bytes, 1), [](Mix_Chunk* chunk) {
                          if (chunk) Mix_FreeChunk(chunk);
                      });
                  }).share()) {}

    std::shared_future<Samples> samples;
};

// What a mixer channel plays. It stays until the channel is needed again, since the mixer reads from it.
struct Channel {
    Samples samples;
    Mix_Chunk part{};  // the samples from where the sound starts
    const void* owner = nullptr;
};

class ChannelSound final : public PlayingSound {
public:
    // Without a channel the sound is not heard.
    ChannelSound(Channel* channel, int number) : _channel(channel), _number(number) {
        if (_channel) _channel->owner = this;
    }
    ~ChannelSound() override {
        if (Owns()) Mix_HaltChannel(_number);
    }
    void Update(float volume, bool paused) override {
        if (!Owns()) return;
        Mix_Volume(_number, static_cast<int>(std::lround(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME)));
        if (paused == (Mix_Paused(_number) != 0)) return;
        paused ? Mix_Pause(_number) : Mix_Resume(_number);
    }
    void LeaveToItsEnd() override {
        if (Owns()) _channel->owner = nullptr;
    }

private:
    bool Owns() const { return _channel && _channel->owner == this; }

    Channel* _channel;
    int _number;
};

class MixerSpeakers final : public Speakers {
public:
    ~MixerSpeakers() override {
        const std::lock_guard lock(decoding);
        Mix_HaltChannel(-1);
        Mix_CloseAudio();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }

    std::unique_ptr<PlayingSound> Start(const AudioClip& clip, float volume, bool loop, float time) override {
        if (clip.Recording().empty()) return std::make_unique<ChannelSound>(nullptr, 0);
        if (!clip.decoded) clip.decoded = std::make_shared<Decoding>(clip.Recording());
        const auto& decoded = static_cast<const Decoding*>(clip.decoded.get())->samples;
        if (decoded.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return nullptr;

        const Samples& samples = decoded.get();
        int number = 0;
        while (number < ChannelCount && Mix_Playing(number)) ++number;
        const auto skipped = static_cast<std::size_t>(time * Rate) * BytesPerFrame;
        if (!samples || skipped >= samples->alen || number == ChannelCount)
            return std::make_unique<ChannelSound>(nullptr, 0);

        Channel& channel = _channels[number];
        channel.samples = samples;
        channel.part = *samples;
        channel.part.allocated = 0;
        channel.part.abuf += skipped;
        channel.part.alen -= static_cast<Uint32>(skipped);
        auto sound = std::make_unique<ChannelSound>(&channel, number);
        sound->Update(volume, false);
        Mix_PlayChannel(number, &channel.part, loop ? -1 : 0);
        return sound;
    }

private:
    std::array<Channel, ChannelCount> _channels;
};

}  // namespace

std::unique_ptr<Speakers> Speakers::Open() {
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
        if (Mix_OpenAudioDevice(Rate, AUDIO_S16SYS, 2, 1024, nullptr, 0) == 0) {
            Mix_AllocateChannels(ChannelCount);
            return std::make_unique<MixerSpeakers>();
        }
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    Log::Info("the game is silent: {}", SDL_GetError());
    return nullptr;
}
