#pragma once

#include "combat/battle/hud/MapInfoUI.h"
#include "core/pools/ObjectPool.h"
#include "engine/base/Enum.h"
#include "engine/base/Ordered.h"

#include <glm/vec2.hpp>

class AIModule;
class RectTransform;

ENUM(MiniMapScale, Scale_0_75, Scale_1, Scale_1_5)

// A map around the selected hero, with a mark for each other hero and for each monster that any of them has
// noticed. The world's z runs to its right and x downwards; a layout turns it as the camera looks.
class MiniMapSystem final : public MapInfoUI {
public:
    float _uiMoveScale = 20;  // units of the map for one of the world, before the zoom
    Ref<RectTransform> _map;
    Ref<RectTransform> _playerIconOrigin;
    Ref<RectTransform> _monsterIconOrigin;
    Ref<Text> _displayScale;
    FIELDS(MiniMapSystem, _uiMoveScale, _map, _playerIconOrigin, _monsterIconOrigin, _displayScale)
    Ref<Object> _mapObject;  // where in the world the middle of `_map` lies; none: at the origin
    OPTIONAL_FIELDS(MiniMapSystem, _mapObject)

    // The hero whom the player drives becomes the map's centre; removing him only takes that away.
    void AddPlayer(AIModule& hero);
    void RemovePlayer(AIModule& hero);
    // One more hero has noticed the monster, or one less.
    void AddMonster(AIModule& monster);
    void RemoveMonster(AIModule& monster);
    void DeathMonster(AIModule& monster);

    MiniMapScale MiniMapDisplayScale() const { return _miniMapDisplayScale; }
    void SetMiniMapDisplayScale(MiniMapScale scale);
    void ScaleUp() { Zoom(1); }
    void ScaleDown() { Zoom(-1); }
    OPERATIONS(MiniMapSystem, ScaleUp, ScaleDown)

    void OnCreated() override;
    void OnFrame() override;

private:
    struct Mark {
        Ref<AIModule> unit;
        Ref<RectTransform> icon;
        int count = 0;  // of the heroes who have noticed a monster
    };
    struct Marks {
        OrderedMap<const AIModule*, Mark> byUnit;
        ObjectPool<RectTransform> icons;

        Mark& Add(AIModule& unit, RectTransform& origin);
        void Remove(const AIModule& unit);
    };

    void Zoom(int steps);
    glm::vec2 ToMap(glm::vec3 position) const;

    Ref<AIModule> _mainPlayer;
    Marks _players;
    Marks _monsters;
    MiniMapScale _miniMapDisplayScale = MiniMapScale::Scale_1;
    float _mapScale = 1;
};
