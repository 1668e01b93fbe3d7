/*
 * Finds and lists equipment and packs across two stores, the records with an id of their own and
 * the bare counts, for which a record is built on demand.
 */
#include "state/items/AllEquipInfo.h"

std::shared_ptr<EquipInfo> AllEquipInfo::GetEquipAllDict(const std::string& uuid) const {
    if (!StackEquipInfos.Contains(uuid)) return GetEquip(uuid);
    // Each call builds a new record, so a change made to it reaches neither the count nor a later
    // call.
    const auto piece = EquipInfo::OutOfStack(uuid);
    return piece->EquipmentData ? piece : nullptr;
}

std::shared_ptr<EquipInfo> AllEquipInfo::GetInfinityPackAllDict(const std::string& uuid) const {
    if (!StackEquipInfos.Contains(uuid)) return GetEquip(uuid);
    const auto pack = EquipInfo::OutOfStack(uuid);
    return pack->InfinityPackData ? pack : nullptr;
}

SharedList<EquipInfo> AllEquipInfo::GetAllEquipList() const {
    SharedList<EquipInfo> pieces;
    for (const auto& [uid, piece] : EquipInfos) pieces.push_back(piece);
    for (const auto& [tid, count] : StackEquipInfos) {
        // A stack's key can remain with a count of 0.
        if (count == 0) continue;
        if (auto piece = EquipInfo::OutOfStack(tid); piece->EquipmentData || piece->InfinityPackData)
            pieces.push_back(std::move(piece));
    }
    return pieces;
}
