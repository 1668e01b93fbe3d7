#pragma once

#include "combat/battle/hud/gauges/CharacterCustomUIBase.h"
#include "engine/base/Numbers.h"

#include <vector>

// One stack of a CharacterCustomStackUI, lit or not.
class CharacterCustomStackObject final : public Component {
public:
    Ref<Object> _activeObj;
    Ref<Object> _disActiveObj;
    OPTIONAL_FIELDS(CharacterCustomStackObject, _activeObj, _disActiveObj)

    void ActiveObj(bool isLit);
};

// A hero's resource as a row of stacks, which is as long as he can have them.
class CharacterCustomStackUI : public CharacterCustomUIBase {
public:
    Ref<CharacterCustomStackObject> _objPrefab;
    Ref<Object> _stackObjParent;
    FIELDS(CharacterCustomStackUI, _objPrefab, _stackObjParent)

    int MaxStack() const { return SaturatingCast(_maxValue); }
    void Init() override;
    void AddValue(float amount) override { SetValue(static_cast<float>(_curStack) + std::trunc(amount)); }
    void SetValue(float value) override;
    void SetMaxValue(float maxValue) override;
    bool IsGetMaxStack() const override { return _curStack == MaxStack(); }

protected:
    int _curStack = 0;

private:
    void UpdateStackUI();

    std::vector<Ref<CharacterCustomStackObject>> _stackObjList;
};

// A row of stacks with a glow for each three that can be spent.
class SummerZazizCustomUI final : public CharacterCustomStackUI {
public:
    std::vector<Ref<Object>> _activeStackUseEffect;
    FIELDS(SummerZazizCustomUI, _activeStackUseEffect)

    void SetValue(float value) override;
};
