#pragma once

#include <filesystem>
#include <string>

// An empty folder that goes, with all that is in it, when the test ends.
class TempFolder {
public:
    TempFolder();
    ~TempFolder();
    TempFolder(const TempFolder&) = delete;
    TempFolder& operator=(const TempFolder&) = delete;

    const std::filesystem::path& Folder() const { return _path; }
    std::string Path() const { return _path.string(); }
    // Makes the folders on the way, too.
    void Write(const std::string& file, const std::string& text) const;

private:
    std::filesystem::path _path;
};
