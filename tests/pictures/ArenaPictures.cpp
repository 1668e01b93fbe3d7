#include "combat/battle/pvp/CombatControllerPvP.h"
#include "net/RestApiManager.h"
#include "pictures/Pictures.h"
#include "screens/social/arena/UIPvP.h"
#include "screens/social/arena/UIPvpLoading.h"
#include "screens/social/arena/UIPvpOffenceTeam.h"
#include "screens/social/arena/UIPvpReady.h"
#include "screens/social/arena/UIPvpResult.h"
#include "state/battle/ResultData.h"
#include "state/ranking/PvpInfo.h"
#include "support/game/LobbyTest.h"

PICTURE(UIPvP) {
    // One that the defence held, one that can be avenged, and the two ends of a revenge.
    Edit([](server::Player& player) {
        const std::int64_t tomorrow = Clock::UtcNow().AddHours(9 + 20).Ticks();
        for (int attack = 0; const auto& [held, revenge] : {std::pair{1, 0}, {0, 0}, {0, 1}, {0, 2}})
            player.Private("arena")["attacks"].Set(
                std::to_string(++attack),
                server::JsonObject{{"by", "player_dalmuri"}, {"R", held}, {"S", revenge}, {"ET", tomorrow}});
    });
    auto& arena = Show<UIPvP>();
    Settle();
    for (const int tab : {1, 2, 3, 0}) {
        arena.OnClickTab(tab);
        Settle();
        if (tab != 0) Take("tab" + std::to_string(tab));
    }
    TakeForHelp("content_arena", "OnClickDefenceTeam");
}

namespace {

void ChooseOpponent() {
    RestApiManager& session = *RestApiManager::Instance();
    session.RequestGetPvpList(0);
    session.RequestPvpGetOffenceConfig();
    session.RequestPvpGetBattleData("player_dalmuri", true);
}

}  // namespace

PICTURE(UIPvpReady) {
    ChooseOpponent();
    Settle();
    Show<UIPvpReady>();
}
PICTURE(UIPvpOffenceTeam) {
    ChooseOpponent();
    Settle();
    Show<UIPvpOffenceTeam>();
}
PICTURE(UIPvpDefenceTeam) { Show<UIPvpDefenceTeam>().OnClickAutoTeamSetting(); }
PICTURE(UIPvpLoading) {
    ChooseOpponent();
    Settle();
    Show<UIPvpLoading>().PlayAnim();
    Pass(1);
}
PICTURE(UIPvpResult) {
    PvPResultInfo result{.IsVictory = true, .PlayTime = 74, .Coin = 5, .Score = 20, .MvpTid = "CH_noa_01"};
    result.RankData.Tier = "1";
    result.RankData.Score = 1020;
    result.RankData.Rank = 60;
    Show<UIPvpResult>({{UIOption::Data, result}});
}
PICTURE(UIPvpChangeTier) {
    Show<UIPvpChangeTier>({{UIOption::EnumType, ChangeType::FirstUp}, {UIOption::Tid, std::string("2")}});
}
