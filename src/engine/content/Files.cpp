/*
 * Loads a whole file into a string and lists the files of a folder tree.
 */
#include "engine/content/Files.h"

#include <fstream>

std::optional<std::string> ReadWholeFile(const std::filesystem::path& path) {
    // Opened at its end, so that tellg below gives the size.
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    if (!file || std::filesystem::is_directory(path)) return std::nullopt;
    std::string bytes(static_cast<std::size_t>(file.tellg()), '\0');
    file.seekg(0);
    file.read(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    return file ? std::optional(std::move(bytes)) : std::nullopt;
}

std::vector<std::string> ListFiles(const std::filesystem::path& folder) {
    std::vector<std::string> files;
    std::error_code error;
    // A folder that can't be opened sets the error and gives an empty list.
    for (const auto& one : std::filesystem::recursive_directory_iterator(folder, error))
        if (one.is_regular_file()) files.push_back(one.path().lexically_relative(folder).generic_string());
    return files;
}
