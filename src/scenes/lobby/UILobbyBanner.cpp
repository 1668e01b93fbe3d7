/*
 * Fills the lobby's banner strip from the table and turns it on a timer. Initialize has to run
 * before Show, since it gives each cell the address of the strip's list; Show then refills that
 * same list and passes the new count to the paging and the scroll. A drag stops the timer and its
 * end starts it again, and each move updates the paging.
 */
#include "scenes/lobby/UILobbyBanner.h"

#include "scenes/lobby/LobbyLinks.h"
#include "state/GameInfoManager.h"
#include "state/events/EventInfo.h"
#include "tables/PlainTables.h"
#include "tables/TableManager.h"
#include "ui/lists/UIPaging.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIContentLcok.h"

const LobbyBannerCellData* LobbyBannerCell::CurrentData() const {
    // The list may be unset or shorter than the index. With three banners, index 3 gives null, and
    // callers then do nothing.
    const bool exists = _dataList && DataIndex() >= 0 && DataIndex() < std::ssize(*_dataList);
    return exists ? &(*_dataList)[DataIndex()] : nullptr;
}

void LobbyBannerCell::UpdateCellData(int) {
    const LobbyBannerCellData* banner = CurrentData();
    if (!banner) return;
    _bannerImage->SetLocalizeId(banner->ImageId);
    _captionTmp->SetLocalizeID("str_" + banner->Tid);
    // Assigned for each link type, so that a reused cell doesn't keep the id of its former banner.
    _uiContentLock->TID = banner->LinkType == "event"         ? "content_tool_event_unlock"
                          : banner->LinkType == "recruitment" ? "content_tool_draw_unlock"
                                                              : "";
    _uiContentLock->ContentStateUpdate();
}

void LobbyBannerCell::OnClickBanner() {
    if (const LobbyBannerCellData* banner = CurrentData()) GoTo(banner->LinkType, banner->LinkValue);
}

void LobbyBannerCell::GoTo(const std::string& linkType, const std::string& linkValue) {
    LobbyLinks::OpenBanner(linkType, linkValue);
}

void UILobbyBanner::Initialize() {
    _bannerScroll->Initialize();
    for (const auto& cell : _bannerScroll->GetCellToList<LobbyBannerCell>()) cell->SetData(_dataList);
    _bannerScroll->OnDragStart = [this] { StopAutoScroll(); };
    _bannerScroll->OnDragEnd = [this] { StartAutoScroll(); };
    _bannerScroll->OnMoved = [this] { UpdateUI(); };
}

void UILobbyBanner::Show() {
    _dataList.clear();
    for (const Banner_TableData& row : TableManager::Instance()->Banner_Table().DataArray())
        if (row.banner_popup &&
            (row.banner_type != "event" || GameInfoManager::Instance()->EventInfo.IsRunning(row.banner_navi)))
            _dataList.push_back({row.tid, row.banner_image, row.banner_type, row.banner_navi});
    _uiPaging->ActivateCell(static_cast<int>(_dataList.size()));
    _bannerScroll->ActivateCells(static_cast<int>(_dataList.size()));
    UpdateUI();
}

void UILobbyBanner::UpdateUI() { _uiPaging->UpdateCell(_bannerScroll->FocusedIndex()); }

Routine UILobbyBanner::AutoScroll() {
    // Runs until its slot is stopped or restarted. The wait comes first, so a strip just let go
    // rests for the full time, 5 seconds by default.
    while (true) {
        co_await Seconds(_autoScrollTime);
        if (!_dataList.empty()) _bannerScroll->Move(1.0f, 1);
    }
}
