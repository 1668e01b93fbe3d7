#pragma once

#include "combat/heroes/kit/HeroArgs.h"
#include "combat/skills/SkillData.h"
#include "combat/units/AIUnit.h"

class CharacterCustomUIBase;
class SkillButton;

// What units with mechanics of their own have in common. It fights as any AIUnit does, and knows the way to
// what most of them need: their rows' numbers, their team, buffs by name, their buttons and their gauge.
//
// A hero has no loop of its own. It overrides hooks, starts routines, and is told of its animations' moments
// by name, through CustomUnitEvent. PassiveInit is the last step of Init and runs once, so a hero reads its
// numbers there; what belongs to one life or one visit to the field is reset when it is shown or hidden.
// Skill1 is its normal attack, Skill2 and Skill3 are its active skills A and B, and Skill4 is its special.
class HeroUnit : public AIUnit {
public:
    // Those of its side, without other bodies of heroes.
    std::vector<AIModule*> GetMyTeamList(bool includeMe) const;
    // None when its side has no such hero.
    AIModule* FindTeamMate(std::string_view tableKey) const;
    // A name that the table doesn't know is reported.
    static const Buff_TableData* BuffRow(std::string_view tid);
    // Those that take part in the fight, each once.
    static std::vector<AIModule*> UnitsAmong(const std::vector<Collider*>& colliders);
    // Resolves a hit of a skill's first step where something of the hero's stands: a ring, an orb, a thorn.
    void StrikeFrom(CharacterState slot, int hitIndex, const HitOrigin& place, int eventIndex = -1);

protected:
    static bool IsActiveAOrB(CharacterState slot) {
        return slot == CharacterState::Skill2 || slot == CharacterState::Skill3;
    }
    bool IsAwaken() const { return Breakthrough >= 6; }

    void PayForStep(CharacterState slot, float costDp, const Skill_TableData& row, int prograss) override;
    bool _paysForEveryStep = false;  // in DP, and then only hits charge the time stop
    HitArgs ArgsOf(CharacterState slot, int step = 0, int hit = 0) const;
    BreakthroughArgs BreakthroughRow() const { return BreakthroughArgs(UnitKey()); }
    // None for an empty slot.
    std::shared_ptr<SkillInfo> SkillInfoOf(CharacterState slot) const;
    // Lets the hero scale the volume and damage of one hit of a skill's first step, or of all its hits. None
    // for an empty slot.
    SkillData::SkillCustomData* ChargeHit(CharacterState slot, std::optional<int> hit);

    // As strong and as long as the skill in the slot makes it.
    Buff* GiveBuff(AIModule& target, const Buff_TableData* row, CharacterState slot);
    // For a hero that chooses its passive buff by itself. Gives the buff's script, if it has one.
    std::shared_ptr<BaseCustomBuff> AddNamedPassive(const std::string& name);
    // To the others of its side.
    void GiveTeamDp(float dp) const;

    // Makes a set of particles of its model so many times as large, for good.
    void ScaleParticle(const std::string& key, float factor);
    // None unless it is played outside PvP.
    SkillButton* OwnSkillButton(CharacterState slot) const;
    // Veils that button, and shows on it what its skill costs now.
    void DimButton(CharacterState slot, bool dimmed) const;
    void ShowSkillCost(CharacterState slot) const;
    // Its gauge on the HUD, which is looked for while it is played and then kept. None in PvP.
    template <class Gauge>
    Gauge* CustomUI() {
        return dynamic_cast<Gauge*>(FindCustomUI());
    }
    // Opens that gauge, as a hero does when it is selected, and moves it. Both do nothing without one.
    void ShowGauge(float maxValue, float value);
    void UpdateGauge(float value);
    // The same for one that counts.
    void ShowGauge(int maxCount, int count) {
        ShowGauge(static_cast<float>(maxCount), static_cast<float>(count));
    }
    void UpdateGauge(int count) { UpdateGauge(static_cast<float>(count)); }

    // For a skill that is held: while the computer drives the hero, it keeps walking. It runs until stopped.
    Routine AiMoveCheck();
    // One frame's turn, while the computer drives the hero and the player doesn't aim.
    void TurnTowardsTarget();

private:
    CharacterCustomUIBase* FindCustomUI();
    void WalkOn();

    Ref<CharacterCustomUIBase> _customUI;
};
