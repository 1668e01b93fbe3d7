/*
 * A row with its level, index and parents, of which it can have several or none.
 */
#pragma once

#include "engine/base/Fields.h"

#include <string>
#include <vector>

struct RedDot_TableData {
    std::string tid;
    int rd_level = 0;
    int rd_index = 0;
    std::vector<std::string> parent_tids;

    FIELDS(RedDot_TableData, tid, rd_level, rd_index, parent_tids)
};
