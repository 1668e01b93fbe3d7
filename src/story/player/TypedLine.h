#pragma once

#include "engine/base/Ref.h"
#include "engine/object/Routine.h"

#include <string>

class Text;

// Lines of a dialogue, which appear letter by letter. A mark such as "{0.5}" in a line makes a pause of so
// many seconds there and isn't shown.
Routine TypeLine(Ref<Text> label, std::string line);
// The whole line at once.
void ShowLine(Text& label, std::string line);
