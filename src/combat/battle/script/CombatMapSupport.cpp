/*
 * Takes a map from its scripts to its last area. On creation the script groups are hidden; then
 * Display, at once or after an extra scene has loaded, finds the difficulty, shows the matching
 * script and builds the paths. CombatControllerInit tells the exit portals their areas and shows
 * the first. From there on PortalOpen fades an exit in and arms its trigger, the hero's touch
 * calls Active, and that swaps the areas and moves the team behind a dark screen. _selectIndex
 * records which area the team is in, and the start positions depend on it.
 */
#include "combat/battle/script/CombatMapSupport.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/script/EventController.h"
#include "combat/battle/script/GlobalEvent.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "core/ManagerLoader.h"
#include "core/ResourceManager.h"
#include "engine/base/Log.h"
#include "engine/navigation/NavMesh.h"
#include "engine/physics/Collider.h"
#include "engine/render/Drawing.h"
#include "engine/render/Light.h"
#include "engine/render/Renderer.h"
#include "engine/render/Volume.h"
#include "state/GameInfoManager.h"
#include "tables/TableManager.h"
#include "tables/battle/Stage_Table.h"
#include "ui/UIManager.h"
#include "ui/screens/FadeController.h"

void CombatMapPortal::Init(CombatMapSupport& map, int index) {
    _combatMapSupport = &map;
    _index = index;
    ColliderSetActive(false);
}

void CombatMapPortal::ColliderSetActive(bool active) const {
    if (auto* trigger = Get<Collider>()) trigger->SetEnabled(active);
}

const Transform* CombatMapPortal::PointAt(int point) const {
    if (point < 0 || point >= std::ssize(_point)) return nullptr;
    const Object* place = _point[point];
    return place ? &place->GetTransform() : nullptr;
}

glm::vec3 CombatMapPortal::Position(int point) const {
    return PointAt(point) ? PointAt(point)->Position() : glm::vec3(0);
}

glm::quat CombatMapPortal::Rotation(int point) const {
    // GLM takes w first, so this is the rotation that turns nothing.
    return PointAt(point) ? PointAt(point)->Rotation() : glm::quat(1, 0, 0, 0);
}

// Nobody but the hero whom the player drives: with him on the other side, the script would wait in vain.
void CombatMapPortal::OnTriggerEntered(Collider& other) {
    const AIModule* hero = GameManager::CurrentBattle()->SelectModule();
    if (_mapPortalType != MapPortalType::Next || !_combatMapSupport || !hero ||
        &hero->GetObject() != &other.GetObject())
        return;
    _combatMapSupport->Active(_index);
    ColliderSetActive(false);
}

void CombatMapData::SetActive(bool active) const {
    if (Area) Area->SetActive(active);
    ShowPortals(active && DisplayPortal);
}

void CombatMapData::ShowPortals(bool shown) const {
    for (CombatMapPortal* portal : {PreCombatMapPortal.Get(), NextCombatMapPortal.Get()})
        if (portal) portal->SetActive(shown);
}

void CombatMapSupport::OnCreated() {
    for (EventController* script : World::Current().FindComponents<EventController>(true)) {
        _defaultParents.emplace_back(script);
        Object* group = script->GetObject().Parent();
        if (!group) continue;
        // "Script_hard" gives "hard". Without an underscore rfind returns npos, which plus 1 is 0,
        // so the whole name is tried. A script whose ending is no difficulty stays in
        // _defaultParents and can still serve as the fallback.
        const std::string ending = group->Name().substr(group->Name().rfind('_') + 1);
        if (const auto difficulty = ParseNameOrNumber<Consts::LEVEL_DIFFICULTY>(ending))
            _parents.Add(*difficulty, script);
        group->SetActive(false);
    }
    if (_loadLightMapScene.empty())
        Display();
    else
        StartRoutine(AddSceneLoad());
}

void CombatMapSupport::OnDestroyed() {
    if (_profile && ResourceManager::IsInstance()) ResourceManager::Instance()->ReleaseAsset(_profile.get());
    Drawing::Current().surroundings.fog = _saveFog;
    // A stage that is left on the way to its next area must not leave the screen black.
    if (FadeController* fade = UIManager::IsInstance() ? UIManager::Instance()->FadeController() : nullptr)
        if (_isSwitching) fade->StartFade(0, 0);
}

