/*
 * Judges whether a saved team meets a bonus condition, and finds and merges the string maps of
 * heroes' settings. IsTeamAttribute goes through the team once to count its heroes, attributes and
 * members of two fixed id lists, and every condition is then read from these counts.
 */
#include "ui/helpers/OptionHelpers.h"

#include "state/GameInfoManager.h"
#include "state/heroes/OrganizationInfo.h"
#include "tables/TableManager.h"
#include "tables/heroes/Character_PC_Table.h"

#include <algorithm>
#include <array>

bool Utils::IsTeamAttribute(const std::string& teamKey, Consts::TEAM_TAGET_IF condition) {
    using enum Consts::TEAM_TAGET_IF;
    static constexpr std::string_view girlTids[] = {"CH_devorevo_01", "CH_diziver_01", "CH_zovur_01",
                                                    "CH_vedodudir_01", "CH_zuvizedu_01"};
    static constexpr std::string_view boyTids[] = {"CH_dezidev_01", "CH_vadodiv_01"};

    int heroes = 0, girls = 0, boys = 0;
    std::array<int, 5> attributes{};  // how many heroes have each
    for (const auto& hero : GameInfoManager::Instance()->OrganizationInfo.GetTeam(teamKey)->SarnInfos) {
        const auto* row =
            hero ? TableManager::Instance()->Character_PC_Table().TryGetData(hero->Tid) : nullptr;
        // Empty places and ids without a row count for nothing, not even as heroes.
        if (!row) continue;
        ++heroes;
        girls += std::ranges::count(girlTids, hero->Tid);
        boys += std::ranges::count(boyTids, hero->Tid);
        const auto attribute = static_cast<std::size_t>(row->attribute);
        // Slot 0 stays at zero, so heroes without an attribute never make up a three, a four or a
        // pair.
        if (attribute > 0 && attribute < attributes.size()) ++attributes[attribute];
    }

    const int most = std::ranges::max(attributes);
    switch (condition) {
        case if_attribute_3: return most >= 3;
        case if_attribute_4: return most == 4;
        // Exactly two attributes with two heroes each; three and one does not do.
        case if_attribute_2and2: return std::ranges::count(attributes, 2) == 2;
        // Four heroes, no two of whom share a counted attribute.
        case if_attribute_4not: return heroes == 4 && most == 1;
        case if_gender_4girls: return girls == 4;
        case if_gender_4boys: return boys == 4;
        case if_gender_2and2: return girls == 2 && boys == 2;
    }
    return false;
}

OrderedMap<std::string, std::string>* ExtensionMethod::GetDict(
    std::vector<OrderedMap<std::string, std::string>>& maps, std::string_view characterTid) {
    // The result points into the caller's vector and is good only until that vector moves its
    // elements, as it may when it grows.
    for (auto& map : maps)
        if (const auto* key = map.Find("key"); key && *key == characterTid) return &map;
    return nullptr;
}

void ExtensionMethod::SetValue(OrderedMap<std::string, std::string>& data,
                               const OrderedMap<std::string, std::string>& charData) {
    for (const auto& [key, value] : charData) data.Set(key, value);
}
