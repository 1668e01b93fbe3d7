/*
 * Derives the physics, rotation, effects and pause of a hit from its row. Prepare caches what is
 * fixed, and the getters add what varies by call: the random draws, the target count and whether a
 * PvP battle runs.
 */
#include "tables/battle/SkillHitRows.h"

#include "tables/battle/PvpBattle.h"

namespace {

constexpr float secondsPerMillisecond = 0.001f;

glm::quat YawRotation(float degrees) {
    return glm::angleAxis(glm::radians(degrees), glm::vec3(0.0f, 1.0f, 0.0f));
}

}  // namespace

// Members are initialised in the order of their declaration, so Time must stay declared before the
// two powers that use it. 2000 milliseconds give a Time of 2, a PowerTime of 4 and a PowerHalfTime
// of 1.
HitPhysics::HitPhysics(const Skill_Hit_TableData& hit)
    : ABNORMAL_STATE(hit.abnormal_state),
      ABNORMAL_STATE_TYPE(hit.abnormal_state_type),
      CenterVector(hit.center_x, hit.center_y, hit.center_z),
      TargerVector(hit.abnormal_state_target_x, hit.abnormal_state_target_y, hit.abnormal_state_target_z),
      Height(hit.abnormal_state_height),
      Distance(hit.abnormal_state_distance),
      ConvertForce(std::sqrt(hit.abnormal_state_forcex * hit.abnormal_state_forcex +
                             hit.abnormal_state_forcey * hit.abnormal_state_forcey)),
      TargetGravity(hit.abnormal_state_gravity),
      TargetForceX(hit.abnormal_state_forcex),
      TargetForceY(hit.abnormal_state_forcey),
      Time(static_cast<float>(hit.abnormal_state_time) * secondsPerMillisecond),
      PowerTime(Time * Time),
      PowerHalfTime(Time * 0.5f * (Time * 0.5f)),
      StiffentTime(static_cast<float>(hit.abnormal_state_stiffentime) * secondsPerMillisecond) {
    // The sideways share of the force scales the time: forces 3 and 4 make 5, so 2 seconds become
    // 1.2. The test for 0 also avoids dividing by a force of 0.
    ConvertTime = TargetForceX == 0 ? Time : std::abs(TargetForceX) / ConvertForce * Time;
}

bool HitBuffDatas::IsSuccess(int index) const {
    // A negative index turns into a huge one here and fails the same bound check as one past the
    // end.
    const auto place = static_cast<std::size_t>(index);
    return place < BuffRateList.size() && Random::Range(0, 10000) <= BuffRateList[place];
}

const HitPhysics& Skill_Hit_TableData::HitPhysics() const {
    return _pvpVariant && PvpBattle::IsRunning() ? _pvpVariant->_hitPhysics : _hitPhysics;
}

HitBuffDatas Skill_Hit_TableData::HitBuffDatas() const {
    const auto& hit = _pvpVariant && PvpBattle::IsRunning() ? *_pvpVariant : *this;
    // The result refers to the row's own lists, so it must not outlive the row.
    return {hit.buff_names, hit.buff_rates};
}

glm::quat Skill_Hit_TableData::ColliderRotateQuaternion() const {
    if (collider_rotate_max == 0) return _colliderRotateQuaternion;
    // Both turns share the vertical axis, so their angles add: 30 with a maximum of 20 gives 30 to
    // 50 degrees.
    return _colliderRotateQuaternion * YawRotation(Random::Range(0.0f, collider_rotate_max));
}

const std::string& Skill_Hit_TableData::Hit_Fx() const {
    static const std::string none;
    if (hit_fxs.empty()) return none;
    return hit_fxs.size() == 1 ? hit_fxs[0] : hit_fxs[Random::Range(0, static_cast<int>(hit_fxs.size()))];
}

float Skill_Hit_TableData::GetHitLag(int count) const {
    // A count of 0 would divide by zero below. Otherwise, a lag of 0.1 with a maximum of 0.3 at 4
    // targets gives 0.2 for 2 targets.
    if (hit_lag_count == 0 || hit_lag_max < hit_lag) return hit_lag;
    return Lerp(hit_lag, hit_lag_max, static_cast<float>(count) / hit_lag_count);
}

bool Skill_Hit_TableData::SoundContain(const Skill_Hit_TableData& other) const {
    return attack_sound == other.attack_sound && hit_sound == other.hit_sound;
}

// Must run again whenever the columns it reads have changed.
void Skill_Hit_TableData::Prepare() {
    _hitPhysics = ::HitPhysics(*this);
    _colliderRotateQuaternion = YawRotation(collider_rotate);
}
