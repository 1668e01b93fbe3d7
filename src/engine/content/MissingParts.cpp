#include "engine/content/MissingParts.h"

#include "engine/animation/AnimationSteps.h"
#include "engine/audio/AudioSource.h"
#include "engine/content/PlainWidgets.h"
#include "engine/object/CallEvent.h"
#include "engine/object/ComponentClass.h"

namespace {

// The field "_titleText" belongs to an object "titleText".
std::string_view ObjectName(std::string_view field) {
    const auto start = field.find_first_not_of('_');
    return start == field.npos ? field : field.substr(start);
}

Component* FindComponent(const Object& object, const ComponentClass& wanted) {
    for (Component* component : object.Components())
        if (component->Class().DerivesFrom(wanted)) return component;
    return nullptr;
}

// What an object is to a reference of a class: itself, one of its components, or nothing.
Referable* ReferredIn(Object& object, const std::type_info& type) {
    if (type == typeid(Object)) return &object;
    const ComponentClass* wanted = ComponentClass::Find(type);
    return wanted ? FindComponent(object, *wanted) : nullptr;
}

// Whether a field or an operation of the object goes by the name, numbered or not.
bool HasField(const Object& object, const std::string& name) {
    const std::string_view listName =
        std::string_view(name).substr(0, name.find_last_not_of("0123456789") + 1);
    for (const Component* component : object.Components()) {
        if (component->Class().FindOperation(name)) return true;
        for (const FieldInfo& field : component->Class().Fields())
            if (ObjectName(field.name) == (field.type->ListedClass() ? listName : name)) return true;
    }
    return false;
}

// An object below this one that was authored under the name. What lies below another object with such a field
// is for that one.
Object* FindNamed(const Object& object, const std::string& name) {
    for (Object* child : object.Children())
        if (child->Name() == name) return child;
    for (const Object* child : object.Children())
        if (!HasField(*child, name))
            if (Object* found = FindNamed(*child, name)) return found;
    return nullptr;
}

// The objects "stars0", "stars1" and so on, or else the children of the object "stars".
std::vector<Object*> FindListed(const Object& object, const std::string& name) {
    std::vector<Object*> listed;
    while (Object* next = FindNamed(object, name + std::to_string(listed.size()))) listed.push_back(next);
    if (const Object* holder = listed.empty() ? FindNamed(object, name) : nullptr)
        listed.assign(holder->Children().begin(), holder->Children().end());
    return listed;
}

// Lists and optional references take what has their name; nothing is made for them.
void BindNamed(Component& component, const FieldInfo& field) {
    const std::string name(ObjectName(field.name));
    const std::type_info* listed = field.type->ListedClass();
    const Object& owner = component.GetObject();
    for (Object* named : listed ? FindListed(owner, name) : std::vector{FindNamed(owner, name)})
        if (Referable* target =
                named ? ReferredIn(*named, listed ? *listed : *field.type->ReferredClass()) : nullptr)
            field.type->SetReference(field.In(component), target);
}

// What shows or sounds something is operated by other components, not by the person who plays.
bool IsPlayback(const Component& component) {
    return dynamic_cast<const Animated*>(&component) || dynamic_cast<const AudioSource*>(&component);
}

}  // namespace

void MissingParts::MakeFor(Object& object) {
    const std::vector<Component*> components(object.Components().begin(), object.Components().end());
    for (Component* component : components) {
        for (const FieldInfo& field : component->Class().Fields()) {
            if (!field.type->IsEmptyReference(field.In(*component))) continue;
            if (field.optional || field.type->ListedClass())
                BindNamed(*component, field);
            else
                MakeField(*component, field);
        }

        if (!IsOnScreen(*component) || PlainWidgets::InUse()->IsWidget(component->Class()) ||
            IsPlayback(*component))
            continue;
        for (const ComponentClass* one = &component->Class(); one; one = one->Base())
            for (const OperationInfo& operation : one->OwnOperations()) BindButton(*component, operation);
    }
    const std::vector<Object*> children(object.Children().begin(), object.Children().end());
    for (Object* child : children) MakeFor(*child);
}

// What has widgets is on a screen, too, although nobody has given it a rectangle yet.
bool MissingParts::IsOnScreen(const Component& component) const {
    const PlainWidgets* widgets = PlainWidgets::InUse();
    const auto isWidget = [&](const FieldInfo& field) {
        const std::type_info* type = field.type->ReferredClass();
        const ComponentClass* referred = type ? ComponentClass::Find(*type) : nullptr;
        return referred && widgets->IsWidget(*referred);
    };
    return widgets && (widgets->IsOnScreen(component.GetObject()) ||
                       std::ranges::any_of(component.Class().Fields(), isWidget));
}

void MissingParts::MakeField(Component& component, const FieldInfo& field) {
    const std::type_info& type = *field.type->ReferredClass();
    const std::string name(ObjectName(field.name));
    Object* named = FindNamed(component.GetObject(), name);
    if (type == typeid(Object)) {
        field.type->SetReference(field.In(component), named ? named : &MakeObject(component, nullptr, name));
        return;
    }
    // Another of the component's own kind would need the same again.
    const ComponentClass* wanted = ComponentClass::Find(type);
    if (wanted == &component.Class()) return;
    Component* target = named && wanted ? FindComponent(*named, *wanted) : nullptr;
    if (!target && wanted) target = FindOwner(component, *wanted);
    if (!target && (!wanted || wanted->IsAbstract()))
        return _builder.ReportAt(component, field.name + " is missing, and nobody knows which class to make");
    if (!target) target = FindComponent(MakeObject(component, wanted, name), *wanted);
    field.type->SetReference(field.In(component), target);
}

Object& MissingParts::MakeObject(Component& component, const ComponentClass* wanted,
                                 const std::string& name) {
    Object& parent = component.GetObject();
    Object* made = nullptr;
    if (IsOnScreen(component)) {
        made = &PlainWidgets::InUse()->Make(wanted, parent, name);
        NoteMade(component, name);
    } else {
        made = &Object::Create(name, &parent);
        if (wanted) made->Add(*wanted);
    }
    _madeFor[made] = &component;
    return *made;
}

// The component for which this one was made, directly or not, if it is what is wanted. Of an abstract class
// any will do.
Component* MissingParts::FindOwner(const Component& component, const ComponentClass& wanted) const {
    for (const Object* object = &component.GetObject(); object; object = object->Parent()) {
        const auto made = _madeFor.find(object);
        if (made == _madeFor.end()) continue;
        const ComponentClass& owner = made->second->Class();
        if (&owner == &wanted || (wanted.IsAbstract() && owner.DerivesFrom(wanted))) return made->second;
    }
    return nullptr;
}

void MissingParts::BindButton(Component& component, const OperationInfo& operation) {
    PlainWidgets& widgets = *PlainWidgets::InUse();
    const AuthoredCall call{&component, operation.name, {}};
    Object& parent = component.GetObject();
    Object* named = FindNamed(parent, operation.name);
    // A pop-up's "Cancel" may call what its cross is named for; the cross still has to work.
    if (_builder.IsBound(component, operation.name) && !(named && widgets.IsIdleButton(*named))) return;
    if (!named || !widgets.BindPress(*named, call)) {
        if (operation.optional && _isLaidOut) return;
        widgets.BindPress(widgets.MakeButton(parent, operation.name), call);
        NoteMade(component, operation.name);
    }
    _builder.OnBound(component, operation.name);
}

void MissingParts::NoteMade(const Component& component, const std::string& name) {
    _madeWidgets.push_back(component.Class().Name() + "." + name);
}
