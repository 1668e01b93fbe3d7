/*
 * Builds, moves, copies and ends trees of objects, and keeps each object's _active in line with
 * its own switch, its ancestors' and its scene. Create, SetActive, SetParent, CloneWith and End
 * all go through UpdateActive, which changes the flags first and then runs the components' hooks.
 * As hooks may add, move or destroy things, the loops that call them go over copies or Refs. Ended
 * objects and components are not deleted here but handed to lists of the World.
 */
#include "engine/object/Object.h"

#include "engine/base/Log.h"
#include "engine/content/FieldType.h"
#include "engine/object/ComponentClass.h"
#include "engine/object/Scene.h"
#include "engine/object/World.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace {

int lastId = 0;

}  // namespace

Object::Object(std::string name, Scene& scene)
    : _name(std::move(name)), _id(++lastId), _scene(&scene), _transform(*this) {}

Object::~Object() = default;

Object& Object::Create(std::string name, Object* parent) {
    World& world = World::Current();
    Object& object = MakeDetached(std::move(name), parent ? parent->GetScene() : *world._creatingIn, parent);
    // The new object starts with _active false and has no components yet, so this only brings its
    // flag in line with the parent or scene.
    object.UpdateActive();
    return object;
}

Object& Object::MakeDetached(std::string name, Scene& scene, Object* parent) {
    auto* object = new Object(std::move(name), scene);
    object->Attach(parent);
    return *object;
}

// Does not take the object out of its old place, so whoever moves an object calls Detach first.
void Object::Attach(Object* parent) {
    _parent = parent;
    (parent ? parent->_children : _scene->_roots).push_back(this);
    _transform.Changed();
}

void Object::Detach() {
    auto& siblings = _parent ? _parent->_children : _scene->_roots;
    // A hook may have taken the object out already.
    const auto place = std::find(siblings.begin(), siblings.end(), this);
    if (place != siblings.end()) siblings.erase(place);
    _parent = nullptr;
}

void Object::SetLayer(int layer, bool descendantsToo) {
    _layer = layer;
    if (descendantsToo)
        for (Object* child : _children) child->SetLayer(layer, true);
}

void Object::VisitSubtree(const std::function<void(Object&)>& visit, bool activeOnly) const {
    if (activeOnly && !_active) return;
    visit(const_cast<Object&>(*this));
    // Taken after the visit, so children that the visit adds are reached too; being a copy, it
    // stays valid while deeper visits change the list.
    const auto children = _children;
    for (const Object* child : children) child->VisitSubtree(visit, activeOnly);
}

void Object::SetActive(bool active) {
    if (_activeSelf == active || _ended) return;
    _activeSelf = active;
    UpdateActive();
}

void Object::UpdateActive() {
    Object* const self = this;
    UpdateActive({&self, 1});
}

// Brings subtrees in line with the switches above them. Hooks may switch objects again in the middle of this,
// so every step asks anew how things stand.
void Object::UpdateActive(std::span<Object* const> subtrees) {
    bool active = false;
    std::vector<Ref<Object>> changed;
    const auto collect = [&](const auto& self, Object& object) -> void {
        // A root has its scene in place of a parent: it can be on only while the scene is not
        // asleep.
        const bool above = object._parent ? object._parent->_active : !object._scene->_asleep;
        const bool on = !object._ended && object._activeSelf && above;
        // No change here means that the descendants are in line already, so the walk stops.
        if (object._active == on) return;
        // Within one subtree all changes go the same way, since nothing is on below an object that
        // is off; so the last value written stands for them all.
        object._active = active = on;
        changed.emplace_back(&object);
        for (Object* child : object._children) self(self, *child);
    };
    for (Object* subtree : subtrees) collect(collect, *subtree);

    const auto forEachComponent = [&](auto&& act) {
        for (const Ref<Object>& object : changed) {
            if (!object) continue;
            // Hooks may destroy components or change the object's list, so the loop goes over its
            // own list of Refs, which read as none once their component has ended.
            std::vector<Ref<Component>> components(object->_components.begin(), object->_components.end());
            for (const Ref<Component>& component : components)
                if (component) act(*component);
        }
    };
    if (active) {
        // Creating is a pass of its own, so that OnEnabled of one component finds its neighbours
        // already created. What a hook has switched off in the meantime stays uncreated until it
        // is on again.
        forEachComponent([](Component& component) {
            if (component.ActiveInHierarchy()) component.CreateOnce();
        });
        forEachComponent([](Component& component) { component.UpdateRunning(); });
    } else {
        // All routines end before the first hook runs, which may show the object again.
        forEachComponent([](Component& component) {
            if (!component.ActiveInHierarchy()) component.StopAllRoutines();
        });
        forEachComponent([](Component& component) { component.UpdateRunning(); });
    }
}

