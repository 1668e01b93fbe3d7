#pragma once

#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"

#include <cassert>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

// What the loader needs of any table.
class TableBase {
public:
    virtual ~TableBase() = default;
    TableBase(const TableBase&) = delete;
    TableBase& operator=(const TableBase&) = delete;

protected:
    TableBase() = default;

    // Builds the table's own indexes from its rows. It runs once, when the rows are in.
    virtual void UpdateData() {}

    // The position that a key means when it is no row's key but a whole number.
    static std::optional<int> ParsePosition(std::string_view key);
};

// One design table: its rows in sheet order, found by key or position. Tables are filled once, when the game
// starts, and never change afterwards, so a `const Row*` stays good for the whole run.
//
// A row's key is its first text column. Rows without a key are reached by position only, and of two rows with
// the same key the first one counts.
template <class Row>
class BaseTable : public TableBase {
public:
    using RowType = Row;

    // Fills the table and builds its indexes.
    void Load(std::vector<Row> rows) {
        assert(_rows.empty() && "a table is filled once");
        _rows = std::move(rows);
        for (std::size_t i = 0; i < _rows.size(); ++i)
            if (const std::string& key = KeyOf(_rows[i]); !key.empty()) _positions.emplace(key, i);
        UpdateData();
    }

    // The row of a key. A key that no row has but that is a whole number means the row at that position; for
    // ids that come from outside, use TryGetData.
    const Row* operator[](std::string_view key) const {
        if (const Row* row = TryGetData(key)) return row;
        const auto position = ParsePosition(key);
        return position ? GetDataByIndex(*position) : nullptr;
    }
    const Row* operator[](int position) const { return GetDataByIndex(position); }

    // The row that has exactly this key.
    const Row* TryGetData(std::string_view key) const {
        const auto found = _positions.find(key);
        return found == _positions.end() ? nullptr : &_rows[found->second];
    }
    const Row* GetDataByIndex(int position) const {
        return position >= 0 && position < ArrayCount() ? &_rows[static_cast<std::size_t>(position)]
                                                        : nullptr;
    }

    // All rows in sheet order.
    const std::vector<Row>& DataArray() const { return _rows; }
    int ArrayCount() const { return static_cast<int>(_rows.size()); }

protected:
    // For the table's own build, which may fill what the rows don't get from the sheet.
    std::vector<Row>& Rows() { return _rows; }

private:
    static const std::string& KeyOf(const Row& row) {
        const std::string* key = nullptr;
        Row::VisitFields(row, [&](const char*, const auto& field) {
            if constexpr (std::is_same_v<std::remove_cvref_t<decltype(field)>, std::string>)
                if (!key) key = &field;
        });
        return *key;
    }

    std::vector<Row> _rows;
    std::unordered_map<std::string_view, std::size_t> _positions;
};

// The rows of each key in row order; keys come in the order of their first row. `keyOf` is a column or a
// function of the row:
//
//     _groups = GroupBy(DataArray(), &Pass_Reward_TableData::group_id);
template <class Row, class KeyOf>
auto GroupBy(const std::vector<Row>& rows, KeyOf keyOf) {
    OrderedMap<std::remove_cvref_t<std::invoke_result_t<KeyOf, const Row&>>, std::vector<const Row*>> groups;
    for (const Row& row : rows) groups[std::invoke(keyOf, row)].push_back(&row);
    return groups;
}

// The same with one value for each row in place of the row itself, such as its key.
template <class Row, class KeyOf, class ValueOf>
auto GroupBy(const std::vector<Row>& rows, KeyOf keyOf, ValueOf valueOf) {
    OrderedMap<std::remove_cvref_t<std::invoke_result_t<KeyOf, const Row&>>,
               std::vector<std::remove_cvref_t<std::invoke_result_t<ValueOf, const Row&>>>>
        groups;
    for (const Row& row : rows) groups[std::invoke(keyOf, row)].push_back(std::invoke(valueOf, row));
    return groups;
}

// The group of a key; an unknown key has an empty one.
template <class Groups, class Key>
const typename Groups::mapped_type& GroupOf(const Groups& groups, const Key& key) {
    static const typename Groups::mapped_type none;
    const auto* group = groups.Find(key);
    return group ? *group : none;
}
