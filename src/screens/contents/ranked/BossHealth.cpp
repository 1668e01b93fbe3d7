/*
 * Turns itself on and shows a boss's health as a bar and as two whole numbers with digit grouping.
 */
#include "screens/contents/ranked/BossHealth.h"

#include "engine/base/Format.h"
#include "engine/ui/Slider.h"
#include "ui/widgets/ExTMPUI.h"

void BossHealth::Show(int current, int max) {
    SetActive(true);
    _hpSlider->SetMax(static_cast<float>(max));
    _hpSlider->SetValue(static_cast<float>(current));
    _curHpTMP->SetText(ToText(current, "N0"));
    _maxHpTMP->SetText(ToText(max, "N0"));
}
