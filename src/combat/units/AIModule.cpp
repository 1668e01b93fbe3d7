#include "combat/units/AIModule.h"

#include "engine/object/Transform.h"

bool AIModule::isActive() const { return !IsDead() && _active && !IsEgo && !IsStriker(); }

void AIModule::SetActive(bool active) { Component::SetActive(active); }
void AIModule::SetPosition(glm::vec3 position) { GetTransform().SetPosition(position); }
glm::vec3 AIModule::Position() const { return GetTransform().Position(); }
