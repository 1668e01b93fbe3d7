#pragma once

#include "engine/base/Enum.h"

#include <string>
#include <string_view>
#include <vector>

ENUM(AudioPackState, None, One, Multi)

// The sounds that one sound key of a table stands for. A plain key is one sound; "se_slash_01-3" means the
// three sounds se_slash_01, se_slash_02 and se_slash_03.
struct SkillAudioSingle {
    SkillAudioSingle() = default;
    explicit SkillAudioSingle(std::string_view key);

    std::vector<std::string> Sounds;
    AudioPackState SoundState = AudioPackState::None;
};
