#pragma once

#include "engine/object/CallEvent.h"
#include "ui/lists/ScrollCell.h"

#include <string>
#include <vector>

class ExImage;
class ExTMPUI;
class RecyclableDropDown;

// One option, with a text, a picture, or both.
struct RecyclableDropDownCellData {
    std::string CaptionTid;
    std::string ImageId;
    FIELDS(RecyclableDropDownCellData, CaptionTid, ImageId)
};

// An option in the open list.
class RecyclableDropDownCell final : public ScrollCell {
public:
    void SetDropDown(RecyclableDropDown& dropDown) { _dropDown = &dropDown; }
    void UpdateCellData(int dataIndex) override;
    void OnClickCell();

    FIELDS(RecyclableDropDownCell, _iconImage, _captionTmp)
    OPTIONAL_FIELDS(RecyclableDropDownCell, _selectedObject)
    OPERATIONS(RecyclableDropDownCell, OnClickCell)

private:
    Ref<RecyclableDropDown> _dropDown;
    Ref<ExImage> _iconImage;
    Ref<ExTMPUI> _captionTmp;
    Ref<Object> _selectedObject;
};

// Opens a list of options to choose one from. A press anywhere else closes the list.
class RecyclableDropDown final : public Component {
public:
    // Ignored when the index is not one of the list.
    void SetData(std::vector<RecyclableDropDownCellData> list, int index);
    // Selects an option without telling anybody.
    void Initialize(int index);
    void ChangeIndex(int index);
    const std::vector<RecyclableDropDownCellData>& DataList() const { return _dataList; }
    int SelectedIndex() const { return _selectedIndex; }
    CallEvent<int>& OnValueChanged() { return _onValueChanged; }

    void Show();
    void Hide();
    void OnClickDropDown() { Show(); }
    void OnClickCell(int index);

    void OnCreated() override;
    void OnDisabled() override { Hide(); }

    FIELDS(RecyclableDropDown, _dataList, _onValueChanged, _recycleScroll, _captionTmp)
    OPERATIONS(RecyclableDropDown, OnClickDropDown)
    OPTIONAL_OPERATIONS(RecyclableDropDown, Hide)

private:
    void UpdateUI();

    std::vector<RecyclableDropDownCellData> _dataList;
    CallEvent<int> _onValueChanged;
    Ref<RecycleScroll> _recycleScroll;
    Ref<ExTMPUI> _captionTmp;
    Ref<Object> _blocker;  // covers everything else while the list is open
    int _selectedIndex = 0;
};
