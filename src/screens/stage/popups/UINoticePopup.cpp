/*
 * Fills a fixed row of banners with the notices of one group; a click on a banner opens the
 * address its notice carries.
 */
#include "screens/stage/popups/UINoticePopup.h"

#include "core/text/LanguageHelpers.h"
#include "engine/device/Device.h"
#include "engine/ui/Image.h"
#include "state/Shorthands.h"
#include "tables/screens/Notice_Table.h"
#include "ui/helpers/WidgetHelpers.h"

using namespace shorthands;

void NoticePopupCell::Show(const Notice_TableData& notice) {
    _webLink = notice.url;
    ExtensionMethod::SetSprite(*_noticeImage, notice.banner_img_tid);
}

void NoticePopupCell::OnClickCell() { Device::OpenAddress(_webLink); }

void UINoticePopup::Show(const UIOptions& options) {
    std::string group =
        ExtensionMethod::ToNoticeGroupId(options.Get(UIOption::EnumType).Get(Utils::GetLanguage()));
    // EnumType wins over GroupId, and the language's group is the fallback when neither is given.
    if (!options.Contains(UIOption::EnumType)) group = options.Get(UIOption::GroupId).Get(group);

    const Notice_Table& notices = Tables().Notice_Table();
    // An empty group leaves the earlier list in place.
    if (const auto& tids = notices.GetTidListByGroupId(group); !tids.empty()) _noticeTids = tids;
    for (int place = 0; const auto& cell : _cellList) {
        const auto* notice = notices.TryGetData(ItemAt(_noticeTids, place++));
        // Banners without a notice for their place are hidden.
        cell->SetActive(notice);
        if (notice) cell->Show(*notice);
    }
}
