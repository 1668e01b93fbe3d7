#pragma once

#include "core/ServerType.h"
#include "core/SharedList.h"
#include "core/Singleton.h"
#include "core/consts/Content.h"
#include "core/consts/Item.h"
#include "net/ReplyAction.h"
#include "net/RequestRecords.h"
#include "net/RestRequest.h"
#include "state/ServerValues.h"

#include <array>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

enum class RewardType : std::int32_t;
class RestQueue;
class SkillInfo;
struct ClanConfig;
struct EditClanData;
struct HelperData;
struct InfinityConfig;
struct ItemCellData;
struct PvpConfig;
struct RestData;
struct PvpOffenceData;

// The session with the game server, and one method for each request of the game. A method queues its request
// and returns at once; when the reply has been applied to the player's state it runs the callback, which may
// be left out. A request that fails for good, or may not be sent yet, never calls back: the `RestRequest`
// that every method returns tells of those ends too. A reply that is handed to a callback lives only as long
// as that call. Each family of requests has its source file in `endpoints/`.
class RestApiManager : public Singleton<RestApiManager> {
public:
    using JToken = ExtensionMethod::JToken;
    using Text = const std::string&;
    using Tids = std::vector<std::string>;
    using Fields = OrderedMap<std::string, std::string>;
    using Done = std::function<void()>;
    using OnReply = std::function<void(JToken reply)>;
    using OnCode = std::function<void(std::int64_t code)>;
    using ReplyHandler = std::function<void(std::int64_t code, JToken reply)>;

    std::string publicKey;  // the public id of the account that is signed in, or empty
    ServerType serverType = ServerType::Test;
    LoginType loginType = LoginType::GUEST;
    bool isLogin = false;  // a log-in has succeeded
    bool isInit = false;   // and the player's whole state has arrived

    RestApiManager();
    ~RestApiManager() override;
    void InitializeDirect() override;
    void OnApplicationPaused(bool paused) override;
    void OnApplicationQuit() override;

    // Transport. Without a body the request is a GET. `failure` runs for every attempt that fails.
    RestRequest RestApi(Text path, std::optional<Fields> body, ReplyAction success, ReplyAction failure = {},
                        bool useBlock = true);
    // The same with headers of its own in place of the session's.
    RestRequest RestApi(Text path, Fields headers, std::optional<Fields> body, ReplyAction success,
                        ReplyAction failure, bool useBlock = true);
    // How many requests wait behind the current one.
    int RestQueueCount() const;
    // No request is on its way or waits.
    bool IsIdle() const;
    static std::string Url();

    // Opens the list of what the player has been given. `end` runs when he closes it.
    static void ShowRewards(const SharedList<ItemCellData>& cells, const Done& end = {});

    // The session.
    void LoadServerKey();
    void SetServer(ServerType type);
    // Forgets the session, all requests and the player's preferences; `ClearBtn` also those that are kept.
    void Clear();
    void ClearBtn();
    // Checks for maintenance, signs in and loads the player's state. `success` gets 200, or 300 when the
    // account is refused; `failure` the status of each failed attempt.
    void Login(LoginType type, Text token, OnCode success = {}, OnCode failure = {});
    // In e-mail mode `key` is the address and `token` the password.
    void Login(Text key, LoginType type, Text token, OnCode success, OnCode failure, bool emailMode);
    RestRequest RequestAccountLogin(LoginType type, Text key, Text token, Text guid, ReplyHandler success,
                                    ReplyHandler failure);
    void ResponseAccountData(JToken reply);
    LoginType GetLoginType(bool emailCheck = false) const;
    Text GetLoginKey() const { return _loginKey; }
    Text GetPublicKey() const { return publicKey; }
    Text GetEmail() const { return _email; }
    Text GetToken() const { return _token; }
    // The id of the clan that the player leads, or empty.
    std::string LeaderClanId() const;

