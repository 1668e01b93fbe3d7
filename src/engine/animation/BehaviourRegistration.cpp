/*
 * Keeps the list of registered state behaviours and builds one from content: the class member
 * picks the entry, which creates the object, and the other members are read into its fields.
 */
#include "engine/animation/BehaviourRegistration.h"

namespace behaviours {

namespace {

std::vector<BehaviourClass>& All() {
    // Made on the first call, so registering can't come too early for it.
    static std::vector<BehaviourClass> all;
    return all;
}

const BehaviourClass* Find(const std::type_info& type) {
    for (const auto& one : All())
        if (*one.type == type) return &one;
    return nullptr;
}

}  // namespace

void Register(BehaviourClass behaviourClass) {
    if (!Find(*behaviourClass.type)) All().push_back(std::move(behaviourClass));
}

}  // namespace behaviours

void FieldFormat<BehaviourSettings>::Read(const boost::json::value& value, BehaviourSettings& field,
                                          FieldReader& reader) {
    const auto* members = value.if_object();
    const auto* name = members ? members->if_contains("class") : nullptr;
    if (!name || !name->is_string()) return reader.Report("a behaviour names its class");
    const auto& all = behaviours::All();
    const auto found =
        std::find_if(all.begin(), all.end(), [&](const auto& one) { return name->get_string() == one.name; });
    if (found == all.end())
        return reader.Report("there is no state behaviour \"" + std::string(name->get_string()) + "\"");

    auto behaviour = found->create();
    for (const auto& member : *members) {
        if (member.key() == "class") continue;
        // Tries the class itself, then its registered bases one by one. The search ends at a base
        // that isn't registered, so fields above that one aren't reached.
        const auto* owner = &*found;
        while (owner && !owner->readField(*behaviour, member.key(), member.value(), reader))
            owner = behaviours::Find(*owner->base);
        // An unknown member is reported, but the others are still read and the behaviour is kept.
        if (!owner) reader.Report("there is no field \"" + std::string(member.key()) + "\"");
    }
    field = BehaviourSettings(std::move(behaviour), found->copy);
}
