/*
 * Keeps the field filled on an endless road: when a monster of this spawner dies, another is drawn
 * from a shuffled bag of the floor's kinds. StartInfinityData fills the bag and plans ahead,
 * StartRegen puts the first set out, and from then on a death runs from Regen through GetRegenData
 * and ActiveRegen to a waiting monster. Three routines spread the costly work over time, for
 * coming kinds, missing replacements and leaving kinds. They share the queues in _waves, so
 * CheckDestory has to run after StartInfinityData, whose bag and spared kinds it reads.
 */
#include "combat/battle/script/EventControllerGenPrefab.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/script/EventController.h"
#include "combat/units/AIModule.h"
#include "combat/units/UnitHelpers.h"
#include "core/GameManager.h"
#include "core/RandomHelpers.h"
#include "state/GameInfoManager.h"
#include "tables/TableManager.h"
#include "tables/battle/Infinity_Road_Table.h"

#include <algorithm>

namespace {

constexpr int CopiesForAPlace = 2;  // the second waits to replace the first
// 60 places of two copies each, so the set-up plans 120 monsters at most.
constexpr std::size_t MostPlaces = 120 / CopiesForAPlace;
constexpr float SecondsBetweenCreations = 0.1f;

const Infinity_Road_Table& Road() { return TableManager::Instance()->Infinity_Road_Table(); }

// Each kind as often as it is on the field at a time.
std::vector<std::string> PlacesOf(const InfinityMonsterData& monsters) {
    // Tids A, "", B with Counts 2, 5, 1 give A, A, B. Counts needs an element for each named kind,
    // and a negative one counts as none.
    std::vector<std::string> kinds;
    for (std::size_t i = 0; i < monsters.Tids.size(); ++i)
        if (!monsters.Tids[i].empty())
            kinds.insert(kinds.end(), static_cast<std::size_t>(std::max(monsters.Counts[i], 0)),
                         monsters.Tids[i]);
    return kinds;
}

template <class T>
T TakeFront(std::deque<T>& queue) {
    // Moved out first, as pop_front destroys the element. The queue must not be empty.
    T front = std::move(queue.front());
    queue.pop_front();
    return front;
}

}  // namespace

void EventControllerGenPrefab::SetupInfinityData(const std::string& infinityTid) {
    GenDataList.clear();
    _waves.extraKinds.clear();
    // A kind with three places gets three entries, so six monsters. Places beyond the limit get no
    // entry here, but they still go into the bag below.
    for (const std::string& kind : PlacesOf(Road().GetMonsterData(infinityTid)))
        if (GenDataList.size() < MostPlaces)
            GenDataList.push_back({.TableKey = kind, .Count = CopiesForAPlace});
    StartInfinityData(infinityTid);
}

void EventControllerGenPrefab::StartInfinityData(const std::string& infinityTid) {
    const Infinity_Road_TableData* floor = Road().TryGetData(infinityTid);
    // An unknown floor changes nothing: the bag and the kill counts of the floor before stay in
    // force.
    if (!floor) return;
    _waves.floorTid = infinityTid;
    // The kinds are added and not replaced, so survivors of an earlier group still count when they
    // die.
    for (const auto& [kind, count] : Road().GetCachData(floor->group_id)) _waves.metKinds.Add(kind);
    UpdateSpawnDatas(*floor);

    const InfinityMonsterData monsters = Road().GetMonsterData(infinityTid);
    _waves.bag = PlacesOf(monsters);
    // All copies of the certain kind go and one comes back at the front. Places A, C, A, C with C
    // certain give C, A, A. Drawing starts at 0, so C is also the first replacement, unless one is
    // out already.
    std::erase(_waves.bag, monsters.CertainlyTid);
    ExtensionMethod::Shuffle(_waves.bag);
    if (!monsters.CertainlyTid.empty()) _waves.bag.insert(_waves.bag.begin(), monsters.CertainlyTid);
    _waves.nextDraw = 0;

    EventController* script = GameManager::CurrentBattle()->EventController();
    if (!script) return;
    script->ClearKillDict();
    // With a certain kind, task 0 counts its deaths and task 1 those of all met kinds. Without
    // one, task 0 is the general count.
    int task = 0;
    if (!monsters.CertainlyTid.empty()) script->UpdateKillDict(task++, {monsters.CertainlyTid});
    script->UpdateKillDict(task, {_waves.metKinds.begin(), _waves.metKinds.end()});
}

