#pragma once

#include "engine/base/Event.h"
#include "engine/object/Component.h"

#include <vector>

class ExImage;
class ExTMPUI;
class ShaftGameManager;

// What lies over the shaft: hearts, score, the hint before a run, and the two buttons for the sides.
class UIMinigameShaft final : public Component {
public:
    void Subscribe(ShaftGameManager& game);
    void UpdateScore(int score);
    void UpdateHp(int hp);
    void UpdateTutorial(bool shown);
    // Of the two buttons; left is below 0.
    void OnPointerDown(int direction) { OnMove.Raise(direction, true); }
    void OnPointerUp(int direction) { OnMove.Raise(direction, false); }

    ::Event<int, bool> OnMove;  // the side, and whether its button is held

    FIELDS(UIMinigameShaft, _scoreTmp)
    OPTIONAL_FIELDS(UIMinigameShaft, _hpImages, _tutorialObject)
    OPERATIONS(UIMinigameShaft, OnPointerDown, OnPointerUp)

private:
    void OnNext(ShaftGameManager& game);

    std::vector<Ref<ExImage>> _hpImages;
    Ref<ExTMPUI> _scoreTmp;
    Ref<Object> _tutorialObject;
};
