#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

// Which assets there are: the key, file, type and labels of each. `content/README.md` shows how it is
// written.
//
// Files of one folder that differ only in their endings are one asset: the text file describes it, and the
// others, such as the picture of an atlas, belong to it.
class Catalogue {
public:
    struct Entry {
        std::string key;
        std::string file;
        std::string type;
        std::vector<std::string> labels;
        std::vector<std::string> parts;  // the other files that belong to it
    };

    // `path` and `text` are the catalogue's own, `files` all files that are there, as paths from its folder.
    Catalogue(std::string path, std::string text, const std::vector<std::string>& files);

    const Entry* Find(std::string_view key) const;
    const std::vector<Entry>& Entries() const { return _entries; }

private:
    std::vector<Entry> _entries;
    std::unordered_map<std::string, std::size_t> _byKey;
};
