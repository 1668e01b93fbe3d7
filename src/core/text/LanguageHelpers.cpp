/*
 * Maps the game's text languages to system languages and text ids, and picks the language to use.
 * One table serves each direction, so a language is added by one row there. The sound language and
 * the notice group have rules of their own outside the table.
 */
#include "core/text/LanguageHelpers.h"

#include "core/Cases.h"
#include "core/QNPlayerPrefs.h"
#include "core/text/TextHelpers.h"

namespace {

using Consts::TEXT_LANGUAGE_TYPE;

struct TextLanguage {
    TEXT_LANGUAGE_TYPE type;
    SystemLanguage system;
    const char* name;  // text id
};
// What the game speaks; all others get the first.
constexpr TextLanguage TextLanguages[] = {
    {TEXT_LANGUAGE_TYPE::English, SystemLanguage::English, "str_language_setting_text_en_01"},
    {TEXT_LANGUAGE_TYPE::Korean, SystemLanguage::Korean, "str_language_setting_text_kr_01"},
    {TEXT_LANGUAGE_TYPE::Japanese, SystemLanguage::Japanese, "str_language_setting_text_jp_01"},
    {TEXT_LANGUAGE_TYPE::ChineseSimplified, SystemLanguage::ChineseSimplified,
     "str_language_setting_text_ch_01"},
    {TEXT_LANGUAGE_TYPE::ChineseTraditional, SystemLanguage::ChineseTraditional,
     "str_language_setting_text_ch_02"},
};

// The member pointer picks the column to search, so one function looks up by either kind of
// language. It returns a reference into the constant table, which stays valid.
template <class Language>
const TextLanguage& Find(Language TextLanguage::* field, Language value) {
    for (const auto& language : TextLanguages)
        if (language.*field == value) return language;
    // The first row is the fallback, so moving English from the top changes what an unknown
    // language gets.
    return TextLanguages[0];
}

}  // namespace

SystemLanguage ExtensionMethod::ToSystemLanguage(TEXT_LANGUAGE_TYPE language) {
    return Find(&TextLanguage::type, language).system;
}
TEXT_LANGUAGE_TYPE ExtensionMethod::ToTextLangaugeType(SystemLanguage language) {
    return Find(&TextLanguage::system, language).type;
}
std::string ExtensionMethod::ToTableText(TEXT_LANGUAGE_TYPE language) {
    return ToTableText(Find(&TextLanguage::type, language).name);
}

Consts::SOUND_LANGUAGE_TYPE ExtensionMethod::ToSoundLanguageType(SystemLanguage language) {
    // There are two voices only: Korean players hear ko, and everyone else, English included,
    // hears jp.
    return language == SystemLanguage::Korean ? Consts::SOUND_LANGUAGE_TYPE::ko
                                              : Consts::SOUND_LANGUAGE_TYPE::jp;
}

std::string ExtensionMethod::ToNoticeGroupId(SystemLanguage language) {
    // Chinese has no group of its own and shares the English one.
    return CaseOf<const char*>(
        language, {{SystemLanguage::Japanese, "popup_japan_01"}, {SystemLanguage::Korean, "popup_korea_01"}},
        "popup_english_01");
}

SystemLanguage Utils::GetLanguage() {
    // -1 means that nothing was stored. A stored choice is returned as it is, without a look at
    // the table.
    const int chosen = QNPlayerPrefs::GetInt("SystemLanguage", -1);
    if (chosen != -1) return static_cast<SystemLanguage>(chosen);
    const SystemLanguage device = Device::Language();
    // Plain Chinese has no row, so without this step it would fall back to English.
    if (device == SystemLanguage::Chinese) return SystemLanguage::ChineseSimplified;
    return Find(&TextLanguage::system, device).system;
}
