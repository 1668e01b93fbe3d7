#pragma once

#include "combat/heroes/kit/HeroPool.h"
#include "combat/heroes/mechanics/PressSkillUnit.h"
#include "combat/heroes/vodidere/VodidereBubble.h"

// Vodidere is a healer. Her active A heals the whole team and leaves a bubble on each, and the computer uses
// it as soon as anybody needs it. Her normal attack opens whirlpools: each makes her stronger while it lasts,
// and strikes once more whenever her active B, which is held, sweeps over it.
class VodidereUnit final : public NoCastPresesSkillUnit {
public:
    // A whirlpool opens, and closes.
    void ActiveNormalObject();
    void UnActiveNormalObject();
    void DisposeBubble(VodidereBubble& bubble) { _bubbles.Return(bubble); }

    void CustomUnitEvent(const std::string& arg) override;
    std::vector<AIModule*> CheckOnHit(const HitQuery& query) override;
    void OnEnabled() override;

    OPTIONAL_FIELDS(VodidereUnit, _bubble)
    OPERATIONS(VodidereUnit, ActiveNormalObject, UnActiveNormalObject)

private:
    void PassiveInit() override;
    void ApplyBreakthroughs();
    void Reset() override;
    float GetLocalMultiply(SkillData& skill, AIModule& target) override;
    void NoCastSkillActive(CharacterState slot, SkillData& skill) override;
    void NoCastSkillStateChangeEvent(CharacterState slot) override;
    std::optional<CharacterState> SkillBeforeDraw() override { return CheckHeal(); }

    void Heal();
    bool IsAnybodyHurt() const;
    // The slot of her heal, if that is ready and needed.
    std::optional<CharacterState> CheckHeal() const;
    Routine HealChecker();
    void CheckNeedHeal();
    Routine ActiveAAuto();

    Ref<VodidereBubble> _bubble;
    HeroPool<VodidereBubble> _bubbles;

    std::shared_ptr<SkillData> _activeA, _activeB;
    std::shared_ptr<BaseCustomBuff> _passiveBuff;  // it counts the whirlpools
    float _buffDamage = 0.03f;                     // more damage for each
    // In place of that, the factors of her special and her active B, from these breakthroughs on.
    float _awaken3Value = 1;
    float _awaken6Value = 1;

    RoutineSlot _healChecker, _activeAAuto;
};
