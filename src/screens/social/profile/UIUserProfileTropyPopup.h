/*
 * Declares a medal list: a record for a won season, the cell that draws one, and the popup that
 * gathers the records and feeds them to its scroll.
 */
#pragma once

#include "core/SharedList.h"
#include "core/consts/Content.h"
#include "engine/base/Ref.h"
#include "ui/lists/RecordCell.h"

#include <string>

class ExTMPUI;
class Image;
class RecycleScroll;

struct UIUserProfileTropyCellData {
    std::string ItemTid;  // the medal
    int Season = 0;
};

class UIUserProfileTropyCell final : public RecordCell<UIUserProfileTropyCellData> {
public:
    FIELDS(UIUserProfileTropyCell, _icon, _seasonText)

protected:
    void ShowRecord(UIUserProfileTropyCellData& medal) override;

private:
    Ref<Image> _icon;
    Ref<ExTMPUI> _seasonText;
};

// The medals that the player has won in the past seasons of a ranked content.
class UIUserProfileTropyPopup final : public Component {
public:
    // Rebuilds the list for this leaderboard at each call.
    void Show(Consts::LEADERBOARDID id);
    void OnClickClose() { SetActive(false); }

    FIELDS(UIUserProfileTropyPopup, _titleTMP, _scroll)
    OPERATIONS(UIUserProfileTropyPopup, OnClickClose)

private:
    Ref<ExTMPUI> _titleTMP;
    Ref<RecycleScroll> _scroll;
    SharedList<UIUserProfileTropyCellData> _cellDatas;
    // Set by the first Show, after which the scroll isn't initialised again.
    bool _isInit = false;
};
