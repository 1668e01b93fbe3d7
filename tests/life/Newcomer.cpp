/*
 * Plays the sittings of a simulated newcomer and writes down what comes of them. SitsDown fixes
 * the clock and the chance and brings him to the lobby, PlaysHisRound goes through his habits and
 * books time and goods to each, and PutsItAway starts the game again to compare what it remembers.
 * They belong in that order, because they share the diary's current day and the seconds gathered
 * in _thought.
 */
#include "life/Newcomer.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/content/Assets.h"
#include "net/RestApiManager.h"
#include "state/GameInfoManager.h"
#include "state/account/AccountInfo.h"
#include "state/account/TalkInfo.h"
#include "state/events/EventInfo.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/items/AllEquipInfo.h"
#include "state/items/EquipInfo.h"
#include "state/ranking/PvpInfo.h"
#include "state/ranking/RankData.h"
#include "story/tutorial/TutorialManager.h"
#include "support/game/StateDigest.h"
#include "tables/TableManager.h"
#include "tables/battle/Stage_Table.h"
#include "tables/screens/SarnTalk_Room_Table.h"
#include "ui/UIManager.h"

#include <sstream>

namespace {

// A Wednesday; the server's day begins at 15:00 UTC.
const DateTime FirstMidnight(2026, 6, 2, 15);

}  // namespace

GameInfoManager& NewcomerTest::State() { return *GameInfoManager::Instance(); }

std::vector<std::shared_ptr<SarnInfo>> NewcomerTest::Team() {
    return State().OrganizationInfo.GetLastTeam(Consts::CONTENTS_TYPE_ID::stage_main)->Heroes();
}

int NewcomerTest::Power() {
    return State().OrganizationInfo.GetLastTeam(Consts::CONTENTS_TYPE_ID::stage_main)->GetCombatPower();
}

void NewcomerTest::SitsDown(int day, int hour) {
    // Has to be asked before Begin puts a first day into the diary. A second sitting on the same
    // day goes on with the page that is there.
    const bool isFirstTime = diary.Days().empty();
    if (isFirstTime || diary.Today().number != day) diary.Begin(day);
    // Gives each sitting its own repeatable chance, as long as hours stay below 100: day 3 at 20 h
    // makes 320.
    seed = static_cast<unsigned>(day * 100 + hour);
    Start();
    // Day 1 at hour 0 is FirstMidnight itself, and day 2 at 20 h is 4 June, 11:00 UTC.
    Clock::FreezeUtc(FirstMidnight.AddDays(day - 1).AddHours(hour));
    Random::Seed(static_cast<int>(seed));
    _heard.clear();
    if (isFirstTime) ASSERT_NO_FATAL_FAILURE(ReachTitle());
    ASSERT_TRUE(Sees("touch", 40));
    ASSERT_TRUE(WholeGameTest::Taps("GameStart"));
    // The game leads a newcomer through his first battle and his first growth.
    ASSERT_TRUE(LooksUpUntil(
        [&] {
            // IsHome takes a step towards the lobby by itself, so asking again and again is what
            // moves him on. The other two conditions are looked at only once he is there.
            return IsHome() && TutorialManager::Instance()->IsClear("tutorial_first_growth") &&
                   State().EventInfo.IsAttendanceChecked;
        },
        1800))
        << Situation();
    GoesHome();
}

void NewcomerTest::PlaysHisRound() {
    using Habit = void (NewcomerTest::*)();
    // The order counts: gifts are taken in before the first growth, and growth comes again at the
    // end to use what the round has brought. Both entries have the same name, so their minutes and
    // changes add up.
    constexpr std::pair<const char*, Habit> habits[] = {
        {"mail", &NewcomerTest::ReadsMail},
        {"boxes", &NewcomerTest::OpensBoxes},
        {"supplies", &NewcomerTest::ClaimsSupplies},
        {"growth", &NewcomerTest::GrowsTheTeam},
        {"abilities", &NewcomerTest::SpendsAbilityPoints},
        {"new stages", &NewcomerTest::FightsNewStages},
        {"try-outs", &NewcomerTest::TriesHisHeroesOut},
        {"dungeons", &NewcomerTest::FightsForMaterials},
        {"challenge road", &NewcomerTest::WalksTheChallengeRoad},
        {"rank", &NewcomerTest::FightsForHisRank},
        {"arena", &NewcomerTest::FightsInTheArena},
        {"sweeps", &NewcomerTest::SweepsWithTheRest},
        {"endless road", &NewcomerTest::WalksTheEndlessRoad},
        {"stores", &NewcomerTest::GoesShopping},
        {"clan", &NewcomerTest::VisitsHisClan},
        {"messages", &NewcomerTest::AnswersHisHeroes},
        {"story", &NewcomerTest::ReadsAStory},
        {"minigame", &NewcomerTest::PlaysTheMinigame},
        {"stars", &NewcomerTest::ClaimsStars},
        {"quests", &NewcomerTest::ClaimsQuests},
        {"pass", &NewcomerTest::ClaimsPass},
        {"growth", &NewcomerTest::GrowsTheTeam},
    };
    for (const auto& [name, habit] : habits) {
        SCOPED_TRACE(name);
        diary.habit = name;
        const double before = Clock::UnscaledTime() + _thought;
        const auto held = Purse();
        (this->*habit)();
        GoesHome();
        // The way home counts towards the habit. From 600 s on the clock and 30 s of thought to
        // 690 s and 60 s makes 120 s, booked as 2 minutes.
        diary.Today().minutesOf[name] += (Clock::UnscaledTime() + _thought - before) / 60;
        // Gold that goes from 500 to 350 is booked as -150, and what stays equal isn't booked. The
        // lookup with at() needs Purse to name the same items before and after.
        for (const auto& [item, amount] : Purse())
            if (const int change = amount - held.at(item)) diary.Today().changes[item][name] += change;
    }
    NotesTheEvening();
}

