/*
 * Keeps the last 30 messages and writes the text anew with each one; the 31st pushes out the
 * first.
 */
#include "ui/widgets/UILog.h"

#include "ui/widgets/ExTMPUI.h"

#include <fmt/ranges.h>

void UILog::AddMessage(const std::string& message) {
    constexpr std::size_t shown = 30;
    _messages.push_back(message);
    if (_messages.size() > shown) _messages.pop_front();
    _text->SetText(fmt::format("{}", fmt::join(_messages, "\n")));
}
