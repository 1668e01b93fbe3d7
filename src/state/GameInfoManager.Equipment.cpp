#include "state/GameInfoManager.h"

#include "core/QNPlayerPrefs.h"
#include "core/consts/App.h"
#include "engine/base/Log.h"
#include "state/items/AllEquipInfo.h"
#include "tables/PlainTables.h"
#include "tables/TableManager.h"
#include "tables/items/Equipment_Table.h"

namespace {

std::shared_ptr<EquipInfo> OutOfStack(const std::string& tid) {
    auto piece = std::make_shared<EquipInfo>();
    piece->Init(tid);
    return piece;
}

}  // namespace

const Stage_TableData* GameInfoManager::GetCurrentStageData() const {
    NOT_BUILT();
    return nullptr;
}

int GameInfoManager::GetAmount(const std::string& /*itemTid*/) const {
    NOT_BUILT();
    return 0;
}

int GameInfoManager::GetCurrency(const std::string& /*itemTid*/) const {
    NOT_BUILT();
    return 0;
}

std::shared_ptr<ItemInfo> GameInfoManager::GetItemInfo(const std::string&, bool) const {
    NOT_BUILT();
    return nullptr;
}

std::shared_ptr<EquipInfo> GameInfoManager::GetEquipInfo(const std::string& uid) const {
    auto held = AllEquipInfos.EquipInfos.Get(uid);
    if (held && held->EquipmentData) return held;
    return TableManager::Instance()->Equipment_Table().TryGetData(uid) ? OutOfStack(uid) : nullptr;
}

std::shared_ptr<EquipInfo> GameInfoManager::GetInfinityPackInfo(const std::string& uid) const {
    auto held = AllEquipInfos.EquipInfos.Get(uid);
    if (held) return held->ItemType == Consts::ITEM_TYPE::infinity_pack ? held : nullptr;
    return TableManager::Instance()->InfinityPack_Table().TryGetData(uid) ? OutOfStack(uid) : nullptr;
}

int GameInfoManager::CheckMainTabIsDisable(const std::string& /*mainTab*/) const {
    NOT_BUILT();
    return 0;
}

void GameInfoManager::SetActiveContentReddot() { NOT_BUILT(); }
void GameInfoManager::ClearStageBonus() { NOT_BUILT(); }
