#include "state/items/EquipInfo.h"

#include "engine/base/Log.h"
#include "tables/PlainTables.h"
#include "tables/TableManager.h"
#include "tables/items/Equipment_Table.h"

void EquipInfo::Init(std::string uid, const std::string& tid, int reinforce, int exp, int cumulativeExp,
                     std::string belonging, const std::vector<EquipOptionData>& belongingOptions,
                     int isLock) {
    Uid = std::move(uid);
    SetAwaken(tid);
    Reinforce = reinforce;
    ReinforceExp = exp;
    ReinforceCExp = cumulativeExp;
    Belonging = std::move(belonging);
    IsLock = isLock == 1;
    if (!belongingOptions.empty()) SetBelongingOption(belongingOptions);
}

void EquipInfo::Init(const std::string& tid, int reinforce) {
    Reinforce = reinforce;
    Uid = tid;
    SetAwaken(tid);
}

void EquipInfo::SetAwaken(const std::string& tid) {
    Tid = tid;
    const TableManager& tables = *TableManager::Instance();
    const auto take = [&](const auto* row) {
        if (!row) return;
        Awaken = ToInt(row->equip_grade);
        ItemType = row->item_type;
    };
    take(EquipmentData = tables.Equipment_Table().TryGetData(tid));
    take(InfinityPackData = EquipmentData ? nullptr : tables.InfinityPack_Table().TryGetData(tid));
}

void EquipInfo::SetBelongingOption(const std::vector<EquipOptionData>& /*options*/) { NOT_BUILT(); }

float EquipInfo::GetReinforceBasicStat(Consts::STAT_APPLY /*stat*/) const {
    NOT_BUILT();
    return 0;
}

float EquipInfo::GetCombatPower() const {
    NOT_BUILT();
    return 0;
}
