#pragma once

#include <string>

class Component;
class ComponentClass;
class Object;

// Makes the widgets known to the engine.
void RegisterUiComponents();

// A new object with a plain, usable widget of a class or of one derived from it: a button has a box and a
// caption, a list has a viewport and a content, and so on. It stands below the parent's other made widgets
// and is as wide as fits. A component that is no widget gets a plain object.
Component& MakePlainWidget(const ComponentClass& widget, std::string name, Object& parent);
