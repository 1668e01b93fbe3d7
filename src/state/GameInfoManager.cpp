/*
 * Builds the manager around its records and reads the design's constants, and holds the small
 * rules that pick or combine records. The constructor creates all records in one block and binds
 * the public references to it; InitializeDirect then registers the instance and loads the settings
 * if the tables exist. Methods of the manager reach the records through those references, even
 * const ones, which can therefore hand out records that may be changed.
 */
#include "state/GameInfoManager.h"

#include "core/QNPlayerPrefs.h"
#include "core/TimeHelpers.h"
#include "core/consts/App.h"
#include "state/Shorthands.h"
#include "state/account/AbilityInfo.h"
#include "state/account/AccountInfo.h"
#include "state/account/MaintenanceInfo.h"
#include "state/account/PostInfo.h"
#include "state/account/TalkInfo.h"
#include "state/clan/ClanInfo.h"
#include "state/clan/HelperInfo.h"
#include "state/events/EventInfo.h"
#include "state/events/HotdealInfo.h"
#include "state/events/MiniGameInfo.h"
#include "state/helpers/ContentHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/LikeAbilityinfo.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/items/AllEquipInfo.h"
#include "state/items/CollectionInfo.h"
#include "state/items/CurrencyInfo.h"
#include "state/items/FoodInfo.h"
#include "state/items/StoreInfo.h"
#include "state/items/SupplyInfo.h"
#include "state/items/TicketInfo.h"
#include "state/progress/DungeonInfo.h"
#include "state/progress/EventStoryInfo.h"
#include "state/progress/GuideInfo.h"
#include "state/progress/LiberationInfo.h"
#include "state/progress/NaviQuestInfo.h"
#include "state/progress/RewardInfo.h"
#include "state/progress/StageInfo.h"
#include "state/quests/QuestBase.h"
#include "state/ranking/BossInfo.h"
#include "state/ranking/Leaderboards.h"
#include "state/ranking/PvpInfo.h"
#include "state/ranking/SeasonInfo.h"
#include "state/stats/RuntimeStatInfo.h"
#include "tables/screens/Lock_Table.h"

using namespace shorthands;

// The leading colons name the global types, because inside this class the same names mean the
// manager's reference members. Challenge and trial are two separate records of one type.
struct GameInfoManager::Records {
    ::NaviQuestInfo naviQuestInfo;
    ::AccountInfo accountInfo;
    ::AbilityInfo abilityInfo;
    ::TicketInfo ticketInfo;
    ::CurrencyInfo currencyInfo;
    ::OrganizationInfo organizationInfo;
    ::StageInfo stageInfo;
    ::RewardInfo rewardInfo;
    ::PvpInfo pvpInfo;
    ::PostInfo postInfo;
    ::DungeonInfo dungeonInfo;
    ::GuideInfo guideInfo;
    ::TotalInfo totalInfo;
    ::ChallengeInfo challengeInfo;
    ::ChallengeInfo trialInfo;
    ::SeasonInfo seasonInfo;
    ::CharacterInfo characterInfo;
    ::FoodInfo foodInfo;
    ::MaintenanceInfo maintenanceInfo;
    ::TalkInfo talkInfo;
    ::EventStoryInfo eventStoryInfo;
    ::ClanInfo clanInfo;
    ::HelperInfo helperInfo;
    ::SupplyInfo supplyInfo;
    ::EventInfo eventInfo;
    ::MiniGameInfo miniGameInfo;
    ::HotdealInfo hotdealInfo;
    ::LikeAbilityinfo likeAbilityinfo;
    ::LiberationInfo liberationInfo;
    ::Leaderboards leaderboards;
    ::AllEquipInfo allEquipInfos;
    ::QuestBase questBase;
    // These two maps live here and not in the class because the header only declares the types of
    // their values.
    OrderedMap<std::string, CollectionInfo> collection;
    OrderedMap<std::string, StoreInfo> stores;
};