Routine CombatMapSupport::AddSceneLoad() {
    World& world = World::Current();
    std::vector<Ref<GlobalEvent>> held;
    for (GlobalEvent* event : world.FindComponents<GlobalEvent>()) {
        // Events that were already disabled are not held, so they stay disabled when the others
        // are turned on again.
        if (event->Enabled()) held.emplace_back(event);
        event->SetEnabled(false);
    }
    const auto load = world.LoadScene(_loadLightMapScene, SceneMode::Additive);
    co_await Until([&] { return load->Done(); });

    if (const Scene* scene = world.FindScene(_loadLightMapScene); scene && !_combatMapDatas.empty())
        for (Object* root : scene->Roots())
            if (root->Name() == "Map_00") _combatMapDatas.front().Area = root;
    Display();
    GameManager::CurrentBattle()->CustomInit();
    for (GlobalEvent* event : held)
        if (event) event->SetEnabled(true);
}

void CombatMapSupport::Display() {
    const auto lights = World::Current().FindComponents<Light>();
    // The lights are gathered here, not on creation, so those of the loaded scene can be among
    // them.
    _lights.assign(lights.begin(), lights.end());
    FindStage();
    ShowScript();
    SetUpVolumes();
    // Only now is all the ground there.
    if (auto* paths = World::Current().FindComponent<NavMesh>()) paths->Build();
}

// A scene that was opened directly plays its own stage, at the difficulty that the map names.
void CombatMapSupport::FindStage() {
    if (!GameInfoManager::IsInstance()) return;
    GameInfoManager& player = *GameInfoManager::Instance();
    if (player.EnterStageTid.empty()) {
        const Stage_Table& stages = TableManager::Instance()->Stage_Table();
        const std::string& scene = World::Current().ActiveScene().Name();
        // "Forest_LightMap" is looked up as "Forest"; a name without that ending stays whole. The
        // row found may be of another difficulty, so the same stage is sought again at the map's
        // own, and the first row is kept if there is none.
        if (const auto* named = stages.GetDataBySceneName(scene.substr(0, scene.find("_LightMap")))) {
            const auto* stage = stages.GetData(named->theme_id, named->stage_id, _levelDifficulty);
            player.EnterStageTid = (stage ? stage : named)->tid;
        }
    }
    const ManagerLoader* loader = ManagerLoader::Instance();
    // Under CombatLoad the map's own difficulty stands; otherwise the stage's replaces it, or
    // normal if there is no stage.
    if (loader && loader->_managerLoadType == ManagerLoadType::CombatLoad) return;
    const Stage_TableData* stage = player.GetCurrentStageData();
    _levelDifficulty = stage ? stage->level_difficulty : Consts::LEVEL_DIFFICULTY::normal;
}

void CombatMapSupport::ShowScript() {
    // With no script for the difficulty, the first one found is used. Its first child replaces the
    // start point that the map data had for area 0, so the team starts there and not at a portal.
    const EventController* script = _parents.Get(_levelDifficulty);
    if (!script && !_defaultParents.empty()) script = _defaultParents.front();
    if (!script) return;
    const Object& nodes = script->GetObject();
    if (!nodes.Children().empty() && !_combatMapDatas.empty())
        _combatMapDatas.front().StartPoint = nodes.Children().front();
    if (nodes.Parent()) nodes.Parent()->SetActive(true);
}

// All maps have the same post-processing, whatever their scenes say.
void CombatMapSupport::SetUpVolumes() {
    constexpr const char* ProfileKey = "GlobalVolumeProfile";
    auto volumes = World::Current().FindComponents<Volume>(true);
    if (volumes.empty()) volumes.push_back(&GetObject().Add<Volume>());
    for (Volume* volume : volumes) {
        volume->SetEnabled(true);
        // A volume that has the profile already is left alone, so the asset is loaded at the first
        // need and then shared. OnDestroyed releases it.
        if (volume->sharedProfile.Key() == ProfileKey) continue;
        if (!_profile) _profile = ResourceManager::Instance()->LoadAsset<VolumeProfile>(ProfileKey);
        volume->sharedProfile = _profile;
    }
}

void CombatMapSupport::SettingShadow() const {
    for (Light* light : _lights) {
        if (!light) continue;  // one of a flash that is over
        if (light->kind != LightKind::Directional) continue;
        for (AIModule* unit : World::Current().FindComponents<AIModule>(true))
            unit->UseShadow(GameManager::Instance()->UseShadow());
        light->shadows = true;
    }
}

const CombatMapData& CombatMapSupport::GetSelectCombatMapData() const {
    static const CombatMapData nowhere;
    return _selectIndex < _combatMapDatas.size() ? _combatMapDatas[_selectIndex] : nowhere;
}

void CombatMapSupport::CombatControllerInit() {
    for (int index = 0; const CombatMapData& area : _combatMapDatas) {
        if (area.NextCombatMapPortal) area.NextCombatMapPortal->Init(*this, index);
        if (index++ > 0) area.SetActive(false);
    }
    ShowArea(0);
}

