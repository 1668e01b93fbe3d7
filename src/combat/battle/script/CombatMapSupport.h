#pragma once

#include "core/consts/Content.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

#include <glm/gtc/quaternion.hpp>

#include <string>

// Prepares the map of a stage, and moves the team from one of its areas to the next.
class CombatMapSupport : public Component {
public:
    // The scene with the map's light, which is loaded before the battle is built. Most maps have none.
    std::string LoadLightMapScene() const { return NOT_BUILT(), std::string(); }
    Consts::LEVEL_DIFFICULTY LevelDifficulty() const { return NOT_BUILT(), Consts::LEVEL_DIFFICULTY::normal; }
    void CombatControllerInit() { NOT_BUILT(); }
    glm::vec3 GetStartPosition(int /*slot*/) const { return NOT_BUILT(), glm::vec3(0); }
    glm::quat GetStartRotation(int /*slot*/) const { return NOT_BUILT(), glm::quat(1, 0, 0, 0); }
    void PortalOpen(const std::string& /*key*/) { NOT_BUILT(); }
    void SettingShadow() { NOT_BUILT(); }
};
