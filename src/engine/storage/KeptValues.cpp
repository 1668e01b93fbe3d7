/*
 * Keeps JSON values in memory and writes them all to one file, with a delay so that a burst of
 * changes costs one write. Changes only mark the values; Write runs at a frame's end once due, on
 * a pause and on destruction.
 */
#include "engine/storage/KeptValues.h"

#include "engine/base/Clock.h"
#include "engine/base/Json.h"
#include "engine/storage/Storage.h"

namespace {

constexpr double DelaySeconds = 0.5;
// After a failure, such as a full disk.
constexpr double RetrySeconds = 10;

}  // namespace

KeptValues::KeptValues(const std::filesystem::path& file)
    : _file(Storage::Folder() / file), _stored(Storage::IsOpen()) {
    // Without open storage the values live in memory only.
    if (!_stored) return;
    const auto read = [&](const std::filesystem::path& from) {
        // The check also fills `_values`, so a text that fails leaves them untouched.
        const auto isSound = [&](const std::string& text) {
            auto json = ParseJson(text);
            if (!json || !json->is_object()) return false;
            _values = std::move(json->get_object());
            return true;
        };
        return Storage::ReadFile(from, isSound).has_value();
    };
    // Older versions had one folder for all accounts, so a new one begins with what stands there.
    if (!read(_file) && read(Storage::DeviceFolder() / file)) Changed();
}

KeptValues::~KeptValues() { Write(); }

void KeptValues::Set(std::string_view key, boost::json::value value) {
    auto& kept = _values[key];
    // A new key starts as null, so setting null can't be told from no change and always counts as
    // one.
    if (kept == value && !value.is_null()) return;
    kept = std::move(value);
    Changed();
}

void KeptValues::Remove(std::string_view key) {
    if (_values.erase(key) > 0) Changed();
}

void KeptValues::Clear() {
    _values.clear();
    Changed();
}

void KeptValues::Changed() {
    // Only the first change sets the time; later ones don't put the write off.
    if (!_changed) _writeAt = Clock::UnscaledTime() + DelaySeconds;
    _changed = true;
}

void KeptValues::OnPhase(FramePhase phase) {
    if (phase == FramePhase::FrameEnd && _changed && Clock::UnscaledTime() >= _writeAt) Write();
}

void KeptValues::OnApplicationPaused(bool paused) {
    if (paused) Write();
}

void KeptValues::Write() {
    if (!_changed || !_stored) return;
    _changed = !Storage::WriteFile(_file, WriteJson(_values, JsonLayout::Indented));
    if (_changed) _writeAt = Clock::UnscaledTime() + RetrySeconds;
}
