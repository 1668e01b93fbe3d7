/*
 * Decides what the player may do in matters of clans, puts refusals and clan data into words, and
 * opens the clan screens. A check that refuses toasts its reason, mostly through DenyInClan, and
 * returns false, so its caller has only to stop. CheckClanConfig is the way in: without a clan it
 * leads to the list, otherwise it requests the clan, and ShowClan stores the reply before it opens
 * the screen on the stored data. SendConfigChange sends changes of the player's own entry, for
 * both CheckIsUpdateUserConfig and RequestConfigChange.
 */
#include "state/GameInfoManager.h"
#include "core/Call.h"
#include "core/Cases.h"
#include "core/TimeHelpers.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Numbers.h"
#include "engine/base/Sort.h"
#include "net/RestApiManager.h"
#include "scenes/lobby/UILobby.h"
#include "scenes/lobby/presets/CustomLobbyManager.h"
#include "screens/social/clan/UIClanInfo.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "state/clan/ClanInfo.h"
#include "state/clan/HelperInfo.h"
#include "state/heroes/CharacterInfo.h"
#include "tables/PlainTables.h"
#include "ui/UIManager.h"

#include <boost/json/object.hpp>

using namespace shorthands;
using ExtensionMethod::ServerNow;
using ExtensionMethod::ToTableArgs;

namespace {

constexpr int MaxClanJoinLevel = 60;
// Has to divide MaxClanJoinLevel, or the highest level is not offered; 60 and 5 give the thirteen
// choices 0, 5, 10 and so on up to 60.
constexpr int ClanJoinLevelStep = 5;

// Returns false whatever the text, so a check can end in `allowed || DenyInClan(...)` and toast
// only on refusal. It is given both text ids and finished text.
bool DenyInClan(const std::string& textOrId) {
    Toast(textOrId);
    return false;
}

// Rounded up, so that he doesn't come back too early. The last hour is told in minutes; a rename waits for a
// week.
std::string ClanWaitText(TimeSpan left, const std::string& hoursTid, const std::string& minutesTid) {
    // 90 seconds are told as 2 minutes and 61 minutes as 2 hours; exactly one hour already takes
    // the text for hours.
    if (left.TotalHours() < 1)
        return ToTableArgs(minutesTid, {SaturatingCast<int>(std::ceil(left.TotalSeconds() / 60))});
    return ToTableArgs(hoursTid, {static_cast<int>(std::ceil(left.TotalHours()))});
}

TimeSpan DefinedSeconds(std::string_view key) {
    return TimeSpan::FromSeconds(std::int64_t{Define(key).opt_01_int});
}

// Takes the last row, so the table has to list the levels in rising order.
const Clan_Level_TableData* HighestClanLevel() {
    const auto& levels = Tables().Clan_Level_Table();
    return levels[levels.ArrayCount() - 1];
}

// Null means that the player is not among them. The list must hold no null entries, because the
// key is read through each pointer.
std::shared_ptr<ClanConfig> FindPlayerAmong(const SharedList<ClanConfig>& members) {
    const auto found = std::ranges::find(members, Session().GetPublicKey(), &ClanConfig::PublicKey);
    return found == members.end() ? nullptr : *found;
}

}  // namespace

void GameInfoManager::SetHelperDefineInfo() {
    MaxHelperSlot = Define("qn_team_formation_helper").opt_01_int;
    MaxHelperDailyUse = Define("qn_helper_use_max_count").opt_01_int;
    UseHelperNeedGold = Define("qn_helper_default").opt_01_int;
}

// A count of 0 has nothing to reset, so the request is spared; InvokeResetTimeEvent asks without
// this test.
void GameInfoManager::SetHelperCountRefresh() {
    if (HelperInfo.UsedCount > 0) Session().RequestHelperRefreshCount();
}

