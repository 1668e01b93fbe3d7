/*
 * Fills windows that list stats, handing the figures to StatText lines that stand ready in the
 * layout. The window for a hero or a boss shows all its lines, and the one for bonuses begins with
 * none. Each Show goes through Open, which clears what the previous use left behind.
 */
#include "ui/panels/UIStatInfo.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "state/Shorthands.h"
#include "state/helpers/HeroHelpers.h"
#include "state/stats/RuntimeStat.h"
#include "tables/battle/Stage_Table.h"
#include "tables/heroes/Character_Monster_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/helpers/AttributeHelpers.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/panels/StatText.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UIArenaAttackTarget::UpdateUI(Consts::CLASS_TYPE type) {
    using namespace ExtensionMethod;
    const bool hasTarget = type != Consts::CLASS_TYPE::none;
    SetSprite(*_classIcon, ToClassIconId(type));
    // Without a class to aim at, its name is hidden and the description uses a text that takes no
    // argument.
    _classText->SetActive(hasTarget);
    _classText->SetText(ToTableText(type));
    _targetDescText->SetText(hasTarget ? ToTableArgs("str_ui_stat_info_target_002", {ToTableText(type)})
                                       : ToTableText("str_ui_stat_info_target_003"));
}

void UIStatInfo::Hide() { SetShown(_statTexts, false); }

// Hiding a line begins its sum anew.
void UIStatInfo::Open(bool withAllLines) {
    SetActive(true);
    Hide();
    SetShown(_statTexts, withAllLines);
    // Off by default, so that a boss or a list of bonuses doesn't keep the target of the hero
    // shown before.
    SetShown(_arenaAttackTargetUI, false);
}

void UIStatInfo::Show(const std::string& pcTid) {
    Open(true);
    const auto* hero = Tables().Character_PC_Table().TryGetData(pcTid);
    if (!hero) return;
    for (const auto& line : _statTexts) line->UpdateUI(pcTid, true, Utils::HighestLevel(*hero));
    if (!_arenaAttackTargetUI) return;
    _arenaAttackTargetUI->SetActive(true);
    _arenaAttackTargetUI->UpdateUI(hero->class_target);
}

void UIStatInfo::Show(const Stage_TableData& stage) {
    // The boss is looked up before the window opens, so a stage without a known one leaves the
    // window as it was.
    const auto* boss = Tables().Character_Monster_Table().TryGetData(stage.boss_info);
    if (!boss) return;
    // The stage's level wins from 1 up: 30 gives a boss of level 30, while 0 falls back to the
    // boss's own level. The stage's changes must be in the stats before the lines read them.
    RuntimeStat stats(stage.apply_level >= 1 ? stage.apply_level : boss->level, *boss);
    stats.StageStatInit(stage);
    Open(true);
    for (const auto& line : _statTexts) line->UpdateUI(stats);
}

void UIStatInfo::Show(std::span<const StatBonus> bonuses) { ShowBonuses(bonuses, &StatText::UpdateStat); }

void UIStatInfo::ShowForUserAbility(std::span<const StatBonus> bonuses) {
    ShowBonuses(bonuses, &StatText::UpdateStatForUserAbility);
}

void UIStatInfo::ShowBonuses(std::span<const StatBonus> bonuses,
                             void (StatText::*show)(Consts::STAT_APPLY, Consts::OPT_TYPE, float)) {
    Open(false);
    // Two bonuses to one stat reach the same line one after the other, and the line adds them up.
    // A bonus whose stat has no line here is passed over.
    for (const auto& [stat, type, value] : bonuses)
        for (const auto& line : _statTexts)
            if (line->StatApply() == stat) (*line.*show)(stat, type, value);
}

void UIDetailStat::UpdateStat(const std::string& tid) {
    const auto* hero = Tables().Character_PC_Table().TryGetData(tid);
    // An unknown hero leaves the earlier figures in place.
    if (!hero) return;
    for (const auto& line : _statList) line->UpdateUI(tid, true, Utils::HighestLevel(*hero));
}
