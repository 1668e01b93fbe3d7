/*
 * Keeps the player's clan and makes up the others from the account table. His own clan is stored
 * in his private data, while a made-up one is built afresh in a document that it owns itself. Both
 * work through the same Record, so the methods needn't tell them apart except where the player
 * himself counts. Mates hold no running points: these are worked out from the time whenever they
 * are needed. Own must be the way to the player's clan, because it first makes up for the days
 * that have passed.
 */
#include "server/routes/Clan.h"

#include "server/Accounts.h"
#include "server/routes/People.h"
#include "server/routes/SharedRules.h"
#include "tables/PlainTables.h"
#include "tables/content/Clan_Icon_Table.h"
#include "tables/content/Clan_Skill_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/items/Item_Table.h"

namespace server {
namespace {

// A founded clan begins with its applicants waiting, so these aren't mates yet.
constexpr int ApplicantsAtFirst = 2;
constexpr TimeSpan WaitAfterLeaving = TimeSpan::FromHours(12);

// The rows are named by their level, such as "level_7".
const Clan_Level_TableData& LevelOfClan(const Call& call, int level) {
    return RowOf(call.tables.Clan_Level_Table(), fmt::format("level_{}", level));
}

// A clan counts all heroes of a member: those that he began with, and about four more for each three levels.
// Outside his team they hardly grow.
int PowerOfAll(const Call& call, const Account_TableData& row) {
    // An account of level 30, where the first one has 10 heroes, gets 10 + 40 = 50, but no more
    // than there are characters. With 5 in the team, 45 are added at the power guessed for level
    // 3.
    constexpr int levelOfTheOthers = 3;
    const auto& first = RowOf(call.tables.Account_Table(), StartingAccount).heroes;
    const int heroes = std::min(static_cast<int>(first.size()) + row.level * 4 / 3,
                                call.tables.Character_PC_Table().ArrayCount());
    const int others = heroes - static_cast<int>(row.heroes.size());
    return row.combat_power + others * GuessCombatPower(levelOfTheOthers);
}

// The row names items, but the entry needs their icons. Everyone begins as a member, and MadeUp
// raises the master afterwards.
JsonObject EntryOfMadeUp(const Call& call, const Account_TableData& row) {
    const auto sprite = [&](const std::string& item) {
        return RowOf(call.tables.Item_Table(), item).icon_id;
    };
    return {{"PK", row.tid},     {"N", row.name},   {"IC", sprite(row.icon)}, {"F", sprite(row.frame)},
            {"NAT", row.nation}, {"LV", row.level}, {"G", Clan::Member}};
}

// The ids of the clans that the player founds begin with this.
std::string FoundedBy(const Call& call) { return "clan_" + call.player.PublicKey(); }

// The week's points leave out those of today.
void TurnClanDay(Record clan, Record entry, DateTime now) {
    // The day is turned before the week. Points of 40 today and 100 in the week become 140, and a
    // new week then sets them to 0. The other way round, the last day of the old week would count
    // for the new one. A new clan has no "dayEnd", so both are set at once.
    if (clan.Long("dayEnd") <= now.Ticks()) {
        entry.Add("WP", entry.Long("DP"));
        entry.Set("DP", 0);
        clan.Set("dayEnd", NextDay(now).Ticks());
    }
    if (clan["data"].Long("WRT") <= now.Ticks()) {
        entry.Set("WP", 0);
        clan["data"].Set("WRT", NextWeek(now).Ticks());
    }
}

}  // namespace

Record ClanEntryOf(const Player& player) { return player.Section("claninfo")["config"]; }

// The name, the level and the key come from the player's own data. Of the rest, what wasn't sent
// keeps its old value.
void UpdateClanEntry(const Player& player, const Record& sent) {
    Record entry = ClanEntryOf(player);
    entry.Set("PK", player.PublicKey());
    entry.Set("N", player.Account().Text("N"));
    entry.Set("LV", player.Account().Int("L"));
    for (const char* key : {"IC", "F", "NAT"})
        if (sent.Has(key)) entry.Set(key, ShortText(sent.Text(key)));
    entry.Set("TP", sent.Int("TP", entry.Int("TP")));
}

std::optional<Clan> Clan::Own(const Call& call) {
    if (!call.player.Private("clan").Exists()) return std::nullopt;
    Record root = call.player.Private("clan");
    // Read before TurnClanDay moves it on, because the loop below starts from it.
    const DateTime dayEnd(root.Long("dayEnd"));
    TurnClanDay(root, ClanEntryOf(call.player), call.now);
    const Clan clan = InDocument(call);
    // He may have been away for days.
    for (DateTime day = dayEnd; day <= call.now; day = day.AddDays(1)) {
        for (const std::string& mate : clan.Mates().Keys())
            clan.AddExp(clan.PointsOf(mate, day.AddDays(-1)).day);
        if (ClanEntryOf(call.player).Int("G") == Master && !clan.IsFull()) clan.LetApply();
    }
    return clan;
}

std::vector<Clan> Clan::All(const Call& call) {
    std::vector<Clan> clans;
    if (const auto own = Own(call)) clans.push_back(*own);
    // The row of a master carries the clan's name. The player's own clan is left out, as it has
    // been added above in its present state.
    for (const Account_TableData& row : call.tables.Account_Table().DataArray())
        if (!row.clan_name.empty() && ClanEntryOf(call.player).Text("ID") != row.clan)
            clans.push_back(MadeUp(call, row));
    // Clans that the player founded and left are in no table, so they come from his data.
    const Record left = call.player.Private("clansLeft");
    for (const std::string& id : left.Keys()) clans.push_back({call, left[id], false});
    return clans;
}

// Fills a clan with its first values. The local Record is a copy that refers to the same data,
// which lets a const method write.
void Clan::Begin(const std::string& id, const std::string& name, const std::string& master, int level) const {
    Record root = _root;
    // The remainder keeps the index within the table at any level.
    const auto* icon = _call->tables.Clan_Icon_Table()[level % _call->tables.Clan_Icon_Table().ArrayCount()];
    root.Set("data", JsonObject{{"ID", id},
                                {"N", name},
                                {"MPK", master},
                                {"NT", ""},
                                {"IC", icon->tid},
                                {"LV", level},
                                {"E", 0},
                                {"CT", 0},
                                {"CV", 0},
                                {"JT", 1},
                                {"NCT", 0}});
    // Every skill begins at its lowest level, which FreeSkillPoints counts as free.
    const auto& skills = _call->tables.Clan_Skill_Table();
    for (const std::string& skill : skills.GetSkillList())
        Data()["SL"].Set(skill, skills.GetSkillDatas(skill).front()->clan_skill_level);
}

Clan Clan::MadeUp(const Call& call, const Account_TableData& master) {
    // The Record just refers to the document, so the clan has to hold it, too, or its data would
    // be gone after the return.
    const auto document = std::make_shared<Json>(Typed(JsonObject()));
    Clan clan(call, Record(*document), false);
    clan._document = document;
    clan.Begin(master.clan, master.clan_name, master.tid, master.clan_level);
    clan.Data().Set("NT", master.clan_notice);
    clan.Data().Set("JT", master.clan_approves ? 1 : 0);
    for (const Account_TableData& row : call.tables.Account_Table().DataArray()) {
        if (row.clan != master.clan) continue;
        // Goes through the applicants, so that Accept gives each mate the id and the name of the
        // clan.
        clan.Applicants().Set(row.tid, EntryOfMadeUp(call, row));
        clan.Accept(row.tid);
    }
    clan.Mates()[master.tid].Set("G", Master);
    std::int64_t done = 0;
    for (const std::string& mate : clan.Mates().Keys()) done += clan.PointsOf(mate, call.now).all;
    // The remainder keeps the experience below the next level: 12500 points with a need of 5000
    // show 2500. The least divisor of 1 covers a level that needs nothing.
    clan.Data().Set("E", done % std::max(LevelOfClan(call, master.clan_level).clan_level_exp, 1));

    clan.SpendSkillPoints();
    return clan;
}

Clan Clan::Found(const Call& call, const std::string& name) {
    const Clan clan = InDocument(call);
    // Raised before the id is made, so a second clan gets another id than the first, which may
    // still be among those he left.
    call.player.Private("counters").Add("clans", 1);
    clan.Begin(fmt::format("{}_{}", FoundedBy(call), call.player.Private("counters").Int("clans")), name,
               call.player.PublicKey(), 1);
    clan.Enter(Master);
    for (int i = 0; i < ApplicantsAtFirst; ++i) clan.LetApply();
    return clan;
}

// One more of those who have no clan. Who was turned away stays away for a week.
void Clan::LetApply() const {
    const Record left = _call->player.Private("clansLeft");
    const auto isInOneLeft = [&, clans = left.Keys()](const std::string& key) {
        return std::ranges::any_of(clans, [&](const auto& id) { return left[id]["mates"].Has(key); });
    };
    // Takes the first account that fits, in the order of the table, and does nothing if there is
    // none. Who was never refused has no time noted and so isn't held back.
    for (const Account_TableData& row : _call->tables.Account_Table().DataArray()) {
        const bool isGone = _root["refused"].Long(row.tid) > (_call->now - TimeSpan::FromDays(7)).Ticks();
        if (!row.clan.empty() || row.tid == StartingAccount || isGone || Mates().Has(row.tid) ||
            Applicants().Has(row.tid) || isInOneLeft(row.tid))
            continue;
        Applicants().Set(row.tid, EntryOfMadeUp(*_call, row));
        if (Data().Int("JT") == 0) Accept(row.tid);  // an open clan keeps nobody waiting
        return;
    }
}

// Works for a mate as well as for an applicant. The time is what LetApply measures the week from.
void Clan::TurnAway(const std::string& key) const {
    Mates().Erase(key);
    Applicants().Erase(key);
    _root["refused"].Set(key, _call->now.Ticks());
}

Clan Clan::Admit() const {
    // Copies the data into the player's document first. This clan may itself lie in "clansLeft",
    // where it is erased below, so the work goes on with the new one.
    _call->player.Section("private").Put("clan", _root.Wire());
    const Clan own = InDocument(*_call);
    _call->player.Private("clansLeft").Erase(own.Id());
    own.Enter(Member);
    return own;
}

void Clan::Enter(int grade) const {
    Record entry = ClanEntryOf(_call->player);
    entry.Set("ID", Id());
    entry.Set("CN", Data().Text("N"));
    entry.Set("G", grade);
    _call->player.Section("claninfo").Set("JL", Texts());
    // Also sets the end of the day for a clan that has none, without which Own would count its
    // days from the beginning of time.
    TurnClanDay(_root, entry, _call->now);
}

void Clan::Leave() const {
    Record entry = ClanEntryOf(_call->player);
    for (const char* text : {"ID", "CN"}) entry.Set(text, "");
    for (const char* points : {"P", "WP", "DP"}) entry.Set(points, 0);
    entry.Set("G", Member);
    _call->player.Section("claninfo").Set("LT", (_call->now + WaitAfterLeaving).Ticks());
    // A clan that he founded is kept while it has mates. Others can be made up again from the
    // table.
    if (Id().starts_with(FoundedBy(*_call)) && !Mates().Keys().empty())
        _call->player.Private("clansLeft").Put(Id(), _root.Wire());
    // Comes last, since this clan's own data lies there.
    _call->player.Section("private").Erase("clan");
}

bool Clan::IsFull() const {
    // The player isn't among the mates, so he is added: 29 mates and he fill a clan of 30.
    return std::ssize(Mates().Keys()) + IsOwn() >= LevelOfClan(*_call, Data().Int("LV")).clan_member_max;
}

// Copies the entry before it erases the applicant. It doesn't look at IsFull itself. The time of
// joining is noted for the player's clan alone, where PointsOf needs it.
void Clan::Accept(const std::string& applicant) const {
    Mates().Put(applicant, Applicants()[applicant].Wire());
    Mates()[applicant].Set("ID", Id());
    Mates()[applicant].Set("CN", Data().Text("N"));
    Applicants().Erase(applicant);
    if (IsOwn()) _root["joined"].Set(applicant, _call->now.Ticks());
}

ClanPoints Clan::PointsOf(const std::string& mate, DateTime now) const {
    // Whom the player finds in a clan joined it half a year before the player's first day.
    const DateTime first = DateOf(_call->player.Account().Text("CT")).AddMonths(-6);
    // The later of the two days counts. A mate without a noted time falls back to the first.
    return PointsFor(mate, now, std::max(first, DateTime(_root["joined"].Long(mate))));
}

// Fills in the computed values on a copy, so the stored entry stays as it is. Somebody who isn't a
// mate gets no points, and the power is worked out for those with a row in the account table.
Json Clan::MembershipOf(const Record& entry) const {
    Json copy = entry.Wire();
    Record person(copy);
    const std::string key = entry.Text("PK");
    const ClanPoints points = Mates().Has(key) ? PointsOf(key, _call->now) : ClanPoints();
    person.Set("LLT", LastLogin(key, _call->now).Ticks());
    person.Set("DP", points.day);
    person.Set("WP", points.week);
    person.Set("P", points.all);
    if (const auto* row = _call->tables.Account_Table().TryGetData(key))
        person.Set("TP", PowerOfAll(*_call, *row));
    return JsonObject{{"M", JsonObject{{"config", std::move(copy)}}}};
}

// The name is stored in the clan, in the player's entry and with each mate, and all must change
// together.
void Clan::Rename(const std::string& name) const {
    Data().Set("N", name);
    Data().Set("NCT", _call->now.Ticks());
    ClanEntryOf(_call->player).Set("CN", name);
    for (const std::string& mate : Mates().Keys()) Mates()[mate].Set("CN", name);
}

// Every level above a skill's first costs one point.
int Clan::FreeSkillPoints() const {
    const auto& skills = _call->tables.Clan_Skill_Table();
    // With 5 points, and two skills at levels 3 and 1 that both began at 1, 3 are left. The result
    // is negative if more were spent, which SetSkills relies on.
    int points = LevelOfClan(*_call, Data().Int("LV")).clan_skill_point;
    for (const std::string& skill : skills.GetSkillList())
        points -= Data()["SL"].Int(skill) - skills.GetSkillDatas(skill).front()->clan_skill_level;
    return points;
}

void Clan::SetSkills(const OrderedMap<std::string, int>& levels) const {
    for (const auto& [skill, level] : levels) {
        Require(!_call->tables.Clan_Skill_Table().GetSkillData(skill, level).tid.empty(),
                "The skill has no such level.");
        Data()["SL"].Set(skill, level);
    }
    // Checked after all levels are set, so one skill can be lowered to pay for another, whatever
    // their order.
    Require(FreeSkillPoints() >= 0, "The clan doesn't have so many skill points.");
}

// The made-up masters raise one skill after the other.
void Clan::SpendSkillPoints() const {
    const auto& skills = _call->tables.Clan_Skill_Table();
    for (const std::string& skill : skills.GetSkillList()) {
        const int highest = skills.GetSkillDatas(skill).back()->clan_skill_level;
        // The free points are counted anew for each skill. With 7 of them and room for 5 levels,
        // the first takes 5 and the next can have 2.
        Data()["SL"].Add(skill, std::min(FreeSkillPoints(), highest - Data()["SL"].Int(skill)));
    }
}

void Clan::AddExp(int exp) const {
    const int highest = _call->tables.Clan_Level_Table().ArrayCount();
    int level = Data().Int("LV");
    std::int64_t held = Data().Long("E") + exp;
    // Carries the rest over, through several levels if need be. At 900 of 1000, another 300 lead
    // to the next level with 200 held. The number of rows is taken as the highest level, so the
    // levels must run from 1 without gaps.
    for (; level < highest && held >= LevelOfClan(*_call, level).clan_level_exp; ++level)
        held -= LevelOfClan(*_call, level).clan_level_exp;
    Data().Set("LV", level);
    // At the highest level the experience stops at what that level asks for.
    Data().Set("E", std::min<std::int64_t>(held, LevelOfClan(*_call, level).clan_level_exp));
    // In a clan that the player leads, new skill points are left for him to spend.
    if (Data().Text("MPK") != _call->player.PublicKey()) SpendSkillPoints();
}

void Clan::Contribute(int points) const {
    Record entry = ClanEntryOf(_call->player);
    const Define_TableData& most = _call->tables.Define("qn_clan_contribution_max_point");
    // The week's points don't include today's, so today's are taken off after the smaller limit is
    // found. With limits of 100 a day and 500 a week, 450 in the week and 20 today leave 30.
    const int room = std::min(most.opt_01_int, most.opt_02_int - entry.Int("WP")) - entry.Int("DP");
    points = std::max(std::min(points, room), 0);
    // The week's points aren't touched here, as TurnClanDay adds today's to them when the day
    // ends.
    entry.Add("DP", points);
    entry.Add("P", points);
    AddExp(points);
}

void Clan::GrantBonuses(Player& player) const {
    Record root = _root;
    // Gives the bonuses once a day. The end of the day is noted in the clan's own data.
    if (root.Long("bonusEnd") > _call->now.Ticks()) return;
    root.Set("bonusEnd", NextDay(_call->now).Ticks());
    for (const std::string& skill : Data()["SL"].Keys()) {
        const auto& level = _call->tables.Clan_Skill_Table().GetSkillData(skill, Data()["SL"].Int(skill));
        // A skill level without a bonus row gives nothing here.
        if (const auto* bonus = _call->tables.Item_Bonus_Table().TryGetData(level.bonus_id))
            player.GrantGroup(bonus->reward);
    }
}

JsonObject Clan::Wire() const {
    Texts keys = Mates().Keys();
    JsonArray memberships, applicants;
    // The player isn't among the mates, so his own clan adds him, with his key at the end of the
    // list and his membership at the front.
    if (IsOwn()) {
        keys.push_back(_call->player.PublicKey());
        memberships.push_back(_call->player.Section("claninfo").Wire());
    }
    for (const std::string& key : Mates().Keys()) memberships.push_back(MembershipOf(Mates()[key]));
    for (const std::string& key : Applicants().Keys()) applicants.push_back(Applicants()[key].Wire());

    // What can be worked out is added to a copy.
    Json copy = Data().Wire();
    // Refers to the copy, so the lists and sums below don't end up in the stored clan.
    Record data(copy);
    data.Set("ML", keys);
    data.Set("CMC", keys.size());
    data.Set("MMC", LevelOfClan(*_call, data.Int("LV")).clan_member_max);
    data.Set("SP", FreeSkillPoints());
    data.Set("MAT", _call->now.Ticks());
    data.Put("JL", JsonObject{{"L", std::move(applicants)}});
    return {{"clandata", std::move(copy)}, {"claninfos", JsonObject{{"L", std::move(memberships)}}}};
}

// Adds the parts to the reply's "result", and replaces one that is already there under the same
// name.
Reply Clan::AddTo(Reply reply) const {
    for (const auto& part : Wire()) reply.body["result"].as_object()[part.key()] = part.value();
    return reply;
}

}  // namespace server