void GameInfoManager::SetClanRestrictionleveLists() {
    // Emptied first, so that a second call does not list the levels twice.
    _restrictionLevels.clear();
    for (int level = 0; level <= MaxClanJoinLevel; level += ClanJoinLevelStep)
        _restrictionLevels.push_back(level);
}

void GameInfoManager::AddJoinClan(const std::shared_ptr<ClanData>& clan) {
    // A clan already listed under the same id is left as it is, not replaced by the newer data.
    if (clan && !std::ranges::count(_joinClans, clan->Id, &ClanData::Id)) _joinClans.push_back(clan);
}

void GameInfoManager::CancleJoinClan(const ClanData& clan) {
    // The id is copied before anything is erased, because the clan passed in may belong to this
    // very list and go with its entry.
    std::erase_if(_joinClans, [id = clan.Id](const auto& one) { return one->Id == id; });
}

// A currency other than these three gives 0, as it does in GetClanSkillBuff.
int GameInfoManager::GetClanSkillPoint(const std::string& currency) {
    return CaseOf<int, std::string_view>(currency, {{"i_gold", 1}, {"i_action_point", 1}, {"i_cash", 3}}, 0);
}

int GameInfoManager::GetClanSkillBuff(const std::string& currency) {
    return CaseOf<int, std::string_view>(currency, {{"i_gold", 8}, {"i_action_point", 5}, {"i_cash", 2}}, 0);
}

int GameInfoManager::GetSkillBuffAmount(const std::string& bonusTid) {
    // Rounded down: a rate of 0.125 gives 12. An unknown bonus has the rate 0 and so gives 0.
    return SaturatingCast(std::floor(GetSkillBuffRate(bonusTid) * 100));
}

float GameInfoManager::GetSkillBuffRate(const std::string& bonusTid) {
    const auto* bonus = Tables().Item_Bonus_Table().TryGetData(bonusTid);
    return bonus ? bonus->bonus_value : 0;
}

int GameInfoManager::GetMaxClanLevel() {
    const auto* highest = HighestClanLevel();
    // The level is the number behind the last underscore of the id, so an id that ends in `_30`
    // gives 30. Without an underscore the position wraps round to 0 and the whole id is parsed;
    // what is no number gives 0.
    return highest ? Parse<int>(highest->tid.substr(highest->tid.rfind('_') + 1)).value_or(0) : 0;
}

bool GameInfoManager::IsMaxClanExp(int level, int exp) {
    const auto* highest = HighestClanLevel();
    // Both values have to match exactly; experience above that of the last row gives false too.
    return highest && level == GetMaxClanLevel() && exp == highest->clan_level_exp;
}

int GameInfoManager::GetAllSarnTotalPower() const {
    // Added up in 64 bits and limited to the range of int only at the end, so that the sum of many
    // heroes cannot overflow on the way.
    std::int64_t sum = 0;
    CharacterInfo.For([&](const SarnInfo& hero) { sum += hero.GetTotalCombatPower(); });
    return SaturatingCast(sum);
}

std::string GameInfoManager::GetClanApproveString(int approveType) {
    return CaseOf<std::string>(approveType, {{0, "str_clan_join_type_01"}, {1, "str_clan_join_type_02"}}, "");
}

// Sets nothing but returns the text id of a grade. Whatever is neither 0 nor 1 counts as the third
// position.
std::string GameInfoManager::SetMemberGrade(int grade) {
    return CaseOf<std::string>(grade, {{0, "str_clan_position_01"}, {1, "str_clan_position_02"}},
                               "str_clan_position_03");
}

std::string GameInfoManager::GetDisableHelperString(DisableHelperState state) {
    return CaseOf<std::string>(state,
                               {{DisableHelperState::Same, "str_team_formation_deny_txt_01"},
                                {DisableHelperState::AlreadyUse, "str_team_formation_deny_txt_02"}},
                               "");
}

std::string GameInfoManager::GetClanConditionString(int conditionType, int conditionValue) {
    // Only a level condition uses the value; with any other type it is ignored.
    return conditionType == ToInt(JoinCondition::Level)
               ? ToTableArgs("str_clan_join_condition_level", {conditionValue})
               : ExtensionMethod::ToTableText("str_clan_join_condition_none");
}

