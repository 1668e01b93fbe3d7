#pragma once

#include "combat/battle/hud/gauges/CharacterCustomUIBase.h"

#include <vector>

class CanvasGroup;
class ExTMPUI;

// A hero's resource as a few fixed slots. It takes SetMaxCount and then SetCount in place of values.
class SimpleStackCustomUI : public CharacterCustomUIBase {
public:
    Ref<CanvasGroup> _canvasGroup;
    std::vector<Ref<Object>> _activeArray;        // the light of each slot
    std::vector<Ref<Object>> _activeParentArray;  // and its frame
    FIELDS(SimpleStackCustomUI, _canvasGroup, _activeArray, _activeParentArray)

    virtual void SetCount(int count);
    // The lights stay as they are.
    virtual void SetMaxCount(int count);
};

// Slots with their count in numbers, and a glow when all are lit.
class ZuvuzerCustomGaugeUI final : public SimpleStackCustomUI {
public:
    Ref<Object> _activeEffect;
    Ref<ExTMPUI> _maxTmp;
    Ref<ExTMPUI> _currentTmp;
    FIELDS(ZuvuzerCustomGaugeUI, _activeEffect, _maxTmp, _currentTmp)

    void SetCount(int count) override;
    void SetMaxCount(int count) override;

private:
    int _maxCount = 0;
};
