#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <glm/vec3.hpp>

#include <string>
#include <vector>

// Whether stored points are places in the world or offsets from their owner.
ENUM(PositionLocationType, World, Local)

// The places of an area in which monsters come up and roam. Each battle walks them in one of the stored
// orders, or as they stand if there is none.
class GenArea final : public Component {
public:
    std::vector<glm::vec3> _cashPosition;
    std::vector<std::vector<int>> _cashIndexs;
    FIELDS(GenArea, _cashPosition, _cashIndexs)

    bool HasCashPoint() const { return !_cashPosition.empty(); }
    // The next place; the world's origin when there is none.
    glm::vec3 GetValue();

    void OnCreated() override;

private:
    std::size_t _index = 0;
    std::size_t _cashIndex = 0;
};

// A part of the area above it, which stays at that area's height.
class CustomArea final : public Component {
public:
    ::GenArea* GenArea() const;

    void OnLateFrame() override;
};

// Points that were placed by hand, such as those of a patrol.
class WayPoint : public Component {
public:
    PositionLocationType _positionLocationType = PositionLocationType::World;
    std::vector<glm::vec3> CustomPoint;
    FIELDS(WayPoint, _positionLocationType, CustomPoint)

    // In the world.
    glm::vec3 GetPoint(int index) const;
};

// The way that a unit patrols.
class ManualPoint final : public WayPoint {};

// Notes, for whoever builds a stage, which monster is meant to stand here and where it walks.
class MapGenData final : public Component {
public:
    std::string TableTid;
    std::string PrefabName;
    int Level = 0;
    Ref<::WayPoint> WayPoint;
    Ref<::GenArea> GenArea;
    FIELDS(MapGenData, TableTid, PrefabName, Level)
    OPTIONAL_FIELDS(MapGenData, WayPoint, GenArea)
};
