#pragma once

#include "engine/content/TreeBuilder.h"

#include <string>
#include <unordered_map>
#include <vector>

class ComponentClass;
struct FieldInfo;
struct OperationInfo;

// Makes what a template leaves out: a plain widget for every needed reference of a component that nothing has
// set, and a button for every operation that no event calls. An object or button that has the name of the
// field or operation is taken in place of a made one, also for lists and for what is optional.
//
// A made component may need parts of its own, and those may refer back: such a reference gets the component
// that they were made for, and so this ends.
class MissingParts {
public:
    // `isLaidOut`: there is a file that leaves things out, and not just the name of a class.
    MissingParts(TreeBuilder& builder, bool isLaidOut) : _builder(builder), _isLaidOut(isLaidOut) {}
    // For the object and all below it.
    void MakeFor(Object& object);
    // The widgets and buttons that had to be made: "UIShop.title", "UIShop.OnClickBuy".
    const std::vector<std::string>& MadeWidgets() const { return _madeWidgets; }

private:
    bool IsOnScreen(const Component& component) const;
    void MakeField(Component& component, const FieldInfo& field);
    Object& MakeObject(Component& component, const ComponentClass* wanted, const std::string& name);
    void BindButton(Component& component, const OperationInfo& operation);
    void NoteMade(const Component& component, const std::string& name);
    Component* FindOwner(const Component& component, const ComponentClass& wanted) const;

    TreeBuilder& _builder;
    bool _isLaidOut;
    std::vector<std::string> _madeWidgets;
    std::unordered_map<const Object*, Component*>
        _madeFor;  // made object → the component whose field needed it
};
