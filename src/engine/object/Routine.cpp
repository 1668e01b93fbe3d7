/*
 * Runs coroutines as RoutineRuns and resumes them at the moments they wait for. Awaiting a moment
 * files an entry in RoutineScheduler under a fresh number from BeginWait; the scheduler later
 * resumes only entries whose number is still the run's current one, so outdated entries drop out
 * without being searched for. Resume marks the run as running while its coroutine executes.
 * Finishing, failing and stopping all lead to End, which tells the host and the runs that wait for
 * this one.
 */
#include "engine/object/Routine.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"
#include "engine/object/ComponentClass.h"
#include "engine/object/RoutineRun.h"
#include "engine/object/World.h"

#include <algorithm>

namespace {

// Frame lengths are single precision: their sum may miss a due time by less than any frame's length.
constexpr double tolerance = 1e-6;

}  // namespace

// The count is a plain integer, so all holders of a run must stay on one thread.
void intrusive_ptr_add_ref(RoutineRun* run) { ++run->_holders; }
void intrusive_ptr_release(RoutineRun* run) {
    if (--run->_holders == 0) delete run;
}

// Returning the caller's handle goes on with it inside the same Resume, without a frame's delay.
// Without a caller the outermost body has ended; control returns to Resume, which finds it done.
std::coroutine_handle<> Routine::promise_type::Leave::await_suspend(Frame frame) noexcept {
    const Frame caller = frame.promise().caller;
    // A routine that was stopped while its part ended must not go on: its next wait has come.
    if (!caller || !caller.promise().run->Running()) return std::noop_coroutine();
    if (!caller.promise().ObjectIsGone()) return caller;
    // The run is executing here, so Stop only marks it as ended and Resume frees the frames
    // afterwards.
    caller.promise().run->Stop();
    return std::noop_coroutine();
}

// An error in a called routine is not passed on to its caller: both share one run, and the whole
// run ends.
void Routine::promise_type::unhandled_exception() { run->Fail(); }

bool RoutineHandle::Running() const { return _run && _run->Running(); }
void RoutineHandle::Stop() const {
    // The slot that holds this handle may get another one while the routine is taken down.
    if (const auto run = _run) run->Stop();
}

void RoutineSlot::Restart(Component& host, Routine routine) {
    Stop();
    host.StartRoutine(std::move(routine), {}, &_current);
}

// The slot is emptied before the routine is stopped, so a handle that is put in during the stop is
// kept.
void RoutineSlot::Stop() { std::exchange(_current, {}).Stop(); }

void RoutineWait::await_suspend(Routine::Frame frame) { World::Current().Routines().Add(*this, frame); }

// The condition is kept by address and must live until the wait is over. Until meets this by
// keeping it in the awaiter, inside the suspended frame.
void WaitForCondition(Routine::Frame frame, bool (*holds)(void*), void* condition) {
    World::Current().Routines().AddCondition(frame, holds, condition);
}

void Finished::await_suspend(Routine::Frame frame) {
    if (!handle.Running()) {
        NextFrame().await_suspend(frame);
        return;
    }
    RoutineRun* run = frame.promise().run;
    // No scheduler entry is made: only the end of the other run wakes this one.
    handle._run->AddWaiter(run, run->BeginWait(frame));
}

// Runs nothing yet. The first Resume starts the body, and the wait number stays 0 until its first
// wait.
RoutineRun::RoutineRun(Component& host, Routine routine, std::string name)
    : _host(&host), _body(std::move(routine)), _resumeAt(_body._frame), _name(std::move(name)) {
    _body._frame.promise().run = this;
}

// One counter serves all runs and starts at 1, so numbers are unique and 0 means that the run has
// not waited yet.
std::uint64_t RoutineRun::BeginWait(Routine::Frame frame) {
    static std::uint64_t last = 0;
    _resumeAt = frame;
    return _wait = ++last;
}

void RoutineRun::AddWaiter(boost::intrusive_ptr<RoutineRun> waiter, std::uint64_t wait) {
    _waiters.push_back({std::move(waiter), wait});
}

bool RoutineRun::Resume(bool (*holds)(void*), void* condition) {
    // A run that is executing or has ended reports its wait as over, so the scheduler does not
    // queue the entry again.
    if (_state != State::Waiting) return true;
    // The last other holder may let go while the body runs, which would delete this object in the
    // middle of the method.
    const boost::intrusive_ptr<RoutineRun> keep(this);
    if (_wait > 0 && _resumeAt.promise().ObjectIsGone()) {
        Stop();
        return true;
    }
    // Set before the condition is asked, because the condition lives in the frames: if it stops
    // its own routine, End must leave them alone until it has returned.
    _state = State::Running;
    bool over = true;
    try {
        over = !holds || holds(condition);
    } catch (...) {
        Fail();
    }
    if (over && _state == State::Running) _resumeAt.resume();
    if (_state == State::Ended) {
        // It was stopped while it ran; now that it waits its frames can go.
        const Routine body = std::move(_body);
        return true;
    }
    // Back to Waiting before End, which frees the frames itself only if the run is not executing.
    _state = State::Waiting;
    if (_body._frame.done()) End(true);
    return over;
}

void RoutineRun::Fail() {
    const Component* host = _host;
    ReportCaughtError(host ? "a routine of " + host->Class().Name() : "a routine");
    Stop();
}

void RoutineRun::Stop() { End(false); }

