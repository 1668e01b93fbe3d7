#pragma once

#include "combat/heroes/kit/WallLayers.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <glm/vec3.hpp>

#include <functional>
#include <string>

class AIUnit;
class SummerRirovovaUnit;
struct Buff_TableData;

// What is seen of a treat: an effect whose first particle flies to where the treat lands.
class SummerRirovovaBuffItemParticleColl final : public Component {
public:
    // In the effect's own space; zero without a particle.
    glm::vec3 GetParticlePosition() const;
    void SetSpeed(float timeScale) const;
};

// A treat that Rirovova throws in a direction that is free of walls. It lands after a second and lies there
// for a while; if she steps on it meanwhile, she gets its buff. Nobody else can take it.
class SummerRirovovaBuffItem final : public Component {
public:
    using Callback = std::function<void(SummerRirovovaBuffItem&)>;

    int ItemIndex = 0;  // which of its owner's kinds it is

    // `endCallback` takes it away when it was picked up or its time is over.
    void ItemDataSetting(int index, SummerRirovovaUnit& owner, Callback endCallback);
    void SpawnItem(glm::vec3 position);
    // Where it lies, once it has landed.
    glm::vec3 LandingPoint() const;

    // It goes with its owner, though it stands free in the scene.
    void OnFrame() override;

    FIELDS(SummerRirovovaBuffItem, _collCheckObj, _positionCheckObj, _buffID, _awakenBuffID, _checkLayer,
           _during, _itmeCheckRadius)

private:
    void CheckRay();
    Routine SpawnAfterCo();
    bool CheckOwner(const AIUnit* unit) const;
    bool IsOwnerOnIt() const;
    void UseItem(const Buff_TableData& row);
    void DisableItem();

    Ref<SummerRirovovaBuffItemParticleColl> _collCheckObj;
    Ref<Object> _positionCheckObj;       // in the space of that; it is put where the treat lands
    std::string _buffID, _awakenBuffID;  // the second once its owner is awakened
    WallLayers _checkLayer;
    float _during = 5;  // seconds that it lies
    float _itmeCheckRadius = 0.5f;

    Ref<SummerRirovovaUnit> _aiModule;
    const Buff_TableData* _buff = nullptr;
    Callback _endCallback;
    RoutineSlot _spawnAfterCo;
};
