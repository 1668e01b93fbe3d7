#pragma once

#include "core/SharedList.h"
#include "engine/base/Event.h"
#include "engine/base/Ordered.h"
#include "state/ServerValues.h"
#include "state/heroes/SarnInfo.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// The player's heroes in the order in which they came. They only ever get more, and a record stays the same
// object until the log-out, so teams and screens share it.
class CharacterInfo {
public:
    // Raised with the hero's id.
    Event<const std::string&> OnCharacterAdded;

    // Take the members of the section "characterinfo", and those of one hero in it.
    void UpdateCharacter(JToken characterInfo, const std::string& argument = {});
    void SetSaRnInfoDict(const std::string& tid, JToken info, const std::string& argument = {});
    void Add(std::shared_ptr<SarnInfo> hero);

    // The hero of an id, and the first hero; or none.
    std::shared_ptr<SarnInfo> GetSarn(std::string_view tid) const { return _sarnInfoDict.Get(tid); }
    std::shared_ptr<SarnInfo> GetSarn() const;
    bool HasSarn(std::string_view tid) const { return _sarnInfoDict.Contains(tid); }
    SharedList<SarnInfo> GetAllSarn() const;
    int OwnedSarnCount() const { return static_cast<int>(_sarnInfoDict.size()); }
    void For(const std::function<void(SarnInfo&)>& callBack) const;

    // The ids, strongest first.
    std::vector<std::string> GetCombatSort() const;
    // The heroes that can still fight in the boss raid, strongest first.
    SharedList<SarnInfo> GetCombatSortToAvailable() const;
    // Lit while the player can pay for a breakthrough.
    void UpdateCharacterRedDot() const;

private:
    OrderedMap<std::string, std::shared_ptr<SarnInfo>> _sarnInfoDict;
};
