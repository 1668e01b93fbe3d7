/*
 * Writes the player's state as text, one line for each fact, so that two states can be compared as
 * strings. StateDigest hands one Lines collector to a row of functions, each of which reads its
 * own area of the state and adds lines that begin with a label. The collector sorts, so neither
 * the order of the calls nor that of the containers shows in the text. Many entries that are zero,
 * empty or absent add no line, which makes a missing entry and an empty one read alike. Taking the
 * digest is not purely reading: the badge part first refreshes red dots in the running game.
 */
#include "support/game/StateDigest.h"

#include "state/GameInfoManager.h"
#include "state/RedDotManager.h"
#include "state/account/AbilityInfo.h"
#include "state/account/AccountInfo.h"
#include "state/account/PostInfo.h"
#include "state/account/TalkInfo.h"
#include "state/clan/ClanInfo.h"
#include "state/clan/HelperInfo.h"
#include "state/events/EventInfo.h"
#include "state/events/HotdealInfo.h"
#include "state/events/MiniGameInfo.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/LikeAbilityinfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/items/AllEquipInfo.h"
#include "state/items/EquipInfo.h"
#include "state/items/FoodInfo.h"
#include "state/items/SupplyInfo.h"
#include "state/items/TicketInfo.h"
#include "state/progress/DungeonInfo.h"
#include "state/progress/EventStoryInfo.h"
#include "state/progress/GuideInfo.h"
#include "state/progress/LiberationInfo.h"
#include "state/progress/NaviQuestInfo.h"
#include "state/progress/RewardInfo.h"
#include "state/progress/RewardType.h"
#include "state/progress/StageInfo.h"
#include "state/quests/QuestBase.h"
#include "state/ranking/BossInfo.h"
#include "state/ranking/PvpInfo.h"
#include "tables/TableManager.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Liberation_Quest_Table.h"
#include "tables/items/Item_Table.h"
#include "tables/screens/SarnTalk_Room_Table.h"
#include "tables/screens/SarnTalk_Table.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <set>

