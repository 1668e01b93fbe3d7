#pragma once

#include "core/consts/Character.h"
#include "core/consts/Combat.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <functional>
#include <string>

class ExTMPUI;
class Image;

// One of the skills of a hero of the player, with its level and its kind. Its layout says which.
class UISkillSlot final : public Component {
public:
    // Says whether the player has the hero and the hero such a skill; if not, the slot stays as it is.
    bool UpdateUI(const std::string& heroTid);
    void UpdateSelectState(Consts::SKILL_CATEGORY category) {
        _selectedImg->SetActive(category == _skillCategory);
    }
    void Select() { _selectedImg->SetActive(true); }
    void DeSelect() { _selectedImg->SetActive(false); }
    Consts::SKILL_CATEGORY SkillCategory() const { return _skillCategory; }

    void OnClickSlot();

    // A click runs the first, and then one of the other two.
    std::function<void(Consts::SKILL_CATEGORY)> OnClickCallback;
    std::function<void(int category)> Callback;
    std::function<void(const std::string& skillTid, int index)> StringCallback;

    FIELDS(UISkillSlot, _skillCategory, _skillIcon, _selectedImg, index)
    OPTIONAL_FIELDS(UISkillSlot, _reinforceTMP, _skillTypeText, _swapIcon)
    OPERATIONS(UISkillSlot, OnClickSlot)

private:
    Consts::SKILL_CATEGORY _skillCategory{};
    Ref<Image> _skillIcon;
    Ref<Object> _selectedImg;
    Ref<ExTMPUI> _reinforceTMP;
    Ref<ExTMPUI> _skillTypeText;
    Ref<Object> _swapIcon;  // on the skill whose level the swap skill shares
    int index = 0;
    std::string tid;
};
