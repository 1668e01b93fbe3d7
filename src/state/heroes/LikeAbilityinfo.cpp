/*
 * Stores the affection that the server reports for each hero and hands its level to the hero's
 * stats. Records and heroes may come in either order: a record without its hero changes no stat,
 * and UpdateLikeAbilityStats can catch up once the heroes are there.
 */
#include "state/heroes/LikeAbilityinfo.h"

#include "engine/base/Numbers.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "tables/TidParts.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/screens/SarnTalk_Profile_Table.h"

#include <fmt/format.h>

using namespace shorthands;

void CharacterLikeAbilityInfo::UpdateCharacterLikeAbility(const std::string& tid, JToken token) {
    Tid = tid;
    const auto record = ServerMap::Of(token);
    record.Read("L", Level);
    record.Read("E", Exp);
    record.Read("CE", CumulativeExp);
    record.Read("NT", NowTime);
    record.Read("GC", GiftCount);
    record.Read("GCR", GiftResetCount);
    record.Read("TC", TouchCount);
    record.Read("R", RewardIndex);
    record.Read("ID", MemorialIndex);
}

int CharacterLikeAbilityInfo::LeftGiftCount() const { return Define("qn_gift_reset").opt_01_int - GiftCount; }

void LikeAbilityinfo::UpdateCharacterLikeAbility(JToken members) {
    ReadSection("likeabilityinfo.M", members, [&] {
        for (const auto [tid, record] : ServerMap(members)) SetLikeAbilityInfoDict(tid, record);
    });
}

void LikeAbilityinfo::SetLikeAbilityInfoDict(const std::string& tid, JToken token) {
    _characterLikeAbilityInfos[tid].UpdateCharacterLikeAbility(tid, token);
    UpdateLikeAbilityStat(tid);
}

void LikeAbilityinfo::UpdateLikeAbilityStat(const std::string& tid) {
    const auto hero = Player().CharacterInfo.GetSarn(tid);
    if (const auto* affection = hero ? TryGetData(tid) : nullptr)
        hero->UpdateLikeAbilityStat(affection->Level);
}

void LikeAbilityinfo::UpdateLikeAbilityStats() {
    Player().CharacterInfo.For([this](const SarnInfo& hero) { UpdateLikeAbilityStat(hero.Tid); });
}

CharacterLikeAbilityInfo* LikeAbilityinfo::TryGetData(const std::string& tid) {
    if (auto* info = _characterLikeAbilityInfos.Find(tid)) return info;
    // The table decides whether an unknown id is a hero; only then is a record with the defaults
    // made, so the lookup can change the dictionary.
    if (!Tables().Character_PC_Table().TryGetData(tid)) return nullptr;
    return &_characterLikeAbilityInfos.Set(tid, {.Tid = tid});
}

int LikeAbilityinfo::TouchCount() const {
    // Summed in 64 bits, so that adding up many counts can't overflow an int.
    std::int64_t touches = 0;
    for (const auto& [tid, info] : _characterLikeAbilityInfos) touches += info.TouchCount;
    return SaturatingCast<int>(touches);
}

int LikeAbilityinfo::LeftTouchCount() const {
    // With a limit of 10 and touches of 3 and 4 on two heroes, 3 are left. Touches beyond the
    // limit make the result negative.
    return TableManager::IsInstance() ? Define("qn_daily_like_push").opt_01_int - TouchCount() : 0;
}

bool LikeAbilityinfo::IsClearMemorial(std::string_view stageTid) const {
    const auto* info =
        _characterLikeAbilityInfos.Find(fmt::format("CH_{}_{}", TidPart(stageTid, 1), TidPart(stageTid, 2)));
    // An equal index counts: 2 covers the stages with index 1 and 2, but not 3. A hero without a
    // record has cleared none.
    return info && info->MemorialIndex >= Tables().SarnTalk_Profile_Table().GetMemorialStageIndex(stageTid);
}
