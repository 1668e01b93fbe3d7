#pragma once

#include "engine/base/Ref.h"
#include "engine/object/Component.h"
#include "engine/object/Transform.h"

#include <algorithm>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class ComponentClass;
class Scene;

// Something in a scene: a name, a place, a switch, children and components.
class Object final : public Referable {
public:
    // Makes an object in the active scene, or below a parent.
    static Object& Create(std::string name, Object* parent = nullptr);
    ~Object();

    const std::string& Name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    // Unique among living objects and the same for the object and its transform.
    int Id() const { return _id; }
    const std::string& Tag() const { return _tag; }
    void SetTag(std::string tag) { _tag = std::move(tag); }
    int Layer() const { return _layer; }
    void SetLayer(int layer, bool descendantsToo = false);
    Transform& GetTransform() const { return const_cast<Transform&>(_transform); }
    // The scene that the object stands in; persistent objects have one of their own.
    Scene& GetScene() const { return *_scene; }

    // The object's own switch, and whether it and all its ancestors are on.
    bool ActiveSelf() const { return _activeSelf; }
    bool ActiveInHierarchy() const { return _active; }
    void SetActive(bool active);
    // Runs the created hooks of the whole subtree without switching anything on, for pools that set up hidden
    // copies.
    void CreateHidden();

    Object* Parent() const { return _parent; }
    std::span<Object* const> Children() const { return _children; }
    // Keeps the world pose, or else the place relative to the parent.
    void SetParent(Object* parent, bool keepWorldPose = true);
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void SetAsFirstSibling() { SetSiblingIndex(0); }
    void SetAsLastSibling();
    bool IsBelow(const Object& ancestor) const;  // an object is below itself

    // A descendant by a path of names: "root/Bip001/Head".
    Object* Find(std::string_view path) const;
    // The first descendant, in hierarchy order, that has this name.
    Object* FindDescendant(std::string_view name) const;

    // Adds a component of a registered class.
    template <class T>
    T& Add() {
        return static_cast<T&>(Add(ClassOf<T>()));
    }
    Component& Add(const ComponentClass& componentClass);
    std::span<Component* const> Components() const { return _components; }
    // Changes whenever a component is added or taken out.
    std::uint32_t ComponentsVersion() const { return _componentsVersion; }
    // Components of a class or of one derived from it; T may also be an interface.
    template <class T>
    T* Get() const;
    template <class T>
    T* GetInChildren(bool hiddenToo = true) const;  // this object first
    template <class T>
    T* GetInParent() const;  // this object first
    template <class T>
    std::vector<T*> GetAll() const;
    template <class T>
    std::vector<T*> GetAllInChildren(bool hiddenToo = true) const;  // in hierarchy order

    // A copy of the subtree with its content fields; references between its parts point into the copy. It
    // keeps the place relative to its parent and gets "(Clone)" after its name. An inactive object gives an
    // inactive copy.
    Object& Clone(Object* parent = nullptr) const { return CloneWith(nullptr, parent).first; }
    // The same, together with the copy of one of the object's components.
    std::pair<Object&, Component*> CloneWith(const Component* component, Object* parent = nullptr) const;

    // Takes effect at the end of the frame.
    void Destroy();
    // Takes effect at once. From then on every reference reads as none; the memory stays until the frame
    // ends.
    void DestroyNow();
    static void DestroyNow(Component& component);

private:
    friend class Component;
    friend class Scene;
    friend class World;

    Object(std::string name, Scene& scene);
    static Object& MakeDetached(std::string name, Scene& scene, Object* parent);

    template <class T>
    static const ComponentClass& ClassOf();
    static const ComponentClass& RegisteredClass(const std::type_info& type);

    void VisitSubtree(const std::function<void(Object&)>& visit, bool activeOnly = false) const;
    void MoveToScene(Scene& scene);
    void Attach(Object* parent);
    void Detach();
    void UpdateActive();
    static void UpdateActive(std::span<Object* const> subtrees);
    void End();
    Object& CopyTree(Scene& scene, Object* parent,
                     std::vector<std::pair<const Referable*, Referable*>>& copies) const;

    std::string _name;
    std::string _tag;
    int _id;
    int _layer = 0;
    bool _activeSelf = true;
    bool _active = false;
    bool _ended = false;
    Object* _parent = nullptr;
    Scene* _scene;
    Transform _transform;
    std::vector<Object*> _children;
    std::vector<Component*> _components;
    std::uint32_t _componentsVersion = 1;
};

template <class T>
const ComponentClass& Object::ClassOf() {
    static const ComponentClass& found = RegisteredClass(typeid(T));
    return found;
}

template <class T>
T* Object::Get() const {
    for (Component* component : _components)
        if (T* found = dynamic_cast<T*>(component)) return found;
    return nullptr;
}

template <class T>
T* Object::GetInChildren(bool hiddenToo) const {
    if (!hiddenToo && !_active) return nullptr;
    if (T* found = Get<T>()) return found;
    for (const Object* child : _children)
        if (T* found = child->GetInChildren<T>(hiddenToo)) return found;
    return nullptr;
}

template <class T>
T* Object::GetInParent() const {
    for (const Object* object = this; object; object = object->_parent)
        if (T* found = object->Get<T>()) return found;
    return nullptr;
}

template <class T>
std::vector<T*> Object::GetAll() const {
    std::vector<T*> found;
    for (Component* component : _components)
        if (T* one = dynamic_cast<T*>(component)) found.push_back(one);
    return found;
}

template <class T>
std::vector<T*> Object::GetAllInChildren(bool hiddenToo) const {
    std::vector<T*> found;
    VisitSubtree(
        [&](Object& object) {
            for (T* one : object.GetAll<T>()) found.push_back(one);
        },
        !hiddenToo);
    return found;
}

// A copy of an object, or of the object that holds a component, which then gives the copy's matching
// component.
template <class T>
T& Instantiate(const T& original, Object* parent = nullptr) {
    if constexpr (std::is_same_v<T, Object>) {
        return original.Clone(parent);
    } else {
        return static_cast<T&>(*original.GetObject().CloneWith(&original, parent).second);
    }
}

template <class T>
T* Component::Get() const {
    return GetObject().Get<T>();
}
template <class T>
T* Component::GetInChildren(bool hiddenToo) const {
    return GetObject().GetInChildren<T>(hiddenToo);
}
template <class T>
T* Component::GetInParent() const {
    return GetObject().GetInParent<T>();
}
