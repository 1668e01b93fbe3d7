#pragma once

#include "combat/battle/hud/PlayerBoxBase.h"

class Slider;

// The large box of the hero whom the player drives.
class PlayerBoxSelect final : public PlayerBoxBase {
public:
    Ref<Slider> _hitPoint;
    Ref<Slider> _doryeokPoint;
    Ref<ExTMPUI> _currentDpText;
    Ref<ExTMPUI> _maxDpText;
    FIELDS(PlayerBoxSelect, _hitPoint, _doryeokPoint, _currentDpText, _maxDpText)

    void SelectDPTextChange(int current, int max);

protected:
    void HitPointUpdate(float weight) override;
    void DeltaPointUpdate(float weight) override;
};
