#pragma once

#include "tables/BaseTable.h"
#include "tables/battle/StageRows.h"

// Which heroes a stage sets, needs and shuts out.
struct StageOptionInfo {
    std::vector<std::string> FixedList;
    std::vector<std::string> NeedList;
    std::vector<std::string> ImpossibleList;

    // One entry; empty past the end.
    const std::string& GetFixedTid(int index) const { return ItemAt(FixedList, index); }
    const std::string& GetNeedTid(int index) const { return ItemAt(NeedList, index); }
    const std::string& GetImpossibleTid(int index) const { return ItemAt(ImpossibleList, index); }
};

// The rules that stages have for the player's team.
class Stage_Option_Table : public BaseTable<Stage_Option_TableData> {
public:
    const StageOptionInfo* GetStageOptionInfo(std::string_view tid) const { return _options.Find(tid); }

protected:
    void UpdateData() override;

private:
    OrderedMap<std::string, StageOptionInfo> _options;
};
