#pragma once

#include "ui/UIPopup.h"

class ExTMPUI;
class Image;
struct Store_Option_TableData;

// Asks whether to pay for new goods in a store.
//
// Options: Data (the row of the store).
class UIPopupStoreRefresh final : public UIPopup {
public:
    void Show(const UIOptions& options) override;
    void Refresh() override;
    void OnClickRefreshButton();

    FIELDS(UIPopupStoreRefresh, _costTxt, _costImg, _currentTxt, _currentImg, _refreshInfo)
    OPERATIONS(UIPopupStoreRefresh, OnClickRefreshButton)

private:
    bool IsTooDear() const;

    Ref<ExTMPUI> _costTxt;
    Ref<Image> _costImg;
    Ref<ExTMPUI> _currentTxt;  // how much of it the player has
    Ref<Image> _currentImg;
    Ref<ExTMPUI> _refreshInfo;
    const Store_Option_TableData* _data = nullptr;
};