std::string GameInfoManager::SetSkillBuffIndex(const std::string& bonusTid, const std::string& textTid) {
    const auto* bonus = Tables().Item_Bonus_Table().TryGetData(bonusTid);
    // An unknown bonus or another type gives an empty text, not an error.
    if (!bonus || (bonus->bonus_type != "amount" && bonus->bonus_type != "rate")) return {};
    // For a value of 0.25, an amount is shown as 25 and a rate is passed on as 0.25. Both sides
    // are wrapped because a bare int next to a fractional number would be converted to one.
    const FormatArgument value = bonus->bonus_type == "amount" ? FormatArgument(GetSkillBuffAmount(bonusTid))
                                                               : FormatArgument(bonus->bonus_value);
    return fmt::format("<color=#C8912C> +{}</color>", ToTableArgs(textTid, {value}));
}

// Sets nothing but returns the text for the time left until the goal, which should not have passed
// yet: a negative rest would be told as it is.
std::string GameInfoManager::SetRemainTime(DateTime goal, bool isCreate) {
    const TimeSpan left = goal - ServerNow();
    return isCreate ? ClanWaitText(left, "str_clan_create_deny_msg_02", "str_clan_create_deny_msg_05")
                    : ClanWaitText(left, "str_clan_join_deny_msg_03", "str_clan_join_deny_msg_05");
}

std::string GameInfoManager::GetLastLoginTime(bool isMy, std::int64_t lastLoginTicks) const {
    // The player himself and members without a recorded login get the same text as somebody who
    // was here within CheckLoginPeriod seconds.
    if (isMy || lastLoginTicks <= 0) return ExtensionMethod::ToTableText("str_clan_login_time_04");
    const TimeSpan away = ServerNow() - DateTime(lastLoginTicks);
    if (away.TotalSeconds() <= CheckLoginPeriod)
        return ExtensionMethod::ToTableText("str_clan_login_time_04");
    // The largest unit that is not 0 is told, rounded down: 47 hours read as 1 day, 59 minutes as
    // minutes.
    if (away.Days() > 0) return ToTableArgs("str_clan_login_time_03", {away.Days()});
    if (away.Hours() > 0) return ToTableArgs("str_clan_login_time_02", {away.Hours()});
    return ToTableArgs("str_clan_login_time_01", {away.Minutes()});
}

bool GameInfoManager::CheckCanJoinClanLevel(const ClanData& clan) const {
    return clan.ConditionType != ToInt(JoinCondition::Level) || AccountInfo.Level >= clan.ConditionValue ||
           DenyInClan("str_clan_join_deny_level");
}

bool GameInfoManager::CheckCanJoinClanCount(const UserClan& membership) {
    // With a limit of 5, a player with four open requests may send a fifth but no sixth.
    return std::ssize(membership.JoinList) < Define("qn_clan_max_join").opt_01_int ||
           DenyInClan("str_clan_join_deny_msg_01");
}

bool GameInfoManager::CheckCanJoinClanTime(const UserClan* membership, bool isCreate) {
    // Without a membership there is no waiting time. At the very moment of the limit he is still
    // refused.
    return !membership || membership->LimitTime < ServerNow() ||
           DenyInClan(SetRemainTime(membership->LimitTime, isCreate));
}

