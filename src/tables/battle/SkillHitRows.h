#pragma once

#include "core/consts/Combat.h"
#include "engine/base/Fields.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

#include <string>
#include <vector>

struct Skill_Hit_TableData;

// How a hit throws, pushes or pulls its target. Times are in seconds.
struct HitPhysics {
    HitPhysics() = default;
    explicit HitPhysics(const Skill_Hit_TableData& hit);

    Consts::ABNORMAL_STATE ABNORMAL_STATE{};
    Consts::ABNORMAL_STATE_TYPE ABNORMAL_STATE_TYPE{};
    glm::vec3 CenterVector{0.0f};
    glm::vec3 TargerVector{0.0f};  // the point that pulls draw the target to
    float Height = 0.0f;
    float Distance = 0.0f;
    float ConvertForce = 0.0f;
    float ConvertTime = 0.0f;
    float TargetGravity = 0.0f;
    float TargetForceX = 0.0f;
    float TargetForceY = 0.0f;
    float Time = 0.0f;
    float PowerTime = 0.0f;
    float PowerHalfTime = 0.0f;
    float StiffentTime = 0.0f;
};

// The buffs that a hit may put on each target, with the chance of each in ten-thousandths.
struct HitBuffDatas {
    const std::vector<std::string>& BuffNameList;
    const std::vector<int>& BuffRateList;

    // Rolls for one buff.
    bool IsSuccess(int index) const;
};

// One strike of a skill step: whom it reaches, what it does to them, and the projectile that carries it. The
// key is the step's id with "_hit_" and a number.
struct Skill_Hit_TableData {
    std::string tid;
    int skill_multiplier = 0;  // ten-thousandths; 0: no damage
    Consts::APPLY_TARGET apply_target{};
    Consts::HIT_USE_TYPE hit_use_type{};
    int max_count = 0;  // most targets
    float charge_dp = 0.0f;
    float charge_party_dp = 0.0f;
    float charge_sp = 0.0f;
    float charge_send_dp = 0.0f;
    Consts::COLLIDER_TYPE collider_type{};
    float center_x = 0.0f;
    float center_y = 0.0f;
    float center_z = 0.0f;
    float collider_rotate = 0.0f;      // degrees, as all angles here
    float collider_rotate_max = 0.0f;  // a random part up to this
    float collider_angle_pivot = 0.0f;
    float collider_angle = 0.0f;     // above 0: only a sector of the sphere, this far to each side
    float sphere_radius_min = 0.0f;  // nothing nearer is hit
    float sphere_radius_max = 0.0f;
    float box_x = 0.0f;  // full size
    float box_y = 0.0f;
    float box_z = 0.0f;
    float hit_lag = 0.0f;
    float hit_lag_max = 0.0f;  // with hit_lag_count targets or more
    float hit_lag_count = 0.0f;
    std::string attack_sound;
    std::string hit_sound;
    std::vector<std::string> hit_fxs;
    std::string hit_fx_born;
    std::vector<std::string> buff_names;
    std::vector<int> buff_rates;  // ten-thousandths, one for each buff
    Consts::ABNORMAL_STATE abnormal_state{};
    Consts::ABNORMAL_STATE_TYPE abnormal_state_type{};
    float abnormal_state_height = 0.0f;
    float abnormal_state_distance = 0.0f;  // farthest a pull moves the target; 0: any distance
    int abnormal_state_time = 0;           // milliseconds
    int abnormal_state_stiffentime = 0;    // milliseconds
    float abnormal_state_target_x = 0.0f;
    float abnormal_state_target_y = 0.0f;
    float abnormal_state_target_z = 0.0f;
    float abnormal_state_gravity = 0.0f;
    float abnormal_state_forcex = 0.0f;
    float abnormal_state_forcey = 0.0f;
    std::string projectile_prefab;  // empty: a direct hit
    int projectile_loop_count = 0;
    float projectile_loop_time = 0.0f;
    float projectile_time = 0.0f;
    float projectile_speed = 0.0f;
    float projectile_distance = 0.0f;
    float projectile_angle = 0.0f;
    float projectile_attack_radius = 0.0f;  // above 0: in place of sphere_radius_max
    float projectile_hit_radius = 0.0f;
    float projectile_height = 0.0f;
    Consts::PROJECTILE_VECTOR_USE projectile_vector_use{};
    float projectile_center_x = 0.0f;
    float projectile_center_y = 0.0f;
    float projectile_center_z = 0.0f;
    Consts::CAMERA_EFFECT camera_effect{};
    float camera_power = 0.0f;
    float camera_time = 0.0f;
    std::vector<float> custome_float_arg;       // the hero's unit knows what they mean
    std::vector<float> breakthrough_float_arg;  // the same, once the breakthrough is high enough

    // The row that takes this one's place in PvP battles; a variant has none.
    const Skill_Hit_TableData* _pvpVariant = nullptr;
    ::HitPhysics _hitPhysics;
    glm::quat _colliderRotateQuaternion{1.0f, 0.0f, 0.0f, 0.0f};

    // The reaction and the buffs as the running battle plays them.
    const ::HitPhysics& HitPhysics() const;
    ::HitBuffDatas HitBuffDatas() const;
    // The turn of the hit volume; a random part is drawn at each call.
    glm::quat ColliderRotateQuaternion() const;
    // One of the hit effects, drawn at each call; empty when there is none.
    const std::string& Hit_Fx() const;
    // The pause of a strike that hit `count` targets.
    float GetHitLag(int count) const;
    bool SoundContain(const Skill_Hit_TableData& other) const;

    // Works out what does not change from call to call. The table's build runs it once.
    void Prepare();

    FIELDS(Skill_Hit_TableData, tid, skill_multiplier, apply_target, hit_use_type, max_count, charge_dp,
           charge_party_dp, charge_sp, charge_send_dp, collider_type, center_x, center_y, center_z,
           collider_rotate, collider_rotate_max, collider_angle_pivot, collider_angle, sphere_radius_min,
           sphere_radius_max, box_x, box_y, box_z, hit_lag, hit_lag_max, hit_lag_count, attack_sound,
           hit_sound, hit_fxs, hit_fx_born, buff_names, buff_rates, abnormal_state, abnormal_state_type,
           abnormal_state_height, abnormal_state_distance, abnormal_state_time, abnormal_state_stiffentime,
           abnormal_state_target_x, abnormal_state_target_y, abnormal_state_target_z, abnormal_state_gravity,
           abnormal_state_forcex, abnormal_state_forcey, projectile_prefab, projectile_loop_count,
           projectile_loop_time, projectile_time, projectile_speed, projectile_distance, projectile_angle,
           projectile_attack_radius, projectile_hit_radius, projectile_height, projectile_vector_use,
           projectile_center_x, projectile_center_y, projectile_center_z, camera_effect, camera_power,
           camera_time, custome_float_arg, breakthrough_float_arg)
};
