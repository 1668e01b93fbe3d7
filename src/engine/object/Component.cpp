/*
 * Drives a component's life through its flags: CreateOnce sets _created, UpdateRunning works out
 * from the flags and the object's state whether the component runs, and End closes it for good.
 * The hooks called here go through RunSafely, and each flag is set before its hook, so a hook that
 * calls back in finds the new state. Routines stay in _routines until ForgetRoutine takes them
 * out.
 */
#include "engine/object/Component.h"

#include "engine/base/Log.h"
#include "engine/object/ComponentClass.h"
#include "engine/object/Object.h"
#include "engine/object/RoutineRun.h"
#include "engine/object/World.h"

#include <algorithm>

Component::~Component() = default;

Transform& Component::GetTransform() const { return _object->GetTransform(); }
const std::string& Component::Name() const { return _object->Name(); }
void Component::SetActive(bool active) { _object->SetActive(active); }
bool Component::ActiveSelf() const { return _object->ActiveSelf(); }
bool Component::ActiveInHierarchy() const { return _object->ActiveInHierarchy(); }

void Component::SetEnabled(bool enabled) {
    _enabled = enabled;
    UpdateRunning();
}

void Component::RunHook(void (Component::*hook)()) {
    RunSafely(_class->Name(), [&] { (this->*hook)(); });
}

void Component::CreateOnce() {
    if (_created || _ended) return;
    _created = true;
    RunHook(&Component::OnCreated);
}

void Component::UpdateRunning() {
    const bool run = _enabled && _created && !_ended && _object->ActiveInHierarchy();
    if (run == _running) return;
    _running = run;
    if (run) {
        World::Current().SwitchedOn(*this);
        RunHook(&Component::OnEnabled);
    } else {
        World::Current().SwitchedOff(*this);
        RunHook(&Component::OnDisabled);
    }
}

void Component::End() {
    if (_ended) return;
    _ended = true;
    // With _ended set this can only switch off, so OnDisabled comes before OnDestroyed, and only
    // if the component was running.
    UpdateRunning();
    StopAllRoutines();
    if (_created) RunHook(&Component::OnDestroyed);
    EndLife();
}

RoutineHandle Component::StartRoutine(Routine routine, std::string name, RoutineHandle* keepIn) {
    if (_ended || !_object->ActiveInHierarchy()) return {};
    const boost::intrusive_ptr<RoutineRun> run(new RoutineRun(*this, std::move(routine), std::move(name)));
    _routines.push_back(run);
    // The handle is stored before the first step, which may already look at it.
    if (keepIn) *keepIn = RoutineHandle(run);
    run->Resume();
    return RoutineHandle(run);
}

void Component::StopRoutine(std::string_view name) {
    // A copy, since a stopped run may be erased from _routines through ForgetRoutine during the
    // loop.
    const auto routines = _routines;
    for (const auto& run : routines)
        if (run->Name() == name) run->Stop();
}

void Component::StopAllRoutines() {
    const auto routines = _routines;
    for (const auto& run : routines) run->Stop();
}

void Component::ForgetRoutine(const RoutineRun& run) {
    const auto found = std::find(_routines.begin(), _routines.end(), &run);
    if (found != _routines.end()) _routines.erase(found);
}
