/*
 * Holds the query for a main stage, which ignores its argument and returns false.
 */
#include "state/StageInfo.h"

#include "engine/base/Log.h"

bool StageInfo::IsClear(std::string_view /*stageTid*/) const {
    NOT_BUILT();
    return false;
}
