#pragma once

#include "core/SharedList.h"
#include "core/Singleton.h"
#include "core/consts/Combat.h"
#include "core/consts/Content.h"
#include "core/consts/Item.h"
#include "engine/base/DateTime.h"
#include "engine/base/Event.h"
#include "engine/base/Ordered.h"
#include "state/ServerValues.h"

#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

class AIModule;
class AbilityInfo;
class AccountInfo;
class AllEquipInfo;
class BossInfo;
class ChallengeInfo;
class CharacterInfo;
struct ClanConfig;
class ClanData;
class ClanInfo;
class CurrencyInfo;
class DungeonInfo;
class EquipInfo;
class EventInfo;
class EventStoryInfo;
class FoodInfo;
class GuideInfo;
class HelperInfo;
class HotdealInfo;
class ItemInfo;
class Leaderboards;
class LiberationInfo;
class LikeAbilityinfo;
class MaintenanceInfo;
class MiniGameInfo;
class NaviQuestInfo;
class OrganizationInfo;
class PostInfo;
class PvpInfo;
class QuestBase;
class ResultData;
class RewardInfo;
class SarnInfo;
class SarnTeamData;
class SeasonInfo;
class SkillInfo;
class Skill_Reinforce_Table;
class Skill_Table;
class StageInfo;
class SupplyInfo;
class TalkInfo;
class TicketInfo;
class TotalInfo;
class UserClan;
struct CheckOpenConditionsData;
struct CollectionInfo;
struct EditClanData;
struct Item_TableData;
struct QuestData;
struct Quest_TableData;
struct Reward_TableData;
struct RuntimeStatInfo;
struct SavedStoryStageData;
struct Stage_TableData;
struct StoreInfo;
struct Store_Option_TableData;
struct Store_TableData;
enum class DisableHelperState : std::int32_t;
enum class RewardType : std::int32_t;
enum class SkillContentType : std::int32_t;

// What the server has said to the wish to enter a stage.
ENUM(EnterStatus, Success = 0, Failed = 1, Wait = 2)
// Why a stage can't be entered.
ENUM(StageCondition, Pass = 0, AllEmpty = 1, NeedOption = 2, NotEnoughTicket = 4, FullEquip = 8,
     FullConsum = 16, FullEquip_Consum = 24, FullStuff = 32, FullEquip_Stuff = 40, FullConsum_Stuff = 48,
     FullInventory = 56, Expired = 64)
// The phase of a timed event: after `End` its rewards can still be taken.
ENUM(EVENT_STATE, NoOpen = 0, End = 1, Play = 2, Expired = 3)

// One item of a price.
struct NeedItem {
    std::string tid;
    int count = 0;
};

// Everything that the client knows of the player, and the rules that need more than one record of it. The
// server's replies fill the records; screens and battles read them:
//
//     GameInfoManager::Instance()->StageInfo.IsClear(tid)
//
// A log-out makes a new manager, so nothing here is ever reset. The records are only declared in this header,
// so that changing one doesn't rebuild the game: include those that you use. Each group of operations below
// has its own source file, named above it.
class GameInfoManager : public Singleton<GameInfoManager> {
    struct Records;
    std::unique_ptr<Records> _records;

public:
    using Action = std::function<void()>;

    GameInfoManager();
    ~GameInfoManager() override;
    void InitializeDirect() override;

    ::NaviQuestInfo& NaviQuestInfo;
    ::AccountInfo& AccountInfo;
    ::AbilityInfo& AbilityInfo;
    ::TicketInfo& TicketInfo;
    ::CurrencyInfo& CurrencyInfo;
    ::OrganizationInfo& OrganizationInfo;
    ::StageInfo& StageInfo;
    ::RewardInfo& RewardInfo;
    ::PvpInfo& PvpInfo;
    ::PostInfo& PostInfo;
    ::DungeonInfo& DungeonInfo;
    ::GuideInfo& GuideInfo;
    ::TotalInfo& TotalInfo;
    ::ChallengeInfo& ChallengeInfo;
    ::ChallengeInfo& TrialInfo;
    ::SeasonInfo& SeasonInfo;
    ::CharacterInfo& CharacterInfo;
    ::FoodInfo& FoodInfo;
    ::MaintenanceInfo& MaintenanceInfo;
    ::TalkInfo& TalkInfo;
    ::EventStoryInfo& EventStoryInfo;
    ::ClanInfo& ClanInfo;
    ::HelperInfo& HelperInfo;
    ::SupplyInfo& SupplyInfo;
    ::EventInfo& EventInfo;
    ::MiniGameInfo& MiniGameInfo;
    ::HotdealInfo& HotdealInfo;
    ::LikeAbilityinfo& LikeAbilityinfo;
    ::LiberationInfo& LiberationInfo;
    ::Leaderboards& Leaderboards;
    ::AllEquipInfo& AllEquipInfos;
    ::QuestBase& QuestBase;

