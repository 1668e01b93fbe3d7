/*
 * Keeps the player's hero records and derives lists and the red dots from them. A server section
 * goes hero by hero through SetSaRnInfoDict, which updates a known record or adds a new one; the
 * red dots are worked out after the whole section, so that they see each hero in its new state.
 * The sorted lists are built afresh on each call, but share the hero objects with the dictionary.
 */
#include "state/heroes/CharacterInfo.h"

#include "engine/base/Log.h"
#include "engine/base/Sort.h"
#include "state/RedDotManager.h"
#include "state/Shorthands.h"
#include "state/progress/RewardInfo.h"
#include "tables/heroes/Character_PC_Table.h"

#include <algorithm>

using namespace shorthands;

namespace {

SharedList<SarnInfo> StrongestFirst(SharedList<SarnInfo> heroes) {
    // The strict comparison lets equal powers tie: 500, 700, 500 becomes 700 and then the two of
    // 500.
    StableSort(heroes, [](const auto& a, const auto& b) { return a->CombatPower > b->CombatPower; });
    return heroes;
}

}  // namespace

void CharacterInfo::UpdateCharacter(JToken characterInfo, const std::string& argument) {
    ReadSection("characterinfo.M", characterInfo, [&] {
        for (const auto [tid, hero] : ServerMap(characterInfo))
            SetSaRnInfoDict(tid, ServerMap::Of(hero).Token(), argument);
    });
    Player().RewardInfo.UpdateCharacterCollectionReddot();
    UpdateCharacterRedDot();
}

void CharacterInfo::SetSaRnInfoDict(const std::string& tid, JToken info, const std::string& argument) {
    // This comes before the check of the tables, so only a new id needs a table row.
    if (const auto hero = GetSarn(tid))
        return hero->UpdsateSarnInfoData(tid, info, CHARACTER_USE_TYPE::None, argument);
    if (!Tables().Character_PC_Table().TryGetData(tid))
        return Log::Error("the server names the hero {}, which the tables don't have", tid);
    Add(std::make_shared<SarnInfo>(tid, info, CHARACTER_USE_TYPE::None, argument));
}

void CharacterInfo::Add(std::shared_ptr<SarnInfo> hero) {
    // Copied first, because the pointer is moved away on the next line while the event still needs
    // the id.
    const std::string tid = hero->Tid;
    if (_sarnInfoDict.Add(tid, std::move(hero))) OnCharacterAdded.Raise(tid);
}

std::shared_ptr<SarnInfo> CharacterInfo::GetSarn() const {
    return _sarnInfoDict.empty() ? nullptr : _sarnInfoDict.begin()->second;
}

SharedList<SarnInfo> CharacterInfo::GetAllSarn() const {
    SharedList<SarnInfo> heroes;
    for (const auto& [tid, hero] : _sarnInfoDict) heroes.push_back(hero);
    return heroes;
}

void CharacterInfo::For(const std::function<void(SarnInfo&)>& callBack) const {
    for (const auto& [tid, hero] : _sarnInfoDict) callBack(*hero);
}

std::vector<std::string> CharacterInfo::GetCombatSort() const {
    std::vector<std::string> tids;
    for (const auto& hero : StrongestFirst(GetAllSarn())) tids.push_back(hero->Tid);
    return tids;
}

SharedList<SarnInfo> CharacterInfo::GetCombatSortToAvailable() const {
    auto heroes = GetAllSarn();
    // Works on a separate list of pointers, so the dictionary keeps the heroes dropped here.
    std::erase_if(heroes, [](const auto& hero) {
        return hero->UsedTotal || hero->CharacterUseType == CHARACTER_USE_TYPE::Story ||
               hero->CharacterUseType == CHARACTER_USE_TYPE::Helper;
    });
    return StrongestFirst(std::move(heroes));
}

void CharacterInfo::UpdateCharacterRedDot() const {
    RedDotManager::Instance()->SetActiveRedDot(
        "reddot_menu_character", std::ranges::any_of(GetAllSarn(), &SarnInfo::IsBreakthroughAble));
}
