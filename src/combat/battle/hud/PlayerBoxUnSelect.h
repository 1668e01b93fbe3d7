#pragma once

#include "combat/battle/hud/PlayerBoxBase.h"
#include "engine/ui/PointerEvents.h"

#include <string>

class GradientEffect;
class KeyHint;
class SkillData;
class Slider;

// The small box of one hero of a team. Holding it aims his entrance, and letting go swaps him in; it shows
// how long that has to wait, whether his special skill is ready, and that he has fallen.
class PlayerBoxUnSelect final : public PlayerBoxBase, public PointerDownHandler, public PointerUpHandler {
public:
    Ref<ExImage> _characterIcon;
    Ref<Slider> _hitPoint;
    Ref<ExTMPUI> _coolTime;
    Ref<Object> _coolTimeDim;
    Ref<Object> _deathDim;
    Ref<Object> _unSelect;         // he can't be swapped in now
    Ref<Object> _swapActiveArrow;  // he is the selected hero
    Ref<Object> _specialIcon;
    FIELDS(PlayerBoxUnSelect, _characterIcon, _hitPoint, _coolTime, _coolTimeDim, _deathDim, _unSelect,
           _swapActiveArrow, _specialIcon)
    Ref<KeyHint> _keyHint;
    Ref<GradientEffect> _deathEffect;
    Ref<Slider> _doryeokPoint;
    Ref<Slider> _swapPoint;
    OPTIONAL_FIELDS(PlayerBoxUnSelect, _keyHint, _deathEffect, _doryeokPoint, _swapPoint)

    // The swap cooldown that it shows; -1 for none.
    int Index() const { return _index; }
    void SetIndex(int index);

    bool ImportPlayer(AIModule& hero) override;
    // In the arena it only shows him.
    void ImportPvpPlayer(AIModule& hero);
    void DisposePlayer() override;
    void Select(bool isSelected);
    void ShowKey();
    // How near the hero is to his next entrance.
    void SwapPointUpdate(float weight);

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;

protected:
    void HitPointUpdate(float weight) override;
    void DeltaPointUpdate(float weight) override;

private:
    void BindPortrait(AIModule& hero);
    void FollowSpecialSkill(const AIModule& hero);
    void ShowSwapSkill(bool canSwap);
    void CoolTimeStart(const std::string& seconds);
    void CoolTimePrograss(const std::string& seconds);
    void CoolTimeEnd();
    void DeathEvent() { ShowDeath(true); }
    void ShowDeath(bool isDead);

    int _index = -1;
    bool _isSelect = false;
    bool _isDeath = false;
    bool _isAiming = false;  // the pointer that holds the box has begun a swap
    Ref<SkillData> _specialSkill;
};