// True means that there is room. A clan that takes members at once only needs a free place; one
// that approves them also needs space on its waiting list.
bool GameInfoManager::CheckIsClanFullMember(const ClanData& clan, bool isAccept) {
    const bool hasRoom = std::ssize(clan.Configs) < clan.MaxMemberCount;
    if (clan.JoinType == ToInt(ApproveClanType::Immediately))
        return hasRoom || DenyInClan(isAccept ? "str_clan_agree_deny_msg_01" : "str_clan_join_deny_msg_02");
    // Any other way of joining is refused without a toast.
    if (clan.JoinType != ToInt(ApproveClanType::Approval)) return false;

    // Accepting somebody makes the waiting list shorter.
    const bool canWait =
        isAccept || std::ssize(clan.JoinList) < Define("qn_clan_max_join_request").opt_01_int;
    // Both toasts are raised if the clan and its waiting list are full.
    if (!hasRoom) Toast("str_clan_join_deny_msg_02");
    if (!canWait) Toast("str_clan_join_deny_msg_04");
    return hasRoom && canWait;
}

// Lower numbers carry more rights: he passes if his grade is at or below the one asked for.
// Somebody without a membership is refused.
bool GameInfoManager::CheckEnableGrade(int grade) const {
    const auto& membership = ClanInfo.UserClanData;
    return (membership && membership->ClanConfig->Grade <= grade) ||
           DenyInClan(grade == ToInt(MemberGrade::master) ? "str_ui_clan_authority_error_01"
                                                          : "str_clan_manager_right_deny_msg_01");
}

bool GameInfoManager::EnableEditClanName() const {
    if (!ClanInfo.MyClanData) return true;
    const DateTime changed = ClanInfo.MyClanData->NameChangeTime, now = ServerNow();
    const DateTime free = changed + DefinedSeconds("qn_clan_name_delay_time");
    // A change that lies ahead of the server's clock does not hold him back. With a delay of 3600
    // seconds, a name changed at 10:00 is free again at 11:00 sharp.
    return now < changed || now >= free ||
           DenyInClan(
               ClanWaitText(free - now, "str_clan_info_edit_deny_msg_01", "str_clan_info_edit_deny_msg_02"));
}

// True when at least one setting differs from the clan as it is.
bool GameInfoManager::CheckIsNothingEdit(const ClanData& clan, const EditClanData& settings) {
    // A text that is not set means no change, whereas an empty one counts as a change if the clan
    // has a text. The join settings have no such exception and must carry the clan's present
    // values when they stay.
    const auto changes = [](const std::optional<std::string>& text, const std::string& present) {
        return text && *text != present;
    };
    return changes(settings.Icon, clan.Icon) || changes(settings.Name, clan.Name) ||
           changes(settings.Notice, clan.Notice) || settings.JoinType != clan.JoinType ||
           settings.ConditionType != clan.ConditionType || settings.ConditionValue != clan.ConditionValue;
}

std::shared_ptr<ClanConfig> GameInfoManager::GetMyClanCongfig(const SharedList<ClanConfig>& members) {
    const auto own = FindPlayerAmong(members);
    return own ? own : std::make_shared<ClanConfig>();
}

std::shared_ptr<ClanConfig> GameInfoManager::GetMyClanCongfig() const {
    const auto& clan = ClanInfo.MyClanData;
    // Null without a clan or its members; a player missing from a filled list gets the blank entry
    // instead.
    return clan && !clan->Configs.empty() ? GetMyClanCongfig(clan->Configs) : nullptr;
}

// Also true as long as no clan data is there, so it doesn't prove that he ever was a member.
bool GameInfoManager::IsKickedClan() const {
    return !ClanInfo.MyClanData || !FindPlayerAmong(ClanInfo.MyClanData->Configs);
}

