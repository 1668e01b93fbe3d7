/*
 * Sets up battles for tests and plays them by letting frames pass. UseTeam puts heroes into the
 * organization state, Enter or Open loads a scene, and WaitForBeginning watches the new battle's
 * controller until play has begun. Enter reads the selected team for its request, so a team must
 * be chosen first. Battle and the helpers built on it dereference the current battle and therefore
 * need a loaded scene.
 */
#include "support/game/StageTest.h"

#include "core/GameManager.h"
#include "core/ResourceManager.h"
#include "engine/base/Random.h"
#include "state/account/AccountInfo.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/OrganizationInfo.h"
#include "support/game/StorySkipper.h"
#include "ui/SceneManager.h"

void StageTest::SetUp() {
    SignedInTest::SetUp();
    State().AccountInfo.PrograssIndex = AccountInfo::PrologueStep::End;
    State().EnteredLobby = true;
    UseTeam({"CH_noa_01", "CH_canna_01", "CH_shion_01"}, 5);
    // Seeded last, so that nothing drawn during sign-in shifts the numbers a test gets.
    Random::Seed(1);
}

void StageTest::UseTeam(const std::vector<std::string>& heroTids, int level, PlayType type) {
    const auto team = std::make_shared<SarnTeamData>();
    team->TeamType = type;
    // An empty id keeps its place: {"a", "", "b"} fills slots 0 and 2.
    for (std::size_t slot = 0; slot < heroTids.size(); ++slot)
        if (!heroTids[slot].empty())
            team->SarnInfos.at(slot) =
                std::make_shared<SarnInfo>(heroTids[slot], level, CHARACTER_USE_TYPE::None);
    State().OrganizationInfo.SelectedTeam = team;
}

bool StageTest::Enter(const std::string& stageTid) {
    // The server knows only the heroes that the player owns.
    std::vector<std::string> team;
    // Compares the objects, not the ids: heroes built by UseTeam are separate objects, so they are
    // left out even when the player owns the same Tid.
    for (const auto& hero : State().OrganizationInfo.GetTeam()->SarnInfos)
        if (hero && hero == State().CharacterInfo.GetSarn(hero->Tid)) team.push_back(hero->Tid);
    if (team.empty()) team.push_back(State().CharacterInfo.GetSarn()->Tid);
    State().OnEnterDungeon(stageTid, [&] { Session().RequestStageEnter(stageTid, team); });
    return WaitForBeginning();
}

bool StageTest::Open(const std::string& sceneName) {
    SceneManager::Instance()->LoadCombatScene(sceneName);
    return WaitForBeginning();
}

bool StageTest::WaitForBeginning() {
    // The battle current at the call does not count, so a second stage in one test waits for its
    // own controller.
    const Ref<CombatControllerBase> before = GameManager::CurrentBattle();
    const auto isHeldBy = [&](ControllType holder) {
        const CombatControllerBase* battle = GameManager::CurrentBattle();
        return battle && battle != before && battle->UseController() == holder;
    };
    // Both waits are needed: before the new battle exists isHeldBy is false as well, so the second
    // alone would pass at once.
    if (!WaitFor([&] { return isHeldBy(ControllType::StageEnter); })) return false;
    if (!WaitFor([&] { return !isHeldBy(ControllType::StageEnter); })) return false;
    Frames(1);
    return StorySkipper::WaitForOpening();
}

std::optional<ResultType> StageTest::PlayToTheEnd(float longestSeconds) {
    // Settle comes before the result is read, so that the requests made at the end are answered.
    if (!WaitFor([] { return Battle().IsEndStage; }, longestSeconds)) return std::nullopt;
    Settle();
    return Script().Result();
}

CombatController& StageTest::Battle() {
    return dynamic_cast<CombatController&>(*GameManager::CurrentBattle());
}

std::vector<AIModule*> StageTest::LiveMonsters() {
    std::vector<AIModule*> monsters = Battle().Monsters();
    std::erase_if(monsters, [](const AIModule* monster) { return !monster->isActive(); });
    return monsters;
}

AIModule& StageTest::BringMonster(const std::string& tid, glm::vec3 offset, int level) {
    AIModule& monster = *ResourceManager::Instance()->Create("FAB_" + tid)->Get<AIModule>();
    // A hero at (2, 0, 3) and an offset of (5, 0, 0) give (7, 0, 3).
    monster.SetPosition(Battle().SelectModule()->Position() + offset);
    monster.SetLevel(level);
    monster.Init();
    monster.Setting();
    return monster;
}

void StageTest::Kill(AIModule& unit) {
    unit.SetCurrentHitPoint(0);
    unit.Death();
}

std::string StageTest::Situation() {
    // Script() dereferences the event controller, hence the test for battles that have none.
    std::string text = fmt::format("controls: {}, tasks: {}\n", NameOf(Battle().UseController()),
                                   Battle().EventController() ? Script().TaskGroup() : "none");
    for (const auto& units : {Battle().PlayerArray(), LiveMonsters()}) {
        for (const AIModule* unit : units) {
            const glm::vec3 place = unit->Position();
            const AIModule* target = unit->MainTarget();
            text += fmt::format("  {}{} at {:.1f} {:.1f} {:.1f}, {:.0f} hp, {} {} {}, after {}\n",
                                unit->TableKey(), unit->Active() ? "" : " (off the field)", place.x, place.y,
                                place.z, unit->CurrentHitPoint(), NameOf(unit->GetAiState()),
                                NameOf(unit->GetCharacterState()), NameOf(unit->GetHitState()),
                                target ? target->TableKey() : "nobody");
        }
    }
    return text;
}
