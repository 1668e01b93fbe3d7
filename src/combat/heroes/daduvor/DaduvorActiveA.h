#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/base/Enum.h"
#include "engine/object/Object.h"

#include <vector>

class DaduvorUnit;
class SkillData;

// The orbs of Daduvor's active A. They circle her as a ring whose parts strike what they touch, or gather
// ahead of her into a core that stays there and strikes in a rhythm. Each press switches between the two.
// When their time is over, or she leaves the field, they fade for a second and are ready again.
//
// While they are out, all of it stands free in the scene.
class DaduvorActiveA final : public Component {
public:
    ENUM_IN_CLASS(State, Ready, Normal, Focus, End)
    static constexpr float UsualFocusDamageDelay = 0.2f;

    struct Timing {
        float maxTime = 0;
        float normalLoopCount = 0;  // turns a second
        float focusLoopCount = 0;
        float focusDamageDelay = UsualFocusDamageDelay;
    };

    // Calls them up, or switches their mode. The timing counts only for the first.
    void Create(SkillData& skill, const Timing& timing);
    void End();
    State AState() const { return _state; }

    void OnStarted() override;
    void OnLateFrame() override;
    void OnDestroyed() override;

    FIELDS(DaduvorActiveA, _master, _normalObject, _focusObject, _coreIn, _coreOut, _core, _changeAudioSource,
           _activeAudioSource, _changeClip, _normalClip, _focusClip)
    OPTIONAL_FIELDS(DaduvorActiveA, _normalRecall, _focusRecall, _normalRecallTargets, _focusRecallTargets)

private:
    void ToNormal();
    void ToFocus();
    void PlaySounds(const AssetRef<AudioClip>& modeClip) const;
    void ShowCoreChange(bool gathers) const;
    void ReplayNormalRecall() const;
    void ReplayFocusRecall() const;
    void PutAway(Object& part) const;
    void Turn(float seconds);
    void SetVolume(float volume);

    Ref<DaduvorUnit> _master;
    Ref<Object> _normalObject, _focusObject;  // the ring and the core
    Ref<Object> _coreIn, _coreOut, _core;
    // Flashes where the orbs come and go, each with the place of its orb.
    std::vector<Ref<Object>> _normalRecall, _focusRecall, _normalRecallTargets, _focusRecallTargets;
    Ref<AudioSource> _changeAudioSource, _activeAudioSource;
    std::vector<AssetRef<AudioClip>> _changeClip;
    AssetRef<AudioClip> _normalClip, _focusClip;

    State _state = State::Ready;
    Ref<SkillData> _skillData;
    Timing _timing;
    float _localTime = 0;
    float _damageTime = 0;  // what is left over counts for the next core
    float _endLocalTime = 0;
};

// One orb of the ring. It strikes each enemy whenever it meets it.
class DaduvorActiveANormalPart final : public Component {
public:
    void OnTriggerEntered(Collider& other) override;

    FIELDS(DaduvorActiveANormalPart, _mastar)

private:
    Ref<DaduvorUnit> _mastar;
};
