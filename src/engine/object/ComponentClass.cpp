/*
 * Keeps the table of component classes, found by name or by C++ type, and answers questions about
 * a class by walking from it to its bases. Register fills both maps, of which byName owns the
 * classes and byType only points at them. Fields are collected when Create first makes a component
 * of the class, because describing them needs a live instance.
 */
#include "engine/object/ComponentClass.h"

#include "engine/object/Component.h"

#include <cassert>
#include <map>
#include <typeindex>
#include <unordered_map>

namespace {

struct Registry {
    std::map<std::string, std::unique_ptr<ComponentClass>, std::less<>> byName;
    std::unordered_map<std::type_index, const ComponentClass*> byType;
};

Registry& Classes() {
    static Registry registry;
    return registry;
}

}  // namespace

ComponentClass::ComponentClass(std::string name, const std::type_info& type, const ComponentClass* base,
                               unsigned hooks, Component* (*create)(), Describe describe,
                               std::vector<OperationInfo> operations)
    : _name(std::move(name)),
      _type(&type),
      _base(base),
      _hooks(hooks),
      _create(create),
      _describe(describe),
      _operations(std::move(operations)) {}

bool ComponentClass::DerivesFrom(const ComponentClass& other) const {
    for (const ComponentClass* one = this; one; one = one->_base)
        if (one == &other) return true;
    return false;
}

Component* ComponentClass::Create() const {
    assert(_create && "an abstract component class was asked for");
    Component* component = _create();
    if (!_described) {
        _described = true;
        // Goes from the class up to its bases and puts each one's fields in front: for Leaf with
        // the bases Middle and Root the list grows as Leaf, then Middle Leaf, then Root Middle
        // Leaf.
        for (const ComponentClass* one = this; one; one = one->_base) {
            std::vector<FieldInfo> own;
            one->_describe(*component, own);
            _fields.insert(_fields.begin(), own.begin(), own.end());
        }
    }
    return component;
}

// A derived class's operation hides one of the same name in a base, as the search starts at the
// class itself.
const OperationInfo* ComponentClass::FindOperation(std::string_view name) const {
    for (const ComponentClass* one = this; one; one = one->_base)
        for (const OperationInfo& operation : one->_operations)
            if (operation.name == name) return &operation;
    return nullptr;
}

const ComponentClass* ComponentClass::Find(std::string_view name) {
    const auto found = Classes().byName.find(name);
    return found == Classes().byName.end() ? nullptr : found->second.get();
}

const ComponentClass* ComponentClass::Find(const std::type_info& type) {
    const auto found = Classes().byType.find(type);
    return found == Classes().byType.end() ? nullptr : found->second;
}

std::vector<const ComponentClass*> ComponentClass::All() {
    std::vector<const ComponentClass*> all;
    for (const auto& [name, one] : Classes().byName) all.push_back(one.get());
    return all;
}

void ComponentClass::Register(std::unique_ptr<ComponentClass> componentClass) {
    if (Find(componentClass->Type())) return;
    assert(!Find(componentClass->Name()) && "two component classes have one name");
    // byType takes its pointer first, since the next line gives the ownership away.
    Classes().byType.emplace(componentClass->Type(), componentClass.get());
    Classes().byName.emplace(componentClass->Name(), std::move(componentClass));
}