    // The account.
    RestRequest RequestAccountLogOut(Text clanId = {}, Done done = {});
    RestRequest RequestBaseGetTime(Done done = {});
    RestRequest ReCallSetResetTime();
    RestRequest ActionPointAdd(OnReply done = {});
    RestRequest RequestAccountGetAdsReward(Text placementName, int rewardAmount, Text rewardName, Text adInfo,
                                           Done done = {});
    RestRequest RequestAccountRevokeLogin(LoginType type, Text token, Done done = {});
    RestRequest RequesetAccountLinkage(LoginType type, Text token, Text guid, Done done = {});
    RestRequest EmailSignUp(Text address, Text password, ReplyHandler success, ReplyHandler failure = {});
    RestRequest EmailActive(Text address, Text number, ReplyHandler success, ReplyHandler failure = {});
    RestRequest PassWardSetup(Text address, ReplyHandler success, ReplyHandler failure = {});
    RestRequest AcivePassWardSetUp(Text address, Text number, Text password, ReplyHandler success,
                                   ReplyHandler failure = {});
    RestRequest LinkAccount(Text address, ReplyHandler success, ReplyHandler failure = {});
    RestRequest ActiveLinkEmail(Text address, Text number, Text password, ReplyHandler success,
                                ReplyHandler failure = {});

    // Appliers: they hand the sections of a reply to the player's state. The argument is the name of the one
    // equipment slot that changed, or "reset" when the abilities start anew.
    void UpdateInfo(JToken sections, Text argument = {});
    // Applies the "Item" of each entry of a list.
    void UpdateEntries(JToken entries, Text argument = {});
    void UpdateUserData(JToken section, Text argument = {});
    void UpdateUserCharacter(JToken section, Text argument = {});
    void UpdateUserMonster(JToken section);
    void UpdateUserInventory(JToken section);
    void UpdateUserEquipment(JToken section);
    void UpdateUserInfinityPack(JToken section);
    void UpdateUserStore(JToken section);
    std::vector<std::pair<std::string, int>> UpdateEventData(JToken section);
    void UpdateStoryInfo(JToken section);
    void UpdateLikeAbilityInfo(JToken section);
    void UpdateHelperInfo(JToken section);
    void UpdateUserClanInfo(JToken section);
    // `end` runs when the pop-up closes, so never when none is shown.
    void UpdateReward(JToken reply, bool showPopup, Done end = {});
    void UpdateReward(JToken entries, JToken reward, bool showPopup, Done end = {});
    void UpdateLevelUPPopup(JToken result);

    // The load that follows a log-in.
    void LoginSetup(std::int64_t code, OnCode success);
    int InitCount() const { return _initCount; }            // requests that are outstanding
    int CompletedCount() const { return _completedCount; }  // and those that are done
    RestRequest RequestAccountCompletedLogin(Text clanId = {}, Done done = {});
    RestRequest AttendanceQuest(OnReply done = {});
    RestRequest EventCheck(OnReply done = {});
    RestRequest MonsterLevelUp(Text monsterTid, OnReply done = {});
    RestRequest GetUserEquipment(OnReply done = {});
    RestRequest GetUserInfinityPack(OnReply done = {});
    RestRequest GetUserCharacters(OnReply done = {});
    RestRequest GetInventory(OnReply done = {});
    RestRequest GetUserData(OnReply done = {});
    RestRequest GetUserMonster(OnReply done = {});
    RestRequest GetLikeAbilityData(OnReply done = {});
    RestRequest RequestLeaderboardGetAllSetting(OnReply done = {});
    RestRequest RequestRewardGetData(OnReply done = {});
    RestRequest RequesetPvpGetRankData(Done done = {});
    RestRequest RequestDungeonGetData(Done done = {});
    RestRequest RequestTotalGetData(Consts::LEADERBOARDID id, Done done = {});
    RestRequest RequestPostGetData(Done done = {});
    RestRequest RequestGetEventData(OnReply done = {});
    RestRequest RequestContentGetData(Done done = {});
    RestRequest RequestTalkGetData(Done done = {});
    RestRequest ReqestEventStoryGetData(Done done = {});
    RestRequest RequestCouponGetUserData(Done done = {});
    RestRequest RequestLeaderboardGetPrevRankBoard(OnReply done = {});
    RestRequest RequestHelperGetData(OnReply done = {});
    RestRequest RequestSupplyGetData(OnReply done = {});
    RestRequest RequestGuideGetData(OnReply done = {});
    RestRequest RequestHotdealGetData(OnReply done = {});
    RestRequest RequestMiniGameGetData(OnReply done = {});

