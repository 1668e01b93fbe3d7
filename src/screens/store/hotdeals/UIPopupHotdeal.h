#pragma once

#include "ui/UIBase.h"

#include <string>
#include <vector>

class ExTMPUI;
class Image;
class RewardRow;
class UIPaging;

// The hot deals, one on each page.
//
// Options: Index or Tid (the deal to show first).
class UIPopupHotdeal final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    // After a deal has come, gone or been bought. The last one closes the pop-up.
    void RefreshHotdeal();
    void ChangePopup(int index);

    void OnClickArrow(int direction);
    void OnClickPurchase();

    FIELDS(UIPopupHotdeal, _titleTmp, _mainImage, _priceTmp, _timeTmp, _rewards, _uiPaging)
    OPERATIONS(UIPopupHotdeal, OnClickArrow, OnClickPurchase)

private:
    void UpdateData();
    std::string Selected() const;
    Routine Timer();

    Ref<ExTMPUI> _titleTmp;
    Ref<Image> _mainImage;
    Ref<ExTMPUI> _priceTmp;
    Ref<ExTMPUI> _timeTmp;
    Ref<RewardRow> _rewards;
    Ref<UIPaging> _uiPaging;
    std::vector<std::string> _dataList;
    int _selectedIndex = 0;
    RoutineSlot _timerRoutine;
};
