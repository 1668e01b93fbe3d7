/*
 * Carries out the arena's requests and keeps the PvpInfo in the player's state in step with the
 * replies. The free functions at the top each read one kind of reply into that state, and the
 * request methods chain them in front of the caller's callback. Two lists matter to fights:
 * BattleData holds the opponents on offer, and DefenceList the attacks on the player, which he can
 * avenge by index. RequestPvpResult marks the outcome in one of the two, so they must still be the
 * lists the fight was chosen from, or at least hold the same opponent.
 */
#include "net/RestApiManager.h"
#include "core/TimerManager.h"
#include "net/Replies.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/items/CurrencyInfo.h"
#include "state/ranking/PvPTeam.h"
#include "state/ranking/PvpInfo.h"
#include "tables/BaseTable.h"

namespace {

PvpInfo& ArenaState() { return PlayerState().PvpInfo; }

// Lists inside the wrapped records lie one level down, under "L". Ranks and the ranking's configs
// come as plain arrays and go through ItemsOf directly.
const boost::json::array& TypedItemsOf(JToken list) { return ItemsOf(At(list, {"L"})); }

std::vector<RankData> RanksIn(JToken result) {
    std::vector<RankData> ranks;
    for (const auto& entry : ItemsOf(At(result, {"rankDatas"}))) ranks.emplace_back(&entry);
    return ranks;
}

// From a wrapped map; an empty one changes nothing.
void ReadOwnDefence(JToken wrapped) {
    // Puts a new object in place instead of changing the old one, so whoever still holds the
    // former config keeps it unchanged.
    if (const auto config = ServerMap::Of(wrapped); !config.empty())
        ArenaState().UserDefenceConfig = std::make_shared<PvpConfig>(PvpConfig::From(config.Token()));
}

// Once the player has moved, the ranking is asked for anew.
void ReadOwnRank(JToken entry) {
    // The exchange keeps the old rank alive in before while the new one is already in place. On
    // the first read before is null, and there is nothing to compare.
    const auto before = std::exchange(ArenaState().UserRankData, std::make_shared<RankData>(entry));
    const RankData& now = *ArenaState().UserRankData;
    // A changed score is enough, even if the rank is the same.
    if (before && (before->Rank != now.Rank || before->Score != now.Score))
        TimerManager::Instance()->StartStopwatchEvent(TimerKey::PvpRankingTimer, DateTime(), {});
    // MyTeam holds a copy of the rank, not the shared object, so it has to be set again after each
    // read. MyTeam must exist by now.
    ArenaState().MyTeam->RankData = *ArenaState().UserRankData;
}

void ReadDefenceReply(JToken reply) { ReadOwnDefence(ResultOf(reply)); }

void ReadAttacks(JToken reply) {
    // Read ahead of the early returns below, so the player's rank is updated even when the reply
    // has no list of attacks.
    if (const JToken rank = At(reply, {"result", "ownRank"})) ReadOwnRank(rank);
    const auto list = ServerMap::Of(ResultOf(reply));
    if (list.empty()) return;
    std::vector<PvpConfig> configs;
    for (const auto& entry : TypedItemsOf(list["C"])) {
        const auto config = ServerMap::Of(&entry).Map("defenceConfig");
        // A single attack without a config gives up the whole list. All is gathered in locals
        // until the last line, so the former DefenceList stays complete.
        if (!config) return;
        configs.push_back(PvpConfig::From(config.Token()));
    }
    const auto attacks = std::make_shared<PvpDefenceList>();
    attacks->Init(std::move(configs), RanksIn(ResultOf(reply)), ExtensionMethod::IntsOf(list["S"]));
    list.Read("R", attacks->Results);
    attacks->ExpiredTimes = ExtensionMethod::ToLongList(list["ET"]);
    ArenaState().DefenceList = attacks;
}

// The chosen preset becomes the player's side. A hero that he doesn't own leaves its slot empty.
void ReadPresets(JToken reply) {
    const auto record = ServerMap::Of(ResultOf(reply));
    if (record.empty()) return;
    const auto presets = std::make_shared<PvpOffenceData>(PvpOffenceData{{}, {}, 0});
    for (const auto& team : TypedItemsOf(record["T"]))
        presets->Teams.push_back(ExtensionMethod::StringsOf(&team));
    for (const auto& positions : TypedItemsOf(record["P"]))
        presets->Positions.push_back(ExtensionMethod::IntsOf(&positions));
    // The index has to be in place before GetTeam and GetPositon are asked for the chosen preset.
    record.Read("I", presets->Index);

    const std::vector<std::string>& team = presets->GetTeam();
    const std::vector<int>& positions = presets->GetPositon();
    PvPTeam::Heroes fighters;
    std::shared_ptr<SarnInfo> supporter;
    int power = 0;
    // Slot counts through team and positions together. With positions of 1, 2 and
    // SupporterPosition, slots 0 and 1 go to fighters and slot 2 to supporter. The side gets
    // clones, so it doesn't share its heroes with CharacterInfo.
    for (int slot = 0; const std::string& tid : team) {
        const auto owned = tid.empty() ? nullptr : PlayerState().CharacterInfo.GetSarn(tid);
        // The supporter's power is added too: fighters of 1000 and 800 with a supporter of 500
        // make 2300. Heroes not owned add nothing.
        if (owned) power += owned->GetTotalCombatPower();
        (ItemAt(positions, slot) == PvPTeam::SupporterPosition ? supporter : fighters[slot]) =
            owned ? owned->Clone() : nullptr;
        ++slot;
    }
    ArenaState().MyTeam->SetTeam(std::move(fighters), supporter, team, positions, power);
    ArenaState().OffenceData = presets;
}

void ReadRanking(JToken reply) {
    std::vector<PvpConfig> configs;
    for (const auto& config : ItemsOf(At(reply, {"result", "defenceConfigs"})))
        configs.push_back(PvpConfig::From(ServerMap::Of(&config).Token()));
    ArenaState().SetRankingConfigs(std::move(configs));
    ArenaState().SetRankingRankDatas(RanksIn(ResultOf(reply)));
}

void ReadOpponentList(JToken reply) { ArenaState().SetPvpData(ResultOf(reply)); }

// The opponent's place in the list, or -1.
int PlaceOfOpponent(const std::string& publicKey) {
    const auto& opponents = ArenaState().BattleData;
    if (!opponents) return -1;
    const int place = opponents->GetIndex(publicKey);
    // The place counts only if the key found there is the one sought, so an index that belongs to
    // someone else becomes -1.
    return opponents->GetPublicKey(place) == publicKey ? place : -1;
}

}  // namespace

