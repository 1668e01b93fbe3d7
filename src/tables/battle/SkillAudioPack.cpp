/*
 * Turns the sound keys of a skill step and its hits into sound lists.
 */
#include "tables/battle/SkillAudioPack.h"

#include "tables/battle/SkillHitRows.h"
#include "tables/battle/SkillRows.h"

SkillAudioPack::SkillAudioPack(const Skill_TableData& step)
    : FirstSound(step.first_sound), CustomSound(step.custom_sound), AttackVoice(step.attack_voice) {
    // Silent hits get entries too, so the same index means the same hit in both lists.
    for (const auto* hit : step._hitData) {
        AttackSounds.emplace_back(hit->attack_sound);
        HitSounds.emplace_back(hit->hit_sound);
    }
}

bool SkillAudioPack::HasSound() const {
    return !FirstSound.Sounds().empty() || !CustomSound.Sounds().empty() || !AttackVoice.Sounds().empty() ||
           !AttackSounds.empty();
}
