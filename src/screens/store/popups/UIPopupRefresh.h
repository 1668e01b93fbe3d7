#pragma once

#include "ui/UIPopup.h"

#include <string>

class ExTMPUI;
class Image;

// Asks whether to pay for new offers or opponents, and then runs the caller's action.
//
// Options: Desc (a text id), Tid (the item that it costs), Count (how many of it), Current and Max (refreshes
// so far, of how many; both 0: no limit), OnVerify (a std::function<bool()> that may stop it), Callback.
class UIPopupRefresh final : public UIPopup {
public:
    void Show(const UIOptions& options) override;
    void UpdateDesc();
    void OnClickRefresh();

    FIELDS(UIPopupRefresh, _descTMP, _costTMP, _refreshCountTMP, _costImage)
    OPERATIONS(UIPopupRefresh, OnClickRefresh)

private:
    bool Verify() const;

    Ref<ExTMPUI> _descTMP;
    Ref<ExTMPUI> _costTMP;
    Ref<ExTMPUI> _refreshCountTMP;  // its text takes both counts
    Ref<Image> _costImage;
    std::function<bool()> _onVerify;
    std::string _itemTid;
    std::string _descTid;
    int _cost = 0;
    int _current = 0;
    int _max = 0;
};
