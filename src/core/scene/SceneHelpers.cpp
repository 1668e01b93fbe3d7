/*
 * Small operations on materials, transforms, bones and sounds of scene objects. Pictures and
 * materials are fetched by key through the resource manager, which must exist by then. The
 * single-item forms pass their work on to the general ones, and the rest write straight to the
 * object they are given.
 */
#include "core/scene/SceneHelpers.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/render/Renderer.h"

void ExtensionMethod::SetTexture(Material& material, std::string_view name, const std::string& textureKey) {
    // With no picture for the key the material keeps the one it has.
    if (auto picture = ResourceManager::Instance()->GetTexture(textureKey))
        material.SetPicture(name, std::move(picture));
}

void ExtensionMethod::SetTexture(Renderer& renderer, std::string_view name, const std::string& textureKey) {
    SetTexture(renderer.OwnMaterial(), name, textureKey);
}

void ExtensionMethod::ChangeMaterial(Renderer& renderer, const std::string& key) {
    ChangeMaterials(renderer, std::span(&key, 1));
}

void ExtensionMethod::ChangeMaterials(Renderer& renderer, std::span<const std::string> keys) {
    // The old list is dropped whole, so the renderer ends with one entry for each key, in the
    // order of the keys.
    renderer.materials.clear();
    for (const std::string& key : keys)
        renderer.materials.push_back(ResourceManager::Instance()->Load<Material>(key));
}

void ExtensionMethod::SetScale(Transform& transform, float scale) {
    transform.SetLocalScale(glm::vec3(scale));
}

glm::vec2 ExtensionMethod::ParseToVector2(std::string_view text) {
    const std::size_t comma = text.find(',');
    // In "1.5, 2" the first comma is at 3 and there is no second, so the length below stays huge
    // and the rest of the text is taken. In "1,2,3" the second is at 3, which cuts y to "2" and
    // ignores the third number.
    const std::size_t end = text.find(',', comma + 1);
    if (comma != std::string_view::npos) {
        const auto x = Parse<float>(text.substr(0, comma)),
                   y = Parse<float>(text.substr(comma + 1, end - comma - 1));
        if (x && y) return {*x, *y};
    }
    Log::Warning("\"{}\" should be two numbers", text);
    return {0, 0};
}

void ExtensionMethod::CopyWorldTransform(const Transform& origin, Transform& target) {
    target.SetPosition(origin.Position());
    target.SetRotation(origin.Rotation());
    // The size is the local one, unlike place and turn, so both look equally large only below
    // parents of equal scale.
    target.SetLocalScale(origin.LocalScale());
}

void ExtensionMethod::CopyLocalTransform(const Transform& origin, Transform& target) {
    target.SetLocalPosition(origin.LocalPosition());
    target.SetLocalRotation(origin.LocalRotation());
    target.SetLocalScale(origin.LocalScale());
}

std::string ExtensionMethod::BoneToPath(const Transform& bone, const Transform& parent,
                                        const Transform& root) {
    std::string path = bone.GetObject().Name();
    // A direct child of the parent is named alone, without the root in front.
    if (bone.Parent() == &parent) return path;
    // Climbs until the root's own name is in front: C below B below the root A gives "A/B/C". The
    // bone must be the root or stand below it, or the climb runs out of parents.
    for (const Transform* above = &bone; above != &root;) {
        above = above->Parent();
        assert(above && "the bone stands below the root");
        path = above->GetObject().Name() + "/" + path;
    }
    return path;
}

AudioSource& ExtensionMethod::Copy(const AudioSource& source) {
    // The copy lands on the source's own object, and just the settings listed here are carried
    // over; a new setting needs its line too.
    auto& copy = source.GetObject().Add<AudioSource>();
    copy.mute = source.mute;
    copy.playOnStart = source.playOnStart;
    copy.loop = source.loop;
    copy.volume = source.volume;
    copy.spatialBlend = source.spatialBlend;
    copy.nearDistance = source.nearDistance;
    return copy;
}

void Utils::SetActiveList(std::span<Object* const> objects, int index) {
    // An index of 1 shows the first two and hides the others, and -1 hides them all. Entries must
    // not be null.
    for (int i = 0; i < static_cast<int>(objects.size()); ++i) objects[i]->SetActive(i <= index);
}

float ExtensionMethod::GetAnimationClipLength(const Animator& animator, std::string_view clipName) {
    return animator.ClipLength(clipName);
}
