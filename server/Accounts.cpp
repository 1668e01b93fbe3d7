#include "server/Accounts.h"

#include "engine/base/Guid.h"
#include "engine/base/Log.h"
#include "engine/content/Files.h"
#include "engine/storage/Storage.h"

namespace server {

namespace fs = std::filesystem;

Accounts::Accounts(fs::path folder) : _folder(std::move(folder)) {
    if (_folder.empty()) return;
    Storage::MakePrivateFolder(_folder);
    if (!(_lock = Storage::Lock(_folder))) throw AccountsInUse();
    for (const std::string& name : ListFiles(_folder))
        if (name.ends_with(".json")) Load(_folder / name);
}

void Accounts::Load(const fs::path& file) {
    auto document = ParseJson(ReadWholeFile(file).value_or(""));
    const std::string publicKey = file.stem().string();
    if (document && Record(*document)["private"]["identity"].Text("publicKey") == publicKey) {
        _documents.Set(publicKey, std::move(*document));
        return;
    }
    const fs::path aside = fs::path(file) += "." + NewGuid() + ".damaged";
    std::error_code error;
    fs::rename(file, aside, error);
    Log::Error("the account {} is damaged; it is kept as {}", publicKey, (error ? file : aside).string());
}

std::optional<std::string> Accounts::Find(std::initializer_list<std::string_view> path, std::string_view key,
                                          std::string_view text) const {
    if (text.empty()) return std::nullopt;
    for (const auto& [publicKey, document] : _documents) {
        Record record(const_cast<Json&>(document));  // only read
        for (const std::string_view step : path) record = record[step];
        if (record.Text(key) == text) return publicKey;
    }
    return std::nullopt;
}

void Accounts::Save(const std::string& publicKey, const Json& document) {
    if (const Json* kept = Document(publicKey); kept && AreSame(*kept, document)) return;
    if (!_folder.empty() && !Storage::Replace(_folder / (publicKey + ".json"), WriteJson(document)))
        throw AccountNotSaved();
    _documents.Set(publicKey, document);
}

}  // namespace server
