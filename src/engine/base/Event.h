#pragma once

#include "engine/base/Ref.h"

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

// An ordered list of handlers. A handler is known by its receiver and operation; one that was added twice
// runs twice, and removing takes the last match. Raising walks the list as it stood at the start: what is
// added or removed meanwhile counts from the next raise on. Handlers of dead receivers are skipped.
template <class... Args>
class Event {
public:
    template <class T, class Base>
        requires std::derived_from<T, Base>
    void Add(T* receiver, void (Base::*operation)(Args...)) {
        Base* target = receiver;
        Append({Identity(target, operation), receiver,
                [target, operation](Args... args) { (target->*operation)(args...); }});
    }
    // For operations that do not need the arguments.
    template <class T, class Base>
        requires(std::derived_from<T, Base> && sizeof...(Args) > 0)
    void Add(T* receiver, void (Base::*operation)()) {
        Base* target = receiver;
        Append({Identity(target, operation), receiver,
                [target, operation](Args...) { (target->*operation)(); }});
    }
    // A callback that ends with its receiver; it goes with RemoveAll(receiver).
    template <class T, std::invocable<Args...> Callback>
    void Add(T* receiver, Callback callback) {
        Append({Key{}, receiver, std::move(callback)});
    }
    // A callback that stays as long as the event does.
    void Add(std::function<void(Args...)> callback) { Append({Key{}, std::nullopt, std::move(callback)}); }

    template <class T, class Base, class... Parameters>
        requires std::derived_from<T, Base>
    void Remove(T* receiver, void (Base::*operation)(Parameters...)) {
        const Key key = Identity(static_cast<Base*>(receiver), operation);
        for (std::size_t i = Count(); i-- > 0;) {
            if (!((*_handlers)[i].key == key)) continue;
            Own().erase(Own().begin() + static_cast<std::ptrdiff_t>(i));
            return;
        }
    }
    // Takes out everything that belongs to the receiver.
    void RemoveAll(const Referable* receiver) {
        if (Count() > 0)
            std::erase_if(Own(),
                          [&](const Handler& one) { return one.owner && one.owner->Get() == receiver; });
    }
    void Clear() { _handlers.reset(); }

    std::size_t Count() const { return _handlers ? _handlers->size() : 0; }
    bool Empty() const { return Count() == 0; }

    void Raise(Args... args) const {
        const auto current = _handlers;
        if (!current) return;
        for (const Handler& handler : *current)
            if (!handler.owner || *handler.owner) handler.call(args...);
    }
    void operator()(Args... args) const { Raise(args...); }

private:
    struct Key {
        const void* receiver = nullptr;
        std::array<std::byte, 2 * sizeof(void*)> operation{};
        const void* type = nullptr;

        bool operator==(const Key&) const = default;
    };
    struct Handler {
        Key key;
        std::optional<Ref<const Referable>> owner;  // none: the handler belongs to nobody and always runs
        std::function<void(Args...)> call;
    };

    template <class Operation>
    static constexpr char TypeMark = 0;

    template <class T, class Operation>
    static Key Identity(T* receiver, Operation operation) {
        Key key{receiver, {}, &TypeMark<Operation>};
        static_assert(sizeof(operation) <= sizeof(key.operation));
        std::memcpy(key.operation.data(), &operation, sizeof(operation));
        return key;
    }
    void Append(Handler handler) { Own().push_back(std::move(handler)); }

    // The list to change: a copy while a raise still walks the old one.
    std::vector<Handler>& Own() {
        if (!_handlers)
            _handlers = std::make_shared<std::vector<Handler>>();
        else if (_handlers.use_count() > 1)
            _handlers = std::make_shared<std::vector<Handler>>(*_handlers);
        return *_handlers;
    }

    std::shared_ptr<std::vector<Handler>> _handlers;
};
