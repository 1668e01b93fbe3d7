#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

// What one day has brought a player.
struct DiaryDay {
    using Counts = std::map<std::string, int>;

    int number = 0;
    int account = 0;                          // the level of his account
    std::vector<int> team;                    // the levels of the heroes that he uses
    int power = 0;                            // of that team
    int heroes = 0;                           // that he has
    double minutes = 0;                       // that he has played
    std::map<std::string, double> minutesOf;  // each habit
    std::vector<std::string> isNew;           // heroes, stages, stories, chats, ranks
    std::vector<std::string> lost;            // stages
    Counts outfit;                            // the team's pieces, by tier and reinforcement
    Counts purse;                             // what he holds in the evening
    std::map<std::string, Counts> changes;    // of an item in his purse, by the habit
    Counts said;                              // what the game has told him, mostly to refuse something
};

// The days of a player, one after the other. It writes itself to a file that is made for people: the balance
// of the content is judged by it.
class Diary {
public:
    explicit Diary(std::filesystem::path file) : _file(std::move(file)) {}

    DiaryDay& Begin(int day);
    DiaryDay& Today() { return _days.back(); }
    const std::vector<DiaryDay>& Days() const { return _days; }
    // Notes what the player has not met before.
    void MeetsNew(const std::string& what);
    // The day on which he has met it; none yet: 0.
    int DayOf(const std::string& what) const;
    void IsTold(const std::string& words) { ++Today().said[habit + ": " + words]; }
    void Write() const;

    std::string habit;  // that he follows at the moment

private:
    std::filesystem::path _file;
    std::vector<DiaryDay> _days;
    std::map<std::string, int> _met;  // what on which day
};
