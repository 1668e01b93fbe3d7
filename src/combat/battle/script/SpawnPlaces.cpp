/*
 * Hands out the places where units of a stage come up and walk. GenArea goes round its stored
 * points by a running index, through an order drawn once on creation, while WayPoint turns a
 * stored point into a world position.
 */
#include "combat/battle/script/SpawnPlaces.h"

#include "engine/base/Random.h"
#include "engine/object/Object.h"

void GenArea::OnCreated() {
    _cashIndex = static_cast<std::size_t>(Random::Range(0, static_cast<int>(_cashIndexs.size())));
}

glm::vec3 GenArea::GetValue() {
    if (!HasCashPoint()) return glm::vec3(0);
    // With three places and the order {2, 0, 1}, successive calls give places 2, 0, 1 and then 2
    // again. Without a usable order the running index itself is the place.
    std::size_t place = std::exchange(_index, (_index + 1) % _cashPosition.size());
    if (_cashIndex < _cashIndexs.size() && place < _cashIndexs[_cashIndex].size())
        place = static_cast<std::size_t>(_cashIndexs[_cashIndex][place]);
    return _cashPosition[place % _cashPosition.size()];
}

GenArea* CustomArea::GenArea() const { return GetInParent<::GenArea>(); }

void CustomArea::OnLateFrame() {
    const glm::vec3 place = GetTransform().LocalPosition();
    if (place.y != 0) GetTransform().SetLocalPosition({place.x, 0, place.z});
}

glm::vec3 WayPoint::GetPoint(int index) const {
    const glm::vec3 point = CustomPoint.at(static_cast<std::size_t>(index));
    return _positionLocationType == PositionLocationType::Local ? point + GetTransform().Position() : point;
}
