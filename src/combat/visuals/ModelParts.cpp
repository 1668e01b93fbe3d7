/*
 * Holds independent components that adjust a model after or beside its animation. Some correct a
 * place or rotation in every late frame, others act once or when an event or a caller asks. Those
 * with optional references do nothing while these are unset.
 */
#include "combat/visuals/ModelParts.h"

#include "combat/units/AIModule.h"
#include "core/scene/SceneHelpers.h"
#include "engine/animation/Animator.h"
#include "engine/base/Ordered.h"
#include "engine/render/Material.h"
#include "engine/render/Renderer.h"

namespace {

void VisitBones(const Object& root, const std::function<void(const Object&)>& visit) {
    visit(root);
    for (const Object* child : root.Children()) VisitBones(*child, visit);
}

}  // namespace

void CopyUpdateTransform::OnCreated() {
    const Animator* model = GetInParent<Animator>();
    if (!model) return SetEnabled(false);
    // A list of its own, since SetParent changes the children that would otherwise be walked.
    const std::vector<Object*> children(GetObject().Children().begin(), GetObject().Children().end());
    // Placed under the animator's object rather than the bone, so the copy turns with the model
    // and not with the bone.
    _copyObj = &Object::Create(Name() + " copy", &model->GetObject());
    Transform& copy = _copyObj->GetTransform();
    copy.SetPosition(GetTransform().Position());
    copy.SetRotation(GetTransform().Rotation());
    copy.SetLocalScale(GetTransform().LocalScale());
    for (Object* child : children) child->SetParent(_copyObj);
}

void CopyUpdateTransform::ShowCopy(bool shown) const {
    if (_copyObj) _copyObj->SetActive(shown);
}

void CopyUpdateTransform::OnLateFrame() {
    if (_copyObj) _copyObj->GetTransform().SetPosition(GetTransform().Position());
}

void CopyUpdateTransform::OnDestroyed() {
    // The copy is not a child of this object, so it has to be removed separately.
    if (_copyObj) _copyObj->Destroy();
}

void RotationSorterLookAt::OnLateFrame() {
    if (!_target) return;
    const glm::vec3 away = GetTransform().Position() - _target->GetTransform().Position();
    // The held rotation stands on the left, so it turns the result about the world's axes.
    GetTransform().SetRotation(Euler(_holdRotation) * LookRotation(away));
}

void SkinRendererSortOrder::Init() {
    // With 100, the first child that has a mesh gets 100, the next 99. Children without one use up
    // no number.
    int order = _startSortOrder;
    for (const Object* child : GetObject().Children())
        if (auto* mesh = child->Get<MeshRenderer>()) mesh->sortingOrder = order--;
}

void MaterialPropertyChanger::OnStarted() {
    if (_aiModule && _renderer)
        _aiModule->OnHitPointChangeRangeEvent.Add(this, &MaterialPropertyChanger::Show);
}

void MaterialPropertyChanger::Show(float hitPointWeight) {
    // Starts from the present overrides, so that values set under other keys survive.
    MaterialValues values = _renderer->Overrides();
    values.SetFloat(_key, 1 - hitPointWeight);
    _renderer->SetOverrides(std::move(values));
}

void AvatarTransformCopy::TargetToThis() {
    if (!_target) return;
    OrderedMap<std::string, const Transform*> poses;
    VisitBones(*_target, [&](const Object& bone) { poses.Set(bone.Name(), &bone.GetTransform()); });
    // Bones without a namesake in the target keep their pose.
    VisitBones(GetObject(), [&](const Object& bone) {
        if (const Transform* pose = poses.Get(bone.Name()))
            ExtensionMethod::CopyLocalTransform(*pose, bone.GetTransform());
    });
}
