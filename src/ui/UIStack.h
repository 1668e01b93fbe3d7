#pragma once

#include "engine/object/Object.h"

#include <string>

class UIBase;

// One thing that the back key closes: a screen, or a plain object such as an open drop-down list.
class UIStack {
public:
    explicit UIStack(UIBase& screen);
    // Stands for the screen that the object carries, if it does.
    explicit UIStack(Object& object);

    UIBase* Screen() const;
    Object* Obj() const { return _object; }
    // Whether it still exists, and whether the player sees it.
    bool IsAlive() const { return Shown() != nullptr; }
    bool IsInSight() const { return IsAlive() && Shown()->ActiveInHierarchy(); }

    std::string GetName() const;
    int GetSiblingIndex() const;
    void Close();

    // The `Full` screen above which it was opened, or none above the home screen.
    Ref<UIBase> Below;

private:
    Object* Shown() const;

    Ref<UIBase> _screen;
    Ref<Object> _object;
};
