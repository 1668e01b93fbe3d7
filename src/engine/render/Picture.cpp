/*
 * Learns a picture's size from the first bytes of its file where they state it, and then keeps
 * only the encoded bytes until the pixels are asked for. A caller can queue the decoding for one
 * of a few shared worker threads and collect the result later, or have it done on the spot.
 * Decoded pixels are a cache that can be dropped and rebuilt as long as the encoded bytes are
 * held. Files that state no size here are decoded while being read, and keep their pixels.
 */
#include "engine/render/Picture.h"

#include "engine/base/Log.h"
#include "engine/content/AssetFile.h"

#include <SDL_image.h>
#include <glm/vec2.hpp>

#include <array>
#include <chrono>
#include <condition_variable>
#include <cstdio>
#include <deque>
#include <future>
#include <memory>
#include <mutex>
#include <optional>
#include <string_view>
#include <thread>
#include <utility>

namespace {

using SdlSurface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// What the file says of its size before all else: WebP in its three forms, PNG, and SVG with a size in
// pixels.
std::optional<glm::ivec2> DeclaredSize(const std::string& bytes) {
    // By way of an unsigned byte, since a plain char above 127 may be negative and would spoil the
    // shifts below.
    const auto at = [&](std::size_t place) {
        return static_cast<int>(static_cast<std::uint8_t>(bytes[place]));
    };
    const auto is = [&](std::size_t place, std::string_view text) {
        return bytes.compare(place, text.size(), text) == 0;
    };
    glm::ivec2 size{0};
    // The highest byte read below is number 29, so this one check covers every fixed position.
    if (bytes.size() < 30) return std::nullopt;
    // The first form stores the size itself in 14 bits: bytes 0x40 0x01 give 64 + 256 = 320. The
    // other two WebP forms store one less, hence the + 1.
    if (is(0, "RIFF") && is(12, "VP8 "))
        size = {at(26) | (at(27) & 0x3F) << 8, at(28) | (at(29) & 0x3F) << 8};
    else if (is(0, "RIFF") && is(12, "VP8X"))
        size = glm::ivec2(at(24) | at(25) << 8 | at(26) << 16, at(27) | at(28) << 8 | at(29) << 16) + 1;
    else if (is(0, "RIFF") && is(12, "VP8L"))
        size =
            glm::ivec2(at(21) | (at(22) & 0x3F) << 8, at(22) >> 6 | at(23) << 2 | (at(24) & 0xF) << 10) + 1;
    else if (is(12, "IHDR"))
        size = {at(18) << 8 | at(19), at(22) << 8 | at(23)};
    else
        std::sscanf(bytes.substr(0, 100).c_str(), R"(<svg xmlns="%*[^"]" width="%4d" height="%4d")", &size.x,
                    &size.y);
    // Whatever sscanf could not match is still 0, so an unknown format ends here without a size.
    return size.x > 0 && size.y > 0 ? std::optional(size) : std::nullopt;
}

// Threads that decode pictures while the game goes on.
class Decoders {
public:
    static Decoders& Current() {
        static Decoders decoders;
        return decoders;
    }
    void Add(std::packaged_task<void()> task) {
        const std::lock_guard lock(_lock);
        _tasks.push_back(std::move(task));
        _wake.notify_one();
    }

private:
    // Runs when the first task is queued, so a program that prepares no picture starts no threads.
    Decoders() {
        IMG_Init(IMG_INIT_PNG | IMG_INIT_WEBP);  // which is not for several threads
        for (std::jthread& thread : _threads)
            thread = std::jthread([this](std::stop_token stop) { Run(stop); });
    }
    void Run(const std::stop_token& stop) {
        // After a stop request the wait still says true while tasks are left, so the queue is
        // emptied before the thread ends.
        for (std::unique_lock lock(_lock); _wake.wait(lock, stop, [this] { return !_tasks.empty(); });) {
            std::packaged_task<void()> task = std::move(_tasks.front());
            _tasks.pop_front();
            // Decoding happens without the lock, or the other threads could neither take nor add
            // tasks meanwhile.
            lock.unlock();
            task();
            lock.lock();
        }
    }

