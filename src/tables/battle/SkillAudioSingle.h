#pragma once

#include "engine/base/Enum.h"

#include <string>
#include <string_view>
#include <vector>

ENUM(AudioPackState, None, One, Multi)

// The sounds that one sound key of a sheet stands for. A plain key is one sound; "se_slash_01-3" stands for
// the three sounds se_slash_01, se_slash_02 and se_slash_03.
class SkillAudioSingle {
public:
    SkillAudioSingle() = default;
    explicit SkillAudioSingle(std::string_view key);

    const std::vector<std::string>& Sounds() const { return _sounds; }
    AudioPackState SoundState() const { return _soundState; }
    // One of the sounds by chance; empty when there is none.
    std::string GetRandomSound() const;

private:
    std::vector<std::string> _sounds;
    AudioPackState _soundState = AudioPackState::None;
};
