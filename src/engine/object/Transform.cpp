/*
 * Keeps a local position, rotation and scale and works out the world values from the parents only
 * when they are asked for. A setter that changes something calls Changed, which marks this
 * transform and those below it as outdated; Refresh computes them again and keeps the result.
 * World setters convert into the parent's space and go through the local setters. The free
 * functions convert between angles, directions and quaternions, with fallbacks for zero input.
 */
#include "engine/object/Transform.h"

#include "engine/object/Object.h"

#include <glm/gtc/matrix_transform.hpp>
#include <glm/trigonometric.hpp>

#include <algorithm>
#include <cmath>

Transform* Transform::Parent() const {
    Object* parent = _object->Parent();
    return parent ? &parent->GetTransform() : nullptr;
}

void Transform::SetLocalPosition(glm::vec3 position) {
    if (position == LocalPosition()) return;
    _localPosition = position;
    if (_placement) _placement->Moved(position);
    Changed();
}

void Transform::SetLocalRotation(glm::quat rotation) {
    rotation = SafeRotation(rotation);
    if (rotation == _localRotation) return;
    _localRotation = rotation;
    Changed();
}

void Transform::SetLocalScale(glm::vec3 scale) {
    if (scale == _localScale) return;
    _localScale = scale;
    Changed();
}

// When parent and child are both fresh, moving the parent twice without a read in between raises
// its version by two and the child's by one.
void Transform::Changed() {
    ++_version;
    // Below an outdated transform everything is outdated and counted already since its last refresh.
    if (!_fresh) return;
    _fresh = false;
    for (Object* child : _object->Children()) child->GetTransform().Changed();
}

void Transform::Refresh() const {
    if (_fresh) return;
    const Transform* parent = Parent();
    if (_placement) {
        // Refreshed first, so that whatever Place reads of the parent is current.
        if (parent) parent->Refresh();
        _placement->Place(_localPosition, _localRotation, _localScale);
    }
    // Applies scale first, then rotation, then position: with scale 2, no rotation and position
    // (5, 0, 0), the point (1, 0, 0) lands at (7, 0, 0).
    const glm::mat4 local = glm::translate(glm::mat4(1), _localPosition) * glm::mat4_cast(_localRotation) *
                            glm::scale(glm::mat4(1), _localScale);
    // LocalToWorld refreshes the parent in turn, so a fresh transform has only fresh ones above
    // it. Changed relies on this when it stops early.
    _toWorld = parent ? parent->LocalToWorld() * local : local;
    _rotation = parent ? parent->Rotation() * _localRotation : _localRotation;
    // Multiplied axis by axis without regard to rotation. Under a turned parent with uneven scale
    // only the matrix is exact.
    _scale = parent ? parent->Scale() * _localScale : _localScale;
    _fresh = true;
}

const glm::mat4& Transform::LocalToWorld() const {
    Refresh();
    return _toWorld;
}

glm::vec3 Transform::Position() const { return LocalToWorld()[3]; }

glm::quat Transform::Rotation() const {
    Refresh();
    return _rotation;
}

glm::vec3 Transform::Scale() const {
    Refresh();
    return _scale;
}

void Transform::SetPosition(glm::vec3 position) {
    const Transform* parent = Parent();
    SetLocalPosition(parent ? parent->InverseTransformPoint(position) : position);
}

void Transform::SetRotation(glm::quat rotation) {
    const Transform* parent = Parent();
    rotation = SafeRotation(rotation);
    // The world rotation is the parent's times the local one, so the parent's is taken off from
    // the left.
    SetLocalRotation(parent ? glm::inverse(parent->Rotation()) * rotation : rotation);
}

glm::vec3 Transform::EulerAngles() const { return ToEuler(Rotation()); }
glm::vec3 Transform::LocalEulerAngles() const { return ToEuler(_localRotation); }
void Transform::SetEulerAngles(glm::vec3 degrees) { SetRotation(Euler(degrees)); }
void Transform::SetLocalEulerAngles(glm::vec3 degrees) { SetLocalRotation(Euler(degrees)); }
void Transform::LookAt(glm::vec3 point) { SetRotation(LookRotation(point - Position())); }
// Multiplying on the right turns around the object's own axes.
void Transform::Rotate(glm::vec3 degrees) { SetLocalRotation(_localRotation * Euler(degrees)); }
// The way is given along the object's own axes; scale does not lengthen it.
void Transform::Translate(glm::vec3 way) { SetPosition(Position() + Rotation() * way); }

