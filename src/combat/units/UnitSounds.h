#pragma once

#include "engine/base/Ordered.h"
#include "engine/base/Ref.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

class AudioClip;
class AudioSource;
class Object;
class SkillData;
enum class CharacterState : std::int32_t;

// The players that one unit keeps with the audio manager, on its own two sources: one for its voice and one
// for all else. A sound that it doesn't have is silence.
class UnitSounds {
public:
    enum class Kind { Foot, Link, First, Custom, AttackVoice, Attack };
    // Sounds of skills also say which.
    struct Key {
        Kind kind;
        CharacterState slot{};
        int step = 0;
        int hit = 0;
        auto operator<=>(const Key&) const = default;
    };

    // Takes the object's sources, and adds what it lacks of them.
    void Init(Object& unit);
    // The player chooses among the sounds by chance.
    void Add(const Key& key, const std::vector<std::string>& sounds);
    // A counted sound gets quieter the more units play it at once.
    void AddCounted(const std::string& sound);
    void AddSkill(const SkillData& skill, bool countAttacks);
    void Dispose();

    void Play(const Key& key, bool counted = false) const;
    void Play(const std::string& sound) const;  // counted, if anybody counts it
    void PlayCounted(const std::string& sound) const;
    void PlayCounted(const std::shared_ptr<AudioClip>& clip) const;
    // None for a sound that no hit of its skills makes.
    std::shared_ptr<AudioClip> HitClip(const std::string& sound) const;

private:
    Ref<AudioSource> _audioSource, _voiceAudioSource;
    std::string _audioSourceGuid;  // of the player that is handed its clips
    std::map<Key, std::string> _players;
    OrderedSet<std::string> _countedSounds;
    OrderedSet<std::string> _hitAudioSoundClips;
};
