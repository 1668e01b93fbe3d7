/*
 * Turns server replies about other players into heroes that can fight here, as arena opponents or
 * as a borrowed helper. RebuildHeroes does the shared work: it gathers equipment, abilities,
 * collection and affection from the reply's sections and sets up one SarnInfo for each hero
 * record. The two arena methods then read the defence config and rank, update the matching list
 * and place the heroes in the shared EnemyTeam, while the helper method stores a single hero. A
 * reply without "characterinfo" changes nothing.
 */
#include "net/RestApiManager.h"
#include "engine/base/Numbers.h"
#include "net/Replies.h"
#include "screens/social/arena/UIPvP.h"
#include "state/account/AbilityInfo.h"
#include "state/clan/HelperInfo.h"
#include "state/helpers/RewardHelpers.h"
#include "state/heroes/SarnInfo.h"
#include "state/items/AllEquipInfo.h"
#include "state/items/CollectionInfo.h"
#include "state/ranking/PvPTeam.h"
#include "state/ranking/PvpBattleData.h"
#include "state/ranking/PvpInfo.h"
#include "state/ranking/RankData.h"
#include "ui/UIManager.h"

#include <algorithm>

namespace {

// Another player's heroes with all that makes them stronger. What the sections lack, they go without.
SharedList<SarnInfo> RebuildHeroes(const ServerMap& sections, std::string_view affectionSection,
                                   CHARACTER_USE_TYPE use) {
    const AllEquipInfo equipment =
        sections["equipmentinfo"] ? Utils::ToEquipInfos(sections["equipmentinfo"]) : AllEquipInfo();
    AbilityInfo abilities;
    abilities.UpdateAbilityInfo(sections.Map("datainfo")["ability"]);
    std::vector<CollectionInfo> collection;
    for (const auto [tid, level] : sections.Map("monsterinfo").Map("L"))
        collection.push_back({.Tid = tid, .Level = ExtensionMethod::N_Int(level)});

    SharedList<SarnInfo> heroes;
    for (const auto [tid, record] : sections.Map("characterinfo")) {
        // A hero without an affection record keeps level 1.
        int affection = 1;
        sections.Map(affectionSection).Map(tid).Read("L", affection);
        const auto hero = std::make_shared<SarnInfo>();
        // The three pointers lead to locals of this function, so they hold only while it runs:
        // SetupPvp has to take what it needs and must not keep them.
        hero->SetupPvp(tid, ServerMap::Of(record).Token(), {&abilities, &collection, &equipment}, affection,
                       use);
        // A hero whose setup gave no RuntimeStat is left out, so the list may be shorter than the
        // section, or empty.
        if (hero->RuntimeStat) heroes.push_back(hero);
    }
    return heroes;
}

// Those heroes that the opponent's defence names take their places in it.
void SetEnemyTeam(const SharedList<SarnInfo>& heroes, const PvpConfig& config, const RankData& rank) {
    OrderedMap<int, std::shared_ptr<SarnInfo>> fighters;
    std::shared_ptr<SarnInfo> supporter;
    for (const auto& hero : heroes) {
        // The slot is the hero's index in the team, and the team's size if he isn't in it. In a
        // team of five, the third hero gets slot 2, and a stranger gets 5 and is skipped.
        const auto slot = static_cast<int>(std::ranges::find(config.Team, hero->Tid) - config.Team.begin());
        if (slot == std::ssize(config.Team)) continue;
        // The position at the same index tells a supporter from a fighter. Only the chosen side of
        // the conditional below is evaluated, so a supporter leaves no empty entry among the
        // fighters.
        const bool supports = ItemAt(config.Positions, slot) == PvPTeam::SupporterPosition;
        (supports ? supporter : fighters[slot]) = hero;
    }
    // The team is filled in place, so EnemyTeam must already exist.
    PvPTeam& enemy = *PlayerState().PvpInfo.EnemyTeam;
    enemy.SetConfig(config, rank);
    enemy.SetTeam(fighters, supporter, config.Team, config.Positions, config.CombatPower);
}

PvpConfig DefenceIn(const ServerMap& sections) {
    return PvpConfig::From(ServerMap::Of(sections.Need("defenceConfig")).Token());
}

}  // namespace

void RestApiManager::ResponsePvpGetRevengeData(JToken result, int revengeIndex) {
    if (!At(result, {"M", "characterinfo"})) return;
    const auto sections = ServerMap::Of(result);
    // This reply spells the affection section differently from the other two, which is why the
    // name is a parameter. With the wrong spelling the heroes would be built with affection 1.
    const auto heroes = RebuildHeroes(sections, "likeabilityinfo", CHARACTER_USE_TYPE::None);
    const PvpConfig config = DefenceIn(sections);
    const RankData rank(At(result, {"rankData"}));
    // There may be no list of attacks; the enemy team is set all the same.
    if (const auto& attacks = PlayerState().PvpInfo.DefenceList)
        attacks->UpdateData(config, rank, PvpBattleData::NotFought, revengeIndex);
    SetEnemyTeam(heroes, config, rank);
}

void RestApiManager::ResponsePvpGetBattleData(JToken reply, int targetIndex, bool isForceBattle) {
    if (!At(reply, {"result", "characterinfo"})) return;
    const ServerMap sections(ResultOf(reply));
    const auto heroes = RebuildHeroes(sections, "likeAbilityInfo", CHARACTER_USE_TYPE::None);
    PvpConfig config = DefenceIn(sections);
    const RankData rank(sections["rankData"]);
    // The power is added up in 64 bits and then limited to the range of int: three heroes of
    // 1,000,000,000 each give 3,000,000,000, which is stored as 2,147,483,647. The sum replaces
    // the config's own figure, which the revenge path keeps.
    std::int64_t power = 0;
    for (const auto& hero : heroes) power += hero->GetCombatPower();
    config.CombatPower = SaturatingCast<int>(power);

    // A forced battle leaves the list of opponents alone. Otherwise the entry is updated first, so
    // that an open arena screen redraws with the new data.
    if (const auto& opponents = PlayerState().PvpInfo.BattleData; opponents && !isForceBattle) {
        opponents->UpdateData(config, rank, PvpBattleData::NotFought, targetIndex);
        if (auto* arena = UIManager::Instance()->GetUI<UIPvP>()) arena->UpdatePvPList();
    }
    SetEnemyTeam(heroes, config, rank);
}

bool RestApiManager::ResponseHelperChoose(JToken reply, Text targetPublicKey, Text slotKey) {
    // In place of the sections there may be the text "NotAvailable".
    if (!At(reply, {"result", "characterinfo"})) return false;
    const auto heroes =
        RebuildHeroes(ServerMap(ResultOf(reply)), "likeAbilityInfo", CHARACTER_USE_TYPE::Helper);
    // The result tells the caller whether a helper was stored. If several heroes were rebuilt, the
    // last is taken, and he gets his owner and slot before he goes into HelperInfo.
    if (heroes.empty()) return false;
    heroes.back()->UpdateHelperBaseInfo(targetPublicKey, slotKey);
    PlayerState().HelperInfo.UpdateHelperSarns(targetPublicKey, slotKey, heroes.back());
    return true;
}