    // The growth of heroes.
    RestRequest UpdateCharacterDatas(const ItemEntries& favourites, Text representative, Done done = {});
    RestRequest TestUpdateCharacterDatas();
    RestRequest RequestCharacterSetCostume(Text costumeTid, Done done = {});
    RestRequest ActiveCharacter(Text heroTid, Done done = {});
    RestRequest BreakthroughCharacter(Text heroTid, int breakthrough, Text type, Done done = {});
    RestRequest AwakeningCharacter(Text heroTid, int awakening, Done done = {});
    RestRequest RequestCharacterAddLikeAbility(Text heroTid, const ItemEntries& gifts, Done done = {});
    RestRequest AddExpPellet(Text heroTid, int targetLevel, const ItemEntries& items, Done done = {});
    RestRequest CharacterSkillReinforce(Text heroTid, Text skillType, int targetLevel,
                                        std::shared_ptr<SkillInfo> skill, Done done = {});

    // What heroes wear. An item is named by its uuid, or by its tid while it is one of a stack.
    using OnUuid = std::function<void(Text uuid)>;
    RestRequest EquipInfinityPack(int preset, Consts::ITEM_TYPE slot, Text heroTid, Text itemId,
                                  Done done = {});
    RestRequest EquipEquipment(int preset, Consts::ITEM_TYPE slot, Text heroTid, Text itemId, Done done = {});
    RestRequest EquipTotals(int preset, Text heroTid, const std::array<std::string, 6>& itemIds,
                            Text infinityPackId, Done done = {});
    RestRequest SetPreset(const std::vector<OrderedMap<std::string, int>>& presets, Done done = {});
    // `change` has "key" and "lock"; `created` says that the item got its uuid just now.
    RestRequest UpdateEquiptmentDatas(ItemEntry change, Text heroTid, int preset,
                                      std::function<void(Text uuid, bool created)> done = {});
    RestRequest EquipmentUuidIssuance(Text equipmentTid, int preset, Text heroTid, int slot,
                                      OnUuid done = {});

    // Draws and the options of heroes.
    using OnOption = std::function<void(const RolledOption& option)>;
    RestRequest Draw(Text drawTid, Text type, int count, OnReply done = {});
    RestRequest UseGachaPoint(Text drawTid, int index, OnReply done = {});
    RestRequest ChangeCharacterOption(Text heroTid, int slot, EquipRebalanceOptionMode mode,
                                      OnOption done = {});

    // The growth of equipment, and what is left of it when it is taken apart.
    using OnLevel = std::function<void(int reinforce)>;
    RestRequest ReinforceEquipment(Text uuid, const ItemEntries& items, const ItemEntries& stacked,
                                   const Tids& uuids, OnLevel done = {});
    RestRequest AwakenEquipment(Text uuid, int awaken, Done done = {});
    RestRequest ChangeLinkOption(Text uuid, EquipRebalanceOptionMode mode, OnOption done = {});
    RestRequest LinkEquipment(Text uuid, Text heroTid, Done done = {});
    RestRequest UnLinkEquipment(Text uuid, Done done = {});
    RestRequest DecompositionEquipment(const Tids& items, const Tids& uuids, bool showReward,
                                       OnReply done = {});
    RestRequest SetCardMainOption(Text cardUuid, Text option1, Text option2, Done done = {});