    // Switches of the developers' tools.
    bool UseCheat = false;
    bool IsAllOpen = false;
    bool IsStageAllOpen = false;
    bool IsAllContentUnlock = false;

    // What scenes and screens leave for each other.
    bool NeedWelcome = false;              // the lobby waits before it first shows its hero
    bool EnteredLobby = false;             // once since the log-in
    bool IsFinishedInit = false;           // the global events wait for it
    bool IsSkipInteractionSounde = false;  // the heroes in the lobby keep silent
    bool IsQuit = false;                   // cached assets are not given back
    bool IsEndStage = false;               // the running stage has ended
    int GuideBreakthrough = 0;             // of the hero in a guide stage
    OrderedMap<Consts::CombatType, int> CombatTeamIndex;

    // Constants of the design.
    int CheckLoginPeriod = 60;  // seconds between two heartbeats
    int SlotMaxCount = 0;       // of each kind of item in the inventory
    int ActionMaxCount = 0;
    OrderedMap<Consts::TICKET_TYPE, std::string> TicketFillCountDict;  // " / 5", to stand behind a count

    // The server's time at its last time reply: it does not move until the next one. Before the first, it is
    // the device's time in the server's zone.
    DateTime NowTime() const;
    void SetNowTime(DateTime time) { _nowTime = time; }

    ::ChallengeInfo& GetChallengeInfo(Consts::LEADERBOARDID leaderboardId) const;
    BossInfo& GetBossInfo(Consts::CONTENTS_TYPE_ID content) const;
    // The hero that stands for the player.
    std::shared_ptr<SarnInfo> GetMainCharacterInfo() const;
    void UpdateRepresentative(const std::string& tid);
    Event<const std::string&> OnUpdateMainCharacter;
    // True once: the list of heroes has not been built yet.
    bool IsNeedUpdateNewCharacter() { return std::exchange(_needUpdateList, false); }
    // The affection of the hero on the gift screen.
    int GetLikeabilityExp() const { return _curCharacterLAExp; }
    void SetLikeabilityExp(int exp) { _curCharacterLAExp = exp; }
    int GetLikeabilityLevel() const;
    // The voice language: "ko" or "jp".
    std::string GetSavedSoundLan() const;

    // GameInfoManager.DailyReset.cpp: the daily reset and the daily push reward. All times are on the
    // server's clock.

    DateTime NowResetTime;                                             // when the server named the next three
    DateTime DailyResetTime, WeeklyResetTime, MonthlyResetTime;        // the next resets
    DateTime LastResetDayTime, LastResetWeekTime, LastResetMonthTime;  // as the store was last stamped
    bool IsDaily = false;     // a new day has begun and the player has not been told
    bool IsDrawing = false;   // that notice has to wait
    bool IsAddEvent = false;  // the manager listens to the two events below
    Event<bool> OnStoreRefreshEvent;
    Event<bool> OnDailyInitializationEvent;

    // Arms the timer for the next reset.
    void SetRefreshDailyTimer();
    void SetupResetTimeEvent();
    // Begins a new day; with `isStore` an open store is redrawn.
    void InvokeResetTimeEvent(bool isStore);
    // Shows the notice of a new day that a battle has held back.
    void IsDailyInitialization();
    // Whether something that is stamped with the next reset, as attendances are, is due again.
    bool IsBeforeDailyReset(DateTime stamp) const { return stamp < DailyResetTime; }
    // Asks for today's push reward now, or when its time has come, unless it was received.
    void SetDailyPushTimer(std::int64_t nowTicks, std::int64_t pushTicks);
    void SendDailyPush();
    static bool IsSameDay(DateTime a, DateTime b) { return a.Date() == b.Date(); }
    static DateTime GetRecieveTimeLimit(DateTime now);
    static bool IsRecievedTime(DateTime now);

    // GameInfoManager.Maintenance.cpp

    // Asks for the next maintenance and watches from then on; calls back when the server has answered.
    void SetCehckMaintenanceEvent(Action callback = {});
    // Stops the game for good.
    void SetInspectionPopup();

