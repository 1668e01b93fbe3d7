/*
 * Works out a recording's length from its headers without decoding it, and keeps the bytes for the
 * speakers. Content that is neither WAV nor Ogg is read as fields, of which only the length
 * counts.
 */
#include "engine/audio/AudioClip.h"

#include "engine/content/AssetFile.h"

#include <algorithm>
#include <cstring>
#include <optional>
#include <string_view>

namespace {

template <class T>
std::optional<T> NumberAt(std::string_view bytes, std::size_t place) {
    // Subtracting from the size avoids an overflow in place + sizeof(T).
    if (bytes.size() < sizeof(T) || place > bytes.size() - sizeof(T)) return std::nullopt;
    T number;
    std::memcpy(&number, bytes.data() + place, sizeof(T));
    return number;
}

// The sound data's size, divided by what a second takes.
std::optional<float> WavLength(std::string_view bytes) {
    std::uint32_t bytesPerSecond = 0;
    for (std::size_t place = 12; const auto size = NumberAt<std::uint32_t>(bytes, place + 4);) {
        const std::string_view name = bytes.substr(place, 4);
        place += 8;
        if (name == "fmt ") bytesPerSecond = NumberAt<std::uint32_t>(bytes, place + 8).value_or(0);
        // A stated size beyond the end is cut to what is there. With 88200 bytes at 44100 a second
        // the length is 2 seconds.
        if (name == "data" && bytesPerSecond > 0)
            return static_cast<float>(std::min<std::size_t>(*size, bytes.size() - place)) /
                   static_cast<float>(bytesPerSecond);
        // Chunks of odd size are followed by a padding byte.
        place += *size + (*size & 1);
    }
    return std::nullopt;
}

// The last page says how many samples came before its end.
std::optional<float> OggLength(std::string_view bytes) {
    const auto header = bytes.find("\x01vorbis");
    // The rate follows 7 bytes of signature, 4 of version and 1 of channels.
    const auto rate = header < 1000 ? NumberAt<std::uint32_t>(bytes, header + 12) : std::nullopt;
    if (!rate || *rate == 0) return std::nullopt;
    for (auto page = bytes.rfind("OggS"); page != std::string_view::npos && page > 0;
         page = bytes.rfind("OggS", page - 1)) {
        // A negative position means that no packet ends on this page, so the search goes back to
        // an earlier one.
        const auto samples = NumberAt<std::int64_t>(bytes, page + 6);
        if (samples && *samples >= 0) return static_cast<float>(static_cast<double>(*samples) / *rate);
    }
    return std::nullopt;
}

}  // namespace

void AudioClip::Read(AssetFile& file) {
    const std::string& bytes = file.Bytes();
    const bool isWav = bytes.starts_with("RIFF"), isOgg = bytes.starts_with("OggS");
    if (!isWav && !isOgg) return file.Read("length", _length);
    const auto length = isWav ? WavLength(bytes) : OggLength(bytes);
    if (!length) return file.Report("this is no WAV or Ogg Vorbis recording");
    _length = *length;
    _recording = bytes;
}
