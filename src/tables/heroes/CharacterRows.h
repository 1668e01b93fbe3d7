#pragma once

#include "core/consts/Character.h"
#include "core/consts/Combat.h"
#include "engine/base/Fields.h"
#include "tables/battle/SkillAudioSingle.h"

#include <string>
#include <vector>

// What a hero or a monster is made of: every column of either sheet. Battles see no other difference between
// the two; what a sheet has no column for stays empty.
struct CharacterTableExtension {
    std::string tid;
    std::string str;  // name
    std::string icon_item_tid;
    std::string str_item_piece_tid;  // the item that the hero's breakthroughs cost
    std::string str_item_name;
    std::string str_item_dec;
    std::string str_victory;
    std::string victory_sound;
    std::string draw_narration;
    std::string draw_sound;
    std::string change_sound;
    bool party_page_print = false;  // whether the hero shows in the player's lists
    std::string char_icon_square_01;
    std::string char_icon_square_02;  // in battle
    std::string char_icon_change;
    std::string char_icon_circle_01;
    std::string char_stage_icon;
    std::string prefab_name;
    std::string animation;
    Consts::CHAR_TYPE char_type{};
    Consts::CLASS_TYPE class_type{};
    Consts::CLASS_TYPE class_target{};    // the class it attacks first
    Consts::ATTRIBUTE character_style{};  // the attribute
    std::vector<Consts::CHAR_SUBTYPE> char_subtype;
    bool superarmor_display = false;  // the sheet says the opposite; the table's build turns it round
    std::string race;
    int tier_grade = 0;  // for computer-played heroes, the tier of the random opponents
    Consts::FOOT_TYPE foot_type{};
    std::string ai;
    int character_group_attribute = 0;
    float character_style_value = 0.0f;  // attribute bonus, 0.1 for a tenth
    Consts::TRIBE tribe{};
    int awakerank = 0;
    int sensory_area = 0;  // how far it notices enemies
    int level = 0;
    int dp_start = 0;
    int dp_max = 0;  // capacity of the DP gauge
    int dp_charge_hit = 0;
    int dp_charge_damage = 0;
    float dp_regen = 0.0f;
    float hp = 0.0f;
    float hp_growth = 0.0f;
    float hp_regen = 0.0f;
    float hp_regen_growth = 0.0f;
    float attack = 0.0f;
    float attack_growth = 0.0f;
    float defence = 0.0f;
    float defence_growth = 0.0f;
    float critical_rate = 0.0f;
    float critical_damage = 0.0f;
    float critical_defence = 0.0f;
    float penetration = 0.0f;
    float patience = 0.0f;
    float mark_rate = 0.0f;
    float dodge_rate = 0.0f;
    float move_speed = 0.0f;
    float attack_speed = 0.0f;
    float critical_resist = 0.0f;
    float life_steal = 0.0f;
    float weight = 0.0f;
    float hit_recovery = 0.0f;
    bool ignore_airborn = false;
    float weight_correction = 0.0f;
    float hit_recovery_correction = 0.0f;
    float correction_start_hp = 0.0f;
    float correction_max_hp = 0.0f;
    float correction_duration = 0.0f;
    float super_armour_hp = 0.0f;
    float super_armour_duration = 0.0f;
    float rotation_speed = 0.0f;
    float velocity_power = 0.0f;
    std::string skill_passive;
    std::string skill_dash;
    std::string skill_special;
    std::string skill_01;
    int skill_01_rate = 0;   // weight when the computer picks a skill
    int skill_01_count = 0;  // how often it may be used
    Consts::SKILL_ARG skill_01_arg{};
    std::string skill_02;
    int skill_02_rate = 0;
    int skill_02_count = 0;
    Consts::SKILL_ARG skill_02_arg{};
    std::string skill_03;
    int skill_03_rate = 0;
    int skill_03_count = 0;
    Consts::SKILL_ARG skill_03_arg{};
    std::string skill_04;
    int skill_04_rate = 0;
    int skill_04_count = 0;
    Consts::SKILL_ARG skill_04_arg{};
    std::string skill_05;
    int skill_05_rate = 0;
    int skill_05_count = 0;
    Consts::SKILL_ARG skill_05_arg{};
    std::string skill_06;
    int skill_06_rate = 0;
    int skill_06_count = 0;
    Consts::SKILL_ARG skill_06_arg{};
    std::string skill_07;
    int skill_07_rate = 0;
    int skill_07_count = 0;
    Consts::SKILL_ARG skill_07_arg{};
    std::string skill_08;
    int skill_08_rate = 0;
    int skill_08_count = 0;
    Consts::SKILL_ARG skill_08_arg{};
    std::string skill_09;
    int skill_09_rate = 0;
    int skill_09_count = 0;
    Consts::SKILL_ARG skill_09_arg{};
    std::string skill_10;
    int skill_10_rate = 0;
    int skill_10_count = 0;
    Consts::SKILL_ARG skill_10_arg{};
    std::string skill_11;
    int skill_11_rate = 0;
    int skill_11_count = 0;
    Consts::SKILL_ARG skill_11_arg{};
    std::string skill_100;
    int skill_100_rate = 0;
    int skill_100_count = 0;
    Consts::SKILL_ARG skill_100_arg{};
    std::string skill_101;
    int skill_101_rate = 0;
    int skill_101_count = 0;
    Consts::SKILL_ARG skill_101_arg{};
    std::string char_icon;
    std::string boss_scene_name;
    int scale = 0;  // size in percent
    bool superarmor_use = false;
    bool keep_distance = false;
    std::string ec_group_id;   // group that stage tasks name
    int congnitive_range = 0;  // how far it notices enemies
    std::string spawn_fx;
    float spawn_fx_scale = 0.0f;
    int grade = 0;
    int level_display = 0;  // 1: the boss bar keeps the level of a boss secret
    float dp_charge_damage_value = 0.0f;
    float dp_charge_damage_limit = 0.0f;
    float mn_power = 0.0f;
    float mn_power_resist = 0.0f;
    int skill_scale_sink = 0;
    int monster_group = 0;  // 0: none
    std::string combinekey;
    std::string awaken_group_id;
    std::string skill_swap_reinforce;  // what the skill screens show for the swap

