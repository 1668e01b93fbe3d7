#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <string>

class AIModule;
class Renderer;

// Small components for the models of units and the effects on them.

// Lets its children follow a bone's place, but turn with the model as a whole.
class CopyUpdateTransform final : public Component {
public:
    void OnCreated() override;
    void OnEnabled() override { ShowCopy(true); }
    void OnDisabled() override { ShowCopy(false); }
    void OnLateFrame() override;
    void OnDestroyed() override;

private:
    void ShowCopy(bool shown) const;

    Ref<Object> _copyObj;
};

// Keeps one turn in the world, whatever its parent does.
class RotationSorter : public Component {
public:
    void OnEnabled() override { GetTransform().SetEulerAngles(_holdRotation); }
    void OnLateFrame() override { GetTransform().SetEulerAngles(_holdRotation); }

    FIELDS(RotationSorter, _holdRotation)

protected:
    glm::vec3 _holdRotation{0};
};

// Keeps its back to a target, with that turn on top.
class RotationSorterLookAt final : public RotationSorter {
public:
    void OnLateFrame() override;

    OPTIONAL_FIELDS(RotationSorterLookAt, _target)

private:
    Ref<Object> _target;
};

// Draws the meshes of its children back to front, the first one last.
class SkinRendererSortOrder final : public Component {
public:
    void Init();

    void OnStarted() override { Init(); }

    FIELDS(SkinRendererSortOrder, _startSortOrder)

private:
    int _startSortOrder = 100;
};

// Shows in a number of a material how much of its hit points a unit has lost.
class MaterialPropertyChanger final : public Component {
public:
    void OnStarted() override;

    FIELDS(MaterialPropertyChanger, _key)
    OPTIONAL_FIELDS(MaterialPropertyChanger, _aiModule, _renderer)

private:
    void Show(float hitPointWeight);

    Ref<AIModule> _aiModule;
    Ref<Renderer> _renderer;
    std::string _key;
};

// Takes the pose of another model, bone by bone of the same name.
class AvatarTransformCopy final : public Component {
public:
    void TargetToThis();

    OPTIONAL_FIELDS(AvatarTransformCopy, _target)
    OPERATIONS(AvatarTransformCopy, TargetToThis)

private:
    Ref<Object> _target;
};
