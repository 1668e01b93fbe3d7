#pragma once

#include "core/consts/Content.h"
#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "state/ResponseQuest.h"
#include "state/ResultType.h"

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

// What the requests with many arguments are given.

// One entry of an item list: {"key": tid, "count": "3"}, or {"key": hero, "favorite": "1"}.
using ItemEntry = OrderedMap<std::string, std::string>;
using ItemEntries = std::vector<ItemEntry>;
inline ItemEntry CountedItem(const std::string& tid, int count) {
    return {{"key", tid}, {"count", std::to_string(count)}};
}

// The keys of mails by the tid of their row.
using PostKeys = OrderedMap<std::string, std::vector<std::string>>;

// What a re-roll keeps of an option: nothing, its kind, or its kind and at least its value.
ENUM(EquipRebalanceOptionMode, all, fix, fixup)

// An option as it was rolled.
struct RolledOption {
    std::string tid;
    std::string value;
};

// A saved team with a name of its own.
struct NamedTeam {
    std::string Item1;               // the name
    std::vector<std::string> Item2;  // the heroes
    FIELDS(NamedTeam, Item1, Item2)
};

struct StageClearReport {
    ResultType resultType{};
    std::array<int, 3> stars{};  // 1 for each mission that was met
    int clearCount = 1;
    std::string stageTid;
    std::string helperPublicKey;  // who lent a hero, and from which slot
    std::string helperSlotKey;
};

struct EventStoryReport {
    ResultType resultType{};
    std::array<int, 3> stars{};
    int clearCount = 1;
    std::string stageTid;
    std::string eventStoryTid;
    std::vector<std::string> team;
    bool isStory = false;  // a story was read, no battle fought
};

struct DungeonClearReport {
    ResultType resultType{};
    std::string stageTid;
    std::vector<std::string> team;
    std::optional<ResponseQuest> quests;
    int clearCount = 1;
    bool isClear = false;  // the stage had been cleared before
    std::optional<std::vector<int>> starValues;
};

struct BossEntry {
    Consts::LEADERBOARDID id{};
    std::string type = "0";
    std::string tid;
    std::string name;
    std::string nation;
    std::string clanName;
};

// The end of a raid, a challenge or a trial.
struct BossReport {
    Consts::LEADERBOARDID id{};
    std::string tid;
    std::string icon;
    std::string frame;
    std::int64_t maxHp = 0;
    int playTime = 0;  // tenths of a second
    ResultType resultType{};
    int clearCount = 1;
    std::int64_t damage = 0;
    std::vector<std::string> team;
    std::vector<int> levels;
    std::string name;
    std::string mainChar;
    std::int64_t dp = 0;

    // A raid has none of these.
    bool isClear = false;  // it had been cleared before
    std::vector<std::int64_t> topDamages;
    int combatPower = 0;
    std::optional<ResponseQuest> quests;
};