    // Worked out from the columns when the table is built.
    Consts::ATTRIBUTE attribute{};
    Consts::ATTRIBUTE attribute_attack{};
    Consts::ATTRIBUTE attribute_defence{};
    float character_style_attack_up = 0.0f;   // factor against the weaker attribute
    float character_style_defence_up = 0.0f;  // the same for what comes from it

    // Fills them.
    void UpdateATTRIBUTE();
};

// One hero: who it is, how it looks and sounds, its stats, its skills. Some rows are heroes that only the
// computer plays.
struct Character_PC_TableData : CharacterTableExtension {
    // The sounds that change_sound stands for.
    SkillAudioSingle Change_Sounds;

    // A base stat as the column of the same name gives it; some stats of the list have a fixed value.
    float GetStat(Consts::STAT_APPLY stat) const;
    // The same at a level: hp, hp_regen, attack and defence grow.
    float GetStat(Consts::STAT_APPLY stat, int level) const;
    int GetCombatPower(int level) const;

    // The skill id of a slot; empty for none.
    const std::string& GetSkill(Consts::SKILL_CATEGORY slot) const;
    std::vector<std::string> GetBasicSkill() const { return {skill_passive, skill_dash}; }
    std::vector<std::string> GetActiveSkill() const { return {skill_01, skill_02, skill_03, skill_special}; }
    std::vector<std::string> GetPassiveSkill() const { return {skill_passive}; }

    // The first three stats that the character has at all.
    std::vector<Consts::STAT_APPLY> GetMonsterStatApplyList() const;

