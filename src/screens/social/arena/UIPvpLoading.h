#pragma once

#include "ui/screens/UILoading.h"

#include <string>
#include <vector>

class Animator;
class ExImage;
class ExTMPUI;
class UITier;

// A hero of one side, or an empty frame.
class UIPvpLoadingSlot final : public Component {
public:
    void Show(const std::string& tid);
    void Empty() { Show(""); }

    FIELDS(UIPvpLoadingSlot, _empty, _portrait)
    OPTIONAL_FIELDS(UIPvpLoadingSlot, _Shadow)

private:
    Ref<Object> _empty;
    Ref<ExImage> _portrait;
    Ref<ExImage> _Shadow;  // the same picture, dark
};

// Who fights on one side. It fills itself whenever it is shown.
class UIPvpLoadingInfo final : public Component {
public:
    void OnEnabled() override;

    FIELDS(UIPvpLoadingInfo, _isPlayer, _slots, _tier, _nationImage, _name, _clanName, _combatPower)
    OPTIONAL_FIELDS(UIPvpLoadingInfo, _leader)

private:
    void ShowLeader(const std::vector<std::string>& team) const;

    bool _isPlayer = true;
    std::vector<Ref<UIPvpLoadingSlot>> _slots;
    Ref<UITier> _tier;
    Ref<ExImage> _nationImage;
    Ref<ExTMPUI> _name;
    Ref<ExTMPUI> _clanName;
    Ref<ExTMPUI> _combatPower;
    Ref<ExImage> _leader;  // the first hero of the team, large
};

// Covers the way into the arena, and shows who meets whom.
class UIPvpLoading final : public UILoading {
public:
    void OnFrame() override;
    // Both sides meet.
    void PlayAnim() override;

    FIELDS(UIPvpLoading, _loadingDotTMP, _loadingRateTMP)
    OPTIONAL_FIELDS(UIPvpLoading, _animator)

private:
    Routine DisableAlpha(bool needCached) override;

    Ref<Animator> _animator;
    Ref<ExTMPUI> _loadingDotTMP;
    Ref<ExTMPUI> _loadingRateTMP;
};
