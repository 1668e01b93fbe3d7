/*
 * Turns text and sprite ids into what the chosen language shows, and swaps the font when the
 * language changes. ChangeLanguage sets the language that Column and GetSprite switch on, then
 * fetches the font and raises ChangeLanguageEvent. The lookups read the language at each call, so
 * a text fetched earlier stays in the old one until it is fetched again.
 */
#include "core/LocalizeManager.h"

#include "core/QNPlayerPrefs.h"
#include "core/ResourceManager.h"
#include "engine/ui/Font.h"
#include "tables/PlainTables.h"
#include "tables/TableManager.h"
#include "tables/screens/String_Table.h"

#include <utility>

namespace {

// The three write many Chinese characters in shapes of their own.
std::string FontKeyOf(SystemLanguage language) {
    switch (language) {
        case SystemLanguage::Japanese: return "JP_MainFont";
        case SystemLanguage::Chinese:
        case SystemLanguage::ChineseSimplified:
        case SystemLanguage::ChineseTraditional: return "NotoSansSC-Medium";
        default: return "NotoSansKR-Medium";
    }
}

SystemLanguage SavedLanguage() {
    return static_cast<SystemLanguage>(
        QNPlayerPrefs::GetInt("SystemLanguage", ToInt(SystemLanguage::Korean)));
}

const StringTableCombiner* Texts() {
    const TableManager* tables = TableManager::Instance();
    return tables ? &tables->StringTableCombiner() : nullptr;
}

// Fills the places of a text. One without numbered places may mark them with %d and %s instead: they take the
// arguments in turn, and the last one again when there are no more.
std::string StringFormat(const std::string& text, const FormatArguments& args) {
    std::string filled = Format(text, args);
    // A changed text means that Format has found its places. Leaving on empty arguments also
    // matters below, where args.size() - 1 would wrap around.
    if (filled != text || args.empty()) return filled;
    filled.clear();
    std::size_t next = 0;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const std::string_view place = std::string_view(text).substr(i, 2);
        if (place != "%d" && place != "%s") {
            filled += text[i];
            continue;
        }
        // With the arguments 5 and 7, "%d %s %d" becomes "5 7 7": at the third place next is 2 and
        // is held at 1. The extra ++i skips the letter after the percent sign.
        filled += args[std::min(next++, args.size() - 1)].ToText();
        ++i;
    }
    return filled;
}

}  // namespace

// Sets the language without loading a font or raising the event, so it needs no ResourceManager.
void LocalizeManager::FirstLoad() { _currnetLanguage = SavedLanguage(); }

void LocalizeManager::SettingDirect() { ChangeLanguage(SavedLanguage(), true); }

Routine LocalizeManager::Setting() {
    ChangeLanguage(SavedLanguage());
    co_return;
}

void LocalizeManager::ChangeLanguage(SystemLanguage nextLanguage, bool direct) {
    _currnetLanguage = nextLanguage;
    ResourceManager* resources = ResourceManager::Instance();
    if (!resources) return;
    // The event waits for the font, while the language is already set above, so listeners that
    // look texts up get the new one. A direct change does this before returning, the other when
    // its load is done.
    const auto take = [this](std::shared_ptr<const Font> font) {
        _lastFont = std::move(font);
        ChangeLanguageEvent.Raise(_lastFont, true);
    };
    if (direct)
        take(resources->LoadAsset<Font>(FontKeyOf(nextLanguage)));
    else
        resources->LoadAssetAsync<Font>(FontKeyOf(nextLanguage), Guard(this, take));
}

const std::string& LocalizeManager::Column(const String_TableData& row) const {
    switch (_currnetLanguage) {
        case SystemLanguage::Chinese:
        case SystemLanguage::ChineseSimplified:
        case SystemLanguage::ChineseTraditional: return row.ch;
        case SystemLanguage::English: return row.en;
        case SystemLanguage::Japanese: return row.jp;
        // Languages without a column fall back to Korean here, while GetSprite falls back to
        // English.
        default: return row.ko;
    }
}

std::string LocalizeManager::GetString(const std::string& tid) const {
    const auto* texts = Texts();
    const auto* row = texts ? texts->TryGetData(tid) : nullptr;
    // A missing row gives the tid itself; the other overloads give an empty text.
    return row ? Column(*row) : tid;
}

std::string LocalizeManager::GetString(int id) const {
    const auto* texts = Texts();
    const auto* row = texts ? texts->GetDataByIndex(id) : nullptr;
    return row ? Column(*row) : std::string();
}

std::string LocalizeManager::GetString(const std::string& tid,
                                       const std::vector<FormatArgument>& args) const {
    const auto* texts = Texts();
    const auto* row = texts ? (*texts)[tid] : nullptr;
    return row ? StringFormat(Column(*row), args) : std::string();
}

std::string LocalizeManager::GetString(int id, const std::vector<FormatArgument>& args) const {
    return StringFormat(GetString(id), args);
}

std::shared_ptr<const Sprite> LocalizeManager::GetSprite(const std::string& tid) const {
    const TableManager* tables = TableManager::Instance();
    ResourceManager* resources = ResourceManager::Instance();
    if (!tables || !resources) return nullptr;
    const auto* row = tables->Localizing_Table().TryGetData(tid);
    // An id without a row is taken as the name of a sprite that all languages share.
    if (!row) return resources->GetSprite(tid);
    switch (_currnetLanguage) {
        case SystemLanguage::Chinese:
        case SystemLanguage::ChineseSimplified:
        case SystemLanguage::ChineseTraditional: return resources->GetSprite(row->ch);
        case SystemLanguage::Japanese: return resources->GetSprite(row->jp);
        case SystemLanguage::Korean: return resources->GetSprite(row->ko);
        default: return resources->GetSprite(row->en);
    }
}
