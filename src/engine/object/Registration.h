/*
 * Builds the engine's run-time records of component classes and assets from their C++ types.
 * Register gathers what ComponentClass needs: name, typeid, base, overridden hooks, a factory, a
 * field describer and the operations. Describe pairs each visited field with its byte offset and
 * the shared FieldTypeFor object of its type, through which code without the type reads, copies
 * and links the field by void pointer. Operations wraps member functions so that they can be
 * called by name with a Value. A base class has to be registered before the classes derived from
 * it.
 */
#pragma once

#include "engine/base/Fields.h"
#include "engine/content/Asset.h"
#include "engine/content/AssetFile.h"
#include "engine/content/FieldFormat.h"
#include "engine/object/Component.h"
#include "engine/object/ComponentClass.h"

#include <memory>
#include <type_traits>

// Makes component classes known to the engine. Each folder has one source file with its list, called by
// main() and the tests; only such files include this header, since it compiles the readers of all fields.
//
//     void RegisterIntroComponents() {
//         REGISTER_COMPONENT(IntroController, Component);
//         REGISTER_COMPONENT(UILogin, UIBase);
//     }
//
// The second name is the direct base class.
#define REGISTER_COMPONENT(Class, Base) registration::Register<Class, Base>(#Class)

// The same for kinds of assets. One that does not read its file itself is filled by its FIELDS, which is all
// that settings need:
//
//     struct CombatOptions : Asset {
//         float dashTime = 0.3f;
//         FIELDS(CombatOptions, dashTime)
//     };
#define REGISTER_ASSET(Class) AssetClass::Register(#Class, &registration::NewAsset<Class>)