// Thinking uses up his 35 minutes too: 1800 s of play and 400 s of thought are 2200 s, more than
// the 2100 s that he has.
bool NewcomerTest::HasTime() const { return Clock::UnscaledTime() + _thought < 35 * 60; }

void NewcomerTest::PutsItAway() {
    // Booked before the restart, which is no playing time. The exchange empties _thought, so that
    // the next sitting doesn't count it again.
    diary.Today().minutes += (Clock::UnscaledTime() + std::exchange(_thought, 0)) / 60;
    const std::string before = WhatStays();
    Start();
    ASSERT_TRUE(Sees("touch", 40) && WaitFor([] { return RestApiManager::Instance()->IsIdle(); }));
    // Only an expectation, so the diary is written even when the two records differ.
    EXPECT_EQ(before, WhatStays());
    diary.Write();
}

// All that the game knows of him, without what goes on by itself.
std::string NewcomerTest::WhatStays() {
    std::istringstream lines(StateDigest(State()));
    std::string stays;
    for (std::string line; std::getline(lines, line);)
        if (!line.starts_with("item i_action_point") && !line.starts_with("mail ") &&
            !line.starts_with("supplies"))
            stays += line + "\n";
    return stays;
}

void NewcomerTest::NotesTheEvening() {
    DiaryDay& today = diary.Today();
    today.account = State().AccountInfo.Level;
    // These lists describe the end of the latest round, so a second round on the same day replaces
    // them.
    today.team.clear();
    today.outfit.clear();
    for (const auto& hero : Team()) today.team.push_back(hero->Level);
    today.power = Power();
    const auto heroes = State().CharacterInfo.GetAllSarn();
    today.heroes = static_cast<int>(heroes.size());
    for (const auto& hero : heroes) diary.MeetsNew(hero->Tid);
    for (const Stage_TableData& stage : TableManager::Instance()->Stage_Table().DataArray())
        if (IsWon(stage)) diary.MeetsNew(stage.tid);
    // Cuts off the number of the line and keeps the conversation: talk_noa_01_07 becomes "chat
    // talk_noa_01".
    for (const auto& room : TableManager::Instance()->SarnTalk_Room_Table().DataArray())
        if (const std::string line = State().TalkInfo.GetHistory(room.sarn_talk_id); !line.empty())
            diary.MeetsNew("chat " + line.substr(0, line.rfind('_')));
    if (const auto& rank = State().PvpInfo.UserRankData) diary.MeetsNew("arena " + rank->Tier);
    // Counts equal pieces under one key, made of the last part of the tid and the reinforcement:
    // two pieces ending in _t2 at 3 give "t2+3" twice.
    for (const auto& hero : Team())
        for (const auto& [slot, piece] : hero->GetEquipments())
            if (piece->EquipmentData)
                ++today.outfit[fmt::format("{}+{}", piece->Tid.substr(piece->Tid.rfind('_') + 1),
                                           piece->Reinforce)];
    today.purse = Purse();
}

std::map<std::string, int> NewcomerTest::Purse() {
    std::map<std::string, int> purse;
    for (const char* tid :
         {"i_gold", "i_cash", "i_action_point", "i_exp_pellet_01", "i_exp_pellet_02", "i_equip_reinforce_01",
          "i_equip_reinforce_02", "i_equip_awaken_01", "i_character_gacha_ticket_01",
          "i_char_breakthrough_01", "i_pvp_coin", "i_rank_coin", "i_resource_ticket", "i_boss_ticket"})
        purse[tid] = State().GetAmount(tid);
    // The tiers stand at zero from the start, so that they are listed even when he has no such
    // piece, and so that count can tell them from other endings.
    for (const char* tier : {"t0", "t1", "t2", "t3"}) purse["equip_" + std::string(tier)] = 0;
    const auto count = [&](const std::string& tid, int amount) {
        if (const auto held = purse.find("equip_" + tid.substr(tid.rfind('_') + 1)); held != purse.end())
            held->second += amount;
    };
    for (const auto& [tid, amount] : State().AllEquipInfos.StackEquipInfos) count(tid, amount);
    for (const auto& [uid, piece] : State().AllEquipInfos.EquipInfos) count(piece->Tid, 1);
    // Only the team counts, so this sum also moves when another hero takes a place in it.
    for (const auto& hero : Team()) purse["experience"] += hero->CumulativeExp;
    return purse;
}
