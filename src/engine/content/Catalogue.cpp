/*
 * Works out the assets of a content folder or server from the catalogue's rules and the names of
 * the files. Files named under "assets" come first; each other file goes to the first pattern that
 * fits, or else to its innermost folder. All of them pass through `add`, which joins the labels,
 * collects the parts and enters the key. The first asset to take a key keeps it, so the order of
 * these steps decides who wins. After the constructor nothing changes any more, and the lookups
 * only read.
 */
#include "engine/content/Catalogue.h"

#include "engine/content/AssetFile.h"

#include <fmt/format.h>

#include <fnmatch.h>

#include <algorithm>
#include <set>

namespace {

// Counts for all files below the folder, also in folders within it. An empty type means that the
// file's own name is the type.
struct FolderRule {
    std::string type;
    std::vector<std::string> labels;
    FIELDS(FolderRule, type, labels)
};

// Files that are known by their name alone, wherever they stand, unless the key is to be the whole path.
struct PatternRule {
    std::string type;
    std::vector<std::string> labels;
    bool keyIsPath = false;
    std::vector<std::string> keys;  // several in place of one; "*" stands for the name up to its first dot
    FIELDS(PatternRule, type, labels, keyIsPath, keys)
};

// Gives a single file a key of its own choosing.
struct AssetRule {
    std::string file;
    std::string type;
    std::vector<std::string> labels;
    FIELDS(AssetRule, file, type, labels)
};

const std::string textEnding = ".json";

// A dot counts only after the last slash: "ui/Map.json" becomes "ui/Map", while "v1.2/Map" stays
// whole.
std::string WithoutEnding(const std::string& file) {
    const auto dot = file.rfind('.');
    return dot == std::string::npos || file.find('/', dot) != std::string::npos ? file : file.substr(0, dot);
}

}  // namespace

Catalogue::Catalogue(std::string path, std::string text, const std::vector<std::string>& present) {
    AssetFile file({}, std::move(path), std::move(text));
    std::vector<std::string> labels;
    OrderedMap<std::string, FolderRule> folders;
    OrderedMap<std::string, PatternRule> patterns;
    OrderedMap<std::string, AssetRule> assets;
    file.Read("labels", labels);
    file.Read("folders", folders);
    file.Read("patterns", patterns);
    file.Read("assets", assets);
    file.Read("files", _files);
    file.ReportUnasked();
    _good = file.IsText();

    // Present and announced files together, each once. The search for parts below needs them
    // sorted.
    std::set<std::string> files(present.begin(), present.end());
    for (const auto& [name, announced] : _files) files.insert(name);

    const auto add = [&](std::string key, const std::string& main, std::string type,
                         std::vector<std::string> ownLabels) {
        Entry entry{std::move(key), main, std::move(type), labels, {}};
        entry.labels.insert(entry.labels.end(), ownLabels.begin(), ownLabels.end());
        const std::string stem = WithoutEnding(main);
        // A file whose type is said nowhere is named after it.
        if (entry.type.empty()) entry.type = stem.substr(stem.rfind('/') + 1);
        // Names with the same beginning stand together in the sorted set, so the loop can stop at
        // the first that differs. "ui/Map.json" gets "ui/Map.png"; the dot keeps "ui/Maple.png"
        // out.
        if (main.ends_with(textEnding))
            for (auto one = files.lower_bound(stem + "."); one != files.end() && one->starts_with(stem + ".");
                 ++one)
                if (*one != main) entry.parts.push_back(*one);

        // The map holds an index, not a pointer, because _entries still grows and may move.
        const auto [place, isNew] = _byKey.emplace(entry.key, _entries.size());
        if (isNew)
            _entries.push_back(std::move(entry));
        else
            file.Report(fmt::format("{} and {} have one key", _entries[place->second].file, main));
    };
    // Keeps the files named here from being added again by a pattern or folder.
    std::set<std::string> named;
    for (const auto& [key, rule] : assets) {
        named.insert(rule.file);
        if (files.contains(rule.file))
            add(key, rule.file, rule.type, rule.labels);
        else
            file.Report(fmt::format("the file of \"{}\" is missing: {}", key, rule.file));
    }
    for (const std::string& one : files) {
        // "ui/Map.png" is no asset of its own when "ui/Map.json" is there.
        const bool isPart = !one.ends_with(textEnding) && files.contains(WithoutEnding(one) + textEnding);
        if (isPart || named.contains(one)) continue;
        // Without flags, "*" in fnmatch also matches slashes, so "*.ttf" fits files in every
        // folder.
        const auto pattern = std::find_if(patterns.begin(), patterns.end(), [&](const auto& rule) {
            return fnmatch(rule.first.c_str(), one.c_str(), 0) == 0;
        });
        if (pattern != patterns.end()) {
            const PatternRule& rule = pattern->second;
            // "fonts/Main.ttf" gives "Main", or "fonts/Main" if the key is the path. Without a
            // slash, npos + 1 is 0 and the whole name stays.
            const std::string name = WithoutEnding(one).substr(rule.keyIsPath ? 0 : one.rfind('/') + 1);
            if (rule.keys.empty()) add(name, one, rule.type, rule.labels);
            // For "Main.v2.ttf" the name is "Main.v2", and the key "*_big" becomes "Main_big".
            // Only the first star is replaced.
            for (std::string key : rule.keys) {
                if (const auto star = key.find('*'); star != key.npos)
                    key.replace(star, 1, name, 0, name.find('.'));
                add(std::move(key), one, rule.type, rule.labels);
            }
            continue;
        }
        // Of nested folders the innermost one counts.
        const std::pair<const std::string, FolderRule>* innermost = nullptr;
        // For "ui/icons/A.png" the folder "ui/icons" beats "ui", being longer. The added slash
        // keeps "ui" from claiming "uikit/A.png".
        for (const auto& folder : folders)
            if (one.starts_with(folder.first + "/") &&
                (!innermost || folder.first.size() > innermost->first.size()))
                innermost = &folder;
        if (!innermost) continue;
        const auto& [folder, rule] = *innermost;
        // The key is the path from the folder on: "A" in "ui/icons", but "icons/A" if only "ui"
        // has a rule.
        add(WithoutEnding(one).substr(folder.size() + 1), one, rule.type, rule.labels);
    }
}

const Catalogue::Entry* Catalogue::Find(std::string_view key) const {
    const auto found = _byKey.find(std::string(key));
    return found == _byKey.end() ? nullptr : &_entries[found->second];
}

// Goes through all entries; if a file has several keys, the first one entered is found.
const Catalogue::Entry* Catalogue::FindByPath(std::string_view path) const {
    const auto found = std::find_if(_entries.begin(), _entries.end(),
                                    [&](const Entry& one) { return WithoutEnding(one.file) == path; });
    return found == _entries.end() ? nullptr : &*found;
}
