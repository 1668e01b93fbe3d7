#pragma once

#include "engine/object/Component.h"
#include "tables/heroes/VoiceRows.h"

#include <glm/vec3.hpp>

#include <string>
#include <vector>

class UICharacterModelObject;

// A part of a hero that answers to a touch, with a voice of its own. The name of its object says which.
class TouchArea final : public Component {
public:
    static inline const std::string HeadTouchArea = "HeadTouchArea";
    static inline const std::string BreastTouchArea = "BreastTouchArea";
    static inline const std::string NormalTouchArea = "NormalTouchArea";

    void PlayAudio(const std::string& audiostr);
    void StopAudio();
    // One of its own animations, by chance.
    void PlayAnimation() const;
    const std::string& SoundKey() const { return _soundKey; }

    void OnDisabled() override { StopAudio(); }

    FIELDS(TouchArea, _characterMainMenuTypes)

private:
    std::vector<CharacterMainMenuType> _characterMainMenuTypes;
    std::string _soundKey;
};

// The touch areas and the pivot of a hero's model. Those that the model doesn't bring are hung on its joints.
class TouchAreaObject final : public Component {
public:
    void OnCreated() override;
    void Init();

    void SetTrigger(const std::string& key) const;
    void SetTrigger(CharacterMainMenuType key) const { SetTrigger(NameOf(key)); }
    void AnimatorRebind() const;
    const std::string& CharacterName() const { return _characterName; }
    Object* Pivot() const { return _pivot; }
    // The first three words after the prefix of a model's name.
    static std::string GetCharacterTid(const std::string& input, const std::string& prefix);

    FIELDS(TouchAreaObject, _hideObjs, _characterName, _neckPath1, _neckPath2, _headPath1, _headPath2,
           _spine1, _headCenter, _headRadius, _bodyCenter, _bodySize)
    OPTIONAL_FIELDS(TouchAreaObject, _characterModelObject, _head, _breast, _normal, _pivot)

private:
    Object* Bone(const std::string& path, const std::string& otherPath) const;
    void BuildHead();
    void BuildTrunk(Object& spine);

    std::vector<Ref<Object>> _hideObjs;
    Ref<UICharacterModelObject> _characterModelObject;
    std::string _characterName;

    std::string _neckPath1 = "root/Bip001/Bip001 Pelvis/Bip001 Spine/Bip001 Spine1/Bip001 Neck";
    std::string _neckPath2 = "root/Bip001/Bip001 Pelvis/Bip001 Spine/Bip001 Spine1/Bip001 Spine2/Bip001 Neck";
    std::string _headPath1 = _neckPath1 + "/Bip001 Head";
    std::string _headPath2 = _neckPath2 + "/Bip001 Head";
    std::string _spine1 = "root/Bip001/Bip001 Pelvis/Bip001 Spine/Bip001 Spine1";
    glm::vec3 _headCenter{-0.1f, 0, 0};
    float _headRadius = 0.2f;
    glm::vec3 _bodyCenter{0.25f, 0, 0};
    glm::vec3 _bodySize{1.6f, 0.4f, 0.4f};

    Ref<TouchArea> _head;
    Ref<TouchArea> _breast;
    Ref<TouchArea> _normal;
    Ref<Object> _pivot;
};
