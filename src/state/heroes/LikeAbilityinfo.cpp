#include "state/heroes/LikeAbilityinfo.h"

#include "tables/TableManager.h"
#include "tables/heroes/Character_PC_Table.h"

CharacterLikeAbilityInfo* LikeAbilityinfo::TryGetData(const std::string& tid) {
    if (auto* info = _characterLikeAbilityInfos.Find(tid)) return info;
    if (!TableManager::Instance()->Character_PC_Table().TryGetData(tid)) return nullptr;
    return &_characterLikeAbilityInfos.Set(tid, {.Tid = tid});
}
