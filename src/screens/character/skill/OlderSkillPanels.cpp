/*
 * Fills a small panel with a skill's icon, name, level and description, and turns two kinds of
 * reinforcement into display names. The panel joins the table's row, which gives name and icon,
 * with the player's own skill, which gives level and description. The naming functions are static
 * and keep no state: they map an enum value to a text id and look that up.
 */
#include "screens/character/skill/OlderSkillPanels.h"

#include "core/Cases.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "state/Shorthands.h"
#include "state/stats/SkillInfo.h"
#include "tables/battle/Skill_Table.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

using ExtensionMethod::ToTableText;

void UICharacterSkillInfo::ShowSkillPopup(const std::string&, const std::string& skillTid) {
    const auto* row = Tables().Skill_Table().TryGetData(skillTid);
    const auto skill = Player().GetSkillInfo(skillTid);
    // Both sources are needed, and they are checked before anything is touched. If either is
    // missing, the panel stays as it was, whether hidden or still showing an earlier skill.
    if (!row || !skill) return;
    SetActive(true);
    _skillNameText->SetText(ToTableText(row->str));
    ExtensionMethod::SetSprite(*_skillIcon, row->skill_icon);
    _skillLevelText->SetText(Format("Lv.{0}", skill->TotalSkillReinforce()));
    _skillDescText->SetText(skill->GetSkillDesc());
    _buttonDimmedImage->SetActive(false);
}

std::string UISkillReinforceWindow::getTypeName(Consts::MULTIPLIER_REINFORCE_TYPE type) {
    using enum Consts::MULTIPLIER_REINFORCE_TYPE;
    // A type outside this list falls back to an empty id. A new type therefore has no name until
    // it gets an entry here.
    const std::string text = CaseOf<const char*>(type,
                                                 {{skill_atk, "str_Reinforce_skill_atk"},
                                                  {atk, "str_Reinforcel_atk"},
                                                  {hp, "str_Reinforcel_hp"},
                                                  {def, "str_Reinforcel_def"},
                                                  {skill_time, "str_Reinforcel_skill_time"}},
                                                 "");
    // An empty id is returned as it is, without a lookup, so callers get an empty string for a
    // type without a name.
    return text.empty() ? text : ToTableText(text);
}

std::string UISkillReinforceWindow::getTypeName(Consts::BUFF_TID_REINFORCE_TYPE type) {
    using enum Consts::BUFF_TID_REINFORCE_TYPE;
    // Buffs have an enum of their own, and the argument's type picks this overload. Here too,
    // unlisted types end as an empty string.
    const std::string text = CaseOf<const char*>(type,
                                                 {{buff_heal, "str_Reinforce_buff_heal"},
                                                  {buff_atk, "str_Reinforce_buff_atk"},
                                                  {buff_def, "str_Reinforce_buff_def"},
                                                  {buff_hp, "str_Reinforce_buff_hp"},
                                                  {debuff_fire, "str_Reinforce_debuff_fire"}},
                                                 "");
    return text.empty() ? text : ToTableText(text);
}