void Object::CreateHidden() {
    VisitSubtree([](Object& object) {
        const auto components = object._components;
        // Sets _created, so that a later switch-on goes straight to OnEnabled.
        for (Component* component : components) component->CreateOnce();
    });
}

void Object::SetParent(Object* parent, bool keepWorldPose) {
    if (parent == _parent || _ended) return;
    if (parent && parent->IsBelow(*this)) throw std::logic_error("an object can't be below itself: " + _name);
    // The world pose is read while the old parent still counts.
    const glm::vec3 position = _transform.Position();
    const glm::quat rotation = _transform.Rotation();
    const glm::vec3 scale = _transform.Scale();
    Detach();
    // Only after Detach, which finds the list of roots through the old _scene.
    if (parent && parent->_scene != _scene) MoveToScene(*parent->_scene);
    Attach(parent);
    if (keepWorldPose) {
        _transform.SetPosition(position);
        _transform.SetRotation(rotation);
        const glm::vec3 above = parent ? parent->GetTransform().Scale() : glm::vec3(1);
        // World scale 6 below a parent of scale 2 becomes local scale 3; a parent scale of 0
        // leaves the world value undivided.
        const auto divide = [](float value, float by) { return by == 0 ? value : value / by; };
        _transform.SetLocalScale(
            {divide(scale.x, above.x), divide(scale.y, above.y), divide(scale.z, above.z)});
    }
    // The new parent or scene may be on where the old one was off, or the reverse.
    UpdateActive();
}

void Object::MoveToScene(Scene& scene) {
    VisitSubtree([&](Object& object) { object._scene = &scene; });
}

