/*
 * Sends the clan requests and writes their replies into the clan records of PlayerState(). Where a
 * reply changes those records, a reading step stands ahead of the caller's callback, so the
 * callback finds them up to date. The player's membership and the clan itself are stored
 * separately. CheckIsEmptyResult handles replies that may name a "state": it chooses between the
 * caller's callbacks and a reaction on screen. If that state says the player has already joined,
 * FetchNewClan loads membership and clan one after the other and then announces the clan.
 */
#include "net/RestApiManager.h"
#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "net/NewClan.h"
#include "net/Replies.h"
#include "scenes/lobby/UILobby.h"
#include "screens/social/clan/UIClanInfo.h"
#include "state/clan/ClanInfo.h"
#include "state/clan/HelperInfo.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"

namespace {

ClanInfo& ClanRecords() { return PlayerState().ClanInfo; }

// Where a reply changes the player's own membership, that is the first of its "claninfos".
JToken FirstMembershipIn(JToken reply) { return NthOf(At(reply, {"result", "claninfos", "L"}), 0); }

// Passes on whatever FirstMembershipIn finds, even an empty token, so a reply without an entry
// still reaches UpdateUserClanInfo. TakeMembershipAndClan stops in that case.
void TakeMembership(JToken reply) {
    RestApiManager::Instance()->UpdateUserClanInfo(FirstMembershipIn(reply));
}

// A reply without a membership entry leaves both records as they were, so a join that doesn't make
// the player a member at once can't overwrite his clan data.
void TakeMembershipAndClan(JToken reply) {
    if (!FirstMembershipIn(reply)) return;
    TakeMembership(reply);
    ClanRecords().SetMyClanData(ResultOf(reply));
}

// Refreshes the clan object already held instead of putting a new one in its place, and does
// nothing while the player holds no clan data.
void UpdateOwnClan(JToken reply) {
    if (const auto& clan = ClanRecords().MyClanData) clan->Setup(ResultOf(reply));
}

// The body comes by value so that callers can pass a braced list and get it back extended. With a
// null config the "clanConfig" field is left out altogether, not sent blank.
RestApiManager::Fields WithClanConfig(RestApiManager::Fields body, const ClanConfig* config) {
    if (config) body.Set("clanConfig", ToJsonText(*config));
    return body;
}

RestApiManager::Fields AboutMember(const std::string& clanId, const std::string& publicKey) {
    return {{"clanId", clanId}, {"targetPublicKey", publicKey}};
}

void LeaveClanScreens() {
    UIManager::Instance()->CloseAllPopup();
    UIManager::Instance()->CloseAllUI();
    // The lobby has to come last, since the two closing calls before it would otherwise apply to
    // it as well.
    UIManager::Instance()->Show<UILobby>();
}

// The player's clan is no more.
void BeginWithoutClan() {
    GameInfoManager& player = PlayerState();
    const auto& membership = player.ClanInfo.UserClanData;
    // Without a membership record there is nothing to reset, so the clan list opens straight away.
    if (!membership) return player.ShowClanList();
    // His entry is built from the account as it is now, so the server has no change to hear of.
    membership->InitializeUserData();
    player.HelperInfo.UpdateHelpersUserName();
    player.ShowClanList();
}

void AnnounceNewClan() {
    // One handler serves OK, cancel, close and exit, so the player ends up in the lobby however he
    // dismisses the alert. The clan config is checked after the lobby has been opened.
    const auto enter = [] {
        PlayerState().IsCheckAttendance = false;
        LeaveClanScreens();
        PlayerState().CheckClanConfig();
    };
    using namespace ExtensionMethod;
    // The clan may still be unset here, because RequestClanGetClanData stores a clan just when the
    // player is on its member list. The message then has a blank name.
    const auto& clan = ClanRecords().MyClanData;
    UIManager::Instance()->ShowAlert(
        {.title = ToTableText("str_clan_join_title"),
         .message = ToTableArgs("str_clan_join_msg_02", {clan ? clan->Name : ""}),
         .isUseDimdClose = true,
         .onClickOK = enter,
         .onClickCancel = enter,
         .onClickClosed = enter,
         .onClickExit = enter});
}

// Join and Kick end with the player in the lobby, as the clan screens no longer fit his position.
// None and states without a case of their own fall to the default and change nothing.
void ReactToClanState(ClanState state) {
    UIManager& screens = *UIManager::Instance();
    switch (state) {
        case ClanState::Join:
            screens.ShowToastMessage("str_clan_join_cancel_deny_msg_01");
            return LeaveClanScreens();
        case ClanState::Kick: screens.ShowToastMessage("str_clan_fire_msg_03"); return LeaveClanScreens();
        case ClanState::NoPermission:
            screens.ShowToastMessage("str_ui_clan_menu_access_impossible");
            // The grade display is refreshed if the clan screen is there; without it the toast is
            // the whole reaction.
            if (auto* clan = screens.GetUI<UIClanInfo>()) {
                clan->UpdateUserClanInfo();
                clan->SetMemberGradeUI();
            }
            return;
        case ClanState::NotFound: return BeginWithoutClan();
        case ClanState::Overlapped: return screens.ShowToastMessage("str_clan_create_deny_msg_03");
        case ClanState::AlreadyJoin: return FetchNewClan();
        case ClanState::EmptyList: return screens.ShowToastMessage("str_clan_join_list_none");
        default: return;
    }
}

}  // namespace

