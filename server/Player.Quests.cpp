/*
 * Carries what the player does into his quests and the guide. An event enters through CountQuests,
 * which finds the running quests that wait for it and advances them; reaching the goal makes the
 * reward ready, and that may in turn count for quests about other quests. A new day is the other
 * way in: it renews sets that have run out, adds new quests and refills tickets and daily counts.
 * Entries keep the quest in "T", its progress in "V" and the reward's state in "S".
 */
#include "server/Player.h"
#include "engine/base/Numbers.h"
#include "server/Calendar.h"
#include "server/Request.h"
#include "tables/PlainTables.h"
#include "tables/content/Quest_Table.h"

#include <algorithm>

namespace server {
namespace {

using Consts::QUEST_TYPE;
using Consts::RewardState;
using Condition = Consts::QUEST_CONDITION_TYPE;

constexpr std::pair<const char*, const char*> DailyTickets[] = {{"i_resource_ticket", "qn_resource_ticket"},
                                                                {"i_boss_ticket", "qn_boss_ticket"},
                                                                {"i_pvp_ticket", "qn_pvp_ticket"}};

// Both must match to the letter: a quest for "none" doesn't hear of an event with a certain value,
// which is why Pay reports gold a second time.
bool Counts(const Quest_TableData& quest, Condition type, std::string_view value) {
    return quest.quest_condition_type == NameOf(type) && quest.quest_condition_value == value;
}

}  // namespace

Record Player::QuestEntry(const Quest_TableData& quest) const {
    return Data(
        "quest")[NameOf(quest.quest_type)][quest.quest_type == QUEST_TYPE::feat ? quest.group_id : quest.tid];
}

void Player::CountQuests(Condition type, std::string_view value, std::int64_t amount) {
    const Quest_Table& quests = _setting.tables.Quest_Table();
    for (const Quest_TableData& quest : quests.DataArray()) {
        if (!Counts(quest, type, value)) continue;
        const Record entry = QuestEntry(quest);
        // The rows of a feat's steps lead to one entry, so without this test an event would count
        // once for each step.
        if (entry.Text("T") == quest.tid) Advance(entry, quest, amount);
    }

    Record guide = Data("naviquest");
    const auto* step = _setting.tables.Navi_Quest_Table().TryGetData(guide.Text("T"));
    const auto* followed = step ? quests.TryGetData(step->connect_quest_id) : nullptr;
    if (followed && step->quest_check_type == 0 && Counts(*followed, type, value)) guide.Add("C", amount);
}

void Player::Advance(Record entry, const Quest_TableData& quest, std::int64_t amount) {
    std::int64_t progress = entry.Long("V") + amount;
    // Some quests ask what the player has reached, whenever that was.
    const auto type = Parse<Condition>(quest.quest_condition_type);
    if (type == Condition::Stage && quest.quest_type == QUEST_TYPE::feat)
        progress = ClearCount(quest.quest_condition_value);
    if (type == Condition::CharacterCollection) progress = std::ssize(Section("characterinfo").Keys());
    if (type == Condition::UserLevel) progress = Account().Int("L");
    // An "accrue" quest keeps its surplus for the next step: 13 with a goal of 10 stays 13, where
    // others stop at 10.
    if (quest.completed_type != "accrue") progress = std::min<std::int64_t>(progress, quest.completed_value);
    entry.Set("V", SaturatingCast<int>(progress));

    // A reward that is ready or taken isn't made ready again, though "V" may go on.
    if (entry.Int("S") != ToInt(RewardState::DeActive) || progress < quest.completed_value) return;
    entry.Set("S", ToInt(RewardState::Active));
    // QuestGroup quests don't report themselves, which ends the nesting after one round.
    if (type != Condition::QuestGroup && quest.quest_event_group_id.empty())
        CountQuests(Condition::QuestGroup, NameOf(quest.quest_type));
}

void Player::BeginQuest(const Quest_TableData& quest, std::int64_t progress) {
    Record entry = QuestEntry(quest);
    entry.Set("T", quest.tid);
    entry.Set("V", 0);
    entry.Set("S", ToInt(RewardState::DeActive));
    // Runs even with no progress: a quest for level 10, begun at level 12, is complete at once.
    Advance(entry, quest, progress);
}

void Player::BeginNextStep(const Quest_TableData& feat) {
    const auto& steps = GroupOf(_setting.tables.Quest_Table().QuestGroupDic(), feat.group_id);
    // Looks for the row's address, so feat must be the table's own row and not a copy.
    const auto place = std::ranges::find(steps, &feat) - steps.begin();
    // The old progress is read before BeginQuest clears the entry that both steps share.
    if (const auto* next = ItemAt(steps, static_cast<int>(place) + 1))
        BeginQuest(*next, feat.completed_type == "accrue" ? QuestEntry(feat).Long("V") : 0);
}

// A set that ended at another time starts anew; to any other, quests that the table has got since are added.
// So are further steps of a feat whose last one was collected.
void Player::BeginQuests(QUEST_TYPE type, DateTime end) {
    Record set = Data("quest")[NameOf(type)];
    if (set.Text("T") != end.ToString()) Data("quest").Erase(NameOf(type));
    set.Set("T", end.ToString());
    for (const Quest_TableData& quest : _setting.tables.Quest_Table().DataArray()) {
        if (quest.quest_type != type) continue;
        const Record entry = QuestEntry(quest);
        // For a feat the first of its rows makes the entry and the later ones find it there, so
        // the table's order decides where it begins.
        if (!entry.Exists())
            BeginQuest(quest);
        else if (entry.Text("T") == quest.tid && entry.Int("S") == ToInt(RewardState::Received))
            BeginNextStep(quest);
    }
}

// The count "C" belongs to the current step, so for a step of check type 0 the answer holds for
// that one alone.
bool Player::IsDone(const Navi_Quest_TableData& step) const {
    const Quest_TableData& quest = RowOf(_setting.tables.Quest_Table(), step.connect_quest_id);
    if (step.quest_check_type == 0) return Data("naviquest").Int("C") >= quest.completed_value;
    if (quest.completed_type == "normal") return ClearCount(quest.quest_condition_value) > 0;
    // A feat counts on whichever of its steps have been collected.
    return QuestEntry(quest).Long("V") >= quest.completed_value;
}

void Player::LeaveGuideStep(const Navi_Quest_TableData& step) {
    // Kept for BeginGuide, which can go on from here once a guide that had ended gets a next step.
    Private("guide").Set("left", step.tid);
    Section("datainfo").Set("naviquest", JsonObject{{"T", step.next_tid}, {"C", 0}});
}

// Whoever has come to the guide's end goes on when the table has got further steps.
void Player::BeginGuide() {
    const Navi_Quest_Table& steps = _setting.tables.Navi_Quest_Table();
    const Record guide = Data("naviquest");
    if (!guide.Exists() && steps[0])
        return Section("datainfo").Set("naviquest", JsonObject{{"T", steps[0]->tid}, {"C", 0}});
    if (!guide.Text("T").empty()) return;
    const Navi_Quest_TableData* left = steps.TryGetData(Private("guide").Text("left"));
    // Older accounts don't know with which step the guide ended, only that they have reached all until then.
    for (const auto* step = left ? nullptr : steps[0]; step && (step->quest_check_type == 0 || IsDone(*step));
         step = steps.TryGetData(step->next_tid))
        left = step;
    if (left) LeaveGuideStep(*left);
}

void Player::BeginDay() {
    const ServerTables& tables = _setting.tables;
    const DateTime end = NextDay(_setting.now);
    // Sets the stored end back to this day's, so the next line returns and nothing is given twice.
    if (Private("day").Long("end") > end.Ticks()) ForgetTheFuture();
    if (Private("day").Long("end") >= end.Ticks()) return;
    Private("day").Set("end", end.Ticks());

    BeginQuests(QUEST_TYPE::daily, end);
    // Asked for on each new day, but the set stays while its end is the same. The empty date of
    // the two below doesn't change, so those sets aren't started anew.
    BeginQuests(QUEST_TYPE::week, NextWeek(_setting.now));
    BeginQuests(QUEST_TYPE::feat, {});
    BeginQuests(QUEST_TYPE::special, {});
    BeginGuide();

    // Fills up to the daily number and doesn't add it: with 5 a day, 2 tickets become 5 and 8 stay
    // 8.
    for (const auto& [ticket, define] : DailyTickets)
        Store(ticket, std::max(tables.Define(define).opt_02_int - Amount(ticket), 0));
    Section("datainfo").Set("ticket", JsonObject{{"NRT", end.Ticks()}});
    for (const Ad_TableData& ad : tables.Ad_Table().DataArray())
        Data("ads")["AD"].Set(ad.tid, ad.use_daily_count);
    const Record affection = Section("likeabilityinfo");
    for (const std::string& hero : affection.Keys())
        for (const char* count : {"GC", "GCR", "TC"}) affection[hero].Set(count, 0);
    Section("private").Erase("today");
}

}  // namespace server
