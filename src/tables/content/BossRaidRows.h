#pragma once

#include "core/Consts.h"
#include "engine/base/Fields.h"

#include <string>
#include <vector>

// A boss of the boss raid.
struct Total_TableData {
    std::string tid;
    std::string stage_tid;
    std::string boss_bg;
    std::string str_desc_boss;
    Consts::LEVEL_DIFFICULTY level_difficulty{};
    int time_score = 0;
    int time_lost_score = 0;
    int hp_score = 0;
    int difficulty_score = 0;
    int state = 0;  // 1: in the current rotation

    FIELDS(Total_TableData, tid, stage_tid, boss_bg, str_desc_boss, level_difficulty, time_score,
           time_lost_score, hp_score, difficulty_score, state)
};

// The reward for a score in the boss raid.
struct Total_Reward_TableData {
    std::string tid;
    int point = 0;
    std::string point_reward;

    FIELDS(Total_Reward_TableData, tid, point, point_reward)
};

// A ranking tier of the boss raid.
struct Total_Tier_TableData {
    std::string tid;
    int tier_group = 0;
    std::string str_tier;
    std::string icon_tier;
    int ranking_point = 0;  // last ranking place of the tier
    std::string reward_season;
    std::string reward_tier;

    FIELDS(Total_Tier_TableData, tid, tier_group, str_tier, icon_tier, ranking_point, reward_season,
           reward_tier)
};

// A boss of the trial.
struct Trial_TableData {
    std::string tid;
    std::string group_tid;
    std::string stage_tid;
    std::string boss_bg;
    Consts::LEVEL_DIFFICULTY level_difficulty{};
    int time_score = 0;
    int time_lost_score = 0;
    int hp_score = 0;
    int difficulty_score = 0;
    int state = 0;  // 1: in the current rotation
    int max_hp = 0;
    std::vector<std::string> monster_skills;

    FIELDS(Trial_TableData, tid, group_tid, stage_tid, boss_bg, level_difficulty, time_score, time_lost_score,
           hp_score, difficulty_score, state, max_hp, monster_skills)
};

// The reward for a score in the trial.
struct Trial_Reward_TableData {
    std::string tid;
    int point = 0;
    std::string point_reward;

    FIELDS(Trial_Reward_TableData, tid, point, point_reward)
};

// A ranking tier of the trial.
struct Trial_Tier_TableData {
    std::string tid;
    int tier_group = 0;
    std::string str_tier;
    std::string icon_tier;
    int ranking_point = 0;  // last ranking place of the tier
    std::string reward_season;
    std::string reward_tier;

    FIELDS(Trial_Tier_TableData, tid, tier_group, str_tier, icon_tier, ranking_point, reward_season,
           reward_tier)
};
