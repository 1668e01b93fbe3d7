/*
 * Answers for every stage alike that it is not cleared.
 */
#include "state/EventStoryInfo.h"

#include "engine/base/Log.h"

bool EventStoryInfo::IsClear(std::string_view /*stageTid*/) const {
    NOT_BUILT();
    return false;
}
