#pragma once

#include "core/consts/Content.h"
#include "engine/base/Format.h"

#include <initializer_list>
#include <string>
#include <string_view>

class ExTMPUI;
class Text;
struct Skill_TableData;

// Texts of the text table, by id or by position, in the player's language: as a result, or put on a widget at
// once. Helpers for other things that have a name, such as stats and classes, are in the headers about those.
namespace ExtensionMethod {

// An unknown id stands for itself.
std::string ToTableText(const std::string& textTid);
// With its places filled, as in ToTableArgs("str_ui_char_level_001", {level}); an unknown id gives no text.
std::string ToTableArgs(const std::string& textTid, const FormatArguments& args);

void ToTableText(ExTMPUI& text, const std::string& tid);
void ToTableText(ExTMPUI& text, int id);
void ToTableText(ExTMPUI& text, const std::string& tid, const FormatArguments& args);
void ToTableText(ExTMPUI& text, int id, const FormatArguments& args);
// Texts in the world.
void ToTableText(Text& text, const std::string& tid);
void ToTableText(Text& text, int id);
// The widget's own text with its places filled, or with a value behind it.
void ToTableArgs(ExTMPUI& text, const FormatArguments& args);
void AppendText(ExTMPUI& text, const FormatArgument& value);
void ToSumText(ExTMPUI& text, std::initializer_list<std::string_view> texts);
void ToSkillDesc(ExTMPUI& text, const Skill_TableData& skill);
// A text that speaks of a hero or monster by name, where it says "[@name]". For an unknown one the widget
// keeps its text.
void ToName(ExTMPUI& text, const std::string& strTid, std::string_view pcTid);

std::string ToLevelText(int level);
// "VeryHard", "Hardcore" and so on, as names of content write it.
std::string ToConvertLevel(Consts::LEVEL_DIFFICULTY difficulty);

// Without everything between "<" and ">".
std::string GetStringWithoutTag(std::string_view text);
std::string ToColorCode(std::string_view message, std::string_view hexaCode);
// The first three of the words that an id is made of.
std::string ShotTid(std::string_view tid);

// A whole number in other units, as text: 15000 ten-thousandths are "1.5".
std::string ToTenthousandths(int value);
std::string ToThousand(int value);
std::string ToPercent(int value);

}  // namespace ExtensionMethod

namespace Utils {

std::string FirstCharToLowerCase(std::string str);
// The part before a keyword; all of it when the keyword is not there.
std::string GetStringBefore(std::string_view input, std::string_view keyword);
// An empty first text equals everything.
bool IsEqualStr(std::string_view str0, std::string_view str1);

// Leaves out what names of players and clans can't have: all but letters, digits, and Korean, Japanese and
// Chinese characters.
std::string GetStringInputException(std::string_view word);
bool IsValidEmail(std::string_view email);
// 8 to 16 letters and digits, with at least one of each.
bool isPassCheck(std::string_view pass);

}  // namespace Utils

namespace PublicExtensionMethod {

// The last part of a path; without the extension, only up to its first dot.
std::string FileName(std::string_view path, bool extension);

}  // namespace PublicExtensionMethod