    // Infinity packs and the inventory.
    RestRequest AddInfinityPack(Text equipmentTid, OnReply done = {});
    RestRequest ReinforceInfinityPack(Text uuid, const ItemEntries& items, OnLevel done = {});
    RestRequest InfinityPackUuidIssuance(Text packTid, int preset, Text heroTid, int slot, OnUuid done = {});
    RestRequest DecompositionInfinityPack(const Tids& items, const Tids& uuids, bool showReward,
                                          OnReply done = {});
    RestRequest ChangeinventoryItem(const std::vector<std::pair<std::string, int>>& items, Done done = {});

    // Clans.
    using Helpers = OrderedMap<std::string, std::shared_ptr<HelperData>>;
    RestRequest RequestClanGetUserData(OnReply done = {});
    RestRequest RequestClanGetClanData(Text clanId, Text targetPublicKey, bool isConfirm, bool isCheckKick,
                                       OnReply done = {});
    RestRequest RequestClanCreate(Text name, const ClanConfig* config, OnReply done = {});
    RestRequest RequestClanJoin(Text clanId, const ClanConfig* config, OnReply done = {});
    RestRequest RequestClanLeave(Text clanId, OnReply done = {});
    RestRequest RequestClanOut(Text clanId, Text targetPublicKey, OnReply done = {});
    RestRequest RequestClanSkillUp(Text skillTid, Done done = {});
    RestRequest RequestClanSetCondition(int conditionType, int conditionValue, Done done = {});
    RestRequest RequestClanSearch(Text clanName, OnReply done = {});
    RestRequest RequestClanSetGrade(Text targetPublicKey, Text clanId, int grade, OnReply done = {});
    RestRequest RequestClanSetConfig(const boost::json::object& changes, const Helpers* helpers,
                                     Done done = {});
    RestRequest RequestClanSetSettings(Text clanId, const EditClanData& settings, OnReply done = {});
    RestRequest RequestClanAttendance(Done done = {}, Done popupClosed = {});
    RestRequest RequestClanGetInfos(const Tids& clanIds, Done done = {});
    RestRequest RequestClanGetList(Done done = {});
    RestRequest RequestClanGetMemberJoinList(Text clanId, OnReply done = {});
    RestRequest RequestClanJoinCancel(Text clanId, OnReply done = {});
    RestRequest RequestClanJoinAccept(Text clanId, Text targetPublicKey, OnReply done = {});
    RestRequest RequestClanJoinReject(Text clanId, Text targetPublicKey, OnReply done = {});
    RestRequest RequestClanJoinDatas(OnReply done = {});
    RestRequest RequestClanDelete(Text clanId, Done done = {});
    RestRequest RequestClanAddExp(Text clanId, int exp, OnReply done = {});
    RestRequest RequestClanRefreshWeekPoint(Text clanId);
    // Runs `proceed` unless the reply says that the player's place in his clan has changed under him; `empty`
    // replaces the usual reaction to a clan or a list that isn't there.
    void CheckIsEmptyResult(JToken reply, Done proceed, Done empty = {});

    // Lent heroes and hot deals. A slot without a helper is emptied.
    RestRequest RequestHelperSetData(const Helpers& helpers, OnReply done = {});
    RestRequest RequestHelperGetClanHelpers(Text clanId, OnReply done = {});
    RestRequest RequestHelperChoose(Text clanId, Text targetPublicKey, Text slotKey, const HelperData& helper,
                                    std::function<void(JToken reply, bool borrowed)> done = {});
    RestRequest RequestHelperUse(Text targetPublicKey, Text slotKey, Done done = {});
    RestRequest RequestHelperGetReward(Text slotKey, OnReply done = {});
    RestRequest RequestHelperRefreshCount(Done done = {});
    RestRequest RequestHotdealAdd(Text hotdealTid, OnReply done = {});
    RestRequest RequestHotdealPurchase(Text hotdealTid, OnReply done = {});

