#pragma once

#include "core/Call.h"
#include "ui/lists/RecordCell.h"

#include <functional>

class ExTMPUI;
class UIContentLcok;
struct Stage_TableData;

struct ContentNodeCellData {
    const Stage_TableData* StageData = nullptr;
    bool IsLast = false;
};

// A level in the chain of a dungeon.
class ContentNodeCell final : public RecordCell<ContentNodeCellData> {
public:
    // A click on a locked level closes what is open.
    void SetCellDatas(SharedList<ContentNodeCellData>& records, std::function<void(int index)> onOpenInfo,
                      std::function<void()> onCloseInfo);
    // Takes the index of the level that is chosen, whichever cell shows it.
    void SetIsSelected(int selectedIndex);
    void OnClickOpenInfo() { Call(_onOpenInfo, DataIndex()); }
    void OnClickCloseInfo() { Call(_onCloseInfo); }

    FIELDS(ContentNodeCell, _title, _onTitle, _completeObj, _nextLineObj, _onObj, _uiContentLock)
    OPERATIONS(ContentNodeCell, OnClickOpenInfo, OnClickCloseInfo)

private:
    void ShowRecord(ContentNodeCellData& level) override;

    Ref<ExTMPUI> _title;
    Ref<ExTMPUI> _onTitle;
    Ref<Object> _completeObj;
    Ref<Object> _nextLineObj;
    Ref<Object> _onObj;
    Ref<UIContentLcok> _uiContentLock;
    std::function<void(int)> _onOpenInfo;
    std::function<void()> _onCloseInfo;
    int _selectedIndex = -1;
};
