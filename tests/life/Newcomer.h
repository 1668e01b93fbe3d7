#pragma once

#include "core/consts/Content.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/RectTransform.h"
#include "life/Diary.h"
#include "support/game/WholeGameTest.h"

#include <deque>
#include <functional>
#include <initializer_list>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

class EquipInfo;
class GameInfoManager;
class SarnInfo;
struct Stage_TableData;
struct Store_TableData;

// Somebody who has just installed the game and plays it day after day, by taps and keys alone. He does what a
// sensible newcomer would: he takes what he is given, and grows the team that he uses.
//
// He has a habit for everything that the game offers. Each begins and ends in the lobby, and does nothing
// when there is nothing to do. What a habit looks up in the player's records stands on the screen, too.
class NewcomerTest : public WholeGameTest {
protected:
    NewcomerTest() { isNewcomer = true; }
    void SetUp() override {}

    // Starts the game at an hour of a day, counted from 1, and goes to the lobby. The first time he has an
    // empty device before him, and the prologue.
    void SitsDown(int day, int hour);
    // Everything there is to do, once around.
    void PlaysHisRound();
    // After a while he begins nothing new.
    bool HasTime() const;
    // Closes the game, which must know the same after its next start.
    void PutsItAway();

    // Newcomer.Errands.cpp
    void ReadsMail();
    void ClaimsQuests();
    void ClaimsSupplies();
    void ClaimsStars();
    void ClaimsPass();
    void GoesShopping();
    void OpensBoxes();
    void ReadsAStory();

    // Newcomer.Battles.cpp
    void FightsNewStages();
    void FightsForMaterials();
    void SweepsWithTheRest();
    void FightsInTheArena();
    void WalksTheChallengeRoad();
    void WalksTheEndlessRoad();
    void TriesHisHeroesOut();
    void FightsForHisRank();

    // Newcomer.Growth.cpp
    void GrowsTheTeam();
    void SpendsAbilityPoints();

    // Newcomer.Company.cpp
    void VisitsHisClan();
    void AnswersHisHeroes();
    void PlaysTheMinigame();

    // Newcomer.Hands.cpp: what he does with his fingers. After each tap he waits for what comes of it.
    // Whether there was such a widget with nothing in the way.
    bool Touches(std::string_view name, const Object* below = nullptr);
    bool Touches(Object& widget);
    // One after the other, each when it shows. A missing one fails the test.
    bool Follows(std::initializer_list<std::string_view> names);
    // The cell of a list that shows a certain record, or a part of it.
    template <class Cell>
    bool TouchesCell(const std::function<bool(const Cell&)>& isMeant, std::string_view part = {});
    // The same, and scrolls until he sees it.
    template <class Cell>
    bool ScrollsAndTouches(const std::function<bool(const Cell&)>& isMeant, std::string_view part = {});
    template <class Cell>
    bool ScrollsDownAndTouches(const std::function<bool(const Cell&)>& isMeant, float column);
    void GoesHome();
    // Takes one step on the way, unless he is there.
    bool IsHome();
    // Does the one thing that the game waits for: goes on in a story, does as a tutorial says, closes a
    // notice, fights. Says whether there was any.
    bool ReactsToTheGame();
    static bool LooksUpUntil(const std::function<bool()>& isThere, float longestSeconds);
    bool PlaysOnUntil(const std::function<bool()>& isThere, float longestSeconds);
    void Rests(float seconds = 0.5f);
    static bool InSight(const std::string& screen);
    std::string Situation() const;
    static Object& Screen(const std::string& name);

    static GameInfoManager& State();
    static std::vector<std::shared_ptr<SarnInfo>> Team();
    static int Power();

    Diary diary{"build/diary.txt"};
    float courage = 0.97f;  // he tries a stage when his team has this share of the power that it asks for

private:
    bool DoesAsTold();
    bool GoesOnInTheStory();
    static bool IsWon(const Stage_TableData& stage);
    bool LeavesTheResult(const Object& result);
    void FightsByHand();
    // Holds the keys for a way on the screen, and lets go of the others.
    static void Walks(glm::vec2 way);
    void Chats();
    void NotesWhatIsSaid();
    void NotesTheEvening();
    static std::string WhatStays();
    static std::map<std::string, int> Purse();
    template <class Cell>
    void BuysWhatHeNeeds(std::string_view button);
    static bool IsWorthBuying(const Store_TableData& goods);
    // On the hero's own screen.
    static bool CanRaise(const SarnInfo& hero);
    void RaisesHisLevel(SarnInfo& hero);
    void DressesHim(SarnInfo& hero);
    static bool CanReinforce(const EquipInfo& piece);
    static bool CanAwaken(const EquipInfo& piece);
    void RaisesHisSkills(SarnInfo& hero);
    void BreaksThrough(SarnInfo& hero);
    static bool CanPay(const OrderedMap<std::string, int>& price, int gold);
    bool OpensOnTheMap(const Stage_TableData& stage);
    bool OpensInTheDungeons(const Stage_TableData& stage);
    bool OpensContent(Consts::CONTENTS_TYPE_ID type, int theme = 0);
    void VisitsDungeon(Consts::CONTENTS_TYPE_ID content, int theme, int runs);
    bool IsWithinReach(const Stage_TableData& stage) const;
    // The items that the team's next awakenings and skills lack, the most urgent first.
    static std::vector<std::string> Wishes();
    static std::pair<Consts::CONTENTS_TYPE_ID, int> WhereToGoFor(const std::vector<std::string>& wishes,
                                                                 int visit);
    // With the stage's panel open: fights, sees the result and leaves it. None: no battle began.
    std::optional<bool> Fights(std::string_view button = "uiCombatButton");
    static constexpr int AllRuns = 0;
    bool Sweeps(int runs);

    int _dayOnTheRoad = 0;
    std::set<int> _heard;            // the toasts that he has read
    std::deque<std::string> _trail;  // his last taps
    double _thought = 0;             // seconds that he has read and thought, while no frame passes
    std::set<std::string> _tooHard;  // stages that he has lost since the team last grew
};

template <class Cell>
bool NewcomerTest::TouchesCell(const std::function<bool(const Cell&)>& isMeant, std::string_view part) {
    for (Cell* cell : World::Current().FindComponents<Cell>()) {
        if (!isMeant(*cell)) continue;
        if (part.empty() ? Touches(cell->GetObject()) : Touches(part, &cell->GetObject())) return true;
    }
    return false;
}

template <class Cell>
bool NewcomerTest::ScrollsAndTouches(const std::function<bool(const Cell&)>& isMeant, std::string_view part) {
    if (World::Current().FindComponents<Cell>().empty()) return false;
    for (const float way : {0.0f, -700.0f, -700.0f, 1400.0f, 700.0f}) {
        if (way != 0) Drag({960 - way / 2, 700}, {960 + way / 2, 700});
        Rests();
        if (TouchesCell<Cell>(isMeant, part)) return true;
    }
    return false;
}

template <class Cell>
bool NewcomerTest::ScrollsDownAndTouches(const std::function<bool(const Cell&)>& isMeant, float column) {
    for (int page = 0; page < 24; ++page) {
        if (TouchesCell<Cell>(isMeant)) return true;
        Drag({column, 300}, {column, 600});
        Rests();
    }
    return false;
}
