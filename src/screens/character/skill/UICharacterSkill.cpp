/*
 * Links the skill tiles of a hero to the panel that describes the chosen skill. A click finds the
 * skill by its category, opens the panel and then redraws the tiles with that one marked. When the
 * panel closes or its data changes, its callbacks redraw them with none marked. For a hero whom
 * the player doesn't have, the skills are also listed as plain cells to read.
 */
#include "screens/character/skill/UICharacterSkill.h"

#include "engine/ui/ScrollView.h"
#include "screens/character/skill/UICustomeSkill.h"
#include "screens/character/skill/UISkillInfo.h"
#include "screens/team/UISkillSlot.h"
#include "state/Shorthands.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/cells/SkillCells.h"
#include "ui/helpers/Copies.h"
#include "ui/helpers/Shown.h"

using namespace shorthands;

using Consts::SKILL_CATEGORY;

void UICharacterSkill::OnCreated() {
    for (const auto& slot : _skillSlots)
        slot->OnClickCallback = [this](SKILL_CATEGORY category) { OnClickSkillSlot(category); };
    _skillInfo->CloseCallback = _skillInfo->DataUpdateCallback = [this] { UpdateUI(SKILL_CATEGORY::None); };
}

void UICharacterSkill::InitToFirstShow() {
    UICharacterBase::InitToFirstShow();
    _skillInfo->TabIndex = 0;
}

void UICharacterSkill::StartOver() { _skillInfo->Close(); }

void UICharacterSkill::Show(const std::string& tid) {
    UICharacterBase::Show(tid);
    _uiCustomeSkillKey->SetActive(false);
    // If the panel is still open from the hero before, the same category is opened for the new
    // one, so the player can compare heroes. Otherwise nothing is marked.
    _skillInfo->ActiveSelf() ? OnClickSkillSlot(_skillInfo->SkillType()) : UpdateUI(SKILL_CATEGORY::None);
    if (!_charInfo) ListSkills();
}

void UICharacterSkill::ListSkills() {
    const auto* hero = Tables().Character_PC_Table().TryGetData(_characterTid);
    if (!hero || !_skillToRead) return;
    std::vector<std::string> skills;
    for (const auto& slot : _skillSlots)
        if (const std::string& skill = hero->GetSkill(slot->SkillCategory()); !skill.empty())
            skills.push_back(skill);
    // Categories without a skill were left out, so the cells follow the count found: three skills
    // need three cells. The copies must exist before the loop below fills them by index.
    ShowCopies(_skillsToRead, *_skillToRead, skills.size());
    for (std::size_t i = 0; i < skills.size(); ++i) _skillsToRead[i]->UpdateData(skills[i]);
    _skillToRead->GetInParent<ScrollView>()->SetVerticalPosition(1);
}

void UICharacterSkill::UpdateUI(SKILL_CATEGORY selected) {
    for (const auto& slot : _skillSlots) {
        // The tile's own update tells whether it has something to show for this hero, and the
        // result decides whether it is visible.
        slot->SetActive(slot->UpdateUI(_characterTid));
        slot->UpdateSelectState(selected);
    }
    SetShown(_hint, _charInfo && !_skillInfo->ActiveSelf());
}

void UICharacterSkill::OnClickSkillSlot(SKILL_CATEGORY category) {
    const auto* hero = Tables().Character_PC_Table().TryGetData(_characterTid);
    if (!hero) return;
    // The panel opens before the tiles are redrawn, because UpdateUI looks at whether it is active
    // to hide the hint.
    _skillInfo->Show(_characterTid, hero->GetSkill(category), category);
    UpdateUI(category);
}

void UICharacterSkill::ShowCustomeSkillSettingPopup() {
    // Takes the category from the panel, so the window opens for the skill last shown there.
    _uiCustomeSkillKey->Show(_characterTid, _skillInfo->SkillType());
}
