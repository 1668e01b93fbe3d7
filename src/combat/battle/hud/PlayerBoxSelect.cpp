/*
 * Pushes the hero's weights into the sliders of the large box; a DP change also rewrites both
 * numbers, which are read from the hero himself and not from the weight.
 */
#include "combat/battle/hud/PlayerBoxSelect.h"

#include "combat/units/AIModule.h"
#include "engine/base/Numbers.h"
#include "engine/ui/Slider.h"
#include "ui/widgets/ExTMPUI.h"

void PlayerBoxSelect::HitPointUpdate(float weight) { _hitPoint->SetValue(weight); }

void PlayerBoxSelect::DeltaPointUpdate(float weight) {
    _doryeokPoint->SetValue(weight);
    SelectDPTextChange(SaturatingCast(_aiModule->CurrentDp()), SaturatingCast(_aiModule->MaxDp()));
}

void PlayerBoxSelect::SelectDPTextChange(int current, int max) {
    _currentDpText->SetText(std::to_string(current));
    _maxDpText->SetText(std::to_string(max));
}
