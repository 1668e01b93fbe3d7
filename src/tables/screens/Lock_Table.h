#pragma once

#include "tables/BaseTable.h"
#include "tables/content/ContentRows.h"

// One condition that must hold before a lock opens.
struct OpenConditionData {
    static constexpr int Never = 0, ByLevel = 1, ByStage = 2, WithoutMessage = 3;  // from there on: always
    int Type = Never;
    std::string Value;
    bool UseParam = false;  // the message shows the value
    std::string Message;    // text id
};

// What is announced once when a lock opens.
struct CheckOpenConditionsData : OpenConditionData {
    std::string Tid;
};

// When a content, a menu or a part of a screen opens.
class Lock_Table : public BaseTable<Lock_TableData> {
public:
    // The lock of a content by the content's number; a content without one is open.
    const Lock_TableData* GetLockTableData(std::string_view contentIndex) const;
    std::vector<OpenConditionData> GetOpenConditions(std::string_view tid) const;
    // The announcement of one lock, if it has one, or all of them in row order.
    std::optional<CheckOpenConditionsData> GetData(std::string_view tid) const;
    std::vector<CheckOpenConditionsData> GetDatas() const;
    // No content opens by an account level or a stage clear alone.
    std::vector<std::string> GetContentTid(int /*accountLevel*/) const { return {}; }
    std::vector<std::string> GetContentTid(std::string_view /*stageTid*/) const { return {}; }
};
