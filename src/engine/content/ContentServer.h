#pragma once

#include "engine/content/Catalogue.h"

#include <cstdint>
#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

// Files on their way from a content server.
class ContentDownload {
public:
    enum class State { Running, Succeeded, Failed };

    State GetState() const { return _state; }
    std::int64_t Size() const { return _size; }
    std::int64_t Received() const { return _received; }
    float Fraction() const {
        return _size == 0 ? 1 : static_cast<float>(_received) / static_cast<float>(_size);
    }

private:
    friend class ContentServer;

    State _state = State::Succeeded;
    std::int64_t _size = 0;
    std::int64_t _received = 0;
    std::vector<std::string> _waiting;
    int _running = 0;
};

// The files that a catalogue from a content server announces. They stand beside the catalogue there. Here
// they are kept in a cache folder, each named by its hash: no name from the server ever becomes a path on
// this device. A file that differs from the catalogue in size or hash is not used.
class ContentServer : public std::enable_shared_from_this<ContentServer> {
public:
    // Without a cache folder, what is downloaded stays in memory.
    ContentServer(const std::string& catalogueAddress, Catalogue::Files files, std::filesystem::path cache);

    // The bytes of a file, if it has been downloaded.
    std::optional<std::string> Read(const std::string& name) const;
    // How many bytes of these files are still to come.
    std::int64_t MissingSize(const std::vector<std::string>& names) const;
    std::shared_ptr<ContentDownload> Download(const std::vector<std::string>& names);

private:
    std::vector<std::string> Missing(const std::vector<std::string>& names) const;
    void FetchNext(const std::shared_ptr<ContentDownload>& download);
    bool Keep(const Catalogue::File& file, const std::string& bytes);

    std::string _folder;  // the address that the catalogue stands at, up to the last slash
    Catalogue::Files _files;
    std::filesystem::path _cache;
    std::unordered_map<std::string, std::string> _inMemory;  // by hash
};

// The catalogue of a folder as a content server gives it out, with the size and hash of every file; none when
// the folder has no catalogue.
std::optional<std::string> CatalogueForServer(const std::filesystem::path& folder);
