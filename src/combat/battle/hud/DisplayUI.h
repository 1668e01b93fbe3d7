#pragma once

#include "combat/battle/hud/gauges/CustomBuffSprite.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <glm/gtc/quaternion.hpp>

#include <optional>

class AIModule;
class SpriteRenderer;
enum class DamageUIType : std::int32_t;

// The bar over a unit's head, which shows for a while whenever the unit loses hit points, and from which its
// damage numbers rise. What moves and turns to the camera is the bar's parent.
class DisplayUI : public Component {
public:
    Ref<Object> _hitpoint;  // as wide as the share of hit points
    Ref<SpriteRenderer> _background;
    Ref<SpriteRenderer> _gage;
    Ref<SpriteRenderer> _customBuffSpriteIcon;
    bool _damageFontPosAdd = false;  // whether numbers are shifted by the next
    glm::vec3 _addPos{0};
    float _displayTime = 3;
    FIELDS(DisplayUI, _hitpoint, _background, _gage, _customBuffSpriteIcon, _damageFontPosAdd, _addPos,
           _displayTime)

    // For each life of its unit; `scale` is the unit's size.
    void Init(AIModule& unit, float scale);
    void Dispose();
    // The battle calls it when all units have moved.
    void UpdateTransform(glm::quat cameraRotation);
    // Where the parent stands in its unit.
    glm::vec3 OriginPos() const { return _basePos.value_or(glm::vec3(0)) + glm::vec3(0, _addHight, 0); }

    void DisplayNumber(int value, DamageUIType type) const;
    void DisplayNumber(int value, DamageUIType type, glm::vec3 position) const;

    void OnCreated() override;

private:
    void HitPointChangeEvent(float weight);

    Ref<AIModule> _aiModule;
    std::optional<CustomBuffSprite> _customBuffSprite;
    Ref<Object> _target;  // what it hangs on; none: it stays in its place
    float _addHight = 0;
    std::optional<glm::vec3> _basePos;
    float _localDisplayTime = 0;
};
