#pragma once

#include "core/consts/Content.h"

#include <string_view>

// What battles ask of the tables again and again.

// The first fraction of a constant. A missing one is reported and counts as 0.
float DefineFloat(std::string_view key);

// The kind of the stage that was entered; `none` without one.
Consts::CONTENTS_TYPE_ID EnteredContentType();
