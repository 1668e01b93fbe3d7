#pragma once

#include "core/Consts.h"
#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "engine/object/Object.h"

#include <string>

class CustomNavigationArrow;
class SpriteRenderer;

// Shows at the hero's feet where the skill that is being aimed will go: one sprite for each way of aiming,
// which grows with the charge, or the gauge that a scripted skill brings along.
class NavigationArrow : public Component {
public:
    struct ArrawSubData {
        Ref<SpriteRenderer> Renderer;
        glm::vec2 Size{1};
        float BasePos = 0;     // how far ahead the sprite begins
        float StartRange = 0;  // the shortest reach that is drawn
        float Min = 0;         // the reach or width without charge
        float Max = 0;

        FIELDS(ArrawSubData, Renderer, Size, BasePos, StartRange, Min, Max)
    };

    virtual void Init(Transform* parent, Consts::SKILL_ACTION_TYPE actionType, float min, float max);
    void UpdateScale(float prograss);
    virtual void SetCustomIndicator(const std::string& key, const ArrawSubData& data);

    void OnCreated() override;
    void OnLateFrame() override { LateUpdateArrow(); }

    FIELDS(NavigationArrow, _arrawData)

protected:
    virtual void LateUpdateArrow();

    Ref<Object> _parent;  // what it stands on

private:
    OrderedMap<Consts::SKILL_ACTION_TYPE, ArrawSubData> _arrawData;
    Consts::SKILL_ACTION_TYPE _skillActionType{};
    Ref<CustomNavigationArrow> _currentCustomArrow;
    OrderedMap<std::string, Ref<CustomNavigationArrow>> _customNavigationArrowDict;
};

// The gauge of a scripted skill, which widens with the charge.
class CustomNavigationArrow final : public Component {
public:
    void SetData(const NavigationArrow::ArrawSubData& data) { _arrawSubData = data; }
    void UpdateScale(float prograss);

    FIELDS(CustomNavigationArrow, _spriteRenderers)

private:
    NavigationArrow::ArrawSubData _arrawSubData;
    std::vector<Ref<SpriteRenderer>> _spriteRenderers;
};
