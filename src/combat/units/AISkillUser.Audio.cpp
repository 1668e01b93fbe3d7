/*
 * Fills the unit's sound bank and later turns gameplay moments into lookups in it. AudioInit loads
 * death, spawn, ground, foot, link and skill sounds into _sounds, so it has to run before the play
 * methods can find anything. Those methods address a sound by plain string or by kind, and for
 * skills by slot, step and sometimes hit as well. Methods that take a hit key resolve it through
 * GetAnimationEventData first and stay silent when that yields nothing.
 */
#include "combat/units/AISkillUser.h"

#include "combat/skills/SkillData.h"
#include "core/Consts.h"
#include "engine/audio/AudioListener.h"
#include "engine/object/Object.h"
#include "tables/TableManager.h"
#include "tables/battle/Skill_Table.h"
#include "tables/heroes/Character_PC_Table.h"

using SoundKind = UnitSounds::Kind;

void AISkillUser::AudioInit() {
    SetEnableAudioListener(false);
    // Removing before adding keeps a repeated AudioInit from registering the handler twice, which
    // would run PlayDeathAudio twice for one death.
    RemoveOnCharacterStateChangeEnumEvent(CharacterState::Death, this, &AISkillUser::PlayDeathAudio);
    AddOnCharacterStateChangeEnumEvent(CharacterState::Death, this, &AISkillUser::PlayDeathAudio);
    _sounds.Init(GetObject());
    _sounds.AddCounted(_deathSoundString);
    _sounds.AddCounted(_spawnSoundString);
    _sounds.AddCounted(Consts::GlobalSound::GroundInput);
    // A unit without a table row, or with foot_none, gets no foot entry at all.
    if (_characterTableData && _characterTableData->foot_type != Consts::FOOT_TYPE::foot_none) {
        const auto steps = Consts::SoundArray::GetFootSoundArray(_characterTableData->foot_type);
        _sounds.Add({SoundKind::Foot}, {steps.begin(), steps.end()});
    }
    const bool isPlayer = _playState == PlayState::Player;
    // Link sounds need both a hero row and the Player state; the same hero in another play state
    // gets none.
    if (const auto* hero = TableManager::Instance()->Character_PC_Table().TryGetData(_tableKey);
        hero && isPlayer)
        _sounds.Add({SoundKind::Link}, hero->Change_Sounds.Sounds());
    for (const auto& [slot, skill] : _skillInventory) _sounds.AddSkill(*skill, !isPlayer);
}

void AISkillUser::AudioPreDestroy() { _sounds.Dispose(); }

void AISkillUser::SetEnableAudioListener(bool enable) {
    if (auto* listener = GetInChildren<AudioListener>()) listener->SetEnabled(enable);
}

std::shared_ptr<AudioClip> AISkillUser::GetHitAudioClip(const std::string& key) const {
    return _sounds.HitClip(key);
}

void AISkillUser::PlayHitSound(const std::shared_ptr<AudioClip>& clip) { _sounds.PlayCounted(clip); }

void AISkillUser::PlayCustomAudio(const std::string& audioKey) { _sounds.Play(audioKey); }

void AISkillUser::PlaySpawnSound() { _sounds.PlayCounted(_spawnSoundString); }

void AISkillUser::PlayDeathAudio() { _sounds.PlayCounted(_deathSoundString); }

void AISkillUser::PlayLinkSound() { _sounds.Play({SoundKind::Link}); }

// Steps are limited to the focused unit here, while PlayForceFootSound skips that test.
void AISkillUser::PlayFootSound() {
    if (Focurs()) PlayForceFootSound();
}

void AISkillUser::PlayForceFootSound() { _sounds.Play({SoundKind::Foot}); }

void AISkillUser::PlayFirstSound(const SkillData& skill) {
    _sounds.Play({SoundKind::First, skill.Slot, skill.PrograssIndex});
}

void AISkillUser::PlayCustomSound(std::string_view hitKey) {
    if (const auto data = GetAnimationEventData(hitKey))
        _sounds.Play({SoundKind::Custom, data->skill->Slot, data->index->PrograssIndex});
}

void AISkillUser::PlayVoiceSound(std::string_view hitKey) {
    if (const auto data = GetAnimationEventData(hitKey))
        PlayVoiceSound(*data->skill, data->index->PrograssIndex);
}

void AISkillUser::PlayVoiceSound(const SkillData& skill, int step) {
    _sounds.Play({SoundKind::AttackVoice, skill.Slot, step});
}

// The hit index is part of this key, so two hits of one step can sound different. Custom and voice
// sounds are keyed down to the step alone.
void AISkillUser::PlayAttackSound(std::string_view hitKey) {
    if (const auto data = GetAnimationEventData(hitKey))
        _sounds.Play(
            {SoundKind::Attack, data->skill->Slot, data->index->PrograssIndex, data->index->HitIndex},
            _playState == PlayState::Monster);
}
