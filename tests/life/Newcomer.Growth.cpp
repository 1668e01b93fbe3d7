/*
 * Spends the gathered materials on the heroes and names what is still short. GrowsTheTeam opens
 * one hero after the other and hands him to the methods for level, equipment, skills and
 * breakthrough, which ask the state whether a step can be paid before they tap. Wishes lists the
 * lacking items in order of urgency, and WhereToGoFor turns one of them into a dungeon. The heroes
 * are live records, so a value read after a tap can differ from the one before it.
 */
#include "life/Newcomer.h"
#include "screens/team/UICharacterListViewer.h"
#include "state/GameInfoManager.h"
#include "state/account/AbilityInfo.h"
#include "state/helpers/ItemHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/items/EquipInfo.h"
#include "state/stats/SkillInfo.h"
#include "tables/TableManager.h"
#include "tables/battle/Skill_Reinforce_Cost_Table.h"
#include "tables/heroes/CharacterRows.h"
#include "tables/heroes/Character_Awakening_Table.h"
#include "tables/items/EquipmentRows.h"
#include "tables/items/Equipment_Awaken_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/CharacterCellData.h"

#include <gtest/gtest.h>

#include <algorithm>

// Five heroes, as many as the arena takes. Whoever is weakest gets the pellets; the team is dressed, too.
void NewcomerTest::GrowsTheTeam() {
    const auto team = Team();
    auto five = State().CharacterInfo.GetAllSarn();
    std::ranges::sort(five, std::greater(), [&](const auto& hero) {
        // The team comes first whatever its power: (1, 900) sorts before (0, 5000). Cutting the
        // list to five thus drops outsiders before anyone of the team.
        return std::pair(std::ranges::count(team, hero), hero->CombatPower);
    });
    five.resize(std::min<std::size_t>(five.size(), 5));
    // Pellets are shared, so the order of visits decides who gets them; the lowest level goes
    // first.
    std::ranges::sort(five, {}, [](const auto& hero) { return hero->Level; });
    for (const auto& hero : five) {
        SCOPED_TRACE(hero->Tid);
        const bool isInTeam = std::ranges::count(team, hero) > 0;
        // An outsider is only raised in level, so without the means for it the way to his page is
        // spared. The team goes on, since equipment or skills may still be due.
        if (!isInTeam && !CanRaise(*hero)) continue;
        if (!Follows({"OnClickCharacter"})) return;
        const auto isHe = [&](const UICharacterListViewerCell& cell) {
            return cell.Record() && cell.Record()->Tid == hero->Tid;
        };
        if (!ScrollsDownAndTouches<UICharacterListViewerCell>(isHe, 960)) {
            ADD_FAILURE() << "he isn't in the list";
            continue;
        }
        RaisesHisLevel(*hero);
        if (isInTeam) {
            DressesHim(*hero);
            RaisesHisSkills(*hero);
            BreaksThrough(*hero);
        }
        GoesHome();
    }
}

