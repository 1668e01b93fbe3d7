#pragma once

#include <array>
#include <string_view>

// What a hero's affection has unlocked on its screen. Likes and dislikes that were shown once stay so.
class SarnLikeAbilityInfo {
public:
    // The text ids of the hints on the stories 2 to 4 while they are locked.
    static constexpr std::array<const char*, 3> ErrorStringToStroy = {
        "str_ui_character_likeability_unlock_03", "str_ui_character_likeability_unlock_04",
        "str_ui_character_likeability_unlock_05"};

    explicit SarnLikeAbilityInfo(int level) { UpdateLikeAbility(level); }

    int Level = 0;
    int Interaction = 0;        // how far the hero answers to touches
    int Likeability_Story = 1;  // the last story that is open
    bool Likeability_Like = false;
    bool Likeability_Hate = false;

    void UpdateLikeAbility(int level);

private:
    void CheckOpt01Value(std::string_view value);
    void CheckOpt02Value(std::string_view value);
};