    // GameInfoManager.Items.cpp: the inventory, currencies and the monster collection.

    using Items = OrderedMap<std::string, std::shared_ptr<ItemInfo>>;  // by their own ids

    // The whole inventory anew, from its section or from amounts by row id.
    void SetUpItemInfo(JToken items);
    void SetUpItemInfo(const OrderedMap<std::string, int>& amounts);
    // The same for the stacks that are held already; all else stays.
    void UpdateItemInfo(JToken items);
    void UpdateItemInfo(const OrderedMap<std::string, int>& amounts);
    // A currency and an item that is held piece by piece change by the amount; a stack becomes the amount.
    void AddAmountItem(const Item_TableData* data, int amount);
    void AddItem(const std::string& tid, int amount);
    void SetAmountItem(const Item_TableData* data, int amount);
    void CreateItem(const Item_TableData& data, int amount);
    void RemoveItem(const std::string& uid);
    // Has the open inventory redrawn at the end of the frame.
    void RefreshInventory();

    const Items& GetAllItemList() const { return _itemInfoDict; }
    // The first entry of a row. Without `isUid` the id may also be an entry's own.
    std::shared_ptr<ItemInfo> GetItemInfo(const std::string& tid, bool isUid = false) const;
    Items GetItemInfos(std::span<const Consts::ITEM_TYPE> types) const;
    // Of an item or a currency; paid and free cash count together.
    int GetAmount(const std::string& tid) const;
    // Of anything, also of equipment and monster souls.
    int GetAmount(const std::string& tid, Consts::ITEM_TYPE type) const;
    int GetAmount(const std::string& tid, std::string_view typeName) const;
    bool IsEnoughItem(const std::string& tid, int amount) const;
    bool IsExist(const std::vector<std::string>& tids, const std::vector<int>& amounts) const;
    bool IsExist(const std::vector<NeedItem>& needs) const;

    int GetCurrency(const std::string& ticketType) const;
    // Both also bring the counters on the screen up to date.
    void AddCurrency(const std::string& ticketType, int value);
    void UpdateCurrency(const std::string& ticketType, int value);

    bool IsActiveItemUseEffect(Consts::ITEM_USE_EFFECT effect, const std::string& value) const;
    void AddItemUseEffect(Consts::ITEM_USE_EFFECT effect, const std::string& value);
    void RemoveItemUseEffect(Consts::ITEM_USE_EFFECT effect, const std::string& value);
    // What holding an item grants, such as a costume. It is counted, and ends with the last such item.
    bool IsActiveItemAcquireEffect(Consts::ITEM_ACQUIRE_EFFECT effect, const std::string& value) const;
    void AddItemAcquireEffect(Consts::ITEM_ACQUIRE_EFFECT effect, const std::string& value);
    void RemoveItemAcquireEffect(Consts::ITEM_ACQUIRE_EFFECT effect, const std::string& value);

    // The monster collection by the monsters' ids.
    const OrderedMap<std::string, CollectionInfo>& GetCollectionInfoDic() const;
    void SetCollectionInfoDic(const std::string& tid, CollectionInfo info);
    // An entry with new coins and the level that the monster has; it is not stored.
    CollectionInfo SetCollectionMonsterInfo(const std::string& tid, int coin) const;

    // GameInfoManager.Equipment.cpp: equipment, infinity packs and the room for them.

    Event<const std::string&> OnEquip;  // with the row id of the piece

    // The player's piece of equipment, or infinity pack, by its own id. For the id of a row it is a new one,
    // as it comes out of a stack.
    std::shared_ptr<EquipInfo> GetEquipInfo(const std::string& uid) const;
    std::shared_ptr<EquipInfo> GetInfinityPackInfo(const std::string& uid) const;
    // A held piece of either kind, or none.
    std::shared_ptr<EquipInfo> GetAniUUIDInfo(const std::string& uid) const;
    int CountEquipmentByTid(const std::string& tid) const;
    SharedList<EquipInfo> GetAllMyEquip() const;
    // With `forceAll` also the infinity packs.
    SharedList<EquipInfo> GetEquipmentInfoList(bool isIncludeMounted, bool forceAll = false) const;
    SharedList<EquipInfo> GetInfinityPackInfoList(bool isIncludeMounted) const;
    SharedList<EquipInfo> GetEquipInfoList(Consts::ITEM_TYPE subType, bool isIncludeEquipped) const;
    SharedList<EquipInfo> GetEquipInfoList(bool isIncludeEquipped) const;
    // For a slot of a hero: the free pieces and its own.
    SharedList<EquipInfo> GetCanEquipInfoList(Consts::ITEM_TYPE subType, const std::string& heroTid) const;
    SharedList<EquipInfo> GetEquipInfos(const std::string& tid) const;
    // Of the free pieces.
    std::shared_ptr<EquipInfo> GetStrongestItem() const;
    // All pieces by grade, then by reinforcement, the best first; infinity packs come last.
    SharedList<EquipInfo> Sort() const;
    std::shared_ptr<EquipInfo> GetFirstOrderInfo() const;
    void Equip(int preset, Consts::ITEM_TYPE slot, const std::string& sarnTid, const std::string& uid);
    // Takes over the stack counts, and the pieces that are not held yet.
    void AddEquipments(const ::AllEquipInfo& infos);
    void RemoveEquipment(const std::string& uid);

