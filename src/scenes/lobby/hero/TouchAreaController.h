#pragma once

#include "engine/base/Ordered.h"
#include "engine/object/Component.h"
#include "tables/heroes/VoiceRows.h"

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include <string>

class Camera;
class TouchArea;
class TouchAreaObject;

// Lets the lobby's hero answer the player: with a line, a voice and a gesture from the table, when the player
// arrives and when he touches the hero.
class TouchAreaController final : public Component {
public:
    bool IsTouchActive = true;

    ::Camera* Camera() const { return _camera; }
    void SetTouchAreaObject(TouchAreaObject* hero);

    // The greeting.
    void PlayLobbyCharacterAnimation(CharacterMainMenuType key);
    void AllSoundOff();
    void AnimatorRebind() const;
    glm::vec3 GetTouchAreaPivot() const;
    // One of the hero's greetings, or of his answers for the area of that name, by chance; or none.
    const Interaction_Data_TableData* GetInteractionData(bool isWelcome, const std::string& touchtype) const;
    static std::string GetCharacterId(const std::string& name);
    // The line of an answer alone.
    void SetInteractionBox(const std::string& touchtype) const;

    void OnFrame() override;
    void OnDestroyed() override;

    FIELDS(TouchAreaController, _camera)

private:
    TouchArea* AreaAt(glm::vec2 screenPoint) const;
    void React(TouchArea& area);

    Ref<::Camera> _camera;
    Ref<TouchAreaObject> _touchAreaObject;
    std::string _soundKey;             // of the voice that plays
    OrderedSet<std::string> _loadeds;  // the greetings that were played
};
