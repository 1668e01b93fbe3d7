#pragma once

#include "combat/units/AIUnit.h"

#include <array>
#include <map>
#include <set>

// A monster that stands still and has all skills of a hero tried on it. Each must do what its hit rows say:
// hurt, heal, and give every buff that isn't left to chance. What rows can't tell stands in the two tables of
// Examiner.cpp.
//
// It knows which skill each blow is from, so what lingers of one skill doesn't count for the next.
class Examiner : public AIUnit {
public:
    // What a skill was seen to do, in words, or the id of a buff that it put on its hero or the examiner.
    using Effects = std::set<std::string>;

    Examiner() { _playState = PlayState::Monster; }

    static Examiner& Bring(AIModule& hero);
    // Full DP and no cooldowns.
    static void MakeReady(AIModule& hero);

    // All that a button can stand for, which is every skill but the swap skill.
    void TryButtons();
    // Takes note from `start` on, until the skill is over and its shots have arrived.
    void Watch(CharacterState slot, const std::function<void()>& start);
    void ExpectEveryEffect();

    // For bringing a skill about.
    AIModule& Hero() const { return _hero->This(); }
    void Tap(CharacterState slot) const;

    float HitFromOther(const Hit& hit) override;
    void OnFrame() override;

private:
    using Slots = std::array<CharacterState, 3>;

    Slots SlotsOnButtons() const;
    bool IsProven(CharacterState slot) const;
    void TryButton(const SkillData& skill, float distance);
    void BringAbout(const SkillData& skill);
    void NoteBuff(Buff& buff);

    Ref<AIModule> _hero;
    glm::vec3 _post{0};
    std::map<CharacterState, Effects> _seen;

    CharacterState _watched = CharacterState::None;
    float _lastHitPoints = 0;
    glm::vec3 _startPosition{0};
    Slots _startSlots{};
};
