#include "state/items/AllEquipInfo.h"

namespace {

std::shared_ptr<EquipInfo> PieceOfStack(const std::string& tid) {
    auto piece = std::make_shared<EquipInfo>();
    piece->Init(tid);
    return piece;
}

}  // namespace

std::shared_ptr<EquipInfo> AllEquipInfo::GetEquipAllDict(const std::string& uuid) const {
    if (!StackEquipInfos.Contains(uuid)) return GetEquip(uuid);
    const auto piece = PieceOfStack(uuid);
    return piece->EquipmentData ? piece : nullptr;
}

std::shared_ptr<EquipInfo> AllEquipInfo::GetInfinityPackAllDict(const std::string& uuid) const {
    if (!StackEquipInfos.Contains(uuid)) return GetEquip(uuid);
    const auto pack = PieceOfStack(uuid);
    return pack->InfinityPackData ? pack : nullptr;
}

SharedList<EquipInfo> AllEquipInfo::GetAllEquipList() const {
    SharedList<EquipInfo> pieces;
    for (const auto& [uid, piece] : EquipInfos) pieces.push_back(piece);
    for (const auto& [tid, count] : StackEquipInfos) {
        if (count == 0) continue;
        if (auto piece = PieceOfStack(tid); piece->EquipmentData || piece->InfinityPackData)
            pieces.push_back(std::move(piece));
    }
    return pieces;
}
