#pragma once

#include "engine/object/World.h"

#include <boost/json/object.hpp>

#include <string>
#include <string_view>

// Values by key that stand in one file of the storage folder. A change is written half a second later, so
// that a slider that moves costs one write and not sixty, and at once when the game is paused or ends.
class KeptValues : public FrameSystem {
public:
    explicit KeptValues(std::string file);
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

    std::string _file;
    bool _stored;
    boost::json::object _values;
    bool _changed = false;
    double _writeAt = 0;  // real time
};
