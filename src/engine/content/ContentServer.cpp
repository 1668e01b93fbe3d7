/*
 * Fetches the files that a server's catalogue announces and keeps them under their hash, in the
 * cache folder or, without one, in memory. Download collects what is missing and starts FetchNext,
 * which runs again after every reply until nothing is waiting. Keep stores only bytes that match
 * the announced size and hash, and Read hands them out by name. The requests hold the server
 * through shared_from_this, so a shared_ptr has to own it. CatalogueForServer does the opposite
 * job and writes the announcement for a folder.
 */
#include "engine/content/ContentServer.h"

#include "engine/base/Log.h"
#include "engine/content/AssetFile.h"
#include "engine/content/Files.h"
#include "engine/net/Http.h"

#include <fmt/format.h>
#include <openssl/evp.h>

#include <boost/json/serialize.hpp>

#include <algorithm>
#include <array>
#include <fstream>

namespace {

// Counted for each download by itself, so two at a time may have eight requests open.
constexpr int fetchesAtOnce = 4;

std::string Sha256(std::string_view bytes) {
    std::array<unsigned char, EVP_MAX_MD_SIZE> hash{};
    unsigned size = 0;
    EVP_Digest(bytes.data(), bytes.size(), hash.data(), &size, EVP_sha256(), nullptr);
    std::string digits;
    // Two digits for each byte, with a leading zero: 10 becomes "0a". The 32 bytes of the hash
    // give the 64 lower-case digits that IsHash expects.
    for (unsigned i = 0; i < size; ++i) digits += fmt::format("{:02x}", hash[i]);
    return digits;
}

// The hash becomes a file name in the cache, so nothing else, such as a slash, may stand in it.
// Capital digits are refused, as they would never equal what Sha256 writes.
bool IsHash(std::string_view text) {
    return text.size() == 64 && text.find_first_not_of("0123456789abcdef") == std::string_view::npos;
}

bool IsAsAnnounced(const Catalogue::File& file, std::string_view bytes) {
    // The size is compared first, which spares hashing bytes of the wrong length.
    return static_cast<std::int64_t>(bytes.size()) == file.size && Sha256(bytes) == file.sha256;
}

// A name as a part of an address.
std::string Escape(std::string_view name) {
    std::string escaped;
    for (const char c : name) {
        const bool plain = (c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') ||
                           std::string_view("-_.~/").find(c) != std::string_view::npos;
        // A space becomes "%20", while slashes stay, as they separate folders. Without the cast,
        // bytes above 127 could be negative where char is signed.
        escaped += plain ? std::string(1, c) : fmt::format("%{:02X}", static_cast<unsigned char>(c));
    }
    return escaped;
}

}  // namespace

// The files lie beside the catalogue. Its address is cut after the last slash before any query:
// "content/catalogue.json?v=1/2" gives "content/".
ContentServer::ContentServer(const std::string& catalogueAddress, Catalogue::Files files,
                             std::filesystem::path cache)
    : _folder(
          catalogueAddress.substr(0, catalogueAddress.rfind('/', catalogueAddress.find_first_of("?#")) + 1)),
      _cache(std::move(cache)) {
    for (auto& [name, file] : files) {
        // What is left out here is unknown from then on: Read gives none for it and Missing passes
        // over it.
        if (IsHash(file.sha256) && file.size >= 0)
            _files.Add(name, file);
        else
            Log::Error("the content server announces {} without a proper size and hash", name);
    }
}

std::optional<std::string> ContentServer::Read(const std::string& name) const {
    const Catalogue::File* file = _files.Find(name);
    if (!file) return std::nullopt;
    // An empty file is never downloaded, so it has to be answered here; Missing skips it for the
    // same reason.
    if (file->size == 0) return "";
    const auto kept = _inMemory.find(file->sha256);
    if (kept != _inMemory.end()) return kept->second;
    auto bytes = _cache.empty() ? std::nullopt : ReadWholeFile(_cache / file->sha256);
    // Missing compares only sizes, so changed bytes of the right length show up only here.
    // Removing the file makes Missing list it again.
    if (bytes && !IsAsAnnounced(*file, *bytes)) {
        Log::Error("the downloaded {} is damaged and has to come again", name);
        std::error_code error;
        std::filesystem::remove(_cache / file->sha256, error);
        return std::nullopt;
    }
    return bytes;
}

std::vector<std::string> ContentServer::Missing(const std::vector<std::string>& names) const {
    std::vector<std::string> missing;
    OrderedSet<std::string> seen;  // several keys may share a file
    for (const std::string& name : names) {
        // Repeated and unknown names are passed over, so callers may look up every name in the
        // result without a check.
        const Catalogue::File* file = seen.Add(name) ? _files.Find(name) : nullptr;
        if (!file || file->size == 0 || _inMemory.contains(file->sha256)) continue;
        std::error_code error;
        // If the file isn't there, file_size gives the largest uintmax_t, which no announced size
        // equals. A file of another length counts as missing too.
        if (_cache.empty() || std::filesystem::file_size(_cache / file->sha256, error) !=
                                  static_cast<std::uintmax_t>(file->size))
            missing.push_back(name);
    }
    return missing;
}

std::int64_t ContentServer::MissingSize(const std::vector<std::string>& names) const {
    std::int64_t size = 0;
    for (const std::string& name : Missing(names)) size += _files.Find(name)->size;
    return size;
}

std::shared_ptr<ContentDownload> ContentServer::Download(const std::vector<std::string>& names) {
    const auto download = std::make_shared<ContentDownload>();
    download->_waiting = Missing(names);
    // Added up before FetchNext takes names off the list.
    for (const std::string& name : download->_waiting) download->_size += _files.Find(name)->size;
    // Has to be set before FetchNext, which moves only a running download on to Succeeded. If
    // nothing is missing, that happens before this returns.
    download->_state = ContentDownload::State::Running;
    FetchNext(download);
    return download;
}

// Called by Download and after each reply; fills the free places and notices the end.
void ContentServer::FetchNext(const std::shared_ptr<ContentDownload>& download) {
    while (download->_running < fetchesAtOnce && !download->_waiting.empty()) {
        const std::string name = std::move(download->_waiting.back());
        download->_waiting.pop_back();
        ++download->_running;
        // The reference stays good until the reply, since _files doesn't change after the
        // constructor and the callback holds the server.
        const Catalogue::File& file = *_files.Find(name);
        // Progress comes as the total of one request, so only the growth is added: 100 and then
        // 250 add 100 and 150. For a file of 300 bytes the finished reply adds the last 50.
        const auto counted = std::make_shared<std::int64_t>(0);
        const auto count = [download, counted](std::int64_t received) {
            download->_received += received - *counted;
            *counted = received;
        };

        HttpRequest request;
        request.address = _folder + Escape(name);
        // The announced size is the limit, as Keep would refuse a longer reply anyway.
        request.longestReply = static_cast<std::size_t>(file.size);
        request.onProgress = [count](std::size_t received) { count(static_cast<std::int64_t>(received)); };
        Http::Send(std::move(request),
                   [self = shared_from_this(), download, count, name, &file](const HttpReply& reply) {
                       // Frees the place before FetchNext looks for one.
                       --download->_running;
                       if (reply.Succeeded() && self->Keep(file, reply.body)) {
                           count(file.size);
                       } else if (download->_state == ContentDownload::State::Running) {
                           Log::Error("{} can't be downloaded", name);
                           // The first failure decides and is the only one logged. Nothing new
                           // starts after it, but replies still under way are kept if they are
                           // good, so a later download needn't fetch them again.
                           download->_state = ContentDownload::State::Failed;
                           download->_waiting.clear();
                       }
                       self->FetchNext(download);
                   });
    }
    if (download->_running == 0 && download->_state == ContentDownload::State::Running)
        download->_state = ContentDownload::State::Succeeded;
}

bool ContentServer::Keep(const Catalogue::File& file, const std::string& bytes) {
    if (!IsAsAnnounced(file, bytes)) return false;
    if (_cache.empty()) {
        // Files with the same content share one copy.
        _inMemory[file.sha256] = bytes;
        return true;
    }
    // A half-written file never gets its name.
    std::error_code error;
    // If this fails, the file can't be opened below and `written` is false; the rename sets
    // `error` anew.
    std::filesystem::create_directories(_cache, error);
    const auto fresh = _cache / (file.sha256 + ".new");
    // The flush brings write errors, such as a full disk, into the stream's state before it is
    // tested. The stream closes at the end of this statement, before the rename.
    const bool written = static_cast<bool>(std::ofstream(fresh, std::ios::binary) << bytes << std::flush);
    if (written) std::filesystem::rename(fresh, _cache / file.sha256, error);
    return written && !error;
}

std::optional<std::string> CatalogueForServer(const std::filesystem::path& folder) {
    auto text = ReadWholeFile(folder / Catalogue::fileName);
    if (!text) return std::nullopt;
    AssetFile file({}, Catalogue::fileName, std::move(*text));
    // A copy to change, as the file's own members are shared and const.
    boost::json::object catalogue(*file.Members(), boost::json::storage_ptr());
    // Replaces any "files" that the catalogue already had.
    boost::json::object& files = catalogue["files"].emplace_object();
    for (const std::string& name : ListFiles(folder)) {
        const auto bytes = ReadWholeFile(folder / name);
        // The catalogue can't announce itself, as its text would have to contain its own hash.
        if (bytes && name != Catalogue::fileName)
            files[name] = {{"size", bytes->size()}, {"sha256", Sha256(*bytes)}};
    }
    return boost::json::serialize(catalogue);
}