    bool IsFullSlot(Consts::ITEM_TYPE itemType) const;
    // Whether equipment among rewards, given as rows or as groups, would find no room.
    bool CheckIsInventoryFull(const std::vector<const Reward_TableData*>& rewards) const;
    bool CheckIsInventoryFull(const std::vector<std::string>& rewardGroups) const;
    bool InventoryIsFullInStage(const Stage_TableData& stage) const;

    // GameInfoManager.Stages.cpp: chapters, stars, drops and the progress in dungeons and liberations.

    using StageTids = OrderedMap<Consts::LEVEL_DIFFICULTY, OrderedSet<std::string>>;

    void SetMainStageByLevel();
    const std::vector<int>& ChapterList() const { return _chapterList; }
    // The main chapters that are open.
    std::vector<int> GatCheckChapterIsOpend(Consts::CONTENTS_TYPE_ID type) const;
    // The three star flags of a stage and how often it was cleared; empty when it never was.
    std::vector<int> ClearStarCount(const std::string& stageTid) const;
    // The stars that a chapter offers, and those that the player has, at one difficulty or at all three.
    int GetStarCount(int chapter, Consts::LEVEL_DIFFICULTY level) const;
    int GetStarAchievedCount(int chapter, Consts::LEVEL_DIFFICULTY level) const;
    int GetAllRewardStarCount(int chapter) const;
    int GetRewardStarCount(int chapter) const;
    // Whether a main or side stage may be played.
    bool IsOpened(const std::string& stageTid) const;
    static bool IsFirstStage(const Stage_TableData& stage);
    static bool IsLastStage(const Stage_TableData& stage);
    static std::string GetLevelDiffString(Consts::LEVEL_DIFFICULTY level);
    // As the stage map counts: "01 Hard 03" for a main stage, "01 Hard 03 Side 1" for a side stage.
    static std::string GetStageLabel(const Stage_TableData& stage);
    // "Hard 1-3" for a main stage, "Hard 1-3 Side 1" for a side stage.
    static std::string GetShortStageLabel(const Stage_TableData& stage);
    static std::string GetStageName(const std::string& stageTid);
    static void SaveLastEntered(const Stage_TableData& stage);
    static std::optional<SavedStoryStageData> GetSavedData();

    // Whether a stage is the next one of its dungeon.
    bool GetEnableEnterdDungeon(Consts::CONTENTS_TYPE_ID content, const std::string& stageTid) const;
    bool GetAllCelarDungeon(Consts::CONTENTS_TYPE_ID content) const;
    // Text ids.
    static std::string GetContentTabStr(Consts::CONTENTS_TAB_TYPE tab);
    static std::string GetStroyGroupName(Consts::CONTENTS_TYPE_ID content);
    // Story stages by content and group, for whoever lists them.
    OrderedMap<Consts::CONTENTS_TYPE_ID, OrderedMap<int, std::vector<const Stage_TableData*>>> StoryDics;
    std::vector<Consts::CONTENTS_TYPE_ID> GetStoryDivisions() const;

    // Forgets where items drop; it is worked out again when somebody asks.
    void InitItemStageNaviData() { _cachedRewardData.reset(); }
    // The story stages that regularly give an item, or none.
    const StageTids* GetItemDropStageData(const std::string& itemTid) const;
    // The stage to send the player to for an item; empty when there is none.
    std::string GetItemDropBestStageData(const std::string& itemTid, Consts::LEVEL_DIFFICULTY level) const;
    std::string GetItemDropBestStageData(const std::string& itemTid, Consts::ITEM_NAVI_SORT_TYPE type) const;
    int GetLiberationPercent(const std::string& liberationId) const;
    // The quests of a liberation that still ask for items.
    std::vector<std::string> EnableItemQuest(const std::string& liberationId) const;

