/*
 * Opens and checks the folders for the player's files, and replaces files there in steps that
 * leave a whole state behind. A write goes to a file ending in .new, the current one becomes
 * .before, and the new one then takes its name; a read falls back on .before when the file is
 * missing or unsound. The folders are kept in a system of the world, so they are empty until Open
 * has run.
 */
#include "engine/storage/Storage.h"

#include "engine/base/Log.h"
#include "engine/object/World.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <cstring>

namespace {

using std::filesystem::path;

struct OpenFolder final : FrameSystem {
    path folder, deviceFolder;
    void OnPhase(FramePhase) override {}
};

class OpenFile {
public:
    // Closed on exec, so that a program started from here doesn't inherit the file and with it a
    // folder's lock.
    OpenFile(const path& file, int flags)
        : _number(open(file.c_str(), flags | O_CLOEXEC, S_IRUSR | S_IWUSR)) {}
    ~OpenFile() {
        if (_number >= 0) close(_number);
    }
    OpenFile(const OpenFile&) = delete;
    OpenFile& operator=(const OpenFile&) = delete;

    bool IsOpen() const { return _number >= 0; }
    // A write may take fewer bytes than it was given, so the rest is tried again. True means that
    // the bytes have been flushed to the disk as well; a file that didn't open gives false.
    bool WriteAll(std::string_view bytes) {
        while (_number >= 0 && !bytes.empty()) {
            const auto written = write(_number, bytes.data(), bytes.size());
            if (written < 0 && errno == EINTR) continue;
            if (written <= 0) return false;
            bytes.remove_prefix(static_cast<std::size_t>(written));
        }
        return Flush();
    }
    // Until it is closed. A file system without locks gives them to everybody.
    bool Lock() const { return flock(_number, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK; }
    bool Flush() { return _number >= 0 && fsync(_number) == 0; }
    // An empty file gives an empty text, a failure gives none.
    std::optional<std::string> ReadAll() {
        if (_number < 0) return std::nullopt;
        std::string bytes;
        char block[16384];
        for (;;) {
            const auto count = read(_number, block, sizeof(block));
            if (count < 0 && errno == EINTR) continue;
            if (count < 0) return std::nullopt;
            if (count == 0) return bytes;
            bytes.append(block, static_cast<std::size_t>(count));
        }
    }

private:
    int _number;
};

// Takes the reason from errno, so it has to come before another call changes that.
std::filesystem::filesystem_error Unusable(const path& file) {
    return {"can't be used", file, std::error_code(errno, std::generic_category())};
}

path WithEnding(path file, const char* ending) { return file += ending; }

// Looks at the name itself and not through a link, so a link that leads nowhere exists, too.
bool Exists(const path& file) {
    struct stat found;
    return lstat(file.c_str(), &found) == 0;
}

}  // namespace

const path& Storage::Folder() { return World::Current().System<OpenFolder>().folder; }
const path& Storage::DeviceFolder() { return World::Current().System<OpenFolder>().deviceFolder; }

path Storage::DefaultFolder() {
    if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data == '/') return path(data) / "sarn";
    const char* home = std::getenv("HOME");
    return path(home && *home ? home : ".") / ".local/share/sarn";
}

void Storage::MakePrivateFolder(const path& folder) {
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    // A link that leads nowhere is there, too; `access` says that its target is missing.
    if (error && error != std::errc::file_exists)
        throw std::filesystem::filesystem_error("can't be made", folder, error);
    const bool isPrivate = chmod(folder.c_str(), S_IRWXU) == 0;
    if (access(folder.c_str(), R_OK | W_OK | X_OK) != 0) throw Unusable(folder);
    // Some disks know no rights.
    if (!isPrivate) Log::Warning("Others on this device may be able to read {}", folder.string());
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        const path& file = entry.path();
        // Matches save.json and save.json.before, but not save.json.new or save.json.damaged.
        const bool isKept = file.extension() == ".json" || file.extension() == ".before";
        // Exists leaves out a file that has vanished since it was listed.
        if (isKept && !OpenFile(file, O_RDONLY).IsOpen() && Exists(file)) throw Unusable(file);
    }
}

void Storage::Open(path folder, path deviceFolder) {
    MakePrivateFolder(folder);
    if (!deviceFolder.empty()) MakePrivateFolder(deviceFolder);
    auto& open = World::Current().System<OpenFolder>();
    // This one comes first, because it may copy the folder that the next line moves away.
    open.deviceFolder = deviceFolder.empty() ? folder : std::move(deviceFolder);
    open.folder = std::move(folder);
}

class Storage::FolderLock {
public:
    explicit FolderLock(const path& folder) : _file(folder / "lock", O_RDWR | O_CREAT) {
        if (!_file.IsOpen()) throw Unusable(folder / "lock");
    }
    bool Holds() const { return _file.Lock(); }

private:
    OpenFile _file;
};

// The lock ends when the last pointer to it goes and the file is closed. It belongs to the opened
// file and not to the process, so a second Lock from this program is refused, too.
std::shared_ptr<Storage::FolderLock> Storage::Lock(const path& folder) {
    auto lock = std::make_shared<FolderLock>(folder);
    return lock->Holds() ? std::move(lock) : nullptr;
}

bool Storage::IsOpen() { return !Folder().empty(); }

bool Storage::WriteFile(const path& file, std::string_view bytes) {
    const path fresh = WithEnding(file, ".new"), before = WithEnding(file, ".before");
    // One left by a write that was cut short would make O_EXCL fail.
    unlink(fresh.c_str());
    // The new state is safe on the disk before the old one gives up its name.
    const bool written = OpenFile(fresh, O_WRONLY | O_CREAT | O_EXCL).WriteAll(bytes) &&
                         (!Exists(file) || std::rename(file.c_str(), before.c_str()) == 0) &&
                         std::rename(fresh.c_str(), file.c_str()) == 0;
    if (!written) {
        Log::Error("{} can't be written: {}", file.string(), std::strerror(errno));
        // On a full disk a smaller file may still find room.
        unlink(fresh.c_str());
        return false;
    }
    // The renames are sure to last only once the folder is flushed, too.
    OpenFile(file.parent_path(), O_RDONLY | O_DIRECTORY).Flush();
    return true;
}

std::optional<std::string> Storage::ReadFile(const path& file,
                                             const std::function<bool(const std::string&)>& sound) {
    if (Exists(file)) {
        auto bytes = OpenFile(file, O_RDONLY).ReadAll();
        if (bytes && sound(*bytes)) return bytes;
        Log::Error("{} is damaged and put aside; the state before it is used, if there is one",
                   file.string());
        // Out of the way, so that the next write doesn't put it in the place of the good state.
        std::rename(file.c_str(), WithEnding(file, ".damaged").c_str());
    }
    // Also reached when the program ended between the two renames of WriteFile: the file is then
    // missing, and the good state has this ending.
    auto bytes = OpenFile(WithEnding(file, ".before"), O_RDONLY).ReadAll();
    if (bytes && sound(*bytes)) return bytes;
    return std::nullopt;
}
