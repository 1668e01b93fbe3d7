#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <functional>
#include <string>
#include <string_view>

class InputField;

// The kinds of texts that players write, with the bytes that each may have.
ENUM(INPUT_NAME_OTHER, Name = 16, Notice = 100)

// Watches the field in which the player types a name or a notice: it keeps out what is not allowed or too
// long, and judges the text when the player confirms it.
class CheckBadInputText final : public Component {
public:
    // What happens when a confirmed text is good.
    void InitAction(std::function<void()> onAccepted) { _onClick = std::move(onAccepted); }
    void OnClickCheckInput();

    // Blanks and line breaks don't hide a banned word in a name.
    bool CheckBadLanguage(const std::string& text) const;
    // They hide none here.
    static bool HasBannedWord(std::string text);
    // Whether there is a Korean letter that is no part of a syllable.
    static bool CheckConsonant(std::string_view text);
    // The longest beginning within a budget, in which everything but ASCII counts 2.
    static std::string TrimStringWithLengthOfByte(std::string_view text, int budget);
    // The length that the least one of a text is measured by.
    static int GetStrintByte(std::string_view text);

    void OnStarted() override;

    FIELDS(CheckBadInputText, _clanNameTMP, _inputType)
    OPTIONAL_OPERATIONS(CheckBadInputText, OnClickCheckInput)

private:
    void Clean(const std::string& text);

    Ref<InputField> _clanNameTMP;
    INPUT_NAME_OTHER _inputType = INPUT_NAME_OTHER::Name;
    std::function<void()> _onClick;
};
