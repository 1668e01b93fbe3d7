#pragma once

#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <vector>

// What one day has brought a player.
struct DiaryDay {
    int number = 0;
    int account = 0;                    // the level of his account
    std::vector<int> team;              // the levels of the heroes he uses
    int power = 0;                      // of that team
    int heroes = 0;                     // that he has
    double minutes = 0;                 // that he has played
    std::map<std::string, int> purse;   // what he holds in the evening, by the item
    std::map<std::string, int> outfit;  // the team's pieces, by tier and reinforcement
    std::map<std::string, std::map<std::string, int>> changes;  // of an item, by the habit
    std::vector<std::string> won;                               // stages, for the first time
    std::vector<std::string> lost;                              // battles
    std::vector<std::string> isNew;                             // heroes, stories, contents, ranks
    std::map<std::string, double> did;                          // the minutes for each habit
    std::map<std::string, int> refused;  // what the game has said no to, with how often
};

// The days of a player, one after the other. It writes itself to a file that is made for people: the balance
// of the content is judged by it.
class Diary {
public:
    explicit Diary(std::filesystem::path file) : _file(std::move(file)) {}

    DiaryDay& Begin(int day);
    DiaryDay& Today() { return _days.back(); }
    const std::vector<DiaryDay>& Days() const { return _days; }
    // Notes what the player has not met before, and says whether it was so.
    bool MeetsNew(const std::string& what);
    void IsRefused(const std::string& words) { ++Today().refused[habit + ": " + words]; }
    void Write() const;

    std::string habit;  // that he follows at the moment

private:
    std::filesystem::path _file;
    std::vector<DiaryDay> _days;
    std::set<std::string> _met;
};
