/*
 * Switches on the first `count` objects of an array and the rest off, so a count above its size
 * lights all and zero none.
 */
#include "combat/battle/hud/gauges/SimpleStackCustomUI.h"

#include "engine/ui/Canvas.h"
#include "ui/widgets/ExTMPUI.h"

void SimpleStackCustomUI::SetCount(int count) {
    for (int i = 0; Object * light : _activeArray) light->SetActive(i++ < count);
}

void SimpleStackCustomUI::SetMaxCount(int count) {
    for (int i = 0; Object * frame : _activeParentArray) frame->SetActive(i++ < count);
    _canvasGroup->alpha = 1;
}

void ZuvuzerCustomGaugeUI::SetCount(int count) {
    SimpleStackCustomUI::SetCount(count);
    // The maximum comes from the last SetMaxCount, which therefore has to be called first.
    _activeEffect->SetActive(count == _maxCount);
    _currentTmp->SetText(std::to_string(count));
}

void ZuvuzerCustomGaugeUI::SetMaxCount(int count) {
    SimpleStackCustomUI::SetMaxCount(count);
    _maxCount = count;
    _currentTmp->SetText(std::to_string(count));
    _maxTmp->SetText(std::to_string(count));
}
