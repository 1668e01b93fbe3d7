/*
 * Finds intro texts by id in a built-in table and picks the column for a language. The form
 * without a language asks for the current one at each call. Labels are filled once and do not
 * follow a later change by themselves.
 */
#include "scenes/intro/IntroTexts.h"

#include "core/text/LanguageHelpers.h"
#include "engine/content/Assets.h"
#include "tables/PlainTables.h"
#include "ui/widgets/ExTMPUI.h"

namespace {

const String_Intro_TableData* IntroRow(const std::string& tid) {
    const auto table = Assets::Current().LoadBuiltIn<String_Intro_Table>("Tables/String_Intro_Table");
    return table ? table->TryGetData(tid) : nullptr;
}

}  // namespace

std::string IntroText(const std::string& tid) { return IntroText(tid, Utils::GetLanguage()); }

std::string IntroText(const std::string& tid, SystemLanguage language) {
    const auto* row = IntroRow(tid);
    if (!row) return tid;
    switch (language) {
        case SystemLanguage::Japanese: return row->jp;
        case SystemLanguage::Korean: return row->ko;
        case SystemLanguage::Chinese:
        case SystemLanguage::ChineseSimplified:
        case SystemLanguage::ChineseTraditional: return row->ch;
        default: return row->en;
    }
}

void ShowIntroTexts(const Object& root) {
    // A label without a row keeps its text; IntroText alone would put the bare id there.
    for (ExTMPUI* label : root.GetAllInChildren<ExTMPUI>(true))
        if (IntroRow(label->_id)) label->SetText(IntroText(label->_id));
}
