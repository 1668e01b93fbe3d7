#pragma once

#include "server/Call.h"

struct Stage_TableData;

// Rules that routes of several families use.
namespace server {

// The team of a made-up player, and its levels: in the arena with its supporter.
std::pair<Texts, std::vector<int>> TeamOf(const Account_TableData& row,
                                          std::size_t size = Player::HeroesOfATeam);
// Refuses what is no team: known heroes, with empty texts for free places.
void RequireTeam(const Call& call, const Texts& heroes, const std::vector<int>& levels = {});
// The team that a request says has fought, and its levels.
Texts SentTeam(const Call& call);
std::vector<int> SentLevels(const Call& call);

// Only the game works out combat power; for the lists of made-up heroes this is near enough.
inline int GuessCombatPower(int level) { return 1850 + 67 * level; }
// All that the game needs to rebuild these heroes of another player, by the names of the sections.
JsonObject SectionsOfHeroes(const Player& owner, const Texts& heroes, std::string_view affectionSection);
// Brings the lent heroes home and mails what they have earned.
void EndLending(Call& call);
// Pays for a hero that a member of the clan lends, and counts it as used today.
void UseHelper(Call& call, const std::string& lender, const std::string& slot);

// How a made-up player appears in a ranking: name, pictures, country and clan. The rankings of bosses
// call the country "NAT".
JsonObject LooksOf(const Call& call, const Account_TableData& row, std::string_view countryKey = "NT");
// The player's entry in a ranking, kept since his last fight, with his name, pictures, country and clan of
// now.
Json WithPresentLooks(const Player& player, Json entry);
// Keeps how a season ended for the medals of the profile and the board of the best.
void NoteSeason(Call& call, Consts::LEADERBOARDID id, int season, int rank, const std::string& tier);
void RequireOpenSeason(const Call& call, std::string_view seasonTid);
// Settles the player's standing in the raid, the challenge and the trial, if it is that of an earlier season.
void EndPastBossSeasons(Call& call);
// Refuses a player who couldn't pay for the stage.
void RequireEntryCost(Player& player, const Stage_TableData& stage);
// Pays for so many runs of a stage, and gives what winning them gives: rewards, experience for the account
// and the heroes of the team that the player owns, and progress in quests. The rewards of a sweep are listed
// run by run.
void WinStage(Call& call, const Stage_TableData& stage, const Texts& team, int runs = 1,
              bool isSweep = false);
// The key of a content's dish, from the name by which a request calls the content.
std::string FoodKeyOf(const std::string& content);
// Uses up one of the dish that the player has chosen for a content, if he has any.
void EatFood(Player& player, Consts::CONTENTS_TYPE_ID content);
// Of a chapter of the main story or of an event.
int StarsOfChapter(const Call& call, int chapter, Consts::LEVEL_DIFFICULTY level);

// Takes the gifts of the field "data" and raises the hero's affection, with the rewards of new levels.
void GiveGifts(Call& call, const std::string& heroTid);

// Mails what the highest floor that the player has won on the endless road pays every day.
void MailRoadReward(Call& call);
// Mails the letter of the weekday, once a day, with what is due on that day, and says whether it did.
bool WriteDailyLetter(Call& call);

// Mails what the player has earned in minigames that have closed since, and not taken.
void MailMinigameRewards(Call& call);

// A pass that the player doesn't have, or that has ended, gets nothing.
void AddPassExp(Call& call, const std::string& pass, int exp);

}  // namespace server
