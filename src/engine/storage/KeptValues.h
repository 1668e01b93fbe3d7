#pragma once

#include "engine/object/World.h"

#include <boost/json/object.hpp>

#include <filesystem>
#include <string_view>

// Values by key that stand in one file, in the storage folder unless its path says another. A change is
// written half a second later, so that a slider that moves costs one write and not sixty, and at once when
// the game is paused or ends.
class KeptValues : public FrameSystem {
public:
    explicit KeptValues(const std::filesystem::path& file);
    ~KeptValues() override;

    const boost::json::value* Find(std::string_view key) const { return _values.if_contains(key); }
    void Set(std::string_view key, boost::json::value value);
    void Remove(std::string_view key);
    void Clear();

    void OnPhase(FramePhase phase) override;
    void OnApplicationPaused(bool paused) override;
    void OnApplicationQuit() override { Write(); }

private:
    void Changed();
    void Write();

    std::filesystem::path _file;
    bool _stored;
    boost::json::object _values;
    bool _changed = false;
    double _writeAt = 0;  // real time
};