void RoutineRun::End(bool finished) {
    if (_state == State::Ended) return;
    // Forgetting the routine may drop the last holder while this method still needs the members.
    const boost::intrusive_ptr<RoutineRun> keep(this);
    const bool running = _state == State::Running;
    _state = State::Ended;
    if (Component* host = _host) host->ForgetRoutine(*this);
    if (!running) const Routine body = std::move(_body);
    // The list is taken out first, as resumed waiters may change it. A waiter that has since begun
    // another wait has a different number and is skipped. A finished run lets its waiters go on at
    // once; a stopped one stops them too, and so on along the chain.
    for (const Waiter& waiter : std::exchange(_waiters, {})) {
        if (!waiter.run->Running() || waiter.run->Wait() != waiter.wait) continue;
        if (finished)
            waiter.run->Resume();
        else
            waiter.run->Stop();
    }
}

void RoutineScheduler::Add(const RoutineWait& wait, Routine::Frame frame) {
    RoutineRun* run = frame.promise().run;
    Entry entry{run, run->BeginWait(frame), Clock::FrameCount()};
    const auto addTimed = [&](std::vector<Entry>& timed, double now) {
        // Written as a negation so that NaN joins zero and negative times in the frame list.
        if (!(wait.seconds > tolerance)) return _frame.push_back(std::move(entry));
        entry.due = now + static_cast<double>(wait.seconds);
        timed.push_back(std::move(entry));
        // The standard heap puts its greatest element first; Later turns the comparison round, so
        // the earliest due time is in front.
        std::push_heap(timed.begin(), timed.end(), Later());
    };
    switch (wait.kind) {
        case RoutineWait::Kind::Frame: _frame.push_back(std::move(entry)); break;
        case RoutineWait::Kind::PhysicsStep: _physics.push_back(std::move(entry)); break;
        case RoutineWait::Kind::EndOfFrame: _endOfFrame.push_back(std::move(entry)); break;
        case RoutineWait::Kind::Seconds: addTimed(_seconds, Clock::Time()); break;
        case RoutineWait::Kind::RealSeconds: addTimed(_realSeconds, Clock::UnscaledTime()); break;
        case RoutineWait::Kind::AwakeSeconds: addTimed(_awakeSeconds, Clock::AwakeTime()); break;
    }
}

void RoutineScheduler::AddCondition(Routine::Frame frame, bool (*holds)(void*), void* condition) {
    RoutineRun* run = frame.promise().run;
    _frame.push_back({run, run->BeginWait(frame), Clock::FrameCount(), 0, holds, condition});
}

// With an entry due at 10.5 and now at 10.4999995, the tolerance reaches 10.5000005 and the entry
// is taken in this frame instead of the next.
void RoutineScheduler::TakeDue(std::vector<Entry>& timed, double now) {
    while (!timed.empty() && timed.front().due <= now + tolerance) {
        std::pop_heap(timed.begin(), timed.end(), Later());
        _due.push_back(std::move(timed.back()));
        timed.pop_back();
    }
}

void RoutineScheduler::RunFrame() {
    // Resumed routines add their new waits to _frame while the loop below walks _resuming.
    // ResumeAll uses the same buffer, so a routine must not run the scheduler itself.
    std::swap(_resuming, _frame);
    // Waits that began in this frame stay for the next one.
    const auto fresh = std::partition_point(_resuming.begin(), _resuming.end(), [](const Entry& entry) {
        return entry.begun < Clock::FrameCount();
    });
    std::move(fresh, _resuming.end(), std::back_inserter(_frame));
    _resuming.erase(fresh, _resuming.end());

    TakeDue(_seconds, Clock::Time());
    TakeDue(_realSeconds, Clock::UnscaledTime());
    TakeDue(_awakeSeconds, Clock::AwakeTime());
    if (!_due.empty()) {
        // Timed entries come out by due time and are put back in order of their waits, ready for
        // the merge: frame waits 3 and 8 with a due wait 5 resume as 3, 5, 8.
        std::sort(_due.begin(), _due.end());
        std::vector<Entry> all;
        all.reserve(_resuming.size() + _due.size());
        std::merge(std::make_move_iterator(_resuming.begin()), std::make_move_iterator(_resuming.end()),
                   std::make_move_iterator(_due.begin()), std::make_move_iterator(_due.end()),
                   std::back_inserter(all));
        _resuming.swap(all);
        _due.clear();
    }

    for (Entry& entry : _resuming) {
        if (!entry.Current() || entry.run->Resume(entry.holds, entry.condition)) continue;
        // The condition did not hold. A new number and frame keep _frame sorted and put off the
        // next question to the next frame.
        entry.wait = entry.run->BeginWait();
        entry.begun = Clock::FrameCount();
        _frame.push_back(std::move(entry));
    }
    _resuming.clear();
}

void RoutineScheduler::RunPhysicsStep() { ResumeAll(_physics); }
void RoutineScheduler::RunEndOfFrame() { ResumeAll(_endOfFrame); }

void RoutineScheduler::ResumeAll(std::vector<Entry>& waiting) {
    // Waits begun by the resumed routines land in the emptied list, so a routine that loops over
    // PhysicsStep runs once per step and not forever.
    std::swap(_resuming, waiting);
    for (const Entry& entry : _resuming)
        if (entry.Current()) entry.run->Resume();
    _resuming.clear();
}
