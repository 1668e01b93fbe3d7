#pragma once

#include "core/consts/Content.h"
#include "engine/base/Ordered.h"
#include "state/ServerValues.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct InfinityConfig;
struct Stage_TableData;

// The player as the ranking of the endless road shows them.
class InfinityInfo {
public:
    std::shared_ptr<InfinityConfig> Config;  // none until the server sends it

    // Takes the members of "infinityinfo".
    void Setup(JToken members);
};

// The player's progress in the dungeons. The server and the maps know a content by its name.
class DungeonInfo {
public:
    using Content = Consts::CONTENTS_TYPE_ID;
    using Clears = OrderedMap<std::string, OrderedSet<std::string>>;
    // By stage, 1 for each star that was taken.
    using StageStars = OrderedMap<std::string, std::vector<int>>;
    using Stars = OrderedMap<std::string, StageStars>;

    InfinityInfo Infinity;

    // Takes a whole reply. That of the log-in, `isInit`, replaces everything.
    void UpdateData(JToken response, bool isInit);
    void SetClearData(Clears clears) { _clearDict = std::move(clears); }
    void SetStarData(Stars stars) { _starDict = std::move(stars); }
    void SetSeasonData(OrderedMap<std::string, int> seasons) { _seasonDict = std::move(seasons); }

    // The stages of a content that were cleared, in that order.
    const OrderedSet<std::string>& GetClearList(Content content) const;
    bool IsClear(Content content, std::string_view stageTid) const {
        return GetClearList(content).Contains(stageTid);
    }
    // For contents that are one long row of stages: the furthest that was cleared, and the one after it as
    // far as there is one.
    const Stage_TableData* GetLastCleared(Content content) const;
    const Stage_TableData* GetNextStage(Content content) const;
    // The first stage is, and each whose predecessor is cleared.
    bool IsOpen(std::string_view stageTid) const;

    // None for a stage without stars.
    const std::vector<int>* GetStarValue(Content content, std::string_view stageTid) const;
    bool IsMaxStar(Content content, std::string_view stageTid) const;
    int GetStarCount(Content content) const;
    int GetStarAchievedCount(Content content) const;
    // Works out which rewards for the stars can be taken, for RewardInfo and the content's red dot.
    void UpdateStarRewardStates(Content content) const;

    // -1 when the server named none.
    int GetSeason(std::string_view key) const { return _seasonDict.Get(key, -1); }
    int GetSeason(Content content) const { return GetSeason(NameOf(content)); }
    bool IsDirty(Content content) const { return _updatedDict.Get(NameOf(content)); }
    void UpdateDirty(const std::string& key, bool isDirty) { _updatedDict.Set(key, isDirty); }

private:
    void ReadClears(JToken section, bool isInit);
    void ReadStars(JToken section, bool isInit);

    Clears _clearDict;
    Stars _starDict;
    OrderedMap<std::string, int> _seasonDict;
    OrderedMap<std::string, bool> _updatedDict;
};
