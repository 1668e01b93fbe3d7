#pragma once

#include "combat/battle/CombatControllerBase.h"
#include "combat/units/AIUnit.h"
#include "engine/base/Random.h"
#include "engine/object/World.h"
#include "support/Play.h"
#include "support/TestLog.h"
#include "tables/heroes/CharacterRows.h"

#include <gmock/gmock.h>

#include <deque>

// A battle without a stage, HUD or camera, which knows its heroes.
class Arena : public CombatControllerBase {
public:
    Units Players() const override { return _heroes.Units(); }
    Units PlayerArray() const override { return Players(); }
    void AddPlayer(AIModule& hero) override;
    bool SetNewSelectModule(bool force) override;
    void UpdateFollowObjects() override;

private:
    UnitSet _heroes;
};

// The shipped heroes and monsters on a flat floor, with only the managers that a fight needs: there is no
// player and no screen. Chance is the same in every run.
//
//     AIUnit& noa = Spawn("CH_noa_01", {0, 0, 0});
//     AIUnit& goblin = Dummy("MN_kkaebi_01", {0, 0, 3});
//     EXPECT_TRUE(WaitFor([&] { return goblin.IsDead(); }, 60));
class ArenaTest : public testing::Test {
protected:
    static void SetUpTestSuite();
    void SetUp() override;

    // A unit that fights by itself. It faces along z.
    AIUnit& Spawn(const std::string& tid, glm::vec3 position = {}, int level = 1);
    // One that stands there, notices nobody and does only what it is told.
    AIUnit& Dummy(const std::string& tid, glm::vec3 position = {});
    // The hero that the player steers by hand.
    AIUnit& Played(const std::string& tid, glm::vec3 position = {});

    // Gives a unit stats that are easy to reckon with: 10,000 hit points, 1,000 attack, blows that always
    // land, and nothing else. `change` may alter the row that they come from.
    void GiveStats(AIModule& unit, const std::function<void(CharacterTableExtension&)>& change = {});
    // From now on the rules of PvP hold.
    static void MakePvp();

private:
    std::deque<CharacterTableExtension> _rows;  // they outlast the units

protected:
    World world;
    Ref<Arena> battle;
};
