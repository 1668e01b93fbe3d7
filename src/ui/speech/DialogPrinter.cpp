/*
 * Appends a text to a Text widget one character at a time, with a pause in real time between two.
 */
#include "ui/speech/DialogPrinter.h"

#include "engine/base/Utf8.h"
#include "engine/ui/Text.h"

void DialogPrinter::SetText(const std::string& text) {
    if (!_tmp) _tmp = Get<Text>();
    if (!_tmp) return;
    // Takes an unfinished text back first, so that its letters are not kept as standing text.
    if (_printing.Running()) _tmp->SetText(_finished);
    _finished = _tmp->GetText();
    _printing.Restart(*this, Print(text));
}

Routine DialogPrinter::Print(std::string text) {
    std::string_view rest = text;
    while (!rest.empty() && _tmp) {
        std::string shown = _tmp->GetText();
        AppendCharacter(shown, TakeCharacter(rest));
        _tmp->SetText(std::move(shown));
        if (!rest.empty()) co_await RealSeconds(_printDelay);
    }
}
