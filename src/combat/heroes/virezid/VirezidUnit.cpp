/*
 * These are the rules of her skills, on top of the change of bodies. Skill4 is paid from
 * SpecialCount instead of dp: PayForStep fills the count from other skills, SkillDpChange takes
 * the cost off, and AddSkillCount redraws the button after both. The count lies in the shared
 * EgoData and so outlasts a change of body. The events "activeB_start" and "activeB_end" fade her
 * out and in again, with _isRiding to join the two.
 */
#include "combat/heroes/virezid/VirezidUnit.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/SkillButton.h"
#include "combat/skills/BaseCustomBuff.h"
#include "combat/units/UnitHelpers.h"
#include "core/Consts.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "tables/battle/SkillRows.h"

#include <fmt/format.h>

void VirezidUnit::PassiveInit() {
    const HitArgs special = ArgsOf(CharacterState::Skill4, 0, 1);
    _specialSkillMaxCount = SaturatingCast(special.Custom(0));
    _specialSkillLocalCount = SaturatingCast(special.Custom(1));
    _specialSkillBuffValue = special.Custom(2);
    if (_specialPivot) SelectPivot = CameraBasicPivot = CameraNeckPivot = _specialPivot;
    // A copy gets her buffs when it takes over.
    if (IsCopyObj) return;
    EgoInit();
    // Comes after EgoInit, which creates the _egoData that is written to here.
    _egoData->PassiveBuff = AddPassiveBuffs();
}

bool VirezidUnit::CustomCheck(CharacterState slot) {
    return slot != CharacterState::Skill4 || CanPaySpecial();
}

bool VirezidUnit::MayDraw(CharacterState slot, bool) const {
    return slot != CharacterState::Skill4 || CanPaySpecial();
}

void VirezidUnit::PayForStep(CharacterState slot, float costDp, const Skill_TableData& row, int prograss) {
    HeroUnit::PayForStep(slot, costDp, row, prograss);
    // This runs for every step of a skill, but only the first one fills the count, so a skill of
    // three steps pays in once.
    if (prograss == 0) AddSkillCount(SpecialCountOf(slot));
    if (slot == CharacterState::Skill4 && _egoData->PassiveBuff) _egoData->PassiveBuff->SetCustomBool(true);
}

void VirezidUnit::SkillDpChange(CharacterState slot, float costDp, int) {
    if (slot == CharacterState::Skill4)
        AddSkillCount(-_specialSkillLocalCount);
    else
        DpChange(-costDp);
}

// Skill4 falls under the default and gives 0, so a special never refills its own cost.
int VirezidUnit::SpecialCountOf(CharacterState slot) const {
    switch (slot) {
        case CharacterState::Skill2: return Breakthrough >= 7 ? 2 : 1;
        case CharacterState::Skill3: return Breakthrough >= 4 ? 2 : 1;
        case CharacterState::Skill6: return Breakthrough >= 7 ? 5 : 2;
        default: return 0;
    }
}

void VirezidUnit::AddSkillCount(int count) {
    // The count is capped above only. With a cost of 4 and room for 3 specials the cap is 12, so
    // 11 + 2 gives 12. Costs arrive as negative counts, and CustomCheck and MayDraw refuse Skill4
    // while the count is below its cost.
    _egoData->SpecialCount =
        std::min(SpecialCount() + count, _specialSkillLocalCount * _specialSkillMaxCount);
    ShowShards();
}

void VirezidUnit::ShowShards() const {
    SkillButton* button = OwnSkillButton(CharacterState::Skill4);
    if (!button) return;
    button->MpDimSwitch(!CanPaySpecial());
    button->ShowGathered(SpecialCount(), _specialSkillLocalCount * _specialSkillMaxCount);
}

std::string VirezidUnit::StepAnimation(SkillData& skill, const Skill_TableData& row) {
    // The number is padded to two digits: a draw of 3 gives the tid followed by "-03".
    return skill.Slot == CharacterState::Skill4 ? fmt::format("{}-{:02}", row.tid, Random::Range(1, 4))
                                                : row.tid;
}

float VirezidUnit::GetLocalMultiply(SkillData& skill, AIModule&) {
    const auto& passive = _egoData->PassiveBuff;
    // With a value of 0.1 and 3 stacks the special deals 1.3 times the cached multiplier; other
    // skills get that multiplier unchanged.
    if (skill.Slot != CharacterState::Skill4 || !passive) return _cacheMultiply;
    return _cacheMultiply *
           (1 + _specialSkillBuffValue * static_cast<float>(passive->CurrentReiterationCount()));
}

void VirezidUnit::CustomUnitEvent(const std::string& arg, Transform& node) {
    // Only the start needs the node, for the camera; other events go on to the version without
    // one.
    if (arg != "activeB_start") return CustomUnitEvent(arg);
    _isRiding = true;
    SetBool("ActiveB", false);
    PointCameraAt(&node.GetObject());
    // The move waits for the fade's callback and reads SelectPivot at that time, so it goes to
    // where the pivot is then, not to where it was at the event.
    Dissolve(false, 5, [this] {
        if (SelectPivot) TeleportNaveCheck(SelectPivot->GetTransform().Position());
    });
}

void VirezidUnit::CustomUnitEvent(const std::string& arg) {
    if (arg != "activeB_end") return;
    // Stands before the test of _isRiding, so the pivot is put back even if she was hidden or died
    // on the way.
    PointCameraAt(CameraBasicPivot);
    // One that has died or left the field meanwhile stays away.
    if (!std::exchange(_isRiding, false)) return;
    Dissolve(true, 2, [this] {
        if (Focurs() && Battle() && Battle()->IsMoveInput()) SetRotation(AimRotation(LastPivotRotate));
        SetBool("ActiveB", true);
    });
}

void VirezidUnit::PointCameraAt(Object* pivot) {
    SelectPivot = _specialPivot ? _specialPivot.Get() : pivot;
    // A body without control still notes its pivot but leaves the camera alone.
    if (Focurs() && Battle() && Battle()->VirtualCamera()) Battle()->VirtualCamera()->SetFollow(SelectPivot);
}

// As far as the walls let her, whether or not one could walk there.
void VirezidUnit::TeleportNaveCheck(glm::vec3 position) {
    using namespace Consts::Layer;
    // LayerMaskUnit is a mask already, while the others are layer numbers and have to be shifted.
    constexpr ::LayerMask walls = ~(LayerMaskUnit | 1 << Detect | 1 << DetectOnlyUnit | 1 << UnitProjectile);
    const float radius = _motor->Radius();
    const Utils::FreeWay way =
        Utils::RayMagniude(position, Position() + glm::vec3(0, 0.5f, 0), radius, walls);
    // She stops one radius short of the free way, to keep her body out of the wall: 5 free with a
    // radius of 0.5 moves her 4.5.
    Teleport(Position() + SafeNormalize(way.ray) * (way.magnitude - radius));
}