    // The arena.
    RestRequest RequesetPvpEnter(Done done = {});
    RestRequest RequestGetDefenceList(Done done = {});
    RestRequest RequestPvpGetDefenceConfig(Done done = {});
    RestRequest RequestPvpSetDefenceConfig(const PvpConfig& config, Done done = {});
    RestRequest RequestPvpGetOffenceConfig(Done done = {});
    RestRequest RequestPvpSetOffenceConfig(const PvpOffenceData& data, Done done = {});
    RestRequest RequestPvpGetRevengeData(int revengeIndex, OnReply done = {});
    RestRequest RequestPvpGetBattleData(Text targetPublicKey, bool isForceBattle, OnReply done = {});
    RestRequest RequestPvpGetRanking(int start, int end, Done done = {});
    // `type` is 0 for the list as it is, 1 for the free refresh and 2 for the paid one.
    RestRequest RequestGetPvpList(int type, Done done = {});
    RestRequest RequestGetTargetList(Text targetPublicKey, Done done = {});
    RestRequest RequestPvpResult(const PvpConfig& attackConfig, const PvpConfig* defenceConfig,
                                 Text enemyPublickey, bool isVictory, int revengeIndex, OnReply done = {});
    RestRequest RequestPvpGetReward();
    void ResponsePvpGetRankData(JToken reply);

    // The heroes of other players, rebuilt from a reply.
    void ResponsePvpGetRevengeData(JToken result, int revengeIndex);
    void ResponsePvpGetBattleData(JToken reply, int targetIndex, bool isForceBattle);
    bool ResponseHelperChoose(JToken reply, Text targetPublicKey, Text slotKey);

    // The quests that an action advances, as its request names them in "questdata".
    struct QuestCondition {
        Consts::QUEST_CONDITION_TYPE type;
        std::string value;
    };
    ResponseQuest GetQuestsBodyDatas(Consts::QUEST_CONDITION_TYPE type, Text value);
    ResponseQuest GetQuestsBodyDatas(Consts::QUEST_CONDITION_TYPE type, Consts::QUEST_CONDITION_VALUE value);
    ResponseQuest GetQuestsBodyDatas(const std::vector<QuestCondition>& conditions, Text customKey = {});
    // Exactly these quests, each once.
    ResponseQuest GetQuestsBodyDatas(const Tids& questTids);
    // None for a stage that has no row.
    std::optional<ResponseQuest> GetStageQuestDatas(Text stageTid, bool useHelper);

    // Quests.
    RestRequest RequestQuestReward(Text questTid, Consts::QUEST_TYPE type, Text clanId, Text eventId,
                                   OnReply done = {});
    RestRequest RequestQuestReward(const Tids& questTids, Consts::QUEST_TYPE type, Text clanId, Text eventId,
                                   OnReply done = {});
    RestRequest QuestReward(Text questTid, OnReply done = {});
    RestRequest UpdateQuesAdmin(Text questTid, int value);
    void SetAnalyticsQuestEvent(Text questTid, Text rewardTid, int amount);
    void UpdateQuestRedDotValue(const Tids& questTids, Consts::QUEST_TYPE type, Text eventId);

    // Stages.
    RestRequest RequestStageEnter(Text stageTid, const Tids& team, Done done = {});
    RestRequest RequestStageClear(const StageClearReport& report, OnReply done = {});
    RestRequest RequestChapterReward(int chapter, Consts::LEVEL_DIFFICULTY level, int index,
                                     OnReply done = {});
    RestRequest StageEnter(Text stageTid, Done done = {});
    RestRequest StageClear();
    RestRequest UpdateStageBSTest(Text stageTid, int clearCount);

    // Dungeons. Only the endless mode has an `InfinityConfig`.
    RestRequest RequestDungeonRefresh(const Tids& contentIds, OnReply done = {});
    RestRequest RequestDungeonClear(const DungeonClearReport& report, const InfinityConfig* infinityConfig,
                                    OnReply done = {});
    RestRequest RequestInfinityGetRanking(int start, int end, OnReply done = {});
    RestRequest RequestInfinityGetMyRanking(OnReply done = {});

