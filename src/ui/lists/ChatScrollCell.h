#pragma once

#include "engine/base/Event.h"
#include "engine/ui/RectTransform.h"

class ChatRecycleScroll;

// An entry of a `ChatRecycleScroll`. It has the height that its content needs, and tells it with
// `SetCellSize` whenever it has changed.
class ChatScrollCell : public Component {
public:
    // Once, when the list makes the cell.
    virtual void Initialize() {}
    // Shows the record with this index, which the list has noted as `DataIndex` already.
    virtual void UpdateCellData(int dataIndex) = 0;
    virtual glm::vec2 GetCellSize() { return Rect().Size(); }
    virtual void SetCellSize(glm::vec2 size);

    int CellIndex() const { return _cellIndex; }
    void SetCellIndex(int index) { _cellIndex = index; }
    int DataIndex() const { return _dataIndex; }
    void SetDataIndex(int index) { _dataIndex = index; }
    void SetRecycleScroll(ChatRecycleScroll* list);
    RectTransform& Rect() const { return RectTransform::Of(GetObject()); }

    Event<ChatScrollCell&> OnCellSizeChanged;

protected:
    Ref<ChatRecycleScroll> _chatRecycleScroll;

private:
    int _cellIndex = 0;
    int _dataIndex = 0;
};
