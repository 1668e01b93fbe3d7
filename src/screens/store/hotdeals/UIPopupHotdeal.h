#pragma once

#include "core/SharedList.h"
#include "ui/UIBase.h"

#include <string>
#include <vector>

class ExTMPUI;
class Image;
class RecycleScroll;
class UIPaging;
struct RewardCellData;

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

    FIELDS(UIPopupHotdeal, _titleTmp, _mainImage, _priceTmp, _timeTmp, _recycleScroll, _uiPaging)
    OPERATIONS(UIPopupHotdeal, OnClickArrow, OnClickPurchase)

private:
    void UpdateData();
    std::string Selected() const;
    Routine Timer();

    Ref<ExTMPUI> _titleTmp;
    Ref<Image> _mainImage;
    Ref<ExTMPUI> _priceTmp;
    Ref<ExTMPUI> _timeTmp;
    Ref<RecycleScroll> _recycleScroll;
    Ref<UIPaging> _uiPaging;
    SharedList<RewardCellData> _cellDataList;
    std::vector<std::string> _dataList;
    int _selectedIndex = 0;
    RoutineSlot _timerRoutine;
};
