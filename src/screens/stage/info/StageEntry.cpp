/*
 * Takes the player from a stage's screen into its battle, a restart or a sweep, and stops with a
 * toast or an offer where a condition fails. Enter and EnterRanked both pass through WhileOpen,
 * which first asks for the server's time if the stage can close, and later through OnEnterDungeon.
 * Answers can arrive late, so WhileOpen and EnterRanked compare the top screen with the one they
 * started from. The callbacks hold the stage by reference, and it must outlive them.
 */
#include "screens/stage/info/StageEntry.h"

#include "combat/battle/CombatControllerBase.h"
#include "core/Call.h"
#include "core/GameManager.h"
#include "core/QNPlayerPrefs.h"
#include "net/RestApiManager.h"
#include "screens/stage/info/StageRules.h"
#include "screens/stage/popups/EntryPopups.h"
#include "screens/stage/popups/UIPopupSweep.h"
#include "screens/store/popups/UIPopupPurchaseGoods.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "state/clan/ClanInfo.h"
#include "state/clan/UserClan.h"
#include "state/helpers/ContentHelpers.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/items/FoodInfo.h"
#include "state/ranking/BossInfo.h"
#include "tables/battle/Stage_Table.h"
#include "ui/UIManager.h"

using namespace shorthands;
using Consts::CONTENTS_TYPE_ID;

namespace {

// The next battle carries the content's food, as long as the player has some.
bool TakeFoodAlong(CONTENTS_TYPE_ID content) {
    const std::string food = Player().FoodInfo.FoodDict.Get(ExtensionMethod::ToContentString(content));
    const bool isHeld = !food.empty() && Player().GetAmount(food) > 0;
    // Written in either case, so food chosen for another content doesn't stay selected.
    Player().AccountInfo.SelectedCookItemTid = isHeld ? food : "";
    return isHeld;
}

// Holding 1 of a needed 2 is too few; holding exactly 2 is enough.
bool LacksTickets(const Stage_TableData& stage) {
    return Player().GetAmount(stage.need_cost_type) < stage.need_cost_value;
}

void OfferTickets(const Stage_TableData& stage) {
    UIManager::Instance()->Show<UIPopupPurchaseGoods>({{UIOption::Tid, stage.need_cost_type}});
}

void AskToFightBoss(const Stage_TableData& stage) {
    // An open raid needs no new request; the entry is marked as a success on the spot.
    if (StageRules::HasOpenRaid(stage)) {
        Player().EnterStatus = EnterStatus::Success;
        return;
    }
    const auto membership = Player().ClanInfo.GetUserClanConfig();
    Session().RequestTotalEnter({.id = ExtensionMethod::ToLeaderboardId(stage.contents_type_id),
                                 .tid = StageRules::BossTidOf(stage),
                                 .name = Player().AccountInfo.Name,
                                 .nation = Player().AccountInfo.Nation,
                                 .clanName = membership ? membership->ClanName : ""});
}

void EnterOpenSeason(const Stage_TableData& stage) {
    // An open raid goes on without the ticket check; otherwise too few tickets lead to the
    // purchase popup.
    if (!StageRules::HasOpenRaid(stage) && LacksTickets(stage)) return OfferTickets(stage);

    const CONTENTS_TYPE_ID content = stage.contents_type_id;
    const auto enter = [&stage] { Player().OnEnterDungeon(stage.tid, [&stage] { AskToFightBoss(stage); }); };
    if (content != CONTENTS_TYPE_ID::total) return enter();

    StageEntry::TakeFood(stage);
    if (Player().OrganizationInfo.GetTeam()->IsContainsUsedTotal())
        return Toast("str_content_total_character_error");
    // The content can close while the popup waits for the player, so the opening is checked again
    // once he confirms.
    const std::function<void()> confirmed = [&stage, enter] { StageEntry::WhileOpen(stage, enter); };
    UIManager::Instance()->Show<UIPopupEnterCombat>(
        {{UIOption::Tid, stage.tid}, {UIOption::Callback, confirmed}});
}

}  // namespace

bool StageEntry::CheckTeam() {
    const auto team = Player().OrganizationInfo.GetTeam();
    if (team && team->HasSarn()) return true;
    Toast("str_ui_part_error_001");
    return false;
}

bool StageEntry::HasHelper() {
    const auto team = Player().OrganizationInfo.GetTeam();
    return team && team->IsIncludeHelper();
}

