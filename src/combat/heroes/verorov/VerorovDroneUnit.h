#pragma once

#include "combat/units/AISkillUser.h"

class VerorovUnit;

// What Verorov's two drones have in common. A drone has no body, mind or stats of its own: it hovers where
// the hero that it follows stands, strikes with rows of Verorov's skills and with her stats, and can't be
// hurt. While it is out it attacks on two timers, and ordering its Skill3 sets off its great attack.
//
// Its buffs only add their rows' multipliers to those of its hits.
class VerorovDroneUnit : public AISkillUser {
public:
    // After each attack of the quick timer and of the slow one, with whether it counts for her gauge.
    Event<bool> OnHit, OnSkillHit;
    float NormalCooltimeMultiplier = 1;
    float ActiveACooltimeMultiplier = 1;

    void Init() override;
    // After Init.
    virtual void SummonInit(::VerorovUnit& hero);
    ::VerorovUnit* VerorovUnit() const;
    AIModule* FollowTarget() const { return _followTarget; }
    void SetFollowTarget(AIModule* target) { _followTarget = target; }
    float NormalCooltime() const { return _normalCooltime * NormalCooltimeMultiplier; }
    float ActiveACooltime() const { return _activeACooltime * ActiveACooltimeMultiplier; }
    float BuffMultiplier() const;
    // The time of the hero that it follows.
    float FollowedDeltaTime() const;

    // One of the same row is replaced. The answer is always none.
    Buff* AddBuff(const BuffRequest& request) override;
    void EndBuff(std::string_view buffTid) override;
    // One that isn't out takes no orders: it would never end their animation.
    void SkillSelectAndActive(CharacterState slot, bool force) override;
    std::shared_ptr<AudioClip> GetHitAudioClip(const std::string& key) const override;

    void OnFrame() override;
    void OnLateFrame() override { Follow(); }
    void OnDestroyed() override;

    OPTIONAL_FIELDS(VerorovDroneUnit, _normalCooltime, _activeACooltime)

protected:
    // The two timers. One that has run out waits until the drone can attack.
    struct Timers {
        float normal = 0;
        float activeA = 0;
    };
    // They stand still once the battle is over.
    void Advance(Timers& timers) const;

    void ActiveEvent(bool active) override;
    float HitMultiplier(const Hit& hit) override;
    void AllWithMoveSame(bool force, SkillData& skill) override;

    // None without the hero.
    std::shared_ptr<SkillData> HeroSkill(CharacterState slot) const;
    // Whether she gives her order as she leaps into the fight; then the rows of that skill count.
    bool IsSwapOrder() const;
    // Resolves a hit of the first step of a skill where it hovers, and says whether that struck anybody.
    bool Strike(SkillData* skill, int hitIndex);
    void PlayHeroSound(std::string_view hitKey) const;

private:
    void Follow();
    void ShareWithHero();
    void BuffUpdate();

    float _normalCooltime = 1;
    float _activeACooltime = 10;

    Ref<::VerorovUnit> _verorovUnit;
    Ref<AIModule> _followTarget;
    OrderedMap<std::string, std::shared_ptr<Buff>> _buffDic;  // by their rows
};
