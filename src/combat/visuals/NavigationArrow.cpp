/*
 * Keeps one entry for each way of aiming and shows the one that is in use. Init picks the entry
 * and its limits, UpdateScale then sizes its sprite by the charge, and each late frame moves the
 * arrow to its parent and turns it with the battle. Custom skills take another path:
 * SetCustomIndicator loads a gauge, and UpdateScale hands the charge on to it.
 */
#include "combat/visuals/NavigationArrow.h"

#include "combat/battle/CombatControllerBase.h"
#include "core/GameManager.h"
#include "core/ResourceManager.h"
#include "engine/base/Numbers.h"
#include "engine/render/Renderer.h"

void NavigationArrow::OnCreated() {
    ArrawSubData* range = _arrawData.Find(Consts::SKILL_ACTION_TYPE::charge_range);
    if (!range || !range->Renderer) return;
    range->Size = range->Renderer->Size();
    range->BasePos = range->Renderer->GetTransform().LocalPosition().z;
    // A sprite that begins at 1 and is 2 long reaches to 3, so no shorter reach is drawn.
    range->StartRange = range->BasePos + range->Size.y;
}

void NavigationArrow::Init(Transform* parent, Consts::SKILL_ACTION_TYPE actionType, float min, float max) {
    GetObject().CreateHidden();
    _skillActionType = actionType;
    for (const auto& [type, entry] : _arrawData)
        if (entry.Renderer) entry.Renderer->SetActive(false);
    // A gauge left from an earlier skill would otherwise stay visible beside the sprite.
    if (_currentCustomArrow) _currentCustomArrow->SetActive(actionType == Consts::SKILL_ACTION_TYPE::custom);
    if (ArrawSubData* arrow = _arrawData.Find(actionType)) {
        arrow->Min = min;
        arrow->Max = max;
        if (arrow->Renderer) arrow->Renderer->SetActive(true);
    }
    _parent = parent ? &parent->GetObject() : nullptr;
    SetActive(true);
    // Places the arrow at once, rather than leaving it at its old place until the next late frame.
    LateUpdateArrow();
}

void NavigationArrow::UpdateScale(float prograss) {
    if (_skillActionType == Consts::SKILL_ACTION_TYPE::custom) {
        if (_currentCustomArrow) _currentCustomArrow->UpdateScale(prograss);
        return;
    }
    const ArrawSubData* arrow = _arrawData.Find(_skillActionType);
    if (!arrow || !arrow->Renderer) return;
    const float grown = Lerp(arrow->Min, arrow->Max, prograss);
    if (_skillActionType == Consts::SKILL_ACTION_TYPE::charge_area) {
        arrow->Renderer->size = {arrow->Size.x * grown, arrow->Size.y};
    } else if (_skillActionType == Consts::SKILL_ACTION_TYPE::charge_range) {
        // With a base of 1 and a start of 3, a grown reach of 2 is raised to 3 and drawn 2 long; a
        // reach of 5 is drawn 4 long.
        const float reach = grown < arrow->StartRange ? arrow->StartRange : std::min(grown, arrow->Max);
        arrow->Renderer->size = {arrow->Size.x, reach - arrow->BasePos};
    }
}

void NavigationArrow::SetCustomIndicator(const std::string& key, const ArrawSubData& data) {
    // Gauges are kept by key, so each is loaded only the first time.
    CustomNavigationArrow* gauge = _customNavigationArrowDict.Get(key);
    if (!gauge) {
        Object* made = ResourceManager::Instance()->Instantiate(key, &GetObject());
        gauge = made ? made->Get<CustomNavigationArrow>() : nullptr;
        // Without a usable gauge the previous way of aiming stays in force.
        if (!gauge) {
            if (made) made->Destroy();
            return;
        }
        made->GetTransform().SetLocalPosition(glm::vec3(0));
        made->GetTransform().SetLocalEulerAngles({0, -135, 0});
        _customNavigationArrowDict.Set(key, gauge);
    }
    gauge->SetData(data);
    gauge->SetActive(true);
    _currentCustomArrow = gauge;
    _skillActionType = Consts::SKILL_ACTION_TYPE::custom;
}

void NavigationArrow::LateUpdateArrow() {
    // Without a parent the arrow stays where it is, but still turns.
    if (_parent) GetTransform().SetPosition(_parent->GetTransform().Position());
    if (const CombatControllerBase* battle = GameManager::CurrentBattle())
        GetTransform().SetRotation(battle->NavigationRot());
}

void CustomNavigationArrow::UpdateScale(float prograss) {
    for (const Ref<SpriteRenderer>& sprite : _spriteRenderers)
        sprite->size = {Lerp(_arrawSubData.Min, _arrawSubData.Max, prograss), _arrawSubData.Size.y};
}
