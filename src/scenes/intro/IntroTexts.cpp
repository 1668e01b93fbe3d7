#include "scenes/intro/IntroTexts.h"

#include "core/text/LanguageHelpers.h"
#include "tables/PlainTables.h"

std::string IntroText(const String_Intro_Table* table, const std::string& tid) {
    const auto* row = table ? table->TryGetData(tid) : nullptr;
    if (!row) return {};
    switch (Utils::GetLanguage()) {
        case SystemLanguage::Japanese: return row->jp;
        case SystemLanguage::Korean: return row->ko;
        default: return row->en;
    }
}
