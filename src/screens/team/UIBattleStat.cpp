/*
 * Shows the statistics of a battle as one line of bars for each listed unit. Show picks the
 * source: a duel fills an enemy and an own list and marks the winner, while another battle fills
 * the stage list. UpdateBattleStat finds the side's top value and best attacker in a first pass
 * over the units, then hands both to the lines, calling Show and then ShowPvpInfo on each.
 */
#include "screens/team/UIBattleStat.h"

#include "combat/battle/pvp/CombatControllerPvP.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/ui/Slider.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/cells/UITeamSlot.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UIBattleStatInfo::Show(const std::string& tid, int level, int top, const BattleStat& stat,
                            bool isOthers) {
    SetActive(true);
    const auto* row = Tables().Character_PC_Table().TryGetData(tid);
    _nameTMP->SetText(row ? ExtensionMethod::ToTableText(row->str) : "");
    _uiTeamSlot->SetupTeam(tid, level, {.isOthers = isOthers});
    // The bar drops the fraction so that it moves in whole numbers like its label. With a top of
    // 2000, an amount of 500.9 sets the bar to 500, a quarter of its length.
    const auto show = [top](Slider& bar, ExTMPUI& label, float amount) {
        bar.SetMin(0);
        bar.SetMax(static_cast<float>(top));
        bar.SetValue(std::trunc(amount));
        label.SetText(ToText(SaturatingCast<int>(amount)));
    };
    show(*_attackSlider, *_attackDamage, stat.AttackDamage);
    show(*_receiveSlider, *_receiveDamage, stat.ReceiveDamage);
    show(*_healSlider, *_recovery, stat.Recovery);
}

void UIBattleStatInfo::ShowPvpInfo(bool isPvp, int killCount, bool isMvp, bool isEnemy) {
    _uiTeamSlot->ShowBattleStat();
    // The mark is for the best attacker of the player's own side in a duel; the enemy's best gets
    // none.
    _mvpObj->SetActive(isPvp && isMvp && !isEnemy);
    _killObj->SetActive(isPvp);
    ExtensionMethod::ToTableText(*_killCount, "str_ui_battle_stat_kills", {killCount});
}

void UIBattleStat::Show(bool isPvp, bool isVictory) {
    SetActive(true);
    const bool isArena = GameManager::Instance()->IsPvp();
    _normalObj->SetActive(!isArena);
    _pvpObj->SetActive(isArena);
    _pvpMyNameTMP->SetActive(isPvp);
    _pvpEnemyNameTMP->SetActive(isPvp);

    const CombatControllerBase* battle = GameManager::CurrentBattle();
    const auto* duel = isPvp ? dynamic_cast<const CombatControllerPvP*>(battle) : nullptr;
    // Without a running duel the stage list is used. With no battle at all the list of units is
    // empty, which just hides the rows.
    if (!duel)
        return UpdateBattleStat(battle ? battle->Players() : std::vector<AIModule*>(), _stageInfos, false,
                                false);
    _pvpMyNameTMP->SetText(Player().AccountInfo.Name);
    _pvpEnemyNameTMP->SetText(duel->GetUserName(true));
    UpdateBattleStat(duel->GetAllPlayers(true), _pvpEnemyInfos, true, true);
    UpdateBattleStat(duel->GetAllPlayers(false), _pvpMyInfos, true, false);
    UpdateResult(isVictory);
}

void UIBattleStat::UpdateBattleStat(const std::vector<AIModule*>& units, const Rows& rows, bool isPvp,
                                    bool isEnemy) {
    // Hiding every row first clears lines left from an earlier call when there are now fewer
    // units.
    for (const auto& row : rows) row->Hide();
    // Taking the maximum of an empty range is undefined, so this return must stay ahead of it.
    if (units.empty()) return;
    const auto statOf = [](const AIModule* unit) {
        return unit->BattleStat ? *unit->BattleStat : BattleStat();
    };
    // Of several units with equal damage the first one wins.
    const AIModule* mvp =
        std::ranges::max(units, {}, [&](const auto* unit) { return statOf(unit).AttackDamage; });
    float top = 0;
    for (const AIModule* unit : units) {
        const BattleStat stat = statOf(unit);
        // One scale serves the three bars: if the highest attack is 900 and the highest damage
        // taken is 1200, top is 1200 and that attack fills three quarters.
        top = std::max({top, stat.AttackDamage, stat.ReceiveDamage, stat.Recovery});
    }

    auto row = rows.begin();
    for (const AIModule* unit : units) {
        // Units beyond the last row are left out.
        if (unit->IsEgo || row == rows.end()) continue;
        UIBattleStatInfo& line = **row++;
        line.Show(unit->TableKey(), unit->Level(), SaturatingCast<int>(top), statOf(unit),
                  isEnemy || unit->IsLent);
        // Compares keys, not pointers: if a skipped unit dealt the most, the line with the same
        // key still gets the mark.
        line.ShowPvpInfo(isPvp, statOf(unit).KillCount, unit->TableKey() == mvp->TableKey(), isEnemy);
    }
}

void UIBattleStat::UpdateResult(bool isVictory) {
    _myWinObj->SetActive(isVictory);
    _enemyLoseObj->SetActive(isVictory);
    _myLoseObj->SetActive(!isVictory);
    _enemyWinObj->SetActive(!isVictory);
}
