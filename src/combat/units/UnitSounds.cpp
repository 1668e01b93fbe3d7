/*
 * Registers a unit's sounds with the audio manager while the unit is set up, and plays them later
 * by handle or by name. Init has to come first: the adding methods do nothing until it has set the
 * audio source, and without an audio manager it sets none. AddSkill spreads a skill's packs over
 * keyed players and counted names, which the Play methods then look up. Dispose gives back what
 * was registered, and Init starts with it.
 */
#include "combat/units/UnitSounds.h"

#include "combat/skills/SkillData.h"
#include "core/audio/AudioManager.h"
#include "engine/base/Guid.h"
#include "engine/content/Assets.h"
#include "engine/object/Object.h"
#include "tables/battle/SkillAudioPack.h"

#include <algorithm>

namespace {

// Voices are named by a rule, whether or not anybody has recorded them yet.
bool IsRecorded(const std::string& sound) {
    return Assets::Current().Exists(AudioManager::Instance()->ConvertLanClip(sound));
}

}  // namespace

void UnitSounds::Init(Object& unit) {
    // Dispose also empties all fields, so without an audio manager the unit is left with no source
    // and stays silent.
    Dispose();
    AudioManager* audio = AudioManager::Instance();
    if (!audio) return;
    std::vector<AudioSource*> sources = unit.GetAll<AudioSource>();
    while (sources.size() < 2) sources.push_back(&unit.Add<AudioSource>());
    _audioSource = sources[0];
    _voiceAudioSource = sources[1];
    // The voice source takes over the range of the first, so that both fade alike with distance.
    _voiceAudioSource->spatialBlend = _audioSource->spatialBlend;
    _voiceAudioSource->nearDistance = _audioSource->nearDistance;
    _audioSourceGuid = NewGuid();
    audio->PoolAudioOutSide(_audioSourceGuid, AudioPlayType::Instance, {}, *_audioSource);
}

void UnitSounds::Add(const Key& key, const std::vector<std::string>& sounds) {
    // The source is tested before IsRecorded, which uses the audio manager unchecked. One
    // unrecorded sound is enough to refuse the whole list.
    if (!_audioSource || sounds.empty() || !std::ranges::all_of(sounds, IsRecorded)) return;
    const bool isVoice = key.kind == Kind::AttackVoice;
    // Three voices give Direct, two attack sounds give Random, and a single attack sound gives
    // Cycle.
    const AudioPlayType type = isVoice             ? AudioPlayType::Direct
                               : sounds.size() > 1 ? AudioPlayType::Random
                                                   : AudioPlayType::Cycle;
    // A key that is already there keeps its handle. When the manager refuses the player, the key
    // goes again, so that Play finds nothing.
    const std::string& handle = _players.try_emplace(key, NewGuid()).first->second;
    if (!AudioManager::Instance()->PoolAudioOutSide(handle, type, sounds,
                                                    isVoice ? *_voiceAudioSource : *_audioSource))
        _players.erase(key);
}

void UnitSounds::AddCounted(const std::string& sound) {
    // Adding to the set comes last and fails for a duplicate, so each sound is registered once and
    // Dispose releases it once.
    if (!_audioSource || !IsRecorded(sound) || !_countedSounds.Add(sound)) return;
    AudioManager::Instance()->RegisterCheckPlayCount(sound);
    AudioManager::Instance()->CashAudio(sound);
}

void UnitSounds::AddSkill(const SkillData& skill, bool countAttacks) {
    for (int step = 0; step < std::ssize(skill.SkillAudioPacks()); ++step) {
        const SkillAudioPack* pack = skill.SkillAudioPacks()[step];
        // An empty pack is skipped but still counts as a step, so the keys keep the pack's index
        // in the skill.
        if (!pack) continue;
        Add({Kind::First, skill.Slot, step}, pack->FirstSound.Sounds());
        Add({Kind::Custom, skill.Slot, step}, pack->CustomSound.Sounds());
        Add({Kind::AttackVoice, skill.Slot, step}, pack->AttackVoice.Sounds());
        for (int hit = 0; hit < std::ssize(pack->AttackSounds); ++hit) {
            Add({Kind::Attack, skill.Slot, step, hit}, pack->AttackSounds[hit].Sounds());
            if (countAttacks)
                for (const std::string& sound : pack->AttackSounds[hit].Sounds()) AddCounted(sound);
        }
        for (const SkillAudioSingle& sounds : pack->HitSounds)
            for (const std::string& sound : sounds.Sounds()) {
                // Hit sounds are counted whatever countAttacks says, and their names are kept
                // apart because HitClip answers for these alone.
                AddCounted(sound);
                _hitAudioSoundClips.Add(sound);
            }
    }
}

void UnitSounds::Dispose() {
    // An empty guid means that Init never got as far as registering, so there is nothing to give
    // back. The fields are reset in either case, which makes a second call harmless.
    if (AudioManager* audio = AudioManager::Instance(); audio && !_audioSourceGuid.empty()) {
        for (const auto& [key, handle] : _players) audio->DisposeInstancePool(handle);
        audio->DisposeInstancePool(_audioSourceGuid);
        for (const std::string& sound : _countedSounds) audio->UnuseDipose(sound);
    }
    *this = {};
}

void UnitSounds::Play(const Key& key, bool counted) const {
    const auto player = _players.find(key);
    if (player == _players.end()) return;
    if (counted)
        AudioManager::Instance()->PlayAudioCountCheck(player->second);
    else
        AudioManager::Instance()->PlayAudio(player->second);
}

void UnitSounds::Play(const std::string& sound) const {
    if (_audioSource) AudioManager::Instance()->PlayAudioCountCheck(_audioSourceGuid, sound);
}

void UnitSounds::PlayCounted(const std::string& sound) const {
    // A name gets into this set only after Init has set the source and its guid, so the source
    // needs no test here.
    if (_countedSounds.Contains(sound))
        AudioManager::Instance()->PlayAudioCountCheck(_audioSourceGuid, sound);
}

void UnitSounds::PlayCounted(const std::shared_ptr<AudioClip>& clip) const {
    if (_audioSource && clip) AudioManager::Instance()->PlayAudioCountCheck(_audioSourceGuid, clip);
}

std::shared_ptr<AudioClip> UnitSounds::HitClip(const std::string& sound) const {
    return _audioSource && _hitAudioSoundClips.Contains(sound)
               ? AudioManager::Instance()->GetAudioCashData(sound)
               : nullptr;
}