// `_records` is declared first in the class, so it exists before the references are bound to its
// parts. They can't be bound again, so the block must never be replaced while the manager lives.
GameInfoManager::GameInfoManager()
    : _records(std::make_unique<Records>()),
      NaviQuestInfo(_records->naviQuestInfo),
      AccountInfo(_records->accountInfo),
      AbilityInfo(_records->abilityInfo),
      TicketInfo(_records->ticketInfo),
      CurrencyInfo(_records->currencyInfo),
      OrganizationInfo(_records->organizationInfo),
      StageInfo(_records->stageInfo),
      RewardInfo(_records->rewardInfo),
      PvpInfo(_records->pvpInfo),
      PostInfo(_records->postInfo),
      DungeonInfo(_records->dungeonInfo),
      GuideInfo(_records->guideInfo),
      TotalInfo(_records->totalInfo),
      ChallengeInfo(_records->challengeInfo),
      TrialInfo(_records->trialInfo),
      SeasonInfo(_records->seasonInfo),
      CharacterInfo(_records->characterInfo),
      FoodInfo(_records->foodInfo),
      MaintenanceInfo(_records->maintenanceInfo),
      TalkInfo(_records->talkInfo),
      EventStoryInfo(_records->eventStoryInfo),
      ClanInfo(_records->clanInfo),
      HelperInfo(_records->helperInfo),
      SupplyInfo(_records->supplyInfo),
      EventInfo(_records->eventInfo),
      MiniGameInfo(_records->miniGameInfo),
      HotdealInfo(_records->hotdealInfo),
      LikeAbilityinfo(_records->likeAbilityinfo),
      LiberationInfo(_records->liberationInfo),
      Leaderboards(_records->leaderboards),
      AllEquipInfos(_records->allEquipInfos),
      QuestBase(_records->questBase),
      _collectionDict(_records->collection),
      _storeInfoDic(_records->stores) {}

// Defaulted here, where Records is a complete type, as the unique_ptr needs that to delete it.
GameInfoManager::~GameInfoManager() = default;

// The instance is registered before the settings are read, so it can already be found meanwhile.
// Without the tables the members keep their defaults from the header.
void GameInfoManager::InitializeDirect() {
    RegisterInstance();
    NeedWelcome = true;
    if (TableManager::IsInstance()) GameInfoSetting();
}

void GameInfoManager::GameInfoSetting() {
    PostInfo.Init();
    HelperInfo.SetHelperValue();
    SlotMaxCount = Define("qn_inven_slot_default_count").opt_01_int;
    ActionMaxCount = Define("qn_play_energy_max").opt_01_int;
    CheckLoginPeriod = Define("qn_check_login").opt_01_int;

    using enum Consts::TICKET_TYPE;
    // The shown maximum comes from the second option of the row. A ticket whose row is missing
    // gets no text.
    for (const auto& [ticket, key] : {std::pair{i_resource_ticket, "qn_resource_ticket"},
                                      {i_boss_ticket, "qn_boss_ticket"},
                                      {i_pvp_ticket, "qn_pvp_ticket"}})
        if (const auto* row = Tables().Define_Table().TryGetData(key))
            TicketFillCountDict.Set(ticket, fmt::format(" / {}", row->opt_02_int));
}

// A default DateTime stands for a time that was never set.
DateTime GameInfoManager::NowTime() const {
    return _nowTime == DateTime() ? ExtensionMethod::ServerNow() : _nowTime;
}

// Trial has a record of its own; every other leaderboard shares the challenge record.
ChallengeInfo& GameInfoManager::GetChallengeInfo(Consts::LEADERBOARDID leaderboardId) const {
    return leaderboardId == Consts::LEADERBOARDID::Trial ? TrialInfo : ChallengeInfo;
}

// The total content is picked out before the conversion to a leaderboard, since GetChallengeInfo
// would never return its record.
BossInfo& GameInfoManager::GetBossInfo(Consts::CONTENTS_TYPE_ID content) const {
    if (content == Consts::CONTENTS_TYPE_ID::total) return TotalInfo;
    return GetChallengeInfo(ExtensionMethod::ToLeaderboardId(content));
}

std::shared_ptr<SarnInfo> GameInfoManager::GetMainCharacterInfo() const {
    return AccountInfo.GetRepresentative();
}

// The account is changed before the event is raised, so listeners already read the new hero.
void GameInfoManager::UpdateRepresentative(const std::string& tid) {
    AccountInfo.Representative = tid;
    OnUpdateMainCharacter.Raise(tid);
}

// Levels start at 1 and rise with each full step: at 100 per level, 250 points give level 3. A
// step of 0 yields level 1 instead of a division by zero.
int GameInfoManager::GetLikeabilityLevel() const {
    const int expPerLevel = Define("qn_likeability_max_level_exp").opt_02_int;
    return expPerLevel == 0 ? 1 : _curCharacterLAExp / expPerLevel + 1;
}

// Korean is the default as long as no language has been saved.
std::string GameInfoManager::GetSavedSoundLan() const {
    const std::string saved = QNPlayerPrefs::GetString("_selectedLanguage");
    return saved.empty() ? NameOf(Consts::SOUND_LANGUAGE_TYPE::ko) : saved;
}