int Object::SiblingIndex() const {
    const auto& siblings = _parent ? _parent->_children : _scene->_roots;
    return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void Object::SetSiblingIndex(int index) {
    if (_ended) return;
    auto& siblings = _parent ? _parent->_children : _scene->_roots;
    siblings.erase(std::find(siblings.begin(), siblings.end(), this));
    // The object is out of the list by now, so the highest index is one less than before: with 3
    // siblings, index 3 is clamped to 2, which is the end. SetAsLastSibling relies on this.
    siblings.insert(siblings.begin() + std::clamp<std::ptrdiff_t>(index, 0, std::ssize(siblings)), this);
}

void Object::SetAsLastSibling() {
    SetSiblingIndex(static_cast<int>((_parent ? _parent->_children : _scene->_roots).size()));
}

bool Object::IsBelow(const Object& ancestor) const {
    for (const Object* object = this; object; object = object->_parent)
        if (object == &ancestor) return true;
    return false;
}

Object* Object::Find(std::string_view path) const {
    // For "root/Bip001/Head" a child named "root" is asked for "Bip001/Head". If it has no such
    // descendant, the next child of the same name gets its turn.
    const auto slash = path.find('/');
    for (Object* child : _children) {
        if (child->_name != path.substr(0, slash)) continue;
        if (slash == std::string_view::npos) return child;
        if (Object* found = child->Find(path.substr(slash + 1))) return found;
    }
    return nullptr;
}

Object* Object::FindDescendant(std::string_view name) const {
    for (Object* child : _children) {
        if (child->_name == name) return child;
        // Depth first: a child's whole subtree is searched before the next child.
        if (Object* found = child->FindDescendant(name)) return found;
    }
    return nullptr;
}

const ComponentClass& Object::RegisteredClass(const std::type_info& type) {
    const ComponentClass* found = ComponentClass::Find(type);
    if (!found)
        throw std::logic_error(std::string("a component class is missing in its registration list: ") +
                               type.name());
    return *found;
}

Component& Object::Add(const ComponentClass& componentClass) {
    Component* component = componentClass.Create();
    // Set only after the constructor has run, so a component can't use its object or class in
    // there.
    component->_object = this;
    component->_class = &componentClass;
    _components.push_back(component);
    ++_componentsVersion;
    if (auto* placement = dynamic_cast<Placement*>(component)) {
        // The placement is given the position held so far before the transform starts to refer to
        // it.
        placement->Begin(_transform._localPosition);
        _transform._placement = placement;
        _transform.Changed();  // its pose may have been read before
    }
    // On an active object the created and enabled hooks run before Add returns; otherwise they
    // wait until the object is switched on or CreateHidden is called.
    if (_active) {
        component->CreateOnce();
        component->UpdateRunning();
    }
    return *component;
}

std::pair<Object&, Component*> Object::CloneWith(const Component* component, Object* parent) const {
    std::vector<std::pair<const Referable*, Referable*>> copies;
    // The copy joins its parent only when it is complete: the parent may stand inside the original.
    Object& copy = CopyTree(parent ? parent->GetScene() : *World::Current()._creatingIn, nullptr, copies);
    copy._name += "(Clone)";
    // It is looked up now: the hooks that run below may add and take out components.
    const auto place = std::find(_components.begin(), _components.end(), component);
    // CopyTree adds the components in the original's order and runs no hooks, so equal places mean
    // matching components.
    Component* const twin =
        place == _components.end() ? nullptr : copy._components[place - _components.begin()];

    // Fields are copied only now that the whole tree stands, since one may refer to a part further
    // on; the pairs of originals and copies gathered by CopyTree tell where such a reference has
    // to point.
    const CopiedReferences references(std::move(copies));
    const auto copyFields = [&](const auto& self, const Object& from, Object& to) -> void {
        for (std::size_t i = 0; i < from._components.size(); ++i) {
            const Component& source = *from._components[i];
            Component& target = *to._components[i];
            for (const FieldInfo& field : source.Class().Fields())
                field.type->Copy(field.In(source), field.In(target), references);
        }
        to._transform.Changed();
        for (std::size_t i = 0; i < from._children.size(); ++i)
            self(self, *from._children[i], *to._children[i]);
    };
    copyFields(copyFields, *this, copy);
    if (parent) {
        copy.Detach();
        copy.Attach(parent);
    }
    // The copy's hooks run here for the first time, when its fields and parent are in place.
    copy.UpdateActive();
    return {copy, twin};
}

Object& Object::CopyTree(Scene& scene, Object* parent,
                         std::vector<std::pair<const Referable*, Referable*>>& copies) const {
    // MakeDetached leaves _active false even below an active parent, so the Add calls run no hooks
    // while the tree is incomplete.
    Object& copy = MakeDetached(_name, scene, parent);
    copy._tag = _tag;
    copy._layer = _layer;
    copy._activeSelf = _activeSelf;
    copy._transform.SetLocalPosition(_transform.LocalPosition());
    copy._transform.SetLocalRotation(_transform.LocalRotation());
    copy._transform.SetLocalScale(_transform.LocalScale());
    copies.emplace_back(this, &copy);
    for (const Component* component : _components) {
        Component& twin = copy.Add(component->Class());
        twin._enabled = component->_enabled;
        copies.emplace_back(component, &twin);
    }
    for (const Object* child : _children) child->CopyTree(scene, &copy, copies);
    return copy;
}

void Object::Destroy() { World::Current()._toDestroy.emplace_back(this); }

void Object::DestroyNow() {
    if (_ended) return;
    // End goes first, so that the hooks still find the object under its parent.
    End();
    Detach();
}

void Object::DestroyNow(Component& component) {
    component.End();
    auto& components = component._object->_components;
    // Looked up after End, whose hooks may have changed the list. If the component is gone,
    // another call has dealt with it, and it must not enter _endedComponents twice.
    const auto place = std::find(components.begin(), components.end(), &component);
    if (place == components.end()) return;
    components.erase(place);
    ++component._object->_componentsVersion;
    if (dynamic_cast<Placement*>(&component)) component._object->_transform._placement = nullptr;
    World::Current()._endedComponents.push_back(&component);
}

// Ends the subtree: everything is switched off first, then told that it is destroyed.
void Object::End() {
    if (_ended) return;
    _activeSelf = false;
    UpdateActive();
    const auto end = [](const auto& self, Object& object) -> void {
        if (object._ended) return;
        // Set before the hooks run, so that SetActive, SetParent and a second End on this object
        // return at once.
        object._ended = true;
        object._active = false;
        // A copy, as OnDestroyed may add components or take them out.
        const auto components = object._components;
        for (Component* component : components) component->End();
        const auto children = object._children;
        for (Object* child : children)
            if (child->_parent == &object) self(self, *child);  // a hook may have moved it away
        object.EndLife();
        // Comes after the recursion, so children enter the list before their parent.
        World::Current()._endedObjects.push_back(&object);
    };
    end(end, *this);
}
