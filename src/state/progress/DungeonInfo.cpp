/*
 * Holds dungeon progress by content name and answers questions about clears, stars and seasons
 * from it. UpdateData splits a server reply into sections and hands each to its own reader, which
 * builds a new map and swaps it in at the end. The queries join these maps with the stage table,
 * whose order decides what is first, last or next. UpdateStarRewardStates goes one step further
 * and passes its result to RewardInfo and the red dots, so it has to run after both the stars and
 * the taken rewards were read.
 */
#include "state/progress/DungeonInfo.h"

#include "engine/base/Numbers.h"
#include "state/RedDotManager.h"
#include "state/Shorthands.h"
#include "state/helpers/ContentHelpers.h"
#include "state/progress/RewardInfo.h"
#include "state/ranking/RankerConfigs.h"
#include "tables/battle/Stage_Star_Table.h"
#include "tables/battle/Stage_Table.h"

#include <algorithm>

using namespace shorthands;

namespace {

// Stars are only ever gained; a content that comes without any stage has begun anew.
void MergeDungeonStars(DungeonInfo::StageStars& held, const DungeonInfo::StageStars& sent) {
    if (sent.empty()) held.clear();
    for (const auto& [tid, flags] : sent) {
        // A stage that was not held yet takes its flags as sent; only one already held needs
        // merging.
        if (held.Add(tid, flags)) continue;
        std::vector<int>& stars = held[tid];
        // Stops at the shorter list to stay within both. Held 1,0,1 and sent 0,1 give 1,1,1: a
        // sent 0 takes nothing away.
        for (std::size_t i = 0; i < std::min(flags.size(), stars.size()); ++i)
            if (flags[i] == 1) stars[i] = 1;
    }
}

}  // namespace

void InfinityInfo::Setup(JToken members) {
    ReadSection("infinityinfo.M", members, [&] {
        if (const auto config = ServerMap(members).Map("config"))
            Config = std::make_shared<InfinityConfig>(InfinityConfig::From(config.Token()));
    });
}

void DungeonInfo::UpdateData(JToken response, bool isInit) {
    const auto read = [&](std::string_view name, const auto& reader) {
        const JToken section = ExtensionMethod::Member(ExtensionMethod::Member(response, "result"), name);
        // A reply that lacks a section leaves what is held for it as it was, at log-in too.
        if (section) ReadSection(name, section, [&] { reader(section); });
    };
    read("dungeoninfo", [&](JToken section) { ReadClears(section, isInit); });
    read("dungeonstar", [&](JToken section) { ReadStars(section, isInit); });
    read("dungeonseason",
         [&](JToken) { ServerMap(ServerMap(response)["result"]).Read("dungeonseason", _seasonDict); });
    read("infinityinfo", [&](JToken section) {
        const JToken members = ServerMap::Of(section).Token();
        // Reset first, so that a section without "config" does not leave the previous one
        // standing.
        Infinity = {};
        Infinity.Setup(members);
    });
}

void DungeonInfo::ReadClears(JToken section, bool isInit) {
    Clears clears = isInit ? Clears() : _clearDict;
    for (const auto [content, value] : ServerMap::Of(section)) {
        // Starts the content's set afresh, so even a partial update replaces the clears of each
        // content it names; the others keep theirs.
        auto& stages = clears.Set(content, {});
        // The endless road has a number in place of a list.
        if (const JToken number = ExtensionMethod::Member(value, "N"))
            stages.Add(ExtensionMethod::PlainText(number));
        for (const auto& tid : ExtensionMethod::StringsOf(value)) stages.Add(tid);
    }
    // Reached only when the whole section was read; a throw before this keeps the old clears.
    _clearDict = std::move(clears);
}

void DungeonInfo::ReadStars(JToken section, bool isInit) {
    Stars stars = isInit ? Stars() : _starDict;
    for (const auto [content, stages] : ServerMap::Of(section)) {
        StageStars sent;
        for (const auto [tid, flags] : ServerMap::Of(stages)) sent.Set(tid, ExtensionMethod::IntsOf(flags));
        MergeDungeonStars(stars[content], sent);
    }
    _starDict = std::move(stars);
}

