#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <vector>

class Buff;
class ExImage;
class RectTransform;
class Text;

// The icon of one buff, over which a shadow grows as the buff's time goes by.
class BuffDisplayBase : public Component {
public:
    Ref<Object> _buffObj;  // its look for a buff, and for a debuff
    Ref<Object> _deBuffObj;
    FIELDS(BuffDisplayBase, _buffObj, _deBuffObj)
    Ref<Object> _dim;
    OPTIONAL_FIELDS(BuffDisplayBase, _dim)

    void Initialize(Buff& buff);
    void Dispose();

    void OnEnabled() override;

protected:
    virtual void SubInitialize(const Buff& /*buff*/, Object& /*look*/) {}
    // Ten times in a real second.
    virtual void Refresh(const Buff& buff);

private:
    Routine DisplayRoutine();

    Ref<Buff> _buff;
    RoutineSlot _display;
};

// An icon in the world.
class BuffSprite final : public BuffDisplayBase {};

// An icon on a screen, with the buff's picture and its stacks. The shadow is the first child of each look.
class BuffUI final : public BuffDisplayBase {
public:
    float _maxSize = 40;  // of the shadow
    std::vector<Ref<ExImage>> _buffIcons;
    FIELDS(BuffUI, _maxSize, _buffIcons)
    Ref<Text> _count;
    OPTIONAL_FIELDS(BuffUI, _count)

protected:
    void SubInitialize(const Buff& buff, Object& look) override;
    void Refresh(const Buff& buff) override;

private:
    Ref<RectTransform> _targetRect;
};
