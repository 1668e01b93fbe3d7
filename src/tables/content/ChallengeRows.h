#pragma once

#include "core/consts/Content.h"
#include "engine/base/Fields.h"

#include <string>
#include <vector>

// A boss of the ranked challenge at one difficulty.
struct Challenge_TableData {
    std::string tid;
    std::string group_tid;
    std::string stage_tid;
    std::string boss_bg;
    Consts::LEVEL_DIFFICULTY level_difficulty{};
    int time_score = 0;
    int time_lost_score = 0;
    int hp_score = 0;
    int difficulty_score = 0;
    int state = 0;  // 1: listed in its group
    int max_hp = 0;
    std::vector<std::string> monster_skills;

    FIELDS(Challenge_TableData, tid, group_tid, stage_tid, boss_bg, level_difficulty, time_score,
           time_lost_score, hp_score, difficulty_score, state, max_hp, monster_skills)
};

// The reward for a score in the challenge. Scores rise from row to row.
struct Challenge_Reward_TableData {
    std::string tid;
    int point = 0;
    std::string point_reward;

    FIELDS(Challenge_Reward_TableData, tid, point, point_reward)
};

// A ranking tier of the challenge, from the lowest to the highest.
struct Challenge_Tier_TableData {
    std::string tid;
    int tier_group = 0;
    std::string str_tier;
    std::string icon_tier;
    int ranking_point = 0;  // last ranking place of the tier; 0 for the lowest tier
    std::string reward_season;
    std::string reward_tier;

    FIELDS(Challenge_Tier_TableData, tid, tier_group, str_tier, icon_tier, ranking_point, reward_season,
           reward_tier)
};
