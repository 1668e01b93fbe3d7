/*
 * Keeps a scroll's cells together with the list of clans they show.
 */
#pragma once

#include "core/SharedList.h"
#include "ui/UIPopup.h"

class ClanData;
class ClanListCell;
class RecycleScroll;

// The clans that the player has applied to.
class UIPopupClanJoinInfo final : public UIPopup {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void UpdateUI();

    FIELDS(UIPopupClanJoinInfo, _scroll)

private:
    Ref<RecycleScroll> _scroll;
    // Filled in Init; UpdateUI then hands them the current _clans.
    std::vector<Ref<ClanListCell>> _clanCells;
    SharedList<ClanData> _clans;
};