RestRequest RestApiManager::RequesetPvpEnter(Done done) {
    // Here done comes ahead of UserData, so it can't yet rely on the user data of this reply. In
    // RequestPvpResult the order is the other way round.
    return PostEntry(Needs::Login, "pvp/enter", std::nullopt, ReplyAction(done).Then(UserData()));
}

void RestApiManager::ResponsePvpGetRankData(JToken reply) {
    if (const JToken rank = ResultOf(reply)) ReadOwnRank(rank);
}

RestRequest RestApiManager::RequestGetDefenceList(Done done) {
    return Ask(Needs::Nothing, "pvp/getdefencelist", ReplyAction(&ReadAttacks).Then(done));
}

RestRequest RestApiManager::RequestPvpGetDefenceConfig(Done done) {
    return Ask(Needs::Nothing, "pvp/getdefenceconfig", ReplyAction(&ReadDefenceReply).Then(done));
}

RestRequest RestApiManager::RequestPvpSetDefenceConfig(const PvpConfig& config, Done done) {
    return Post(Needs::Nothing, "pvp/setdefenceconfig", {{"config", ToJsonText(config)}},
                ReplyAction(&ReadDefenceReply).Then(done));
}

RestRequest RestApiManager::RequestPvpGetOffenceConfig(Done done) {
    return Ask(Needs::Nothing, "pvp/getoffenceconfig", ReplyAction(&ReadPresets).Then(done));
}

RestRequest RestApiManager::RequestPvpSetOffenceConfig(const PvpOffenceData& data, Done done) {
    return Post(Needs::Nothing, "pvp/setoffenceconfig", {{"offenceConfig", ToJsonText(data)}},
                ReplyAction(&ReadPresets).Then(done));
}

RestRequest RestApiManager::RequestPvpGetRevengeData(int revengeIndex, OnReply done) {
    const ReplyAction read = [this, revengeIndex](JToken reply) {
        ResponsePvpGetRevengeData(ResultOf(reply), revengeIndex);
    };
    return Post(Needs::Nothing, "pvp/getrevengedata", {{"revengeIndex", ToText(revengeIndex)}},
                read.OnlyWithResult().Then(done));
}

