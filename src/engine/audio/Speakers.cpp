#include "engine/audio/Speakers.h"

#include "engine/audio/Decoder.h"
#include "engine/audio/Mixer.h"
#include "engine/base/Log.h"

#include <SDL.h>

namespace {

class Device final : public Mixer {
public:
    // SDL converts the samples for a device that takes others.
    Device() {
        SDL_AudioSpec wanted{};
        wanted.freq = Decoder::Rate;
        wanted.format = AUDIO_F32SYS;
        wanted.channels = 2;
        // SDL converts them call by call and drops a sample that is cut in two, which would be heard as a
        // buzz. Of this many, none is cut at 44.1 kHz or a multiple of 48.
        wanted.samples = 5 * Limiter::Frames;
        wanted.userdata = this;
        wanted.callback = [](void* device, Uint8* bytes, int size) {
            static_cast<Device*>(device)->Mix(
                {reinterpret_cast<float*>(bytes), static_cast<std::size_t>(size) / sizeof(float)});
        };
        if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0)
            _device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
        if (IsOpen()) SDL_PauseAudioDevice(_device, 0);
    }
    ~Device() override {
        // What still plays fades out, unless the device has stopped listening.
        StopAll();
        for (int tries = 0; IsOpen() && !IsSilent() && tries < 50; ++tries) SDL_Delay(5);
        if (IsOpen()) SDL_CloseAudioDevice(_device);
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    bool IsOpen() const { return _device != 0; }

private:
    SDL_AudioDeviceID _device = 0;
};

}  // namespace

std::unique_ptr<Speakers> Speakers::Open() {
    auto device = std::make_unique<Device>();
    if (device->IsOpen()) return device;
    Log::Info("the game is silent: {}", SDL_GetError());
    return nullptr;
}
