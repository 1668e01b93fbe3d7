/*
 * Makes a uniquely named folder under the system's temporary directory and removes it on
 * destruction.
 */
#include "support/TempFolder.h"

#include <cstdlib>
#include <fstream>
#include <stdexcept>

TempFolder::TempFolder() {
    std::string name = std::filesystem::temp_directory_path() / "sarn_test_XXXXXX";
    if (!mkdtemp(name.data())) throw std::runtime_error("there is no room for a temporary folder");
    _path = name;
}

TempFolder::~TempFolder() {
    // With an error code, a failed removal can't throw out of the destructor.
    std::error_code ignored;
    std::filesystem::remove_all(_path, ignored);
}

void TempFolder::Write(const std::string& file, const std::string& text) const {
    std::filesystem::create_directories((_path / file).parent_path());
    std::ofstream(_path / file) << text;
}
