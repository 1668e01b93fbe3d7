#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

class ExTMPUI;
class Slider;

// How much life a boss has left, as a bar and in numbers.
class BossHealth final : public Component {
public:
    void Show(int current, int max);

    FIELDS(BossHealth, _hpSlider, _curHpTMP, _maxHpTMP)

private:
    Ref<Slider> _hpSlider;
    Ref<ExTMPUI> _curHpTMP;
    Ref<ExTMPUI> _maxHpTMP;
};
