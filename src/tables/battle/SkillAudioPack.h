#pragma once

#include "tables/BaseTable.h"
#include "tables/battle/SkillAudioSingle.h"

struct Skill_TableData;

// The sounds of one step of a skill. What has no sound is there without any.
struct SkillAudioPack {
    SkillAudioPack() = default;
    explicit SkillAudioPack(const Skill_TableData& step);

    SkillAudioSingle FirstSound;
    SkillAudioSingle CustomSound;
    SkillAudioSingle AttackVoice;
    // One for each hit.
    std::vector<SkillAudioSingle> AttackSounds;
    std::vector<SkillAudioSingle> HitSounds;

    // Whether the step has hits, or any sound before them.
    bool HasSound() const;
    // The sounds of a hit; past the last one there are none.
    const SkillAudioSingle& GetAttackSound(int hit) const { return ItemAt(AttackSounds, hit); }
    const SkillAudioSingle& GetHitSound(int hit) const { return ItemAt(HitSounds, hit); }
    std::string GetRandomCustomSound() const { return CustomSound.GetRandomSound(); }
    std::string GetRandomAttackSound(int hit) const { return GetAttackSound(hit).GetRandomSound(); }
};
