#pragma once

#include "engine/base/Ref.h"

#include <boost/smart_ptr/intrusive_ptr.hpp>

#include <concepts>
#include <coroutine>
#include <cstdint>
#include <string>
#include <utility>

class Component;
class RoutineRun;

void intrusive_ptr_add_ref(RoutineRun* run);
void intrusive_ptr_release(RoutineRun* run);

// Work that spreads over several frames: a coroutine that a component runs.
//
//     Routine UICombatToast::Hide() {
//         co_await Seconds(_displayTime);
//         _animator->Play("Hide");
//     }
//     _hide.Restart(*this, Hide());
//
// Starting runs the body up to its first wait. Hiding or destroying the host's object ends the routine for
// good, and a routine that waits for an ended one ends too. So does an operation whose own object is gone,
// whoever runs it: what must go on belongs to an object that stays. A routine that stops itself runs on to
// its next wait. Arguments go by value, and a capturing lambda is never a coroutine: its captures die before
// the first wait ends.
class [[nodiscard]] Routine {
public:
    struct promise_type;
    using Frame = std::coroutine_handle<promise_type>;

    struct promise_type {
        RoutineRun* run = nullptr;
        Frame caller;                 // the routine that waits for this one as a part of itself
        Ref<const Referable> object;  // whose operation this is

        promise_type() = default;
        template <std::derived_from<Referable> T, class... Arguments>
        explicit promise_type(T& owner, Arguments&&...) : object(&owner) {}
        bool ObjectIsGone() const { return !object && !object.SameAs({}); }

        Routine get_return_object() { return Routine(Frame::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        struct Leave {
            bool await_ready() noexcept { return false; }
            std::coroutine_handle<> await_suspend(Frame frame) noexcept;
            void await_resume() noexcept {}
        };
        Leave final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception();
    };

    Routine(Routine&& other) noexcept : _frame(std::exchange(other._frame, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(_frame, other._frame);
        return *this;
    }
    ~Routine() {
        if (_frame) _frame.destroy();
    }

    // Runs another routine to its end as a part of this one.
    auto operator co_await() && {
        struct Call {
            Routine callee;
            bool await_ready() { return !callee._frame; }
            std::coroutine_handle<> await_suspend(Frame caller) {
                callee._frame.promise().run = caller.promise().run;
                callee._frame.promise().caller = caller;
                return callee._frame;
            }
            void await_resume() {}
        };
        return Call{std::move(*this)};
    }

private:
    friend class RoutineRun;

    explicit Routine(Frame frame) : _frame(frame) {}

    Frame _frame;
};

// A started routine. An empty handle and one whose routine has ended both read as not running.
class RoutineHandle {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(boost::intrusive_ptr<RoutineRun> run) : _run(std::move(run)) {}

    bool Running() const;
    void Stop() const;

private:
    friend struct Finished;

    boost::intrusive_ptr<RoutineRun> _run;
};

// Keeps at most one routine running.
class RoutineSlot {
public:
    RoutineSlot() = default;
    RoutineSlot(const RoutineSlot&) {}  // a copied component runs nothing yet
    RoutineSlot& operator=(const RoutineSlot&) { return *this; }

    // Stops the old routine and starts the new one, which may stop or restart this slot while it starts.
    void Restart(Component& host, Routine routine);
    void Stop();
    // Lets the routine run on by itself, out of reach of the slot.
    void Forget() { _current = {}; }
    bool Running() const { return _current.Running(); }
    const RoutineHandle& Handle() const { return _current; }

private:
    RoutineHandle _current;
};

// What a routine can wait for. Every wait costs at least until the next moment of its kind: a wait of 0
// seconds still gives up the frame.
struct RoutineWait {
    enum class Kind { Frame, PhysicsStep, EndOfFrame, Seconds, RealSeconds, AwakeSeconds };

    Kind kind = Kind::Frame;
    float seconds = 0;

    bool await_ready() const noexcept { return false; }
    void await_suspend(Routine::Frame frame);
    void await_resume() const noexcept {}
};

struct NextFrame : RoutineWait {
    NextFrame() : RoutineWait{Kind::Frame} {}
};
struct PhysicsStep : RoutineWait {
    PhysicsStep() : RoutineWait{Kind::PhysicsStep} {}
};
struct EndOfFrame : RoutineWait {
    EndOfFrame() : RoutineWait{Kind::EndOfFrame} {}
};
// Game time, which stands still at time scale 0.
struct Seconds : RoutineWait {
    explicit Seconds(float seconds) : RoutineWait{Kind::Seconds, seconds} {}
};
struct RealSeconds : RoutineWait {
    explicit RealSeconds(float seconds) : RoutineWait{Kind::RealSeconds, seconds} {}
};
// Real time in which the device doesn't sleep: how long somebody waits for an answer.
struct AwakeSeconds : RoutineWait {
    explicit AwakeSeconds(float seconds) : RoutineWait{Kind::AwakeSeconds, seconds} {}
};

// Waits until a condition holds, asked once a frame from the next frame on.
template <std::predicate Condition>
struct Until {
    Condition condition;

    explicit Until(Condition condition) : condition(std::move(condition)) {}
    bool await_ready() const noexcept { return false; }
    void await_suspend(Routine::Frame frame);
    void await_resume() const noexcept {}
};

// Waits for a routine that runs on its own. One that does not run costs a frame.
struct Finished {
    RoutineHandle handle;

    explicit Finished(RoutineHandle handle) : handle(std::move(handle)) {}
    bool await_ready() const noexcept { return false; }
    void await_suspend(Routine::Frame frame);
    void await_resume() const noexcept {}
};

void WaitForCondition(Routine::Frame frame, bool (*holds)(void*), void* condition);

template <std::predicate Condition>
void Until<Condition>::await_suspend(Routine::Frame frame) {
    WaitForCondition(
        frame, [](void* asked) { return static_cast<bool>((*static_cast<Condition*>(asked))()); },
        &condition);
}
