/*
 * Works out how a hit moves its target. AIUnit::HitPhysics turns away targets that can't react and
 * builds a HitReaction for the rest, whose Apply picks the push or pull for the state. The helpers
 * turn the hit's vectors, forces and times into a velocity, and the result goes to the target's
 * ToAerial or ToStiffness. Gravity for a launch is set on the target before ToAerial is called,
 * since that call starts the flight with whatever gravity is in force.
 */
#include "combat/units/AIUnit.h"
#include "engine/object/Transform.h"
#include "state/stats/RuntimeStat.h"
#include "tables/battle/SkillHitRows.h"

#include <algorithm>
#include <cmath>

namespace {

// Turns the reaction that a hit asks for into velocities, times and gravity for its target. A target that
// can't be launched is pushed along the ground instead.
class HitReaction {
public:
    // The target and the hit are held by reference, so a reaction must not outlive either; it is
    // used as a temporary for one hit.
    HitReaction(const HitOrigin& origin, AIModule& target, const HitPhysics& physics)
        : _from(origin.position), _turn(SafeRotation(origin.rotation)), _target(target), _hit(physics) {}

    void Apply(Consts::ABNORMAL_STATE state) const {
        using enum Consts::ABNORMAL_STATE;
        const bool isHeavy = _target.IgnoreAirBone();
        switch (state) {
            case none: return;
            case airborn:
                // HoldOrAngle also sets the target's gravity, and as an argument it runs before
                // ToAerial. In the stiffness cases that gravity doesn't last, because ToStiffness
                // sets it to zero.
                if (!isHeavy) return _target.ToAerial(HoldOrAngle());
                return _target.ToStiffness(HoldOrAngleUnUseAirBone(), _hit.ConvertTime * 0.1f,
                                           _hit.StiffentTime * 0.1f);
            case stiffen:
                if (!isHeavy) return _target.ToStiffness(HoldOrAngle(), _hit.StiffentTime);
                return _target.ToStiffness(HoldOrAngleUnUseAirBone(), _hit.ConvertTime);
            case knockdown:
                // A heavy target only stands still for a moment, while others are thrown straight
                // down.
                return isHeavy ? _target.ToStiffness(glm::vec3(0), 0.1f) : _target.ToAerial({0, -10, 0});
            case knockback:
                if (!isHeavy) return _target.ToStiffness(HoldOrAngle(), _hit.Time, _hit.StiffentTime);
                return _target.ToStiffness(HoldOrAngleUnUseAirBone(), _hit.ConvertTime, _hit.StiffentTime);
            case pulledbeeline: return PullAlongLine();
            case pulledariborn: return PullThroughAir();
            case pulledstiffenhorizontal: return Pull(VelocityFor(LevelPull()));
            case pulledstiffendistance:
                // The height is limited both ways: with a Distance of 3, a pull of 5 becomes 3 and
                // one of -4 becomes -3. A Distance of 0 leaves no height at all, although
                // WithinReach takes it as no limit.
                return PullUp(std::min(std::max(ToPullPoint().y, -_hit.Distance), _hit.Distance));
            case pulledstiffenforce: return PullUp(ToPullPoint().y);
        }
    }

private:
    static glm::vec3 Level(glm::vec3 way) { return {way.x, 0, way.z}; }

    // None for a push that goes straight up.
    std::optional<glm::vec3> Direction() const {
        using enum Consts::ABNORMAL_STATE_TYPE;
        // The height difference is dropped so that a target on a step isn't pushed less along the
        // ground.
        const glm::vec3 toTarget = Level(_target.Position() - _from);
        switch (_hit.ABNORMAL_STATE_TYPE) {
            case holdfromthis: return _turn * glm::vec3(0, 0, 1);
            case holdfromhit: return SafeNormalize(_turn * _hit.CenterVector);
            case anglefromthis: return SafeNormalize(toTarget);
            // The push starts from the hit's centre instead of the attacker. With no turn, the
            // attacker at the origin, a centre of (0, 0, 2) and a target at (0, 0, 5), the way is
            // (0, 0, 3) and the direction (0, 0, 1).
            case anglefromhit: return SafeNormalize(toTarget - _turn * _hit.CenterVector);
            case targetfromthis: return SafeNormalize(_turn * _hit.TargerVector);
            case targetfromhit: return SafeNormalize(_turn * (_hit.TargerVector - _hit.CenterVector));
            default: return {};
        }
    }

    glm::vec3 HoldOrAngle() const {
        const auto direction = Direction();
        if (direction && _target.GetMoveState() == MoveState::Basic)
            _target.UpdateGravityY(-_hit.TargetGravity);
        // Height is cut after normalising, so a direction of (0, 0.6, 0.8) passes on only 0.8 of
        // the sideways force.
        return Level(direction.value_or(glm::vec3(0))) * _hit.TargetForceX +
               glm::vec3(0, _hit.TargetForceY, 0);
    }

    glm::vec3 HoldOrAngleUnUseAirBone() const {
        return Level(Direction().value_or(glm::vec3(0))) * _hit.ConvertForce;
    }

    glm::vec3 ToPullPoint() const { return _from + _turn * _hit.TargerVector - _target.Position(); }
    glm::vec3 LevelPull() const { return WithinReach(Level(ToPullPoint())); }
    // A hit without a time gives no velocity, which also avoids a division by zero.
    glm::vec3 VelocityFor(glm::vec3 way) const { return _hit.Time > 0 ? way / _hit.Time : glm::vec3(0); }