// Plans to make the kinds that later floors bring; the further off they are, the more slowly.
void EventControllerGenPrefab::UpdateSpawnDatas(const Infinity_Road_TableData& floor) {
    _waves.caching.Stop();
    if (floor.next_tid.empty()) return;
    const auto plan = [this](const InfinityMonsterData& monsters, int floorsAhead) {
        _waves.comingKinds.clear();
        for (const std::string& kind : PlacesOf(monsters))
            if (!GameManager::CurrentBattle()->CanGetMonster(kind)) _waves.comingKinds.push_back(kind);
        // A copy, since CachRoutine empties comingKinds while CheckDestory still has to know which
        // kinds to keep.
        _waves.sparedKinds.assign(_waves.comingKinds.begin(), _waves.comingKinds.end());
        _waves.cachingDelay = SecondsBetweenCreations * static_cast<float>(std::max(floorsAhead, 1));
    };
    // The next floor goes first. Only if it needs nothing new is the next change of kinds planned:
    // with infinity_index 3 and a change at 8, that is 5 floors ahead and 0.5 seconds between
    // creations.
    plan(Road().GetMonsterData(floor.next_tid), 1);
    const int change = Road().GetNextSpawnIndex(floor.tid);
    if (const auto* later = Road().GetNextSpawnDatas(change);
        later && change > 0 && _waves.comingKinds.empty())
        plan(*later, change - floor.infinity_index);
    _waves.caching.Restart(*this, CachRoutine());
}

Routine EventControllerGenPrefab::CachRoutine() {
    // The battle's set-up goes first.
    co_await NextFrame();
    // The queue outlives the routine, so a restart goes on with the kinds that are left.
    while (!_waves.comingKinds.empty()) {
        CreateOne(TakeFront(_waves.comingKinds));
        co_await Seconds(_waves.cachingDelay);
    }
}

void EventControllerGenPrefab::CreateOne(const std::string& kind) {
    const EventControllerGenData entry{.TableKey = kind};
    CombatControllerBase& battle = *GameManager::CurrentBattle();
    // The kind has to be known to the battle before Create asks for a monster of it. With
    // _useRegen set, Create also puts the monster into the waiting queue, where DequeueRegen finds
    // it.
    if (!battle.CanGetMonster(kind)) battle.AddCachMonster(kind, entry.TemplateName());
    Create(0, entry, GameInfoManager::Instance()->GetCurrentStageData(), false);
}

void EventControllerGenPrefab::PrepareForRegen(AIModule& monster) {
    monster.SetDeathData(1, 0.15f, 1);
    _waves.waiting[monster.TableKey()].emplace_back(&monster);
    // It may have been another spawner's before.
    monster.OnDeathEvent.RemoveAll(this);
    monster.OnDeathEvent.Add(this, &EventControllerGenPrefab::Regen);
}

void EventControllerGenPrefab::StartRegen() {
    // Loops over a copy, because ActiveRegen may draw and so reshuffle the bag, which would repeat
    // some places and skip others.
    for (const std::string& kind : std::vector(_waves.bag)) ActiveRegen(kind);
    _waves.caching.Restart(*this, CachRoutine());
    _waves.replacing.Restart(*this, RegenRoutine());
}

std::string EventControllerGenPrefab::GetRegenData() {
    // A copy, as the shuffle below moves the bag's elements. The bag must not be empty.
    std::string kind = _waves.bag[_waves.nextDraw];
    if (++_waves.nextDraw == _waves.bag.size()) {
        ExtensionMethod::Shuffle(_waves.bag);
        _waves.nextDraw = 0;
    }
    // The certain kind is passed over while one is out. It is in the bag once, so drawing again
    // soon finds another kind; the size check ends the recursion when it is the only one.
    const bool isOneEnough = kind == Road().GetMonsterData(_waves.floorTid).CertainlyTid;
    return isOneEnough && IsOut(kind) && _waves.bag.size() > 1 ? GetRegenData() : kind;
}

bool EventControllerGenPrefab::IsOut(const std::string& kind) const {
    // An ordered replacement counts as out too, or a second one could be ordered before the first
    // is made.
    return std::ranges::count(_waves.extraKinds, kind) > 0 ||
           std::ranges::any_of(_areaObject, [&](const auto& entry) {
               const AIModule* monster = entry.second;
               return monster && monster->TableKey() == kind && monster->isActive() && !monster->IsDead();
           });
}

