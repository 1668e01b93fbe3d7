/*
 * Fetches the player's state after a login and finishes the sign-in once the requests have ended.
 * LoginSetup starts them, AwaitInLoad counts each one into _initCount, and InitCallBack counts
 * down until OnCompletedInitRequest runs. Replies that start further requests count those in the
 * same way. _loadNumber ties the callbacks to their load, so a new login makes the late ones of
 * the last load count for nothing. The request methods chain the reading of a reply with the
 * caller's done, and which of the two comes first differs between them.
 */
#include "net/RestApiManager.h"
#include "core/Call.h"
#include "core/LevelPlayManager.h"
#include "core/LocalizeManager.h"
#include "core/QNPlayerPrefs.h"
#include "engine/storage/SaveFile.h"
#include "net/Replies.h"
#include "net/RestQueue.h"
#include "net/UnsentResults.h"
#include "scenes/lobby/presets/CustomLobbyManager.h"
#include "state/RedDotManager.h"
#include "state/account/AccountInfo.h"
#include "state/account/TalkInfo.h"
#include "state/events/EventInfo.h"
#include "state/events/HotdealInfo.h"
#include "state/heroes/LikeAbilityinfo.h"
#include "state/items/CollectionInfo.h"
#include "state/items/SupplyInfo.h"
#include "state/progress/DungeonInfo.h"
#include "state/progress/RewardInfo.h"

namespace {

void ReadMonsters(JToken reply, bool replaces) {
    GameInfoManager& state = PlayerState();
    const auto monsters = ServerMap::Of(ResultOf(reply));
    for (const auto [tid, coins] : monsters.Map("S")) {
        // A monster that is already known stays as it is unless replaces is set, so the reply to a
        // load can't undo what a level-up has stored.
        if (!replaces && state.GetCollectionInfoDic().Contains(tid)) continue;
        CollectionInfo monster{tid, ExtensionMethod::N_Int(coins)};
        // Coins and levels come in two maps under the same tid, so the level has to be looked up
        // separately.
        monsters.Map("L").Read(tid, monster.Level);
        state.SetCollectionInfoDic(tid, monster);
        AccountInfo::UpdateCollectionStat(monster);
    }
}

void AnnounceEvents() {
    EventInfo& events = PlayerState().EventInfo;
    events.GreetAgain();
    // The red dot of each pass tab is renewed by its index, before the passes are updated as a
    // whole.
    for (int pass = 0; pass < std::ssize(events.Pass); ++pass)
        RedDotManager::Instance()->Renew("reddot_pass_tab", pass);
    events.UpdatePassReddot();
}

void ChooseFirstVoiceLanguage() {
    constexpr const char* key = "_selectedLanguage";
    // A language that is already stored is kept, so this takes effect just once.
    if (!QNPlayerPrefs::GetString(key, {}, true).empty()) return;
    const LocalizeManager* texts = LocalizeManager::Instance();
    // Japanese gets "jp". Any other language gets "ko", and so does a game without a
    // LocalizeManager.
    const bool isJapanese = texts && texts->CurrnetLanguage() == SystemLanguage::Japanese;
    QNPlayerPrefs::SetString(key, isJapanese ? "jp" : "ko", true, true);
}

}  // namespace

