#pragma once

#include "combat/heroes/mechanics/NoCastUnit.h"

class ZuvuzeNormalProjectile;

// Zuvuze throws blades that cut whatever they pass. Those of her normal attack wait at the end of their way
// until she calls them back. Her active A needs no cast and has charges, which her normal attack gives back;
// after so many single blades it is a whole volley. The computer fires it along with her other attacks.
class ZuvuzeUnit final : public NoCastUnit {
public:
    // Her blades keep these: the side from which the next one starts, and how many have counted so far.
    int ActiveIndex = 0;
    int ActiveCount = 0;

    // A blade has touched an enemy.
    struct Cut {
        AIModule* unit = nullptr;
        AIFindType findType = AIFindType::None;
        glm::vec3 position{0};
        int prograss = 0;
        int hit = 0;
        bool useHitSound = true;
    };
    void NormalDamage(const Cut& cut) { ApplyCut(CharacterState::Skill1, cut, {}); }
    void ActiveADamage1(const Cut& cut) { ApplyCut(CharacterState::Skill2, cut, {}); }
    void ActiveADamage2(const Cut& cut) { ApplyCut(CharacterState::Skill2, cut, _customDamageData); }
    void SpecialCoolTimeDiscount();

    // The blades that wait to be called back.
    void AddNormalProjectile(ZuvuzeNormalProjectile& projectile);
    void RemoveNormalProjectile(const ZuvuzeNormalProjectile& projectile);

    void OnSelectEvent() override;
    void CustomUnitEvent(const std::string& arg) override;
    using NoCastUnit::AnimationAttackActiveEvent;
    int AnimationAttackActiveEvent(SkillData& skill, int prograssIndex, int hitIndex,
                                   const AttackEvent& event) override;

private:
    void PassiveInit() override;
    void NoCastSkillActive(CharacterState slot, SkillData& skill) override;
    bool GivesCharge(int normalStep) const;
    void ApplyCut(CharacterState slot, const Cut& cut, const CustomDamageData& custom);

    int _powerIndex = 9;                 // the count at which the volley comes
    float _specialCoolTimeDiscount = 0;  // a share of the full cooldown
    CustomDamageData _customDamageData;  // of the volley
    std::vector<Ref<ZuvuzeNormalProjectile>> _normalProjectiles;
};
