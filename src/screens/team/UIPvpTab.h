#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <string>

class ExTMPUI;
class Image;
class PvPTeam;
class RectTransform;
class UIRedDot;
class UITier;

// A tab of the arena or of the store, with a look for when it is selected and one for when it is not.
class UIPvpTab final : public Component {
public:
    void Active(bool isSelected);
    void SetTabTitle(const std::string& textId);
    // The badge of a sub-tab of the store, below one of its main tabs.
    void SetRedDot(int index, const std::string& mainOptionTid, int parentIndex);

    std::string TabTId;

    FIELDS(UIPvpTab, _active, _deActive)
    OPTIONAL_FIELDS(UIPvpTab, _uiRedDot)

private:
    Ref<Object> _active;
    Ref<Object> _deActive;
    Ref<UIRedDot> _uiRedDot;
};

// Tier, name and combat power of one side of a duel.
class UIPvpTierInfo final : public Component {
public:
    void Show(const PvPTeam& side);

    FIELDS(UIPvpTierInfo, _pvpTier, _combatPowerTMP, _nameTMP)

private:
    Ref<UITier> _pvpTier;
    Ref<ExTMPUI> _combatPowerTMP;
    Ref<ExTMPUI> _nameTMP;
};

// The round portrait of a hero on the field of the arena.
class UIPvpCharacter final : public Component {
public:
    void Show(const std::string& tid, RectTransform& place);

    FIELDS(UIPvpCharacter, _portrait)

private:
    Ref<Image> _portrait;
};
