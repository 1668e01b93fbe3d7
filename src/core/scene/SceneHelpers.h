#pragma once

#include "core/ResourceManager.h"
#include "engine/object/World.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include <span>
#include <string>
#include <string_view>

class Animator;
class AudioSource;
class Material;
class Renderer;

// Chores with objects in a scene: places, materials and parts.
namespace ExtensionMethod {

// Changes one picture of a material, if there is a picture of that key.
void SetTexture(Material& material, std::string_view name, const std::string& textureKey);
void SetTexture(Renderer& renderer, std::string_view name, const std::string& textureKey);
void ChangeMaterial(Renderer& renderer, const std::string& key);
void ChangeMaterials(Renderer& renderer, std::span<const std::string> keys);

void SetScale(Transform& transform, float scale);
// The place on the ground below a position.
inline glm::vec3 Vector2(glm::vec3 position) { return {position.x, 0, position.z}; }
inline glm::vec3 Vector2(const Transform& transform) { return Vector2(transform.Position()); }
inline glm::vec3 NormalRotation(const Transform& transform) { return transform.Forward(); }
inline glm::vec3 NormalRotation(glm::quat rotation) { return rotation * glm::vec3(0, 0, 1); }
// Reads "1.5, 2".
glm::vec2 ParseToVector2(std::string_view text);

void CopyWorldTransform(const Transform& origin, Transform& target);
void CopyLocalTransform(const Transform& origin, Transform& target);
// The path by which a bone is found from its root.
std::string BoneToPath(const Transform& bone, const Transform& parent, const Transform& root);

// Adds a source to the same object that plays as this one does.
AudioSource& Copy(const AudioSource& source);

// In seconds; 0 for a clip that the animator does not have.
float GetAnimationClipLength(const Animator& animator, std::string_view clipName);

}  // namespace ExtensionMethod

namespace Utils {

// Shows the objects up to a place in the list.
void SetActiveList(std::span<Object* const> objects, int index);

}  // namespace Utils

namespace Util {

// A component from wherever it is: in the scene, on the object of a name, or on a template, which is shared
// by all.
template <class T>
T* Find(const std::string& name) {
    if (T* found = World::Current().FindComponent<T>()) return found;
    const Object* object = World::Current().Find(name);
    if (T* found = object ? object->Get<T>() : nullptr) return found;
    ResourceManager* resources = ResourceManager::Instance();
    const auto original = resources ? resources->Load<Template>(name) : nullptr;
    return original ? original->Root().template Get<T>() : nullptr;
}

}  // namespace Util