RestRequest RestApiManager::RequestPvpGetBattleData(Text targetPublicKey, bool isForceBattle, OnReply done) {
    // The place is looked up when the reply is in, as the list of opponents may have changed since
    // the request. An opponent who isn't in it has place -1, and the battle is then forced even if
    // isForceBattle is false.
    const ReplyAction read = [this, targetPublicKey, isForceBattle](JToken reply) {
        const int place = PlaceOfOpponent(targetPublicKey);
        ResponsePvpGetBattleData(reply, place, isForceBattle || place < 0);
    };
    return Post(Needs::Nothing, "pvp/getbattledata", {{"publicKey", targetPublicKey}}, read.Then(done));
}

RestRequest RestApiManager::RequestPvpGetRanking(int start, int end, Done done) {
    return Post(Needs::Nothing, "pvp/getranking",
                {{"id", NameOf(Consts::LEADERBOARDID::PvP)}, {"start", ToText(start)}, {"end", ToText(end)}},
                ReplyAction(&ReadRanking).Then(done));
}

RestRequest RestApiManager::RequestGetPvpList(int type, Done done) {
    constexpr int paidRefresh = 2;
    // Type 2 is the refresh that costs something, so the currency in the reply is taken over
    // before the new opponents. For other types the currency isn't touched.
    const ReplyAction pay = [type](JToken reply) {
        if (type == paidRefresh)
            PlayerState().CurrencyInfo.UpdateCurrency(At(reply, {"result", "datainfo", "M", "currency"}));
    };
    return Post(Needs::Nothing, "pvp/getpvplist", {{"type", ToText(type)}},
                pay.Then(&ReadOpponentList).Then(done));
}

RestRequest RestApiManager::RequestGetTargetList(Text targetPublicKey, Done done) {
    return Post(Needs::Nothing, "pvp/getpvptargetlist", {{"type", "0"}, {"targetPublicKey", targetPublicKey}},
                ReplyAction(&ReadOpponentList).Then(done));
}

// A revengeIndex of 0 or more names an entry in DefenceList; a negative one means a fight against
// someone from the list of opponents.
RestRequest RestApiManager::RequestPvpResult(const PvpConfig& attackConfig, const PvpConfig* defenceConfig,
                                             Text enemyPublickey, bool isVictory, int revengeIndex,
                                             OnReply done) {
    Fields body{{"enemyPublickey", enemyPublickey},
                {"resultType", isVictory ? "1" : "0"},
                {"revengeIndex", ToText(revengeIndex)},
                {"attackConfig", ToJsonText(attackConfig)}};
    // Without a config for the defender the field is missing from the body.
    if (defenceConfig) body.Set("defenceConfig", ToJsonText(*defenceConfig));
    body.Set("questdata", QuestField({{Consts::QUEST_CONDITION_TYPE::StageGroup, "pvp"}}));
    const auto read = [enemyPublickey, isVictory, revengeIndex](JToken reply) {
        PvpInfo& arena = ArenaState();
        ReadOwnRank(At(reply, {"result", "rankData"}));
        ReadOwnDefence(At(reply, {"result", "defenceConfig"}));
        const int state = isVictory ? PvpBattleData::Won : PvpBattleData::Lost;
        // A victory with revengeIndex 2 marks entry 2 of DefenceList as won and leaves the
        // opponents alone. With -1 the opponent is looked up by key in BattleData and marked
        // there, or nowhere if he has left the list.
        if (revengeIndex >= 0 && arena.DefenceList) arena.DefenceList->SetState(revengeIndex, state);
        if (const int place = PlaceOfOpponent(enemyPublickey); revengeIndex < 0 && place >= 0)
            arena.BattleData->SetState(place, state);
        // The revenge is over; a leftover index would make a later fight that reads it look like a
        // revenge too.
        arena.RevengeIndex = -1;
    };
    // Rewards, user data and arena state are all in place when done runs. IsResult in
    // UnsentResults.cpp knows this path by its text, so the two must change together.
    return Post(Needs::Nothing, "pvp/result", body,
                Rewards(Popup::None).Then(UserData()).Then(read).Then(done));
}

// The status 201 says that nothing was due.
RestRequest RestApiManager::RequestPvpGetReward() {
    return Post(Needs::Nothing, "pvp/getreward", {{"types", ToJsonText(Tids{"daily"})}},
                Mail({"result", "postinfo"}).OnlyOk());
}