void EventControllerGenPrefab::Regen(AIModule& monster) {
    const CombatControllerBase& battle = *GameManager::CurrentBattle();
    if (battle.SpawnerOf(monster) != this) return;
    // CheckDestory queues only idle monsters; one of a leaving kind that was still fighting is
    // queued here, at its death.
    AddDeleteObj(monster);
    const bool isOver = battle.EventController() && battle.EventController()->IsEnd;
    if (!_waves.bag.empty() && !isOver) ActiveRegen(GetRegenData());
}

bool EventControllerGenPrefab::DequeueRegen(const std::string& kind) {
    for (auto& waiting = _waves.waiting[kind]; !waiting.empty();) {
        AIModule* monster = TakeFront(waiting);
        // A waiting monster may have been destroyed by RemoveMonster, which leaves an empty
        // reference in the queue.
        if (!monster) continue;
        // It may have been made on a lower floor.
        Utils::InitForStage(*monster, GameInfoManager::Instance()->GetCurrentStageData());
        ActiveGenMonster(monster);
        return true;
    }
    return false;
}

// When none of the kind waits, the next of the bag comes: from the pool at once, or newly made a little
// later.
void EventControllerGenPrefab::ActiveRegen(const std::string& wanted) {
    if (DequeueRegen(wanted)) return;
    // The certain kind is never swapped for another. Otherwise, with A wanted and none waiting,
    // the draw may give B, which then comes from the queue, from the pool or through RegenRoutine.
    const std::string kind =
        wanted == Road().GetMonsterData(_waves.floorTid).CertainlyTid ? wanted : GetRegenData();
    if (GameManager::CurrentBattle()->CombatPool().UnitCashPool.IsExistCach(kind)) CreateOne(kind);
    if (!DequeueRegen(kind)) _waves.extraKinds.push_back(kind);
}

Routine EventControllerGenPrefab::RegenRoutine() {
    for (;;) {
        co_await Until([this] { return !_waves.extraKinds.empty(); });
        // There is no wait between taking the kind off the queue and letting its monster out, so
        // IsOut doesn't miss it in between.
        const std::string kind = TakeFront(_waves.extraKinds);
        CreateOne(kind);
        DequeueRegen(kind);
        co_await Seconds(SecondsBetweenCreations);
    }
}

void EventControllerGenPrefab::CheckDestory() {
    if (!Road().IsChangeSpawn(_waves.floorTid)) return;
    _waves.leavingKinds.clear();
    for (const auto& [id, monster] : AreaObject()) {
        const std::string& kind = monster->TableKey();
        // With A and B in the bag and C spared, an idle D is queued for removal, while a D on the
        // field fights on until it dies.
        if (std::ranges::count(_waves.bag, kind) || std::ranges::count(_waves.sparedKinds, kind)) continue;
        _waves.leavingKinds.Add(kind);
        if (!monster->isActive()) AddDeleteObj(*monster);
    }
    _waves.destroying.Restart(*this, DestroyRoutine());
}

void EventControllerGenPrefab::AddDeleteObj(AIModule& monster) {
    if (_waves.leavingKinds.Contains(monster.TableKey()) &&
        !std::ranges::count(_waves.leaving, &monster, &Ref<AIModule>::Get))
        _waves.leaving.emplace_back(&monster);
}

// A hidden monster is back in the pool, or has never come out.
Routine EventControllerGenPrefab::DestroyRoutine() {
    for (auto& leaving = _waves.leaving;;) {
        // Only the front is watched, so a monster that is still shown holds up those behind it. An
        // empty reference also ends the wait and is dropped below.
        co_await Until(
            [&] { return !leaving.empty() && (!leaving.front() || !leaving.front()->ActiveSelf()); });
        AIModule* monster = TakeFront(leaving);
        if (!monster) continue;
        RemoveMonster(*monster);
        co_await Seconds(SecondsBetweenCreations);
    }
}

void EventControllerGenPrefab::RemoveMonster(AIModule& monster) {
    CombatControllerBase& battle = *GameManager::CurrentBattle();
    // This spawner forgets the monster in any case. If another spawner holds it by now, it isn't
    // destroyed.
    _areaObject.Remove(monster.GetObject().Id());
    const EventControllerGenPrefab* holder = battle.SpawnerOf(monster);
    if (holder && holder != this) return;
    if (holder) battle.RemoveMonster(monster);
    battle.CombatPool().UnitCashPool.RemovePool(monster.TableKey());
    // Heroes drop it from their aggro while it still exists; the destruction has to stay last.
    for (AIModule* hero : battle.Players()) hero->RemoveAggroValues(monster);
    monster.GetObject().DestroyNow();
}
