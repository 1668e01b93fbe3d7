#pragma once

#include "engine/base/Event.h"
#include "engine/base/Ordered.h"
#include "state/SarnInfo.h"

#include <memory>
#include <string>
#include <string_view>

// The player's heroes. They only ever get more, and a record stays the same object until the log-out, so
// teams and screens share it.
class CharacterInfo {
public:
    // Raised with the hero's id.
    Event<const std::string&> OnCharacterAdded;

    void Add(std::shared_ptr<SarnInfo> hero);
    // The hero of an id, or none.
    std::shared_ptr<SarnInfo> GetSarn(std::string_view tid) const { return _sarnInfoDict.Get(tid); }
    bool HasSarn(std::string_view tid) const { return _sarnInfoDict.Contains(tid); }

private:
    OrderedMap<std::string, std::shared_ptr<SarnInfo>> _sarnInfoDict;
};
