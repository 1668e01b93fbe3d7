#pragma once

#include "core/SharedList.h"
#include "ui/lists/ScrollCell.h"

// A cell that shows one of the records of its screen. It refers to the screen's own list and so sees every
// change of it; the list has to live as long as the cell is used.
//
//     _cells = _scroll->GetCellToList<PostCell>();
//     for (const auto& cell : _cells) cell->SetCellDatas(_posts);
//
// It is registered with `ScrollCell` as its base.
template <class Data>
class RecordCell : public ScrollCell {
public:
    void SetCellDatas(SharedList<Data>& records) { _records = &records; }

    // Without such a record the cell stays as it is.
    void UpdateCellData(int dataIndex) override {
        _dataIndex = dataIndex;
        if (const auto record = Record()) ShowRecord(*record);
    }
    // The record that the cell is bound to, or none.
    std::shared_ptr<Data> Record() const {
        const bool exists = _dataIndex >= 0 && _dataIndex < RecordCount();
        return exists ? (*_records)[_dataIndex] : nullptr;
    }

protected:
    virtual void ShowRecord(Data& record) = 0;

    bool HasRecords() const { return _records != nullptr; }
    int RecordCount() const { return _records ? static_cast<int>(_records->size()) : 0; }

private:
    const SharedList<Data>* _records = nullptr;
};
