#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

class Animator;
class ExTMPUI;

// Counts the player's hits in a row. A pause breaks the chain; the longer it gets, the hotter its colour.
class CombatComboLink final : public Component {
public:
    Ref<Object> _comboObj;
    Ref<ExTMPUI> _comboTmp;
    Ref<ExTMPUI> _comboCount;
    Ref<Animator> _comboAnimator;
    float _comboTime = 2;  // seconds without a hit that end a chain
    FIELDS(CombatComboLink, _comboObj, _comboTmp, _comboCount, _comboAnimator, _comboTime)

    void AddCombo(int count);

    void OnFrame() override;

private:
    void SetComboColor();

    float _localComboTime = 0;
    int _combo = 0;
};