    // GameInfoManager.Locks.cpp: what is open, the notices of what has just opened, and timed events.

    // The positions of a lock's conditions that are not met.
    std::vector<int> GetLockedIndexs(const std::string& lockTid) const;
    bool CheckOpend(const std::string& lockTid) const { return GetLockedIndexs(lockTid).empty(); }
    std::string StageLockMessage(const std::string& lockTid) const;
    // True when the content is OPEN.
    bool CheckIsLocked(const std::string& contentIndex) const;
    // Whether any content of a tab is open.
    bool IsContetnOpend(Consts::CONTENTS_TAB_TYPE tab) const;
    // Marks a content, and has the next stage clear or level-up mark those that it opens.
    void StageEvent(const std::string& tid, bool isOpen);
    void LevelUpEvent(const std::string& tid, bool isOpen);
    const OrderedMap<std::string, bool>& ContentIsOpenDic() const { return _contentIsOpenDic; }

    // Set while notices wait; the lobby and the stage screen run it when they come up.
    Action OpenContentUnlock;
    int UnlockMsgIndex = 0;
    // Which locks have been announced.
    const OrderedMap<std::string, bool>& ContentOpenStateDic() const { return _contentOpenStateDic; }
    void InitializeOpenPopupData();
    // To be called before a win is reported, as the game may end before the server's reply: the next start
    // then has the notices of what it opens.
    void ExpectNotices(const std::string& stageTid);
    // Collects the notices of what the clear of a stage has opened.
    void CheckOpenUI(const std::string& stageTid);
    void ShowUnlockPopup();

    bool IsEventFirstEnter = false;  // the event screen waits for a visit
    EVENT_STATE CheckEventState(const std::string& eventTid) const;
    void LoadEnterEventState();
    void SaveEnterEventState(bool state);

    // GameInfoManager.Entry.cpp: the way into a battle, and what its stage does to the units.

    ::EnterStatus EnterStatus = ::EnterStatus::Wait;
    std::string EnterStageTid;  // of the battle scene that was loaded last
    Consts::LEVEL_DIFFICULTY StageDifficulty = Consts::LEVEL_DIFFICULTY::normal;  // as chosen on the screens
    int CurrentChapter = 0;
    bool StoryMode = false;
    int KkaebiDungeonPoint = 0;
    OrderedMap<std::string, int> ConditionLocalGimmickValue;

    // Checks that a stage may be entered, unless it is forced, runs `enterCallback`, which asks the server,
    // and loads the battle; where the content needs the server's consent, once `EnterStatus` has it.
    void OnEnterDungeon(const std::string& stageTid, const Action& enterCallback = {}, bool force = false);
    // When it says no, it has told the player why.
    bool IsVerifyEnterStage(const Stage_TableData& stage);
    static void ShowEnterStageAlert(StageCondition condition, const std::string& message = {});
    // Goes to the stage's battle with the stage's buffs, also from a battle: this is how one restarts.
    void LoadStageScene(const Stage_TableData& stage);
    const Stage_TableData* GetCurrentStageData() const;
    // Of the lobby, the map, the prologue or a stage battle; elsewhere empty.
    static std::string GetSceneName();

    // The buffs that a group gives to each of these heroes.
    static OrderedMap<std::string, std::vector<std::string>> GetStageBuff(
        const std::string& bonusGroupId, const std::vector<std::string>& sarnTids);
    // Notes them for the selected team, until the battle is left.
    void UpdateStageBonus(const std::string& bonusGroupId);
    void ApplyDungeonBonus(const std::string& bonusGroupId, bool isApplyBuff);
    void AddDungeonPlayerBuff(const std::string& pcTid, const std::string& buffTid);
    void AddDungeonPlayerBuff(const std::string& pcTid, const std::vector<std::string>& buffTids);
    void AddDungeonGenBuff(const std::string& unitTid, const std::vector<std::string>& buffTids);
    void AddDungeonPlayerStat(const std::string& pcTid, RuntimeStatInfo bonus);
    // Puts what was noted for it on a hero, or on a spawned unit.
    void OnAddBuffPlayer(AIModule& unit) const;
    void OnAddBuffGenObject(AIModule& unit) const;
    void ClearStageBonus();

