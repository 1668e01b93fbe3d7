#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

std::optional<std::string> ReadWholeFile(const std::filesystem::path& path);

// All files in a folder and below it, as paths from there.
std::vector<std::string> ListFiles(const std::filesystem::path& folder);
