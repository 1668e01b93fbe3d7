#pragma once

#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"

#include <cstdint>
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
    static constexpr const char* fileName = "catalogue.json";

    struct Entry {
        std::string key;
        std::string file;
        std::string type;
        std::vector<std::string> labels;
        std::vector<std::string> parts;  // the other files that belong to it
    };

    // A file as a content server announces it. The hash has 64 digits.
    struct File {
        std::int64_t size = 0;
        std::string sha256;
        FIELDS(File, size, sha256)
    };
    using Files = OrderedMap<std::string, File>;

    // `path` and `text` are the catalogue's own, `present` the files that are there, as paths from its
    // folder. What a content server gives out names its files itself.
    Catalogue(std::string path, std::string text, const std::vector<std::string>& present = {});

    const Entry* Find(std::string_view key) const;
    // The asset of a file, by its path without the ending.
    const Entry* FindByPath(std::string_view path) const;
    const std::vector<Entry>& Entries() const { return _entries; }
    const Files& AnnouncedFiles() const { return _files; }
    // Whether it could be read at all.
    bool IsGood() const { return _good; }

private:
    bool _good;
    Files _files;
    std::vector<Entry> _entries;
    std::unordered_map<std::string, std::size_t> _byKey;
};
