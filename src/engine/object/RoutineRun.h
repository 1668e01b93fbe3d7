#pragma once

#include "engine/base/Ref.h"
#include "engine/object/Routine.h"

#include <string>
#include <vector>

// One started routine with everything that it called, as the scheduler and its host see it.
class RoutineRun {
public:
    RoutineRun(Component& host, Routine routine, std::string name);

    const std::string& Name() const { return _name; }
    bool Running() const { return _state != State::Ended; }
    void Stop();

    // Lets the body run to its next wait. With a condition it does so only if that holds; says whether the
    // old wait is over.
    bool Resume(bool (*holds)(void*) = nullptr, void* condition = nullptr);
    // Reports the error that is being caught and ends.
    void Fail();

    // The number of the wait that the routine is in. Later waits of all routines have higher ones, so an old
    // entry of a list is known and lists can be put in order.
    std::uint64_t Wait() const { return _wait; }
    std::uint64_t BeginWait(Routine::Frame frame);
    std::uint64_t BeginWait() { return BeginWait(_resumeAt); }
    void AddWaiter(boost::intrusive_ptr<RoutineRun> waiter, std::uint64_t wait);

private:
    friend void intrusive_ptr_add_ref(RoutineRun* run);
    friend void intrusive_ptr_release(RoutineRun* run);

    enum class State { Waiting, Running, Ended };
    struct Waiter {
        boost::intrusive_ptr<RoutineRun> run;
        std::uint64_t wait;
    };

    void End(bool finished);

    int _holders = 0;
    State _state = State::Waiting;
    Ref<Component> _host;
    Routine _body;
    Routine::Frame _resumeAt;
    std::string _name;
    std::uint64_t _wait = 0;
    std::vector<Waiter> _waiters;
};

// Holds every waiting routine and resumes it when its moment has come, in the order in which the waits began.
class RoutineScheduler {
public:
    void Add(const RoutineWait& wait, Routine::Frame frame);
    void AddCondition(Routine::Frame frame, bool (*holds)(void*), void* condition);

    void RunFrame();
    void RunPhysicsStep();
    void RunEndOfFrame();

private:
    struct Entry {
        boost::intrusive_ptr<RoutineRun> run;
        std::uint64_t wait = 0;
        std::uint64_t begun = 0;  // the frame in which the wait began
        double due = 0;
        bool (*holds)(void*) = nullptr;
        void* condition = nullptr;

        bool operator<(const Entry& other) const { return wait < other.wait; }
        bool Current() const { return run->Running() && run->Wait() == wait; }
    };
    struct Later {
        bool operator()(const Entry& a, const Entry& b) const { return a.due > b.due; }
    };

    void ResumeAll(std::vector<Entry>& waiting);
    void TakeDue(std::vector<Entry>& timed, double now);

    std::vector<Entry> _frame;  // in the order of their waits, like the next two
    std::vector<Entry> _physics;
    std::vector<Entry> _endOfFrame;
    std::vector<Entry> _seconds;       // a heap, the earliest first
    std::vector<Entry> _realSeconds;   // a heap, the earliest first
    std::vector<Entry> _awakeSeconds;  // a heap, the earliest first
    std::vector<Entry> _due;
    std::vector<Entry> _resuming;
};