void StageEntry::TakeFood(const Stage_TableData& stage) {
    const CONTENTS_TYPE_ID content = stage.contents_type_id;
    // The server is told here when no food goes along; Restart uses TakeFoodAlong alone and makes
    // no such call.
    if (!TakeFoodAlong(content)) Session().SetFood(NameOf(content), "");
}

void StageEntry::Enter(const Stage_TableData& stage, const std::function<void()>& entered) {
    if (HasHelper() && Player().GetAmount("i_gold") < Player().UseHelperNeedGold)
        return Toast("str_ui_stage_failed_goldshortage");

    // The checks of the entry settle the food before this asks the server.
    const auto ask = [&stage, entered] {
        // Story stages hand `entered` to the server request; for the others it runs at once.
        if (StageRules::FamilyOf(stage) == StageFamily::Story)
            Session().RequestStageEnter(stage.tid, Player().OrganizationInfo.GetTeam()->GetTids(), entered);
        else
            Call(entered);
    };
    WhileOpen(stage, [&stage, ask] { Player().OnEnterDungeon(stage.tid, ask); });
}

void StageEntry::WhileOpen(const Stage_TableData& stage, const std::function<void()>& enter) {
    // A stage that can't close runs `enter` before this method returns; the others have to wait
    // for the answer.
    if (!StageRules::CanClose(stage)) return enter();
    UIManager* screens = UIManager::Instance();
    Session().RequestGetNowTime([=, &stage, before = screens->TopFullUI()] {
        // The player may have left for another screen during the wait, and then neither `enter`
        // nor the way back applies.
        if (screens->TopFullUI() != before) return;
        const std::string reason = StageRules::ClosedReason(stage);
        if (reason.empty()) return enter();
        screens->CloseAllPopup();
        screens->GoBack();
        Toast(reason);
    });
}

void StageEntry::EnterRanked(const Stage_TableData& stage) {
    if (!CheckTeam()) return;
    WhileOpen(stage, [&stage] {
        // GiveUpIfExpired can end a raid, so the state before it is kept: open before and gone
        // after means a step back instead of a new fight.
        const bool hadOpenRaid = StageRules::HasOpenRaid(stage);
        const auto enter = [=, &stage, before = UIManager::Instance()->TopFullUI()] {
            if (UIManager::Instance()->TopFullUI() != before) return;
            if (StageRules::HasOpenRaid(stage) == hadOpenRaid)
                EnterOpenSeason(stage);
            else
                UIManager::Instance()->GoBack();  // to the raid's screen, which shows the result
        };
        Player().GetBossInfo(stage.contents_type_id).GiveUpIfExpired(enter);
    });
}

void StageEntry::Restart() {
    const Stage_TableData* stage = Player().GetCurrentStageData();
    if (!stage) return;
    // This reads the running battle, so it has to come before the new scene is loaded.
    RestoreAutoMode();
    if (StageRules::FamilyOf(*stage) != StageFamily::Ranked) TakeFoodAlong(stage->contents_type_id);
    Player().LoadStageScene(*stage);
}

void StageEntry::RestoreAutoMode() {
    CombatControllerBase* battle = GameManager::CurrentBattle();
    if (!battle) return;
    battle->SetAutoControllMode(battle->TempAutoState);
    QNPlayerPrefs::SetInt(CombatControllerBase::AutoPreference, ToInt(battle->TempAutoState));
    battle->AiStateChange();
}

// Gives the id of the text that refuses a sweep, or an empty string when it may go ahead. A helper
// in the team refuses it even for a cleared stage.
std::string StageEntry::SweepRefusal(const Stage_TableData& stage) {
    if (HasHelper()) return "str_ui_team_formation_error_001";
    if (StageRules::IsCleared(stage)) return {};
    const StageFamily family = StageRules::FamilyOf(stage);
    const bool isStage = family == StageFamily::Story || family == StageFamily::Event;
    return isStage ? "str_ui_if_clear_open_02" : "str_ui_if_clear_open_01";
}

void StageEntry::OfferSweep(const Stage_TableData& stage) {
    if (const std::string refusal = SweepRefusal(stage); !refusal.empty()) return Toast(refusal);
    if (StageRules::CountsRewardedRuns(stage) && StageRules::RewardedRunsLeft(stage) < 1)
        return Toast("str_ui_raid_cant_sweep_01");
    // A cost that isn't a ticket type opens the sweep popup without a check of the amount here.
    if (Parse<Consts::TICKET_TYPE>(stage.need_cost_type) && LacksTickets(stage))
        OfferTickets(stage);
    else
        UIManager::Instance()->Show<UIPopupSweep>({{UIOption::Tid, stage.tid}});
}
