#pragma once

#include <cassert>
#include <concepts>
#include <cstddef>
#include <functional>
#include <type_traits>
#include <utility>

// Something that can be gone while others still remember it. Every `Ref` to it reads as none from the moment
// its life ends, which may be earlier than its memory is freed.
class Referable {
public:
    Referable() = default;
    Referable(const Referable&) {}
    Referable& operator=(const Referable&) { return *this; }

    bool IsAlive() const { return !_life || _life->alive; }

protected:
    ~Referable() {
        if (!_life) return;
        _life->alive = false;
        Release(_life);
    }

    void EndLife() const { Life()->alive = false; }

private:
    template <class T>
    friend class Ref;

    struct LifeFlag {
        std::size_t holders = 1;
        bool alive = true;
    };

    LifeFlag* Life() const {
        if (!_life) _life = new LifeFlag;
        return _life;
    }
    static void Release(LifeFlag* life) {
        if (--life->holders == 0) delete life;
    }

    mutable LifeFlag* _life = nullptr;
};

// The way to remember an object, a component or a record from one call to the next: it never keeps its target
// alive and reads as none once the target is gone. Everything runs on one thread.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : _target(target) {
        if (!target) return;
        _life = static_cast<const Referable*>(target)->Life();
        ++_life->holders;
    }
    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.Get())) {}
    Ref(const Ref& other) : _target(other._target), _life(other._life) {
        if (_life) ++_life->holders;
    }
    Ref(Ref&& other) noexcept
        : _target(std::exchange(other._target, nullptr)), _life(std::exchange(other._life, nullptr)) {}
    Ref& operator=(Ref other) noexcept {
        std::swap(_target, other._target);
        std::swap(_life, other._life);
        return *this;
    }
    ~Ref() {
        if (_life) Referable::Release(_life);
    }

    T* Get() const { return _life && _life->alive ? _target : nullptr; }
    // The assertion's message names the type, as a part of this function's name.
    T* operator->() const {
        assert(Get() && "the target of a Ref is gone or was never set");
        return _target;
    }
    T& operator*() const { return *operator->(); }
    explicit operator bool() const { return Get() != nullptr; }
    operator T*() const { return Get(); }

    // Two references to the same gone target are still the same reference, so sets can drop them.
    bool SameAs(const Ref& other) const { return _life == other._life; }

private:
    T* _target = nullptr;
    Referable::LifeFlag* _life = nullptr;
};

// Wraps a callback that may come late: it runs only while its receiver lives.
template <class T, class Callback>
auto Guard(T* receiver, Callback callback) {
    return [life = Ref<T>(receiver), callback = std::move(callback)](auto&&... args) mutable {
        if (life) std::invoke(callback, std::forward<decltype(args)>(args)...);
    };
}
