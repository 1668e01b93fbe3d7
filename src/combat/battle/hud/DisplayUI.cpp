/*
 * Places a bar above a unit and shows it for a few seconds after a change of hit points. Init ties
 * the bar to its unit and to the current battle, and Dispose undoes both. UpdateTransform has to
 * come each frame, since it moves the parent and also runs the timer that hides the bar.
 */
#include "combat/battle/hud/DisplayUI.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "engine/base/Clock.h"
#include "engine/render/Renderer.h"

void DisplayUI::OnCreated() {
    constexpr int BarLayer = 9;
    _background->size = _gage->size = glm::vec2(1, 0.15f);
    GetTransform().SetLocalScale(glm::vec3(0.52f));
    GetObject().SetLayer(BarLayer, true);
}

void DisplayUI::Init(AIModule& unit, float scale) {
    // Lets go of an earlier unit, so that a reused bar has one handler only; it also hides the bar
    // until the first change of hit points.
    Dispose();
    _aiModule = &unit;
    if (const auto anchor = unit.GetDisplayUIData(scale)) {
        _target = anchor->target;
        _addHight = anchor->addHight;
    }
    Transform& parent = *GetTransform().Parent();
    // Taken once only: after the next line the position includes _addHight, which would add up
    // from one Init to the next.
    if (!_basePos) _basePos = parent.LocalPosition();
    parent.SetLocalPosition(OriginPos());
    GetTransform().SetLocalRotation({1, 0, 0, 0});

    _customBuffSprite.emplace(unit, *_customBuffSpriteIcon);
    if (CombatControllerBase* battle = GameManager::CurrentBattle()) battle->AddDisplayUI(this);
    unit.OnHitPointChangeRangeNoRegenEvent.Add(this, &DisplayUI::HitPointChangeEvent);
}

void DisplayUI::Dispose() {
    if (AIModule* unit = std::exchange(_aiModule, nullptr))
        unit->OnHitPointChangeRangeNoRegenEvent.RemoveAll(this);
    if (_customBuffSprite) _customBuffSprite->Dispose();
    _target = nullptr;
    _addHight = 0;
    if (CombatControllerBase* battle = GameManager::CurrentBattle()) battle->RemoveDisplayUI(this);
    SetActive(false);
}

void DisplayUI::HitPointChangeEvent(float weight) {
    // The blow that kills may come here after the unit has let go of its bar.
    SetActive(_aiModule && GameManager::Instance()->UseHpBar());
    _hitpoint->GetTransform().SetLocalScale({weight, 1, 1});
    // A further change while the bar is up starts its time anew.
    _localDisplayTime = 0;
}

void DisplayUI::UpdateTransform(glm::quat cameraRotation) {
    Transform& parent = *GetTransform().Parent();
    if (_target) parent.SetPosition(_target->GetTransform().Position() + glm::vec3(0, _addHight, 0));
    // The buff icon can be up without the bar, and has to face the camera as well.
    if (ActiveSelf() || _customBuffSpriteIcon->ActiveSelf()) parent.SetRotation(cameraRotation);
    if (!ActiveSelf()) return;
    // Counts in the battle's time: at a factor of 2, a _displayTime of 3 is over after 1.5
    // seconds.
    _localDisplayTime += Clock::DeltaTime() * GameManager::CurrentBattle()->ConvertUnitTimeScale();
    if (_localDisplayTime >= _displayTime || !GameManager::Instance()->UseHpBar()) SetActive(false);
}

void DisplayUI::DisplayNumber(int value, DamageUIType type) const {
    DisplayNumber(value, type, GetTransform().Position());
}

void DisplayUI::DisplayNumber(int value, DamageUIType type, glm::vec3 position) const {
    if (CombatControllerBase* battle = GameManager::CurrentBattle())
        battle->DisplayNumber(value, type, _damageFontPosAdd ? position + _addPos : position);
}
