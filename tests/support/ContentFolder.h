#pragma once

#include "engine/content/Assets.h"

#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

// A world, a content folder that lives as long as the test, and what was reported meanwhile.
class ContentFolder {
public:
    ContentFolder() {
        static int count = 0;
        _path = std::filesystem::temp_directory_path() / fmt::format("content_{}_{}", getpid(), ++count);
        _listener = Log::AddListener([this](LogLevel level, const std::string& text) {
            if (level == LogLevel::Error) _problems.push_back(text);
        });
    }
    ~ContentFolder() {
        Log::RemoveListener(_listener);
        std::filesystem::remove_all(_path);
    }

    std::string Path() const { return _path.string(); }
    void Write(const std::string& file, const std::string& text) const {
        std::filesystem::create_directories((_path / file).parent_path());
        std::ofstream(_path / file) << text;
    }
    // What was reported since the last question.
    std::vector<std::string> Problems() { return std::exchange(_problems, {}); }

    World world;

private:
    std::filesystem::path _path;
    int _listener;
    std::vector<std::string> _problems;
};
