#pragma once

#include "engine/base/Ordered.h"
#include "engine/object/Component.h"
#include "scenes/lobby/CameraSetting.h"
#include "tables/heroes/VoiceRows.h"

class Animator;

// Where the camera stands for each tab of a hero's screen.
using UICharacterModelCameraSetting = OrderedMap<CharacterMainMenuType, CameraSetting>;

// A hero's model outside of battles. Its animator has a trigger for each `CharacterMainMenuType` that it
// answers to.
class UICharacterModelObject final : public Component {
public:
    Ref<Object> ModelPivot;  // what the camera looks at and turns around

    Animator& Anim() const;
    void SetTrigger(const std::string& key) const;
    // Forgets the triggers and stands idle.
    void Rebind() const;
    void PlayAnimation(const std::string& name) const;
    void PlayAnimationToTab(CharacterMainMenuType type) const;
    // Its own place for the camera, or none.
    const CameraSetting* GetCameraDict(CharacterMainMenuType type) const {
        return _cameraSettingDict.Find(type);
    }

    FIELDS(UICharacterModelObject, _cameraSettingDict)
    OPTIONAL_FIELDS(UICharacterModelObject, ModelPivot)

private:
    UICharacterModelCameraSetting _cameraSettingDict;
};
