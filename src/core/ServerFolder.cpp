#include "core/ServerFolder.h"

#include "core/PlayerPrefsInfo.h"
#include "core/QNPlayerPrefs.h"
#include "engine/storage/Storage.h"

#include <algorithm>
#include <cctype>
#include <filesystem>
#include <string_view>
#include <system_error>
#include <utility>
#include <vector>

namespace {

namespace fs = std::filesystem;

// However an address is written, the server has the same folder.
std::string FolderName(std::string address) {
    std::ranges::transform(address, address.begin(), [](unsigned char c) { return std::tolower(c); });
    while (address.ends_with('/')) address.pop_back();
    const std::string_view usualPort = address.starts_with("https:") ? ":443" : ":80";
    if (address.ends_with(usualPort)) address.resize(address.size() - usualPort.size());
    std::ranges::replace(address, '/', '|');  // which no address has
    return address;
}

// The preferences that were written last, on whichever server.
fs::path NewestPreferences() {
    std::vector<fs::path> folders{Storage::DefaultFolder()};
    std::error_code error;
    for (const auto& entry : fs::directory_iterator(folders.front() / "servers", error))
        folders.push_back(entry.path());
    return std::ranges::max(folders, {},
                            [&](const fs::path& folder) {
                                return fs::last_write_time(folder / "preferences.json", error);
                            }) /
           "preferences.json";
}

void TakeOverOptions(const std::string& preferences) {
    const auto values = FromJsonText<OrderedMap<std::string, boost::json::value>>(preferences);
    const auto* list = values ? values->Find(DeleteInfoKey) : nullptr;
    const auto info =
        FromJsonText<PlayerPrefsInfoList>(list && list->is_string() ? list->get_string() : "[]");
    if (!info) return;
    for (const PlayerPrefsInfo& one : info->_infoList) {
        const auto* value = one._isDontDelete ? values->Find(one._key) : nullptr;
        if (!value) continue;
        if (const auto* text = value->if_string())
            QNPlayerPrefs::SetString(one._key, std::string(*text), true);
        else if (const auto* fraction = value->if_double())
            QNPlayerPrefs::SetFloat(one._key, static_cast<float>(*fraction), true);
        else if (const auto* number = value->if_int64())
            QNPlayerPrefs::SetInt(one._key, static_cast<int>(*number), true);
    }
}

}  // namespace

void OpenServerFolder(const std::string& address) {
    fs::path folder = Storage::DefaultFolder();
    std::error_code error;
    if (!address.empty()) {
        const fs::path own = std::exchange(folder, folder / "servers" / FolderName(address));
        if (!fs::exists(folder, error)) {
            Storage::MakePrivateFolder(folder);
            // The files alone, without the folders beside them. Once all log-ins were kept there, and the
            // last one may be for this server; otherwise it is refused, and forgotten here.
            fs::copy(own, folder, error);
        }
    }
    Storage::Open(folder);

    const fs::path newest = NewestPreferences();
    if (newest.parent_path() == folder) return;
    if (const auto text = Storage::ReadFile(newest, [](const std::string&) { return true; }))
        TakeOverOptions(*text);
}