    // Raids, challenges and trials.
    RestRequest RequestTotalEnter(const BossEntry& entry, Done done = {});
    RestRequest RequestTotalResult(const BossReport& report, OnReply done = {});
    RestRequest RequestChallengeResult(const BossReport& report, OnReply done = {});
    RestRequest RequestTotalSweep(Consts::LEADERBOARDID id, Text tid, int clearCount, const Tids& team,
                                  const std::optional<ResponseQuest>& quests, OnReply done = {});
    RestRequest RequestTotalShowResult(Consts::LEADERBOARDID id, Done done = {});
    RestRequest RequestTotalGetScoreReward(Consts::LEADERBOARDID id, Done done = {});
    RestRequest RequestTotalGetRankReward(Consts::LEADERBOARDID id, Done done = {});
    RestRequest RequestTotalGetRanking(Consts::LEADERBOARDID id, int start, int end, OnReply done = {});
    RestRequest RankUserData();
    void ResponseTotalGetData(JToken reply, Consts::LEADERBOARDID id);

    // Stores and the server's clock. The store callbacks get the store's state.
    RestRequest RequestStoreGetData(std::function<void(bool isEmpty, JToken state)> done);
    RestRequest ResponseStoreAllRefreshStore(const Tids& storeTids, bool isDaily, OnReply done = {});
    RestRequest RequestStoreRefreshStore(Text storeTid, OnReply done = {});
    // `storeType` is "store", "cook" or "craft".
    RestRequest RequestStoreUseStore(Text entryTid, int count, Text storeType, OnReply done = {});
    RestRequest RequestStoreLimitCheck(Text entryTid, OnReply done = {});
    RestRequest RequestGetNowTime(Done done = {});
    RestRequest RequestGetNowTimeNoLogin(Done done = {});
    RestRequest RequestUserRefreshTicket();
    void SettingStoreItemsInfo(JToken state, bool isDaily);
    // Starts the new day if one has begun since the stores were filled; gives the request that refills them.
    RestRequest CheckNowResetStore();
    void CheckIsWeeklyRefresh();
    void CloseStoreUsePopup();

    // Rewards that are claimed, and boxes.
    RestRequest RequestReceiveStarReward(Text starTid, RewardType type, int index, Done done = {});
    RestRequest RequestRewardGetCollecionMissionReward(const Tids& missionTids, Done done = {});
    RestRequest RequestRewardReceiveCollection(Text collectionTid, const std::vector<int>& indexes,
                                               Done done = {});
    RestRequest RequestRewardUseRandomBox(Text itemTid, int useCount, bool showReward, OnReply done = {});
    RestRequest RequestRewardUseChoiceBox(Text itemTid, const OrderedMap<std::string, int>& choices,
                                          OnReply done = {});
    RestRequest RequestRewardGetAccountLevelReward(const std::optional<Tids>& levelTids, OnReply done = {});
    RestRequest RequestRewardRefreshData(Done done = {});
    RestRequest RequestRewardGetKkaebiLimit(const Tids& limitTids, Done done = {});
    RestRequest RequestRewardGetKkaebiSeasonReward(const Tids& rewardTids, Done done = {});
    RestRequest RequestSupplyGetReward(Text clanId, OnReply done = {});
    RestRequest RequestSupplyUpdate(Text clanId, OnReply done = {});

    // The season pass, event stories, coupons and guides.
    RestRequest GetPassReward(Text pass, int index, Text passType, OnReply done = {});
    RestRequest GetAllPassReward(Text pass, OnReply done = {});
    RestRequest AddPassExp(Text pass, int exp, OnReply done = {});
    RestRequest RequestEventStoryClear(const EventStoryReport& report, OnReply done = {});
    RestRequest RequestUseCoupon(Text couponTid, Text couponCode, OnCode refused, Done done = {});
    RestRequest RequestCouponGetData(Done done = {});
    RestRequest aaaaaaRequestUpdateCouponData();
    RestRequest RequestGetUserCoupons(OnReply done = {});
    RestRequest RequestCheckCouponVerification(Text couponCode, std::function<void(int result)> done = {});
    RestRequest RequestGuideClear(Text guideTid, OnReply done = {});

