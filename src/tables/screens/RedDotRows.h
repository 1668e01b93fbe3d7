#pragma once

#include "engine/base/Fields.h"

#include <string>
#include <vector>

// A node of the tree of red dots, which mark what has something new to do.
struct RedDot_TableData {
    std::string tid;
    int rd_level = 0;                      // depth
    int rd_index = 0;                      // place among its siblings; -1: one for each entry of the content
    std::vector<std::string> parent_tids;  // the first one counts for the node's number

    FIELDS(RedDot_TableData, tid, rd_level, rd_index, parent_tids)
};
