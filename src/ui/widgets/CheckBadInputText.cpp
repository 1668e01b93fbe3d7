/*
 * Keeps a typed name or notice within its byte budget, and judges it when the player confirms.
 * Each change of the field runs through Clean, which filters and cuts the text. OnClickCheckInput
 * then answers a text that fails with a toast, and calls the action given to InitAction for one
 * that passes.
 */
#include "ui/widgets/CheckBadInputText.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Utf8.h"
#include "engine/ui/InputField.h"
#include "state/Shorthands.h"
#include "tables/PlainTables.h"
#include "ui/UIManager.h"

using namespace shorthands;

namespace {

bool ContainsBannedWord(std::string_view text) {
    return std::ranges::any_of(Tables().Ban_Table().DataArray(), [&](const auto& word) {
        // An empty word would be found in every text, so such rows are skipped.
        return !word.ko.empty() && text.find(word.ko) != text.npos;
    });
}

}  // namespace

void CheckBadInputText::OnStarted() {
    _clanNameTMP->OnValueChanged.Add(this, &CheckBadInputText::Clean);
    _clanNameTMP->SetText("");
}

void CheckBadInputText::Clean(const std::string& text) {
    _clanNameTMP->SetText(
        TrimStringWithLengthOfByte(Utils::GetStringInputException(text), ToInt(_inputType)));
}

std::string CheckBadInputText::TrimStringWithLengthOfByte(std::string_view text, int budget) {
    std::u16string kept;
    for (const char16_t unit : ToUtf16(text)) {
        // The cost is taken off before the unit is kept, so one that would overdraw the budget is
        // left out. With a budget of 3, "가나" keeps "가": 3 goes to 1, then to -1.
        if ((budget -= unit < 0x80 ? 1 : 2) < 0) break;
        kept += unit;
    }
    return FromUtf16(kept);
}

int CheckBadInputText::GetStrintByte(std::string_view text) {
    int bytes = 0;
    // The border differs from the one for trimming: é counts 1 here, but 2 there.
    for (const char16_t unit : ToUtf16(text)) bytes += unit > 0xFF ? 2 : 1;
    return bytes;
}

bool CheckBadInputText::CheckBadLanguage(const std::string& text) const {
    return _inputType == INPUT_NAME_OTHER::Name ? HasBannedWord(text) : ContainsBannedWord(text);
}

bool CheckBadInputText::HasBannedWord(std::string text) {
    // Works on its own copy, so the player's text keeps its blanks. "a b" is searched as "ab".
    std::erase_if(text, [](char c) { return c == ' ' || c == '\n'; });
    return ContainsBannedWord(text);
}

bool CheckBadInputText::CheckConsonant(std::string_view text) {
    // The range holds the single letters, such as ㄱ or ㅏ. Whole syllables such as 가 lie outside
    // it.
    return std::ranges::any_of(ToCharacters(text),
                               [](char32_t letter) { return letter >= U'ㄱ' && letter <= U'ㅣ'; });
}

void CheckBadInputText::OnClickCheckInput() {
    constexpr int leastBytes = 4;
    const std::string& text = _clanNameTMP->GetText();
    const bool hasBareLetters = _inputType == INPUT_NAME_OTHER::Name && CheckConsonant(text);
    UIManager& screens = *UIManager::Instance();
    // The order decides which message a text with several faults gets: a banned word is reported
    // before bare letters or a short length. The least length of 4 is met by two Korean syllables
    // or four ASCII letters.
    if (text.empty())
        screens.ShowToastMessage("str_ui_shop_failed_enoughgoods");
    else if (CheckBadLanguage(text))
        screens.ShowToastMessage("str_ui_profile_swearguide_01");
    else if (hasBareLetters || GetStrintByte(text) < leastBytes)
        screens.ShowToastMessage("str_ui_profile_formguide_01");
    else
        Call(_onClick);
}
