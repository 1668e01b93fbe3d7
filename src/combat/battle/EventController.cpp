/*
 * Holds the base version of the spawn query, which stage scripts can override.
 */
#include "combat/battle/EventController.h"

#include "engine/base/Log.h"

std::vector<Object*> EventController::GetSpawnTr(const std::string&) const {
    NOT_BUILT();
    return {};
}
