#include "engine/content/Catalogue.h"

#include "engine/content/AssetFile.h"

#include <algorithm>
#include <set>

namespace {

struct FolderRule {
    std::string type;
    std::vector<std::string> labels;
    FIELDS(FolderRule, type, labels)
};

struct AssetRule {
    std::string file;
    std::string type;
    std::vector<std::string> labels;
    FIELDS(AssetRule, file, type, labels)
};

constexpr std::string_view textEnding = ".json";

std::string WithoutEnding(std::string_view file) {
    const auto name = file.rfind('/') + 1;
    return std::string(file.substr(0, file.find('.', name)));
}

std::string NameOfFile(std::string_view file) { return WithoutEnding(file.substr(file.rfind('/') + 1)); }

}  // namespace

Catalogue::Catalogue(std::string path, std::string text, const std::vector<std::string>& files) {
    AssetFile file({}, std::move(path), std::move(text));
    std::vector<std::string> labels;
    OrderedMap<std::string, FolderRule> folders;
    OrderedMap<std::string, AssetRule> assets;
    file.Read("labels", labels);
    file.Read("folders", folders);
    file.Read("assets", assets);

    const std::set<std::string, std::less<>> present(files.begin(), files.end());
    const auto partsOf = [&](const std::string& main) {
        std::vector<std::string> parts;
        if (!main.ends_with(textEnding)) return parts;
        const std::string stem = WithoutEnding(main) + ".";
        for (auto one = present.lower_bound(stem); one != present.end() && one->starts_with(stem); ++one)
            if (*one != main) parts.push_back(*one);
        return parts;
    };
    const auto add = [&](std::string key, const std::string& main, std::string type,
                         const auto&... moreLabels) {
        Entry entry{std::move(key), main, std::move(type), labels, partsOf(main)};
        (entry.labels.insert(entry.labels.end(), moreLabels.begin(), moreLabels.end()), ...);
        // A file whose type is said nowhere is named after it.
        if (entry.type.empty()) entry.type = NameOfFile(main);
        const auto [place, isNew] = _byKey.emplace(entry.key, _entries.size());
        if (!isNew)
            return file.Report("two files have the key \"" + entry.key +
                               "\": " + _entries[place->second].file + " and " + main);
        _entries.push_back(std::move(entry));
    };

    std::set<std::string, std::less<>> named;
    for (const auto& [key, rule] : assets) {
        named.insert(rule.file);
        if (!present.contains(rule.file))
            file.Report("the file of \"" + key + "\" is missing: " + rule.file);
        else
            add(key, rule.file, rule.type, rule.labels);
    }
    for (const std::string& one : present) {
        if (named.contains(one)) continue;
        if (!one.ends_with(textEnding) && present.contains(WithoutEnding(one) + std::string(textEnding)))
            continue;
        // Of nested folders the innermost one counts.
        const std::pair<const std::string, FolderRule>* innermost = nullptr;
        for (const auto& folder : folders)
            if (one.starts_with(folder.first + "/") &&
                (!innermost || folder.first.size() > innermost->first.size()))
                innermost = &folder;
        if (innermost)
            add(WithoutEnding(one).substr(innermost->first.size() + 1), one, innermost->second.type,
                innermost->second.labels);
    }
}

const Catalogue::Entry* Catalogue::Find(std::string_view key) const {
    const auto found = _byKey.find(std::string(key));
    return found == _byKey.end() ? nullptr : &_entries[found->second];
}