void RestApiManager::LoginSetup(std::int64_t code, OnCode success) {
    // From here on, callbacks that captured an older number no longer match and do nothing to the
    // counts.
    ++_loadNumber;
    _completedCount = 0;
    // The caller hears of every status, and before any request of the load is made; only 200 goes
    // on.
    Call(success, code);
    if (code != 200) return;

    // Stays set through the whole load, until OnCompletedInitRequest clears it.
    _isSigningIn = true;
    // Results left over from earlier are enqueued before the requests of the load are made.
    for (RestData& result : UnsentResults::Left(publicKey)) Enqueue(std::move(result));
    _initCount = 1;  // so that the load can't end while its requests are still being made
    using enum Consts::LEADERBOARDID;
    for (const RestRequest& step : {GetUserEquipment(),
                                    GetUserInfinityPack(),
                                    GetUserCharacters(),
                                    GetInventory(),
                                    GetUserData(),
                                    GetUserMonster(),
                                    GetLikeAbilityData(),
                                    RequestLeaderboardGetAllSetting(),
                                    RequestBaseGetTime([this] { LoadStores(); }),
                                    RequestRewardGetData(),
                                    RequesetPvpGetRankData(),
                                    RequestDungeonGetData(),
                                    RequestTotalGetData(Total),
                                    RequestTotalGetData(Challenge),
                                    RequestTotalGetData(Trial),
                                    RequestPostGetData(),
                                    RequestGetEventData(),
                                    RequestContentGetData(),
                                    RequestTalkGetData(),
                                    ReqestEventStoryGetData(),
                                    RequestCouponGetUserData(),
                                    RequestLeaderboardGetPrevRankBoard(),
                                    RequestClanGetUserData([this](JToken reply) { LoadClan(reply); }),
                                    RequestHelperGetData(),
                                    RequestSupplyGetData(),
                                    RequestGuideGetData(),
                                    RequestHotdealGetData([](JToken) {
                                        // Runs after the sections of the reply have been applied,
                                        // so SetupEvent finds the hot deals already read.
                                        PlayerState().HotdealInfo.SetupEvent();
                                        PlayerState().HotdealInfo.UpdateCheck();
                                    }),
                                    RequestMiniGameGetData()}) {
        // Counts the ends of the listed requests, but not those that their replies start. The
        // comparison adds 1, or 0 when the request belongs to an older load.
        step.WhenEnded([this, load = _loadNumber](bool) { _completedCount += load == _loadNumber; });
        AwaitInLoad(step);
    }
    // Takes back the 1 from above. If none of the 28 requests has ended yet, _initCount goes from
    // 29 to 28, and the last one to end brings it to 0.
    InitCallBack();
}

// However the request ends: a part of the state that can't be had must not keep the player out for ever.
void RestApiManager::AwaitInLoad(const RestRequest& request) {
    ++_initCount;
    request.WhenEnded([this, load = _loadNumber](bool) {
        // Without this check a late end from an earlier login would lower the new count and finish
        // the load too soon.
        if (load == _loadNumber) InitCallBack();
    });
}

void RestApiManager::InitCallBack() {
    if (--_initCount == 0) OnCompletedInitRequest();
}

// Called from the reply to RequestBaseGetTime. Its own requests must be counted before that one is
// counted down, or the load could end without the stores.
void RestApiManager::LoadStores() {
    AwaitInLoad(RequestStoreGetData([this](bool isEmpty, JToken stores) {
        // With no stores yet, they are all refreshed instead, and the load waits for that.
        // Otherwise they are set up first and then checked for a reset that is due.
        if (isEmpty) return AwaitInLoad(ResponseStoreAllRefreshStore({}, false));
        SettingStoreItemsInfo(stores, false);
        AwaitInLoad(CheckNowResetStore());
    }));
    const std::int64_t reset = PlayerState().DailyResetTime.Ticks();
    // Written only when the reset time differs from the saved one.
    if (SaveFile::Load<std::int64_t>("DailyReset") != reset) SaveFile::Save("DailyReset", reset);
    PlayerState().SetRefreshDailyTimer();
}

void RestApiManager::LoadClan(JToken reply) {
    // Without a clan ID in the reply no clan is fetched, and the load has nothing more to wait for
    // here.
    const JToken id = At(reply, {"result", "claninfo", "M", "config", "M", "ID", "S"});
    if (!ExtensionMethod::IsNullOrEmpty(id))
        AwaitInLoad(RequestClanGetClanData(ExtensionMethod::PlainText(id), {}, false, false));
}

