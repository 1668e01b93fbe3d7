#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>

class ExTMPUI;

// One bonus of a dungeon as a line; grey while it doesn't apply.
class UIDungeonBonusInfo final : public Component {
public:
    void Init(const std::string& buffTid, bool applyBuff);

    FIELDS(UIDungeonBonusInfo, _titleTMP, _effectRateTMP)

private:
    Ref<ExTMPUI> _titleTMP;
    Ref<ExTMPUI> _effectRateTMP;
};

// A place in the ranking of the challenge road. Its score holds both the points and the time.
struct SCRankData {
    std::string Tier;
    std::string PlayerId;
    float Rate = 0;
    int Rank = 0;
    int Score = 0;
};

// The player's place in that ranking.
class UIManjangRankInfo final : public Component {
public:
    // None: he has no place.
    void UpdateRank(const SCRankData* rank);

    FIELDS(UIManjangRankInfo, _rankTMP, _ratioTMP, _rankButtonTMP, _clearPointTMP, _clearTimeTMP)

private:
    Ref<ExTMPUI> _rankTMP;
    Ref<ExTMPUI> _ratioTMP;
    Ref<ExTMPUI> _rankButtonTMP;
    Ref<ExTMPUI> _clearPointTMP;
    Ref<ExTMPUI> _clearTimeTMP;
};
