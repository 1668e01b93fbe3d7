/*
 * Keeps the document of every account in memory and, if there is a folder, in a file for each.
 * Searches read memory only, while a change goes to the disk first and into memory after that, so
 * a failure leaves the old document in place. The public key ties both together: it names the
 * file, is the key in memory, and has to stand in the document itself.
 */
#include "server/Accounts.h"

#include "engine/storage/Storage.h"

namespace server {

namespace fs = std::filesystem;

namespace {

// Without those in folders below it, such as copies that a player keeps there.
std::vector<std::string> FilesIn(const fs::path& folder) {
    std::vector<std::string> names;
    // Takes the error of a folder that can't be opened, which then counts as empty.
    std::error_code error;
    for (const auto& file : fs::directory_iterator(folder, error))
        names.push_back(file.path().filename().string());
    return names;
}

}  // namespace

Accounts::Accounts(fs::path folder) : _folder(std::move(folder)) {
    if (_folder.empty()) return;
    Storage::MakePrivateFolder(_folder);
    // Taken before the first file is read, and held as long as this object lives.
    if (!(_lock = Storage::Lock(_folder))) throw AccountsInUse();
    // Either file is enough to find an account, even if only the earlier state is left. The key
    // ends at the first dot, so it can't contain one itself.
    for (const std::string& name : FilesIn(_folder))
        if (name.ends_with(".json") || name.ends_with(".json.before")) Load(name.substr(0, name.find('.')));
}

fs::path Accounts::FileOf(const std::string& publicKey) const { return _folder / (publicKey + ".json"); }

void Accounts::Load(const std::string& publicKey) {
    // An account with both files comes here twice, and the second time there is nothing to do.
    if (Document(publicKey)) return;
    std::optional<Json> document;
    // Leaves what it has parsed in `document`, which is therefore the accepted text once
    // `ReadFile` succeeds. A file that holds another account's key is refused.
    const auto isSound = [&](const std::string& text) {
        document = ParseJson(text);
        return document && Record(*document)["private"]["identity"].Text("publicKey") == publicKey;
    };
    if (Storage::ReadFile(FileOf(publicKey), isSound)) _documents.Set(publicKey, std::move(*document));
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
    // Without a change nothing is written, and the file with the earlier state keeps its worth.
    if (const Json* kept = Document(publicKey); kept && AreSame(*kept, document)) return;
    if (!_folder.empty() && !Storage::WriteFile(FileOf(publicKey), WriteJson(document)))
        throw AccountNotSaved();
    _documents.Set(publicKey, document);
}

// Besides the file and the state before it there may be a damaged one that was put aside.
void Accounts::Delete(const std::string& publicKey) {
    if (!_folder.empty()) {
        for (const std::string& name : FilesIn(_folder)) {
            std::error_code error;
            // With the dot, the key "ab" doesn't match "abc.json". A file that is already gone
            // gives false without an error and counts as deleted.
            if (name.starts_with(publicKey + ".") && !fs::remove(_folder / name, error) && error)
                throw AccountNotSaved();
        }
    }
    _documents.Remove(publicKey);
}

}  // namespace server
