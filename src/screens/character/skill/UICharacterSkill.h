#pragma once

#include "core/consts/Combat.h"
#include "screens/character/UICharacterBase.h"

#include <vector>

class SkillDetailCell;
class UICustomeSkill;
class UISkillInfo;
class UISkillSlot;

// The page of a hero's skills: a tile for each, and below them what the chosen one does and what its next
// level costs.
class UICharacterSkill final : public UICharacterBase {
public:
    void OnCreated() override;
    void InitToFirstShow() override;
    void Show(const std::string& tid) override;
    // Draws the tiles and marks one, or none.
    void UpdateUI(Consts::SKILL_CATEGORY selected);

    void OnClickSkillSlot(Consts::SKILL_CATEGORY category);
    void ShowCustomeSkillSettingPopup();

    FIELDS(UICharacterSkill, _skillSlots, _skillInfo, _uiCustomeSkillKey)
    OPTIONAL_FIELDS(UICharacterSkill, _hint, _skillToRead)
    OPERATIONS(UICharacterSkill, ShowCustomeSkillSettingPopup)

private:
    void StartOver() override;
    void ListSkills();

    std::vector<Ref<UISkillSlot>> _skillSlots;
    Ref<UISkillInfo> _skillInfo;
    Ref<Object> _hint;  // while no skill is chosen
    Ref<UICustomeSkill> _uiCustomeSkillKey;
    Ref<SkillDetailCell> _skillToRead;  // of a hero whom the player doesn't have
    std::vector<Ref<SkillDetailCell>> _skillsToRead;
};