std::string GameInfoManager::GetChangeMasterTarget() const {
    if (!ClanInfo.MyClanData || ClanInfo.MyClanData->Configs.empty()) return {};
    const auto& members = ClanInfo.MyClanData->Configs;
    if (members.size() == 1) return Session().GetPublicKey();

    // The first member is left out, so the list has to begin with the one to be replaced. Copying
    // the pointers keeps the clan's own order as it is.
    SharedList<ClanConfig> heirs(members.begin() + 1, members.end());
    StableSort(heirs, [](const auto& a, const auto& b) {
        // Grades rise while points and then power fall, hence the swapped sides: grade 1 with 50
        // points comes before grade 1 with 30, and both before grade 2.
        return std::tie(a->Grade, b->Point, b->TotalPower) < std::tie(b->Grade, a->Point, a->TotalPower);
    });
    const std::int64_t activeSince = (ServerNow() - DefinedSeconds("qn_clan_auto_commission")).Ticks();
    // The first in this order who was here recently is chosen; a login time of 0 counts as recent.
    for (const auto& heir : heirs)
        if (heir->LastLoginTime == 0 || heir->LastLoginTime > activeSince) return heir->PublicKey;
    // All have been away too long, so the latest login decides, and among equals the one sorted
    // first. There is at least one heir here, as a clan of one has returned above.
    return (*std::ranges::max_element(heirs, {}, &ClanConfig::LastLoginTime))->PublicKey;
}

void GameInfoManager::CheckClanConfig() {
    if (!ClanInfo.IsJoinClan()) return ShowClanList();
    const auto& clan = ClanInfo.MyClanData;
    // Chosen from the clan data held so far, since the reply replaces it.
    const std::string heir = ClanInfo.NeedChangeMaster() ? GetChangeMasterTarget() : "";
    const bool confirm = clan && std::ranges::count(clan->ConfirmMasterList, Session().GetPublicKey()) > 0;
    Session().RequestClanGetClanData(
        ClanInfo.GetUserClanId(), heir, confirm, true,
        Guard(this, [this, hasNewMaster = confirm || !heir.empty()](JToken reply) {
            Session().CheckIsEmptyResult(reply, [&] { ShowClan(reply, hasNewMaster); });
        }));
}

void GameInfoManager::ShowClanList() {
    Session().RequestClanGetList([] { UIManager::Instance()->Show("UIClan"); });
}

void GameInfoManager::ShowClan(JToken response, bool isConfirm) {
    ClanInfo.SetMyClanData(ExtensionMethod::Member(response, "result"));
    // The reply may leave no clan behind, and then no screen is opened.
    if (!ClanInfo.MyClanData) return;
    UIManager::Instance()->Show<UIClanInfo>({{UIOption::Data, ClanInfo.MyClanData},
                                             {UIOption::Bool, IsCheckAttendance},
                                             {UIOption::Bool2, isConfirm}});
}

void GameInfoManager::TransferClanInfo() {
    UIManager::Instance()->CloseAllUI();
    // The lobby goes up before the request, so that the clan screen, which waits for the reply,
    // opens on top of it.
    UIManager::Instance()->Show<UILobby>();
    CheckClanConfig();
    if (CustomLobbyManager* lobby = CustomLobbyManager::Instance()) lobby->RefreshLobby();
}

void GameInfoManager::CheckIsUpdateUserConfig(Action callback) {
    // The callback is copied, not moved, because it is still needed below when there was nothing
    // to send.
    if (SendConfigChange(callback)) return;
    const auto& membership = ClanInfo.UserClanData;
    // One of his open requests may have been accepted meanwhile, so his data is fetched before the
    // callback goes on.
    if (membership && !ClanInfo.IsJoinClan() && !membership->JoinList.empty())
        Session().RequestClanGetUserData([callback = std::move(callback)](JToken) { Call(callback); });
    else
        Call(callback);
}

// Unlike in CheckIsUpdateUserConfig, the callback is dropped when there is nothing to send.
void GameInfoManager::RequestConfigChange(Action callback) { SendConfigChange(std::move(callback)); }

// Says whether there was something to send.
bool GameInfoManager::SendConfigChange(Action callback) {
    if (!ClanInfo.IsJoinClan()) return false;
    const auto changes = ClanInfo.UserClanData->ClanConfig->SetConfigChange();
    // The helpers travel with the request, so their names have to be brought up to date before it.
    HelperInfo.UpdateHelpersUserName();
    if (!changes.empty()) Session().RequestClanSetConfig(changes, &HelperInfo.Helpers, std::move(callback));
    return !changes.empty();
}