// Failed requests count down too, so code in here can't rely on every part of the state having
// arrived.
void RestApiManager::OnCompletedInitRequest() {
    isInit = true;
    GameInfoManager::Instance()->IsFinishedInit = true;
    if (CustomLobbyManager* lobby = CustomLobbyManager::Instance()) lobby->LoadLobbyData();
    if (LevelPlayManager* videos = LevelPlayManager::Instance()) videos->Init();
    RequestAccountCompletedLogin(LeaderClanId());
    // The login was reported just above, because the routine waits a full period before its first
    // report. Restart is used since each new login comes through here again.
    _heartbeat.Restart(*this, UpdateLoginTime());
    AttendanceQuest();
    // EventCheck runs its callback only for a reply with a "result", so without one no events are
    // announced.
    EventCheck([](JToken) { AnnounceEvents(); });
    _isSigningIn = false;
    PlayerState().LikeAbilityinfo.UpdateLikeAbilityStats();
    PlayerState().SetCurrentSupplyLevel(PlayerState().GetSupplyLevel());
    // Comes after the stats and the supply level have been set, so the red dots see the new
    // values.
    PlayerState().UpdateReddotInfo();
    ChooseFirstVoiceLanguage();
}

Routine RestApiManager::UpdateLoginTime() {
    // At least one second, so a period of 0 can't make the loop send without a pause. It is read
    // once: a later change counts from the next restart.
    const auto period = static_cast<float>(std::max(PlayerState().CheckLoginPeriod, 1));
    while (true) {
        co_await RealSeconds(period);
        RequestAccountCompletedLogin(LeaderClanId());
    }
}

RestRequest RestApiManager::RequestAccountCompletedLogin(Text clanId, Done done) {
    Fields body;
    // Outside a clan the id is empty, and the field is left out of the body.
    SetIfGiven(body, "clanId", clanId);
    return Post(Needs::Nothing, "account/completedlogin", body, done);
}

RestRequest RestApiManager::AttendanceQuest(OnReply done) {
    return Post(Needs::Login, "quest/attendancequest",
                {{"questdata", QuestField({{Consts::QUEST_CONDITION_TYPE::Attendance, "none"}})}},
                UserData().Then(done));
}

RestRequest RestApiManager::EventCheck(OnReply done) {
    // OnlyWithResult covers the whole chain, so without a "result" the events, the mails and done
    // are all skipped.
    return Ask(Needs::Login, "event/eventcheck", Events().Then(Mail({"post"})).Then(done).OnlyWithResult());
}

RestRequest RestApiManager::MonsterLevelUp(Text monsterTid, OnReply done) {
    // Replaces the stored monster, which is there already and would otherwise keep its old level.
    const ReplyAction read = [](JToken reply) { ReadMonsters(reply, true); };
    return Post(Needs::Login, "usermonster/monsterlevelup", {{"monster", monsterTid}}, read.Then(done));
}

RestRequest RestApiManager::GetUserEquipment(OnReply done) {
    const ReplyAction read = [this](JToken reply) { UpdateUserEquipment(ResultOf(reply)); };
    return Ask(Needs::Login, "userequipment/getdata", read.Then(done));
}

RestRequest RestApiManager::GetUserInfinityPack(OnReply done) {
    const ReplyAction read = [this](JToken reply) { UpdateUserInfinityPack(ResultOf(reply)); };
    return Ask(Needs::Login, "userinfinitypack/getdata", read.Then(done));
}

RestRequest RestApiManager::GetUserCharacters(OnReply done) {
    // Here done runs first and the characters are updated after it, so done still sees the old
    // state. GetUserData and GetLikeAbilityData do the same; most of the others read first.
    return Ask(Needs::Login, "usercharacter/getdata",
               ReplyAction(done).Then([this](JToken reply) { UpdateUserCharacter(ResultOf(reply)); }));
}

RestRequest RestApiManager::GetInventory(OnReply done) {
    const ReplyAction read = [](JToken reply) { PlayerState().SetUpItemInfo(ResultOf(reply)); };
    return Ask(Needs::Login, "userinventory/getdata", read.Then(done));
}

RestRequest RestApiManager::GetUserData(OnReply done) {
    return Ask(Needs::Login, "userdata/getdata",
               ReplyAction(done).Then([this](JToken reply) { UpdateUserData(ResultOf(reply)); }));
}

RestRequest RestApiManager::GetUserMonster(OnReply done) {
    const ReplyAction read = [](JToken reply) { ReadMonsters(reply, false); };
    return Ask(Needs::Login, "usermonster/getdata", read.Then(done));
}

