#pragma once

#include "core/SharedList.h"
#include "core/Singleton.h"

#include <functional>
#include <string>
#include <vector>

class TutorialTarget;
class UITutorial;
struct ItemCellData;
struct KeyCodeGroup;
struct Tutorial_TableData;

// Guides a new player through the game, step by step, with the rows of `Tutorial_Table`. A tutorial is a
// group of steps. Each waits until the screen is open that it is about, says something, points at a widget,
// and ends when the player has done what it asks for.
//
// The tutorials that start by themselves do so in the lobby, in the order of the table and each once; a step
// says when the server is told. Others are started by a battle's script or by a `TutorialExecuter` on a
// screen.
class TutorialManager : public Singleton<TutorialManager> {
public:
    void InitializeDirect() override { RegisterInstance(); }
    void SettingDirect() override;

    bool isTutorialing = false;  // a step shows, or the next one of the same tutorial is awaited
    // A tutorial has had its first step, and may wait now until the player comes to the scene of the next.
    bool HasBegun() const { return _hasBegun; }

    // Takes the place of the tutorial that runs. `ended` runs once, however the tutorial ends: it was done,
    // skipped or replaced, or there is none of this name.
    void StartTutorial(const std::string& groupId, std::function<void()> ended = {});
    // The tutorial counts as done.
    void Skip();
    void StopTutorial();
    // The step is done.
    void Next() { _isNext = true; }
    // In the frame in which a step begins, the key that it asks for doesn't end it yet.
    bool IsWaitInput() const { return _isWaitInput; }

    bool IsClear(const std::string& groupId) const;
    // Starts the first tutorial that waits for the player, unless it is the one that has just ended.
    void ExecuteTutorial(const std::string& justEnded = {});

    void OnFrame() override;

private:
    Routine TutorialRoutine(std::vector<std::string> tids);
    Routine WaitForConditions(const Tutorial_TableData& row);
    Routine ClearTutorial(std::string groupId);
    Routine ShowReward(SharedList<ItemCellData> rewards);
    Routine ExecuteBehaviour(const Tutorial_TableData& row, UITutorial& overlay);
    Routine PointAt(const Tutorial_TableData& row, UITutorial& overlay);
    Routine SkipRoutine(std::string groupId);
    void ReadOn();
    void EndBehaviour(const Tutorial_TableData& row);
    void End();
    void GoOnAfter(const std::string& ended);
    bool HasDone(const Tutorial_TableData& row) const;

    std::string _groupId;
    std::function<void()> _onCompleted;
    bool _hasBegun = false;
    bool _isNext = false;
    bool _isWaitInput = false;
    const Tutorial_TableData* _step = nullptr;  // the one that shows
    Ref<TutorialTarget> _target;
    double _shownAt = 0;  // a sentence that a touch or Space ends
    RoutineSlot _tutorialRoutine;
    RoutineSlot _skip;
    RoutineSlot _reward;
};
