#pragma once

#include "engine/content/Asset.h"

#include <memory>
#include <string>

// A sound. Its length is known without a sound device, because rules wait for its end. As an asset it is a
// WAV or Ogg Vorbis recording, or, while nobody has recorded it yet, a text that only says how long it will
// be: { "length": 2.5 }.
class AudioClip final : public Asset {
public:
    AudioClip() = default;
    explicit AudioClip(float length) : _length(length) {}

    void Read(AssetFile& file) override;

    float Length() const { return _length; }  // in seconds
    const std::string& Recording() const { return _recording; }

    // What the speakers made of the recording, kept for the next time.
    mutable std::shared_ptr<void> decoded;

private:
    float _length = 0;
    std::string _recording;
};
