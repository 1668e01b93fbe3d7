#pragma once

#include "engine/animation/AnimatorController.h"

#include <string>
#include <string_view>
#include <typeinfo>

// Makes state behaviours known to content, beside the component classes of their folder:
//
//     REGISTER_STATE_BEHAVIOUR(AiBaseStateMachine, StateBehaviour);
//     REGISTER_STATE_BEHAVIOUR(MoveStateMachine, AiBaseStateMachine);
//
// The second name is the direct base class; the fields of both can be set. Only registration files include
// this.
#define REGISTER_STATE_BEHAVIOUR(Class, Base) behaviours::Register<Class, Base>(#Class)

namespace behaviours {

struct BehaviourClass {
    std::string name;
    const std::type_info* type;
    const std::type_info* base;
    std::shared_ptr<StateBehaviour> (*create)();
    BehaviourSettings::CopyFunction copy;
    // Reads a member into the field of that name and says whether the class itself, not its base, has one.
    bool (*readField)(StateBehaviour&, std::string_view name, const boost::json::value&, FieldReader&);
};

// Registering a class twice changes nothing.
void Register(BehaviourClass behaviourClass);

template <class T>
bool ReadFieldOf([[maybe_unused]] StateBehaviour& behaviour, [[maybe_unused]] std::string_view name,
                 [[maybe_unused]] const boost::json::value& value, [[maybe_unused]] FieldReader& reader) {
    bool found = false;
    if constexpr (HasFields<T>)
        T::VisitFields(static_cast<T&>(behaviour), [&](const char* field, auto& target) {
            if (name != field) return;
            found = true;
            ReadField(value, target, reader);
        });
    return found;
}

template <std::derived_from<StateBehaviour> T, std::derived_from<StateBehaviour> Base>
    requires std::derived_from<T, Base>
void Register(const char* name) {
    Register({name, &typeid(T), &typeid(Base),
              []() -> std::shared_ptr<StateBehaviour> { return std::make_shared<T>(); },
              &BehaviourSettings::Copy<T>, &ReadFieldOf<T>});
}

}  // namespace behaviours