// Below the highest level a single pellet of either size is enough. At the highest level the next
// step is awakening, which takes its materials and 40,000 gold; a hero who is fully awakened there
// can't be raised.
bool NewcomerTest::CanRaise(const SarnInfo& hero) {
    if (!hero.GetIsMaxLevel())
        return State().GetAmount("i_exp_pellet_01") + State().GetAmount("i_exp_pellet_02") > 0;
    return !hero.GetIsMaxAwaken() &&
           CanPay(TableManager::Instance()->Character_Awakening_Table().GetMaterialData(
                      hero.GetCharacterClassType(), hero.GetAttribute(), hero.Awakening),
                  40'000);
}

void NewcomerTest::RaisesHisLevel(SarnInfo& hero) {
    if (!CanRaise(hero)) return;
    // Awakening goes first because a hero at his highest level can take no pellets. Both questions
    // are then asked again: if he is still at the limit, or no pellet is left, the visit to the
    // pellets is skipped.
    if (hero.GetIsMaxLevel()) {
        Follows({"InfoTab", "submitButton", "OnClickAwaken"});
        PlaysOnUntil([] { return !InSight("UIReinforceResultUI"); }, 10);
    }
    if (hero.GetIsMaxLevel() || !CanRaise(hero)) return;
    if (Follows({"submitButton", "OnClickAutoSelect", "OnClickReinforce"})) _tooHard.clear();
    // Some of a large pellet may be lost.
    if (InSight("UIPopupAlert")) Touches("OnClickOk");
    PlaysOnUntil([] { return !InSight("UIReinforceResultUI"); }, 10);
    if (!hero.GetIsMaxLevel()) Touches("OnClickBackButton");
}

// The best that he has, and each piece as far as the stones of the day go.
void NewcomerTest::DressesHim(SarnInfo& hero) {
    if (!Touches("EquipTab")) return;
    const auto best = hero.GetRecomendEquipDict(Consts::RECOMMEND_TYPE_ID::pve);
    // The popup is opened only when the recommended set differs from what he wears.
    if (best && *best != hero.GetEquipments()) Follows({"OnClickShowRecommendPopupButton", "ForStages"});
    // Slots count from 0 here but from 1 in the widgets' names: slot 0 is tapped as Slot1.
    for (int slot = 0; slot < 6; ++slot) {
        const auto piece = hero.GetEquipment(Utils::IntToItemType(slot));
        if (!piece || !(CanReinforce(*piece) || CanAwaken(*piece))) continue;
        if (!Touches("Slot" + std::to_string(slot + 1)) || !Follows({"Reinforce"})) continue;
        // The two cases exclude each other, as CanReinforce needs a piece below its full
        // reinforcement and CanAwaken one that has reached it.
        if (CanReinforce(*piece)) {
            Follows({"OnClickAutoSelectMaterial", "OnClickReinforce"});
            // PlaysOnUntil asks its condition before it reacts, so the result is seen before it is
            // closed as a notice.
            PlaysOnUntil([] { return InSight("UIEquipReinforceResultUI"); }, 3);
        } else {
            Follows({"AwakenTab", "OnClickAwaken"});
        }
        // The comma makes each look that doesn't find UICharacter press Escape once and count as
        // not there yet.
        PlaysOnUntil([] { return InSight("UICharacter") || (PressKey(KeyCode::Escape), false); }, 10);
    }
}

// Both kinds of stone count together: 3 of one and 2 of the other are enough. Gold of exactly
// 2,000 isn't.
bool NewcomerTest::CanReinforce(const EquipInfo& piece) {
    return !piece.IsMaxReinforce() && State().GetAmount("i_gold") > 2000 &&
           State().GetAmount("i_equip_reinforce_01") + State().GetAmount("i_equip_reinforce_02") >= 5;
}

bool NewcomerTest::CanAwaken(const EquipInfo& piece) {
    if (!piece.IsMaxReinforce() || piece.IsMaxAwaken()) return false;
    const auto& steps = TableManager::Instance()->Equipment_Awaken_Table();
    const std::string group = piece.EquipmentData->awaken_id;
    const auto* step = steps.GetAwakenData(group, piece.Awaken + 1);
    // A missing row for the next awakening gives a null step, which has to be ruled out before its
    // cost is read.
    return step && State().GetAmount("i_gold") >= step->cost_gold &&
           std::ranges::all_of(
               steps.GetAwakenMaterialData(group, piece.Awaken + 1),
               [](const auto& material) { return State().GetAmount(material.ItemKey) >= material.Amount; });
}

// The points of the account's levels go to the attributes of his team.
void NewcomerTest::SpendsAbilityPoints() {
    for (const auto& hero : Team()) {
        // Asked for each hero anew, because the one before him may have used up the points.
        if (State().AbilityInfo.AbilityPoint < 3) return;
        if (!Follows({"OnClickMenu", "UserAbility"})) return;
        std::string style = NameOf(hero->GetAttribute());
        // The widget's name begins with a capital letter, which NameOf doesn't promise.
        style[0] = static_cast<char>(std::toupper(style[0]));
        Touches(style);
        Touches("OnClickPlus");
        Touches("OnClickPlus");
        Touches("OnClickUsePoint");
        Touches("Ok");
        GoesHome();
    }
}

void NewcomerTest::RaisesHisSkills(SarnInfo& hero) {
    using enum Consts::SKILL_CATEGORY;
    const auto& costs = TableManager::Instance()->Skill_Reinforce_Cost_Table();
    // The order is a preference: what one skill uses up is gone when CanPay is asked for the next.
    for (const auto skill : {ActiveA, Special, Normal, ActiveB}) {
        const auto info = State().GetSkillInfo(hero.Row()->GetSkill(skill));
        const int next = info ? info->Reinforce() + 1 : 0;
        const auto price =
            costs.GetMaterialData(hero.GetAttribute(), hero.GetCharacterClassType(), skill, next);
        // An empty price has to be refused here, since CanPay would find all of its materials
        // present and look at the gold alone.
        if (price.empty() || !CanPay(price, costs.GetCostGold(skill, next))) continue;
        Follows({"SkillTab", NameOf(skill), "OnClickSubmit"});
    }
}

void NewcomerTest::BreaksThrough(SarnInfo& hero) {
    if (!hero.IsBreakthroughAble()) return;
    if (!Follows({"LimitTab", "OnClickQuickSelectButton"})) return;
    for (const char* payment : {"matPieceCell", "matStoneCell"}) {
        const int before = hero.Breakthrough();
        if (Touches(payment)) Touches("OnClickLimitBreak");
        // The tap alone proves nothing. Only a higher Breakthrough ends the visit; otherwise the
        // second payment is tried.
        if (hero.Breakthrough() > before) return;
    }
}

bool NewcomerTest::CanPay(const OrderedMap<std::string, int>& price, int gold) {
    return State().GetAmount("i_gold") >= gold && std::ranges::all_of(price, [](const auto& item) {
               return State().GetAmount(item.first) >= item.second;
           });
}

// The order counts, for WhereToGoFor picks by position. The pellet is added whatever the state, so
// the list is never empty, and the remainder taken there relies on that.
std::vector<std::string> NewcomerTest::Wishes() {
    using enum Consts::SKILL_CATEGORY;
    const TableManager& tables = *TableManager::Instance();
    std::vector<std::string> wishes;
    const auto wish = [&](const OrderedMap<std::string, int>& price) {
        // Only what falls short of the full price is added, and each id once, even if several
        // heroes need it.
        for (const auto& [tid, count] : price)
            if (State().GetAmount(tid) < count && !std::ranges::count(wishes, tid)) wishes.push_back(tid);
    };
    for (const auto& hero : Team())
        if (hero->Level + 3 >= hero->GetMaxLevel())
            wish(tables.Character_Awakening_Table().GetMaterialData(hero->GetCharacterClassType(),
                                                                    hero->GetAttribute(), hero->Awakening));
    wishes.push_back("i_exp_pellet");
    if (State().GetAmount("i_gold") < 50'000) wishes.push_back("i_gold");
    for (const auto& hero : Team())
        for (const auto skill : {ActiveA, Special}) {
            const auto info = State().GetSkillInfo(hero->Row()->GetSkill(skill));
            if (info)
                wish(tables.Skill_Reinforce_Cost_Table().GetMaterialData(
                    hero->GetAttribute(), hero->GetCharacterClassType(), skill, info->Reinforce() + 1));
        }
    return wishes;
}

// Successive visits go round the list: with three wishes, visit 4 takes the one at index 1. The
// list mustn't be empty, nor the visit negative.
std::pair<Consts::CONTENTS_TYPE_ID, int> NewcomerTest::WhereToGoFor(const std::vector<std::string>& wishes,
                                                                    int visit) {
    using enum Consts::CONTENTS_TYPE_ID;
    static const std::tuple<const char*, Consts::CONTENTS_TYPE_ID, int> dungeons[] = {
        {"i_essence_red", elemental, 101},
        {"i_essence_green", elemental, 102},
        {"i_essence_blue", elemental, 103},
        {"i_essence_purple", elemental, 104},
        {"i_gold", gold, 105},
        {"i_exp_pellet", exp, 106},
        {"i_manual_guardian", content_class, 107},
        {"i_manual_striker", content_class, 108},
        {"i_manual_ranger", content_class, 109},
        {"i_manual_supporter", content_class, 110}};
    const std::string& wish = wishes[static_cast<std::size_t>(visit) % wishes.size()];
    // Compared by its beginning, so "i_essence_red_02" leads to theme 101. A wish that no row
    // covers falls through to the pellets.
    for (const auto& [item, content, theme] : dungeons)
        if (wish.starts_with(item)) return {content, theme};
    return {exp, 106};
}
