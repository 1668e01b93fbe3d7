/*
 * Fills a panel with the boss of one stage and hides it when the stage has no ranked boss. Show
 * looks the stage up, keeps its row and the boss's skills, and draws the pictures, the name and a
 * row of skill icons from them. The two click handlers work on what the last Show kept, so they
 * always open the details of the boss on display.
 */
#include "screens/contents/ranked/UIBossInfo.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "screens/contents/ranked/RankedBoss.h"
#include "screens/stage/info/UIBossDetail.h"
#include "screens/stage/info/UISkillDetail.h"
#include "state/Shorthands.h"
#include "tables/battle/Skill_Table.h"
#include "tables/battle/Stage_Table.h"
#include "tables/heroes/Character_Monster_Table.h"
#include "ui/cells/SkillCells.h"
#include "ui/helpers/AttributeHelpers.h"
#include "ui/helpers/Copies.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UIBossInfo::Show(const std::string& stageTid) {
    _data = Tables().Stage_Table().TryGetData(stageTid);
    // Both detail panels may still be open for the boss before, so they are closed before anything
    // new is drawn.
    if (_uiSkillDetail && _uiSkillDetail->ActiveSelf()) _uiSkillDetail->OnClickClose();
    _uiBossDetail->SetActive(false);
    // An unknown stage and a stage without a ranked boss end alike: the panel is hidden and
    // nothing more is drawn.
    const auto boss = _data ? RankedBoss::InStage(*_data) : std::nullopt;
    SetActive(boss.has_value());
    if (!boss) return;

    SetBossBg(boss->Background);
    SetBossDifficulty(boss->Difficulty);
    SetBossIcon(_data->stage_boss_icon);
    ExtensionMethod::ToTableText(*_bossNameTMP, _data->str_stage);
    if (const auto* monster = Tables().Character_Monster_Table().TryGetData(_data->boss_info))
        ExtensionMethod::SarnCharacterPropertyIcon(*_attributeImg, monster->character_style, 1);
    _skills = boss->Skills();
    SetSkillInfo();
}

bool UIBossInfo::IsBoss() const { return _data && RankedBoss::InStage(*_data); }

void UIBossInfo::SetBossBg(const std::string& name) { ExtensionMethod::SetSprite(*_bossBg, name); }

void UIBossInfo::SetBossIcon(const std::string& name) { ExtensionMethod::SetSprite(*_bossIcon, name); }

void UIBossInfo::SetBossDifficulty(Consts::LEVEL_DIFFICULTY difficulty) {
    // The position in this list is the number of the difficulty, so the order has to follow the
    // enum. An empty name hides the badge.
    static const std::vector<std::string> badges = {
        "UI_Total_Difficulty_Nomal", "UI_Total_Difficulty_Hard", "UI_Total_Difficulty_Veryhard",
        "UI_Total_Difficulty_Hardcore", "UI_Total_Difficulty_Extreme"};
    const std::string& badge = ItemAt(badges, ToInt(difficulty));
    _difficultyBg->SetActive(!badge.empty());
    ExtensionMethod::SetSprite(*_difficultyBg, badge);
}

void UIBossInfo::SetSkillInfo() {
    constexpr std::size_t SkillsInView = 5;
    ShowCopies(_cells, *_skillICellObj, _skills.size());
    // Five icons fit, so with 5 skills the list stays clamped, and from the 6th on it scrolls
    // elastically.
    _scrollRect->movement = _skills.size() > SkillsInView ? ScrollMovement::Elastic : ScrollMovement::Clamped;

    // The cells are reused from boss to boss. All are hidden first, and one is shown again only
    // when its skill has a row; the first skill without one ends the list, and the cells from
    // there on stay hidden.
    SetShown(_cells, false);
    for (std::size_t i = 0; i < _skills.size(); ++i) {
        const auto* skill = Tables().Skill_Table().TryGetData(_skills[i]);
        if (!skill) return;
        _cells[i]->SetActive(true);
        _cells[i]->UpdateData(skill->skill_icon);
    }
}

void UIBossInfo::OnClickSkillDetail() {
    if (_uiSkillDetail) _uiSkillDetail->Show(_skills);
}

void UIBossInfo::OnClickShowBossInfo() {
    // The button is a toggle: a second click closes the stats. Without a stage row it can only
    // close them, since SetBossStat needs the row.
    const bool opens = !_uiBossDetail->ActiveSelf() && _data;
    _uiBossDetail->SetActive(opens);
    if (opens) _uiBossDetail->SetBossStat(*_data);
}
