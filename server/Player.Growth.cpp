/*
 * Makes the document of a new account and raises what grows with play: heroes, levels and action
 * points. Experience for heroes and for the account runs through the same climb, which writes the
 * record and returns the levels gained; the callers turn that number into quest progress, rewards
 * and ability points. Action points need no timer: before they are paid or stored, the time gone
 * by is turned into points, counted from the moment in "AD".
 */
#include "server/Player.h"
#include "engine/base/Numbers.h"
#include "server/Calendar.h"
#include "server/Request.h"
#include "tables/PlainTables.h"
#include "tables/content/UserAccount_Level_Table.h"
#include "tables/heroes/Character_Awakening_Table.h"
#include "tables/heroes/Character_Level_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/items/Item_Table.h"

#include <algorithm>

namespace server {
namespace {

using Consts::QUEST_CONDITION_TYPE;

constexpr int EquipmentSlots = 6;
constexpr int SkillsOfAHero = 5;

// A new player can enter every content without forming a team first.
constexpr const char* FirstPresets[] = {"Stage_1",     "Manjang_1",  "Element_1",   "Gold_1",
                                        "Exp_1",       "Position_1", "RelayBoss_1", "Infinity_1",
                                        "Challenge_1", "Trial_1",    "Total_1",     "EventStory_1"};

// The first form of a hero goes without its number: "i_icon_noa" of CH_noa_01, "i_icon_zudur_02" of
// CH_zudur_02.
std::string IconOfHero(std::string_view tid) {
    if (tid.starts_with("CH_")) tid.remove_prefix(3);
    if (tid.ends_with("_01")) tid.remove_suffix(3);
    return "i_icon_" + std::string(tid);
}

}  // namespace

// Spends the experience level by level, asking need only for levels below the limit. With 50 in
// "E", 300 more, needs of 100 and 150 and a limit of 3, a record at level 1 pays 100, then 150,
// and stops at 3 with 100 over. Those are lost, so "E" becomes 0, "CE" grows by 200 and the result
// is 2.
int Climb(Record record, std::int64_t exp, int limit, const std::function<int(int level)>& need) {
    const int before = std::max(record.Int("L"), 1);  // a damaged account may have none
    int level = before;
    std::int64_t rest = record.Long("E") + exp;
    for (; level < limit && rest >= need(level); ++level) rest -= need(level);
    // A record that begins at the limit loses what stood in "E" as well, and "CE" falls by the
    // same amount.
    const std::int64_t lost = level < limit ? 0 : rest;
    record.Add("CE", exp - lost);
    record.Set("L", level);
    record.Set("E", rest - lost);
    return level - before;
}

Player Player::Create(const std::string& publicKey, const Account_TableData& row, const Setting& setting) {
    const ServerTables& tables = setting.tables;
    Player player(Typed(JsonObject()), setting);
    player.Private("identity").Set("publicKey", publicKey);

    const auto* level = tables.UserAccount_Level_Table().GetDataByLevel(row.level);
    Record account = player.Account();
    account.Set("CT", setting.now.ToString());
    account.Set("N", row.name.empty() ? publicKey : row.name);
    account.Set("L", row.level);
    account.Set("E", 0);
    account.Set("CE", level ? level->cumulative_exp : 0);
    // Refills are counted from here, so a new account has no past time to turn into points.
    account.Set("AD", setting.now.Ticks());
    account.Set("PI", PrologueEnd);
    account.Set("AB", row.about);
    account.Set("IC", row.icon);
    account.Set("LI", row.frame);
    account.Set("NT", row.nation);
    // One point for each level after the first, as AddAccountExp gives on the way up: level 10
    // starts with 9.
    player.Data("ability").Set("point", row.level - 1);
    player.Section("monsterinfo").Set("S", JsonObject());
    player.Section("monsterinfo").Set("L", JsonObject());
    // The client works out a dungeon's star rewards only when it has a list of those that were taken.
    player.Section("rewardinfo").Set("manjang", Texts());
    player.CountMail();
    // Needs the account's level in place, as quests that ask for it read it when they begin.
    player.BeginDay();

    Texts team;
    for (const auto& [tid, heroLevel] : row.heroes) {
        player.AddHero(tid);
        Record hero = player.Hero(tid);
        // Awakens the hero until his limit admits the level. With limits of 20, 40 and 60 and
        // level 50, "A" goes to 2. The loop also ends when one more awakening leaves the limit as
        // it was, or a level above the table's highest would keep it running.
        for (int limit = 0; limit != player.LevelLimit(tid) && player.LevelLimit(tid) < heroLevel;
             hero.Add("A", 1))
            limit = player.LevelLimit(tid);
        hero.Set("L", heroLevel);
        hero.Set("CE", tables.Character_Level_Table().GetCumulativeExp(heroLevel));
        if (team.size() < HeroesOfATeam) team.push_back(tid);
    }
    if (!team.empty()) account.Set("R", team.front());
    for (const char* preset : FirstPresets) player.Data("organization").Set(preset, team);
    for (const auto& [tid, amount] : row.items) player.Store(tid, amount);
    for (const std::string& picture : {row.icon, row.frame})
        if (!picture.empty()) player.Store(picture, 1);
    for (const std::string& rewardGroup : row.mail) player.Mail("post_welcome", rewardGroup);
    return player;
}

void Player::AddHero(const std::string& tid) {
    if (Owns(tid)) return;
    Record hero = Section("characterinfo")[tid];
    hero.Set("L", 1);
    for (const char* key : {"E", "CE", "B", "A", "F", "SE"}) hero.Set(key, 0);
    hero.Set("SL", std::vector<int>(SkillsOfAHero, 0));  // how often each skill was raised
    for (const char* preset : {"EL0", "EL1"}) hero.Set(preset, Texts(EquipmentSlots));
    for (const char* preset : {"IPL0", "IPL1"}) hero.Set(preset, Texts(1));
    hero.Set("CT", "");
    GiveHeroIcons();
    // Comes after the record is written, because such quests count the heroes in "characterinfo"
    // and not the amount.
    CountQuests(QUEST_CONDITION_TYPE::CharacterCollection);
}

void Player::GiveHeroIcons() {
    for (const std::string& tid : Section("characterinfo").Keys())
        if (const std::string icon = IconOfHero(tid); _setting.tables.Item_Table().TryGetData(icon))
            Store(icon, 1);
}

int Player::LevelLimit(std::string_view heroTid) const {
    const auto& row = RowOf(_setting.tables.Character_PC_Table(), heroTid);
    const auto& steps = _setting.tables.Character_Awakening_Table();
    const int limit = steps.GetAwakenAbleLevel(row.class_type, row.character_style, Hero(heroTid).Int("A"));
    return limit > 0 ? limit : steps.GetMaxLevel(row.class_type, row.character_style);
}

void Player::AddHeroExp(const std::string& heroTid, std::int64_t exp) {
    const auto& levels = _setting.tables.Character_Level_Table();
    // The level table's row count caps the limit, so no level beyond that count is asked for.
    const int gained = Climb(Hero(heroTid), exp, std::min(LevelLimit(heroTid), levels.ArrayCount()),
                             [&](int level) { return levels.GetExp(level, 0); });
    if (gained > 0) CountQuests(QUEST_CONDITION_TYPE::CharacterLevel, "none", gained);
}

void Player::AddAccountExp(std::int64_t exp) {
    const auto& levels = _setting.tables.UserAccount_Level_Table();
    const int gained = Climb(Account(), exp, levels.ArrayCount(),
                             [&](int level) { return levels.GetDataByLevel(level)->user_account_exp; });
    if (gained == 0) return;
    const int reached = Account().Int("L");
    // Each level passed gives its own reward: from 4 to 7, gained is 3 and the groups of 5, 6 and
    // 7 are granted.
    for (int level = reached - gained + 1; level <= reached; ++level)
        GrantGroup(levels.GetDataByLevel(level)->reward_group_id, "account");
    Data("ability").Add("point", gained);
    CountQuests(QUEST_CONDITION_TYPE::UserLevel);
}

void Player::RefillActionPoints() {
    const Define_TableData& fill = _setting.tables.Define("qn_play_energy_fill");
    const auto* level = _setting.tables.UserAccount_Level_Table().GetDataByLevel(Account().Int("L"));
    const std::int64_t period = TimeSpan::FromMilliseconds(fill.opt_02_int).Ticks();
    if (!level || period <= 0) return;
    // The device's clock was ahead while the game ran.
    if (Account().Long("AD") > _setting.now.Ticks()) ForgetTheFuture();
    const std::int64_t periods = (_setting.now.Ticks() - Account().Long("AD")) / period;
    if (periods <= 0) return;
    // Moves on by whole periods and not to now, so a started one isn't lost: with five minutes
    // each, 12 minutes give 2 periods and leave 2 minutes. It moves even when there is no room, so
    // time spent full isn't saved up.
    Account().Add("AD", periods * period);
    Shelf shelf = ShelfOf("i_action_point");
    // Points above the level's maximum stay; they just leave no room.
    const std::int64_t room = std::max(level->max_action_point - shelf.record.Int(shelf.key), 0);
    shelf.record.Add(shelf.key, std::min(periods * fill.opt_01_int, room));
}

}  // namespace server
