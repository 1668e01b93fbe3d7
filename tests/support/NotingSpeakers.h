#pragma once

#include "engine/audio/AudioClip.h"
#include "engine/audio/Speakers.h"

#include <fmt/format.h>

#include <string>
#include <vector>

// Speakers that note what they are given to play: the name of the clip and how loud it is.
class NotingSpeakers final : public Speakers {
public:
    explicit NotingSpeakers(std::vector<std::string>& heard) : _heard(heard) {}
    std::unique_ptr<PlayingSound> Start(const std::shared_ptr<const AudioClip>& clip, float volume, bool,
                                        float) override {
        struct Silence final : PlayingSound {
            void Update(float, bool) override {}
            void LeaveToItsEnd() override {}
        };
        _heard.push_back(fmt::format("{} {:.2f}", clip->Key(), volume));
        return std::make_unique<Silence>();
    }

private:
    std::vector<std::string>& _heard;
};
