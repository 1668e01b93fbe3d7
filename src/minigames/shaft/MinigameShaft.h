#pragma once

#include "engine/object/Routine.h"
#include "minigames/host/Minigame.h"

class Animator;
class ShaftGameManager;
class UIMinigameShaft;

// Falling rice cakes: keep your feet on the blocks that rise through the shaft. The shaft is a world of its
// own, the template "ShaftGame", which ends with this object.
class MinigameShaft final : public Minigame {
public:
    void Initialize() override;
    void Refresh() override;
    void Play() override;
    void Stop() override;
    bool IsLost() const override;
    void OnDestroyed() override;

    ShaftGameManager* Game() const { return _gameManager; }

    FIELDS(MinigameShaft, _uiMinigameShaft)
    OPTIONAL_FIELDS(MinigameShaft, _startAnimator)

private:
    void Wait();
    Routine StartAnimation();

    Ref<UIMinigameShaft> _uiMinigameShaft;
    Ref<ShaftGameManager> _gameManager;
    Ref<Animator> _startAnimator;
    RoutineSlot _startAnimationRoutine;
};
