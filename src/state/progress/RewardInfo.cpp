/*
 * Remembers which one-time rewards were taken, as a set of keys for each family, and lights the
 * hero collection's dots from it. A reward counts as receivable simply because its key is absent;
 * whether it was earned is for the caller to check. The collection code does so by comparing
 * levels and breakthroughs before it asks. Its two dot methods address nodes by position in the
 * collection table, so both must walk groups and members in the same order.
 */
#include "state/progress/RewardInfo.h"

#include "state/RedDotManager.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "tables/heroes/Character_Breakthrough_Table.h"
#include "tables/heroes/Collection_Character_Table.h"
#include "tables/heroes/Collection_Mission_Table.h"

#include <algorithm>

using namespace shorthands;

namespace {

const std::string collectionGroupDot = "reddot_collection_group";
const std::string collectionLevelDot = "reddot_collection_group_level";
const std::string collectionHeroDot = "reddot_collection_group_character";

}  // namespace

void RewardInfo::UpdateRewardData(JToken token, bool isClear) {
    ReadSection("rewardinfo", token, [&] {
        for (const auto [name, list] : ServerMap::Of(token)) {
            // A name that matches no reward family is skipped, and the rest of the section is
            // still read.
            const auto family = ParseNameOrNumber<RewardType>(name);
            if (!family) continue;
            // Read before the family is cleared, so a list that throws does not cost the keys
            // already held.
            const auto keys = ExtensionMethod::StringsOf(list);
            // Creates the family even when its list is empty. DungeonInfo depends on that to tell
            // a family without taken rewards from one that was never named.
            auto& taken = _rewardData[*family];
            if (isClear) taken.clear();
            for (const auto& key : keys) taken.Add(key);
        }
    });
}

bool RewardInfo::IsReceivable(RewardType id, std::string_view key) const {
    return !GroupOf(_rewardData, id).Contains(key);
}

bool RewardInfo::IsReceivable(RewardType id, const std::vector<std::string>& keys) const {
    // With nothing taken in the family the answer is yes even for an empty list of keys, for which
    // any_of alone would say no.
    return GroupOf(_rewardData, id).empty() ||
           std::ranges::any_of(keys, [&](const std::string& key) { return IsReceivable(id, key); });
}

void RewardInfo::SetCharacterCollectionReddot() {
    const auto& collection = Tables().Collection_Character_Table();
    RedDotManager& dots = *RedDotManager::Instance();
    const auto groupIds = collection.GetGroupIds();
    for (int group = 0; group < std::ssize(groupIds); ++group) {
        const int members = static_cast<int>(collection.GetDataList(groupIds[group]).size());
        // Nodes that are replaced while lit would stay in the counts above them.
        dots.SetActiveRedDot(collectionLevelDot, 0, group, false);
        for (int member = 0; member < members; ++member)
            dots.SetActiveRedDot(collectionHeroDot, member, group, false);

        dots.UpdateRedDotDictionary(collectionGroupDot, group);
        dots.UpdateRedDotDictionary(collectionLevelDot, 0, group);
        for (int member = 0; member < members; ++member)
            dots.UpdateRedDotDictionary(collectionHeroDot, member, group);
    }
}

void RewardInfo::UpdateCharacterCollectionReddot() const {
    const TableManager& tables = Tables();
    const auto groupIds = tables.Collection_Character_Table().GetGroupIds();
    for (int group = 0; group < std::ssize(groupIds); ++group) {
        const std::string& groupId = groupIds[group];
        const auto& members = tables.Collection_Character_Table().GetDataList(groupId);
        // A group's level is the lowest breakthrough in it, once the player has all of its heroes.
        int groupLevel = tables.Character_Breakthrough_Table().ArrayCount();
        for (int member = 0; member < std::ssize(members); ++member) {
            const auto hero = Player().CharacterInfo.GetSarn(members[member]->character_tid);
            // A missing hero pulls the level down to -1, so the loop over levels does not run.
            // Breakthroughs of 3, 1 and 2 give level 1, and levels 0 and 1 are checked.
            groupLevel = std::min(groupLevel, hero ? hero->Breakthrough() : -1);
            // The dot of a hero that the player lacks is not touched.
            if (hero)
                RedDotManager::Instance()->SetActiveRedDot(collectionHeroDot, member, group,
                                                           HasCollectionMission(groupId, *hero));
        }
        bool waits = false;
        // Every level up to the current one has its own reward, keyed by group and level: group
        // "7" at level 1 asks for "7_0" and "7_1". One that was not taken is enough to light the
        // dot.
        for (int level = 0; level <= groupLevel; ++level)
            waits |= IsReceivable(RewardType::HC, groupId + "_" + std::to_string(level));
        RedDotManager::Instance()->SetActiveRedDot(collectionLevelDot, 0, group, waits);
    }
}

bool RewardInfo::HasCollectionMission(const std::string& groupId, const SarnInfo& hero) const {
    const auto& missions = Tables().Collection_Mission_Table();
    // A mission waits once its goal is reached and its reward is not taken: a hero at level 30
    // meets a goal of 20, but not one of 40.
    const auto waits = [&](Consts::MISSION_CLEAR_CONDITION_TYPE type, int reached) {
        return std::ranges::any_of(missions.GetCharacterMissionTidsByType(groupId, hero.Tid, type),
                                   [&](const std::string& tid) {
                                       return missions[tid]->mission_clear_value <= reached &&
                                              IsReceivable(RewardType::collection_mission, tid);
                                   });
    };
    return waits(Consts::MISSION_CLEAR_CONDITION_TYPE::level, hero.Level) ||
           waits(Consts::MISSION_CLEAR_CONDITION_TYPE::awaken, hero.Breakthrough());
}
