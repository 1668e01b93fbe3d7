#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>

class ExTMPUI;
class Image;
class Slider;
class UIUserIcon;

// The player in the lobby: his picture, name, level and experience, and the hero who stands for him.
class UIAccountInfo final : public Component {
public:
    void Show();
    void UpdateCharImage(const std::string& heroTid);
    void UserNameUpdate();
    void UpdateUserProfileIcon();
    // Lets the bar run on by so much experience, through the levels that this pays for.
    void FillGauge(int exp) { _gauge.Restart(*this, Fill(exp)); }

    void OnDisabled() override;

    FIELDS(UIAccountInfo, _userIcon, _expSlider, _expText, _nickNameText, _levelTmp)
    OPTIONAL_FIELDS(UIAccountInfo, _charImage)

private:
    Routine Fill(int exp);
    void ShowProgress(int level, int exp);

    Ref<UIUserIcon> _userIcon;
    Ref<Image> _charImage;
    Ref<Slider> _expSlider;
    Ref<ExTMPUI> _expText;
    Ref<ExTMPUI> _nickNameText;
    Ref<ExTMPUI> _levelTmp;
    RoutineSlot _gauge;
};

// Just the player's name and level.
class UIAccountStatus final : public Component {
public:
    void Init();

    FIELDS(UIAccountStatus, _levelTMP, _nameText)

private:
    Ref<ExTMPUI> _levelTMP;
    Ref<ExTMPUI> _nameText;
};
