#pragma once

#include "combat/projectiles/ProjectileBase.h"

// The ring of fire that Zaziz's special lays around a hero. It is never shot: she keeps it, shows it, and
// tells it when to strike.
class SummerZazizSpecialProjectile final : public ProjectileBase {
public:
    void Active(bool isActive);
    bool IsActive() const { return _isActive; }
    // It strikes with her special, and moves to her.
    void SetShooter(AIModule& character);
    // From now on it stays with this unit, or where that was last.
    void SetParent(const AIModule& character);
    std::vector<AIModule*> GetDamagedCharacterList() const;

    void OnFrame() override;

private:
    void DisableEvent() override { _isActive = false; }

    bool _isActive = false;
    Ref<Object> _flowTarget;
};
