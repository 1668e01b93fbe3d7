/*
 * Fetches texts by id and puts them on widgets, and formats, cuts and checks strings. The table
 * functions share two lookups, with and without arguments, which ask the localize manager; the
 * widget forms set the result as the widget's text. The functions that judge single letters work
 * on decoded characters where other scripts matter and on bytes where plain ASCII is enough.
 */
#include "core/text/TextHelpers.h"

#include "core/LocalizeManager.h"
#include "engine/base/Utf8.h"
#include "engine/net/HostName.h"
#include "tables/TableManager.h"
#include "tables/TidParts.h"
#include "tables/heroes/CharacterRows.h"
#include "tables/heroes/CharacterTableCombiner.h"
#include "tables/screens/String_Table.h"
#include "ui/widgets/ExTMPUI.h"

#include <fmt/format.h>
#include <boost/algorithm/string/replace.hpp>

#include <algorithm>
#include <iterator>
#include <utility>

namespace {

// Without a language, as in tools, an id stands for itself.
template <class Id>
std::string GetString(const Id& id) {
    const LocalizeManager* texts = LocalizeManager::Instance();
    if (texts) return texts->GetString(id);
    return ToText(id);
}
template <class Id>
std::string GetString(const Id& id, const FormatArguments& args) {
    const LocalizeManager* texts = LocalizeManager::Instance();
    return texts ? texts->GetString(id, args) : std::string();
}

bool IsLetter(char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); }
bool IsDigit(char c) { return c >= '0' && c <= '9'; }

bool CanBeInName(char32_t c) {
    // ASCII is settled first, so the narrowing to char loses nothing and signs such as '_' or a
    // space are refused here.
    if (c < 0x80) return IsLetter(static_cast<char>(c)) || IsDigit(static_cast<char>(c));
    constexpr std::pair<char32_t, char32_t> ranges[] = {
        {0x3131, 0x314E}, {0x314F, 0x3163}, {0xAC00, 0xD7A3},  // Hangul
        {0x318D, 0x318D}, {0x119E, 0x119E}, {0x11A2, 0x11A2},  // its old vowel signs
        {0x3041, 0x3094}, {0x30A1, 0x30F4}, {0x30FC, 0x30FC},  // kana
        {0x3005, 0x3006}, {0x3024, 0x3024}, {0x4E00, 0x9FA5},  // Chinese characters and their signs
    };
    return std::ranges::any_of(ranges,
                               [c](const auto& range) { return c >= range.first && c <= range.second; });
}

// Takes decoded characters, so the blanks beyond ASCII, such as the wide one at 0x3000, are found
// too.
bool IsBlank(char32_t c) {
    return (c >= 9 && c <= 13) || c == ' ' || c == 0x85 || c == 0xA0 || c == 0x1680 ||
           (c >= 0x2000 && c <= 0x200A) || c == 0x2028 || c == 0x2029 || c == 0x202F || c == 0x205F ||
           c == 0x3000;
}

}  // namespace

std::string ExtensionMethod::ToTableText(const std::string& textTid) { return GetString(textTid); }
std::string ExtensionMethod::ToTableArgs(const std::string& textTid, const FormatArguments& args) {
    return GetString(textTid, args);
}

void ExtensionMethod::ToTableText(ExTMPUI& text, const std::string& tid) { text.SetText(GetString(tid)); }
void ExtensionMethod::ToTableText(ExTMPUI& text, int id) { text.SetText(GetString(id)); }
void ExtensionMethod::ToTableText(ExTMPUI& text, const std::string& tid, const FormatArguments& args) {
    text.SetText(GetString(tid, args));
}
void ExtensionMethod::ToTableText(ExTMPUI& text, int id, const FormatArguments& args) {
    text.SetText(GetString(id, args));
}
void ExtensionMethod::ToTableText(Text& text, const std::string& tid) { text.SetText(GetString(tid)); }
void ExtensionMethod::ToTableText(Text& text, int id) { text.SetText(GetString(id)); }
// The id comes from the widget itself, so it must be set before this is called.
void ExtensionMethod::ToTableArgs(ExTMPUI& text, const FormatArguments& args) {
    text.SetText(GetString(text._id, args));
}

void ExtensionMethod::AppendText(ExTMPUI& text, const FormatArgument& value) {
    // Starts from the widget's table text and not from what it shows now, so a second call
    // replaces the first value and does not add to it.
    text.SetText(GetString(text._id) + ToText(value));
}

void ExtensionMethod::ToSumText(ExTMPUI& text, std::initializer_list<std::string_view> texts) {
    std::string sum;
    for (const std::string_view part : texts) sum += part;
    text.SetText(std::move(sum));
}

void ExtensionMethod::ToSkillDesc(ExTMPUI& text, const Skill_TableData& skill) {
    text.SetText(TableManager::Instance()->StringTableCombiner().GetSkillDesc(skill));
}

