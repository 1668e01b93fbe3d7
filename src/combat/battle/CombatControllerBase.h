#pragma once

#include "core/ControllerType.h"
#include "engine/object/Component.h"

#include <string>
#include <vector>

class AIModule;
class CombatCanvas;
class EventController;
class GenPrefab;

// The battle that runs. It registers itself with the game manager when its scene comes up.
class CombatControllerBase : public Component {
public:
    Ref<AIModule> selectModule;  // the unit that the player controls
    Ref<CombatCanvas> combatCanvas;
    bool isPause = false;
    float convertTimeScale = 1;      // 1 divided by the battle's time scale
    float convertUnitTimeScale = 1;  // the units' time scale; 0 while time stands still

    Ref<::EventController> EventController;
    Ref<Object> SpeechBoxParent;  // the boxes in which heroes speak stand below it

    void OnCreated() override;

    // The player's team.
    virtual std::vector<AIModule*> PlayerArray() const { return {}; }
    // What brings the monsters of a task, or none.
    virtual GenPrefab* GetGenPrefab(const std::string& taskGroup) const;
    virtual bool IsEndStage() const { return false; }
    // Locks the player's control, which also stops the selected unit.
    virtual void UseController(bool locked);
    virtual void CombatControllerUISwitch(bool shown);
    virtual void SetController(ControllerType type);
    virtual void Pause(bool paused);
    // Shows the map's shadows as the player's options want them.
    virtual void ApplyShadows();
    // The scene is shown: gives the player his controls and starts the stage's script.
    virtual void HandOver(bool isPrologue);
    void SetCombatCanvasGroupAlpha(float alpha, bool isNextFrame);
    // Drops what the battle draws with.
    virtual void Clear();
};

class CombatControllerPvP : public CombatControllerBase {
public:
    bool isEndPvp = false;

    void StartPvp();
};
