#pragma once

#include "engine/base/Ordered.h"
#include "engine/object/Component.h"

#include <glm/vec3.hpp>

#include <string>
#include <vector>

class Animator;
class CustomAni_Lobby;
class TimelinePlayer;

// A hero on the plaza, who shows an emotion when he is tapped.
class LobbyCharacter final : public Component {
public:
    void Initialize(std::string tid);
    void SetEmotion();
    void ResetEmotionObject();
    bool IsEmotion() const { return _emotion.Running(); }
    const std::string& Tid() const { return _tid; }
    Animator* MainAnimator() const { return _mainAnimator; }

    void OnDisabled() override { ResetEmotionObject(); }

    FIELDS(LobbyCharacter, _mainAnimator, _emotionAniArr)

private:
    Routine CheckEmotionObject();

    Ref<Animator> _mainAnimator;
    std::vector<Ref<TimelinePlayer>> _emotionAniArr;  // seen during the emotion alone
    std::string _tid;
    RoutineSlot _emotion;
};

// Where heroes stand in the world. The others spread around the middle.
using ModelPositionDict = OrderedMap<std::string, glm::vec3>;

// The plaza: all heroes around a portal.
class LobbyBackground final : public Component {
public:
    void Show();
    void LoadModel(const std::string& tid, const std::string& key);
    // The one that was loaded last.
    Object* GetModel() const { return _modelObj; }
    // None for an object that is no hero of the plaza.
    LobbyCharacter* GetLobbyCharacterByValue(const Object& object) const;

    void PlayPortalAnimation();
    Object* GetPortalZoomTrans() const { return _zoomTrans; }
    Object* GetPortalCameraTrans() const { return _cameraPosTrans; }

    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS(LobbyBackground, _modelTranform, _modelPositionDict, _portalParent)
    OPTIONAL_FIELDS(LobbyBackground, _zoomTrans, _cameraPosTrans)

private:
    Ref<Object> _modelTranform;
    ModelPositionDict _modelPositionDict;
    Ref<Object> _zoomTrans;
    Ref<Object> _cameraPosTrans;
    Ref<Object> _portalParent;

    OrderedMap<std::string, Ref<Object>> _modelCachedDict;
    Ref<Object> _modelObj;
    Ref<CustomAni_Lobby> _portalAnimation;
};