    FIELDS(Character_PC_TableData, tid, str, icon_item_tid, str_item_piece_tid, str_item_name, str_item_dec,
           str_victory, victory_sound, draw_narration, draw_sound, change_sound, party_page_print,
           char_icon_square_01, char_icon_square_02, char_icon_change, char_icon_circle_01, char_stage_icon,
           prefab_name, animation, char_type, class_type, class_target, character_style, char_subtype,
           awaken_group_id, superarmor_display, race, tier_grade, foot_type, ai, character_group_attribute,
           character_style_value, tribe, awakerank, sensory_area, level, dp_start, dp_max, dp_charge_hit,
           dp_charge_damage, dp_regen, hp, hp_growth, hp_regen, hp_regen_growth, attack, attack_growth,
           defence, defence_growth, critical_rate, critical_resist, critical_damage, critical_defence,
           penetration, patience, mark_rate, dodge_rate, move_speed, attack_speed, weight, hit_recovery,
           ignore_airborn, weight_correction, hit_recovery_correction, correction_start_hp, correction_max_hp,
           correction_duration, super_armour_hp, super_armour_duration, rotation_speed, velocity_power,
           skill_passive, skill_dash, skill_special, skill_01, skill_01_rate, skill_01_count, skill_01_arg,
           skill_02, skill_02_rate, skill_02_count, skill_02_arg, skill_03, skill_03_rate, skill_03_count,
           skill_03_arg, skill_04, skill_04_rate, skill_04_count, skill_04_arg, skill_05, skill_05_rate,
           skill_05_count, skill_05_arg, skill_06, skill_06_rate, skill_06_count, skill_06_arg, skill_07,
           skill_07_rate, skill_07_count, skill_07_arg, skill_08, skill_08_rate, skill_08_count, skill_08_arg,
           skill_09, skill_09_rate, skill_09_count, skill_09_arg, skill_10, skill_10_rate, skill_10_count,
           skill_10_arg, skill_11, skill_11_rate, skill_11_count, skill_11_arg, skill_100, skill_100_rate,
           skill_100_count, skill_100_arg, skill_101, skill_101_rate, skill_101_count, skill_101_arg,
           life_steal, skill_swap_reinforce)
};

// One monster or boss.
struct Character_Monster_TableData : CharacterTableExtension {
    // The skill ids of all filled slots.
    std::vector<std::string> GetSkillTids() const;

    FIELDS(Character_Monster_TableData, tid, str, char_icon, char_stage_icon, prefab_name, boss_scene_name,
           scale, animation, char_type, class_type, class_target, character_style, char_subtype,
           superarmor_use, superarmor_display, keep_distance, race, ec_group_id, foot_type, ai,
           character_style_value, tribe, congnitive_range, sensory_area, spawn_fx, spawn_fx_scale, grade,
           level, level_display, dp_start, dp_max, dp_charge_hit, dp_charge_damage, dp_charge_damage_value,
           dp_charge_damage_limit, ignore_airborn, hp, hp_growth, hp_regen, hp_regen_growth, attack,
           attack_growth, defence, defence_growth, critical_rate, critical_damage, critical_defence,
           penetration, patience, mark_rate, dodge_rate, move_speed, attack_speed, critical_resist,
           life_steal, mn_power, mn_power_resist, weight, hit_recovery, weight_correction,
           hit_recovery_correction, correction_start_hp, correction_max_hp, correction_duration,
           super_armour_hp, super_armour_duration, rotation_speed, velocity_power, skill_passive,
           skill_scale_sink, skill_01, skill_01_rate, skill_01_count, skill_01_arg, skill_02, skill_02_rate,
           skill_02_count, skill_02_arg, skill_03, skill_03_rate, skill_03_count, skill_03_arg, skill_04,
           skill_04_rate, skill_04_count, skill_04_arg, skill_05, skill_05_rate, skill_05_count, skill_05_arg,
           skill_06, skill_06_rate, skill_06_count, skill_06_arg, skill_07, skill_07_rate, skill_07_count,
           skill_07_arg, skill_08, skill_08_rate, skill_08_count, skill_08_arg, skill_09, skill_09_rate,
           skill_09_count, skill_09_arg, skill_10, skill_10_rate, skill_10_count, skill_10_arg, monster_group,
           combinekey)
};