    // Maintenance and reset times. Times are written "yyyy-MM-dd HH:mm:ss"; the term is in hours.
    RestRequest RequestGlobalGetMaintenanceData(Done done = {});
    RestRequest RequestCustomRefreshTime(float dailyTerm, Text weekTime = {}, Text monthTime = {});
    static std::optional<std::int64_t> ConvertToTicks(Text time);

    // Mail. `type` is "0" for one mail and "1" for several; the i-th tid and the i-th key name one mail.
    RestRequest RequestPostVerifyExpired(const PostKeys& expired, Done done = {});
    RestRequest RequestPostCheckCustomPost(const PostKeys& posts, Done done = {});
    RestRequest RequestPostGetCustomData(OnReply done = {});
    RestRequest RequestPostGetReward(Text type, const Tids& postTids, const Tids& postKeys, bool showReward,
                                     OnReply done = {});
    RestRequest RequestPostAddCustomPost(Text postTid, Text rewardGroupId, Text period, Text openDate,
                                         Text openTime);
    RestRequest RequestGetDailyPushTime(Done done = {});
    RestRequest RequestGetPushPost(Text postTid);

    // Leaderboards and seasons; from `AddScore` on they are an operator's tools.
    RestRequest RequestLeaderboardGetData(OnReply done = {});
    RestRequest RequestLeaderboardUpdate(const std::vector<Consts::LEADERBOARDID>& ids, Done done = {});
    RestRequest RequestRefreshSeason(OnReply done = {});
    RestRequest AddScore(Consts::LEADERBOARDID id, int score);
    RestRequest RefreshLeaderboard(Consts::LEADERBOARDID id);
    RestRequest CreateLeaderboard(Consts::LEADERBOARDID id);
    RestRequest DeleteAll();
    RestRequest DeleteUser(Consts::LEADERBOARDID id, Text userPublicKey);
    RestRequest CreateTable();
    RestRequest CreateTableTarget();
    RestRequest ClearTable();
    RestRequest DeleteAllTable();
    RestRequest DescribeTable();
    RestRequest RequestSeasonUpdate();
    RestRequest RequestSeasonCreate();
    RestRequest RequestSeasonRefresh();

    // Affection and the messenger. `addType` is "gift" or "touch".
    RestRequest AddExpLikeAbility(Text heroTid, Text addType, const std::optional<ItemEntries>& items,
                                  OnReply done = {});
    RestRequest ResetLikeAbility(Text heroTid, OnReply done = {});
    RestRequest SetLikeAbilityIndex(Text heroTid, int index, OnReply done = {});
    RestRequest TestButton1(Text heroTid);
    RestRequest TestButton2(Text heroTid);
    RestRequest TestButton3();
    RestRequest RequestTalkSetData(const OrderedMap<std::string, int>& options, const Fields& history,
                                   Text talkTid, OnReply done = {});

    // Minigames.
    RestRequest RequestMiniGameRefresh(Text miniGameTid, OnReply done = {});
    RestRequest RequestMiniGameGetReward(const Tids& misstionTids, Text type, OnReply done = {});
    RestRequest RequestMiniGameResult(Text miniGameTid, int score, OnReply done = {});

