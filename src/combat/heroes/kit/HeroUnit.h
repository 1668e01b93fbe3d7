#pragma once

#include "combat/heroes/kit/HeroArgs.h"
#include "combat/skills/SkillData.h"
#include "combat/units/AIUnit.h"

class CharacterCustomUIBase;
class SkillButton;

// What units with mechanics of their own have in common. It changes nothing of AIUnit; it only knows the way
// to what most of them need: their rows' numbers, their team, buffs by name, their particles and buttons.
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

protected:
    bool IsAwaken() const { return Breakthrough >= 6; }
    HitArgs ArgsOf(CharacterState slot, int step = 0, int hit = 0) const;
    BreakthroughArgs BreakthroughRow() const { return BreakthroughArgs(UnitKey()); }
    // None for an empty slot.
    std::shared_ptr<SkillInfo> SkillInfoOf(CharacterState slot) const;
    // Lets the hero scale the volume and damage of one hit of a skill's first step, or of all its hits. None
    // for an empty slot.
    SkillData::SkillCustomData* ChargeHit(CharacterState slot, std::optional<int> hit);

    // As strong and as long as the skill in the slot makes it.
    Buff* GiveBuff(AIModule& target, const Buff_TableData* row, CharacterState slot);

    // A set of particles of its model; none when that has no such set.
    Transform* ShowParticle(const std::string& key);
    void HideParticle(const std::string& key);
    // Makes it so many times as large, for good.
    void ScaleParticle(const std::string& key, float factor);
    // None unless it is played outside PvP.
    SkillButton* OwnSkillButton(CharacterState slot) const;
    // Its gauge on the HUD, which is looked for while it is played and then kept. None in PvP.
    template <class Gauge>
    Gauge* CustomUI() {
        return dynamic_cast<Gauge*>(FindCustomUI());
    }
    // Opens that gauge, as a hero does when it is selected, and moves it. Both do nothing without one.
    void ShowGauge(float maxValue, float value);
    void UpdateGauge(float value);

    // For a skill that is held: while the computer drives the hero, it keeps walking. It runs until stopped.
    Routine AiMoveCheck();
    // One frame's turn, while the computer drives the hero and the player doesn't aim.
    void TurnTowardsTarget();

private:
    CharacterCustomUIBase* FindCustomUI();
    void WalkOn();

    Ref<CharacterCustomUIBase> _customUI;
};