    std::mutex _lock;
    std::condition_variable_any _wake;
    std::deque<std::packaged_task<void()>> _tasks;
    // Declared last and so destroyed first: the threads are stopped and joined while the lock and
    // the queue still exist.
    std::array<std::jthread, 3> _threads;
};

}  // namespace

struct Picture::Decoding {
    glm::ivec2 size{0};
    std::vector<std::uint8_t> pixels;  // none for a damaged picture
    std::string problem;
    // Valid only if a task was queued; once it is ready, the other fields may be read.
    std::future<void> done;

    void Run(const std::string& bytes) {
        SdlSurface read(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1),
                        SDL_FreeSurface);
        // A failed conversion leaves null here, which the check below reports like a failed load.
        if (read && read->format->format != SDL_PIXELFORMAT_RGBA32)
            read.reset(SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0));
        if (!read) {
            problem = SDL_GetError();
            return;
        }
        size = {read->w, read->h};
        const auto* from = static_cast<const std::uint8_t*>(read->pixels);
        pixels.reserve(std::size_t(4) * read->w * read->h);
        // Rows may be padded, so the source moves on by its pitch while only four bytes per pixel
        // are copied.
        for (int y = 0; y < read->h; ++y, from += read->pitch)
            pixels.insert(pixels.end(), from, from + std::size_t(4) * read->w);
    }
};

void Picture::Read(AssetFile& file) {
    if (const auto size = DeclaredSize(file.Bytes())) {
        width = size->x;
        height = size->y;
        _file = std::make_shared<const std::string>(file.Bytes());
        return;
    }
    // Without a stated size only decoding can tell it. `_file` stays null, so ForgetPixels never
    // frees these pixels.
    Decoding decoding;
    decoding.Run(file.Bytes());
    width = decoding.size.x;
    height = decoding.size.y;
    _pixels = std::move(decoding.pixels);
    if (_pixels.empty()) file.Report("this is no picture: " + decoding.problem);
}

std::vector<std::uint8_t>& Picture::Pixels() {
    if (!_pixels.empty() || !_file) return _pixels;
    // Takes the decoding out of the member, so that after ForgetPixels the next one starts afresh.
    const auto decoding = _decoding ? std::exchange(_decoding, nullptr) : std::make_shared<Decoding>();
    if (decoding->done.valid())
        decoding->done.wait();
    else
        decoding->Run(*_file);
    _pixels = std::move(decoding->pixels);
    // Width and height were given out before decoding, so a result of another size counts as
    // damaged too. Zeroed, transparent pixels of the promised size replace it, and dropping the
    // file prevents further attempts.
    if (_pixels.empty() || decoding->size != glm::ivec2(width, height)) {
        Log::Error("a picture is damaged: {}", decoding->problem);
        _file = nullptr;
        _pixels.assign(std::size_t(4) * width * height, 0);
    }
    return _pixels;
}

bool Picture::Prepare(float seconds) const {
    if (!_pixels.empty() || !_file) return true;
    if (!_decoding) {
        _decoding = std::make_shared<Decoding>();
        // The task shares ownership of the result and the bytes, so it can still run if the
        // picture is gone by then.
        std::packaged_task<void()> task([decoding = _decoding, file = _file] { decoding->Run(*file); });
        _decoding->done = task.get_future();
        Decoders::Current().Add(std::move(task));
    }
    // Zero seconds merely asks. A damaged picture becomes ready as well; Pixels() deals with that.
    return _decoding->done.wait_for(std::chrono::duration<float>(seconds)) == std::future_status::ready;
}

void Picture::ForgetPixels() const {
    // A raised version means that somebody has changed the pixels, and decoding the file would
    // lose those changes.
    const bool isAsInFile = version == 1;
    if (_file && isAsInFile) std::vector<std::uint8_t>().swap(_pixels);  // assigning {} would keep the memory
}

bool Picture::SavePng(const std::string& path) const {
    // The surface borrows the pixels instead of copying them, so they have to stay in place until
    // it is saved.
    const SdlSurface surface(
        SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(Pixels().data()), width, height, 32,
                                           4 * width, SDL_PIXELFORMAT_RGBA32),
        SDL_FreeSurface);
    return surface && IMG_SavePNG(surface.get(), path.c_str()) == 0;
}