    // GameInfoManager.Results.cpp

    // Reports the end of a battle to the server and opens the screen that follows. `UIResult` gets a
    // std::shared_ptr<ResultData> as `Data` and a SharedList<ItemCellData> as `List`.
    void Result(const ResultData& result, const std::vector<std::string>& deadList);
    // Saves a team, without its borrowed heroes, as the current preset of the stage's content.
    void UpdateTeamPreset(const std::string& stageTid, const SarnTeamData& team);

    // GameInfoManager.RedDots.cpp: the badges that depend on the player's state, and the ranked rewards.

    // Registers and lights everything, at the end of the log-in.
    void UpdateReddotInfo();
    void UpdateRedDotStoryData();
    void UpdateRedDotQuestData();
    void SetBattlefieldReddot();
    void SetStoreReddotInfo();
    void SetCashStoreReddotInfo();
    void CheckChapterRewardStar();
    void UpdateStoreReddot();
    void SetContentsTIcketsRedDot();
    void SetEnableRewardContent();
    // Counts anew what waits in the ranked contents; the timer does so with each phase of a season.
    void SetActiveContentReddot();
    void SetSeasonContetntTimer();
    static int SetContentReddotIndex(Consts::CONTENTS_TYPE_ID content);

    // Whether a ranked content still gives rewards today.
    bool EnableGetRankReward(Consts::LEADERBOARDID leaderboardId) const;
    static RewardType GetRewardType(Consts::LEADERBOARDID leaderboardId);
    // Whether the reward for the player's tier, or one for his score, waits.
    bool GetRankRewardKeys(RewardType rewardType, Consts::LEADERBOARDID leaderboardId) const;
    bool GetTotalRewardKeys(RewardType rewardType, Consts::LEADERBOARDID leaderboardId) const;

    // GameInfoManager.Store.cpp: the goods of each store (a sub-tab of the store screen) and what was bought.

    using Goods = std::vector<const Store_TableData*>;

    const OrderedMap<std::string, StoreInfo>& StoreInfoDict() const;
    const OrderedMap<std::string, int>& ItemPurchaseInfo() const { return _itemPurchaseInfo; }
    // The stores whose season has begun anew; the next daily refresh names them.
    const std::vector<std::string>& ContentStoreList() const { return _contentStoreList; }

    // Goods that stay keep their places, and new ones come last.
    void SettingStoreInfo(StoreInfo info);
    // Gives the stores that the server has not named the goods of the table.
    void SetAllStoreTypeItemList();
    void UpdateStoreInfo(const std::string& storeTid, JToken token);
    void UpdatePurchaseItemCount(JToken purchases);
    void UpdatePurchaseItemCount(const std::string& goodsTid, int count);
    // Forgets the purchases that the server no longer lists.
    void ReUpdatePurchaseItems(JToken purchases);
    void StoreRefresh(bool isActive);
    void SetContentStoreRefresh();
    void RefreshStoreAction();

    // In the order in which they are shown; the second without those whose time is over.
    Goods GetSotreItemsList(const std::string& storeTid) const;
    Goods CheckExpiredTime(const std::string& storeTid) const;
    bool GetSoldOutItem(const std::string& goodsTid) const;
    int ItemBuyLimitCount(const Store_TableData& goods) const;
    static bool IsUnlimitedItem(const Store_TableData& goods);
    int GetAbleBuyItemCount(const std::string& storeTid, const std::string& goodsTid) const;
    int GetRefreshCost(const Store_Option_TableData& store) const;
    int CheckRemainRefreshCount(const std::string& storeTid) const;
    int GetShowListCount(const std::string& storeTid) const;
    // The hero of a piece item, and how many more lots of its pieces are of use.
    static std::string GetCharacterId(const std::string& rewardId);
    int GetEnableCharacterCoin(const std::string& rewardId, int rewardCount) const;
    // The stores below a main tab that have something to sell, and how many; a tab with none is not shown.
    std::vector<std::string> CheckIsSubTabDisable(const std::string& mainTab) const;
    int CheckMainTabIsDisable(const std::string& mainTab) const;
    static int GetMainTabIndex(const std::string& classification, const std::string& mainTab);
    // The icon of what goods are paid with.
    static std::string GetCostData(const std::string& tid, Consts::ITEM_TYPE type);

    // GameInfoManager.Quests.cpp