    // The player's profile, teams, tutorial, abilities, food, tickets, liberations and guide quest.
    RestRequest RequestUserDataSetNation(Text nationTid, Done done = {});
    // The reply's "result" is the text "already exists" when the name is taken.
    RestRequest SetUserName(Text name, OnReply done = {}, bool force = false);
    RestRequest SetAbout(Text about, OnReply done = {});
    RestRequest EquipmentIcon(Text iconTid, OnReply done = {});
    RestRequest EquipmentLine(Text frameTid, OnReply done = {});
    RestRequest SetPrograssIndex(OnReply done = {});
    RestRequest GetOrganization(OnReply done = {});
    RestRequest GetOrganization(const Tids& keys, OnReply done);
    RestRequest SetOrganization(const OrderedMap<std::string, Tids>& teams, OnReply done = {});
    RestRequest SetOrganization(const OrderedMap<std::string, NamedTeam>& teams, OnReply done = {});
    // Shows no rewards by itself.
    RestRequest RequestTutorialClear(Text groupId, OnReply done = {});
    RestRequest TutorialCheck(Text tid, Text groupId, OnReply done = {});
    RestRequest AbilityReset(OnReply done = {});
    RestRequest AbilityActive(const Tids& tids, OnReply done = {});
    RestRequest AddAbility(int point);
    RestRequest TestUserExpAdd(OnReply done = {});
    RestRequest SetFood(Text contentId, Text foodTid, Done done = {});
    RestRequest FoodCheck(Text stageTid, std::function<void(bool mayEnter)> done = {});
    RestRequest RequestUserPurchaseTicket(Text chargeTid, int purchasedCount, OnReply done = {});
    RestRequest RequestUserGetRewardAds();
    RestRequest RequestUserRefreshAds();
    RestRequest RequestUserLiberationQuestGetReward(Text liberationQuestTid, OnReply done = {});
    RestRequest RequestUserLiberationGetReward(Text liberationTid, OnReply done = {});
    RestRequest RequestUserLiberationDonation(Text liberationQuestTid, int count, Text questType,
                                              Text condition, OnReply done = {});
    RestRequest RequestUserGetNaviQuestReward(Text naviQuestTid, OnReply done = {});

private:
    // What must hold for a request to be sent at all.
    enum class Needs { Nothing, Login, Init };
    enum class Popup { None, Shown };

    // A GET and a POST, with the input blocked. Most requests are one of these with a chain of actions:
    //
    //     return Post(Needs::Login, "userdata/setabout", {{"value", about}}, Sections().Then(done));
    RestRequest Ask(Needs needs, Text path, ReplyAction action = {});
    RestRequest Post(Needs needs, Text path, Fields body, ReplyAction action = {});
    // The player may press buttons meanwhile. Who sends it takes care that it isn't sent twice.
    RestRequest PostUnblocked(Needs needs, Text path, Fields body, ReplyAction action);
    // For entering a battle: its end, and no failed attempt before that, sets the player's `EnterStatus`.
    RestRequest PostEntry(Needs needs, Text path, std::optional<Fields> body, ReplyAction action);
    bool Has(Needs needs) const;
    RestRequest Enqueue(RestData data);

    // The usual actions. They apply "result", result.datainfo, result.eventinfo, the entry list, the reward,
    // and the mail section at a path.
    ReplyAction Sections(Text argument = {});
    ReplyAction UserData();
    ReplyAction Events();
    ReplyAction Entries(Text argument = {});
    ReplyAction Rewards(Popup popup, Done end = {});
    static ReplyAction Mail(std::initializer_list<std::string_view> path, bool isClear = false);
    ReplyAction Decomposition(const Tids& uuids, bool showReward, OnReply done);
    // The text of the field "questdata".
    std::string QuestField(const std::vector<QuestCondition>& conditions, Text customKey = {});

    std::optional<RestData> Renewal();
    void EndSession();
    void LoseSession();

    void AwaitInLoad(const RestRequest& request);
    void InitCallBack();
    void LoadStores();
    void LoadClan(JToken reply);
    void OnCompletedInitRequest();
    Routine UpdateLoginTime();

    std::unique_ptr<RestQueue> _queue;
    Fields _headers;  // of the session
    std::string _token;
    std::string _guid;
    std::string _loginKey;
    std::string _email;
    bool _hasLoginType = false;  // the last word on the account named one

    bool _isSigningIn = false;  // the load's burst of requests is no sign of a game gone wrong
    int _loadNumber = 0;
    int _initCount = 0;
    int _completedCount = 0;
    RoutineSlot _heartbeat;
};
