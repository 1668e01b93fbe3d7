#pragma once

#include "engine/base/Fields.h"
#include "ui/lists/ScrollCell.h"

#include <functional>
#include <string>
#include <vector>

class ExImage;
class ScrollAnimationStopper;
class Text;
class UIPopupAlert;
class UISelectCountry;

struct SelectCountryCellData {
    std::string Tid;
    std::string Nation_Name;  // a text id
    std::string Flag;
};

class SelectCountryCell final : public ScrollCell {
public:
    void UpdateCellData(int dataIndex) override;
    void OnClickCell();

    FIELDS(SelectCountryCell, _selectedObject, _nationImage, _nationTmp)
    OPERATIONS(SelectCountryCell, OnClickCell)

    Ref<UISelectCountry> Panel;

private:
    Ref<Object> _selectedObject;
    Ref<ExImage> _nationImage;
    Ref<Text> _nationTmp;
};

// Asks an account that has no country for one, and tells the server.
class UISelectCountry final : public Component {
public:
    // With a pop-up, the choice has to be confirmed there.
    void Init(UIPopupAlert* confirmation);
    // Calls back when the server has taken the choice.
    void Show(std::function<void()> onClose);
    void OnClickedCell(const SelectCountryCell& cell);
    void OnClickOk();

    const std::vector<SelectCountryCellData>& Countries() const { return _dataList; }
    int SelectedIndex() const { return _selectedIndex; }

    FIELDS(UISelectCountry, _recycleScroll)
    OPTIONAL_FIELDS(UISelectCountry, _stopper)
    OPERATIONS(UISelectCountry, OnClickOk)

private:
    void Send();

    Ref<RecycleScroll> _recycleScroll;
    Ref<ScrollAnimationStopper> _stopper;
    Ref<UIPopupAlert> _uiPopupAlert;
    std::vector<SelectCountryCellData> _dataList;
    int _selectedIndex = 0;
    std::function<void()> _onClose;
};
