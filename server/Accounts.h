#pragma once

#include "engine/storage/Storage.h"
#include "server/Record.h"

#include <filesystem>
#include <memory>
#include <optional>
#include <stdexcept>

namespace server {

// The row of the account table from which new players start. All its other rows are made-up players.
inline constexpr std::string_view StartingAccount = "start";

// Another game on this device uses the folder of the accounts.
struct AccountsInUse : std::runtime_error {
    AccountsInUse() : std::runtime_error("the accounts are in use") {}
};

// The file of an account can't be written, which may be different the next time.
struct AccountNotSaved : std::runtime_error {
    AccountNotSaved() : std::runtime_error("the account can't be written") {}
};

// The documents of all accounts, by their public keys. Each has a file that only its owner can read, and one
// with the state before the last change, which counts when the first is damaged or missing.
class Accounts {
public:
    // Without a folder they live in memory only. Nobody else may use the folder at the same time, as each
    // would write over what the other has won: then this throws `AccountsInUse`.
    explicit Accounts(std::filesystem::path folder);

    const Json* Document(std::string_view publicKey) const { return _documents.Find(publicKey); }
    // The key of the account that has a text at a place of its document.
    std::optional<std::string> Find(std::initializer_list<std::string_view> path, std::string_view key,
                                    std::string_view text) const;
    // When this returns, the document is safe on the disk. Otherwise it throws `AccountNotSaved`, and the
    // old one stays.
    void Save(const std::string& publicKey, const Json& document);
    // Nothing of it stays on the disk. Throws `AccountNotSaved` where the folder can't be changed.
    void Delete(const std::string& publicKey);

private:
    std::filesystem::path FileOf(const std::string& publicKey) const;
    void Load(const std::string& publicKey);

    std::filesystem::path _folder;
    std::shared_ptr<Storage::FolderLock> _lock;
    OrderedMap<std::string, Json> _documents;
};

}  // namespace server
