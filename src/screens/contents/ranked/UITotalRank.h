#pragma once

#include "core/SharedList.h"
#include "core/consts/Content.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <vector>

class ExTMPUI;
class Image;
class RecycleScroll;
class UITier;
struct RankData;
struct TotalRankCellData;

// The ranking of a boss content. It holds a window of the whole ranking, which grows when the player pulls
// past its end and is replaced when he jumps to a tier or to his own place.
class UITotalRank final : public Component {
public:
    void Init();
    // The highest tier's.
    void SetLines(Consts::LEADERBOARDID id, SharedList<TotalRankCellData> lines);
    void Show();
    void RequestNextRanking();
    void OnClickGoToMyRank();
    // Tiers count from the lowest.
    void OnClickTier(int index);

    FIELDS(UITotalRank, _tierTabIcons, _uiTier, _notiObj, _rankTMP, _highScoreTMP, _rankScroll)
    OPERATIONS(UITotalRank, OnClickGoToMyRank, OnClickTier)

private:
    // None while he has no place.
    const RankData* MyRank() const;
    void RefreshTierTab();
    void SetActiveTierTab(int index);
    void UpdateMyTier();
    void UpdateCell();
    void Append(const SharedList<TotalRankCellData>& page);
    void JumpTo(int rank, int tierIndex);

    std::vector<Ref<Image>> _tierTabIcons;
    Ref<UITier> _uiTier;
    Ref<Object> _notiObj;   // nobody is ranked here
    Ref<ExTMPUI> _rankTMP;  // its text takes the rank
    Ref<ExTMPUI> _highScoreTMP;
    Ref<RecycleScroll> _rankScroll;
    SharedList<TotalRankCellData> _totalRankCellDatas;
    Consts::LEADERBOARDID _leaderboardId = Consts::LEADERBOARDID::None;
    int _curtierIndex = 0;
    bool _isWait = false;  // for the window of a jump
};
