#pragma once

#include "core/SharedList.h"
#include "ui/UIBase.h"
#include "ui/lists/RecordCell.h"

#include <functional>

class Animator;
class ExTMPUI;
class UIHelper;

struct HelperCollectionCellData {
    Consts::HELP_LOCATION_TYPE Type{};
    bool IsSelected = false;
};

// A subject of the index, with a title for each of its animator's states, "Off" and "On".
class HelperCollectionCell final : public RecordCell<HelperCollectionCellData> {
public:
    std::function<void(const HelperCollectionCell&)> OnClickedCell;

    void Select(bool isSelected, float fromTime = 0);
    void OnClickCell();
    void OnEnabled() override;

    FIELDS(HelperCollectionCell, _titleTmp, _titleTmp2, _animator)
    OPERATIONS(HelperCollectionCell, OnClickCell)

private:
    void ShowRecord(HelperCollectionCellData& subject) override;

    Ref<ExTMPUI> _titleTmp;
    Ref<ExTMPUI> _titleTmp2;
    Ref<Animator> _animator;
};

// All subjects of help, beside the pages of the chosen one. It opens on the first.
class UIHelperCollection final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void Select(int index);
    void OnClickedCell(const HelperCollectionCell& cell) { Select(cell.DataIndex()); }

    FIELDS(UIHelperCollection, _uiHelper, _recycleScroll)

private:
    void Mark(int index, bool isSelected);

    Ref<UIHelper> _uiHelper;
    Ref<RecycleScroll> _recycleScroll;
    SharedList<HelperCollectionCellData> _dataList;
    std::vector<Ref<HelperCollectionCell>> _cellList;
    int _selectedIndex = 0;
};
