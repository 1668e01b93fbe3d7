/*
 * Sets up a battle with just a floor, a few managers and an Arena that keeps the heroes in a set.
 * SetUp() opens the content first, then starts the managers, and begins the combat last. Spawn()
 * creates units from their table rows through those managers; Dummy() and Played() start from it
 * and change who controls the unit. GiveStats() swaps a unit's stats for ones built from a row
 * that the fixture keeps.
 */
#include "support/game/Arena.h"

#include "app/Registration.h"
#include "combat/battle/pvp/PvPController.h"
#include "core/Consts.h"
#include "core/GameManager.h"
#include "core/LocalizeManager.h"
#include "core/ResourceManager.h"
#include "core/audio/AudioManager.h"
#include "engine/base/Random.h"
#include "engine/object/Registration.h"
#include "engine/physics/BoxCollider.h"
#include "state/stats/RuntimeStat.h"
#include "support/game/ShippedContent.h"
#include "tables/TableManager.h"
#include "tables/heroes/CharacterTableCombiner.h"

namespace {

// Every manager exists and is initialized before the first one gets SettingDirect(). Within each
// pass they go in the order of the template arguments.
template <class... Manager>
void StartArenaManagers() {
    Object& managers = Object::Create("Managers");
    (managers.Add<Manager>().InitializeDirect(), ...);
    (managers.Get<Manager>()->SettingDirect(), ...);
}

}  // namespace

void Arena::AddPlayer(AIModule& hero) {
    // A hero that is in the set already keeps his index. A new one gets the last place: the first
    // hero 0, the second 1.
    if (!_heroes.Add(hero)) return;
    hero.SetIndex(static_cast<int>(Players().size()) - 1);
    hero.IsPlayerTeam = true;
}

// Picks the first living hero in the order of the set, and reports false when all are dead or
// there are none.
bool Arena::SetNewSelectModule(bool) {
    for (AIModule* hero : Players()) {
        if (hero->IsDead()) continue;
        SetSelectModule(hero);
        return true;
    }
    return false;
}

void Arena::UpdateFollowObjects() {
    if (!SelectModule()) return;
    for (AIModule* hero : Players()) SelectModule()->AddTeamMember(*hero, false);
    SelectModule()->SetAllFollowObjects();
}

void ArenaTest::SetUpTestSuite() {
    RegisterGame();
    REGISTER_COMPONENT(Arena, CombatControllerBase);
}

void ArenaTest::SetUp() {
    ASSERT_TRUE(OpenShippedContent());
    StartArenaManagers<ResourceManager, GameManager, TableManager, LocalizeManager, AudioManager>();
    Random::Seed(7);

    Object& floor = Object::Create("Floor");
    floor.SetLayer(Consts::Layer::Ground);
    floor.GetTransform().SetPosition({0, -0.5f, 0});
    // One unit high and centred at -0.5, so its upper side lies at height 0, where the units are
    // put.
    floor.Add<BoxCollider>().SetSize({400, 1, 400});

    battle = &Object::Create("Arena").Add<Arena>();
    battle->SetController(ControllerType::Mobile);
    battle->CombatStart();
}

AIUnit& ArenaTest::Spawn(const std::string& tid, glm::vec3 position, int level) {
    const auto* row = TableManager::Instance()->CharacterTableCombiner().GetData(tid);
    Object* object = row ? ResourceManager::Instance()->Create(row->prefab_name) : nullptr;
    // An unknown tid, a prefab that can't be created and one without an AIUnit all end here, so
    // callers always get a usable reference.
    if (!object || !object->Get<AIUnit>()) throw std::invalid_argument("there is no unit " + tid);
    AIUnit& unit = *object->Get<AIUnit>();
    unit.SetLevel(level);
    unit.SetTableKey(tid);
    unit.SetPosition(position);
    unit.Init();
    unit.Setting();
    return unit;
}

AIUnit& ArenaTest::Dummy(const std::string& tid, glm::vec3 position) {
    AIUnit& unit = Spawn(tid, position);
    unit.SetEnableDetect(false);
    unit.WaitCheck();
    unit.SetAiState(AiState::Hold);
    return unit;
}

AIUnit& ArenaTest::Played(const std::string& tid, glm::vec3 position) {
    AIUnit& hero = Spawn(tid, position);
    battle->SetAutoControllMode(AutoControllState::AutoOff);
    battle->SetSelectModule(&hero);
    return hero;
}

void ArenaTest::GiveStats(AIModule& unit, const std::function<void(CharacterTableExtension&)>& change) {
    // A deque doesn't move its elements when it grows at the end, so references to the rows of
    // earlier units stay valid.
    CharacterTableExtension& row = _rows.emplace_back();
    row.char_type = unit.CharType();
    row.hp = 10000;
    row.attack = 1000;
    row.mark_rate = 100;
    row.dp_max = 100;
    row.move_speed = 4;
    row.attack_speed = row.weight = 1;
    // Runs after the defaults, so it can override any of them, and before UpdateATTRIBUTE(), so
    // that call sees the altered row.
    if (change) change(row);
    row.UpdateATTRIBUTE();
    unit.SetRuntimeStat(std::make_shared<RuntimeStat>(1, row, &unit));
    // The maximum comes from the stats just set, so the unit starts with full health.
    unit.Stats().CurrentHp = unit.MaxHitPoint();
    unit.MoveSpeedUpdate();
}

void ArenaTest::MakePvp() { Object::Create("PvP").Add<PvPController>(); }