namespace registration {

// Both parts must hold: the container grows by emplace_back, and the format of its element type
// names a Referred class.
template <class T>
concept ListOfReferences = requires(T list) {
    list.emplace_back();
    typename FieldFormat<typename T::value_type>::Referred;
};

template <class T>
class FieldTypeFor final : public FieldType {
public:
    void Read(const boost::json::value& value, void* field, FieldReader& reader) const override {
        FieldFormat<T>::Read(value, *static_cast<T*>(field), reader);
    }
    // Assignment alone leaves references pointing where those of the source point. A format with a
    // Remap then gets the copy and the copied references to adjust it; other types are done after
    // the assignment.
    void Copy(const void* from, void* to, const CopiedReferences& references) const override {
        T& target = *static_cast<T*>(to);
        target = *static_cast<const T*>(from);
        if constexpr (requires { FieldFormat<T>::Remap(target, references); })
            FieldFormat<T>::Remap(target, references);
    }
    const std::type_info* ReferredClass() const override {
        if constexpr (requires { typename FieldFormat<T>::Referred; })
            return &typeid(typename FieldFormat<T>::Referred);
        return nullptr;
    }
    const std::type_info* ListedClass() const override {
        if constexpr (ListOfReferences<T>)
            return &typeid(typename FieldFormat<typename T::value_type>::Referred);
        return nullptr;
    }
    // A list is empty only without elements, so one that holds a single null reference is not. A
    // field that refers to nothing by its type never counts as empty.
    bool IsEmptyReference(const void* field) const override {
        if constexpr (ListOfReferences<T>) return static_cast<const T*>(field)->empty();
        if constexpr (requires { typename FieldFormat<T>::Referred; }) return !*static_cast<const T*>(field);
        return false;
    }
    // The casts are unchecked, so target must really be of the class that ReferredClass or
    // ListedClass names. A list grows by one element with each call, a single reference is
    // overwritten, and other types are left as they are.
    void SetReference(void* field, Referable* target) const override {
        if constexpr (ListOfReferences<T>)
            static_cast<T*>(field)->emplace_back(
                static_cast<typename FieldFormat<typename T::value_type>::Referred*>(target));
        if constexpr (requires { typename FieldFormat<T>::Referred; })
            *static_cast<T*>(field) = static_cast<typename FieldFormat<T>::Referred*>(target);
    }
};

template <class T>
const FieldType& FieldTypeOf() {
    // One object for each T, made at first use and kept until the program exits, so a FieldInfo
    // can hold its address without owning it.
    static const FieldTypeFor<T> type;
    return type;
}

// Needs a live component that really is a T, because the fields are measured on an instance.
template <class T>
void Describe(Component& component, std::vector<FieldInfo>& fields) {
    [[maybe_unused]] auto& self = static_cast<T&>(component);
    [[maybe_unused]] const auto add = [&](const char* name, auto& field, bool optional) {
        // Counted from the Component part and not from T, so the offset has to be added to a
        // Component pointer to find the field again.
        const auto offset = reinterpret_cast<std::byte*>(&field) - reinterpret_cast<std::byte*>(&component);
        fields.push_back({name, &FieldTypeOf<std::remove_reference_t<decltype(field)>>(), offset, optional});
    };
    if constexpr (HasFields<T>)
        T::VisitFields(self, [&](const char* name, auto& field) { add(name, field, false); });
    if constexpr (HasOptionalFields<T>)
        T::VisitOptionalFields(self, [&](const char* name, auto& field) { add(name, field, true); });
}

// Owner is deduced apart from T because an inherited member function has the base class in its
// type. The pack holds no or one type: without a parameter the Value is ignored, with one it is
// converted to the bare type, so a const reference parameter binds to a temporary that lives until
// the call returns. The result is dropped.
template <class T, class Result, class Owner, class... Argument>
OperationInfo Operation(const char* name, Result (Owner::*operation)(Argument...)) {
    // The expansion below would give the same Value to each parameter, so a second one could not
    // get its own.
    static_assert(sizeof...(Argument) <= 1, "an operation called by name takes at most one argument");
    return {
        name, sizeof...(Argument) == 1,
        [operation](Component& component, [[maybe_unused]] const Value& argument) {
            (static_cast<T&>(component).*operation)(FromValue<std::remove_cvref_t<Argument>>(argument)...);
        }};
}
// A pointer to a const member function is a type of its own that the overload above does not
// match.
template <class T, class Result, class Owner, class... Argument>
OperationInfo Operation(const char* name, Result (Owner::*operation)(Argument...) const) {
    static_assert(sizeof...(Argument) <= 1, "an operation called by name takes at most one argument");
    return {
        name, sizeof...(Argument) == 1,
        [operation](Component& component, [[maybe_unused]] const Value& argument) {
            (static_cast<T&>(component).*operation)(FromValue<std::remove_cvref_t<Argument>>(argument)...);
        }};
}

template <class T>
std::vector<OperationInfo> Operations() {
    std::vector<OperationInfo> operations;
    if constexpr (HasOperations<T>)
        T::VisitOperations(
            [&](const char* name, auto operation) { operations.push_back(Operation<T>(name, operation)); });
    if constexpr (HasOptionalOperations<T>)
        T::VisitOptionalOperations([&](const char* name, auto operation) {
            operations.push_back(Operation<T>(name, operation));
            // Operation does not set the flag, so it is set on the entry just added.
            operations.back().optional = true;
        });
    return operations;
}

// Naming an inherited member through T gives a pointer of the class that declares it. A hook that
// nobody overrides therefore has Component's type, while an override in T or in a base between
// changes the type and sets the bit. A class that overrides only OnFrame gets FrameHook alone. The
// hooks must be accessible here and not overloaded.
template <class T>
unsigned Hooks() {
    using Hook = void (Component::*)();
    unsigned hooks = 0;
    if (!std::is_same_v<decltype(&T::OnPhysicsStep), Hook>) hooks |= ComponentClass::PhysicsStepHook;
    if (!std::is_same_v<decltype(&T::OnFrame), Hook>) hooks |= ComponentClass::FrameHook;
    if (!std::is_same_v<decltype(&T::OnLateFrame), Hook>) hooks |= ComponentClass::LateFrameHook;
    return hooks;
}

template <class T>
std::shared_ptr<Asset> NewAsset() {
    // A kind that leaves Read pure is abstract, and the local struct supplies the missing
    // function. Were another function pure as well, this would not compile.
    if constexpr (std::is_abstract_v<T>) {
        struct ReadByFields final : T {
            // The cast makes ReadAll see T, the type that has the FIELDS, instead of the local
            // struct.
            void Read(AssetFile& file) override { file.ReadAll(static_cast<T&>(*this)); }
        };
        return std::make_shared<ReadByFields>();
    } else {
        return std::make_shared<T>();
    }
}

template <class T, class Base>
void Register(const char* name) {
    static_assert(std::derived_from<T, Base> && std::derived_from<Base, Component>);
    // A repeated registration changes nothing, so a list may be called more than once.
    if (ComponentClass::Find(typeid(T))) return;
    const ComponentClass* base = nullptr;
    if constexpr (!std::is_same_v<Base, Component>) {
        // The base stays null for direct children of Component; any other base must be found
        // already.
        base = ComponentClass::Find(typeid(Base));
        if (!base) throw std::logic_error(std::string("register the base class first: ") + name);
    }
    Component* (*create)() = nullptr;
    // An abstract class keeps a null factory but is still registered, so that its derived classes
    // find their base.
    if constexpr (!std::is_abstract_v<T>) create = []() -> Component* { return new T; };
    ComponentClass::Register(std::make_unique<ComponentClass>(name, typeid(T), base, Hooks<T>(), create,
                                                              &Describe<T>, Operations<T>()));
}

}  // namespace registration
