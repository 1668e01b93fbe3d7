/*
 * Makes a spawner's monsters ahead of time and lets them loose on a trigger. CreatGenData turns
 * each entry into hidden monsters through Create, which gives them their place, their way of
 * moving and their strength for the stage. ActiveGenObject, which GenCollider calls when something
 * enters its volume, leads through Gen to LetLoose, at once or after a delay; ForceGen takes a
 * shorter way and can bring further sets. _areaObject remembers the monsters, but the battle
 * decides whose they are now, so most passes go through OwnMonsters.
 */
#include "combat/battle/script/EventControllerGenPrefab.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/script/EventController.h"
#include "combat/units/AIModule.h"
#include "combat/units/UnitHelpers.h"
#include "core/GameManager.h"
#include "engine/base/Log.h"
#include "engine/physics/Collider.h"
#include "state/GameInfoManager.h"
#include "tables/TableManager.h"
#include "tables/heroes/Character_Monster_Table.h"

namespace {

const Character_Monster_TableData* MonsterRowOf(const EventControllerGenData& entry) {
    return TableManager::Instance()->Character_Monster_Table().TryGetData(entry.TableKey);
}

}  // namespace

std::string EventControllerGenData::TemplateName() const {
    // A template named by the entry wins. With neither a name nor a row, the result is empty.
    const auto* row = PrefabName.empty() ? MonsterRowOf(*this) : nullptr;
    return row ? row->prefab_name : PrefabName;
}

ManualPointData EventControllerGenData::GetManualPoint(int index, glm::vec3 spawnerPosition) const {
    if (index < 0 || index >= std::ssize(ManualDatas)) return {.Static = false};
    ManualPointData point = ManualDatas[index];
    // Only the position is added, not the spawner's rotation: a local point (1, 0, 2) with the
    // spawner at (10, 0, 5) gives (11, 0, 7). The stored point stays as it is.
    if (PositionLocationType == ::PositionLocationType::Local) point.Point += spawnerPosition;
    return point;
}

void EventControllerGenData::SetPositionLocationType(::PositionLocationType type, glm::vec3 spawnerPosition) {
    // Setting the same type again must not shift the points a second time.
    if (std::exchange(PositionLocationType, type) == type) return;
    for (ManualPointData& point : ManualDatas)
        point.Point += type == ::PositionLocationType::World ? spawnerPosition : -spawnerPosition;
}

OrderedMap<int, AIModule*> EventControllerGenPrefab::AreaObject() const {
    OrderedMap<int, AIModule*> monsters;
    for (const auto& [id, monster] : _areaObject)
        if (monster) monsters.Add(id, monster);
    return monsters;
}

int EventControllerGenPrefab::CreatGenDataCount() const {
    int count = 0;
    // Leaves out entries that the battle can't supply or that have no row.
    for (const EventControllerGenData& entry : GenDataList)
        if (GameManager::CurrentBattle()->CanGetMonster(entry.TableKey) && MonsterRowOf(entry))
            count += entry.Count;
    return count;
}

void EventControllerGenPrefab::CreatGenData(bool forced) {
    // An endless spawner is exempt from the once-only rule: a further call makes another set,
    // which joins the waiting queues.
    if (_isCreated && !forced && !_useRegen) return;
    // Has to be empty before the pass, as FindUnused and ForceGen take its contents for the set
    // being made now.
    if (forced) _newObjects.clear();
    CombatControllerBase& battle = *GameManager::CurrentBattle();
    const Stage_TableData* stage = GameInfoManager::Instance()->GetCurrentStageData();
    battle.MonsterCreate = true;
    for (const EventControllerGenData& entry : GenDataList)
        for (int index = 0; index < entry.Count; ++index) Create(index, entry, stage, forced);
    battle.MonsterCreate = false;
    _isCreated = true;
}

// One of its own that is out of the pool and not in use. Those of other spawners still wait for their turn.
AIModule* EventControllerGenPrefab::FindUnused(const std::string& tableKey) const {
    const CombatControllerBase& battle = *GameManager::CurrentBattle();
    // Monsters placed earlier in the same pass are idle as well. Without the check of _newObjects,
    // two places of one kind would get the same monster.
    for (const auto& [id, monster] : _areaObject)
        if (monster && !monster->Active() && !_newObjects.Contains(id) && monster->TableKey() == tableKey &&
            battle.SpawnerOf(*monster) == this)
            return monster;
    return nullptr;
}

void EventControllerGenPrefab::Create(int index, const EventControllerGenData& entry,
                                      const Stage_TableData* stage, bool forced) {
    if (!MonsterRowOf(entry))
        return Log::Error("The spawner \"{}\" names no monster with \"{}\"", Name(), entry.TableKey);
    auto* area = Get<GenArea>();
    // By default the monster stands where the spawner's area says, turned like the spawner, and
    // roams. A manual point replaces all three values.
    ManualPointData place{area ? area->GetValue() : glm::vec3(0), GetTransform().EulerAngles(), false};
    if (entry.UseManualPoint) place = entry.GetManualPoint(index, GetTransform().Position());

    // Only a forced pass reuses idle monsters. With a Count of 3 and one idle, it takes that one
    // and asks the battle for two more.
    AIModule* monster = forced ? FindUnused(entry.TableKey) : nullptr;
    const bool isNew = !monster;
    if (isNew) monster = GameManager::CurrentBattle()->GetMonsterEventController(entry, *this, false);
    if (!monster) return;

    monster->SetTableKey(entry.TableKey);
    // Before the lobby, that is in the prologue, a template may make its monster immortal.
    if (GameInfoManager::Instance()->EnteredLobby) monster->NeverDie = false;
    SetMovement(*monster, entry, place.Static);
    Utils::InitForStage(*monster, stage);
    monster->PerfectDefenseEnable();
    monster->OnEndCreateGenData();
    monster->SetActiveInBattle(false);
    monster->SetPosition(place.Point);
    monster->SetRotation(Euler(place.Rotation));
    // ActiveGenMonster ignores monsters without this mark.
    monster->NeedGen = true;

    const int id = monster->GetObject().Id();
    _areaObject.Add(id, monster);
    if (forced) _newObjects.Add(id, monster);
    if (_useRegen) PrepareForRegen(*monster);
    // A reused monster is already in the count; adding it again would keep RemovePrefab from
    // reaching zero.
    if (isNew) ++_unitCount;
}

