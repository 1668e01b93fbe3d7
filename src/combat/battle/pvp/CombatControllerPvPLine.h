#pragma once

#include "combat/battle/pvp/CombatControllerPvP.h"

// A battle of the arena in which each hero has a line of his own, and there are no supporters. The number
// keys take the camera to the player's heroes.
class CombatControllerPvPLine final : public CombatControllerPvP {
public:
    std::vector<Ref<Object>> _lineObjs;
    FIELDS(CombatControllerPvPLine, _lineObjs)

    void OnCreated() override;
    void OnFrame() override;

    // Whether the line has ever been shown.
    bool IsActiveLine(int index) const override { return _activatedLines.Contains(index); }
    void SetActiveLine(int index, bool isActive);
    // Hides all lines.
    void SetupLine();
    static bool IsAttackable(int attackerLine, int targetLine) { return attackerLine == targetLine; }
    // The hero at a place of a side, or none.
    AIModule* GetAiModule(int index, bool isEnemy) const;
    void FocusCharacter(int index);
    OPTIONAL_OPERATIONS(CombatControllerPvPLine, FocusCharacter, SetupLine)

protected:
    bool HasLines() const override { return true; }
    void PrepareHero(AIModule& hero, const SarnInfo& record) override;
    void FinishHero(AIModule& hero) override;

private:
    OrderedSet<int> _activatedLines;
};
