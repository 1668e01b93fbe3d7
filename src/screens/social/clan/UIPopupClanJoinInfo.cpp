/*
 * Lists the clans in the player's JoinDatas and draws the list again whenever a cell reports a
 * cancelled application.
 */
#include "screens/social/clan/UIPopupClanJoinInfo.h"

#include "engine/ui/EventSystem.h"
#include "screens/social/clan/ClanListCell.h"
#include "state/Shorthands.h"
#include "state/clan/ClanInfo.h"
#include "ui/lists/RecycleScroll.h"

void UIPopupClanJoinInfo::Init() {
    UIPopup::Init();
    _scroll->Init();
    // The cells are fetched once, after the scroll's own Init, and get new data at each UpdateUI.
    _clanCells = _scroll->GetCellToList<ClanListCell>();
}

void UIPopupClanJoinInfo::Show(const UIOptions& options) {
    UIPopup::Show(options);
    UpdateUI();
}

void UIPopupClanJoinInfo::UpdateUI() {
    const auto& membership = shorthands::Player().ClanInfo.UserClanData;
    // A player without membership data gets an empty list.
    _clans = membership ? membership->JoinDatas : SharedList<ClanData>();
    const auto onCancelled = Guard(this, [this] {
        UpdateUI();
        if (EventSystem* events = EventSystem::Current()) events->Taps().NoteChange(&_scroll->GetObject());
    });
    for (const auto& cell : _clanCells) cell->SetDatas(_clans, false, onCancelled);
    _scroll->ActivateCells(static_cast<int>(_clans.size()));
}
