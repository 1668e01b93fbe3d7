#pragma once

#include "core/pools/ObjectPool.h"
#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"

class AIModule;
class Buff;
class BuffDisplayBase;

// A row with an icon for each buff that acts on one unit and has a picture.
class BuffDisplayGroupBase : public Component {
public:
    Ref<BuffDisplayBase> originBuffSprite;  // stays hidden; its copies stand beside it
    FIELDS(BuffDisplayGroupBase, originBuffSprite)

    // Also for another unit than before.
    void Init(AIModule& unit);

protected:
    virtual void Sort() {}

    OrderedMap<const Buff*, Ref<BuffDisplayBase>> _displayBuffUIs;

private:
    void AddBuffEvent(Buff& buff);
    void RemoveBuffEvent(Buff& buff);
    void BuffOptionSwitchEvent(Buff& buff);
    void PutAway(BuffDisplayBase& icon);

    Ref<AIModule> _aiModule;
    ObjectPool<BuffDisplayBase> _buffUIPool;
};

// A row on a screen, which a layout group arranges.
class BuffUIGroup final : public BuffDisplayGroupBase {};

// A row in the world. Icons for which it has no room wait until earlier ones go.
class BuffSpriteGroup final : public BuffDisplayGroupBase {
public:
    int _displayMaxCount = 7;
    float _startSize = 1.28f;  // how far left of the middle it begins
    float _cellSize = 0.35f;
    float _gapSize = 0.1f;
    FIELDS(BuffSpriteGroup, _displayMaxCount, _startSize, _cellSize, _gapSize)

    // Places its own children as it would place icons.
    void TestSort();
    OPTIONAL_OPERATIONS(BuffSpriteGroup, TestSort)

protected:
    void Sort() override;

private:
    void Place(Object& icon, int index) const;
};
