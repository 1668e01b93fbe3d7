/*
 * Looks up the operation on the target's class at each run; content's own argument wins over the
 * one that the event passes.
 */
#include "engine/object/CallEvent.h"

#include "engine/base/Log.h"
#include "engine/object/ComponentClass.h"

void AuthoredCall::Run(const Value& given) const {
    if (!target) return;
    const OperationInfo* found = target->Class().FindOperation(operation);
    if (!found) {
        Log::Error("{} has no operation \"{}\"", target->Class().Name(), operation);
        return;
    }
    found->call(*target, argument.IsAbsent() ? given : argument);
}
