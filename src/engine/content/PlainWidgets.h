#pragma once

#include <memory>
#include <string>

class Component;
class ComponentClass;
class Object;
struct AuthoredCall;

// How the loader makes the widgets and buttons that a template leaves out. The UI knows how they look and
// hands its maker over once; without one, a left-out widget is a bare object with the component that is
// needed.
//
// Templates are put together before any hook of their objects runs, so a maker sets everything up by itself.
class PlainWidgets {
public:
    virtual ~PlainWidgets() = default;

    // Makes an object below the parent, laid out below the parent's other children, with a component of the
    // class; none means just an area. The class may be a widget, one derived from a widget, or any component
    // of the game.
    virtual Object& Make(const ComponentClass* componentClass, Object& parent, const std::string& name) = 0;
    // Makes a button that shows its name.
    virtual Object& MakeButton(Object& parent, const std::string& name) = 0;
    // Adds a call to what a press on the object runs. Does nothing and says so when the object is no button.
    virtual bool BindPress(Object& button, const AuthoredCall& call) = 0;
    // Whether the object is a button whose press runs nothing.
    virtual bool IsIdleButton(const Object& object) const = 0;
    // Whether the object is laid out on a screen.
    virtual bool IsOnScreen(const Object& object) const = 0;
    // Whether components of the class are widgets, or say how widgets are laid out.
    virtual bool IsWidget(const ComponentClass& componentClass) const = 0;

    static void Use(std::unique_ptr<PlainWidgets> maker);
    static PlainWidgets* InUse();
};
