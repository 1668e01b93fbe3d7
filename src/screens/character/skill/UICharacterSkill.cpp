#include "screens/character/skill/UICharacterSkill.h"

#include "screens/character/skill/UICustomeSkill.h"
#include "screens/character/skill/UISkillInfo.h"
#include "screens/team/UISkillSlot.h"
#include "state/Shorthands.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/helpers/Shown.h"

using namespace shorthands;

using Consts::SKILL_CATEGORY;

void UICharacterSkill::OnCreated() {
    for (const auto& slot : _skillSlots)
        slot->OnClickCallback = [this](SKILL_CATEGORY category) { OnClickSkillSlot(category); };
    _skillInfo->CloseCallback = _skillInfo->DataUpdateCallback = [this] { UpdateUI(SKILL_CATEGORY::None); };
}

void UICharacterSkill::InitToFirstShow() { _skillInfo->TabIndex = 0; }

void UICharacterSkill::Show(const std::string& tid) {
    UICharacterBase::Show(tid);
    _uiCustomeSkillKey->SetActive(false);
    _skillInfo->Close();
}

void UICharacterSkill::UpdateUI(SKILL_CATEGORY selected) {
    for (const auto& slot : _skillSlots) {
        slot->SetActive(slot->UpdateUI(_characterTid));
        slot->UpdateSelectState(selected);
    }
    SetShown(_hint, _charInfo && !_skillInfo->ActiveSelf());
}

void UICharacterSkill::OnClickSkillSlot(SKILL_CATEGORY category) {
    const auto* hero = Tables().Character_PC_Table().TryGetData(_characterTid);
    if (!hero) return;
    _skillInfo->Show(_characterTid, hero->GetSkill(category), category);
    UpdateUI(category);
}

void UICharacterSkill::ShowCustomeSkillSettingPopup() {
    _uiCustomeSkillKey->Show(_characterTid, _skillInfo->SkillType());
}
