#pragma once

#include "engine/base/Enum.h"
#include "engine/object/Object.h"

#include <optional>
#include <string>

class AIModule;
class GenArea;
class ManualPoint;

ENUM(SpawnType, Common, Pc, Object, Monster)

// One character or thing that a stage's script puts up by a spawn task. It waits hidden until then.
class SpawnInfo {
public:
    struct Setup {
        int level = 0;  // of a monster; 0: that of its row
        ManualPoint* wayPoint = nullptr;
        GenArea* area = nullptr;
        std::optional<SpawnType> type;  // none: the tid's first two letters tell
    };

    SpawnInfo(Object& prefab, std::string tid, const Setup& setup);

    Object* Prefab() const { return _prefab; }
    const std::string& Tid() const { return _tid; }
    SpawnType Type() const { return _type; }

    void Spawn(glm::vec3 position, glm::quat rotation);
    // Things of the type `Object` show where they stand.
    void Spawn(const Transform* point, ManualPoint* wayPoint);

private:
    AIModule* Unit() const;
    void SetupMonster(const Setup& setup);
    void Place(glm::vec3 position, glm::quat rotation);

    Ref<Object> _prefab;
    std::string _tid;
    SpawnType _type;
};
