/*
 * Feeds the block times of the Dash row into the base class's block, carries a successful block
 * from the animation events to the next button press in a flag, and scales blows by the marks on
 * their target. PassiveInit comes first, since it fills in the block times and the key by which
 * the marks are found.
 */
#include "combat/heroes/vedodudir/VedodudirUnit.h"

#include "tables/battle/SkillHitRows.h"

void VedodudirUnit::PassiveInit() {
    // As a monster she never has super armour.
    if (TableKey().find("MN") != std::string::npos) _superArmorCount = -9999;
    if (const auto* hit = PassiveHit(); hit && !hit->buff_names.empty())
        _selectPassiveKey = hit->buff_names.front();
    AddPassiveString(_selectPassiveKey);

    const HitArgs block = ArgsOf(CharacterState::Dash);
    _blockTime = block.Custom(0, _blockTime);
    _blockBuffTime = IsAwaken() ? block.Breakthrough(0) : block.Custom(1);
}

void VedodudirUnit::BlockCheckInit(float, float) {
    if (const SkillData* block = GetSkillData(CharacterState::Dash)) {
        PlayVoiceSound(*block, 0);
        PlayFirstSound(*block);
    }
    HeroUnit::BlockCheckInit(_blockTime, _blockBuffTime);
}

void VedodudirUnit::CustomUnitEvent(const std::string& arg) {
    if (arg == "BlockSuccessEnd") _blockSuccess = false;
    if (arg != "BlockSuccessStart") return;
    _blockSuccess = true;
    if (const SkillData* block = GetSkillData(CharacterState::Dash)) PlayCustomSound(block->SkillName());
}

bool VedodudirUnit::SkillButtonInputDown(CharacterState slot, bool force, bool fromAuto) {
    // The exchange clears the flag with the press that reads it, so one block gives one counter at
    // most. Before awakening the flag isn't touched here, and the pressed slot goes through
    // unchanged.
    const bool counters = IsAwaken() && std::exchange(_blockSuccess, false);
    return HeroUnit::SkillButtonInputDown(counters ? CharacterState::Skill9 : slot, force, fromAuto);
}

void VedodudirUnit::OnDisabled() {
    HeroUnit::OnDisabled();
    _blockSuccess = false;
}

bool VedodudirUnit::ComboInputEvent(CharacterState slot) {
    if (slot != CharacterState::Skill9) return false;
    HitLagEnd();
    ForceDisposeSkill(true, false);
    SetCurrentActiveSkill(slot);
    AiPathUpdate(false, false);
    SkillActive(slot, true);
    return false;
}

// With 3 marks a common skill deals 1 + 0.05 * 3 = 1.15 times the cached multiplier, while Skill4
// deals 1.3 times and ends the marks. From 5 marks on, Skill4 stays at the last entry, 2.
float VedodudirUnit::GetLocalMultiply(SkillData& skill, AIModule& target) {
    Buff* marks = target.GetSubBuffDic(TableKey(), _selectPassiveKey);
    if (!marks) return _cacheMultiply;
    const int count = marks->CurrentReiterationCount();
    if (skill.Slot != CharacterState::Skill4) return _cacheMultiply * (1 + 0.05f * static_cast<float>(count));

    constexpr float byMarks[] = {1, 1.1f, 1.2f, 1.3f, 1.5f, 2};
    marks->ForceEnd = true;
    return _cacheMultiply * byMarks[std::min(count, 5)];
}
