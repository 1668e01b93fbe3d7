/*
 * Builds the names under which a hero's pictures, costume and voice are found, and gives a few
 * facts for showing heroes. Most of it is plain mapping from the arguments. ToCostumeKey is the
 * exception, since its result depends on the costume that the player's hero wears now and on which
 * assets exist, so the same arguments can give another name later.
 */
#include "state/helpers/HeroHelpers.h"

#include "core/Cases.h"
#include "core/GameManager.h"
#include "core/text/TextHelpers.h"
#include "engine/content/Assets.h"
#include "state/GameInfoManager.h"
#include "state/heroes/CharacterInfo.h"
#include "tables/TableManager.h"
#include "tables/heroes/CharacterRows.h"
#include "tables/heroes/Character_Awakening_Table.h"
#include "tables/heroes/Character_LikeAbility_Table.h"
#include "tables/heroes/Costume_Table.h"

#include <boost/algorithm/string/replace.hpp>

std::string ExtensionMethod::ToPortraitName(std::string_view name, Consts::PORTRAIT_TYPE type) {
    // The check relies on the portrait types lying between change and team without gaps. A type
    // outside that range gets no suffix, so the name "x" gives just "IC_x".
    const bool isKnown = type >= Consts::PORTRAIT_TYPE::change && type <= Consts::PORTRAIT_TYPE::team;
    return fmt::format("IC_{}{}", name, isKnown ? "_" + NameOf(type) : "");
}

// Each step that finds nothing falls back to the plain resourceid: no game state, a hero the
// player doesn't have, no costume worn, or a costume without a row.
std::string ExtensionMethod::ToCostumeKey(const std::string& resourceid, const std::string& characterTid) {
    if (!GameInfoManager::IsInstance()) return resourceid;
    const auto hero = GameInfoManager::Instance()->CharacterInfo.GetSarn(characterTid);
    if (!hero || hero->CostumeTid.empty()) return resourceid;
    const auto* costume = TableManager::Instance()->Costume_Table().TryGetData(hero->CostumeTid);
    if (!costume) return resourceid;
    // Replaces every occurrence of the hero's tid: with the tid "h1" and the art "h1b",
    // "IC_h1_team" becomes "IC_h1b_team". A name that doesn't contain the tid stays as it is.
    const std::string key = boost::replace_all_copy(resourceid, characterTid, costume->costume_art_01);
    // Where the hero has something and the costume doesn't, it keeps its own.
    const Assets& assets = Assets::Current();
    // The plain name is kept only if it exists and the costume's doesn't. If neither exists, the
    // costume's name is returned, so the result is no proof that there is an asset.
    return assets.Exists(resourceid) && !assets.Exists(key) ? resourceid : key;
}

std::string ExtensionMethod::GetOrgnizationString(std::string_view tid) {
    return fmt::format("formation_sound_{}", tid);
}

std::string ExtensionMethod::toTableString(LikeAbilityInfoType type) {
    using enum LikeAbilityInfoType;
    return ToTableText(CaseOf<const char*>(type,
                                           {{Constellation, "str_ui_character_profile_content_01"},
                                            {Height, "str_ui_character_profile_content_02"},
                                            {Birthday, "str_ui_character_profile_content_03"},
                                            {Like, "str_ui_character_profile_content_08"},
                                            {Hate, "str_ui_character_profile_content_09"},
                                            {CV, "str_ui_character_profile_content_10"},
                                            {Significant, "str_ui_character_profile_content_11"}},
                                           ""));
}

int Utils::HighestLevel(const Character_PC_TableData& hero) {
    constexpr int highestShown = 100;
    const int cap = TableManager::Instance()->Character_Awakening_Table().GetMaxLevel(hero.class_type,
                                                                                      hero.character_style);
    // The cap comes from the awakening rows for the hero's class and style. A cap of 80 gives 80,
    // one of 120 is cut to 100, and 0 or less counts as no cap and gives 100.
    return cap > 0 ? std::min(highestShown, cap) : highestShown;
}

void Utils::PlayMemorialSequence(const std::string& sequenceName, std::function<void()> started,
                                 std::function<void()> completed) {
    // The sequence is looked for in this one table, so sequenceName must come from there. Both
    // callbacks are handed over to StoryPlay.
    GameManager::Instance()->StoryPlay("Sequence_Table_sarntalk_01", sequenceName, std::move(started),
                                       std::move(completed));
}
