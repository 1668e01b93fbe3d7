#pragma once

#include "engine/base/Fields.h"

#include <string>

// A design constant that belongs to no other sheet. Its reader knows which column counts.
struct Define_TableData {
    int index = 0;
    std::string tid;
    float opt_group_float = 0.0f;
    float opt_01_float = 0.0f;
    float opt_02_float = 0.0f;
    float opt_03_float = 0.0f;
    int opt_group_int = 0;
    int opt_01_int = 0;
    int opt_02_int = 0;
    int opt_03_int = 0;
    int opt_group_str = 0;  // a number all the same
    std::string opt_01_str;
    std::string opt_02_str;
    std::string opt_03_str;

    FIELDS(Define_TableData, index, tid, opt_group_float, opt_01_float, opt_02_float, opt_03_float,
           opt_group_int, opt_01_int, opt_02_int, opt_03_int, opt_group_str, opt_01_str, opt_02_str,
           opt_03_str)
};
