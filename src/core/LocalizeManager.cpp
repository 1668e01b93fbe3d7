#include "core/LocalizeManager.h"

#include "core/QNPlayerPrefs.h"
#include "core/ResourceManager.h"
#include "engine/ui/Font.h"
#include "tables/PlainTables.h"
#include "tables/String_Table.h"
#include "tables/TableManager.h"

#include <utility>

namespace {

const std::string& FontKeyOf(SystemLanguage language) {
    static const std::string japanese = "JP_MainFont", other = "NotoSansKR-Medium";
    return language == SystemLanguage::Japanese ? japanese : other;
}

SystemLanguage SavedLanguage() {
    return static_cast<SystemLanguage>(
        QNPlayerPrefs::GetInt("SystemLanguage", ToInt(SystemLanguage::Korean)));
}

const StringTableCombiner* Texts() {
    const TableManager* tables = TableManager::Instance();
    return tables ? &tables->StringTableCombiner() : nullptr;
}

}  // namespace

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
    if (direct) {
        _lastFont = resources->LoadAsset<Font>(FontKeyOf(nextLanguage));
        return;
    }
    resources->LoadAssetAsync<Font>(FontKeyOf(nextLanguage),
                                    Guard(this, [this](std::shared_ptr<const Font> font) {
                                        _lastFont = std::move(font);
                                        ChangeLanguageEvent.Raise(_lastFont, true);
                                    }));
}

const std::string& LocalizeManager::Column(const String_TableData& row) const {
    switch (_currnetLanguage) {
        case SystemLanguage::Chinese: return row.ch;
        case SystemLanguage::English: return row.en;
        case SystemLanguage::Japanese: return row.jp;
        default: return row.ko;
    }
}

std::string LocalizeManager::GetString(const std::string& tid) const {
    const auto* texts = Texts();
    const auto* row = texts ? texts->TryGetData(tid) : nullptr;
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
    return row ? Format(Column(*row), args) : std::string();
}

std::string LocalizeManager::GetString(int id, const std::vector<FormatArgument>& args) const {
    return Format(GetString(id), args);
}

std::shared_ptr<const Sprite> LocalizeManager::GetSprite(const std::string& tid) const {
    const TableManager* tables = TableManager::Instance();
    ResourceManager* resources = ResourceManager::Instance();
    if (!tables || !resources) return nullptr;
    const auto* row = tables->Localizing_Table().TryGetData(tid);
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