    // The selections below add to this list and return it; the caller empties it first.
    SharedList<QuestData> QuestDataList;
    // The open quests that an action advances, with those that count finished quests.
    const SharedList<QuestData>& GetQuestDatasList(const std::string& conditionType,
                                                   const std::string& conditionValue,
                                                   const std::string& customKey = {});
    void AddQuestGroups(Consts::QUEST_TYPE type, const std::string& customKey = {});
    // A quest whose reward waits.
    const SharedList<QuestData>& GetQuestDatasList(const Quest_TableData& quest);
    const SharedList<QuestData>& GetQuestDatasList(const std::string& questTid);
    // The quests whose rewards wait, of one event or of none.
    std::vector<std::string> GetQuestRewardTids(Consts::QUEST_TYPE type,
                                                const std::string& eventGroupId = {}) const;
    std::vector<std::string> GetQuestRewardTidsAll(const std::string& eventGroupId = {}) const;
    const OrderedMap<Consts::QUEST_TYPE, std::vector<std::string>>& GetQuestRewardDataall() const;
    static std::string ReturnQuestTypeString(Consts::QUEST_TYPE type);

    // GameInfoManager.Skills.cpp: the player's record of every skill, one set for PvP and one for the rest.

    using SkillInfos = OrderedMap<std::string, std::shared_ptr<SkillInfo>>;

    // Builds both sets anew; levels and bonuses stay.
    void SetupSkillInfo();
    static SkillInfos SetupSkillInfo(const Skill_Table& skills, const Skill_Reinforce_Table& reinforcements,
                                     bool editorMode, SkillContentType type);
    // None for an unknown skill. Without a type it is the set of the battle that runs.
    std::shared_ptr<SkillInfo> GetSkillInfo(const std::string& skillTid, SkillContentType type = {}) const;
    void SetSkillReinforce(const std::string& skillTid, int reinforce, bool isPvp = false);

    // GameInfoManager.Supply.cpp: the supplies that pile up while the player is away.

    // The level that his clears give, and the one that he was last told of.
    int GetSupplyLevel() const;
    int SupplyLevel() const { return _supplyLevel; }
    void SetCurrentSupplyLevel(int level) { _supplyLevel = level; }
    bool IsOpendSupplies() const;
    static int GetNextRefreshValue();  // seconds
    // Tells the player when the clear of this stage has raised the level.
    void IsSuppliesLevelUP(const std::string& stageTid);
    void UpdateSupplyUIEvent();

    // GameInfoManager.Clan.cpp: the rules of clans and of borrowed heroes.

    int MaxHelperSlot = 0;
    int MaxHelperDailyUse = 0;
    int UseHelperNeedGold = 0;
    bool IsCheckAttendance = false;  // the clan screen opens with its attendance
    bool IsCheckConfirm = false;     // the player has seen who the new master is
    std::string PrevMasterName;

    void SetHelperDefineInfo();
    void SetHelperCountRefresh();
    // The levels that a clan can ask of those who join.
    void SetClanRestrictionleveLists();
    const std::vector<int>& RestrictionLevels() const { return _restrictionLevels; }
    // The clans that the player has applied to.
    const SharedList<ClanData>& JoinClans() const { return _joinClans; }
    void AddJoinClan(const std::shared_ptr<ClanData>& clan);
    void CancleJoinClan(const ClanData& clan);
    static int GetClanSkillPoint(const std::string& currency);
    static int GetClanSkillBuff(const std::string& currency);
    static int GetSkillBuffAmount(const std::string& bonusTid);
    static float GetSkillBuffRate(const std::string& bonusTid);
    static int GetMaxClanLevel();
    static bool IsMaxClanExp(int level, int exp);
    int GetAllSarnTotalPower() const;

    // Text ids.
    static std::string GetClanApproveString(int approveType);
    static std::string SetMemberGrade(int grade);
    static std::string GetDisableHelperString(DisableHelperState state);
    // Texts.
    static std::string GetClanConditionString(int conditionType, int conditionValue);
    static std::string SetSkillBuffIndex(const std::string& bonusTid, const std::string& textTid);
    static std::string SetRemainTime(DateTime goal, bool isCreate);
    std::string GetLastLoginTime(bool isMy, std::int64_t lastLoginTicks) const;

    // When these say no, they have told the player why.
    bool CheckCanJoinClanLevel(const ClanData& clan) const;
    static bool CheckCanJoinClanCount(const UserClan& membership);
    static bool CheckCanJoinClanTime(const UserClan* membership, bool isCreate);
    // True when there IS room.
    static bool CheckIsClanFullMember(const ClanData& clan, bool isAccept);
    bool CheckEnableGrade(int grade) const;
    bool EnableEditClanName() const;
    // True when the settings DO change something.
    static bool CheckIsNothingEdit(const ClanData& clan, const EditClanData& settings);