    glm::vec3 WithinReach(glm::vec3 way) const {
        const float length = glm::length(Level(way));
        if (_hit.Distance <= 0 || length <= _hit.Distance) return way;
        // Only the level part is shortened. With a Distance of 3, a way of (6, 2, 8) is 10 long on
        // the ground and becomes (1.8, 2, 2.4).
        return way * glm::vec3(_hit.Distance / length, 1, _hit.Distance / length);
    }

    void Pull(glm::vec3 velocity) const { _target.ToStiffness(velocity, _hit.Time, _hit.StiffentTime); }

    // At the same speed and to the same place on the ground, and so in less time.
    void PullFlattened(glm::vec3 velocity) const {
        const float level = glm::length(Level(velocity));
        // A pull straight up has no level part to speed up, so the target is just held in place.
        if (level <= 0) return Pull(glm::vec3(0));
        // A velocity of (3, 4, 0) has length 5 and level part 3, so it becomes (5, 0, 0) and one
        // second becomes 0.6; the way along the ground is 3 in both cases.
        const float faster = glm::length(velocity) / level;
        _target.ToStiffness(Level(velocity) * faster, _hit.Time / faster, _hit.StiffentTime);
    }

    void PullUp(float height) const {
        const glm::vec3 velocity = VelocityFor(LevelPull() + glm::vec3(0, height, 0));
        _target.IgnoreAirBone() ? PullFlattened(velocity) : Pull(velocity);
    }

    void PullAlongLine() const {
        const glm::vec3 line = SafeNormalize(_turn * _hit.TargerVector);
        // Only the part of the way that lies along the hit's line is used, so an offset to the
        // side remains. On a line of (0, 0, 1), a way of (2, 0, 3) becomes (0, 0, 3).
        Pull(VelocityFor(WithinReach(line * glm::dot(line, ToPullPoint()))));
    }

    void PullThroughAir() const {
        glm::vec3 velocity = VelocityFor(LevelPull());
        if (_hit.Height == 0 || _hit.Time <= 0) return Pull(velocity);
        const bool isFlying = _target.GetHitState() == HitState::AirBorn;
        velocity.y = _hit.TargetForceY;
        // A heavy target that is flying already is left to its flight.
        if (_target.IgnoreAirBone()) return isFlying ? void() : PullFlattened(velocity);

        // A target on the ground gets the hit's own force and gravity with no base time, so it
        // flies freely until it lands. One in the air is carried for the hit's time along a
        // computed arc.
        const Arc arc = isFlying ? ArcToPullPoint() : Arc{_hit.TargetForceY, -_hit.TargetGravity};
        _target.UpdateGravityY(arc.gravity);
        _target.ToAerial({velocity.x, arc.upwards, velocity.z}, isFlying ? _hit.Time : 0);
    }

    // The flight that takes a unit which is in the air already to the pull point in the hit's time: over the
    // hit's height, unless one of the two is above that.
    struct Arc {
        float upwards;
        float gravity;
    };
    Arc ArcToPullPoint() const {
        // The sign is kept outside the root, so -4 gives -2 and not NaN.
        const auto root = [](float x) { return std::copysign(std::sqrt(std::abs(x)), x); };
        const float y = _target.Position().y, goal = y + ToPullPoint().y, top = _hit.Height;
        const float time = _hit.Time, squared = _hit.PowerTime;
        if (top <= y || top <= goal) {
            if (y == goal) return {goal / time, -_hit.TargetGravity};
            // A goal below is reached by a fall from rest: for a drop of 2 and a squared time of
            // 1, gravity is 4. For a goal 2 above, the upward speed is 4 and the unit arrives just
            // as it stops rising.
            const float gravity = 2 * std::abs(y - goal) / squared;
            return {y > goal ? 0 : std::sqrt((goal - y) * 2 * gravity), -gravity};
        }
        if (y == goal) {
            const float gravity = 2 * (top - y) / _hit.PowerHalfTime;
            return {std::sqrt((top - y) * 2 * gravity), -gravity};
        }
        const float rise = y > goal ? top - y : top;
        const float fall = y > goal ? squared + squared * y / rise : squared - goal * squared / rise;
        const float upwards = (-time - root(fall)) / (-squared / (2 * rise));
        // Gravity is chosen to use up the upward speed over the rise: a speed of 4 and a rise of 2
        // give 16 / 4 = 4 downwards.
        return {upwards, -upwards * upwards / (2 * rise)};
    }

    glm::vec3 _from;
    glm::quat _turn;
    AIModule& _target;
    const HitPhysics& _hit;
};

bool LiftsOrFells(Consts::ABNORMAL_STATE state) {
    using enum Consts::ABNORMAL_STATE;
    return state == airborn || state == knockdown || state == pulledariborn;
}

}  // namespace

void AIUnit::HitPhysics(const HitOrigin& origin, AIModule& target, const ::HitPhysics& physics,
                        Consts::ABNORMAL_STATE state) {
    if (state == Consts::ABNORMAL_STATE::none || target.SuperArmor() || target.IsDead() ||
        !target.GetRuntimeStat())
        return;
    // Launches pass without a recovery value. Where a heavy target gets a stagger instead,
    // ToStiffness makes the same test itself.
    if (!LiftsOrFells(state) && target.Stats().Currnet_Hit_Recovery() <= 0) return;
    HitReaction(origin, target, physics).Apply(state);
    if (IsPvp() && !_pvpSuperArmorRoutine.Running()) target.ApplyPvpSuperArmor();
}
