/*
 * Holds a row with a number, a text and four lists, so that reading lists of each of these element
 * types can be tried.
 */
#pragma once

#include "core/Consts.h"
#include "engine/base/Fields.h"

#include <string>
#include <vector>

// A sheet to try the content pipeline with.
struct TestTableData {
    int id = 0;
    std::string tid;
    std::vector<int> ai_phase_index;
    std::vector<std::string> ai_phase_string;
    std::vector<float> ai_phase_float;
    std::vector<Consts::CHAR_TYPE> ai_phase_enum;

    FIELDS(TestTableData, id, tid, ai_phase_index, ai_phase_string, ai_phase_float, ai_phase_enum)
};
