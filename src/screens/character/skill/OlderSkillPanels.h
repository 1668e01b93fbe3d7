#pragma once

#include "core/consts/Combat.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <string>

class ExTMPUI;
class Image;

// A smaller panel about a skill, without a way to raise it.
class UICharacterSkillInfo final : public Component {
public:
    void ShowSkillPopup(const std::string& heroTid, const std::string& skillTid);

    FIELDS(UICharacterSkillInfo, _skillIcon, _skillNameText, _skillLevelText, _skillDescText,
           _buttonDimmedImage)

private:
    Ref<Image> _skillIcon;
    Ref<ExTMPUI> _skillNameText;
    Ref<ExTMPUI> _skillLevelText;
    Ref<ExTMPUI> _skillDescText;
    Ref<Object> _buttonDimmedImage;
};

// Names what the next level of a skill makes stronger.
class UISkillReinforceWindow final : public Component {
public:
    static std::string getTypeName(Consts::MULTIPLIER_REINFORCE_TYPE type);
    static std::string getTypeName(Consts::BUFF_TID_REINFORCE_TYPE type);

    void Init() { SetActive(false); }
    void Show() { SetActive(true); }
    void Close() { SetActive(false); }
};