// The second request needs the clan id, which is read inside the first callback. Reading it before
// the first reply is in would give the id from before the player joined.
void FetchNewClan() {
    RestApiManager::Instance()->RequestClanGetUserData([](JToken) {
        RestApiManager::Instance()->RequestClanGetClanData(ClanRecords().GetUserClanId(), {}, false, false,
                                                           [](JToken) { AnnounceNewClan(); });
    });
}

// Takes in "claninfo" first, whatever the outcome. A reply with no "state" is an ordinary one and
// goes to proceed; once a state is named, proceed isn't called.
void RestApiManager::CheckIsEmptyResult(JToken reply, Done proceed, Done empty) {
    ClanRecords().UpdateUserClanInfo(At(reply, {"result", "claninfo"}));
    const JToken named = At(reply, {"result", "state"});
    if (!named) return Call(proceed);
    // The state may come as a name or as a number. Text that is neither becomes None, for which
    // ReactToClanState does nothing, so such a reply calls neither callback.
    const ClanState state =
        ParseNameOrNumber<ClanState>(ExtensionMethod::PlainText(named)).value_or(ClanState::None);
    // A caller that passes empty deals with NotFound and EmptyList himself. Without it, NotFound
    // leads to BeginWithoutClan and EmptyList to a toast.
    if (empty && (state == ClanState::NotFound || state == ClanState::EmptyList)) return empty();
    ReactToClanState(state);
}

RestRequest RestApiManager::RequestClanGetClanData(Text clanId, Text targetPublicKey, bool isConfirm,
                                                   bool isCheckKick, OnReply done) {
    Fields body;
    SetIfGiven(body, "targetPublicKey", targetPublicKey);
    if (isCheckKick) body.Set("isCheckKick", "1");
    body.Set("clanId", clanId);
    body.Set("isConfirm", isConfirm ? "True" : "False");
    // The request can be about somebody else's clan, so the reply is kept just when it has
    // "claninfos" and this player's key is in the member list. With members a and b and the key c
    // nothing is stored, but done still gets the reply.
    const ReplyAction keepIfOwn = [this](JToken reply) {
        const auto members = ExtensionMethod::StringsOf(At(reply, {"result", "clandata", "M", "ML"}));
        if (At(reply, {"result", "claninfos"}) && std::ranges::count(members, publicKey))
            ClanRecords().SetMyClanData(ResultOf(reply));
    };
    return Post(Needs::Nothing, "userclan/getclandata", body, keepIfOwn.Then(done));
}

RestRequest RestApiManager::RequestClanCreate(Text name, const ClanConfig* config, OnReply done) {
    return Post(Needs::Nothing, "userclan/create", WithClanConfig({{"name", name}}, config),
                Sections().Then(TakeMembershipAndClan).Then(done));
}

RestRequest RestApiManager::RequestClanJoin(Text clanId, const ClanConfig* config, OnReply done) {
    return Post(Needs::Nothing, "userclan/join", WithClanConfig({{"clanId", clanId}}, config),
                ReplyAction(TakeMembershipAndClan).Then(done));
}

RestRequest RestApiManager::RequestClanLeave(Text clanId, OnReply done) {
    return Post(Needs::Nothing, "userclan/leave", {{"clanId", clanId}},
                Sections().Then(TakeMembership).Then(done));
}

RestRequest RestApiManager::RequestClanDelete(Text clanId, Done done) {
    return Post(Needs::Nothing, "userclan/delete", {{"clanId", clanId}},
                Sections().Then(TakeMembership).Then(done));
}

RestRequest RestApiManager::RequestClanOut(Text clanId, Text targetPublicKey, OnReply done) {
    // The reply goes straight to done without a reading step, so the caller must update the member
    // list he shows. The same holds for accepting and rejecting applicants.
    return Post(Needs::Nothing, "userclan/out", AboutMember(clanId, targetPublicKey), done);
}

RestRequest RestApiManager::RequestClanSkillUp(Text skillTid, Done done) {
    return Post(Needs::Nothing, "userclan/addskill", {{"skillTid", skillTid}}, done);
}

RestRequest RestApiManager::RequestClanSetCondition(int conditionType, int conditionValue, Done done) {
    return Post(Needs::Nothing, "userclan/setcondition",
                {{"conditionType", std::to_string(conditionType)},
                 {"conditionValue", std::to_string(conditionValue)}},
                done);
}

