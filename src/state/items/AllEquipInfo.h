#pragma once

#include "core/SharedList.h"
#include "engine/base/Ordered.h"
#include "state/items/EquipInfo.h"

#include <memory>
#include <string>
#include <string_view>

// All equipment and infinity packs of a player. A piece that nothing was done to yet is only counted.
class AllEquipInfo {
public:
    OrderedMap<std::string, int> StackEquipInfos;                    // how many, by the id of the row
    OrderedMap<std::string, std::shared_ptr<EquipInfo>> EquipInfos;  // by their own id

    int GetStackEquip(std::string_view tid) const { return StackEquipInfos.Get(tid); }
    std::shared_ptr<EquipInfo> GetEquip(std::string_view uuid) const { return EquipInfos.Get(uuid); }
    // The same, or for the id of a stack a new record of one of its pieces.
    std::shared_ptr<EquipInfo> GetEquipAllDict(const std::string& uuid) const;
    std::shared_ptr<EquipInfo> GetInfinityPackAllDict(const std::string& uuid) const;
    // The pieces of their own, then a new record for each stack that is not empty.
    SharedList<EquipInfo> GetAllEquipList() const;
};
