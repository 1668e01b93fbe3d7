#pragma once

#include "ui/UIBase.h"

#include <functional>

class CanvasGroup;

// Covers the change from one scene to the next. It tells the scene manager when to begin, follows the load
// smoothly, and goes when the new scene is ready; the player can press nothing meanwhile. It keeps to real
// time, because a battle may be left while its time stands still.
//
// Options: StartBasicEvent (`std::function<void(bool close)>`), StartEvent, EndEvent, CompletedEvent; Value
// (closes by itself in the end, as it does without this option); CombatController (only once there is a
// battle); WaitDim (leaves a running battle alone until it is covered).
class UILoading : public UIBase {
public:
    UILoading();

    void Show(const UIOptions& options) override;
    void Display() override;
    void Close(bool needCached) override;
    void OnEnabled() override;
    void OnFrame() override;

    // The new scene is there: catches up, tells so and closes itself if it shall.
    void EndLoad(bool close);
    void UpdateProgress(float value) { _progress = value; }
    // Locks the controls of a running battle.
    static void WaitDim();
    // Whether all is done that it does by itself.
    bool PrograssEnd() const { return _progressEnd; }
    // What else is to be seen when the new scene is complete.
    virtual void PlayAnim() {}

    FIELDS(UILoading, _group)

protected:
    // Forgets the last change.
    virtual void Setup();
    // Takes the screen away in the end.
    virtual Routine DisableAlpha(bool needCached);
    void BaseClose(bool needCached) { UIBase::Close(needCached); }

    Ref<CanvasGroup> _group;
    float _progress = 0;
    float _currentProgress = 0;  // what is shown
    float _velocity = 0;
    float _time = 0;  // since it opened

private:
    using Action = std::function<void()>;

    Routine Cover();
    Routine Begin(bool close);
    Routine CatchUp(bool close);

    std::function<void(bool)> _onSceneLoadBasicStart;
    Action _onSceneLoadStart;
    Action _onSceneLoadEnd;
    Action _onSceneLoadCompleted;
    bool _progressEnd = false;
    bool _waitCombatController = false;
    bool _waitDim = false;
    int _shows = 0;
    RoutineSlot _fade;
    RoutineSlot _loading;
};
