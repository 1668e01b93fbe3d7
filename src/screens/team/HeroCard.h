#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <vector>

class ExTMPUI;
class Image;
class SarnInfo;
class UICharacterLimitIcon;
struct Character_PC_TableData;

// What the big cards of a hero have in common. A layout leaves out what it doesn't show.
class HeroCard final : public Component {
public:
    // Portrait, name, attribute, class and kinds. The portrait may wear the player's costume.
    void ShowRow(const Character_PC_TableData& row, bool withCostume);
    // Level, combat power, breakthroughs and the favourite's mark. Without a hero the last two go.
    void ShowGrowth(const SarnInfo* hero);

    FIELDS(HeroCard, _isBust, _characterIcon, _nameText, _attIcon, _typeIcon, _subTypeText)
    OPTIONAL_FIELDS(HeroCard, _attDecoImages, _levelText, _combatPowerText, _limitIcon, _favoriteIcon)

private:
    bool _isBust = false;  // the tall picture without a background, in place of the square one
    Ref<Image> _characterIcon;
    Ref<ExTMPUI> _nameText;
    Ref<Image> _attIcon;
    Ref<Image> _typeIcon;
    Ref<ExTMPUI> _subTypeText;
    std::vector<Ref<Image>> _attDecoImages;  // take the attribute's colour
    Ref<ExTMPUI> _levelText;
    Ref<ExTMPUI> _combatPowerText;
    Ref<UICharacterLimitIcon> _limitIcon;
    Ref<Object> _favoriteIcon;
};
