#pragma once

#include "engine/base/Value.h"

#include <cstddef>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

class Component;
class FieldType;

// One field of a component class, as templates and clones see it.
struct FieldInfo {
    std::string name;
    const FieldType* type;
    std::ptrdiff_t offset;  // from the component
    bool optional;          // never made up when a template leaves it out

    void* In(Component& component) const { return reinterpret_cast<std::byte*>(&component) + offset; }
    const void* In(const Component& component) const {
        return reinterpret_cast<const std::byte*>(&component) + offset;
    }
};

// An operation that can be called by name with at most one argument; an absent argument reads as 0, "" or
// none.
struct OperationInfo {
    std::string name;
    bool takesArgument;
    std::function<void(Component&, const Value&)> call;
    bool optional = false;  // layouts may do without it
};

// What the engine knows of one component class: how to make it, which hooks it overrides, its fields and
// operations.
class ComponentClass {
public:
    enum Hook : unsigned { PhysicsStepHook = 1, FrameHook = 2, LateFrameHook = 4 };

    using Describe = void (*)(Component&, std::vector<FieldInfo>&);

    ComponentClass(std::string name, const std::type_info& type, const ComponentClass* base, unsigned hooks,
                   Component* (*create)(), Describe describe, std::vector<OperationInfo> operations);

    const std::string& Name() const { return _name; }
    const std::type_info& Type() const { return *_type; }
    const ComponentClass* Base() const { return _base; }
    bool DerivesFrom(const ComponentClass& other) const;
    bool Overrides(Hook hook) const { return _hooks & hook; }
    bool IsAbstract() const { return !_create; }

    // A new component without an object; `Object::Add` is what callers want.
    Component* Create() const;
    // The fields of the class and its bases, the bases' first. Known once a component of the class was made.
    const std::vector<FieldInfo>& Fields() const { return _fields; }
    const OperationInfo* FindOperation(std::string_view name) const;
    const std::vector<OperationInfo>& OwnOperations() const { return _operations; }

    // The registered classes. Registering one twice changes nothing.
    static const ComponentClass* Find(std::string_view name);
    static const ComponentClass* Find(const std::type_info& type);
    static std::vector<const ComponentClass*> All();
    static void Register(std::unique_ptr<ComponentClass> componentClass);

private:
    std::string _name;
    const std::type_info* _type;
    const ComponentClass* _base;
    unsigned _hooks;
    Component* (*_create)();
    Describe _describe;
    std::vector<OperationInfo> _operations;
    mutable std::vector<FieldInfo> _fields;
    mutable bool _described = false;
};