void ExtensionMethod::ToName(ExTMPUI& text, const std::string& strTid, std::string_view pcTid) {
    const auto* unit = TableManager::Instance()->CharacterTableCombiner().GetData(pcTid);
    // An unknown character leaves the widget's text as it was.
    if (!unit) return;
    // Each "[@name]" in the text gives way to the character's own name, which is itself looked up
    // in the current language.
    text.SetText(boost::replace_all_copy(GetString(strTid), "[@name]", GetString(unit->str)));
}

std::string ExtensionMethod::ToLevelText(int level) { return ToTableArgs("str_ui_char_level_001", {level}); }

std::string ExtensionMethod::ToConvertLevel(Consts::LEVEL_DIFFICULTY difficulty) {
    // Raising the first letter alone would leave the second word small, so this one is spelled
    // out.
    if (difficulty == Consts::LEVEL_DIFFICULTY::veryhard) return "VeryHard";
    std::string name = NameOf(difficulty);
    // Needs a name of at least one letter, since front() of an empty string is undefined.
    name.front() = ToUpper(name.substr(0, 1)).front();
    return name;
}

// Copies what stands outside angle brackets: "<b>Hi</b>" gives "Hi". A '<' that is never closed
// swallows the rest, and a lone '>' is dropped. Going byte by byte is enough, as no part of a
// longer UTF-8 character equals either bracket.
std::string ExtensionMethod::GetStringWithoutTag(std::string_view text) {
    std::string plain;
    bool inTag = false;
    for (const char c : text) {
        if (c == '<' || c == '>')
            inTag = c == '<';
        else if (!inTag)
            plain += c;
    }
    return plain;
}

std::string ExtensionMethod::ToColorCode(std::string_view message, std::string_view hexaCode) {
    return fmt::format("<color={}>{}</color>", hexaCode, message);
}

std::string ExtensionMethod::ShotTid(std::string_view tid) { return std::string(FirstParts(tid, 3)); }

// The value counts ten-thousandths, so 5000 stands for 0.5.
std::string ExtensionMethod::ToTenthousandths(int value) {
    return ToText(static_cast<float>(value) * 0.0001f);
}
std::string ExtensionMethod::ToThousand(int value) { return ToText(static_cast<float>(value) * 0.001f); }
// Divides by a hundred and adds no sign: 250 stands for 2.5.
std::string ExtensionMethod::ToPercent(int value) { return ToText(static_cast<float>(value) * 0.01f); }

std::string Utils::FirstCharToLowerCase(std::string str) {
    // The check comes first because an empty string has no front to write to.
    if (!str.empty()) str.front() = ToLower(str.substr(0, 1)).front();
    return str;
}

std::string Utils::GetStringBefore(std::string_view input, std::string_view keyword) {
    // Cuts at the first match: "a_b_c" with "_" gives "a". Without a match find returns npos, and
    // the whole input comes back.
    return std::string(input.substr(0, input.find(keyword)));
}

// An empty first string matches everything, but an empty second one does not, so the order of the
// arguments matters.
bool Utils::IsEqualStr(std::string_view str0, std::string_view str1) { return str0.empty() || str0 == str1; }

// Drops the characters that a name may not have and keeps the others in order: "Ann 7!" becomes
// "Ann7". The text is decoded first, since a Hangul or kana character takes several bytes.
std::string Utils::GetStringInputException(std::string_view word) {
    std::u32string allowed;
    std::ranges::copy_if(ToCharacters(word), std::back_inserter(allowed), CanBeInName);
    return FromCharacters(allowed);
}

bool Utils::IsValidEmail(std::string_view email) {
    const std::size_t at = email.find('@');
    // Something must stand before the '@', and a blank anywhere in the address refuses it.
    if (at == 0 || at == std::string_view::npos || std::ranges::any_of(ToCharacters(email), IsBlank))
        return false;
    const auto host = ToAsciiHostName(email.substr(at + 1));
    // The split was at the first '@', so a second one ends up in the host and is refused here, as
    // is a host that has no ASCII form.
    if (!host || host->find('@') != std::string::npos) return false;
    // The search starts at 1 so that a leading dot does not count, and the dot found must not be
    // the last character: "a.b" passes, "a." and "ab" do not.
    const std::size_t dot = host->find('.', 1);
    return dot != std::string::npos && dot + 1 < host->size();
}

// Takes 8 to 16 ASCII letters and digits with at least one of each: "abcd1234" passes, "abcdefgh"
// lacks a digit. The size is in bytes, which equals the number of characters because anything
// beyond ASCII is refused.
bool Utils::isPassCheck(std::string_view pass) {
    return pass.size() >= 8 && pass.size() <= 16 && std::ranges::any_of(pass, IsLetter) &&
           std::ranges::any_of(pass, IsDigit) &&
           std::ranges::all_of(pass, [](char c) { return IsLetter(c) || IsDigit(c); });
}

std::string PublicExtensionMethod::FileName(std::string_view path, bool extension) {
    // Without a slash rfind gives npos, and adding 1 wraps to 0, so the whole path is the name.
    const std::string_view name = path.substr(path.rfind('/') + 1);
    // The name ends at its first dot, not the last: "a/b.c.d" without extension gives "b".
    return std::string(extension ? name : name.substr(0, name.find('.')));
}
