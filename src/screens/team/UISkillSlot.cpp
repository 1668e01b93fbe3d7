/*
 * Shows one skill of a hero and reports clicks on it. UpdateUI goes from the hero to his table row
 * and from there to the skill of the slot's category; it keeps that skill's id, which a later
 * click hands to the listener.
 */
#include "screens/team/UISkillSlot.h"

#include "core/Call.h"
#include "engine/base/Format.h"
#include "engine/ui/Image.h"
#include "state/Shorthands.h"
#include "state/helpers/SkillHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "state/stats/SkillInfo.h"
#include "tables/battle/Skill_Table.h"
#include "tables/heroes/CharacterRows.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

bool UISkillSlot::UpdateUI(const std::string& heroTid) {
    const auto hero = Player().CharacterInfo.GetSarn(heroTid);
    const auto* row = hero ? hero->Row() : nullptr;
    const auto* skill = row ? Tables().Skill_Table().TryGetData(row->GetSkill(_skillCategory)) : nullptr;
    if (!skill) return false;

    tid = skill->tid;
    ExtensionMethod::SetSprite(*_skillIcon, skill->skill_icon);
    if (_skillTypeText) _skillTypeText->SetText(ExtensionMethod::ToSkillTypeTableString(tid));
    const auto info = Player().GetSkillInfo(tid);
    // Reinforcement counts from zero but the level from one, so a total of 3 shows as "LV. 4".
    // Passive skills, and those without info, show "LV. 1".
    const bool grows = info && _skillCategory != Consts::SKILL_CATEGORY::Passive;
    if (_reinforceTMP) _reinforceTMP->SetText(Format("LV. {0}", grows ? info->TotalSkillReinforce() + 1 : 1));
    SetShown(_swapIcon, row->skill_swap_reinforce == tid);
    return true;
}

void UISkillSlot::OnClickSlot() {
    Call(OnClickCallback, _skillCategory);
    if (Callback)
        Call(Callback, ToInt(_skillCategory));
    else
        Call(StringCallback, tid, index);
}
