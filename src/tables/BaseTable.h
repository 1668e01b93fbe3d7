#pragma once

#include "engine/base/Fields.h"
#include "engine/base/Format.h"
#include "engine/base/Ordered.h"
#include "engine/content/Asset.h"

#include <algorithm>
#include <cassert>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

template <class Row>
using RowList = std::vector<const Row*>;

// Rows, or one value of each, by a key.
template <class Row, class Key = std::string>
using RowGroups = OrderedMap<Key, RowList<Row>>;
template <class Value = std::string, class Key = std::string>
using ValueGroups = OrderedMap<Key, std::vector<Value>>;

// Any design table, as the content holds it.
class TableBase : public Asset {
public:
    // The position of the row with a key, or -1.
    int PositionOf(std::string_view key) const {
        const auto found = _positions.find(key);
        return found == _positions.end() ? -1 : found->second;
    }

protected:
    // Files a row under its key. Of two rows with the same key the first one counts.
    void AddKey(std::string_view key, int position) {
        if (!key.empty()) _positions.emplace(key, position);
    }
    // Builds the table's own indexes from its rows. It runs once, when the rows are in.
    virtual void UpdateData() {}

private:
    std::unordered_map<std::string_view, int> _positions;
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

    // Fills the table from its file. The body is in TableFile.h, which compiles the readers of all columns.
    void Read(AssetFile& file) override;

    // Fills the table and builds its indexes.
    void Load(std::vector<Row> rows) {
        assert(_rows.empty() && "a table is filled once");
        _rows = std::move(rows);
        int position = 0;
        for (const Row& row : _rows) AddKey(KeyOf(row), position++);
        UpdateData();
    }

    // The row of a key. A key that no row has but that is a whole number means the row at that position; for
    // ids that come from outside, use TryGetData.
    const Row* operator[](std::string_view key) const {
        if (const Row* row = TryGetData(key)) return row;
        const auto position = Parse<int>(key);
        return position ? GetDataByIndex(*position) : nullptr;
    }
    const Row* operator[](int position) const { return GetDataByIndex(position); }

    // The row that has exactly this key.
    const Row* TryGetData(std::string_view key) const { return GetDataByIndex(PositionOf(key)); }
    const Row* GetDataByIndex(int position) const {
        return position >= 0 && position < ArrayCount() ? &_rows[position] : nullptr;
    }

    // All rows in sheet order.
    const std::vector<Row>& DataArray() const { return _rows; }
    int ArrayCount() const { return static_cast<int>(_rows.size()); }

protected:
    // For the table's own build, which may fill what the rows don't get from the sheet.
    std::vector<Row>& Rows() { return _rows; }

    // The first, or the last, row whose column has a value.
    template <class Column, class Value>
    const Row* FirstWith(Column Row::* column, const Value& value) const {
        for (const Row& row : _rows)
            if (row.*column == value) return &row;
        return nullptr;
    }
    template <class Column, class Value>
    const Row* LastWith(Column Row::* column, const Value& value) const {
        for (auto row = _rows.rbegin(); row != _rows.rend(); ++row)
            if ((*row).*column == value) return &*row;
        return nullptr;
    }
    // The rows for which a condition holds, of the whole table or of a list.
    template <class Condition>
    RowList<Row> Where(Condition condition) const {
        RowList<Row> found;
        for (const Row& row : _rows)
            if (condition(row)) found.push_back(&row);
        return found;
    }
    template <class Condition>
    static RowList<Row> Where(const RowList<Row>& rows, Condition condition) {
        RowList<Row> found;
        for (const Row* row : rows)
            if (condition(*row)) found.push_back(row);
        return found;
    }
    // What a query gives whose callers read the columns without asking whether there is a row.
    static const Row& OrEmpty(const Row* row) {
        static const Row empty;
        return row ? *row : empty;
    }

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

// The entry of a key, or an empty one.
template <class Map, class Key>
const typename Map::mapped_type& GroupOf(const Map& map, const Key& key) {
    static const typename Map::mapped_type empty;
    const auto* entry = map.Find(key);
    return entry ? *entry : empty;
}

// The item at a position of a list, or an empty one past the end.
template <class T>
const T& ItemAt(const std::vector<T>& items, int position) {
    static const T empty{};
    const bool inside = position >= 0 && static_cast<std::size_t>(position) < items.size();
    return inside ? items[position] : empty;
}

// One column of each row: their keys, for example.
template <class Row, class Column>
std::vector<Column> ColumnOf(const RowList<Row>& rows, Column Row::* column) {
    std::vector<Column> values;
    values.reserve(rows.size());
    for (const Row* row : rows) values.push_back(row->*column);
    return values;
}

template <class T>
void AddOnce(std::vector<T>& items, const T& item) {
    if (std::find(items.begin(), items.end(), item) == items.end()) items.push_back(item);
}

// The keys of a map in its order.
template <class Map>
std::vector<typename Map::key_type> KeysOf(const Map& map) {
    std::vector<typename Map::key_type> keys;
    keys.reserve(map.size());
    for (const auto& entry : map) keys.push_back(entry.first);
    return keys;
}
