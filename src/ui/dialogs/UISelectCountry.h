#pragma once

#include "ui/lists/RecordCell.h"

#include <functional>

class ExTMPUI;
class Image;
class RecycleScroll;
class ScrollAnimationStopper;
class UIPopupAlert;

struct SelectCountryCellData {
    std::string Tid;
    std::string Nation_Name;  // text id
    bool IsSelected = false;
};

// A country with its flag.
class SelectCountryCell final : public RecordCell<SelectCountryCellData> {
public:
    void SetData(SharedList<SelectCountryCellData>& records) { SetCellDatas(records); }
    void OnClickCell();
    std::function<void(SelectCountryCell&)> OnClickedCell;

    FIELDS(SelectCountryCell, _selectedObject, _nationImage, _nationTmp)
    OPERATIONS(SelectCountryCell, OnClickCell)

private:
    void ShowRecord(SelectCountryCellData& country) override;

    Ref<Object> _selectedObject;
    Ref<Image> _nationImage;
    Ref<ExTMPUI> _nationTmp;
};

// Asks a new player for his country, and tells the server.
class UISelectCountry final : public Component {
public:
    // With a pop-up, the player is asked whether he is sure.
    void Init(UIPopupAlert* confirmation);
    // Calls back once the server has the country.
    void Show(std::function<void()> onClose);
    void Close();
    void OnClickedCell(SelectCountryCell& cell);
    void OnClickOk();
    void SetNation(const std::string& nationTid, std::function<void()> done);

    FIELDS(UISelectCountry, _recycleScroll)
    OPTIONAL_FIELDS(UISelectCountry, _stopper)
    OPERATIONS(UISelectCountry, OnClickOk)

private:
    void Select(int index);

    Ref<RecycleScroll> _recycleScroll;
    Ref<ScrollAnimationStopper> _stopper;
    Ref<UIPopupAlert> _uiPopupAlert;
    SharedList<SelectCountryCellData> _dataList;
    int _selectedIndex = 0;
    std::function<void()> _onClose;
};
