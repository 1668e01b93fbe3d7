#pragma once

#include "ui/UIPopup.h"

#include <string>

class Image;
class ItemCell;

// The illustration of a costume in its own size.
//
// Options: Name (the sprite).
class UIPopupSkinIllust final : public UIBase {
public:
    void Show(const UIOptions& options) override;

    FIELDS(UIPopupSkinIllust, _costumeImg)

private:
    Ref<Image> _costumeImg;
};

// The currency that is to be found in an event, with the way to the store that takes it.
class UIEventFindRedivadiGokok final : public UIBase {
public:
    void Show(const UIOptions&) override { ShowCurrency(); }
    void OnEnabled() override { ShowCurrency(); }
    void OnClickEventShop();

    FIELDS(UIEventFindRedivadiGokok, _eventCurrencyCell, _currenyItemId, _eventStoreTid)
    OPERATIONS(UIEventFindRedivadiGokok, OnClickEventShop)

private:
    void ShowCurrency();

    Ref<ItemCell> _eventCurrencyCell;
    std::string _currenyItemId = "i_event_radovero_gokok_01";
    std::string _eventStoreTid = "event_normal_01";
};

// A question before a download, which fades away when it is answered.
class UIPopupDownload final : public UIPopup {
public:
    void StartDownload();
    // The end of the closing animation calls this.
    void OnCloseEvent() { Close(true); }

    OPERATIONS(UIPopupDownload, StartDownload)
    OPTIONAL_OPERATIONS(UIPopupDownload, OnCloseEvent)
};
