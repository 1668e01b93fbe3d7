#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

// What the HUD shows of a resource that only one hero has. The hero drives it: Init, Show, SetMaxValue, and
// then SetValue with every change. It keeps its values while it is closed.
class CharacterCustomUIBase : public Component {
public:
    Ref<Object> _maxStackObj;  // shows while it is full
    OPTIONAL_FIELDS(CharacterCustomUIBase, _maxStackObj)

    virtual void Init() { MaxStackEffect(false); }
    void Show() { SetActive(true); }
    void Close() { SetActive(false); }
    virtual void AddValue(float /*amount*/) {}
    void RemoveValue(float amount) { AddValue(-amount); }
    virtual void SetValue(float /*value*/) { MaxStackEffect(IsGetMaxStack()); }
    virtual void SetMaxValue(float maxValue) { _maxValue = maxValue; }
    virtual bool IsGetMaxStack() const { return false; }
    void MaxStackEffect(bool isMax) {
        if (_maxStackObj) _maxStackObj->SetActive(isMax);
    }

protected:
    float _maxValue = 0;
};
