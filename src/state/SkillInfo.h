#pragma once

// What the player has made of a skill.
struct SkillInfo {
    int Reinforce = 1;
};
