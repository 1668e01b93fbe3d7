#include "core/ServerFolder.h"

#include "engine/base/Utf8.h"
#include "engine/storage/Storage.h"

#include <algorithm>
#include <filesystem>
#include <string_view>

namespace {

// However an address is written, the server has the same folder.
std::string FolderName(std::string_view written) {
    std::string address = ToLower(written);
    while (address.ends_with('/')) address.pop_back();
    const std::string_view usualPort = address.starts_with("https:") ? ":443" : ":80";
    if (address.ends_with(usualPort)) address.resize(address.size() - usualPort.size());
    std::ranges::replace(address, '/', '|');  // which no address has
    return address;
}

}  // namespace

void OpenServerFolder(const std::string& address) {
    const std::filesystem::path own = Storage::DefaultFolder();
    Storage::Open(address.empty() ? own : own / "servers" / FolderName(address), own);
}