namespace {

// Keeps the lines in a set, so the order of adding is lost and the same line added twice appears
// once. A fact that must stay distinct needs its key among the values.
class Lines {
public:
    template <class... Values>
    void Add(std::string_view what, const Values&... values) {
        // The fold appends the values from left to right, each after a space: Add("item",
        // "i_gold", 500) makes "item i_gold 500".
        std::string line(what);
        ((line += fmt::format(" {}", values)), ...);
        _lines.insert(std::move(line));
    }
    // The order is that of text, not of numbers: "stage 10" comes before "stage 9". There is no
    // line break after the last line.
    std::string Text() const { return fmt::format("{}", fmt::join(_lines, "\n")); }

private:
    std::set<std::string> _lines;
};

void DigestAccount(Lines& lines, const GameInfoManager& state) {
    const AccountInfo& account = state.AccountInfo;
    lines.Add("account", account.Name, account.Level, account.Exp, account.About, account.Nation,
              account.IconTid(), account.LineTid(), account.Representative, account.TutorialClearGroups);
    lines.Add("abilities", state.AbilityInfo.AbilityPoint, state.AbilityInfo.GetActivatedPoint());
    lines.Add("clan", state.ClanInfo.GetUserClanId());
    // The membership is bound before the test but dereferenced only when the player has joined a
    // clan.
    if (const auto& membership = state.ClanInfo.UserClanData; state.ClanInfo.IsJoinClan())
        lines.Add("member", membership->ClanConfig->Grade, membership->ClanConfig->Point,
                  membership->ClanConfig->AttendanceTime, membership->JoinList);
    // Goes through the table of rooms and asks for each one's history, so a room without any adds
    // nothing.
    for (const auto& room : TableManager::Instance()->SarnTalk_Room_Table().DataArray())
        if (const std::string line = state.TalkInfo.GetHistory(room.sarn_talk_id); !line.empty())
            lines.Add("read", room.sarn_talk_id, line);
    for (const auto& line : TableManager::Instance()->SarnTalk_Table().DataArray())
        if (const auto answer = state.TalkInfo.TryGetOptionData(line.tid))
            lines.Add("answered", line.tid, *answer);
    for (const auto& [tid, count] : account.AdsRewardCount) lines.Add("advertisement", tid, count);
    for (const auto& [tid, mails] : state.PostInfo.GetPostDatas())
        for (const auto& [key, mail] : mails) lines.Add("mail", tid, key, mail.Received);
}

// Covers goods by table id, single pieces of equipment by uid, and the purchase counters.
void DigestBelongings(Lines& lines, const GameInfoManager& state) {
    for (const Item_TableData& item : TableManager::Instance()->Item_Table().DataArray()) {
        // An item that was used up and one that was never owned both give 0 and no line.
        if (const int amount = state.GetAmount(item.tid)) lines.Add("item", item.tid, amount);
        // Only the presence of a count is tested, so a known count of 0 still makes a line, unlike
        // the purchases further down.
        if (const auto count = state.TicketInfo.TryGetPurchaseCount(item.tid))
            lines.Add("bought", item.tid, *count);
    }
    for (const auto& [tid, count] : state.AllEquipInfos.StackEquipInfos)
        if (count != 0) lines.Add("stack", tid, count);
    // The uid keeps two pieces with the same Tid and the same reinforcement apart. Their options
    // follow as further lines under that uid.
    for (const auto& [uid, piece] : state.AllEquipInfos.EquipInfos) {
        lines.Add("piece", uid, piece->Tid, piece->Reinforce, piece->ReinforceExp, piece->IsLock,
                  piece->Belonging);
        for (const OptionInfo& option : piece->BeloongingOptionInfo)
            lines.Add("piece", uid, option.OptionTid, option.ValueString);
    }
    // Shares its label with the ticket purchases above; the same id with the same count in both
    // makes one line.
    for (const auto& [tid, count] : state.ItemPurchaseInfo())
        if (count != 0) lines.Add("bought", tid, count);
    for (const auto& [content, dish] : state.FoodInfo.FoodDict) lines.Add("food", content, dish);
    for (const auto& [content, box] : state.SupplyInfo.SupplyDatas) lines.Add("supplies", box.RewardCount);
}

void DigestHeroes(Lines& lines, const GameInfoManager& state) {
    for (const auto& hero : state.CharacterInfo.GetAllSarn()) {
        lines.Add("hero", hero->Tid, hero->Level, hero->Exp, hero->Awakening, hero->Breakthrough(),
                  hero->CostumeTid, hero->SelectPreset(), hero->CombatPower);
        // Goes through all presets, not just the selected one, so a change to a set that is not
        // worn shows too. Piece 7 in preset 1 gives a line with "wears 1", the slot's name and 7.
        for (int preset = 0; preset < SarnInfo::PresetCount; ++preset)
            for (const auto& [slot, piece] : hero->GetEquipments(preset))
                lines.Add("hero", hero->Tid, "wears", preset, NameOf(slot), piece->Uid);
        for (const OptionInfo& option : hero->RebalanceOptionInfo)
            if (!option.IsEmpty()) lines.Add("hero", hero->Tid, option.OptionTid, option.ValueString);
        // Needs affection data for each hero in the list, as the result is dereferenced without a
        // test.
        const CharacterLikeAbilityInfo& affection = *state.LikeAbilityinfo.GetData(hero->Tid);
        lines.Add("affection", hero->Tid, affection.Level, affection.CumulativeExp, affection.GiftCount,
                  affection.TouchCount, affection.MemorialIndex);
    }
}

void DigestProgress(Lines& lines, const GameInfoManager& state) {
    const TableManager& tables = *TableManager::Instance();
    for (const auto& [tid, clear] : state.StageInfo.ClearStage) lines.Add("stage", tid, clear);
    for (const auto& [tid, clear] : state.EventStoryInfo.ClearEventStage)
        lines.Add("event stage", tid, clear);
    // Either record is enough, and a stage found in both still has a single line.
    for (const Stage_TableData& stage : tables.Stage_Table().DataArray())
        if (state.DungeonInfo.IsClear(stage.contents_type_id, stage.tid) ||
            state.GuideInfo.IsClear(stage.tid))
            lines.Add("cleared", stage.tid);
    for (const auto& [chapter, levels] : state.StageInfo.ChapterReward)
        for (const auto& [level, taken] : levels) lines.Add("chapter", chapter, NameOf(level), taken);
    // The last value belongs to the whole chapter, so it is repeated on the line of each of its
    // quests.
    for (const auto& quest : tables.Liberation_Quest_Table().DataArray())
        if (const auto* data = state.LiberationInfo.GetInfo(quest.liberation_chapter, quest.tid))
            lines.Add("area", quest.tid, data->Value, data->Rewarded,
                      state.LiberationInfo.IsReward(quest.liberation_chapter));
    for (const auto& [type, set] : state.QuestBase.QuestSet())
        for (const auto& [key, quest] : set.QuestDataDic)
            lines.Add("quest", quest->Tid, quest->Value, quest->Status);
    lines.Add("guide quest", state.NaviQuestInfo.Tid, state.NaviQuestInfo.Count);
    // The null pointer only carries the enum's type to EnumNamesOf. Walking the named entries
    // means that a new reward type is covered once it has a name there; types without data are
    // skipped.
    for (const auto& family : EnumNamesOf(static_cast<const RewardType*>(nullptr)).Entries())
        if (const auto* keys = state.RewardInfo.GetRewardData(static_cast<RewardType>(family.value)))
            for (const std::string& key : *keys) lines.Add("claimed", family.name, key);
}

void DigestEvents(Lines& lines, const GameInfoManager& state) {
    // Of the two reward tracks only the number of entries is written, so a different choice of
    // equally many rewards reads the same.
    for (const auto& [tid, pass] : state.EventInfo.Pass)
        lines.Add("pass", tid, pass.Level, pass.CumulativeExp, pass.Normal.size(), pass.Premium.size());
    for (const auto& [tid, board] : state.EventInfo.Attendance) lines.Add("attendance", tid, board.Prograss);
    lines.Add("draw points", state.EventInfo.PickupPoint);
    for (const auto& [tid, deal] : state.HotdealInfo.InfoDic) lines.Add("hot deal", tid, deal.PurchaseState);
    for (const auto& [tid, game] : state.MiniGameInfo.MiniGameDataDic)
        lines.Add("minigame", tid, game.HighScore, game.PlayCount);
}

void DigestRankings(Lines& lines, const GameInfoManager& state) {
    using enum Consts::CONTENTS_TYPE_ID;
    // A content without rank data is written with rank 0, so its line has the same number of
    // values as the others.
    for (const auto content : {challenge, trial, total}) {
        const BossInfo& record = state.GetBossInfo(content);
        lines.Add("boss", NameOf(content), record.Tid, record.Damage, record.TotalScore, record.HighestTid,
                  record.RewardedCount, record.RankData ? record.RankData->Rank : 0);
        for (const auto& [tid, clear] : record.ClearInfos) lines.Add("beaten", tid, clear.HighScore);
    }
    if (const auto& rank = state.PvpInfo.UserRankData)
        lines.Add("arena", rank->Rank, rank->Score, rank->Tier);
    lines.Add("borrowed", state.HelperInfo.UsedCount);
    // Slots without a hero, or whose hero has no id, add no line.
    for (const auto& [slot, hero] : state.HelperInfo.Helpers)
        if (hero && !hero->PcTid.empty()) lines.Add("lent", slot, hero->PcTid, hero->ReceivedTime);
}

void DigestBadges(Lines& lines, const GameInfoManager& state) {
    // Badges with these ids are left out even when lit, so they cannot make two digests differ.
    constexpr std::string_view litByScreens[] = {"reddot_clan_attendance", "reddot_event_visit",
                                                 "reddot_character_guide", "reddot_character_guide_tab"};
    // Both refreshes must come before the loop, which would otherwise read these badges as they
    // were last left.
    state.TalkInfo.UpdateReddotData();  // these two the lobby lights
    GameInfoManager::Instance()->SetActiveContentReddot();
    // A badge counts only when its own value is above 0 and CheckChildValue agrees.
    for (const auto& [tid, nodes] : RedDotManager::Instance()->RedDotDic)
        for (const auto& [key, node] : nodes)
            if (node->Value > 0 && node->CheckChildValue() && !std::ranges::count(litByScreens, tid))
                lines.Add("badge", tid, key);
}

}  // namespace

std::string StateDigest(GameInfoManager& state) {
    Lines lines;
    // A new area joins by being added to this list, and needs the same signature as the others.
    // Badges stand last, so the other areas are read before the red dots are refreshed.
    for (const auto digest : {DigestAccount, DigestBelongings, DigestHeroes, DigestProgress, DigestEvents,
                              DigestRankings, DigestBadges})
        digest(lines, state);
    return lines.Text();
}
