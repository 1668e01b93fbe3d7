#pragma once

#include "combat/battle/hud/PlayerBoxBase.h"

class Slider;

// The box of a boss. A second bar behind its hit points trails after a burst of damage.
class PlayerBoxBoss final : public PlayerBoxBase {
public:
    Ref<Slider> _bossHPPoint;
    Ref<Slider> _bossHPBackground;
    Ref<Slider> _bossDPPoint;
    FIELDS(PlayerBoxBoss, _bossHPPoint, _bossHPBackground, _bossDPPoint)

    // Leaves the box hidden, and the boss in no team.
    bool ImportPlayer(AIModule& boss) override;
    // It goes on following its boss.
    void CloseBox() { SetActive(false); }

    void OnEnabled() override;

protected:
    void HitPointUpdate(float weight) override;
    void DeltaPointUpdate(float weight) override;
    void LevelUpdate(int level) override;

private:
    Routine HitPointBackgroundRoutine();

    RoutineSlot _hitPointBackgroundUpdateRoutine;
};
