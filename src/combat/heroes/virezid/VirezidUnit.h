#pragma once

#include "combat/heroes/kit/HeroUnit.h"

#include <deque>

// Virezid fights with copies of herself, her egos. Another skill that is pressed while one plays is taken up
// by a body from her pool, which the player controls from then on; the one before finishes its skill, fades
// and goes to the back of the pool. To everybody else the hero is the body under control, This(), and that
// one carries her stats, buffs and cooldowns.
//
// Her special is paid from a count that her other skills fill, and grows with the stacks of her passive. With
// her active B she vanishes into its projectile, and comes out where that ends.
class VirezidUnit final : public HeroUnit {
public:
    VirezidUnit() { _paysForEveryStep = true; }

    using HeroUnit::This;
    AIModule& This() override;
    int Index() const override { return Master()._index; }
    void SetIndex(int index) override { Master()._index = index; }
    // For all her bodies.
    void SetUnitTimeScale(float scale) override;
    // For this one alone.
    void BaseUnitTimeScale(float scale) { HeroUnit::SetUnitTimeScale(scale); }
    void OnSelectEvent() override;
    bool Combo() const override { return IsEgo || HeroUnit::Combo(); }
    void TeleportNaveCheck(glm::vec3 position) override;

    void CustomUnitEvent(const std::string& arg) override;
    void CustomUnitEvent(const std::string& arg, Transform& node) override;

    // What an ego gains or loses is the hero's.
    void UpdateHp(float addValue) override;
    void DpChange(float value) override;
    Buff* AddBuff(const BuffRequest& request) override;
    void Death() override;

    int EgosLeft() const { return static_cast<int>(_egoData->EgosPool.size()); }
    int SpecialCount() const { return _egoData->SpecialCount; }
    void AddSkillCount(int count);

    OPTIONAL_FIELDS(VirezidUnit, _specialPivot)

private:
    // What all her bodies share.
    struct EgoData {
        Ref<VirezidUnit> Master;  // the one that made the others
        Ref<VirezidUnit> Select;
        std::vector<Ref<VirezidUnit>> Bodies;
        std::deque<Ref<VirezidUnit>> EgosPool;
        std::shared_ptr<BaseCustomBuff> PassiveBuff;
        int SpecialCount = 0;
    };

    VirezidUnit& Master() const;
    void PassiveInit() override;
    void EgoInit();
    int EgoCount() const;
    void MakeEgo(int number);

    bool ComboInputEvent(CharacterState slot) override { return ActiveEgo(slot); }
    void SameSkillInput(CharacterState slot) override;
    bool ActiveEgo(CharacterState slot);
    void TakeOverFrom(VirezidUnit& before);
    bool FacesAim() const;
    void ChangeCheck() override;
    void HideDissolve() override;
    void ReturnToPool();
    void ShowEgosLeft();

    bool CanStartWalking() const override { return GetHitState() == HitState::None; }
    void BuffUpdate() override;
    void StatUpdate() override;
    void StatDeathEvent() override;

    bool CustomCheck(CharacterState slot) override;
    bool MayDraw(CharacterState slot, bool attacksToo) const override;
    bool CanPaySpecial() const { return SpecialCount() >= _specialSkillLocalCount; }
    void PayForStep(CharacterState slot, float costDp, const Skill_TableData& row, int prograss) override;
    void SkillDpChange(CharacterState slot, float costDp, int prograss) override;
    int SpecialCountOf(CharacterState slot) const;
    void ShowShards() const;
    std::string StepAnimation(SkillData& skill, const Skill_TableData& row) override;
    float GetLocalMultiply(SkillData& skill, AIModule& target) override;

    void PointCameraAt(Object* pivot);

    Ref<Object> _specialPivot;  // with it, the camera follows nothing else
    std::shared_ptr<EgoData> _egoData;
    int _specialSkillMaxCount = 0;     // specials that she can save up
    int _specialSkillLocalCount = 0;   // what one costs
    float _specialSkillBuffValue = 0;  // its share of more damage for each stack
    bool _isRiding = false;
};
