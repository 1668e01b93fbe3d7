#pragma once

#include <memory>
#include <vector>

// Keeps the records of single cells, as their screens would.
class CellRecords {
public:
    template <class Cell, class Data>
    Cell& Bind(Cell& cell, Data record) {
        auto records = std::make_shared<std::vector<std::shared_ptr<Data>>>();
        records->push_back(std::make_shared<Data>(std::move(record)));
        _lists.push_back(records);
        cell.SetCellDatas(*records);
        cell.UpdateCellData(0);
        return cell;
    }

private:
    std::vector<std::shared_ptr<void>> _lists;
};
