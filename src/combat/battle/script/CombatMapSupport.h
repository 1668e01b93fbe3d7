#pragma once

#include "core/consts/Content.h"
#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "engine/object/Object.h"

#include <memory>
#include <span>
#include <string>
#include <vector>

class CombatMapSupport;
class EventController;
class Light;
struct VolumeProfile;

ENUM(MapPortalType, Next, Pre)

// Where the team leaves an area, or arrives in one.
class CombatMapPortal final : public Component {
public:
    MapPortalType _mapPortalType = MapPortalType::Next;
    std::vector<Ref<Object>> _point;  // where each hero arrives
    FIELDS(CombatMapPortal, _mapPortalType)
    OPTIONAL_FIELDS(CombatMapPortal, _point)

    // The index is that of its area.
    void Init(CombatMapSupport& map, int index);
    void ColliderSetActive(bool active) const;
    // The world's origin for a point that it doesn't have.
    glm::vec3 Position(int point) const;
    glm::quat Rotation(int point) const;

    void OnTriggerEntered(Collider& other) override;

private:
    const Transform* PointAt(int point) const;

    Ref<CombatMapSupport> _combatMapSupport;
    int _index = 0;
};

// One area of a map.
struct CombatMapData {
    Ref<Object> Area;
    Ref<Object> StartPoint;  // none: the team starts on the points of the portal that it arrives through
    Ref<CombatMapPortal> PreCombatMapPortal;
    Ref<CombatMapPortal> NextCombatMapPortal;
    float Angle = 0;  // of the camera, around the upright axis
    bool DisplayPortal = false;
    FIELDS(CombatMapData, Area, StartPoint, PreCombatMapPortal, NextCombatMapPortal, Angle, DisplayPortal)

    void SetActive(bool active) const;
    void ShowPortals(bool shown) const;
};

// Prepares the map of a stage, and moves the team from one of its areas to the next. It stands after the
// battle in its scene.
//
// A scene may have a script for each difficulty, each below an object whose name ends like "_hard". Only the
// one of the stage is shown, and the team starts at its first node.
class CombatMapSupport final : public Component {
public:
    std::string _loadLightMapScene;
    Consts::LEVEL_DIFFICULTY _levelDifficulty = Consts::LEVEL_DIFFICULTY::normal;
    OrderedMap<std::string, int> _combatMapDataDic;  // the area whose exit a task opens with a key
    std::vector<CombatMapData> _combatMapDatas;      // in the order in which they are crossed
    bool _saveFog = false;                           // whether there is fog after the map
    FIELDS(CombatMapSupport, _loadLightMapScene, _levelDifficulty, _combatMapDataDic, _combatMapDatas,
           _saveFog)

    void OnCreated() override;
    void OnDestroyed() override;

    // A scene with the map's light and first area, which is loaded before the battle is built.
    const std::string& LoadLightMapScene() const { return _loadLightMapScene; }
    Consts::LEVEL_DIFFICULTY LevelDifficulty() const { return _levelDifficulty; }
    const CombatMapData& GetSelectCombatMapData() const;

    void CombatControllerInit();
    glm::vec3 GetStartPosition(int slot) const;
    glm::quat GetStartRotation(int slot) const;
    void SettingShadow() const;
    // The script moves on at once.
    void PortalOpen(const std::string& key);
    // Takes the team from the area of this index to the next.
    void Active(int index);

private:
    Routine AddSceneLoad();
    void Display();
    void FindStage();
    void ShowScript();
    void SetUpVolumes();
    void ShowArea(std::size_t index);
    Routine NextPortalEnableRoutine(Ref<CombatMapPortal> portal);
    void MoveTeam();

    std::vector<Ref<EventController>> _defaultParents;
    OrderedMap<Consts::LEVEL_DIFFICULTY, Ref<EventController>> _parents;
    std::vector<Ref<Light>> _lights;
    std::shared_ptr<VolumeProfile> _profile;
    std::size_t _selectIndex = 0;
    bool _isSwitching = false;
};