// No portal shows until the script opens one.
void CombatMapSupport::ShowArea(std::size_t index) {
    _selectIndex = index;
    GameManager::CurrentBattle()->UpdateBaseAngle(GetSelectCombatMapData().Angle);
    GetSelectCombatMapData().SetActive(true);
    // This has to follow SetActive, which shows the portals of an area with DisplayPortal set.
    for (const CombatMapData& area : _combatMapDatas) area.ShowPortals(false);
}

glm::vec3 CombatMapSupport::GetStartPosition(int slot) const {
    // The four places form a diamond, 1.5 deep and wide, laid along the world's axes whatever way
    // the start point faces. With a start point at (10, 0, 5), slot 1 stands at (10.75, 0, 5.75);
    // slots outside 1 to 3 take the point itself.
    constexpr glm::vec3 places[] = {{0, 0, 0}, {0.75f, 0, 0.75f}, {0, 0, 1.5f}, {-0.75f, 0, 0.75f}};
    const CombatMapData& area = GetSelectCombatMapData();
    if (area.StartPoint)
        return area.StartPoint->GetTransform().Position() + places[slot > 0 && slot < 4 ? slot : 0];
    return area.PreCombatMapPortal ? area.PreCombatMapPortal->Position(slot) : glm::vec3(0);
}

glm::quat CombatMapSupport::GetStartRotation(int slot) const {
    const CombatMapData& area = GetSelectCombatMapData();
    if (area.StartPoint) return area.StartPoint->GetTransform().Rotation();
    return area.PreCombatMapPortal ? area.PreCombatMapPortal->Rotation(slot) : glm::quat(1, 0, 0, 0);
}

void CombatMapSupport::PortalOpen(const std::string& key) {
    const int* index = _combatMapDataDic.Find(key);
    // An unknown key, an index outside the list and an area without an exit all end in the error
    // below. NextTask follows in each case, so a wrong key doesn't hold up the script.
    const bool isKnown = index && *index >= 0 && *index < std::ssize(_combatMapDatas);
    CombatMapPortal* portal = isKnown ? _combatMapDatas[*index].NextCombatMapPortal.Get() : nullptr;
    if (portal)
        StartRoutine(NextPortalEnableRoutine(portal));
    else
        Log::Error("The map has no portal \"{}\"", key);
    GameManager::CurrentBattle()->EventController()->NextTask();
}

Routine CombatMapSupport::NextPortalEnableRoutine(Ref<CombatMapPortal> portal) {
    const auto show = [&](float alpha) {
        for (Renderer* part : portal->GetObject().GetAllInChildren<Renderer>())
            part->OwnMaterial().SetFloat("_Alpha", alpha);
    };
    // The portal is made transparent before it is shown, so it doesn't flash up. Eleven steps of
    // 0.05 seconds, from 0 to 1, take about 0.55 seconds; then the trigger is armed, so the hero
    // can't leave through a portal that is still fading in.
    show(0);
    portal->SetActive(true);
    for (int tenths = 0; tenths <= 10; ++tenths) {
        co_await Seconds(0.05f);
        show(static_cast<float>(tenths) / 10);
    }
    portal->ColliderSetActive(true);
}

void CombatMapSupport::Active(int index) {
    // The order of the checks matters: _isSwitching is set only when the index is valid, or a
    // refused call would block later ones. With three areas, index 2 is refused, since there is no
    // area 3.
    if (index < 0 || index + 1 >= std::ssize(_combatMapDatas) || std::exchange(_isSwitching, true)) return;
    UIManager::Instance()->FadeController()->StartFade(1, 1, Guard(this, [this, index] {
                                                           _isSwitching = false;
                                                           // GetSelectCombatMapData still means the old area
                                                           // here; ShowArea changes _selectIndex, so hiding
                                                           // must come first.
                                                           GetSelectCombatMapData().SetActive(false);
                                                           ShowArea(static_cast<std::size_t>(index) + 1);
                                                           MoveTeam();
                                                       }));
}

void CombatMapSupport::MoveTeam() {
    CombatControllerBase& battle = *GameManager::CurrentBattle();
    // Heroes take the points in the order of PlayerArray; without a portal, or with too few
    // points, they land at the origin.
    const CombatMapPortal* arrival = GetSelectCombatMapData().PreCombatMapPortal;
    for (int point = 0; AIModule * hero : battle.PlayerArray()) {
        if (!hero->Focurs()) hero->AiPathUpdate(true, false);
        hero->SetPosition(arrival ? arrival->Position(point++) : glm::vec3(0));
    }
    // The fade back, the damping of 1 and the heroes' restart wait in the callback, so they come
    // after the call with a damping of 0 has reported back.
    battle.CameraDamping(0, [&battle] {
        UIManager::Instance()->FadeController()->StartFade(0, 1);
        battle.CameraDamping(1);
        for (AIModule* hero : battle.PlayerArray()) hero->SimpleReCycle();
    });
}
