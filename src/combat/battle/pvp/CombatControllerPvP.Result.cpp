/*
 * Reports how an arena battle ended and shows what the server makes of it. SendResult collects the
 * teams, the best hero and the tier before the battle, and sends the request. The reply goes to
 * ShowPvpResult, which adds score, coins and rank, and uses TierChange to decide whether a tier
 * window belongs to the result.
 */
#include "combat/battle/pvp/CombatControllerPvP.h"

#include "combat/units/AIModule.h"
#include "engine/base/Format.h"
#include "net/RestApiManager.h"
#include "screens/social/arena/UIPvpResult.h"
#include "state/GameInfoManager.h"
#include "state/battle/ResultData.h"
#include "state/ranking/PvpInfo.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"

#include <boost/json/value.hpp>

namespace {

void ShowPvpResult(PvPResultInfo info, const std::string& tierBefore, JToken reply) {
    using ExtensionMethod::Member;
    const JToken result = Member(reply, "result");
    info.Score = ExtensionMethod::PlainInt(Member(result, "score"));
    info.Coin = ExtensionMethod::PlainInt(Member(result, "addCoin"));
    info.RankData = RankData(Member(result, "rankData"));
    const bool isRewarded = Member(Member(result, "reward"), "First") != nullptr;
    const std::string tier = info.RankData.Tier;
    const ChangeType change = CombatControllerPvP::TierChange(tierBefore, tier, isRewarded);

    UIOptions options{{UIOption::Data, std::move(info)}};
    // The tier window is handed to the result window as an action. Its values are captured by
    // copy, because this function has returned by the time it runs.
    if (change != ChangeType::Equal)
        options.Set(UIOption::Action, [change, tier] {
            UIManager::Instance()->Show("UIPvpChangeTier",
                                        {{UIOption::EnumType, change}, {UIOption::Tid, tier}});
        });
    UIManager::Instance()->Show<UIPvpResult>(options);
    GameInfoManager::Instance()->IsDailyInitialization();
}

}  // namespace

ChangeType CombatControllerPvP::TierChange(const std::string& before, const std::string& after,
                                           bool isRewarded) {
    // Without an earlier tier the first one counts as new, rewarded or not.
    if (before.empty()) return ChangeType::FirstUp;
    const auto from = Parse<int>(before);
    const auto to = Parse<int>(after);
    if (!from || !to || from == to) return ChangeType::Equal;
    // A higher number is a better tier: from 3 to 2 is Down, from 3 to 4 is Up, or FirstUp with a
    // reward.
    if (from > to) return ChangeType::Down;
    return isRewarded ? ChangeType::FirstUp : ChangeType::Up;
}

void CombatControllerPvP::SendResult(bool isVictory) {
    if (_isEditorMode || !RestApiManager::IsInstance() || !GameInfoManager::IsInstance()) return;
    const PvpInfo& arena = GameInfoManager::Instance()->PvpInfo;
    const auto attack = PvpConfig::OfPlayer(_myTeam.Teams, _myTeam.Positions);
    // The defence gets as strong as its heroes are now.
    if (const auto& defence = arena.UserDefenceConfig)
        *defence = PvpConfig::OfPlayer(defence->Team, defence->Positions);

    PvPResultInfo info{.IsVictory = isVictory, .IsRevenge = arena.RevengeIndex >= 0, .PlayTime = _playTime};
    // Only a victory has a best hero, sought among the player's own side with its supporter.
    if (const AIModule* mvp = isVictory ? HardestHitter(GetAllPlayers(false)) : nullptr)
        info.SetMvp(mvp->TableKey());
    // Kept as a copy for the comparison with the tier in the reply.
    const std::string tierBefore = arena.UserRankData ? arena.UserRankData->Tier : std::string();
    // A player who has left the arena is shown no result, and one whose result is refused goes home.
    const auto goHome = [](bool answered) {
        if (!answered) SceneManager::Instance()->ChangeSceneState(SceneState::LobbyScene);
    };
    RestApiManager::Instance()
        ->RequestPvpResult(
            attack, arena.UserDefenceConfig.get(), _enemyTeam.Publickey, isVictory, arena.RevengeIndex,
            Guard(this, [info, tierBefore](JToken reply) { ShowPvpResult(info, tierBefore, reply); }))
        .WhenEnded(Guard(this, goHome));
}