glm::vec3 Transform::TransformPoint(glm::vec3 local) const { return LocalToWorld() * glm::vec4(local, 1); }

glm::vec3 Transform::InverseTransformPoint(glm::vec3 world) const {
    const glm::mat4& toWorld = LocalToWorld();
    // An object scaled to nothing has no inverse: every point is its centre.
    if (glm::determinant(toWorld) == 0) return glm::vec3(0);
    return glm::inverse(toWorld) * glm::vec4(world, 1);
}

// Undoes only the rotation, so the length stays the same whatever the scale.
glm::vec3 Transform::InverseTransformDirection(glm::vec3 world) const {
    return glm::inverse(Rotation()) * world;
}

// Turns around z first, then x, then y. For (0, 90, 0) the half angle is 45 degrees, which gives w
// and y of about 0.7071 and zero for x and z.
glm::quat Euler(glm::vec3 degrees) {
    const glm::vec3 angles = glm::radians(degrees);
    const glm::vec3 sin = glm::sin(angles * 0.5f), cos = glm::cos(angles * 0.5f);
    // The product of the turns around y, x and z, without all that is multiplied with 0.
    const float w = cos.y * cos.x, x = cos.y * sin.x, y = sin.y * cos.x, z = -(sin.y * sin.x);
    return {w * cos.z - z * sin.z, x * cos.z + y * sin.z, y * cos.z - x * sin.z, w * sin.z + z * cos.z};
}

// The pitch comes from an arcsine and stays within 90 degrees of level, so angles may come back in
// another form: Euler of (120, 0, 0) reads as about (60, 180, 180).
glm::vec3 ToEuler(glm::quat rotation) {
    const glm::mat3 matrix = glm::mat3_cast(SafeRotation(rotation));
    // Rounding can push the value just past 1, where the arcsine is NaN.
    const float sinPitch = std::clamp(-matrix[2][1], -1.0f, 1.0f);
    glm::vec3 angles(std::asin(sinPitch), 0, 0);
    if (std::abs(sinPitch) < 0.9999995f) {
        angles.y = std::atan2(matrix[2][0], matrix[2][2]);
        angles.z = std::atan2(matrix[0][1], matrix[1][1]);
    } else {
        // Looking straight up or down, y and z turn around the same axis. The whole turn goes to y
        // and z stays 0.
        angles.y = std::atan2(-matrix[0][2], matrix[0][0]);
    }
    angles = glm::degrees(angles);
    // Brings angles into 0 to 360: -90 becomes 270, while a rounding error such as -0.000005
    // becomes 0 and not almost 360.
    for (int i = 0; i < 3; ++i)
        if (angles[i] < 0) angles[i] = angles[i] < -0.00001f ? angles[i] + 360 : 0;
    return angles;
}

glm::quat LookRotation(glm::vec3 forward, glm::vec3 up) {
    forward = SafeNormalize(forward);
    if (forward == glm::vec3(0)) return {1, 0, 0, 0};
    glm::vec3 right = SafeNormalize(glm::cross(up, forward));
    // Forward is parallel to up, which leaves the side open, so the x axis is taken.
    if (right == glm::vec3(0)) right = glm::vec3(1, 0, 0);
    return glm::quat_cast(glm::mat3(right, glm::cross(forward, right), forward));
}

glm::vec3 SafeNormalize(glm::vec3 vector) {
    const float length = glm::length(vector);
    return length > 0.00001f ? vector / length : glm::vec3(0);
}

// An all-zero quaternion has no inverse and becomes the identity. Other values pass unchanged and
// are not normalized.
glm::quat SafeRotation(glm::quat rotation) {
    return rotation == glm::quat(0, 0, 0, 0) ? glm::quat(1, 0, 0, 0) : rotation;
}