    // The player among members: an empty entry when he is not there, and none when his clan is not known.
    static std::shared_ptr<ClanConfig> GetMyClanCongfig(const SharedList<ClanConfig>& members);
    std::shared_ptr<ClanConfig> GetMyClanCongfig() const;
    bool IsKickedClan() const;
    // The public key of the member who follows a master who stays away; empty when there is nobody.
    std::string GetChangeMasterTarget() const;

    // Opens the player's clan, or the list of clans when he has none. `UIClanInfo` gets a
    // std::shared_ptr<ClanData> as `Data`.
    void CheckClanConfig();
    void ShowClanList();
    void ShowClan(JToken response, bool isConfirm);
    // After a clan was founded: back to the lobby, and into it.
    void TransferClanInfo();
    // Tells the clan what has changed about the player, or fetches what became of his applications.
    void CheckIsUpdateUserConfig(Action callback);
    // The first of these alone. When nothing has changed it does not call back.
    void RequestConfigChange(Action callback = {});

private:
    using BuffsByUnit = OrderedMap<std::string, std::vector<std::string>>;

    void GameInfoSetting();
    void DailyInitialization(bool isDaily);

    void TakeMaintenanceWindow();
    void SetMaintenanceInfo();
    Routine CheckIsMaintenanceExit();
    Routine CheckMaintenanceTime();

    void RemoveEntries(const std::string& tid, std::size_t count);
    void CountAcquireEffect(const Item_TableData& data, int change);
    Routine WaitRefresh();

    void StageCelarContent(const std::string& stageTid);
    void UserLevelUpContent(int level);
    bool MarkOpened(const std::vector<std::string>& contentTids);
    void FinishUnlockPopup();

    Routine WaitEnter(const Stage_TableData* stage);

    void ResultStage(const ResultData& result, const Stage_TableData& stage, int deaths);
    void ResultDungeon(const ResultData& result, const Stage_TableData& stage);
    void ResultEventStory(const ResultData& result, const Stage_TableData& stage, int deaths);
    void ResultCharacterGuide(const ResultData& result);
    void ResultChallenge(const ResultData& result, const Stage_TableData& stage);
    void ResultTotal(const ResultData& result, const Stage_TableData& stage);
    void ResultPrologue(const Stage_TableData& stage);

    void SetStoreTabsReddotInfo(const std::string& classification);
    bool SendConfigChange(Action callback);

    DateTime _nowTime;
    bool _needUpdateList = true;
    int _curCharacterLAExp = 0;

    DateTime _mOpenTime, _mEndTime;  // of the maintenance that is watched
    RoutineSlot _maintenancePoll;
    RoutineSlot _maintenanceCountdown;

    Items _itemInfoDict;
    OrderedMap<std::string, SharedList<ItemInfo>> _itemsByTid;  // the same entries, in the same order
    OrderedMap<Consts::ITEM_USE_EFFECT, OrderedSet<std::string>> _itemEffectDict;
    OrderedMap<Consts::ITEM_ACQUIRE_EFFECT, OrderedMap<std::string, int>> _itemAcqureEffects;
    RoutineSlot _waitRefresh;

    std::vector<int> _chapterList;
    mutable std::optional<OrderedMap<std::string, StageTids>> _cachedRewardData;

    OrderedMap<std::string, bool> _contentIsOpenDic;
    OrderedMap<std::string, bool> _contentOpenStateDic;
    std::vector<CheckOpenConditionsData> _unlockMessages;

    RoutineSlot _waitEnter;
    BuffsByUnit _playerAddBuffs;
    BuffsByUnit _genAddBuffs;
    OrderedMap<std::string, std::vector<RuntimeStatInfo>> _playerAddStats;

    OrderedMap<std::string, CollectionInfo>& _collectionDict;
    OrderedMap<std::string, StoreInfo>& _storeInfoDic;
    OrderedMap<std::string, int> _itemPurchaseInfo;
    std::vector<std::string> _contentStoreList;

    SkillInfos _skillInfos;
    SkillInfos _pvpSkillInfos;
    int _supplyLevel = 0;
    std::vector<int> _restrictionLevels;
    SharedList<ClanData> _joinClans;
};
