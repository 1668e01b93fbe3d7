#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

// The folder with the player's own files, which nobody else on the device can read. Without one, as in most
// tests, preferences and the save file live in memory only.
class Storage {
public:
    // The usual place for this user.
    static std::filesystem::path DefaultFolder();
    // To be called before anything is read. What belongs to the device and not to an account may lie
    // elsewhere. Throws as `MakePrivateFolder` does.
    static void Open(std::filesystem::path folder, std::filesystem::path deviceFolder = {});
    static bool IsOpen();
    // Empty while none is open.
    static const std::filesystem::path& Folder();
    static const std::filesystem::path& DeviceFolder();

    // The rest works with any folder, and on any thread.
    // Throws `std::filesystem::filesystem_error` when the folder or a file in it can't be used, as after a
    // copy that `sudo` has put back: to `ReadFile` a file that can't be opened is a damaged one.
    static void MakePrivateFolder(const std::filesystem::path& folder);
    // Replaces a file as a whole: whatever goes wrong, the one that was there before stays good. Says whether
    // it is written; a failure is logged.
    static bool WriteFile(const std::filesystem::path& file, std::string_view bytes);
    // The newest state of a file that is `sound`. A damaged file is reported, put aside, and replaced by the
    // state before it.
    static std::optional<std::string> ReadFile(const std::filesystem::path& file,
                                               const std::function<bool(const std::string&)>& sound);

    // Keeps other programs, and other locks of this one, out of a folder for as long as it lives. None while
    // another has it.
    class FolderLock;
    static std::shared_ptr<FolderLock> Lock(const std::filesystem::path& folder);
};
