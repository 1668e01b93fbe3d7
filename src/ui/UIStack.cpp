/*
 * Gives the back key one handle on two kinds of things: a screen wins, and a plain object is kept
 * only when it carries none.
 */
#include "ui/UIStack.h"

#include "ui/UIBase.h"

UIStack::UIStack(UIBase& screen) : _screen(&screen) {}

UIStack::UIStack(Object& object) : _screen(object.Get<UIBase>()) {
    if (!_screen) _object = &object;
}

UIBase* UIStack::Screen() const { return _screen; }

Object* UIStack::Shown() const { return _screen ? &_screen->GetObject() : _object.Get(); }

std::string UIStack::GetName() const { return IsAlive() ? Shown()->Name() : std::string(); }

int UIStack::GetSiblingIndex() const { return IsAlive() ? Shown()->SiblingIndex() : 0; }

// A screen closes itself; a plain object is just switched off.
void UIStack::Close() {
    if (_screen)
        _screen->Close(true);
    else if (_object)
        _object->SetActive(false);
}
