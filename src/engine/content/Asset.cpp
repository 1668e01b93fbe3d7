/*
 * Keeps asset classes by name in one map, made on first use so that registering works at any time
 * during start-up.
 */
#include "engine/content/Asset.h"

#include <map>

namespace {

std::map<std::string, AssetClass, std::less<>>& Classes() {
    static std::map<std::string, AssetClass, std::less<>> classes;
    return classes;
}

}  // namespace

const AssetClass* AssetClass::Find(std::string_view name) {
    const auto found = Classes().find(name);
    return found == Classes().end() ? nullptr : &found->second;
}

// The first entry under a name stays.
void AssetClass::Register(std::string name, Create create) { Classes().try_emplace(std::move(name), create); }
