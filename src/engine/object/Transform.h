#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>

#include <cstdint>

class Object;

// Places an object by rules of its own, as a rectangle does within the parent's. A component with this
// interface takes over its object's transform.
class Placement {
public:
    // Takes over from here. Its parent may not be there yet.
    virtual void Begin(glm::vec3 localPosition) = 0;
    // Asked whenever the pose may be out of date; the parent's is right by then.
    virtual void Place(glm::vec3& localPosition, glm::quat& localRotation, glm::vec3& localScale) = 0;
    // Code has put the object there.
    virtual void Moved(glm::vec3 localPosition) = 0;

protected:
    ~Placement() = default;
};

// Where an object stands. Space is left-handed: y up, z forward, and positive yaw turns forward towards x.
// Angles are in degrees. A rotation of all zeros occurs in data and means none.
class Transform {
public:
    explicit Transform(Object& object) : _object(&object) {}
    Transform(const Transform&) = delete;
    Transform& operator=(const Transform&) = delete;

    Object& GetObject() const { return *_object; }
    Transform* Parent() const;

    const glm::vec3& LocalPosition() const { return Placed(), _localPosition; }
    const glm::quat& LocalRotation() const { return Placed(), _localRotation; }
    const glm::vec3& LocalScale() const { return Placed(), _localScale; }
    void SetLocalPosition(glm::vec3 position);
    void SetLocalRotation(glm::quat rotation);
    void SetLocalScale(glm::vec3 scale);

    glm::vec3 Position() const;
    glm::quat Rotation() const;
    glm::vec3 Scale() const;  // the product of all scales up to the root
    void SetPosition(glm::vec3 position);
    void SetRotation(glm::quat rotation);

    // Pitch, yaw and roll in degrees, each from 0 up to 360.
    glm::vec3 EulerAngles() const;
    glm::vec3 LocalEulerAngles() const;
    void SetEulerAngles(glm::vec3 degrees);
    void SetLocalEulerAngles(glm::vec3 degrees);

    glm::vec3 Forward() const { return Rotation() * glm::vec3(0, 0, 1); }
    glm::vec3 Right() const { return Rotation() * glm::vec3(1, 0, 0); }
    glm::vec3 Up() const { return Rotation() * glm::vec3(0, 1, 0); }
    void LookAt(glm::vec3 point);
    void Rotate(glm::vec3 degrees);  // around its own axes
    void Translate(glm::vec3 way);   // along its own axes

    const glm::mat4& LocalToWorld() const;
    glm::vec3 TransformPoint(glm::vec3 local) const;
    glm::vec3 InverseTransformPoint(glm::vec3 world) const;
    glm::vec3 TransformDirection(glm::vec3 local) const { return Rotation() * local; }
    glm::vec3 InverseTransformDirection(glm::vec3 world) const;

    // Changes whenever the world pose may have changed, so that others can keep what they derive from it.
    std::uint32_t Version() const { return _version; }
    // What the pose follows from has changed.
    void Changed();

    Placement* GetPlacement() const { return _placement; }

private:
    friend class Object;

    void Placed() const {
        if (_placement) Refresh();
    }
    void Refresh() const;

    Object* _object;
    Placement* _placement = nullptr;
    mutable glm::vec3 _localPosition{0};
    mutable glm::quat _localRotation{1, 0, 0, 0};
    mutable glm::vec3 _localScale{1};
    std::uint32_t _version = 1;

    mutable bool _fresh = false;
    mutable glm::mat4 _toWorld{1};
    mutable glm::quat _rotation{1, 0, 0, 0};
    mutable glm::vec3 _scale{1};
};

// Pitch, yaw and roll in degrees to a rotation and back. Roll is applied first, then pitch, then yaw.
glm::quat Euler(glm::vec3 degrees);
glm::vec3 ToEuler(glm::quat rotation);
// The rotation that turns forward to a direction; none for a direction of no length.
glm::quat LookRotation(glm::vec3 forward, glm::vec3 up = {0, 1, 0});
// Unit length, or zero for a vector too short to have a direction.
glm::vec3 SafeNormalize(glm::vec3 vector);
// The rotation itself; no turn at all in place of the all-zero one.
glm::quat SafeRotation(glm::quat rotation);
