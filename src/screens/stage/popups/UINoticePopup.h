#pragma once

#include "ui/UIBase.h"

#include <string>
#include <vector>

class Image;
struct Notice_TableData;

// The banner of a notice, which opens its page in the browser.
class NoticePopupCell final : public Component {
public:
    void Show(const Notice_TableData& notice);
    void OnClickCell();

    FIELDS(NoticePopupCell, _noticeImage)
    OPERATIONS(NoticePopupCell, OnClickCell)

private:
    Ref<Image> _noticeImage;
    std::string _webLink;
};

// The notices of a group, as many as the layout has banners for.
//
// Options: EnumType (a SystemLanguage) or GroupId; without them, the group of the player's language.
class UINoticePopup final : public UIBase {
public:
    void Show(const UIOptions& options) override;

    FIELDS(UINoticePopup, _cellList)

private:
    std::vector<Ref<NoticePopupCell>> _cellList;
    std::vector<std::string> _noticeTids;
};
