#include "combat/battle/script/EventControllerGenPrefab.h"

#include "engine/base/Log.h"

void EventControllerGenPrefab::SetupInfinityData(const std::string& /*infinityTid*/) { NOT_BUILT(); }

void EventControllerGenPrefab::StartInfinityData(const std::string& /*infinityTid*/) { NOT_BUILT(); }

void EventControllerGenPrefab::CheckDestory() { NOT_BUILT(); }

void EventControllerGenPrefab::PrepareForRegen(AIModule& /*monster*/) { NOT_BUILT(); }

void EventControllerGenPrefab::StartRegen() { NOT_BUILT(); }