RestRequest RestApiManager::GetLikeAbilityData(OnReply done) {
    return Ask(Needs::Login, "likeability/getdata",
               ReplyAction(done).Then([this](JToken reply) { UpdateLikeAbilityInfo(ResultOf(reply)); }));
}

RestRequest RestApiManager::RequestRewardGetData(OnReply done) {
    const ReplyAction read = [](JToken reply) { PlayerState().RewardInfo.UpdateRewardData(ResultOf(reply)); };
    return Ask(Needs::Nothing, "userreward/getdata", read.Then(done));
}

RestRequest RestApiManager::RequesetPvpGetRankData(Done done) {
    const ReplyAction read = [this](JToken reply) { ResponsePvpGetRankData(reply); };
    // OnlyWithResult covers the reading alone, so done runs even when there is no "result".
    return Ask(Needs::Nothing, "pvp/getrankdata", read.OnlyWithResult().Then(done));
}

RestRequest RestApiManager::RequestDungeonGetData(Done done) {
    const ReplyAction read = [](JToken reply) {
        PlayerState().DungeonInfo.UpdateData(reply, true);
        // The reply carries the supplies as well as the dungeons.
        PlayerState().SupplyInfo.UpdateSupplyInfo(At(reply, {"result", "supplyinfo"}));
    };
    return Ask(Needs::Nothing, "dungeon/getdata", read.Then(done));
}

RestRequest RestApiManager::RequestTotalGetData(Consts::LEADERBOARDID id, Done done) {
    // The total, the challenge and the trial share one address, so the id is kept for the handler
    // to know whose reply it has.
    const ReplyAction read = [this, id](JToken reply) { ResponseTotalGetData(reply, id); };
    return Post(Needs::Nothing, "total/getdata", {{"id", NameOf(id)}}, read.Then(done));
}

RestRequest RestApiManager::RequestPostGetData(Done done) {
    // The mails stand directly in the "result", with no section name around them.
    return Ask(Needs::Nothing, "userpost/getdata", Mail({"result"}, true).Then(done));
}

RestRequest RestApiManager::RequestGetEventData(OnReply done) {
    const ReplyAction read = [this](JToken reply) { UpdateEventData(ResultOf(reply)); };
    return Ask(Needs::Login, "event/getdata", read.Then(done));
}

RestRequest RestApiManager::RequestTalkGetData(Done done) {
    const ReplyAction read = [](JToken reply) { PlayerState().TalkInfo.SetInfo(reply); };
    return Ask(Needs::Nothing, "talk/getdata", read.Then(done));
}

RestRequest RestApiManager::ReqestEventStoryGetData(Done done) {
    return Ask(Needs::Login, "eventstory/getdata", Sections().Then(done));
}

RestRequest RestApiManager::RequestCouponGetUserData(Done done) {
    return RequestCouponGetData(std::move(done));
}

RestRequest RestApiManager::RequestClanGetUserData(OnReply done) {
    const ReplyAction read = [this](JToken reply) {
        // Without "claninfo" none of the sections are applied. Then done runs all the same, and
        // LoadClan looks for the clan ID itself.
        if (At(reply, {"result", "claninfo"})) UpdateInfo(ResultOf(reply));
    };
    return Ask(Needs::Nothing, "userclan/getdata", read.Then(done));
}

RestRequest RestApiManager::RequestHelperGetData(OnReply done) {
    return Ask(Needs::Nothing, "userhelper/getdata", Sections().Then(done));
}

RestRequest RestApiManager::RequestSupplyGetData(OnReply done) {
    return Ask(Needs::Nothing, "supply/getdata", Sections().Then(done));
}

RestRequest RestApiManager::RequestGuideGetData(OnReply done) {
    return Ask(Needs::Nothing, "userguide/getdata", Sections().Then(done));
}

RestRequest RestApiManager::RequestHotdealGetData(OnReply done) {
    // Sections() comes before done, an order that the callback in LoginSetup depends on.
    return Ask(Needs::Nothing, "userhotdeal/getdata", Sections().Then(done));
}

RestRequest RestApiManager::RequestMiniGameGetData(OnReply done) {
    return Ask(Needs::Nothing, "userminigame/getdata", Sections().Then(done));
}