const OrderedSet<std::string>& DungeonInfo::GetClearList(Content content) const {
    return GroupOf(_clearDict, NameOf(content));
}

const Stage_TableData* DungeonInfo::GetLastCleared(Content content) const {
    const Stage_TableData* last = nullptr;
    // Goes through all stages without stopping at a gap: with 1, 2 and 4 cleared, the result is 4.
    for (const Stage_TableData* stage : TableManager::Instance()->Stage_Table().GetDatas(content))
        if (IsClear(content, stage->tid)) last = stage;
    return last;
}

const Stage_TableData* DungeonInfo::GetNextStage(Content content) const {
    const Stage_TableData* last = GetLastCleared(content);
    // The position counts from 0 but stage ids from 1, so the id of the last cleared stage, say 4,
    // is the position of stage 5. With nothing cleared, 0 picks the first stage.
    const auto* next = TableManager::Instance()->Stage_Table().GetData(content, last ? last->stage_id : 0);
    return next ? next : last;
}

bool DungeonInfo::IsOpen(std::string_view stageTid) const {
    const auto& stages = Tables().Stage_Table();
    const auto* stage = stages.TryGetData(stageTid);
    if (!stage) return false;
    if (stage->stage_id == 1) return true;
    // Looks within the same theme, so stage 5 needs stage 4 of its theme. Without such a row the
    // stage stays shut.
    const auto* before = stages.GetData(stage->theme_id, stage->stage_id - 1);
    return before && IsClear(stage->contents_type_id, before->tid);
}

const std::vector<int>* DungeonInfo::GetStarValue(Content content, std::string_view stageTid) const {
    return GroupOf(_starDict, NameOf(content)).Find(stageTid);
}

bool DungeonInfo::IsMaxStar(Content content, std::string_view stageTid) const {
    const auto* stars = GetStarValue(content, stageTid);
    // The size is tested first because begin() + 3 would run past a shorter list. Flags after the
    // third are ignored.
    return stars && stars->size() >= 3 && std::count(stars->begin(), stars->begin() + 3, 1) == 3;
}

int DungeonInfo::GetStarCount(Content content) const {
    // Adds up the values themselves in 64 bits, whereas GetStarAchievedCount counts the entries
    // that equal 1.
    std::int64_t sum = 0;
    for (const auto& [tid, stars] : GroupOf(_starDict, NameOf(content)))
        for (const int star : stars) sum += star;
    return SaturatingCast<int>(sum);
}

int DungeonInfo::GetStarAchievedCount(Content content) const {
    int count = 0;
    for (const auto& [tid, stars] : GroupOf(_starDict, NameOf(content)))
        count += static_cast<int>(std::ranges::count(stars, 1));
    return count;
}

void DungeonInfo::UpdateStarRewardStates(Content content) const {
    using enum Consts::RewardState;
    RewardInfo& rewards = Player().RewardInfo;
    const RewardType family = ExtensionMethod::ToRewardType(content);
    const TableManager& tables = Tables();
    const auto* first = tables.Stage_Table().GetData(content, 0);
    const auto* steps =
        first ? tables.Stage_Star_Table().GetStarInfo(first->theme_id, Consts::LEVEL_DIFFICULTY::normal)
              : nullptr;
    // Without star steps in the table, or for a family that the server never named, both the dot
    // and the stored states stay unchanged.
    if (!steps || !rewards.GetRewardData(family)) return;

    const int stars = GetStarCount(content);
    RewardInfo::RewardStates states;
    for (int step = 0; step < std::ssize(steps->StarCounts); ++step) {
        // Having been taken outranks the star count. With steps at 10, 20 and 30 stars, 20 stars
        // and the first reward taken, the states are Received, Active, DeActive.
        const bool isTaken = !rewards.IsReceivable(family, steps->GetReward(step));
        states.push_back(isTaken ? Received : stars >= steps->GetStarCount(step) ? Active : DeActive);
    }
    RedDotManager::Instance()->SetActiveRedDot("reddot_" + NameOf(family) + "_reward",
                                               std::ranges::count(states, Active) > 0);
    // Comes after the dot, which still needs the states that are moved away here.
    rewards.SetRewardStates(family, std::move(states));
}
