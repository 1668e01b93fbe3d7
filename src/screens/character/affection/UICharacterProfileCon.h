#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"
#include "tables/heroes/Character_LikeAbility_Table.h"

#include <string>
#include <vector>

class ExTMPUI;
class UILayoutGroup;
class UIToggleButtonBase;

// A line of a hero's profile: `InfoType`.
class UICharacterLikeAbilityConText final : public Component {
public:
    void SetText(const std::string& tid);

    FIELDS(UICharacterLikeAbilityConText, InfoType, _descType, _descValue)
    OPTIONAL_FIELDS(UICharacterLikeAbilityConText, _lockImage)

private:
    LikeAbilityInfoType InfoType{};
    Ref<ExTMPUI> _descType;
    Ref<ExTMPUI> _descValue;
    Ref<Object> _lockImage;
};

// A hero's profile, and how the hero answers a touch in the lobby: as at first, or from affection 10 on in a
// special way. The choice is kept on this device.
class UICharacterProfileCon final : public Component {
public:
    void OnCreated() override;
    void Show(const std::string& tid);
    void Close() { SetActive(false); }
    void UpdateUI();
    void OnClickSpecialTouchButton(int index);

    FIELDS(UICharacterProfileCon, _contentList, _specialTouchButtonList, _specialTocuhLockIcon)
    OPTIONAL_FIELDS(UICharacterProfileCon, _layoutGroup)

private:
    bool CanTouchSpecially() const;
    void UpdateSpecialTouchUI();

    std::vector<Ref<UICharacterLikeAbilityConText>> _contentList;
    std::vector<Ref<UIToggleButtonBase>> _specialTouchButtonList;
    Ref<Object> _specialTocuhLockIcon;
    Ref<UILayoutGroup> _layoutGroup;
    std::string _cTid;
};