void EventControllerGenPrefab::SetMovement(AIModule& monster, const EventControllerGenData& entry,
                                           bool isStatic) const {
    // A way without points counts as no way, so the choice falls through: the entry's own way, its
    // own area, the spawner's way and last the spawner's area.
    const auto hasPoints = [](const ManualPoint* way) { return way && !way->CustomPoint.empty(); };
    if (isStatic)
        monster.InitData();
    else if (entry.UseCustomNav && hasPoints(entry.NavWayPoint))
        monster.InitData(entry.NavWayPoint.Get());
    else if (entry.UseCustomNav && entry.NavGenArea)
        monster.InitData(entry.NavGenArea.Get());
    else if (hasPoints(_baseWayPoint))
        monster.InitData(_baseWayPoint.Get());
    else
        monster.InitData(Get<GenArea>());
}

void EventControllerGenPrefab::ActiveGenObject() {
    SetActive(true);
    if (WaitGenTime > 0)
        StartRoutine(WaitGen());
    else
        Gen();
    // The script hears of the spawner at once, even when WaitGenTime holds the monsters back.
    if (EventController* script = GameManager::CurrentBattle()->EventController())
        script->SetGenPrefab(*this);
}

Routine EventControllerGenPrefab::WaitGen() {
    co_await Seconds(WaitGenTime);
    Gen();
}

void EventControllerGenPrefab::Gen() {
    // Nothing is made up front here; StartRegen draws on the queues that CreatGenData filled at
    // the set-up.
    if (_useRegen) return StartRegen();
    // Does nothing if the set-up has already made the monsters.
    CreatGenData(false);
    for (AIModule* monster : OwnMonsters()) ActiveGenMonster(monster);
}

// A monster that has been back in the pool may be another spawner's by now.
std::vector<AIModule*> EventControllerGenPrefab::OwnMonsters() const {
    // A new list, so callers can loop over it even if their calls change _areaObject.
    std::vector<AIModule*> own;
    for (const auto& [id, monster] : _areaObject)
        if (monster && GameManager::CurrentBattle()->SpawnerOf(*monster) == this) own.push_back(monster);
    return own;
}

void EventControllerGenPrefab::ActiveGenMonster(AIModule* monster) {
    if (!monster || !monster->NeedGen) return;
    LetLoose(*monster);
    // Counts only monsters that come this way; those of ForceGen aren't included.
    ++_genCount;
}

void EventControllerGenPrefab::LetLoose(AIModule& monster) const {
    if (EventController* script = GameManager::CurrentBattle()->EventController())
        script->OnGenObjectEvent(&monster);
    monster.OnGen(GetObject().Id());
    monster.GenObjectFSMControll(_fsmStart);
    monster.OnPreCoolTimeEventActive();
}

void EventControllerGenPrefab::ForceGen() {
    // The first call uses the monsters of the set-up. Later calls make a forced pass and release
    // only its set, so that monsters already fighting aren't started again.
    const bool isFirst = _forceGenCount++ == 0;
    CreatGenData(!isFirst);
    for (AIModule* monster : OwnMonsters())
        if (isFirst || _newObjects.Contains(monster->GetObject().Id())) LetLoose(*monster);
}

void EventControllerGenPrefab::OnDetectAll(AIModule* target, const AIModule* detector) {
    // The detector, hidden monsters and those that have already detected someone are left out. The
    // target must not be null.
    for (AIModule* monster : OwnMonsters())
        if (monster != detector && monster->isActive() && !monster->IsFirstDetect)
            monster->DetectionObject(*target);
}

void EventControllerGenPrefab::CustomEvent() {
    // Hidden monsters are reached too.
    for (AIModule* monster : OwnMonsters()) monster->ForceOnEnable();
}

void EventControllerGenPrefab::RemovePrefab() {
    // With three monsters made, the third call shows the linked spawner. A further set raises the
    // count and so puts that off.
    if (--_unitCount == 0 && lintEventControllerGenPrefab) lintEventControllerGenPrefab->SetActive(true);
}

void GenCollider::OnStarted() {
    // A trigger reports what enters it instead of blocking the way.
    if (auto* volume = Get<Collider>()) volume->SetTrigger(true);
}

void GenCollider::OnTriggerEntered(Collider&) {
    auto* spawner = GetInParent<EventControllerGenPrefab>();
    if (!spawner || !ActiveSelf()) return;
    // Hidden before the spawner starts, so that a second entry fails the check above and the
    // monsters come only once.
    SetActive(false);
    spawner->ActiveGenObject();
}