RestRequest RestApiManager::RequestClanSearch(Text clanName, OnReply done) {
    return Post(Needs::Nothing, "userclan/search", {{"clanName", clanName}}, done);
}

RestRequest RestApiManager::RequestClanSetGrade(Text targetPublicKey, Text clanId, int grade, OnReply done) {
    // AboutMember takes the clan first, the reverse of this signature. Both are strings, so
    // swapped arguments would compile unnoticed.
    Fields body = AboutMember(clanId, targetPublicKey);
    body.Set("grade", std::to_string(grade));
    return Post(Needs::Nothing, "userclan/setgrade", body, done);
}

RestRequest RestApiManager::RequestClanSetConfig(const boost::json::object& changes, const Helpers* helpers,
                                                 Done done) {
    Fields body{{"config", WriteJson(changes)}};
    // Null helpers leave the field out, so a plain config change says nothing about helpers.
    if (helpers) body.Set("helperDatas", ToJsonText(*helpers));
    return Post(Needs::Nothing, "userclan/setconfig", body, Sections().Then(done));
}

RestRequest RestApiManager::RequestClanSetSettings(Text clanId, const EditClanData& settings, OnReply done) {
    const ReplyAction read = [](JToken reply) {
        // Without "clandata" the reply has no clan to store, and the one held stays.
        if (At(reply, {"result", "clandata"})) ClanRecords().SetMyClanData(ResultOf(reply));
    };
    return Post(Needs::Nothing, "userclan/setsettings",
                {{"clanId", clanId}, {"settings", ToJsonText(settings)}}, read.Then(done));
}

RestRequest RestApiManager::RequestClanAttendance(Done done, Done popupClosed) {
    // popupClosed travels with the reward, while done belongs to the reply chain. Work that must
    // wait for the popup goes into popupClosed.
    const ReplyAction reward = [this, popupClosed](JToken reply) { UpdateReward(reply, true, popupClosed); };
    return Ask(Needs::Nothing, "userclan/attendance", Sections().Then(reward).Then(done));
}

RestRequest RestApiManager::RequestClanGetInfos(const Tids& clanIds, Done done) {
    return Post(Needs::Nothing, "userclan/getinfo", {{"clanIds", ToJsonText(clanIds)}}, done);
}

RestRequest RestApiManager::RequestClanGetList(Done done) {
    const ReplyAction read = [](JToken reply) { ClanRecords().SetClanList(reply); };
    return Ask(Needs::Nothing, "userclan/getlist", read.Then(done));
}

RestRequest RestApiManager::RequestClanGetMemberJoinList(Text clanId, OnReply done) {
    return Post(Needs::Nothing, "userclan/getmemberjoinlist", {{"clanId", clanId}}, done);
}

RestRequest RestApiManager::RequestClanJoinCancel(Text clanId, OnReply done) {
    // clanId is copied into the action because the reply comes after this method has returned.
    // Both a held membership and an entry in the reply are needed; otherwise the records stay as
    // they are.
    const ReplyAction read = [clanId](JToken reply) {
        const auto& membership = ClanRecords().UserClanData;
        if (!membership || !FirstMembershipIn(reply)) return;
        membership->UpdateUserClan(At(FirstMembershipIn(reply), {"M"}));
        membership->UpdateJoinDatas(clanId);
    };
    return Post(Needs::Nothing, "userclan/joincancel", {{"clanId", clanId}}, read.Then(done));
}

RestRequest RestApiManager::RequestClanJoinAccept(Text clanId, Text targetPublicKey, OnReply done) {
    return Post(Needs::Nothing, "userclan/joinaccept", AboutMember(clanId, targetPublicKey), done);
}

RestRequest RestApiManager::RequestClanJoinReject(Text clanId, Text targetPublicKey, OnReply done) {
    return Post(Needs::Nothing, "userclan/joinreject", AboutMember(clanId, targetPublicKey), done);
}

RestRequest RestApiManager::RequestClanJoinDatas(OnReply done) {
    const ReplyAction read = [](JToken reply) {
        if (const auto& membership = ClanRecords().UserClanData) membership->SetJoinList(reply);
    };
    return Ask(Needs::Nothing, "userclan/getjoindatas", read.Then(done));
}

// clanId must be the player's own clan: UpdateOwnClan writes the reply into MyClanData without
// comparing ids.
RestRequest RestApiManager::RequestClanAddExp(Text clanId, int exp, OnReply done) {
    return Post(Needs::Nothing, "userclan/addexp", {{"clanId", clanId}, {"exp", std::to_string(exp)}},
                ReplyAction(UpdateOwnClan).Then(done));
}

RestRequest RestApiManager::RequestClanRefreshWeekPoint(Text clanId) {
    return Post(Needs::Nothing, "userclan/refreshweekpoint", {{"clanId", clanId}}, UpdateOwnClan);
}
