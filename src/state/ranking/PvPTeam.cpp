/*
 * Fills one side of an arena battle and works out its power, emptiness and supporter slot from
 * what was stored. Profile and line-up arrive through separate calls, so either may be present
 * without the other. The heroes stay unset until a line-up is given, and the code that walks them
 * checks for that first.
 */
#include "state/ranking/PvPTeam.h"

#include "state/GameInfoManager.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"

#include <algorithm>

void PvPTeam::SetConfig(const PvpConfig& config, const ::RankData& rankData) {
    Config = config;
    RankData = rankData;
    Publickey = rankData.PublicKey;
    Name = config.Name;
}

void PvPTeam::SetTeam(Heroes sarnInfos, std::shared_ptr<SarnInfo> support, std::vector<std::string> teams,
                      std::vector<int> positions, int combatPower) {
    SarnInfos = std::move(sarnInfos);
    SupporterInfo = std::move(support);
    Teams = std::move(teams);
    Positions = std::move(positions);
    CombatPower = combatPower;
}

void PvPTeam::SetupDummy(bool isLine) {
    constexpr int SupporterSlot = 4;
    // Starts from a fresh map, which the Add below needs and which drops the heroes of an earlier
    // call.
    SarnInfos.emplace();
    Positions.clear();
    SupporterInfo = nullptr;
    for (int slot = 0; const std::string& tid : _sarnTids) {
        auto hero = std::make_shared<SarnInfo>(tid, _level, CHARACTER_USE_TYPE::None);
        // Five ids without lines give positions 0 to 3 and a supporter; on lines they give 0 to 4.
        if (slot == SupporterSlot && !isLine) {
            SupporterInfo = std::move(hero);
        } else {
            SarnInfos->Add(slot, std::move(hero));
            Positions.push_back(slot);
        }
        ++slot;
    }
}

// Positions {0, 3, 12, 5} give 2.
int PvPTeam::GetSupportIndex() const {
    const auto found = std::ranges::find(Positions, SupporterPosition);
    return found == Positions.end() ? -1 : static_cast<int>(found - Positions.begin());
}

bool PvPTeam::IsAllEmpty() const {
    return !SarnInfos ||
           std::ranges::none_of(*SarnInfos, [](const auto& entry) { return entry.second != nullptr; });
}

std::vector<const SarnInfo*> PvPTeam::EntriesAndSupporter() const {
    std::vector<const SarnInfo*> heroes;
    if (SarnInfos)
        for (const auto& [slot, hero] : *SarnInfos) heroes.push_back(hero.get());
    // Goes in even when null, so callers have to check each pointer.
    heroes.push_back(SupporterInfo.get());
    return heroes;
}

int PvPTeam::GetCombatPower(bool isEnemy) const {
    if (!SarnInfos) return 0;
    int power = 0;
    for (const SarnInfo* hero : EntriesAndSupporter()) {
        // A hero that the roster doesn't have turns null here and adds nothing.
        if (hero && !isEnemy) hero = GameInfoManager::Instance()->CharacterInfo.GetSarn(hero->Tid).get();
        if (hero) power += hero->GetCombatPower();
    }
    return power;
}
