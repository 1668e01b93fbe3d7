#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>
#include <vector>

class ExTMPUI;
class UIRedDot;

// Counts the stars of a chapter at one difficulty, and opens the rewards for them.
class UIStarReward final : public Component {
public:
    // For the chapter and the difficulty of a stage.
    void Show(const std::string& stageTid, const std::string& redDotTid = {});
    void OnClickStarShowRewardPopup();

    FIELDS(UIStarReward, _starsRewardTMP, _uiRedDot)
    OPERATIONS(UIStarReward, OnClickStarShowRewardPopup)

private:
    Ref<ExTMPUI> _starsRewardTMP;
    Ref<UIRedDot> _uiRedDot;
    std::string _stageTid;
};

// A row of stars, each lit or dark.
class UIStar final : public Component {
public:
    void Show(const std::vector<int>& starValues);

    FIELDS(UIStar, _onList, _offList)

private:
    std::vector<Ref<Object>> _onList;
    std::vector<Ref<Object>> _offList;
};
