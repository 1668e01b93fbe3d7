#pragma once

#include "combat/units/AIUnit.h"
#include "core/ResourceManager.h"
#include "engine/object/Object.h"

// A monster whose unit is one of a test's own. It stands there, and can't die.
template <class Unit>
Unit& StandIn(glm::vec3 position) {
    Object& object = *ResourceManager::Instance()->Create("FAB_MN_kkaebi_01");
    Object::DestroyNow(*object.Get<AIUnit>());
    Unit& unit = object.Add<Unit>();
    unit.SetTableKey("MN_kkaebi_01");
    unit.SetPosition(position);
    unit.Init();
    unit.Setting();
    unit.NeverDie = true;
    unit.SetEnableDetect(false);
    unit.SetAiState(AiState::Hold);
    unit.SuperArmorActive();
    return unit;
}
