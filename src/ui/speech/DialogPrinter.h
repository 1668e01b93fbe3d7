#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>

class Text;

// Writes a text letter by letter behind what stands there already. A new text stops an unfinished one, whose
// letters go.
class DialogPrinter final : public Component {
public:
    void SetText(const std::string& text);

    FIELDS(DialogPrinter, _printDelay)
    OPTIONAL_FIELDS(DialogPrinter, _tmp)

private:
    Routine Print(std::string text);

    float _printDelay = 0.045f;  // real seconds a letter
    Ref<Text> _tmp;              // none: the text on the same object
    std::string _finished;       // what stood there before the text that is being written
    RoutineSlot _printing;
};
